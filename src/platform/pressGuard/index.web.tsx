import { useEffect } from 'react';

import { useEffectEvent } from '../useEffectEvent';
import { notePress } from './presses';
import type { PressGuardProps } from './types';

/** The second of two quick presses, which the browser counts, doesn't reach what the first has opened. */
export function PressGuard({ depth, children }: PressGuardProps) {
  const read = useEffectEvent(depth);
  useEffect(() => {
    let before = 0;
    const check = (event: MouseEvent) => {
      notePress();
      const now = read();
      if (event.detail > 1 && now > before) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
      before = now;
    };
    window.addEventListener('click', check, true);
    return () => window.removeEventListener('click', check, true);
  }, []);
  return children;
}
