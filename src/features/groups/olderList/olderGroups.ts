/*
 * Keeps a paged list of groups together with the progress and outcome of loading, joining and
 * leaving. Pages are appended or, on a refresh, replace the list; answers to joining and leaving
 * are merged into the record with the same id. persistorTransform reduces the state to what can be
 * stored and marks it as restored when read back, after which withPage insists on a refresh before
 * further pages.
 */
import { List } from 'immutable';

import type { ForumRecord } from '@/records/forums';
import type { GroupRecord } from '@/records/groups';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { type LoadingState, newRows } from '@/store/listState';

/** A plain list of groups, for customers' own code: no screen of the app reads it. */
interface GroupsState {
  cache: List<GroupRecord>;
  lastLoadedPage: number;
  isLastPage: boolean;
  groupsLoading: LoadingState;
  joinLoading: boolean;
  leaveLoading: boolean;
  groupsErrorMessageCode: string | null;
  joinErrorMessageCode: string | null;
  leaveErrorMessageCode: string | null;
  groupJoinResult: GroupRecord | null;
  groupLeaveResult: GroupRecord | null;
  restoredState: boolean; // read back from the phone, not refreshed since
}

declare module '@/store/state' {
  interface RootState {
    groups: GroupsState;
  }
}

const initial: GroupsState = {
  cache: List(),
  lastLoadedPage: 0,
  isLastPage: false,
  groupsLoading: 'idle',
  joinLoading: false,
  leaveLoading: false,
  groupsErrorMessageCode: null,
  joinErrorMessageCode: null,
  leaveErrorMessageCode: null,
  groupJoinResult: null,
  groupLeaveResult: null,
  restoredState: false,
};

/** The answer to joining or leaving comes without what the list's record embeds. */
export const groupCreator = (old: GroupRecord, next: GroupRecord): GroupRecord => ({
  ...next,
  _embedded: old._embedded,
});

/**
 * The position in the list stays the same, and a group that isn't in it is not added.
 */
const withAnswer = (cache: GroupsState['cache'], answer: GroupRecord) =>
  cache.map(group => (group.id === answer.id ? groupCreator(group, answer) : group));

function withPage(state: GroupsState, action: ActionOf<'GROUPS_LOADING_SUCCESS'>): GroupsState {
  const { groups: records, param, refresh } = action;
  // A further page must not be appended to a stored list, which may no longer match what the site
  // has.
  if (state.restoredState && !refresh) throw new Error('Only refreshing is allowed with restored state');
  // The first refresh after restoring starts from the initial state, which also clears
  // restoredState.
  const base = state.restoredState ? initial : state;
  // A page shorter than its size is the last: of 7 asked for, 6 records end the list and 7 don't.
  // A list of exactly 14 therefore ends only with an empty third page.
  return {
    ...base,
    cache: refresh ? List(records) : base.cache.concat(newRows(base.cache, records)),
    lastLoadedPage: param.page,
    isLastPage: records.length < param.per_page,
    groupsLoading: 'idle',
    groupsErrorMessageCode: null,
  };
}

function withForum(state: GroupsState, forum: ForumRecord): GroupsState {
  // Looks at the first embedded forum of each group and stops at the first match.
  const at = state.cache.findIndex(({ _embedded: embedded }) => embedded?.forum?.[0]?.id === forum.id);
  // Returning the same state object spares its readers an update.
  if (at < 0) return state;
  const change = (group: GroupRecord) => ({ ...group, _embedded: { ...group._embedded, forum: [forum] } });
  return { ...state, cache: state.cache.update(at, group => group && change(group)) };
}

const resets: readonly string[] = ['CHANGE_URL', 'LOGOUT_SUCCESS'];

export function groups(state = initial, action: AnyAction): GroupsState {
  if (resets.includes(action.type)) return initial;
  if (isAction(action, 'FORUM_SUBSCRIBE_SUCCESS', 'FORUM_UNSUBSCRIBE_SUCCESS'))
    return withForum(state, action.forum);
  if (isAction(action, 'GROUPS_LOADING'))
    return {
      ...state,
      groupsLoading: action.refresh ? 'refreshing' : 'loading',
      groupsErrorMessageCode: null,
    };
  if (isAction(action, 'GROUPS_LOADING_SUCCESS')) return withPage(state, action);
  // The cache and lastLoadedPage stay, so the groups already there remain and the page can be
  // asked for again.
  if (isAction(action, 'GROUPS_LOADING_FAILURE'))
    return { ...state, groupsLoading: 'idle', groupsErrorMessageCode: action.errorCode };

  if (isAction(action, 'GROUP_JOIN_IN_PROGRESS'))
    return { ...state, joinLoading: true, joinErrorMessageCode: null, groupJoinResult: null };
  if (isAction(action, 'GROUP_JOIN_FAIL'))
    return { ...state, joinLoading: false, joinErrorMessageCode: action.errorCode };
  if (isAction(action, 'GROUP_LEAVE_IN_PROGRESS'))
    return { ...state, leaveLoading: true, leaveErrorMessageCode: null, groupLeaveResult: null };
  if (isAction(action, 'GROUP_LEAVE_FAILURE'))
    return { ...state, leaveLoading: false, leaveErrorMessageCode: action.errorCode };
  // Past this line the action is a successful join or leave, and both put the answer into the list
  // in the same way.
  if (!isAction(action, 'GROUP_JOIN_SUCCESS', 'GROUP_LEAVE_SUCCESS')) return state;
  const { group } = action;
  const cache = withAnswer(state.cache, group);
  return isAction(action, 'GROUP_JOIN_SUCCESS')
    ? { ...state, cache, joinLoading: false, joinErrorMessageCode: null, groupJoinResult: group }
    : { ...state, cache, leaveLoading: false, leaveErrorMessageCode: null, groupLeaveResult: group };
}

/** Builds may choose to keep the list on the phone: then it shows until the first refresh. */
export const persistorTransform = {
  // Loading flags and errors aren't stored, so a restored list never seems to be in the middle of
  // a request. The immutable list becomes a plain array.
  beforeWrite: ({ cache, lastLoadedPage, isLastPage }: GroupsState) => ({
    cache: cache.toArray(),
    lastLoadedPage,
    isLastPage,
  }),
  // Stored values go over the initial ones, so fields that weren't kept get their defaults, and a
  // missing cache becomes an empty list.
  afterRead: ({ cache, ...stored }: { cache?: Iterable<GroupRecord> }): GroupsState => ({
    ...initial,
    ...stored,
    cache: List(cache ?? []),
    restoredState: true,
  }),
};
