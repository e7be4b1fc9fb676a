import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { useAppReturn } from './useAppReturn';

const fresh = 3000; // ms

/**
 * Asks for what a screen shows each time the member comes to it, also back from another or to the app: meanwhile others
 * may have changed it. Another `ask` is another thing to show.
 */
export function useEachVisit(ask: () => void) {
  const isFocused = useIsFocused();
  const askedAt = useRef(0);
  useEffect(() => {
    if (!isFocused) return undefined;
    const frame = requestAnimationFrame(() => {
      askedAt.current = Date.now();
      ask();
    });
    return () => cancelAnimationFrame(frame);
  }, [isFocused, ask]);
  useAppReturn(() => {
    if (Date.now() - askedAt.current < fresh) return;
    askedAt.current = Date.now();
    ask();
  });
}
