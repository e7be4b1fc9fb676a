import { useCallback, useEffect, useState } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';

interface RequestState {
  loading: boolean;
  success: unknown; // true where every end counts
}

const longestStart = 2000; // ms; who refuses a request doesn't always say so

/**
 * Tells a screen how the request ends that it has begun with `begin`, and of no other, though screens share its state.
 * `isOn`: the screen began one when it was open before. `isSending` holds from the press until the end has been told: a
 * second press in between would send the same again.
 */
export function useOwnRequest(
  { loading, success }: RequestState,
  onSuccess: () => void,
  onFailure?: () => void,
  isOn = false,
) {
  const [request, setRequest] = useState({ isOwn: isOn, isStarting: false, isBegun: false, sent: 0 });
  const isRunning = request.isOwn && loading;
  if (isRunning && !request.isBegun) setRequest({ ...request, isStarting: false, isBegun: true });
  const end = useEffectEvent(() => (success ? onSuccess() : onFailure?.()));
  const isOver = request.isBegun && !isRunning;
  useEffect(() => {
    if (!isOver) return undefined;
    const turn = setTimeout(() => {
      setRequest(({ sent }) => ({
        isOwn: false,
        isStarting: false,
        isBegun: false,
        sent: success ? sent + 1 : sent,
      }));
      end();
    });
    return () => clearTimeout(turn);
  }, [isOver, success]);
  const { isStarting } = request;
  useEffect(() => {
    if (!isStarting) return undefined;
    const timer = setTimeout(() => setRequest(before => ({ ...before, isStarting: false })), longestStart);
    return () => clearTimeout(timer);
  }, [isStarting]);
  const begin = useCallback(
    () => setRequest(({ sent }) => ({ isOwn: true, isStarting: true, isBegun: false, sent })),
    [],
  );
  return { isSending: isStarting || isRunning || isOver, sent: request.sent, begin };
}
