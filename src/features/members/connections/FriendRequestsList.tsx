/*
 * Lists those who ask for a connection, with the buttons to answer them. The list data are
 * friendship records, which hold only ids; each row looks up its member in the users cache and
 * builds the view model from there. Loading goes through `fetchFriendRequests`, whose epic also
 * fetches senders that the cache lacks. Around the list, the filter bar's context is replaced by
 * one without subfilters.
 */
import { memo, useCallback, useContext, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { fetchFriendRequests } from '@/kits/people/connectionActions';
import { friendshipRequestActionButtons } from '@/kits/people/itemActions/memberActionButtons';
import { ListedMember } from '@/kits/people/ListedMember';
import { WaitingMembers } from '@/kits/people/MemberItem';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { FriendshipRecord } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { memberToViewModel, type OpenProfile } from '@/store/viewModels/members';
import { FilterBarContext } from '@/ui/filters/FilterBar';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { getFriendRequests } from './friendRequests';

/**
 * Names the same list in the selector, the getters, the fetch action and `ListPure`; these must
 * agree, or the list would show one state and load another.
 */
const filter = 'requests';

interface RowProps {
  id: number; // of the member who asks
  index: number;
  open: OpenProfile;
  navigation: ScreenNavigation;
}

const RequestRow = memo(function RequestRow({ id, index, open, navigation }: RowProps) {
  // Each row subscribes to its own member, so an answer that changes one record redraws that row
  // and not the whole list. The cache is keyed by strings, hence the conversion.
  const record = useAppSelector(state => getUsersMap(state).get(String(id)));
  const isOwn = useAppSelector(state => state.user.userObject?.id === id);
  // A request may be listed while its sender isn't cached; the row then stays empty, and appears
  // once the record arrives.
  if (!record) return null;
  const item = memberToViewModel(record, open, isOwn);
  return (
    <ListedMember
      item={item}
      actions={friendshipRequestActionButtons(item)}
      index={index}
      rawData={record}
      navigation={navigation}
    />
  );
});

const waiting = <WaitingMembers />;

/** Members who would like to be connected, each with the answers. */
export function FriendRequestsList(props: ListScreenProps) {
  const { navigation } = props;
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getFriendRequests(state, filter));
  const getters = useListGetters(filter, state => getListState(state, 'friendRequests'));
  const open = useToUserBasedOnSettings(navigation);
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, _subfilters, refresh) => dispatch(fetchFriendRequests(filter, userId, refresh)),
    [dispatch, userId],
  );
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<FriendshipRecord>) => (
      <RequestRow id={item.initiator_id} index={index} open={open} navigation={navigation} />
    ),
    [open, navigation],
  );
  const emptyText = useMemo(
    () => ({
      title: t('empty:membersFriendsTitle'),
      text: t('empty:membersText'),
      icon: { fontIconName: 'user-plus', weight: 400 },
    }),
    [],
  );
  const bar = useContext(FilterBarContext);
  // Everything else of the outer bar is kept. The memo matters: a new object at each render would
  // redraw all that reads the context.
  const ownBar = useMemo(() => ({ ...bar, subfilters: {}, disableInlineFilter: true }), [bar]);
  return (
    <FilterBarContext value={ownBar}>
      <ListPure
        {...props}
        {...getters}
        fetchRequest={fetchRequest}
        filter={filter}
        data={data}
        getListProps={list => ({ ...list, renderItem, waiting, emptyText })}
      />
    </FilterBarContext>
  );
}
