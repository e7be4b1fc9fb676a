import { catchError, concat, EMPTY, filter, from, map, mergeMap, of } from 'rxjs';

import { type Id, isSameId } from '@/common/records';
import { attachedTo } from '@/kits/composer/frame/attachments';
import type { ThreadMessage } from '@/kits/messages/records';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { entryOf } from '@/store/sending/journal';
import { earliestOf } from '@/store/sending/matching';
import { settleIfMade } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import { getLiveMessagesByThreadId } from '../live/state/liveMessages';
import { constructLiveMessage } from '../live/threads/liveMessage';
import {
  threadLiveMessageAjaxFailed,
  threadLiveMessageReceived,
  threadLiveMessageRemoveAjaxFailed,
} from './liveActions';
import { sentOf } from './messageBody';
import { getMessageById } from './messageSelectors';
import { fetchSince, readBack } from './olderMessages';
import { notedReplies, noteReply } from './replyNotes';
import { isUnderWay } from './replyTurns';

type Messages = readonly ThreadMessage[];

/** Whether a reply without an answer stands among these messages of its conversation. */
function isAmong(state: RootState, { params, after = 0 }: ThreadMessage, messages: Messages): boolean {
  const made = messages.map(message => ({
    author: message.sender_id,
    place: params?.id,
    files: attachedTo(message),
    text: message.message?.raw ?? message.message?.rendered,
    date: message.date_sent,
    record: message,
    isSeen: message.id <= after,
  }));
  return params !== undefined && settleIfMade(sentOf(state, params), made);
}

function loadedOf(state: RootState, threadId: string): Messages {
  const { threadId: openId, data } = state.thread.currentMessages;
  const newest = getMessageById(state)(threadId)?.messages ?? [];
  const loaded = [...(isSameId(openId, threadId) ? data : []), ...newest];
  return [...new Map(loaded.map(message => [message.id, message])).values()];
}

/** From when on the site may have a reply; nothing when no answer to it is missing. */
function triedSince(state: RootState, { params }: ThreadMessage): number | undefined {
  const begun = params && entryOf(sentOf(state, params)).begun;
  return begun === undefined ? undefined : earliestOf(begun);
}

/** And the member hasn't tried again meanwhile. */
const isStillThere = (state: RootState, threadId: Id, reply: ThreadMessage) =>
  getLiveMessagesByThreadId(state, threadId)?.get(String(reply.id)) === reply;

/** It stands there once, and nobody is asked to try again. */
function withoutCopy(state: RootState, threadId: Id, hash: Id) {
  noteReply(state, hash);
  return threadLiveMessageRemoveAjaxFailed(Number(threadId), hash);
}

/** Whether the newest messages of the open conversation have come. */
const isOpenedBy = (action: AnyAction, { thread }: RootState, threadId: string) =>
  isAction(action, 'THREAD_SUCCESS') &&
  action.refresh &&
  isSameId(action.response.id, threadId) &&
  isSameId(thread.currentMessages.threadId, threadId);

/** The site may have taken a reply whose answer got lost. In an opened conversation it is looked for further up, too. */
export const dropArrivedReplies: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(action =>
      isAction(action, 'LIVE_MESSAGE_AJAX_FAILED', 'THREAD_SUCCESS', 'MESSAGES_FETCH_SUCCESS'),
    ),
    mergeMap(action =>
      [...getState().liveMessages.messagesByThread].flatMap(([threadId, live]) =>
        [...live.values()]
          .filter(reply => reply.ajaxFailed === true || !isUnderWay(threadId)) // or brought back, see below
          .map(reply => ({ threadId, reply, isOpened: isOpenedBy(action, getState(), threadId) })),
      ),
    ),
    mergeMap(({ threadId, reply, isOpened }) => {
      const state = getState();
      const { config, thread } = state;
      const since = triedSince(state, reply);
      if (since === undefined) return EMPTY;
      const drop = () => withoutCopy(getState(), threadId, reply.id);
      if (isAmong(state, reply, loadedOf(state, threadId))) return of(drop());
      if (!isOpened || reply.loading) return EMPTY;
      return from(readBack(getApi(config), threadId, thread.currentMessages, since)).pipe(
        filter(messages => isStillThere(getState(), threadId, reply) && isAmong(getState(), reply, messages)),
        map(drop),
        catchError(() => EMPTY), // the next answer tells
      );
    }),
  );

/**
 * Replies that were on their way when the app or the session ended stand in their conversations again. Most have arrived:
 * nobody is alarmed before the site has said otherwise.
 */
export const bringBackReplies: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(action =>
      isAction(action, 'APP_INITIALISATION_FINISHED', 'MESSAGES_FETCH_REQUESTED', 'THREAD_REQUESTED'),
    ),
    mergeMap(() => notedReplies(getState())),
    mergeMap(([hash, params]) => {
      const state = getState();
      const { id = 0 } = params;
      if (isUnderWay(String(id)) || getLiveMessagesByThreadId(state, id)?.has(hash)) return EMPTY;
      const reply = {
        ...constructLiveMessage(Number(hash), true, params, state),
        params,
        sender_is_you: true,
      };
      const failed = threadLiveMessageAjaxFailed(id, hash, { sender_is_you: true }, params);
      const since = triedSince(state, reply);
      const outcome =
        since === undefined
          ? of(failed)
          : asObservable(fetchSince(getApi(state.config), id, since)).pipe(
              map(({ messages }) =>
                isAmong(getState(), reply, messages) ? withoutCopy(getState(), id, hash) : failed,
              ),
              catchError(() => of(failed)),
            );
      return concat(of(threadLiveMessageReceived(id, reply)), outcome);
    }),
  );
