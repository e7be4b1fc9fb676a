/*
 * Keeps what the live connection has told about conversations: who types, messages on their way,
 * pieces of long ones, and which hash belongs to which conversation id. Live messages are held by
 * thread and hash until the site's stored version, a failure or a refresh removes or changes them.
 * The selectors at the end read the same slices, with ids turned into strings because the maps are
 * keyed so.
 */
import { List, Map, OrderedMap } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { ThreadMessage } from '@/kits/messages/records';
import type { ChunkRecord } from '@/records/live';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { RootState } from '@/store/state';

/** Somebody who types. */
export interface TypingRecord {
  user_id?: Id;
  username?: string;
  thread_id: Id;
  dateTimeMs?: number; // when it was heard
}

/**
 * Setting a hash that is already there replaces the message and keeps its place.
 */
type ByHash = OrderedMap<string, ThreadMessage>; // in the order of their coming
type ByThread = Map<string, ByHash>;
type Typing = Map<string, List<TypingRecord>>;
/**
 * Pieces sit at their own index, so a list has undefined gaps until the missing ones arrive.
 */
type Chunks = Map<string, List<ChunkRecord | undefined>>;

/** What is going on in the member's conversations, before the site has stored anything of it. */
interface LiveMessagesState {
  typingStatusByThread: Typing;
  messagesByThread: ByThread;
  currentUserThreadIdsHashMap: Map<string, number>;
  lastSentLiveMessageHash: string; // of the member
  chunks: { beforeAjax: Chunks; afterAjax: Chunks };
  channelAuthenticationFailed: boolean;
}

declare module '@/store/state' {
  interface RootState {
    liveMessages: LiveMessagesState;
  }
}

function typingStatusByThread(threads: Typing = Map(), action: AnyAction): Typing {
  // The member's own typing is left out, so the list names only others.
  if (!isAction(action, 'TYPING_STARTED_ON_THREAD', 'TYPING_ENDED_ON_THREAD') || action.isCurrentUser)
    return threads;
  const { threadId, user, type } = action;
  const typists = threads.get(String(threadId), List<TypingRecord>());
  // The place is -1 for somebody not yet listed, so an end without a start changes nothing.
  const place = typists.findIndex(({ user_id: id }) => isSameId(id, user.user_id));
  if (type === 'TYPING_ENDED_ON_THREAD')
    return place < 0 ? threads : threads.set(String(threadId), typists.delete(place));
  // A repeated start replaces the record instead of adding a second one, which also brings its
  // newer dateTimeMs.
  return threads.set(String(threadId), place < 0 ? typists.push(user) : typists.set(place, user));
}

const isOwn = (message: ThreadMessage | undefined) => message?.sender_is_you === true;

