import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

interface Rows {
  size: number;
  isIdle: boolean;
  isLastPage: boolean;
}

const perPage = 10;

/**
 * Once a row has left a list, what comes after it on the site moves up: the next page would miss some. Then it is the
 * first page that is wanted next, and at once when little is left.
 */
export function useShiftedRows({ size, isIdle, isLastPage }: Rows, refresh: () => void): RefObject<boolean> {
  const load = useEffectEvent(refresh);
  const isShifted = useRef(false);
  const before = useRef({ size, isIdle });
  useEffect(() => {
    const was = before.current;
    before.current = { size, isIdle };
    if (!isIdle || !was.isIdle) isShifted.current = false;
    else if (size < was.size && !isLastPage) {
      isShifted.current = true;
      if (size < perPage) load();
    }
  }, [size, isIdle, isLastPage]);
  return isShifted;
}
