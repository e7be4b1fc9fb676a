/*
 * Lists the connections of the open profile, taken from a state that is kept per member. On one's
 * own profile it also loads the waiting requests and, if there are some, puts a row with their
 * number above the list. That row leads over to the requests, which have a list of their own.
 */
import { useCallback, useEffect } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { fetchFriendRequests, friendsRequested } from '@/kits/people/connectionActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { MembersListPure } from '../directory/MembersListPure';
import { WaitingRequests, waitingRequestsHeight } from './WaitingRequests';

const filter = 'friends';

/**
 * Component and height go together: the list is told how much room the row takes.
 */
const above = { After: WaitingRequests, headerExtraHeight: waitingRequestsHeight };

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
  const isOwn = useAppSelector(state => state.user.userObject?.id === userId);
  const hasRequests = useAppSelector(state => isOwn && state.friendRequests.requests.count > 0);
  useEffect(() => {
    // Asks for the first page anew whenever one's own list opens, since the count decides whether
    // the row above appears.
    if (isOwn) dispatch(fetchFriendRequests('requests', userId, true));
  }, [dispatch, isOwn, userId]);
  return (
    <MembersListPure
      {...props}
      {...getters}
      {...(hasRequests && above)}
      filter={filter}
      data={data}
      fetchRequest={fetchRequest}
    />
  );
}
