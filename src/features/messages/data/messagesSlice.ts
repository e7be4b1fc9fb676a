import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withFirst, withPage, without } from '@/kits/lists/idLists';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { type BadgeNumbers, updatedMessageBadgeNumbers } from '@/store/badges';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { reducersWithResetStateWithSettings } from '@/store/reducerHelpers';

/** The inbox and the archived conversations. */
export const filters = ['all', 'archive'] as const;
export type MessagesFilter = (typeof filters)[number];
export const defaultFilter: MessagesFilter = 'all';

interface ThreadIds extends FilterListState {
  ids: List<number>;
}

export interface MessagesState extends Readonly<Record<MessagesFilter, ThreadIds>> {
  badgeNumbers: BadgeNumbers; // unread messages
  archiveCount: number;
  currentFilter: string;
  searchBackup: { ids: Map<string, List<number>> }; // what each list showed when its search was opened
}

declare module '@/store/state' {
  interface RootState {
    messages: MessagesState;
  }
}

/** No message is left in the conversation. */
export const isEmptied = ({ action, response }: ActionOf<'ACTION_THREAD_SUCCESS'>) =>
  action === 'delete_messages' && response.message_id !== undefined && !Number(response.message_id);

/** Whether the action takes the conversation out of the list that shows it. */
export const isTakenAway = (action: ActionOf<'ACTION_THREAD_SUCCESS'>): boolean =>
  action.action === 'hide_thread' || isEmptied(action);

const createIdsReducer =
  (filter: MessagesFilter) =>
  (ids: List<number> = List(), action: AnyAction): List<number> => {
    if (isAction(action, 'MESSAGES_SEARCH_CLOSED')) return action.filter === filter ? List(action.ids) : ids;
    if (isAction(action, 'MESSAGES_LOCAL_SEARCH'))
      return action.filter === filter ? List(action.searchedIds) : ids;
    if (isAction(action, 'MESSAGES_FETCH_SUCCESS')) {
      const { response, refresh, excluded } = action;
      return action.filter === filter ? withPage(ids, response.result, refresh && !excluded) : ids;
    }
    if (isAction(action, 'ACTION_THREAD_SUCCESS'))
      return isTakenAway(action) ? without(ids, action.response.id) : ids;
    if (isAction(action, 'DELETE_THREAD_SUCCESS')) return without(ids, action.response.id);
    if (isAction(action, 'MESSAGE_NEW_SUCCESS')) {
      const { response } = action;
      if (typeof response?.id !== 'number') return ids;
      // One that has just left the archive is in no list yet.
      const isHere = ids.includes(response.id) || (action.filter === filter && !response.is_hidden);
      return isHere ? withFirst(ids, response.id) : ids;
    }
    if (isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX'))
      return ids.includes(Number(action.threadId)) ? withFirst(ids, action.threadId) : ids;
    return isAction(action, 'REPORT_CONTENT_SUCCESS') ? List() : ids;
  };

/** After these the pages that a list holds say nothing about the next one. */
const startsAnew = (action: AnyAction) =>
  isAction(action, 'REPORT_CONTENT_SUCCESS', 'MESSAGES_SEARCH_CLOSED');

const createListReducer = (filter: MessagesFilter) =>
  combineList<ThreadIds>({
    ids: createIdsReducer(filter),
    ...createListReducers(
      filter,
      ['MESSAGES_FETCH_REQUESTED'],
      ['MESSAGES_FETCH_LOADING'],
      ['MESSAGES_FETCH_SUCCESS'],
      ['MESSAGES_FETCH_FAIL'],
      ['MESSAGES_LOCAL_SEARCH'],
      {
        isLastPage:
          () =>
          (state = false, action) =>
            startsAnew(action) ? false : state,
        loadingState:
          () =>
          (state = 'idle', action) =>
            startsAnew(action) ? 'idle' : state,
        // The list then loads by itself.
        lastLoadedPage:
          () =>
          (state = 0, action) =>
            isAction(action, 'REPORT_CONTENT_SUCCESS') ? 0 : state,
      },
    ),
  });

function archiveCount(count = 0, action: AnyAction): number {
  if (isAction(action, 'MESSAGES_FETCH_SUCCESS')) return action.archiveCount;
  if (isAction(action, 'DELETE_THREAD_SUCCESS'))
    return (action.data ?? action.response).is_hidden ? Math.max(0, count - 1) : count;
  if (!isAction(action, 'ACTION_THREAD_SUCCESS') || action.action !== 'hide_thread') return count;
  return action.value === 1 ? count + 1 : Math.max(0, count - 1);
}

export const updatedMessageCount = (badges: BadgeNumbers, siteId: Id, change: number): BadgeNumbers => ({
  ...badges,
  [siteId]: { value: (badges[siteId]?.value ?? 0) + change },
});

function badgeNumbers(badges: BadgeNumbers = {}, action: AnyAction): BadgeNumbers {
  if (isAction(action, 'MESSAGES_COUNT_CHANGE'))
    return { ...badges, [action.siteId]: { value: action.count } };
  if (isAction(action, 'MESSAGES_COUNT_UPDATE_FOR_LIVE_MESSAGE'))
    return updatedMessageCount(badges, action.siteId, action.count);
  if (isAction(action, 'ON_RECEIVE_NOTIFICATION'))
    return updatedMessageBadgeNumbers(badges, action.notification, 1);
  return badges;
}

const noBackup: MessagesState['searchBackup'] = { ids: Map() };

function searchBackup(backup = noBackup, action: AnyAction) {
  if (isAction(action, 'MESSAGES_SEARCH_OPENED'))
    return { ids: backup.ids.set(action.filter, List(action.data)) };
  if (isAction(action, 'MESSAGES_SEARCH_CLOSED')) return { ids: backup.ids.delete(action.filter) };
  const isGone =
    isAction(action, 'DELETE_THREAD_SUCCESS') ||
    (isAction(action, 'ACTION_THREAD_SUCCESS') && isTakenAway(action));
  return isGone ? { ids: backup.ids.map(ids => without(ids, action.response.id)) } : backup;
}

/** Which conversations the member's lists show. The records themselves are in their cache. */
export const messages = combineSlices<MessagesState>(
  reducersWithResetStateWithSettings({
    badgeNumbers,
    archiveCount,
    currentFilter: (filter: string = defaultFilter, action: AnyAction) =>
      isAction(action, 'MESSAGES_FETCH_REQUESTED') ? action.filter : filter,
    searchBackup,
    all: createListReducer('all'),
    archive: createListReducer('archive'),
  }),
);

const lists = createListTransform(filters);

/** With the count, the way to the archive has its place above the kept conversations from the start. */
export const persistorTransform = {
  beforeWrite: (state: MessagesState) => ({
    ...lists.beforeWrite(state as object),
    archiveCount: state.archiveCount,
  }),
  afterRead: (stored: Partial<MessagesState>) => ({
    ...lists.afterRead(stored as object),
    archiveCount: stored.archiveCount,
  }),
};
