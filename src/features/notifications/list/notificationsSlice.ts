/*
 * Works out how each action changes the lists of notifications. Every tab has its list, its
 * loading state, the last page loaded and whether that was the end; these have to move together,
 * since the next page to ask for is reckoned from them. A record that changes tabs leaves one list
 * and is sorted into the other, and one whose change the site refuses is put back at its old
 * place. The selectors give a default for a tab the state doesn't know.
 */
import { type Id, isSameId } from '@/common/records';
import type { NotificationRecord } from '@/records/notifications';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { type LoadedPages, type LoadingState, pageAfter, type Thinned, withoutRows } from '@/store/listState';
import {
  defaultResetActions,
  withResetStateOnActionsProvided,
  withResetStateWithSettings,
} from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import type { PushRecord } from '../push/pushRecord';
import { notificationFilters } from './tabs';

/**
 * Both the page size asked for and the length up to which addNotificationsToTab lets a short tab
 * grow.
 */
export const perPage = 15;

type Records = readonly NotificationRecord[];
type ByTab<T> = Readonly<Record<string, T>>;

/** The signed-in member's notifications, in tabs. */
export interface NotificationsState {
  cache: ByTab<Records>; // as shown
  loading: ByTab<LoadingState>;
  lastLoadedPages: ByTab<number>;
  thinned: ByTab<Thinned | undefined>;
  isLastPages: ByTab<boolean>;
  notificationsErrorMessageCode: string | null; // of the last page that didn't come
  failedTab: string | null; // whose page that was
  notificationChangeErrorMessageCode: string | null; // of the last change that the site refused
  performingActionIds: readonly Id[]; // whose "accept" or "reject" is under way
  receivedNotification: PushRecord | null; // the last push message
}

declare module '@/store/state' {
  interface RootState {
    notifications: NotificationsState;
  }
}

/**
 * notificationFilters is called each time and not at import, so a reset takes the tabs as they are
 * then.
 */
const forAllTabs = <T>(value: T): ByTab<T> =>
  Object.fromEntries(notificationFilters().map(filter => [filter, value]));

const createInitialState = (): NotificationsState => ({
  cache: forAllTabs([]),
  loading: forAllTabs('idle'),
  lastLoadedPages: forAllTabs(0),
  thinned: {},
  isLastPages: forAllTabs(false),
  notificationsErrorMessageCode: null,
  failedTab: null,
  notificationChangeErrorMessageCode: null,
  performingActionIds: [],
  receivedNotification: null,
});

const tabOf = (cache: ByTab<Records>, filter: string): Records => cache[filter] ?? [];

/** A tab holds a notification once: what comes anew takes the place of what was there. */
function without(records: Records, gone: Records): Records {
  const ids = new Set(gone.map(({ id }) => id));
  return records.some(({ id }) => ids.has(id)) ? records.filter(({ id }) => !ids.has(id)) : records;
}

/**
 * Sorts a copy, since sort changes the array in place and these may belong to the state.
 */
const newestFirst = (records: Records): Records =>
  [...records].sort((one, other) => Date.parse(other.date) - Date.parse(one.date));

/** What is older than all that has been loaded comes with its own page. */
function addNotificationsToTab(filter: string, cache: ByTab<Records>, added: Records): ByTab<Records> {
  const before = tabOf(cache, filter);
  const sorted = newestFirst([...without(before, added), ...added]);
  // A tab of 20 that gets a new one keeps the newest 20, so one older than all of them falls out
  // again. A tab of 3 may grow to 15.
  return { ...cache, [filter]: sorted.slice(0, Math.max(before.length, perPage)) };
}

const pagesOf = ({ lastLoadedPages, thinned }: NotificationsState, filter: string): LoadedPages => ({
  lastLoadedPage: lastLoadedPages[filter] ?? 0,
  thinned: thinned[filter],
});

