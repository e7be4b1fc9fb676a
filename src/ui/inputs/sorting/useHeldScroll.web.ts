import { type RefObject, useEffect } from 'react';
import type { View } from 'react-native';

import { useEffectEvent } from '@/platform/useEffectEvent';

/** The browser scrolls with a finger that moves over the view, unless something there is being dragged. */
export function useHeldScroll(view: RefObject<View | null>, isHeld: () => boolean) {
  const hold = useEffectEvent((event: TouchEvent) => {
    if (isHeld() && event.cancelable) event.preventDefault();
  });
  useEffect(() => {
    const element = view.current as unknown as HTMLElement | null;
    const listener = (event: TouchEvent) => hold(event);
    element?.addEventListener('touchmove', listener, { passive: false });
    return () => element?.removeEventListener('touchmove', listener);
  }, [view]);
}
