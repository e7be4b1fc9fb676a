import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

/**
 * Asks for what a screen shows each time the member comes to it, also back from another: meanwhile others may have
 * changed it. Another `ask` is another thing to show.
 */
export function useEachVisit(ask: () => void) {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    const frame = requestAnimationFrame(ask);
    return () => cancelAnimationFrame(frame);
  }, [isFocused, ask]);
}
