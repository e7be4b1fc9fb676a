/*
 * Keeps the store's friendRequests slice and reads the received requests back for lists. A
 * successful fetch puts the records into byId and, for the 'requests' filter, their ids into
 * requests.ids; getFriendRequests joins the two again. A modified or settled request leaves both
 * by its id, while count goes down only for an accept or a reject. The create, remove and modify
 * branches hold the loading, error and success flags of single actions, and FRIEND_REQUEST_SETTLED
 * runs through lists and flags alike.
 */
import { List, Map } from 'immutable';
import { createSelector } from 'reselect';

import { isSameId } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import type { FriendshipRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

interface RequestState {
  loading: boolean;
  error: string | null;
  success: boolean;
}

interface ModifyState {
  cancelLoading: boolean; // of declined and of withdrawn requests
  cancelError: string | null;
  cancelSuccess: boolean;
  isRejection: boolean; // whether the last of them was declined
  acceptLoading: boolean;
  acceptError: string | null;
  acceptSuccess: boolean;
}

/** Requests to connect that the signed-in member has received, and what becomes of those the member sends. */
interface FriendRequestsState {
  byId: Map<string, FriendshipRecord>;
  requests: FilterListState & { ids: List<number> };
  create: RequestState;
  remove: RequestState;
  modify: ModifyState;
}

declare module '@/store/state' {
  interface RootState {
    friendRequests: FriendRequestsState;
  }
}

function byId(state: FriendRequestsState['byId'] = Map(), action: AnyAction) {
  // Records are merged whatever the filter was, and an id fetched again replaces its older record.
  // Keys are strings, so a lookup with a numeric id must convert it first.
  if (isAction(action, 'FRIEND_REQUESTS_FETCH_SUCCESS'))
    return state.merge(action.friendRequests.map(request => [String(request.id), request]));
  return isAction(action, 'FRIEND_REQUEST_MODIFY_SUCCESS', 'FRIEND_REQUEST_SETTLED')
    ? state.delete(String(action.friendRequestId))
    : state;
}

function ids(state: List<number> = List(), action: AnyAction): List<number> {
  // The records of the same action go to byId, so both reducers have to answer the same removals,
  // or an id would be left without its record.
  if (isAction(action, 'FRIEND_REQUESTS_FETCH_SUCCESS') && action.filter === 'requests') {
    const page = action.friendRequests.map(({ id }) => id);
    return withPage(state, page, action.refresh);
  }
  return isAction(action, 'FRIEND_REQUEST_MODIFY_SUCCESS', 'FRIEND_REQUEST_SETTLED')
    ? state.filter(id => !isSameId(id, action.friendRequestId))
    : state;
}

/** What has been answered no longer waits. A withdrawn request never did: it was the member's own. */
const count = (state = 0, action: AnyAction): number =>
  isAction(action, 'FRIEND_REQUEST_MODIFY_SUCCESS', 'FRIEND_REQUEST_SETTLED') &&
  (action.modifyAction === 'accept' || action.modifyAction === 'reject')
    ? Math.max(0, state - 1)
    : state;

/**
 * Shared as the initial state and as the state after settling, so it must not be mutated.
 */
const atRest: RequestState = { loading: false, error: null, success: false };

const follow =
  (kind: 'FRIEND_REQUEST_CREATE' | 'FRIEND_REMOVE') =>
  (state = atRest, action: AnyAction): RequestState => {
    // The type is built from kind: with 'FRIEND_REMOVE' this answers FRIEND_REMOVE_LOADING.
    // Loading also wipes the error and success of the attempt before.
    if (action.type === `${kind}_LOADING`) return { loading: true, error: null, success: false };
    if (action.type === `${kind}_SUCCESS`) return { ...state, loading: false, success: true };
    // Settling ends a running attempt with neither success nor error. A finished result, such as
    // success true, stays.
    if (isAction(action, 'FRIEND_REQUEST_SETTLED')) return state.loading ? atRest : state;
    return isAction(action, `${kind}_FAILURE`) ? { ...state, loading: false, error: action.error } : state;
  };

const untouched: ModifyState = {
  cancelLoading: false,
  cancelError: null,
  cancelSuccess: false,
  isRejection: false,
  acceptLoading: false,
  acceptError: null,
  acceptSuccess: false,
};

function modify(state = untouched, action: AnyAction): ModifyState {
  // Writes an outcome into the half of the state that the answer belongs to: 'accept' touches the
  // accept fields, any other answer the cancel fields. A failed 'reject' thus gives cancelLoading
  // false, cancelError the message and isRejection true, and leaves the accept fields as they
  // were.
  const step = (loading: boolean, success: boolean, error: string | null, answer: string) =>
    answer === 'accept'
      ? { ...state, acceptLoading: loading, acceptSuccess: success, acceptError: error }
      : {
          ...state,
          cancelLoading: loading,
          cancelSuccess: success,
          cancelError: error,
          isRejection: answer === 'reject',
        };
  if (isAction(action, 'FRIEND_REQUEST_MODIFY_LOADING')) return step(true, false, null, action.modifyAction);
  if (isAction(action, 'FRIEND_REQUEST_MODIFY_SUCCESS')) return step(false, true, null, action.modifyAction);
  // Without a modifyAction there is no half to reset, so the flags stay.
  if (isAction(action, 'FRIEND_REQUEST_SETTLED'))
    return action.modifyAction ? step(false, false, null, action.modifyAction) : state;
  return isAction(action, 'FRIEND_REQUEST_MODIFY_FAILURE')
    ? step(false, false, action.error, action.modifyAction)
    : state;
}

export const friendRequests = combineSlices<FriendRequestsState>({
  byId,
  requests: combineList<FriendRequestsState['requests']>({
    ids,
    ...createListReducers(
      'requests',
      ['FRIEND_REQUESTS_FETCH_REQUESTED'],
      ['FRIEND_REQUESTS_FETCH_LOADING'],
      ['FRIEND_REQUESTS_FETCH_SUCCESS'],
      ['FRIEND_REQUESTS_FETCH_FAILURE'],
      [],
      { count: () => count },
    ),
  }),
  create: follow('FRIEND_REQUEST_CREATE'),
  remove: follow('FRIEND_REMOVE'),
  modify,
});

/**
 * Memoised on both inputs, so the result is rebuilt only when the ids or the records change.
 */
const getRequests = createSelector(
  [(state: RootState) => state.friendRequests.requests.ids, (state: RootState) => state.friendRequests.byId],
  entitiesFromCache,
);
/**
 * One shared array, so that any other filter gets the same reference on each call and doesn't
 * cause a render by itself.
 */
const noRequests: readonly FriendshipRecord[] = [];
export const getFriendRequests = (state: RootState, filter: string) =>
  filter === 'requests' ? getRequests(state) : noRequests;
