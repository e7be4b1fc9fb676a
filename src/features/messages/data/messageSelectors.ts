import { List } from 'immutable';
import { createSelector } from 'reselect';

import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { filters } from './messagesSlice';
import type { Id, Thread } from './records';

const lists = [...filters, 'searchBackup'] as const;
type ListKey = (typeof lists)[number];
const isList = (key: string): key is ListKey => (lists as readonly string[]).includes(key);

const noIds = List<number>();
export const getIds = (state: RootState, key: string): List<number> =>
  isList(key) ? state.messages[key].ids : noIds;

export const getMessagesCache = (state: RootState) => state.messagesCache.byId;

const createThreadsSelector = (key: ListKey) =>
  createSelector([(state: RootState) => getIds(state, key), getMessagesCache], entitiesFromCache);
const selectors = Object.fromEntries(lists.map(key => [key, createThreadsSelector(key)]));

const noThreads: Thread[] = [];
/** The known conversations of a list ("all", "archive") or of the backup that a search keeps, in their order. */
export const getMessages = (state: RootState, key: string): Thread[] => selectors[key]?.(state) ?? noThreads;

export const getMessageById =
  (state: RootState) =>
  (id: string): Thread | undefined =>
    getMessagesCache(state).get(id);

export const checkIsMessageThere =
  (state: RootState) =>
  (id: Id): boolean =>
    getMessagesCache(state).has(String(id));

export const getCurrentThreadRecipientsListState = (state: RootState) => state.thread.currentRecipients;
