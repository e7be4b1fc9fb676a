import { filter, map } from 'rxjs';

import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';

import { constructLiveMessage } from '../live/threads/liveMessage';
import { threadLiveMessageAjaxFailed, threadLiveMessageReceived } from './liveActions';

/** A reply shows at once, with or without a live connection. */
export const triggerLiveMessage: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(on('MESSAGE_NEW_REQUESTED', ({ params }) => typeof params.id === 'number' && !params.group_id)),
    map(({ params, hash, loading }) => {
      const message = constructLiveMessage(hash, loading, params, getState());
      const after = getState().messagesCache.byId.get(String(params.id))?.messages.at(-1)?.id;
      return threadLiveMessageReceived(params.id ?? 0, { ...message, params, after, sender_is_you: true });
    }),
  );

/** One that the site didn't take stays, to be sent again. */
export const triggerLiveMessageAjaxFailed: Epic = actions =>
  actions.pipe(
    filter(on('MESSAGE_NEW_FAIL', ({ threadId }) => typeof threadId === 'number')),
    map(({ threadId = 0, hash, params }) =>
      threadLiveMessageAjaxFailed(threadId, String(hash), { sender_is_you: true }, params),
    ),
  );
