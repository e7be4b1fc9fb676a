/*
 * Builds the actions by which live messaging reports typing, the stages of a message and the state
 * of its connection. Each creator only wraps its arguments in a payload under a fixed type;
 * nothing is sent or stored here. A message is announced before the site has stored it, then
 * either followed by its record or marked as failed, and its hash ties these stages together.
 */
import type { Id } from '@/common/records';
import type { MessageParams, StoredLiveMessage, ThreadMessage } from '@/kits/messages/records';
import type { AfterAjaxRecord } from '@/records/live';
import type { MemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './liveActions';

type Writer = Partial<MemberRecord> & { user_id?: Id; username?: string };

/**
 * Payload types are derived from the creators themselves, which is why the module imports its own
 * type. Changing a creator's payload changes what the handlers of that action are checked against.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/**
 * `user_id` goes before `id`, since a writer may carry either. The name falls back only on null or
 * undefined: an empty `profile_name` is kept.
 */
const typing = (threadId: Id, user: Writer, dateTimeMs?: number) => ({
  user_id: user.user_id ?? user.id,
  username: user.profile_name ?? user.username ?? user.name,
  thread_id: threadId,
  dateTimeMs,
});

export const threadMessageTypingStarted = (
  threadId: Id,
  user: Writer,
  isCurrentUser: boolean,
  dateTimeMs?: number,
) => make('TYPING_STARTED_ON_THREAD', { threadId, user: typing(threadId, user, dateTimeMs), isCurrentUser });
export const threadMessageTypingEnded = (
  threadId: Id,
  user: Writer,
  isCurrentUser: boolean,
  dateTimeMs?: number,
) => make('TYPING_ENDED_ON_THREAD', { threadId, user: typing(threadId, user, dateTimeMs), isCurrentUser });

/** A message that the site hasn't stored yet. */
export const threadLiveMessageReceived = (
  threadId: number,
  message: ThreadMessage,
  clearMessageChunkId?: number,
) => make('LIVE_MESSAGE_RECEIVED_BEFORE_AJAX', { threadId, message, clearMessageChunkId });
/** The site has stored it: what is missing of the record is about to be loaded. */
export const threadLiveMessageAfterAjaxStage = (payload: AfterAjaxRecord, clearMessageChunkId?: number) =>
  make('LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE', { payload, clearMessageChunkId });
/** The record takes the place of the live copy with the same hash. */
export const threadLiveMessageAfterAjaxReceived = (threadId: Id, afterAjaxResponse: StoredLiveMessage) =>
  make('LIVE_MESSAGE_RECEIVED_AFTER_AJAX', { threadId, afterAjaxResponse });
/**
 * dropArrivedReplies reacts to this action, and can recognise a failed reply only by its `params`.
 */
export const threadLiveMessageAjaxFailed = (
  threadId: number,
  hash: Id,
  ajaxFail: unknown,
  params?: MessageParams,
) => make('LIVE_MESSAGE_AJAX_FAILED', { threadId, hash, ajaxFail, params });
export const threadLiveMessageRemoveAjaxFailed = (threadId: number, hash: Id) =>
  make('LIVE_MESSAGE_REMOVE_FAILED_AJAX_MESSAGE', { threadId, hash });

/**
 * This action and the next name the conversation by a string hash, the channel's action by its
 * numeric id.
 */
export const notifyLiveMessageThread = (threadIdHash: string, action: string) =>
  make('LIVE_MESSAGE_THREAD_NOTIFY', { threadIdHash, action });
export const liveMessageNewThreadCreated = (threadIdHash: string) =>
  make('LIVE_MESSAGE_NEW_THREAD_CREATED', { threadIdHash });
export const liveMessageThreadChannelSubscribed = (threadId: number) =>
  make('PUSHER_THREAD_CHANNEL_SUBSCRIBED', { threadId });
export const liveMessageThreadChannelSubscriptionFaild = () =>
  make('PUSHER_THREAD_CHANNEL_SUBSCRIPTION_FAILED', {});
export const retryPusherConnectionAction = () => make('TRY_RECONNECT_PUSHER', {});
