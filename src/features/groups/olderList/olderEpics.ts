/*
 * Runs the requests of the plain groups list: loading a page, joining and leaving. Each trigger
 * looks at the groups state first, so the flags that the reducer sets on the loading actions are
 * what keeps a second request from starting beside the first. All three epics stop their output
 * through untilExit once the list is left or the session or site changes.
 */
import { filter, type Observable, takeUntil } from 'rxjs';

import { errorToAction } from '@/common/errors';
import type { GroupMembershipRecord, GroupRecord } from '@/records/groups';
import { type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { RootState } from '@/store/state';

import { changeMembership } from '../data/changeMembership';
import { defaultGroupGetParam } from '../data/groupParams';
import {
  groupsLoading,
  groupsLoadingFailure,
  groupsLoadingSuccess,
  joinGroupFailure,
  joinGroupLoading,
  joinGroupSuccess,
  leaveGroupFailure,
  leaveGroupLoading,
  leaveGroupSuccess,
} from './olderActions';

interface Page {
  requiredPage: number;
  refresh: boolean;
}
interface Change {
  group: GroupRecord;
}

/**
 * The reducer compares the number of records with this size: fewer than 7 mark the last page.
 */
const perPage = 7;
const ends: readonly string[] = ['GROUPS_EXIT', 'GROUPS_CLEAR', 'LOGOUT_SUCCESS', 'CHANGE_URL'];

/**
 * Once one of these actions passes, a late answer no longer reaches the list that was just left or
 * reset.
 */
const untilExit = <E>(output: Observable<E>, actions: Observable<AnyAction>) =>
  output.pipe(takeUntil(actions.pipe(filter(({ type }) => ends.includes(type)))));

/**
 * Page and size come after the defaults so that they win. The loading, success and failure actions
 * use the same parameters as the request, so an answer is filed under the page that was asked for.
 */
const paramOf = ({ requiredPage }: Page) => ({
  ...defaultGroupGetParam,
  page: requiredPage,
  per_page: perPage,
});
/** The answer tells of a membership and carries the group along, but for a hidden one that was left. */
const groupOf = ({ _embedded: embedded }: GroupMembershipRecord, group: GroupRecord) =>
  embedded?.group?.[0] ?? group;

export const loadGroups = createEpic({
  // Without refresh, a page is loaded only when nothing else is loading and the last page hasn't
  // been reached. A refresh skips both conditions.
  trigger: (action: AnyAction & Page, { groups }: RootState) =>
    isAction(action, 'GROUPS_REQUESTED') &&
    (action.refresh || (groups.groupsLoading === 'idle' && !groups.isLastPage)),
  loadingActionBuilder: action => groupsLoading(paramOf(action), action.refresh),
  requestPromiseBuilder: (action, _state, api) => api.fetchSocialGroups(paramOf(action)),
  successActionBuilder: (action, records) => groupsLoadingSuccess(paramOf(action), records, action.refresh),
  errorActionBuilder: (error, _state, action) =>
    errorToAction(error, message => groupsLoadingFailure(message, paramOf(action))),
  afterModifications: untilExit,
});

/**
 * One join runs at a time, whichever group it is for: a request made while joinLoading is set is
 * dropped, not queued.
 */
export const joinGroup = createEpic({
  trigger: (action: AnyAction & Change, { groups }: RootState) =>
    isAction(action, 'GROUP_JOIN_REQUESTED') && !groups.joinLoading,
  loadingActionBuilder: ({ group }) => joinGroupLoading(group),
  requestPromiseBuilder: ({ group }, state, api) => changeMembership(api, state, group.id, 'join_group'),
  successActionBuilder: ({ group }, answer) => joinGroupSuccess(groupOf(answer, group)),
  errorActionBuilder: (error, _state, { group }) =>
    errorToAction(error, message => joinGroupFailure(group, message)),
  afterModifications: untilExit,
});

/**
 * Leaving has a flag of its own, so it can run beside a join but not beside another leave.
 */
export const leaveGroup = createEpic({
  trigger: (action: AnyAction & Change, { groups }: RootState) =>
    isAction(action, 'GROUP_LEAVE_REQUESTED') && !groups.leaveLoading,
  loadingActionBuilder: ({ group }) => leaveGroupLoading(group),
  requestPromiseBuilder: ({ group }, state, api) => changeMembership(api, state, group.id, 'leave_group'),
  successActionBuilder: ({ group }, answer) => leaveGroupSuccess(groupOf(answer, group)),
  errorActionBuilder: (error, _state, { group }) =>
    errorToAction(error, message => leaveGroupFailure(group, message)),
  afterModifications: untilExit,
});
