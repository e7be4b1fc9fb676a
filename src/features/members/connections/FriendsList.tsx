import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { friendsRequested } from '@/kits/people/connectionActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { MembersListPure } from '../directory/MembersListPure';

const filter = 'friends';

/** The connections of the member whose profile is open. */
export function FriendsList(props: ListScreenProps) {
  const userId = props.profileUser?.id ?? 0;
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => state.profileFriends[filter].ids.get(String(userId)));
  const getters = useListGetters(filter, state => getNestedListState(state, 'profileFriends', userId));
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, subfilters, refresh, searchTerm) =>
      dispatch(friendsRequested(filter, subfilters, refresh, searchTerm, userId)),
    [dispatch, userId],
  );
  return <MembersListPure {...props} {...getters} filter={filter} data={data} fetchRequest={fetchRequest} />;
}
