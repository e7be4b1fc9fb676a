/*
 * Draws a paged list of members from ids alone, while each row looks up its own record in the
 * users cache. MembersListPure hands ListPure the row renderer, the placeholder and the empty
 * text; MemberRow turns the record into a view model with badges and action buttons. A change to
 * one member's record can therefore reach its row without a new list of ids.
 */
import type { List } from 'immutable';
import { memo, useCallback, useEffect, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { memberActionButtons } from '@/kits/people/itemActions/memberActionButtons';
import { ListedMember } from '@/kits/people/ListedMember';
import { profileTypesRequested } from '@/kits/people/memberActions';
import { WaitingMembers } from '@/kits/people/MemberItem';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { getGamipressBadgeData } from '@/store/viewModels/gamipress';
import { memberToViewModel, type OpenProfile } from '@/store/viewModels/members';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

interface RowProps {
  id: number;
  index: number;
  isLast: boolean;
  open: OpenProfile;
  isInProfile: boolean; // among somebody's connections, where one's own row leads nowhere
  navigation: ScreenNavigation;
}

/**
 * memo compares the props one by one, so open and navigation must keep their identity for
 * unchanged rows to be skipped. Changes to the record, the settings or the signed-in user still
 * get in through the selectors.
 */
const MemberRow = memo(function MemberRow({ id, index, isLast, open, isInProfile, navigation }: RowProps) {
  const record = useAppSelector(state => getUsersMap(state).get(String(id)));
  const isOwn = useAppSelector(state => state.user.userObject?.id === id);
  const settings = useAppSelector(getPlatformSettings);
  const { membersList } = useAppSelector(getGamipressBadgesSettings);
  // An id may be listed while its record isn't in the cache; the row then draws nothing until the
  // selector finds one. The check has to stay below the selectors, since hooks must run in the
  // same order on every render.
  if (!record) return null;
  const item = memberToViewModel(record, open, isOwn, isInProfile);
  return (
    <ListedMember
      item={item}
      index={index}
      lastItem={isLast}
      groupMember={false}
      rawData={record}
      badges={getGamipressBadgeData(membersList, record)}
      actions={memberActionButtons(item, settings, navigation)}
      navigation={navigation}
    />
  );
});

const waiting = <WaitingMembers />;

interface Props extends ListScreenProps, ListGetters {
  filter: string;
  data: List<number> | null | undefined; // ids: each row reads its own record
  fetchRequest: FetchRequest;
}

/** Members, page by page. */
export function MembersListPure(props: Props) {
  const { navigation, profileUser, data } = props;
  const dispatch = useAppDispatch();
  const open = useToUserBasedOnSettings(navigation);
  const isInProfile = Boolean(profileUser);

  useEffect(() => {
    // Waits for the next animation frame before asking for the profile types; unmounting before
    // that frame cancels the request.
    const frame = requestAnimationFrame(() => dispatch(profileTypesRequested()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch]);
  // Gives -1 for a missing or empty list, which no index matches. When 20 ids grow to 40, last
  // goes from 19 to 39 and renderItem changes, but of the old rows only the one at index 19 gets a
  // different isLast.
  const last = (data?.size ?? 0) - 1;
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<number>) => (
      <MemberRow
        id={item}
        index={index}
        isLast={index === last}
        open={open}
        isInProfile={isInProfile}
        navigation={navigation}
      />
    ),
    [last, open, isInProfile, navigation],
  );
  const emptyText = useMemo(
    () => ({
      title: t('empty:membersTitle'),
      text: t(isInProfile ? 'empty:connectionsText' : 'empty:noResultsText'),
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
    }),
    [isInProfile],
  );
  return (
    <ListPure
      {...props}
      shouldRefreshOnReturn
      getListProps={list => ({ ...list, renderItem, waiting, emptyText })}
    />
  );
}
