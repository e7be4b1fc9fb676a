import { List, Map } from 'immutable';

import { isSameId, type Id } from '@/common/records';
import type { ThreadActionName, ThreadMessage } from '@/kits/messages/records';
import type { RecipientRecord } from '@/records/messages';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { LoadingState } from '@/store/listState';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';

import { isNewer, missedOf, placeOf } from './liveMerge';

export interface CurrentMessages {
  data: List<ThreadMessage>; // oldest first
  lastLoadedTimestamp: string; // asks for what is older
  isLastTimestamp: boolean; // the oldest are there
  olderCount: number; // messages that aren't loaded yet
  loadingState: LoadingState;
  errorMessage: string | null;
  threadId: Id | null;
}

export interface RecipientsState {
  data: List<RecipientRecord>;
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: LoadingState;
  errorMessage: string | null;
  threadId: Id | null;
  recipientsCount: number; // without the member; 0: not known yet
}

interface ActionState {
  success: ThreadActionName | false;
  loading: Id | boolean | null; // the conversation's id while it is being changed
  error: string | null;
  action: ThreadActionName | null;
}

/** How it stands with a message that begins a conversation, or goes to a group's members. */
export interface Beginning {
  loading: boolean;
  success: boolean;
  threadId?: Id;
}

/** The conversation that is open, and what is being done to any of them. */
export interface ThreadState {
  currentId: Id | null;
  beginnings: Map<number, Beginning>; // by the message's hash
  currentMessages: CurrentMessages;
  loadThread: SimpleLoadingState;
  actionThread: ActionState;
  deleteThread: SimpleLoadingState<{ type?: string; recipient?: string }>; // why it went, and whose it was
  creatingMessage: SimpleLoadingState;
  currentRecipients: RecipientsState;
}

declare module '@/store/state' {
  interface RootState {
    thread: ThreadState;
  }
}

/** An answer that another conversation is open for must not show there. */
const isFor = (threadId: Id | null, id: Id | undefined) => threadId === null || isSameId(threadId, id);

const noMessages: CurrentMessages = {
  data: List(),
  lastLoadedTimestamp: '',
  isLastTimestamp: false,
  olderCount: 0,
  loadingState: 'idle',
  errorMessage: null,
  threadId: null,
};

function withThread(state: CurrentMessages, action: ActionOf<'THREAD_SUCCESS'>): CurrentMessages {
  const { response, refresh, isLastTimestamp, lastLoadedTimestamp = '' } = action;
  if (!isFor(state.threadId, response.id)) return state;
  const { messages = [], messages_count: count = 0 } = response;
  const idle: CurrentMessages = { ...state, loadingState: 'idle', errorMessage: null };
  const place = state.data.findIndex(({ id }) => id === messages[0]?.id);
  if (refresh && place > 0) {
    // Who reads far up stays there, unless something has been deleted since.
    const data = state.data.take(place).concat(messages);
    if (count - data.size === state.olderCount) return { ...idle, data };
  }
  const known = new Set(state.data.map(({ id }) => id));
  const data = refresh
    ? List(messages)
    : List(messages.filter(({ id }) => !known.has(id))).concat(state.data);
  return { ...idle, data, isLastTimestamp, lastLoadedTimestamp, olderCount: count - data.size };
}

const withMessage = (data: List<ThreadMessage>, message: ThreadMessage) =>
  data.insert(data.findLastIndex(other => isNewer(message, other)) + 1, message);

function withSent(state: CurrentMessages, action: ActionOf<'MESSAGE_NEW_SUCCESS'>): CurrentMessages {
  const { response, hash } = action;
  const { messages = [] } = response ?? {};
  const sent = messages.at(-1);
  if (!sent || !isFor(state.threadId, response?.id)) return state;
  const oldest = state.data.first();
  if (oldest && isNewer(oldest, sent)) return state; // from an earlier try: it comes with the pages above
  // What the others have written in between comes with the answer, and perhaps by no other way.
  const missed = missedOf(messages, state.data).filter(({ sender_id: sender }) => sender !== sent.sender_id);
  const others = state.data.filter(({ id }) => id !== sent.id); // it may have come live already
  return { ...state, data: [...missed, { ...sent, hash }].reduce(withMessage, others) };
}

