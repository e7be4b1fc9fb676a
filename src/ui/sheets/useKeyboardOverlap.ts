import { type RefObject, useEffect, useRef, useState } from 'react';
import type { View } from 'react-native';

import { motion } from '@/platform/motion';

import { useKeyboard } from '../sharedHooks/useKeyboard';

/** How many points of the view's lower end the keyboard covers. */
export function useKeyboardOverlap(view: RefObject<View | null>, isFollowed = true): number {
  const { keyboardShown, coordinates } = useKeyboard();
  const keyboardTop = keyboardShown && isFollowed ? coordinates.end.screenY : undefined;
  const [overlap, setOverlap] = useState(0);
  const last = useRef(0);
  useEffect(() => {
    const change = (next: number) => {
      if (next === last.current) return;
      last.current = next;
      motion.animateNextLayout();
      setOverlap(next);
    };
    if (keyboardTop === undefined) change(0);
    // Some Androids make the window smaller by themselves: then nothing is covered.
    else
      view.current?.measureInWindow((_x, y, _width, height) => change(Math.max(0, y + height - keyboardTop)));
  }, [view, keyboardTop]);
  return overlap;
}
