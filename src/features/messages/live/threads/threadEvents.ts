/*
 * Turns the raw events of one conversation's channel into store actions. threadReactions gives a
 * table from event names to reactions, which the channel listeners bind. A message can come twice,
 * first as the sender's copy and then as the record that the site has it, and the hash ties the
 * two together. Either may come in pieces, which wait in the store until the final one lets them
 * be joined. Reactions to messages and typing check the sender against the members that the store
 * knows, with the state as it is when the event comes.
 */
import { concat, defer, EMPTY, filter, map, type ObservableInput, timer } from 'rxjs';

import { threadRequested } from '@/kits/messages/messageActions';
import { userOnlineStatusUpdate } from '@/kits/people/presence/presenceActions';
import { getUserOnlineStatus } from '@/kits/people/presence/userPresence';
import type {
  AfterAjaxRecord,
  ChunkRecord,
  DeletedThreadRecord,
  GroupActionRecord,
  LiveMessageRecord,
} from '@/records/live';
import { readExactly } from '@/records/readRecord';
import type { AnyAction } from '@/store/actions';
import type { Dependencies, StoreAccess } from '@/store/epic';
import type { RootState } from '@/store/state';

import {
  threadLiveMessageAfterAjaxStage,
  threadLiveMessageAjaxFailed,
  threadLiveMessageReceived,
  threadMessageTypingEnded,
  threadMessageTypingStarted,
} from '../../data/liveActions';
import { getMessageById, isBetweenTwo } from '../../data/messageSelectors';
import {
  EVENT_GROUP_SETTINGS_UPDATED,
  EVENT_GROUP_THREAD_ACTION_NOTIFY,
  EVENT_GROUP_THREAD_DELETED,
  EVENT_MESSAGE_TYPING_ENDED,
  EVENT_MESSAGE_TYPING_STARTED,
  EVENT_SEND_MESSAGE,
  EVENT_SEND_MESSAGE_AFTER_AJAX_COMPLETE,
  EVENT_SEND_MESSAGE_AJAX_FAILED,
  EVENT_SEND_MESSAGE_CHUNKED_AFTER_AJAX_COMPLETE,
  EVENT_THREAD_DELETED,
  EVENT_THREAD_MESSAGES_DELETED,
} from '../channels';
import { freshPusherData } from '../connection/pusherData';
import type { Reaction } from '../reacting';
import {
  createIsMember,
  getThreadDeleteActionObservable,
  groupActionObservable,
  listRefresh,
  messagesAndCurrentThreadRefreshObservable,
} from '../reactions';
import { pusherChunkedMessageAfterAjax, pusherChunkedMessageBeforeAjax } from '../state/liveActions';
import {
  getAfterAjaxChunksById,
  getBeforeAjaxChunksById,
  getLiveMessagesByThreadId,
} from '../state/liveMessages';
import { isChunk, isInRange, joinChunks } from './chunks';

type Actions = readonly AnyAction[];

/** Whom the site names among the others in the conversation. An event can name anybody. */
function otherMember(state: RootState, threadId: number, id: unknown) {
  const { recipients } = getMessageById(state)(String(threadId)) ?? {};
  // Undefined has two meanings: the id is the member's own, or the site doesn't name it here. The
  // recipients are keyed by id, and Number lets '7' and 7 find the same one.
  return createIsMember(state)(id) ? undefined : recipients?.[Number(id)];
}

/**
 * The copies are keyed by the text of the hash, so 42 and '42' find the same one.
 */
const copyOf = (state: RootState, threadId: number, hash: unknown) =>
  getLiveMessagesByThreadId(state, threadId)?.get(String(hash));