function currentMessages(state: CurrentMessages = noMessages, action: AnyAction): CurrentMessages {
  if (isAction(action, 'MESSAGE_SET_THREAD'))
    return isSameId(action.id, state.threadId) ? state : { ...noMessages, threadId: action.id };
  if (isAction(action, 'THREAD_LOADING') && isFor(state.threadId, action.threadId))
    return { ...state, loadingState: action.refresh ? 'refreshing' : 'loading' };
  if (isAction(action, 'THREAD_SUCCESS')) return withThread(state, action);
  if (isAction(action, 'THREAD_FAIL') && isFor(state.threadId, action.threadId))
    return { ...state, errorMessage: action.error, loadingState: 'idle' };
  if (isAction(action, 'MESSAGE_NEW_SUCCESS')) return withSent(state, action);
  if (isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX')) {
    const { threadId, afterAjaxResponse: stored } = action;
    const at = isSameId(threadId, state.threadId) ? placeOf(state.data.toArray(), stored) : -1;
    const { message, hash } = stored;
    return at < 0 ? state : { ...state, data: state.data.insert(at, { ...message, hash }) };
  }
  return state;
}

const noRecipients: RecipientsState = {
  data: List(),
  lastLoadedPage: 0,
  isLastPage: false,
  loadingState: 'idle',
  errorMessage: null,
  threadId: null,
  recipientsCount: 0,
};

const mayBeBlocked = ({ current_user_permissions: rights }: RecipientRecord) =>
  rights?.reported === false && rights.can_report === true;

function withRecipients(
  state: RecipientsState,
  action: ActionOf<'THREAD_RECIPIENTS_SUCCESS'>,
): RecipientsState {
  const { response, refresh, filter, isLastPage, lastLoadedPage } = action;
  const idle: RecipientsState = { ...state, loadingState: 'idle' };
  if (!isFor(state.threadId, response.id)) return idle;
  const all = Object.values(response.recipients ?? {}); // numeric keys: in ascending order
  const loaded = filter === 'can_report' ? all.filter(mayBeBlocked) : all;
  const data = refresh ? List(loaded) : state.data.concat(loaded);
  return { ...idle, data, isLastPage, lastLoadedPage, errorMessage: null };
}

function currentRecipients(state: RecipientsState = noRecipients, action: AnyAction): RecipientsState {
  if (isAction(action, 'MESSAGE_SET_THREAD'))
    return isSameId(action.id, state.threadId) ? state : { ...noRecipients, threadId: action.id };
  if (isAction(action, 'THREAD_RECIPIENTS_LOADING'))
    return { ...state, loadingState: action.refresh ? 'refreshing' : 'loading' };
  if (isAction(action, 'THREAD_RECIPIENTS_SUCCESS')) return withRecipients(state, action);
  if (isAction(action, 'THREAD_RECIPIENTS_FAILURE'))
    return { ...state, loadingState: 'idle', errorMessage: action.error };
  if (isAction(action, 'ACTION_THREAD_SUCCESS', 'THREAD_SUCCESS')) {
    const { id, recipients_count: count } = action.response;
    return id !== undefined && count !== undefined && isSameId(id, state.threadId)
      ? { ...state, recipientsCount: count - 1 }
      : state;
  }
  return state;
}

function actionThread(
  state: ActionState = { success: false, loading: null, error: null, action: null },
  action: AnyAction,
): ActionState {
  if (isAction(action, 'ACTION_THREAD_LOADING'))
    return { ...state, success: false, error: null, action: action.action, loading: action.id };
  if (isAction(action, 'ACTION_THREAD_SUCCESS')) return { ...state, loading: false, success: action.action };
  return isAction(action, 'ACTION_THREAD_FAIL') ? { ...state, loading: false, error: action.error } : state;
}

/** A new conversation opens where it was begun: its member may be elsewhere when the site has it. */
const currentId = (id: Id | null = null, action: AnyAction): Id | null =>
  isAction(action, 'MESSAGE_SET_THREAD') ? action.id : id;

function beginnings(all: Map<number, Beginning> = Map(), action: AnyAction): Map<number, Beginning> {
  if (!isAction(action, 'MESSAGE_NEW_LOADING', 'MESSAGE_NEW_SUCCESS', 'MESSAGE_NEW_FAIL')) return all;
  if (!action.isNewMessage || action.hash === undefined) return all;
  return all.set(action.hash, {
    loading: isAction(action, 'MESSAGE_NEW_LOADING'),
    success: isAction(action, 'MESSAGE_NEW_SUCCESS'),
    threadId: isAction(action, 'MESSAGE_NEW_SUCCESS') ? action.response?.id : undefined,
  });
}

export const thread = combineSlices<ThreadState>({
  currentId,
  beginnings,
  currentMessages,
  loadThread: createSimpleLoadingReducer('THREAD_LOADING', 'THREAD_SUCCESS', 'THREAD_FAIL'),
  actionThread,
  deleteThread: createSimpleLoadingReducer(
    'DELETE_THREAD_LOADING',
    'DELETE_THREAD_SUCCESS',
    'DELETE_THREAD_FAIL',
  ),
  creatingMessage: createSimpleLoadingReducer(
    'MESSAGE_NEW_LOADING',
    'MESSAGE_NEW_SUCCESS',
    'MESSAGE_NEW_FAIL',
  ),
  currentRecipients,
});
