/*
 * Connects the profile page to the store. On mount and whenever the member changes it requests the
 * profile fields, and it also requests the member when the store does not hold them. The member is
 * then turned into a view model with badge data for the header, and the header is passed into
 * ViewXprofile so that it scrolls with the groups. The wrapper at the end supplies onScroll.
 */
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { BARHEIGHT, HEADERHEIGHT } from '@/config/theme/dimensions';
import { getAnyUserRequested } from '@/kits/people/users/userActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import type { ProfileMember } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { getGamipressBadgeData } from '@/store/viewModels/gamipress';
import { memberToViewModel } from '@/store/viewModels/members';
import { type AnimatedScroll, withAnimatedhandler } from '@/ui/scroll';

import { profileInfoRequest } from './fieldActions';
import { ViewXprofile } from './ViewXprofile';
import { isFetchingXProfileInfo } from './xProfile';
import { XProfileHeader } from './XProfileHeader';

interface Props {
  navigation: ScreenNavigation;
  profileUser?: ProfileMember;
  isOwnAccount: boolean;
}

// The content of an iPhone with a notch begins below it by itself.
const startsBelowHeader = !(device.os === 'ios' && device.notch);

/**
 * onScroll comes from the wrapper and not from the caller, which is why it is missing from Props.
 */
function XprofileContent({ navigation, profileUser, isOwnAccount, onScroll }: Props & AnimatedScroll) {
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  // 0 stands for no member yet; it keeps the lookups working and is tested for before the member
  // is requested.
  const id = profileUser?.id ?? 0;
  // One's own data lives in userObject, so an edit there shows up here without going through the
  // users map.
  const known = useAppSelector(state =>
    isOwnAccount ? state.user.userObject : getUsersMap(state).get(String(id)),
  );
  const settings = useAppSelector(getPlatformSettings);
  const { profile: placement } = useAppSelector(getGamipressBadgesSettings);
  const xProfile = useAppSelector(state => state.xProfile);
  const loading = useAppSelector(state => isFetchingXProfileInfo(state, id));
  const { attemptDeepLink } = useLinking(navigation);

  // It serves both the first load and the retry button. The void matters: an effect must not
  // return the dispatch result, which React would take for a cleanup.
  const load = useCallback(() => void dispatch(profileInfoRequest(id)), [dispatch, id]);
  useEffect(load, [load]);
  // The effect depends on this boolean and not on the member itself, so later updates of a known
  // member do not request it again.
  const isUnknown = !known;
  useEffect(() => {
    if (isUnknown && id) dispatch(getAnyUserRequested(id));
  }, [dispatch, isUnknown, id]);

  // What the caller passed bridges the time until the store has the member; the empty object lets
  // the page render with neither.
  const member = known ?? profileUser ?? {};
  // Both halves are built from the same member, so the name and the badges cannot belong to
  // different copies.
  const user = {
    ...memberToViewModel(member, undefined, isOwnAccount),
    gamipressBadges: getGamipressBadgeData(placement, member),
  };
  // The padding for the header is left out on an iPhone with a notch, where the content already
  // starts below it.
  return (
    <View style={[styles.page, startsBelowHeader && styles.belowHeader, { backgroundColor: colors.bodyBg }]}>
      <ViewXprofile
        inTab
        xProfile={xProfile}
        userId={id}
        loading={loading}
        onScroll={onScroll}
        onRetry={load}
        attemptDeepLink={attemptDeepLink}
        before={
          <XProfileHeader
            user={user}
            xProfile={xProfile.info.get(Number(id)) ?? []}
            isUserProfile
            isFollowEnabled={Boolean(settings[Settings.ENABLE_ACTIVITY_FOLLOW])}
            isDisplayProfileTypeEnabled={Boolean(settings[Settings.ENABLE_MEMBER_TYPE_DISPLAY])}
            style={styles.header}
          />
        }
      />
    </View>
  );
}

/** Loads what a member tells about themselves, and draws it below who they are. */
export const Xprofile = withAnimatedhandler()<Props>(XprofileContent);

/**
 * The header's margin applies on all devices, while belowHeader is added only where
 * startsBelowHeader holds.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  belowHeader: { paddingTop: HEADERHEIGHT },
  header: { marginTop: BARHEIGHT + 20 },
});
