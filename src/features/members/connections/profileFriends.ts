/*
 * Keeps a list of friends and a list of requests, with counts and loading status, for each member
 * whose connections were fetched. createLists builds the reducers of one filter, and both sets see
 * the same actions. Fetched ids are filed under the owner's id as a string, and a removed friend
 * is taken out under that same owner.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import { type AnyAction, isAction } from '@/store/actions';
import { combineOwnerLists } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { removeId } from '@/store/reducerHelpers';

export const filters = ['friends', 'requests'] as const;
type Filter = (typeof filters)[number];

interface OwnerLists extends NestedListState {
  ids: Map<string, List<number>>; // by the id of the member whose connections they are
}

declare module '@/store/state' {
  interface RootState {
    profileFriends: Readonly<Record<Filter, OwnerLists>>;
  }
}

const createIds =
  (filter: Filter) =>
  (ids: OwnerLists['ids'] = Map(), action: AnyAction): OwnerLists['ids'] => {
    // Both lists receive this action; without the filter check a page of friends would also land
    // among the requests. An owner seen for the first time starts from an empty list.
    if (isAction(action, 'FRIENDS_FETCH_SUCCESS') && action.filter === filter) {
      const { userId, refresh, response } = action;
      return ids.update(String(userId), List<number>(), list => withPage(list, response.result, refresh));
    }
    return isAction(action, 'FRIEND_REMOVE_SUCCESS')
      ? removeId(ids, action.userId, Number(action.friendId))
      : ids;
  };

function createLists(filter: Filter) {
  // count is held back from the spread because it gets a wrapper below that also answers a
  // removal.
  const { count, ...status } = createNestedListReducers(
    filter,
    ({ userId }) => userId as Id,
    ['FRIENDS_FETCH_REQUESTED'],
    ['FRIENDS_FETCH_LOADING'],
    ['FRIENDS_FETCH_SUCCESS'],
    ['FRIENDS_FETCH_FAIL'],
    ['FRIEND_REQUEST_MODIFY_SUCCESS'],
  );
  return combineOwnerLists<OwnerLists>({
    ids: createIds(filter),
    ...status,
    // Never goes below zero: 3 becomes 2, and an owner without a count is read as 0 and stays
    // there. While state is undefined, the action is left to the wrapped reducer.
    count: (state, action) =>
      state && isAction(action, 'FRIEND_REMOVE_SUCCESS')
        ? state.update(String(action.userId), 0, all => Math.max(0, all - 1))
        : count(state, action),
  });
}

/** Connections, of every member whose profile shows them. */
export const profileFriends = combineSlices<Record<Filter, OwnerLists>>({
  friends: createLists('friends'),
  requests: createLists('requests'),
});
