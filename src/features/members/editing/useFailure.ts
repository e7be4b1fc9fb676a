import { useEffect, useRef } from 'react';

import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

/** Tells what the site, or the way to it, had against a request for the member's fields. */
export function useFailure(onFailure: (error: string) => void): void {
  const error = useAppSelector(state => state.xProfile.error);
  const before = useRef(error);
  const latest = useLatest(onFailure);
  useEffect(() => {
    if (!before.current && error) latest.current(error);
    before.current = error;
  }, [error, latest]);
}
