/*
 * Builds the actions for conversations and their messages: lists, search, counts, one open
 * conversation, sending, deleting and recipients. A request usually runs from a requested action
 * through loading to success or failure, and the creators only shape payloads; they read no state
 * and start nothing themselves. Lists of conversations are normalized on the way, while a single
 * conversation travels as it is. A message being sent is followed by its hash through all its
 * steps, as a new one has no id yet.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { ThreadRecord } from '@/records/messages';
import { make, type PayloadsOf } from '@/store/creators';
import { messages } from '@/store/schemas';

import type * as creators from './messageActions';
import { generateHash } from './messageHash';
import type { MessageParams, Thread, ThreadActionName } from './records';

type Records = readonly Thread[];
/**
 * `messages` is optional because an empty list normalizes to { entities: {}, result: [] }, without
 * any table of conversations.
 */
type NormalizedThreads = NormalizedSchema<{ messages?: Record<string, Thread> }, number[]>;

/**
 * The payload types are derived from this module's own exports. The import of itself is of types
 * only and is gone at run time, so it makes no circular load.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * Splits the records in two: `entities.messages` holds the conversations by id, `result` their ids
 * in the order of the records. That order would be lost in the table alone.
 */
const normalizeThreads = (records: Records) => normalize(records, messages) as NormalizedThreads;

/**
 * The ids travel as `data` here, as `ids` on closing and as `searchedIds` in the local search. A
 * reducer has to read each by its own name.
 */
export const messagesSearchOpen = (data: Iterable<number>, filter: string) =>
  make('MESSAGES_SEARCH_OPENED', { data, filter });
export const messagesSearchClose = (ids: Iterable<number>, filter: string) =>
  make('MESSAGES_SEARCH_CLOSED', { ids, filter });
export const messagesLocalSearch = (searchedIds: readonly number[], filter: string) =>
  make('MESSAGES_LOCAL_SEARCH', { searchedIds, filter });

export const messagesCountChange = (count: number, apiUrl: string, siteId: Id) =>
  make('MESSAGES_COUNT_CHANGE', { count, siteId, apiUrl });
/** `count` is the change, not the total. */
export const messagesCountUpdateForLiveMessage = (count: number, siteId: Id) =>
  make('MESSAGES_COUNT_UPDATE_FOR_LIVE_MESSAGE', { count, siteId });

/**
 * The second argument is dropped and only holds its place: a refresh is messagesRequested('all',
 * undefined, true).
 */
export const messagesRequested = (
  filter: string,
  _subFilters?: unknown,
  refresh?: boolean,
  searchTerm?: string,
  localSearchEnabled?: boolean,
) => make('MESSAGES_FETCH_REQUESTED', { filter, refresh, searchTerm, localSearchEnabled });
/** Newest records for the rows that are there; the list stays as far as it was read. */
export const messagesRenewalRequested = (filter: string) => make('MESSAGES_RENEWAL_REQUESTED', { filter });
/** `silent`: a refresh that shows as the next page would. */
export const messagesLoading = (refresh: boolean | undefined, filter: string | undefined, silent: boolean) =>
  make('MESSAGES_FETCH_LOADING', { refresh, filter, silent });
/**
 * Carries records only, with no filter, page or count, so nothing in it says where they would
 * stand in a list.
 */
export const messagesAddToCache = (records: Records) =>
  make('MESSAGES_ADD_TO_CACHE', { response: normalizeThreads(records) });
/** `excluded`: the page follows what was found on the phone. */
export const messagesSuccess = (
  records: Records,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  archiveCount: number,
  filter?: string,
  excluded = false,
  searchTerm?: string,
) =>
  make('MESSAGES_FETCH_SUCCESS', {
    response: normalizeThreads(records),
    page,
    isLastPage,
    refresh,
    count,
    archiveCount,
    filter,
    excluded,
    searchTerm,
  });
export const messagesFail = (error: string, filter?: string) =>
  make('MESSAGES_FETCH_FAIL', { error, filter });

/** Opens a conversation, or with null none. Exactly `true` marks it as read. */
export const messagesSetThread = (id: Id | null, isUnread?: boolean, groupId?: number) =>
  make('MESSAGE_SET_THREAD', { id, isUnread, groupId });

/**
 * With `by` as "recipientId" the id is a member's, not a conversation's. Called with 5 alone it
 * asks for conversation 5 and refreshes it.
 */
export const threadRequested = (id: Id, by: 'threadId' | 'recipientId' = 'threadId', refresh = true) =>
  make('THREAD_REQUESTED', { id, by, refresh });
/** Looked for by its other member, a conversation has no id yet. */
export const threadLoading = (refresh: boolean, threadId?: Id) =>
  make('THREAD_LOADING', { refresh, threadId });
