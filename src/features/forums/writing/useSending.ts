import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import type { AnyAction } from '@/store/actions';
import { useAppDispatch } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Sending<R> {
  start(): AnyAction;
  exit(): AnyAction;
  result: R | null;
  onSent(record: R): void;
}

/** A screen that sends one post: leaving it gives the request up, and only its own answer counts. */
export function useSending<R>({ start, exit, result, onSent }: Sending<R>) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const isSent = useRef(false);
  const latest = useLatest({ start, exit, onSent });
  useEffect(() => {
    if (!isFocused) return undefined;
    const { current } = latest;
    dispatch(current.start());
    return () => {
      dispatch(current.exit());
    };
  }, [dispatch, isFocused, latest]);
  useEffect(() => {
    if (!result || !isSent.current) return;
    isSent.current = false;
    latest.current.onSent(result);
  }, [result, latest]);
  return (request: AnyAction) => {
    if (result) return; // It has been sent: the screen is closing.
    isSent.current = true;
    dispatch(request);
  };
}