/** Those after a notification that has left its tab move up on the site, too. */
function afterLeaving(state: NotificationsState, filter: string, cache: ByTab<Records>): NotificationsState {
  // With the last page loaded there's no next page to work out, so the count stays.
  if (state.isLastPages[filter]) return { ...state, cache };
  // A tab going from 15 to 14 hands withoutRows both lengths, which then gives the page count and
  // thinned to go on with; without that the next page would miss the record that moved up.
  const [before, now] = [state.cache, cache].map(each => tabOf(each, filter).length);
  const { lastLoadedPage, thinned } = withoutRows(pagesOf(state, filter), before ?? 0, now ?? 0);
  return {
    ...state,
    cache,
    lastLoadedPages: { ...state.lastLoadedPages, [filter]: lastLoadedPage },
    thinned: { ...state.thinned, [filter]: thinned },
  };
}

/**
 * An id that isn't in the tab filters nothing out, so a second removal leaves both lengths equal.
 */
const removeFrom = (state: NotificationsState, filter: string, id: Id | undefined): NotificationsState =>
  afterLeaving(state, filter, {
    ...state.cache,
    [filter]: tabOf(state.cache, filter).filter(record => !isSameId(record.id, id)),
  });

function addPage(
  state: NotificationsState,
  action: ActionOf<'NOTIFICATIONS_LOADING_SUCCESS'>,
): NotificationsState {
  const { filter, notifications, refresh, markAllAsRead, page, isLastPage } = action;
  const before = tabOf(state.cache, filter);
  // A refresh replaces the list. Otherwise records that come again move to the end with their
  // page, and none stands twice.
  const kept = refresh ? [] : without(before, notifications);
  const cache = { ...state.cache, [filter]: [...kept, ...notifications] };
  // What was shown as unread joins the read tab with is_new 0, and a copy already there gives way
  // to it. cache is a fresh object, so assigning to it leaves the old state alone.
  if (markAllAsRead && filter === 'unread') {
    const marked = before.map(record => ({ ...record, is_new: 0 as const }));
    cache.read = newestFirst([...marked, ...without(tabOf(cache, 'read'), marked)]);
  }
  // Marked from another tab, the unread ones have to be asked for again.
  const isStale = markAllAsRead && filter !== 'unread';
  if (isStale) cache.unread = [];
  // Where isStale is true, unread goes back to page 0 with more to come; a false one spreads
  // nothing.
  return {
    ...state,
    cache,
    loading: { ...state.loading, [filter]: 'idle' },
    lastLoadedPages: { ...state.lastLoadedPages, ...(isStale && { unread: 0 }), [filter]: page },
    thinned: { ...state.thinned, [filter]: undefined },
    isLastPages: { ...state.isLastPages, ...(isStale && { unread: false }), [filter]: isLastPage },
    notificationsErrorMessageCode: null,
  };
}

type Refused = ActionOf<'NOTIFICATION_MARK_FAILURE' | 'NOTIFICATION_DELETE_FAILURE'>;

function putBack(state: NotificationsState, action: Refused): NotificationsState {
  const { removingItem, removingIndex, filter, errorCode } = action;
  // Without this, -1 would make toSpliced insert before the last record.
  if (removingIndex < 0 || !removingItem) return state;
  const records = tabOf(state.cache, filter);
  const isThere = records.some(({ id }) => id === removingItem.id); // the tab was loaded meanwhile
  // An index past the end appends: index 4 in a list that now has 2 records makes it the third.
  return {
    ...state,
    notificationChangeErrorMessageCode: errorCode,
    cache: isThere
      ? state.cache
      : { ...state.cache, [filter]: records.toSpliced(removingIndex, 0, removingItem) },
  };
}

function answerRequest(
  state: NotificationsState,
  { notification, filter }: ActionOf<'NOTIFICATION_ACTION_SUCCESS'>,
): NotificationsState {
  // The record keeps its place in its tab. For the unread tab it also goes to the read one, so for
  // a while it stands in both, until NOTIFICATION_REMOVE takes it from unread.
  const replaced = tabOf(state.cache, filter).map(record =>
    record.id === notification.id ? notification : record,
  );
  const cache = { ...state.cache, [filter]: replaced };
  return {
    ...state,
    cache: filter === 'unread' ? addNotificationsToTab('read', cache, [notification]) : cache,
    performingActionIds: state.performingActionIds.filter(id => !isSameId(id, notification.id)),
  };
}

