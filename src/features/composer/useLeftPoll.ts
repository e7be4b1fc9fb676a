import { useEffect } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import type { PollRecord } from '@/records/activity';
import { makeAction } from '@/store/actions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** The poll of the post. It is forgotten when the app goes on in another name, and comes back with the text (`left`). */
export function useLeftPoll(
  left: PollRecord | undefined,
  pollId: number | null,
  groupId: number | undefined,
): PollRecord | undefined {
  const dispatch = useAppDispatch();
  const bringBack = useEffectEvent(() => {
    if (!left || pollId !== null) return;
    const screen = groupId ? 'group' : 'activity';
    dispatch(makeAction('POLL_CREATION_SUCCESS', { payload: left, screen, groupId }));
  });
  useEffect(() => bringBack(), []);
  return useAppSelector(({ polls }) => (pollId === null ? undefined : polls.data.get(pollId)));
}