/**
 * Messages are paged by time instead of by number: `lastLoadedTimestamp` tells how far back they
 * have been read, `isLastTimestamp` that nothing older is left. Whether live messaging is on has
 * to be looked up by the caller, since a creator has no access to the state.
 */
export const threadSuccess = (
  response: Partial<Thread>,
  isLastTimestamp: boolean,
  lastLoadedTimestamp: string | undefined,
  refresh: boolean,
  isLiveMessagingEnabled: boolean,
) =>
  make('THREAD_SUCCESS', {
    response,
    isLastTimestamp,
    lastLoadedTimestamp,
    refresh,
    isLiveMessagingEnabled,
  });
export const threadFail = (error: string, threadId?: Id) => make('THREAD_FAIL', { error, threadId });

/** A message that is sent again keeps its hash. */
export const newMessageRequest = (
  params: MessageParams,
  hash?: number | null,
  loading?: boolean,
  isNewMessage?: boolean,
) => make('MESSAGE_NEW_REQUESTED', { params, hash: hash ?? generateHash(new Date()), loading, isNewMessage });
/**
 * The hash has to be the one that the request carried, or the steps of one message can't be
 * matched.
 */
export const newMessageLoading = (hash: number, isNewMessage?: boolean) =>
  make('MESSAGE_NEW_LOADING', { hash, isNewMessage });
/**
 * The filter and the refresh are fixed, whatever list is on the screen. Both `response` and `hash`
 * may be undefined, so a reducer has to allow for either.
 */
export const newMessageSuccess = (
  response: Thread | undefined,
  isNewMessage: boolean | undefined,
  isLiveMessagingEnabled: boolean,
  hash?: number,
) =>
  make('MESSAGE_NEW_SUCCESS', {
    response,
    hash,
    filter: 'all',
    refresh: true,
    isNewMessage,
    isLiveMessagingEnabled,
  });
/**
 * The params go along so that the message can be sent again: newMessageRequest(params, hash)
 * repeats it under the same name. `threadId` is undefined when the message was to open a new
 * conversation.
 */
export const newMessageFail = (
  error: string,
  threadId: number | undefined,
  hash: number,
  params: MessageParams,
  isNewMessage?: boolean,
) => make('MESSAGE_NEW_FAIL', { error, threadId, hash, params, isNewMessage });

export const deleteThreadRequested = (id: Id) => make('DELETE_THREAD_REQUESTED', { id });
/**
 * Neither this nor the failure names the conversation; only the request and the success do.
 */
export const deleteThreadLoading = () => make('DELETE_THREAD_LOADING', {});
/** `data` tells why the conversation went, when it wasn't the member's wish. */
export const deleteThreadSuccess = (response: Thread, data?: { is_hidden?: boolean }) =>
  make('DELETE_THREAD_SUCCESS', { response, data });
export const deleteThreadFail = (error: string) => make('DELETE_THREAD_FAIL', { error });

/** "unread" and "hide_thread" take 1 or 0; "delete_messages", which deletes the member's own, takes no value. */
export const actionThreadRequested = (id: Id, action?: ThreadActionName, value?: number) =>
  make('ACTION_THREAD_REQUESTED', { id, action, value });
export const actionThreadLoading = (id: Id, action: ThreadActionName) =>
  make('ACTION_THREAD_LOADING', { id, action });
/**
 * `value` is required here though the request may go without one, so the caller has to supply a
 * number for "delete_messages" too.
 */
export const actionThreadSuccess = (response: Thread, action: ThreadActionName, value: number) =>
  make('ACTION_THREAD_SUCCESS', { response, action, value });
export const actionThreadFail = (error: string) => make('ACTION_THREAD_FAIL', { error });

/** With the filter "can_report" only members who can be blocked are kept. */
export const threadRecipientsRequest = (threadId: Id, refresh?: boolean, filter?: string) =>
  make('THREAD_RECIPIENTS_REQUESTED', { threadId, refresh, filter });
export const threadRecipientsLoading = (refresh?: boolean) => make('THREAD_RECIPIENTS_LOADING', { refresh });
/**
 * `response` is one conversation with its recipients, not a list, and isn't normalized.
 * `lastLoadedPage` counts pages of recipients.
 */
export const threadRecipientsSuccess = (
  response: ThreadRecord,
  isLastPage: boolean,
  lastLoadedPage: number,
  refresh?: boolean,
  filter?: string,
) => make('THREAD_RECIPIENTS_SUCCESS', { response, isLastPage, lastLoadedPage, refresh, filter });
export const threadRecipientsFailure = (error: string) => make('THREAD_RECIPIENTS_FAILURE', { error });
