/*
 * Builds the actions for connections between members: reading received requests, making, answering
 * and withdrawing a request, ending a connection, and listing connections. An operation starts
 * with a _REQUESTED action and reports its course through loading, success and failure actions,
 * which repeat ids or the filter so that a reducer can tell which member or list they concern. The
 * buttons in relationActions return the starting actions for a single member, and the creators
 * themselves hold no state.
 */
import { normalize } from 'normalizr';

import type { Id } from '@/common/records';
import type { FriendshipRecord, MemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';
import { members as membersSchema } from '@/store/schemas';

import type * as creators from './connectionActions';

/**
 * 'cancel' withdraws a request that is still pending, while 'accept' and 'reject' answer one that
 * awaits a response; friendshipConfig picks the value by friendStatus.
 */
export type ModifyAction = 'accept' | 'reject' | 'cancel';

/**
 * Merges the payloads of the creators exported here into the app-wide action types, so an action's
 * fields follow from what its creator passes to make. The module imports itself as a type, which
 * is erased on compiling and causes no cycle at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

// Requests that the signed-in member has received.
export const fetchFriendRequests = (filter: 'requests', userId: Id, refresh?: boolean) =>
  make('FRIEND_REQUESTS_FETCH_REQUESTED', { filter, userId, refresh });
export const fetchFriendRequestsLoading = (filter: 'requests', userId: Id, refresh?: boolean) =>
  make('FRIEND_REQUESTS_FETCH_LOADING', { filter, userId, refresh });
export const fetchFriendRequestsSuccess = (
  filter: 'requests',
  friendRequests: readonly FriendshipRecord[],
  members: readonly MemberRecord[],
  page: number,
  isLastPage: boolean,
  userId: Id,
  refresh: boolean | undefined,
  count: number,
) =>
  make('FRIEND_REQUESTS_FETCH_SUCCESS', {
    filter,
    friendRequests,
    members,
    page,
    isLastPage,
    userId,
    refresh,
    count,
  });
export const fetchFriendRequestsFailure = (filter: 'requests', error: string, userId: Id) =>
  make('FRIEND_REQUESTS_FETCH_FAILURE', { filter, error, userId });

export const friendRequestCreate = (friendId: Id) => make('FRIEND_REQUEST_CREATE_REQUESTED', { friendId });
export const friendRequestCreateLoading = (friendId: Id) =>
  make('FRIEND_REQUEST_CREATE_LOADING', { friendId });
export const friendRequestCreateSuccess = (friendRequest: FriendshipRecord, friendId: Id) =>
  make('FRIEND_REQUEST_CREATE_SUCCESS', { friendRequest, friendId });
export const friendRequestCreateFailure = (error: string, friendId: Id) =>
  make('FRIEND_REQUEST_CREATE_FAILURE', { error, friendId });

/** The request's id is the member's `friendship_id`. */
export const friendRequestModify = (friendRequestId: Id, friendId: Id, modifyAction: ModifyAction) =>
  make('FRIEND_REQUEST_MODIFY_REQUESTED', { friendRequestId, friendId, modifyAction });
export const friendRequestModifyLoading = (friendRequestId: Id, friendId: Id, modifyAction: ModifyAction) =>
  make('FRIEND_REQUEST_MODIFY_LOADING', { friendRequestId, friendId, modifyAction });
export const friendRequestModifySuccess = (friendRequestId: Id, friendId: Id, modifyAction: ModifyAction) =>
  make('FRIEND_REQUEST_MODIFY_SUCCESS', { friendRequestId, friendId, modifyAction });
/**
 * Unlike the other steps of a modification, a failure leaves out the request's id, so a handler
 * has the member's id and modifyAction to find its place by.
 */
export const friendRequestModifyFailure = (error: string, friendId: Id, modifyAction: ModifyAction) =>
  make('FRIEND_REQUEST_MODIFY_FAILURE', { error, friendId, modifyAction });

/** Somebody else, or the member's other device, was first: neither done nor failed. */
export const friendRequestSettled = (friendId: Id, friendRequestId?: Id, modifyAction?: ModifyAction) =>
  make('FRIEND_REQUEST_SETTLED', { friendId, friendRequestId, modifyAction });

/**
 * The start needs just the other member's id; the later steps also carry userId, which their
 * caller has to supply.
 */
export const removeFriend = (friendId: Id) => make('FRIEND_REMOVE_REQUESTED', { friendId });
export const removeFriendLoading = (userId: Id, friendId: Id) =>
  make('FRIEND_REMOVE_LOADING', { userId, friendId });
export const removeFriendSuccess = (userId: Id, friendId: Id) =>
  make('FRIEND_REMOVE_SUCCESS', { userId, friendId });
export const removeFriendFailure = (userId: Id, friendId: Id, error: string) =>
  make('FRIEND_REMOVE_FAILURE', { userId, friendId, error });

// Connections of any member.
export const friendsRequested = (
  filter: string,
  subfilters: Readonly<Record<string, unknown>> | null | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  userId: Id,
) => make('FRIENDS_FETCH_REQUESTED', { filter, subfilters, refresh, searchTerm, userId });
export const friendsLoading = (filter: string, refresh: boolean | undefined, userId: Id) =>
  make('FRIENDS_FETCH_LOADING', { filter, refresh, userId });
/**
 * Splits the records into entities.members, keyed by id, and result, the ids in the order of the
 * records: members 7 and 3 give result [7, 3]. userPresence adds result to the ids it watches, and
 * refresh === true also lets presenceEpic start its cycle anew.
 */
export const friendsSuccess = (
  records: readonly MemberRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  userId: Id,
  count: number,
  searchTerm?: string,
) =>
  make('FRIENDS_FETCH_SUCCESS', {
    response: normalize<MemberRecord, { members?: Record<string, MemberRecord> }, number[]>(
      records,
      membersSchema,
    ),
    filter,
    page,
    isLastPage,
    refresh,
    userId,
    count,
    searchTerm,
  });
export const friendsFail = (error: string, filter: string, userId: Id) =>
  make('FRIENDS_FETCH_FAIL', { error, filter, userId });
