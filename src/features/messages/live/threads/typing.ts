/*
 * Turns the current user's own typing actions into typing events told to the thread, and puts no
 * action of its own back into the store.
 */
import { filter, ignoreElements, tap } from 'rxjs';

import { isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';

import { EVENT_MESSAGE_TYPING_ENDED, EVENT_MESSAGE_TYPING_STARTED } from '../channels';
import { tellThread } from './sending';

/** Lets the others see that the member types, or has stopped. */
export const triggerTypingEventOnThread: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(action => isAction(action, 'TYPING_STARTED_ON_THREAD', 'TYPING_ENDED_ON_THREAD')),
    filter(({ isCurrentUser }) => isCurrentUser),
    tap(({ type, threadId, user }) => {
      // The filter above lets just two types through, so whatever isn't the start is the end.
      const isStart = type === 'TYPING_STARTED_ON_THREAD';
      tellThread(
        getState(),
        threadId,
        isStart ? EVENT_MESSAGE_TYPING_STARTED : EVENT_MESSAGE_TYPING_ENDED,
        user,
      );
    }),
    ignoreElements(),
  );
