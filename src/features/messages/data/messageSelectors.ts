import { List } from 'immutable';
import { createSelector } from 'reselect';

import type { Id } from '@/common/records';
import type { Thread } from '@/kits/messages/records';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { filters, type MessagesFilter } from './messagesSlice';

const isList = (key: string): key is MessagesFilter => (filters as readonly string[]).includes(key);

const noIds = List<number>();
export const getIds = (state: RootState, key: string): List<number> =>
  isList(key) ? state.messages[key].ids : noIds;

/** What the list showed when its search was opened; nothing while there is none. */
export const getSearchBackup = ({ messages }: RootState, filter: string): List<number> | undefined =>
  messages.searchBackup.ids.get(filter);

export const getMessagesCache = (state: RootState) => state.messagesCache.byId;

const createThreadsSelector = (key: MessagesFilter) =>
  createSelector([(state: RootState) => getIds(state, key), getMessagesCache], entitiesFromCache);
const selectors = Object.fromEntries(filters.map(key => [key, createThreadsSelector(key)]));

const noThreads: Thread[] = [];
/** The known conversations of a list ("all", "archive"), in their order. */
export const getMessages = (state: RootState, key: string): Thread[] => selectors[key]?.(state) ?? noThreads;

export const getMessageById =
  (state: RootState) =>
  (id: string): Thread | undefined =>
    getMessagesCache(state).get(id);

/** Only there a live event tells who speaks: in a larger conversation everybody can speak as each other. */
export const isBetweenTwo = (thread: Thread | undefined): boolean =>
  thread?.recipients_count === 2 && !thread.is_group_thread;

export const checkIsMessageThere =
  (state: RootState) =>
  (id: Id): boolean =>
    getMessagesCache(state).has(String(id));

export const getCurrentThreadRecipientsListState = (state: RootState) => state.thread.currentRecipients;
