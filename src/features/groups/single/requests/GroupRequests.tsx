/*
 * Shows the people waiting to join a group, with buttons to accept or reject them. The list comes
 * from the store by group id, and useRequestPages decides when fetchGroupRequests is dispatched,
 * for a fresh start or a further page. A row finds its person in the users cache by the request's
 * user_id, and the progress of an answer by the request's own id.
 */
import { memo, useCallback } from 'react';
import type { ListRenderItemInfo } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { fetchGroupRequests } from '@/kits/groups/requestActions';
import { ListedMember } from '@/kits/people/ListedMember';
import { WaitingMembers } from '@/kits/people/MemberItem';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { ParamsIn } from '@/navigation/routes';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRequestRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { memberToViewModel, type OpenProfile } from '@/store/viewModels/members';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { AnimatedVirtualizedList } from '@/ui/lists/AnimatedVirtualizedList';
import { AppList } from '@/ui/lists/AppList';

import { getGroupRequestListState } from '../../requests/groupRequests';
import { groupRequestActions } from './requestActionButtons';
import { useRequestPages } from './useRequestPages';

interface RowProps {
  request: GroupRequestRecord;
  index: number;
  groupId: Id;
  open: OpenProfile;
  navigation: ScreenNavigation;
}

/**
 * memo helps only while the props stay the same, which is why the parent keeps renderItem stable
 * and the row reads its changing state from the store itself.
 */
const RequestRow = memo(function RequestRow({ request, index, groupId, open, navigation }: RowProps) {
  // The cache is keyed by strings, so a user_id of 7 is looked up as '7'.
  const record = useAppSelector(state => getUsersMap(state).get(String(request.user_id)));
  const isOwn = useAppSelector(state => state.user.userObject?.id === request.user_id);
  // Keyed by the request, not by the person: the loader shows while this very request is being
  // accepted or rejected.
  const isAnswering = useAppSelector(state => state.groupRequests.modifyLoading.has(String(request.id)));
  // A request whose user isn't in the cache draws nothing, though it still counts as an item of
  // the list. The check comes after the selectors because hooks must run in the same order on
  // every render.
  if (!record) return null;
  return (
    <ListedMember
      item={memberToViewModel(record, open, isOwn)}
      actions={groupRequestActions(groupId, request)}
      showLoader={isAnswering}
      index={index}
      rawData={record}
      navigation={navigation}
    />
  );
});

interface Props {
  navigation: ScreenNavigation;
  route: { params: { groupId: Id } };
}

/**
 * Adds this screen's parameters to the shared route table, derived from Props so that the two
 * can't drift apart.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    GroupRequests: ParamsIn<Props>;
  }
}

/** Who would like to join a private group, for its organisers to decide. */
export function GroupRequests({ navigation, route }: Props) {
  const { groupId } = route.params;
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const dispatch = useAppDispatch();
  const list = useAppSelector(state => getGroupRequestListState(state, { groupId }));
  // refresh is true for a start from the beginning and false for the next page.
  const pages = useRequestPages(list, refresh => void dispatch(fetchGroupRequests(groupId, refresh)));
  const open = useToUserBasedOnSettings(navigation);
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<GroupRequestRecord>) => (
      <RequestRow request={item} index={index} groupId={groupId} open={open} navigation={navigation} />
    ),
    [groupId, open, navigation],
  );
  // Page 0 means that no page has come yet, which tells a list not loaded from one that is loaded
  // but has nobody waiting.
  const isLoaded = list.lastLoadedPage > 0;
  return (
    <ManageFrame navigation={navigation} title="group:filterRequests">
      <AppList
        testID="list"
        ListComponent={AnimatedVirtualizedList}
        data={list.data}
        renderItem={renderItem}
        waiting={<WaitingMembers />}
        loaded={isLoaded}
        loading={list.loadingState === 'loading'}
        refreshing={list.loadingState === 'refreshing'}
        isLastPage={list.isLastPage}
        errorMessage={list.error}
        onRetry={pages.refresh}
        onRefresh={pages.refresh}
        onEndReached={pages.loadMore}
        contentContainerStyle={{ paddingBottom: correctBottomSafeArea(bottom) }}
        emptyText={{
          title: t('empty:groupMembersRequestsTitle'),
          text: t('empty:membersText'),
          icon: { fontIconName: 'user-friends-slash', weight: 300 },
        }}
        global={global}
        colors={colors}
      />
    </ManageFrame>
  );
}
