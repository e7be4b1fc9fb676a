import { useEffect, useRef } from 'react';

/** Runs at the first drawing, whatever changes later. */
export function useOnce(run: () => void) {
  const isDone = useRef(false);
  useEffect(() => {
    if (isDone.current) return;
    isDone.current = true;
    run();
  }, [run]);
}
