/*
 * Draws members' pictures in a row and supplies the hooks that go with them: one reads a group's
 * first members from the store, another opens the full list. The header joins all of these, using
 * the loading flag to choose between placeholders and pictures. Reading rights are applied in
 * useFirstMembers, so a caller gets an empty list and no loading flag when the group is closed to
 * the user. MemberAvatars itself checks nothing and draws whatever it is handed.
 */
import { List } from 'immutable';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { mayReadGroup } from '@/kits/groups/rights';
import { navigateAction } from '@/navigation/navigateAction';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupMemberRecord } from '@/records/members';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import { memberToViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

import { getMembersTitle } from '../tabs/groupTabs';
import { getFirstMembers } from './groupMembers';

/** Stands for pictures that are on their way. */
export function MemberLoadingPlaceHolder({ count }: { count: number }) {
  // Each placeholder takes the same place and size as a picture, so the row doesn't jump when the
  // members arrive.
  const { global, colors } = useTheme();
  return (
    <View style={styles.row}>
      {Array.from({ length: count }, (_, at) => (
        <View key={at} style={styles.place}>
          <FadingLoader type="avatar" size={size} duration={3000} global={global} colors={colors} />
        </View>
      ))}
    </View>
  );
}

/**
 * One shared empty list, so that callers without rights see the same value on each render.
 */
const nobody: ReturnType<typeof getFirstMembers> = List();

/** The first members of a group; nobody for those who may not look inside, or not any more. */
export function useFirstMembers(groupId: Id) {
  // With the group missing from the cache, the rights are worked out from an empty object.
  const mayRead = useAppSelector(state =>
    mayReadGroup(getGroupsMap(state).get(String(groupId)) ?? {}, state.user.userObject),
  );
  const members = useAppSelector(state => getFirstMembers(state, groupId));
  const isLoading = useAppSelector(state => state.groupMembers.all.loadingState.has(String(groupId)));
  // Loading is hidden along with the members; otherwise somebody without rights would see
  // placeholders for pictures that are never shown.
  return { members: mayRead ? members : nobody, isLoading: mayRead && isLoading };
}

/** Opens the list of everybody in the group. */
export function useMembersScreen(navigation: ScreenNavigation, group: GroupViewModel) {
  // The title is read while rendering, because a hook can't be called inside the returned press
  // handler. That handler is a new function on each render.
  const screenTitle = useAppSelector(state => getMembersTitle(state, group.id));
  // groupId travels beside the group because the list screen takes its id from there.
  return () =>
    navigation.dispatch(
      navigateAction({ name: 'GroupMembers', params: { screenTitle, group, groupId: group.id } }),
    );
}

interface AvatarsProps {
  members: Iterable<GroupMemberRecord>;
  navigation: ScreenNavigation;
  children?: ReactNode; // after the pictures
  coverLast?(): void; // the last picture stands for everybody else
}

/** Pictures in a row, each leading to its member. */
export function MemberAvatars({ members, navigation, coverLast, children }: AvatarsProps) {
  const { colors } = useTheme();
  const pictures = usePictureSettings();
  const open = useToUserBasedOnSettings(navigation);
  // Members may be any iterable, which has no length, yet the last position must be known to place
  // the cover.
  const shown = [...members];
  return (
    <View style={styles.row}>
      {shown.map((member, at) => {
        const { fullname, onClick } = memberToViewModel(member, open, false, false, true);
        // With eight pictures and coverLast given, the one at index 7 is the cover. A single
        // member is covered too, since index 0 is then the last; without coverLast no picture is.
        const isCover = coverLast !== undefined && at === shown.length - 1;
        // On the cover, label and press change together: it is announced as all members and opens
        // the list, not the profile of the member underneath.
        return (
          <AppTouchableOpacity
            key={member.id}
            accessibilityLabel={isCover ? t('groups:allMembers') : fullname}
            onPress={isCover ? coverLast : onClick}
            style={styles.place}
          >
            <AppAvatar size={size} source={getProfileImageSource(member, pictures)} />
            {isCover ? (
              <View style={[styles.cover, { backgroundColor: colors.shadowText }]}>
                <Icon fontIconName="ellipsis-h" weight={300} size={20} tintColor={colors.whiteColor} />
              </View>
            ) : null}
          </AppTouchableOpacity>
        );
      })}
      {children}
    </View>
  );
}

/**
 * Shared by picture, placeholder and cover, which have to match for the cover to fit.
 */
const size = 32;

/**
 * A place is 38 by 44 around a picture of 32, which leaves 3 at each side and 6 above and below,
 * so neighbours stand 6 apart. The cover is out of the flow and has no offsets of its own, so the
 * centring of its place puts it over the picture; half the size as radius makes it round.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  place: { width: 38, height: 44, alignItems: 'center', justifyContent: 'center' },
  cover: {
    position: 'absolute',
    width: size,
    height: size,
    borderRadius: size / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