/** Anybody in the conversation can send these: what speaks of another one, or for the member, is not believed. */
function createLiveMessageReaction(threadId: number, { getState }: StoreAccess) {
  // Else nobody sees the copy, and the site's word that it has the message is soon there.
  const isReading = () => getState().thread.currentId !== null;
  const isSure = () => isBetweenTwo(getMessageById(getState())(String(threadId)));
  const receive = (data: unknown, chunkId?: number): Actions => {
    const message = readExactly<LiveMessageRecord>('LiveMessageRecord', data);
    // The record has to name the conversation whose channel it came through. Without a hash the
    // copy could not be found again later.
    if (message?.thread_id !== threadId || !message.hash) return [];
    const state = getState();
    const { sender_id: sender } = message;
    const name = otherMember(state, threadId, sender)?.name;
    const before = copyOf(state, threadId, message.hash);
    // A known hash may come again from the same sender, as when a message is sent once more; from
    // another sender it would overwrite somebody's copy.
    if (name === undefined || (before && before.sender_id !== sender)) return [];
    const copy = threadLiveMessageReceived(threadId, { ...message, sender_is_you: false }, chunkId);
    // In a conversation of more than two the sender's name can't be relied on, so the text waits
    // for the site's record; only the typing mark and the presence change.
    return [
      threadMessageTypingEnded(threadId, { user_id: sender, name }, false, Date.now()),
      ...(isReading() && isSure() ? [copy] : []),
      ...(getUserOnlineStatus(state, sender) ? [] : [userOnlineStatusUpdate(sender)]),
    ];
  };
  return (data: object): Actions => {
    // Whole records and pieces share one event here, so the shape of the data decides. After the
    // site's answer they come as two separate events.
    if (!isChunk(data)) return receive(data);
    if (!isInRange(data)) return [];
    if (!data.message_chunk_final) return isReading() ? [pusherChunkedMessageBeforeAjax(data)] : [];
    const id = data.message_chunk_id;
    // The final piece sets off the join, so the others must be in the store by then. With 0 and 1
    // stored, final piece 2 takes its place behind them and the three texts are parsed as one.
    return receive(joinChunks(data, getBeforeAjaxChunksById(getState(), id)), id);
  };
}

/** In ms. Whether the site has the member's own message its answer tells; after this time it may be lost. */
const answerTime = 3000;

/**
 * Sorts a stored message by its sender. One from another member is staged for loading, one already
 * loaded is ignored, one sent from here is given time for its own answer, and the rest make the
 * app ask the site.
 */
function createAfterAjaxReaction(threadId: number, { getState }: StoreAccess) {
  const receive = (data: unknown, chunkId?: number): ObservableInput<AnyAction> => {
    const record = readExactly<AfterAjaxRecord>('AfterAjaxRecord', data);
    if (record?.thread_id !== threadId) return [];
    const state = getState();
    const { hash, message } = record;
    const { currentId, currentMessages } = state.thread;
    const thread = getMessageById(state)(String(threadId));
    const own = copyOf(state, threadId, hash);
    // A conversation that isn't loaded is staged too, and the epic that takes it up refreshes the
    // list instead. A record that gives another sender to the member's own copy is dropped.
    if (!thread || otherMember(state, threadId, message.sender_id))
      return own?.sender_is_you ? [] : [threadLiveMessageAfterAjaxStage(record, chunkId)];
    if ([...currentMessages.data, ...thread.messages].some(({ id }) => id === message.id)) return [];
    // The state is read again when the time is up. If the answer came after 800 ms and the copy is
    // gone, nothing follows at 3000 ms; if the copy is still there, the record is staged after
    // all.
    if (own?.sender_is_you)
      return timer(answerTime).pipe(
        filter(() => copyOf(getState(), threadId, hash) !== undefined),
        map(() => threadLiveMessageAfterAjaxStage(record, chunkId)),
      );
    // From the member's other phone, or from somebody whom the site hasn't named yet: it has the true record.
    const isOpen = Number(currentId) === threadId;
    // The list is refreshed in any case, the conversation itself only when it is the open one.
    return [listRefresh(state), ...(isOpen ? [threadRequested(threadId, 'threadId', true)] : [])];
  };
  return {
    whole: (data: unknown) => receive(data),
    chunked(chunk: ChunkRecord): ObservableInput<AnyAction> {
      if (!isInRange(chunk)) return [];
      // Unlike the pieces of a sender's copy, these are kept even when no conversation is open,
      // since the list and the unread count depend on the record.
      if (!chunk.message_chunk_final) return [pusherChunkedMessageAfterAjax(chunk)];
      const id = chunk.message_chunk_id;
      return receive(joinChunks(chunk, getAfterAjaxChunksById(getState(), id)), id);
    },
  };
}

