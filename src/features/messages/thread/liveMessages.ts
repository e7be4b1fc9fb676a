/*
 * Keeps messages by thread and hash from the moment they arrive live until the site's answer makes
 * them needless. A message is added before its request and removed after it; if the request fails,
 * the member's own stays, marked as failed, until it is removed. Refreshing a thread drops the
 * live messages of others. Both reducers are reset on logout.
 */
import { Map, OrderedMap } from 'immutable';

import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { reducersWithResetStateOnLogout } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import type { Id, ThreadMessage } from '../data/records';

type ByHash = OrderedMap<string, ThreadMessage>; // in the order of their coming
/**
 * Keys are strings throughout, because an immutable Map treats 7 and '7' as different; each access
 * therefore goes through String().
 */
type ByThread = Map<string, ByHash>;

/** Messages that show before the site has stored them, the member's own among them. */
interface LiveMessagesState {
  messagesByThread: ByThread;
  lastSentLiveMessageHash: string; // of the member
}

declare module '@/store/state' {
  interface RootState {
    liveMessages: LiveMessagesState;
  }
}

const isOwn = (message: ThreadMessage | undefined) => message?.sender_is_you === true;

function messagesByThread(threads: ByThread = Map(), action: AnyAction): ByThread {
  if (isAction(action, 'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX')) {
    // A hash that is already there gets the new message but keeps its place in the order.
    const { threadId, message } = action;
    return threads.update(String(threadId), OrderedMap<string, ThreadMessage>(), messages =>
      messages.set(String(message.hash), { ...message, isLiveMessage: true }),
    );
  }
  if (isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX'))
    return threads.deleteIn([String(action.threadId), String(action.afterAjaxResponse.hash)]);
  // A response without an id gives the key 'undefined', for which there is normally nothing to
  // delete.
  if (isAction(action, 'MESSAGE_NEW_SUCCESS') && !action.isLiveMessagingEnabled)
    return threads.deleteIn([String(action.response?.id), String(action.hash)]);
  if (isAction(action, 'LIVE_MESSAGE_AJAX_FAILED')) {
    const { threadId, hash, params } = action;
    const path = [String(threadId), String(hash)];
    const failed = threads.getIn(path) as ThreadMessage | undefined;
    // Keeps params with the failed message. Somebody else's is dropped, and for an unknown hash
    // the deletion changes nothing.
    return isOwn(failed)
      ? threads.setIn(path, { ...failed, params, ajaxFailed: true, loading: false })
      : threads.deleteIn(path);
  }
  if (isAction(action, 'LIVE_MESSAGE_REMOVE_FAILED_AJAX_MESSAGE'))
    return threads.deleteIn([String(action.threadId), String(action.hash)]);
  // What the member wrote stays until the site has it: nobody else knows the text.
  if (isAction(action, 'THREAD_SUCCESS') && action.refresh && threads.has(String(action.response.id)))
    return threads.update(String(action.response.id), OrderedMap(), messages => messages.filter(isOwn));
  return threads;
}

/**
 * Messages of others leave the hash alone; an own one without a hash resets it to an empty string.
 */
const lastSentLiveMessageHash = (hash = '', action: AnyAction): string =>
  isAction(action, 'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX') && isOwn(action.message)
    ? String(action.message.hash ?? '')
    : hash;

export const liveMessages = combineSlices<LiveMessagesState>(
  reducersWithResetStateOnLogout({ messagesByThread, lastSentLiveMessageHash }),
);

/**
 * Undefined for a thread that had no live message yet, but an empty map once its last one was
 * deleted.
 */
export const getLiveMessagesByThreadId = ({ liveMessages: live }: RootState, threadId: Id) =>
  live.messagesByThread.get(String(threadId));
export const getLastSentLiveMessageHash = ({ liveMessages: live }: RootState) => live.lastSentLiveMessageHash;
