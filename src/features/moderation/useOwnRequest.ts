import { useEffect, useRef } from 'react';

import { useLatest } from '@/ui/sharedHooks/useLatest';

/** Calls `onEnd` when a request ends that was marked as the caller's own, not after anybody else's. */
export function useOwnRequest(isLoading: boolean, onEnd: () => void) {
  const isOwn = useRef(false);
  const latest = useLatest(onEnd);
  useEffect(() => {
    if (isLoading || !isOwn.current) return;
    isOwn.current = false;
    latest.current();
  }, [isLoading, latest]);
  return () => {
    isOwn.current = true;
  };
}