/** On the member's other phone it is the member who types. */
function createTypingReaction(
  threadId: number,
  { getState }: StoreAccess,
  creator: typeof threadMessageTypingStarted | typeof threadMessageTypingEnded,
) {
  return (data: { user_id?: unknown; id?: unknown }): Actions => {
    const state = getState();
    // The sender may stand under either key, and `user_id` goes first.
    const member = otherMember(state, threadId, data.user_id ?? data.id);
    if (!member) return [];
    const { user_id: id, name } = member;
    // The name is the site's, not the event's, and the time is this device's clock on arrival.
    // Whoever types must be there, so a member not yet shown as online becomes so.
    return [
      creator(threadId, { user_id: id, name }, false, Date.now()),
      ...(getUserOnlineStatus(state, id) ? [] : [userOnlineStatusUpdate(id)]),
    ];
  };
}

/** What the app does about each event in a conversation. */
export function threadReactions(
  threadId: number,
  store: StoreAccess,
  dependencies: Dependencies,
): Readonly<Record<string, Reaction>> {
  const { getState } = store;
  const { getApi, navigationService } = dependencies;
  const afterAjax = createAfterAjaxReaction(threadId, store);
  const threadDeleted: Reaction = data =>
    getThreadDeleteActionObservable(data as DeletedThreadRecord, store, threadId, dependencies);

  const groupAction = (data: GroupActionRecord): ObservableInput<AnyAction> => {
    // Deferred for the sake of the concat below: the state is read once the fresh settings have
    // come, not when the event does.
    const actions = defer(() => groupActionObservable(getState(), data, navigationService));
    // A change of role leaves the member's conversations as they are, so an action with 'promoted'
    // or 'demoted' in it skips the new settings. Any other action counts as coming or going.
    const isMove = !/promoted|demoted/.test(data.action);
    // The member comes or goes: the site names other conversations then.
    return isMove && createIsMember(getState())(data.sender_id)
      ? concat(freshPusherData(store, getApi), actions)
      : actions;
  };

  // The keys are the event names as the channel sends them. Each call builds its own reactions,
  // bound to one conversation.
  return {
    [EVENT_MESSAGE_TYPING_STARTED]: createTypingReaction(
      threadId,
      store,
      threadMessageTypingStarted,
    ) as Reaction,
    [EVENT_MESSAGE_TYPING_ENDED]: createTypingReaction(threadId, store, threadMessageTypingEnded) as Reaction,
    [EVENT_SEND_MESSAGE]: createLiveMessageReaction(threadId, store) as Reaction,
    [EVENT_SEND_MESSAGE_AFTER_AJAX_COMPLETE]: afterAjax.whole,
    [EVENT_SEND_MESSAGE_CHUNKED_AFTER_AJAX_COMPLETE]: afterAjax.chunked as Reaction,
    [EVENT_SEND_MESSAGE_AJAX_FAILED](data) {
      const { thread_id: id, hash } = data as { thread_id: number; hash: string };
      // The id may come as a text. Nobody else can declare the member's own message failed; a hash
      // without any copy still gives the action.
      return Number(id) === threadId && !copyOf(getState(), threadId, hash)?.sender_is_you
        ? [threadLiveMessageAjaxFailed(threadId, hash, { sender_is_you: false })]
        : EMPTY;
    },
    // The event's data are not read: whatever went, the conversation is loaded anew.
    [EVENT_THREAD_MESSAGES_DELETED]: () => [threadRequested(threadId, 'threadId', true)],
    [EVENT_GROUP_THREAD_ACTION_NOTIFY]: groupAction as Reaction,
    [EVENT_THREAD_DELETED]: threadDeleted,
    [EVENT_GROUP_THREAD_DELETED]: threadDeleted,
    // Here `thread_id` is handed on as a hash, whereas the failure event above carries the plain
    // id under the same key.
    [EVENT_GROUP_SETTINGS_UPDATED]: data =>
      messagesAndCurrentThreadRefreshObservable(getState(), 'settingUpdate', {
        threadIdHash: (data as { thread_id: string }).thread_id,
      }),
  };
}
