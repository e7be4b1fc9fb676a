/*
 * Builds the actions for requests to join a group: fetching the list, creating one's own request,
 * and modifying one. Each of the three goes from requested through loading to success or failure,
 * with the group's id in every action so that reducers can find the right group. The groups cache
 * listens to the successes of creating and modifying.
 */
import type { Id } from '@/common/records';
import type { GroupMembershipRecord, GroupRequestRecord } from '@/records/groups';
import type { MemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './requestActions';

/**
 * The id can be false, so code that uses it as a key or in an address must rule that out first.
 */
type RequestId = Id | false; // as groups carry the id of one's own request
/** Organisers accept and reject; whoever has asked cancels. */
export type RequestChange = 'accept' | 'reject' | 'cancel';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const fetchGroupRequests = (groupId: Id, refresh?: boolean) =>
  make('GROUP_REQUESTS_FETCH_REQUESTED', { groupId, refresh });
export const fetchGroupRequestsLoading = (groupId: Id, refresh?: boolean) =>
  make('GROUP_REQUESTS_FETCH_LOADING', { groupId, refresh });
/**
 * The requests and the members come as two separate lists, along with the last page loaded.
 */
export const fetchGroupRequestSuccess = (
  data: readonly GroupRequestRecord[],
  members: readonly MemberRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  groupId: Id,
  refresh?: boolean,
) => make('GROUP_REQUESTS_FETCH_SUCCESS', { data, members, lastLoadedPage, isLastPage, groupId, refresh });
export const fetchGroupRequestsFailure = (error: string, groupId: Id) =>
  make('GROUP_REQUESTS_FETCH_FAILURE', { error, groupId });

export const groupRequestCreateRequest = (groupId: Id) => make('GROUP_REQUEST_CREATE_REQUESTED', { groupId });
export const groupRequestCreateLoading = (groupId: Id) => make('GROUP_REQUEST_CREATE_LOADING', { groupId });
/**
 * There is no `modifyAction` here, which is how the cache's shared reducer ends up merging the
 * embedded group.
 */
export const groupRequestCreateSuccess = (groupRequest: GroupRequestRecord, groupId: Id) =>
  make('GROUP_REQUEST_CREATE_SUCCESS', { groupRequest, groupId });
export const groupRequestCreateFailure = (error: string, groupId: Id) =>
  make('GROUP_REQUEST_CREATE_FAILURE', { error, groupId });

export const groupRequestModifyRequest = (
  modifyAction: RequestChange,
  groupId: Id,
  groupRequestId: RequestId,
) => make('GROUP_REQUEST_MODIFY_REQUESTED', { modifyAction, groupId, groupRequestId });
export const groupRequestModifyLoading = (
  modifyAction: RequestChange,
  groupId: Id,
  groupRequestId: RequestId,
) => make('GROUP_REQUEST_MODIFY_LOADING', { modifyAction, groupId, groupRequestId });
/**
 * The order of arguments differs from the two creators above: the ids come first here and the
 * change third. `modifyAction` decides whether the cache counts a new member, does nothing or
 * merges the group.
 */
export const groupRequestModifySuccess = (
  groupId: Id,
  groupRequestId: RequestId,
  modifyAction: RequestChange,
  groupRequest: GroupMembershipRecord,
) => make('GROUP_REQUEST_MODIFY_SUCCESS', { groupId, groupRequestId, modifyAction, groupRequest });
/**
 * The code stays apart from the message, so that callers can react to a certain failure without
 * comparing text.
 */
export const groupRequestModifyFailure = (
  errorCode: string,
  message: string,
  groupId: Id,
  groupRequestId: RequestId,
  modifyAction: RequestChange,
) => make('GROUP_REQUEST_MODIFY_FAILURE', { errorCode, message, groupId, groupRequestId, modifyAction });
