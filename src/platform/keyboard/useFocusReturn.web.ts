import { type RefObject, useEffect, useRef } from 'react';
import type { View } from 'react-native';

import { isTextField } from './typing.web';

/** Who comes back to a screen goes on where they left it. Text fields stay closed, as on phones. */
export function useFocusReturn(screen: RefObject<View | null>, isShown: boolean): void {
  const last = useRef<HTMLElement>(null);
  useEffect(() => {
    const node = screen.current as unknown as HTMLElement;
    const note = ({ target }: FocusEvent) => {
      last.current = target as HTMLElement;
    };
    node.addEventListener('focusin', note);
    return () => node.removeEventListener('focusin', note);
  }, [screen]);
  useEffect(() => {
    const stop = last.current;
    // A press on a tab leaves the focus there.
    if (!isShown || !stop || isTextField(stop) || document.activeElement?.closest('[role="tablist"]')) return;
    stop.focus({ preventScroll: true });
  }, [isShown]);
}
