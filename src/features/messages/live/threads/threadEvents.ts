import { concat, EMPTY, type ObservableInput } from 'rxjs';

import type {
  AfterAjaxRecord,
  ChunkRecord,
  DeletedThreadRecord,
  GroupActionRecord,
} from '@/api/records/live';
import { threadRequested } from '@/kits/messages/messageActions';
import type { ThreadMessage } from '@/kits/messages/records';
import { userOnlineStatusUpdate } from '@/kits/people/presence/presenceActions';
import { getUserOnlineStatus } from '@/kits/people/presence/userPresence';
import type { AnyAction } from '@/store/actions';
import type { Dependencies, StoreAccess } from '@/store/epic';

import {
  threadLiveMessageAfterAjaxStage,
  threadLiveMessageAjaxFailed,
  threadLiveMessageReceived,
  threadMessageTypingEnded,
  threadMessageTypingStarted,
} from '../../data/liveActions';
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
import { getPusherSettingsFetchObservable } from '../connection/pusherData';
import type { Reaction } from '../reacting';
import {
  createIsMember,
  getThreadDeleteActionObservable,
  groupActionObservable,
  messagesAndCurrentThreadRefreshObservable,
} from '../reactions';
import { pusherChunkedMessageAfterAjax, pusherChunkedMessageBeforeAjax } from '../state/liveActions';
import { getAfterAjaxChunksById, getBeforeAjaxChunksById } from '../state/liveMessages';
import { isChunk, isInRange, joinChunks } from './chunks';

type Actions = readonly AnyAction[];

/** Anybody in the conversation can send these: what speaks of another one, or for the member, is not believed. */
function createLiveMessageReaction(threadId: number, { getState }: StoreAccess) {
  // Else nobody sees the copy, and the site's word that it has the message is soon there.
  const isReading = () => getState().thread.currentId !== null;
  const receive = (data: object, chunkId?: number): Actions => {
    const { params: _, ajaxFailed: __, ...message } = data as ThreadMessage;
    const { sender_id: sender, sender_name: name } = message;
    if (Number(message.thread_id) !== threadId || !message.hash || sender === undefined) return [];
    const state = getState();
    const copy = threadLiveMessageReceived(threadId, { ...message, sender_is_you: false }, chunkId);
    return [
      threadMessageTypingEnded(threadId, { user_id: sender, name }, false, Date.now()),
      ...(isReading() ? [copy] : []),
      ...(getUserOnlineStatus(state, sender) ? [] : [userOnlineStatusUpdate(sender)]),
    ];
  };
  return (data: object): Actions => {
    if (!isChunk(data)) return receive(data);
    if (!isInRange(data)) return [];
    if (!data.message_chunk_final) return isReading() ? [pusherChunkedMessageBeforeAjax(data)] : [];
    const id = data.message_chunk_id;
    return receive(joinChunks(data, getBeforeAjaxChunksById(getState(), id)) as object, id);
  };
}

function createAfterAjaxReaction(threadId: number, { getState }: StoreAccess) {
  const receive = (data: unknown, chunkId?: number): Actions => {
    const record = data as AfterAjaxRecord;
    return Number(record.thread_id) === threadId ? [threadLiveMessageAfterAjaxStage(record, chunkId)] : [];
  };
  return {
    whole: (data: unknown) => receive(data),
    chunked(chunk: ChunkRecord): Actions {
      if (!isInRange(chunk)) return [];
      if (!chunk.message_chunk_final) return [pusherChunkedMessageAfterAjax(chunk)];
      const id = chunk.message_chunk_id;
      return receive(joinChunks(chunk, getAfterAjaxChunksById(getState(), id)), id);
    },
  };
}

interface TypingEvent {
  user_id?: number | string;
  id?: number | string;
}

/** On the member's other phone it is the member who types. */
function createTypingReaction(
  threadId: number,
  { getState }: StoreAccess,
  creator: typeof threadMessageTypingStarted | typeof threadMessageTypingEnded,
) {
  return (data: TypingEvent): Actions => {
    const state = getState();
    const id = data.user_id ?? data.id;
    if (id === undefined || String(id) === String(state.user.userObject?.id)) return [];
    return [
      creator(threadId, data as Parameters<typeof creator>[1], false, Date.now()),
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
    const actions = groupActionObservable(getState(), data, navigationService);
    const isMove = !/promoted|demoted/.test(data.action);
    // The member comes or goes: the site names other conversations then.
    return isMove && createIsMember(getState())(data.sender_id)
      ? concat(getPusherSettingsFetchObservable(getState(), getApi), actions)
      : actions;
  };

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
      return Number(id) === threadId
        ? [threadLiveMessageAjaxFailed(threadId, hash, { sender_is_you: false })]
        : EMPTY;
    },
    [EVENT_THREAD_MESSAGES_DELETED]: () => [threadRequested(threadId, 'threadId', true)],
    [EVENT_GROUP_THREAD_ACTION_NOTIFY]: groupAction as Reaction,
    [EVENT_THREAD_DELETED]: threadDeleted,
    [EVENT_GROUP_THREAD_DELETED]: threadDeleted,
    [EVENT_GROUP_SETTINGS_UPDATED]: data =>
      messagesAndCurrentThreadRefreshObservable(getState(), 'settingUpdate', {
        threadIdHash: (data as { thread_id: string }).thread_id,
      }),
  };
}