function messagesByThread(threads: ByThread = Map(), action: AnyAction): ByThread {
  if (isAction(action, 'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX')) {
    const { threadId, message } = action;
    // The hash is the key, so the same message heard twice stays one entry.
    return threads.update(String(threadId), OrderedMap<string, ThreadMessage>(), messages =>
      messages.set(String(message.hash), { ...message, isLiveMessage: true }),
    );
  }
  // The stored version takes over from here; keeping the live one would show the message twice.
  if (isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX'))
    return threads.deleteIn([String(action.threadId), String(action.afterAjaxResponse.hash)]);
  // The site's word to everybody may get lost, its answer to the member who wrote has come.
  if (isAction(action, 'MESSAGE_NEW_SUCCESS'))
    return threads.deleteIn([String(action.response?.id), String(action.hash)]);
  if (isAction(action, 'LIVE_MESSAGE_AJAX_FAILED')) {
    const { threadId, hash, params } = action;
    const path = [String(threadId), String(hash)];
    const failed = threads.getIn(path) as ThreadMessage | undefined;
    // The member's own message stays, marked as failed and with its params at hand. Somebody
    // else's is dropped, and a hash that isn't there counts as not own, so deleting it changes
    // nothing.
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
 * Maps hashes to numeric ids, for example { tOpen: '7' } to 7. New settings are merged in and take
 * nothing away, so a conversation the member has just left can still be found by its hash when it
 * is to be removed.
 */
function currentUserThreadIdsHashMap(ids: Map<string, number> = Map(), action: AnyAction) {
  if (!isAction(action, 'PUSHER_SETTINGS_SUCCESS')) return ids;
  const { pusher_thread_ids: found } = action.pusherSettings;
  // An array or a missing value carries no hashes, and the known ones stay.
  return Array.isArray(found) || !found ? ids : ids.merge(Map(found).map(Number));
}

const lastSentLiveMessageHash = (hash = '', action: AnyAction): string =>
  isAction(action, 'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX') && isOwn(action.message)
    ? String(action.message.hash ?? '')
    : hash;

/**
 * Builds one reducer for each phase of a message: one action type adds a piece, the other ends the
 * collection.
 */
const createChunksReducer =
  (
    arrival: 'PUSHER_LIVE_MESSAGE_BEFORE_AJAX_CHUNK' | 'PUSHER_LIVE_MESSAGE_AFTER_AJAX_CHUNK',
    end: 'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX' | 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE',
  ) =>
  (chunks: Chunks = Map(), action: AnyAction): Chunks => {
    if (isAction(action, arrival)) {
      const { message_chunk_id: id, message_chunk_index: index } = action.chunk;
      // If the piece with index 2 comes first, the list becomes [undefined, undefined, piece].
      // Readers must therefore check for gaps and not trust the size alone; a repeated piece
      // overwrites itself.
      return chunks.update(String(id), List<ChunkRecord | undefined>(), list =>
        list.set(index, action.chunk),
      );
    }
    // Tested by type and not by truth, so that an id of 0 is cleared too. A message that came
    // whole has no such id and clears nothing.
    return isAction(action, end) && typeof action.clearMessageChunkId === 'number'
      ? chunks.delete(String(action.clearMessageChunkId))
      : chunks;
  };

export const liveMessages = combineSlices<LiveMessagesState>({
  typingStatusByThread,
  messagesByThread,
  currentUserThreadIdsHashMap,
  lastSentLiveMessageHash,
  chunks: combineSlices<LiveMessagesState['chunks']>({
    beforeAjax: createChunksReducer(
      'PUSHER_LIVE_MESSAGE_BEFORE_AJAX_CHUNK',
      'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX',
    ),
    afterAjax: createChunksReducer(
      'PUSHER_LIVE_MESSAGE_AFTER_AJAX_CHUNK',
      'LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE',
    ),
  }),
  // Once true it stays true: no action here sets it back.
  channelAuthenticationFailed: (hasFailed = false, action) =>
    hasFailed || isAction(action, 'PUSHER_THREAD_CHANNEL_SUBSCRIPTION_FAILED'),
});

export const getLiveMessagesByThreadId = ({ liveMessages: live }: RootState, threadId: Id) =>
  live.messagesByThread.get(String(threadId));

/**
 * One shared empty list, so that a conversation where nobody types gives the same reference each
 * time and selectors see no change.
 */
const nobody = List<TypingRecord>();
export const getTypingListByThreadId = ({ liveMessages: live }: RootState, threadId: Id) =>
  live.typingStatusByThread.get(String(threadId), nobody);

/** -1: not a conversation of the member's. */
export const getCurrentUsersThreadIdByHash = ({ liveMessages: live }: RootState, hash: string): number =>
  live.currentUserThreadIdsHashMap.get(hash, -1);

/**
 * Searches the map by value, as it is keyed by hash. A null id becomes 0 in the comparison, and
 * the result is undefined when no conversation matches.
 */
export const getCurrentUserThreadHashById = ({ liveMessages: live }: RootState, id: Id | null) =>
  live.currentUserThreadIdsHashMap.findKey(threadId => threadId === Number(id));

/**
 * Undefined before the first piece has come and again after the whole message has cleared them.
 */
export const getBeforeAjaxChunksById = ({ liveMessages: live }: RootState, id: number) =>
  live.chunks.beforeAjax.get(String(id));
export const getAfterAjaxChunksById = ({ liveMessages: live }: RootState, id: number) =>
  live.chunks.afterAjax.get(String(id));
