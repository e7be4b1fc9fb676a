import { useCallback, useRef } from 'react';

import { useLatest } from './useLatest';

/** A second press does nothing while the work of the first one goes on, also before anything is drawn. */
export function useOneAtATime<A extends readonly unknown[]>(work: (...args: A) => Promise<void>) {
  const latest = useLatest(work);
  const isBusy = useRef(false);
  return useCallback(
    async (...args: A) => {
      if (isBusy.current) return;
      isBusy.current = true;
      try {
        await latest.current(...args);
      } finally {
        isBusy.current = false;
      }
    },
    [latest],
  );
}
