/*
 * Creates the actions of the plain groups list: loading a page, joining, leaving, and exiting. The
 * first three each run from a request through a progress action to success or failure; the epics
 * answer the requests and the reducer stores what follows.
 */
import type { GroupRecord } from '@/records/groups';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './olderActions';

export interface PageParam {
  page: number;
  per_page: number;
}

/**
 * The payload types are derived from the creators below, through a type-only import of this very
 * module, so a changed creator changes the typed action with it.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * A refresh is let through even during a load or after the last page, and its answer replaces the
 * list.
 */
export const groupsRequested = (requiredPage: number, refresh = false) =>
  make('GROUPS_REQUESTED', { requiredPage, refresh });
export const groupsLoading = (param: PageParam, refresh = false) =>
  make('GROUPS_LOADING', { param, refresh });
export const groupsLoadingSuccess = (param: PageParam, groups: readonly GroupRecord[], refresh = false) =>
  make('GROUPS_LOADING_SUCCESS', { param, groups, refresh });
export const groupsLoadingFailure = (errorCode = 'default', param?: PageParam) =>
  make('GROUPS_LOADING_FAILURE', { errorCode, param });

export const joinGroup = (group: GroupRecord) => make('GROUP_JOIN_REQUESTED', { group });
export const joinGroupLoading = (group: GroupRecord) => make('GROUP_JOIN_IN_PROGRESS', { group });
export const joinGroupSuccess = (group: GroupRecord) => make('GROUP_JOIN_SUCCESS', { group });
export const joinGroupFailure = (group: GroupRecord, errorCode = 'default') =>
  make('GROUP_JOIN_FAIL', { group, errorCode });

export const leaveGroup = (group: GroupRecord) => make('GROUP_LEAVE_REQUESTED', { group });
export const leaveGroupLoading = (group: GroupRecord) => make('GROUP_LEAVE_IN_PROGRESS', { group });
export const leaveGroupSuccess = (group: GroupRecord) => make('GROUP_LEAVE_SUCCESS', { group });
export const leaveGroupFailure = (group: GroupRecord, errorCode = 'default') =>
  make('GROUP_LEAVE_FAILURE', { group, errorCode });

/**
 * Ends the output of loads, joins and leaves still running in the epics.
 */
export const groupsExit = () => make('GROUPS_EXIT', {});
