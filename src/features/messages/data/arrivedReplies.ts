/*
 * Clears failed replies that turn out to be stored after all. A failure, or newly loaded messages,
 * starts a pass over the live messages of all conversations. Each failed one is compared with what
 * is loaded of its conversation, and a match is noted with the drafts and then removed by an
 * action.
 */
import { filter, from, map, mergeMap } from 'rxjs';

import { isSameId } from '@/common/records';
import { attachedTo } from '@/kits/composer/frame/attachments';
import type { ThreadMessage } from '@/kits/messages/records';
import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import { settleIfMade } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import { noteReply } from '../composer/drafts';
import { threadLiveMessageRemoveAjaxFailed } from './liveActions';
import { sentOf } from './messageBody';
import { getMessageById } from './messageSelectors';

/** Whether a reply without an answer stands among what is loaded of its conversation. */
function hasArrived(state: RootState, threadId: string, { params, after = 0 }: ThreadMessage): boolean {
  // The open conversation and the record in the list can overlap. The map keeps one message for
  // each id, so that a single stored message isn't counted as two.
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
  // A reply that kept no `params` can't be compared, and stays as failed.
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
          noteReply(getState(), threadId, hash);
          // The live messages are keyed by strings, while the action takes a number.
          return threadLiveMessageRemoveAjaxFailed(Number(threadId), hash);
        }),
      ),
    ),
  );
