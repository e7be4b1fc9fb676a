import { filter, from, map, mergeMap, switchMap, timer } from 'rxjs';

import { isSameId } from '@/common/records';
import { attachedTo } from '@/kits/composer/frame/attachments';
import type { ThreadMessage } from '@/kits/messages/records';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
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
import { notedReplies, noteReply } from './replyNotes';
import { isUnderWay } from './replyTurns';

/** Whether a reply without an answer stands among what is loaded of its conversation. */
function hasArrived(state: RootState, threadId: string, { params, after = 0 }: ThreadMessage): boolean {
  const { threadId: openId, data } = state.thread.currentMessages;
  const newest = getMessageById(state)(threadId)?.messages ?? [];
  const loaded = [...(isSameId(openId, threadId) ? data : []), ...newest];
  const made = [...new Map(loaded.map(message => [message.id, message])).values()].map(message => ({
    author: message.sender_id,
    place: threadId,
    files: attachedTo(message),
    text: message.message?.raw ?? message.message?.rendered,
    date: message.date_sent,
    record: message,
    isSeen: message.id <= after,
  }));
  return params !== undefined && settleIfMade(sentOf(state, params), made);
}

/** The site may have taken a reply whose answer got lost: it stands there once, and nobody is asked to try again. */
export const dropArrivedReplies: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(action =>
      isAction(action, 'LIVE_MESSAGE_AJAX_FAILED', 'THREAD_SUCCESS', 'MESSAGES_FETCH_SUCCESS'),
    ),
    mergeMap(() => getState().liveMessages.messagesByThread.entries()),
    mergeMap(([threadId, live]) =>
      from(live.values()).pipe(
        filter(reply => reply.ajaxFailed === true && hasArrived(getState(), threadId, reply)),
        map(({ id: hash }) => {
          noteReply(getState(), hash);
          return threadLiveMessageRemoveAjaxFailed(Number(threadId), hash);
        }),
      ),
    ),
  );

const asking = ['MESSAGES_FETCH_REQUESTED', 'THREAD_REQUESTED'] as const;
const patience = 3000; // ms for the site to show that it has them

/**
 * Replies that were on their way when the app or the session ended wait in their conversations again. Most have arrived:
 * what is being loaded then shows it, and nobody is alarmed.
 */
export const bringBackReplies: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(
      action =>
        isAction(action, ...asking, 'MESSAGES_FETCH_SUCCESS', 'THREAD_SUCCESS') ||
        // Without a connection no list asks for anything.
        (isAction(action, 'APP_INITIALISATION_FINISHED', 'NETWORK_STATUS_CHANGE') &&
          !getState().network.online),
    ),
    switchMap(action => (isAction(action, ...asking) ? timer(patience) : [action])),
    mergeMap(() => notedReplies(getState())),
    mergeMap(([hash, params]) => {
      const state = getState();
      const { id = 0 } = params;
      if (isUnderWay(String(id)) || getLiveMessagesByThreadId(state, id)?.has(hash)) return [];
      const message = { ...constructLiveMessage(Number(hash), false, params, state), params };
      if (hasArrived(state, String(id), message)) {
        noteReply(state, hash);
        return [];
      }
      return [
        threadLiveMessageReceived(id, { ...message, sender_is_you: true }),
        threadLiveMessageAjaxFailed(id, hash, { sender_is_you: true }, params),
      ];
    }),
  );