function list(state = createInitialState(), action: AnyAction): NotificationsState {
  if (isAction(action, 'NOTIFICATIONS_LOADING')) {
    // Either value keeps mayLoad from starting another page without a refresh; the list itself
    // stays as it is meanwhile.
    const loading = { ...state.loading, [action.filter]: action.refresh ? 'refreshing' : 'loading' } as const;
    return { ...state, loading, notificationsErrorMessageCode: null };
  }
  if (isAction(action, 'NOTIFICATIONS_LOADING_SUCCESS')) return addPage(state, action);
  if (isAction(action, 'NOTIFICATIONS_LOADING_FAILURE'))
    return {
      ...state,
      loading: { ...state.loading, [action.filter]: 'idle' },
      notificationsErrorMessageCode: action.errorCode,
      failedTab: action.filter,
    };
  if (isAction(action, 'NOTIFICATION_MARK', 'NOTIFICATION_DELETE'))
    return { ...state, notificationChangeErrorMessageCode: null };
  // Deleting passes here twice: for the early removal and for the site's answer, which normally
  // finds nothing left.
  if (isAction(action, 'NOTIFICATION_REMOVE', 'NOTIFICATION_DELETE_SUCCESS'))
    return removeFrom(state, action.filter, action.id);
  if (isAction(action, 'NOTIFICATION_MARK_SUCCESS')) {
    // Marked 'read', a record goes from unread to read. It has normally left its source through
    // NOTIFICATION_REMOVE, but is taken out again in case the tab was loaded meanwhile.
    const [source, target] = action.action === 'read' ? ['unread', 'read'] : ['read', 'unread'];
    const rest = { ...state.cache, [source]: without(tabOf(state.cache, source), action.notifications) };
    return afterLeaving(state, source, addNotificationsToTab(target, rest, action.notifications));
  }
  if (isAction(action, 'NOTIFICATION_MARK_FAILURE', 'NOTIFICATION_DELETE_FAILURE'))
    return putBack(state, action);
  if (isAction(action, 'NOTIFICATION_ACTION_REQUEST'))
    return {
      ...state,
      notificationChangeErrorMessageCode: null,
      performingActionIds: [...state.performingActionIds, action.id],
    };
  if (isAction(action, 'NOTIFICATION_ACTION_SUCCESS')) return answerRequest(state, action);
  if (isAction(action, 'NOTIFICATION_ACTION_FAIL'))
    return {
      ...state,
      notificationChangeErrorMessageCode: action.e,
      performingActionIds: state.performingActionIds.filter(id => !isSameId(id, action.id)),
    };
  // A push message empties all tabs and sets their pages to 0; only the message itself is kept.
  if (isAction(action, 'ON_RECEIVE_NOTIFICATION'))
    return { ...createInitialState(), receivedNotification: action.notification };
  return state;
}

export const notifications = withResetStateWithSettings(
  withResetStateOnActionsProvided(defaultResetActions, list),
);

export const getLoading =
  ({ notifications: { loading } }: RootState) =>
  (filter: string): LoadingState =>
    loading[filter] ?? 'idle';
export const getNextPage = ({ notifications: state }: RootState, filter: string): number =>
  pageAfter(pagesOf(state, filter));
export const getLastLoadedPages =
  ({ notifications: { lastLoadedPages } }: RootState) =>
  (filter: string): number =>
    lastLoadedPages[filter] ?? 0;
export const getIsLastPages =
  ({ notifications: { isLastPages } }: RootState) =>
  (filter: string): boolean =>
    isLastPages[filter] ?? false;

/**
 * failedTab isn't cleared when a tab starts to load, but the error code is, so this gives null
 * again.
 */
export const getTabError =
  ({ notifications: { notificationsErrorMessageCode: error, failedTab } }: RootState) =>
  (filter: string): string | null =>
    failedTab === filter ? error : null;

/**
 * One shared array, since a new [] at each call would look like a change to whoever compares
 * references.
 */
const none: Records = [];
export const getNotifications =
  ({ notifications: { cache } }: RootState) =>
  (filter: string): Records =>
    cache[filter] ?? none;
