/*
 * Holds the membership requests of each group as a paged list, next to the state of sending and
 * answering them. Fetches fill the lists, a sent request is appended, and an answered one is taken
 * out. A refusal with goneCode counts as answered too: the row goes, no error is shown for it, and
 * isSettled tells an organiser about it.
 */
import { Map } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { GroupRequestRecord } from '@/records/groups';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import {
  initialListState,
  type ListState,
  updateListStateFailure,
  updateListStateLoading,
  updateListStateSuccess,
  withoutRows,
} from '@/store/listState';
import type { RootState } from '@/store/state';

type Requests = ListState<GroupRequestRecord>;
type ByGroup = Map<string, Requests>;

/** Who asks to join, by group, and the requests that the member sends himself. */
interface GroupRequestsState {
  listState: ByGroup;
  createLoading: boolean;
  createError: string | null;
  /**
   * An id is present while its change is under way and deleted afterwards, so several can run at
   * once; the value is always true.
   */
  modifyLoading: Map<string, true>; // by the request's id
  modifyError: string | null;
  isSettled: boolean; // what an organiser answered last: another one had been quicker
}

declare module '@/store/state' {
  interface RootState {
    groupRequests: GroupRequestsState;
  }
}

const noRequests: Requests = initialListState;
const goneCode = 'bp_rest_group_membership_requests_invalid_id'; // answered or taken back meanwhile

/**
 * Takes a request out of a group's list. An id of false is turned into undefined before the
 * comparison.
 */
const without = (lists: ByGroup, groupId: Id, requestId: Id | false) =>
  lists.update(String(groupId), noRequests, list => {
    const data = list.data.filter(({ id }) => !isSameId(id, requestId || undefined));
    // On the last page no paging has to be put right. Before that, withoutRows gets the sizes
    // before and after, say 20 and 19, because a removed row shifts those not yet loaded.
    return list.isLastPage
      ? { ...list, data }
      : { ...list, data, ...withoutRows(list, list.data.size, data.size) };
  });

function listState(lists: ByGroup = Map(), action: AnyAction): ByGroup {
  // A group without an entry starts from noRequests, so the first action for it needs no
  // preparation.
  const update = (groupId: Id, change: (list: Requests) => Requests) =>
    lists.update(String(groupId), noRequests, change);

  if (isAction(action, 'GROUP_REQUESTS_FETCH_LOADING'))
    return update(action.groupId, updateListStateLoading(action));
  if (isAction(action, 'GROUP_REQUESTS_FETCH_SUCCESS'))
    return update(action.groupId, updateListStateSuccess(action));
  if (isAction(action, 'GROUP_REQUESTS_FETCH_FAILURE'))
    return update(action.groupId, updateListStateFailure(action));
  if (isAction(action, 'GROUP_REQUEST_CREATE_SUCCESS'))
    return update(action.groupId, list => ({ ...list, data: list.data.push(action.groupRequest) }));
  if (isAction(action, 'GROUP_REQUEST_MODIFY_SUCCESS'))
    return without(lists, action.groupId, action.groupRequestId);
  // Other failures leave the row in place, so that it can be answered again.
  return isAction(action, 'GROUP_REQUEST_MODIFY_FAILURE') && action.errorCode === goneCode
    ? without(lists, action.groupId, action.groupRequestId)
    : lists;
}

export const groupRequests = combineSlices<GroupRequestsState>({
  listState,
  createLoading(state = false, action) {
    if (isAction(action, 'GROUP_REQUEST_CREATE_LOADING')) return true;
    return isAction(action, 'GROUP_REQUEST_CREATE_SUCCESS', 'GROUP_REQUEST_CREATE_FAILURE') ? false : state;
  },
  createError(state = null, action) {
    if (isAction(action, 'GROUP_REQUEST_CREATE_LOADING')) return null;
    return isAction(action, 'GROUP_REQUEST_CREATE_FAILURE') ? action.error : state;
  },
  modifyLoading(state = Map(), action) {
    // Set and deleted under the same string form of the id; the two have to stay alike, or a row
    // would remain loading.
    if (isAction(action, 'GROUP_REQUEST_MODIFY_LOADING'))
      return state.set(String(action.groupRequestId), true);
    return isAction(action, 'GROUP_REQUEST_MODIFY_SUCCESS', 'GROUP_REQUEST_MODIFY_FAILURE')
      ? state.delete(String(action.groupRequestId))
      : state;
  },
  modifyError(state = null, action) {
    if (isAction(action, 'GROUP_REQUEST_MODIFY_LOADING')) return null;
    if (!isAction(action, 'GROUP_REQUEST_MODIFY_FAILURE')) return state;
    // The row has gone by then, so there is nothing to try again and no message is kept.
    return action.errorCode === goneCode ? null : action.message;
  },
  // With goneCode, an 'accept' gives true and a 'cancel' gives false. The next change resets it as
  // soon as it starts loading.
  isSettled(state = false, action) {
    if (isAction(action, 'GROUP_REQUEST_MODIFY_LOADING')) return false;
    if (!isAction(action, 'GROUP_REQUEST_MODIFY_FAILURE')) return state;
    return action.errorCode === goneCode && action.modifyAction !== 'cancel';
  },
});

/**
 * Gives the shared empty list for an unknown group, so the result is never undefined and keeps its
 * identity between calls.
 */
export const getGroupRequestListState = (
  { groupRequests: state }: Pick<RootState, 'groupRequests'>,
  { groupId }: { groupId: Id },
): Requests => state.listState.get(String(groupId), noRequests);
