import { useCallback, useEffect, useMemo, useRef } from 'react';

import { isSameId } from '@/common/records';
import { threadRequested } from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';

import { getLiveMessagesByThreadId } from '../live/state/liveMessages';
import { dayOfMessage } from './dayLabel';
import { messageRows } from './messageRows';
import { useNewest } from './useNewest';

/** What of a conversation is there, and the way to the rest. */
export function useThreadPages({ id, messages: latest }: Pick<Thread, 'id' | 'messages'>) {
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { data, threadId, lastLoadedTimestamp, isLastTimestamp, loadingState, errorMessage } = useAppSelector(
    state => state.thread.currentMessages,
  );
  const live = useAppSelector(state => getLiveMessagesByThreadId(state, id));
  const isOpen = isSameId(threadId, id);
  const isLoaded = isOpen && lastLoadedTimestamp !== '';

  useEffect(() => {
    if (!isOpen) return undefined;
    const frame = requestAnimationFrame(() => void dispatch(threadRequested(id, 'threadId', true)));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, id, isOpen]);

  useNewest(() => {
    if (isLoaded) dispatch(threadRequested(id, 'threadId', true));
  });

  const rows = useMemo(
    () =>
      messageRows({
        stored: isLoaded ? data.toArray() : latest,
        live: live?.values() ?? [],
        isWhole: isLoaded && isLastTimestamp,
        dayOf: dayOfMessage,
      }),
    [isLoaded, data, latest, live, isLastTimestamp],
  );
  // The list tells only once that its end is near, perhaps before the first page is there.
  const isWanted = useRef(false);
  const loadOlder = useCallback(() => {
    const state = getState().thread.currentMessages;
    const isReady = state.loadingState === 'idle' && state.lastLoadedTimestamp !== '';
    isWanted.current = !isReady;
    if (isReady && !state.isLastTimestamp && state.errorMessage === null)
      dispatch(threadRequested(id, 'threadId', false));
  }, [dispatch, getState, id]);
  useEffect(() => {
    if (isLoaded && loadingState === 'idle' && isWanted.current) loadOlder();
  }, [isLoaded, loadingState, loadOlder]);
  const retry = useCallback(
    () => void dispatch(threadRequested(id, 'threadId', !isLoaded)),
    [dispatch, id, isLoaded],
  );
  return {
    rows,
    loadOlder,
    retry,
    isLoadingOlder: loadingState === 'loading',
    isFailed: isOpen && errorMessage !== null && loadingState === 'idle',
  };
}
