import { useCallback, useEffect, useRef, useState } from 'react';

import { useLatest } from './useLatest';

/** A second press does nothing while the work of the first one goes on, and until what it has begun is drawn. */
export function useOneAtATime<A extends readonly unknown[]>(work: (...args: A) => Promise<void>) {
  const latest = useLatest(work);
  const isBusy = useRef(false);
  const [done, setDone] = useState(0);
  useEffect(() => {
    isBusy.current = false;
  }, [done]);
  return useCallback(
    async (...args: A) => {
      if (isBusy.current) return;
      isBusy.current = true;
      try {
        await latest.current(...args);
      } finally {
        setDone(count => count + 1); // drawn together with what the work has changed
      }
    },
    [latest],
  );
}
