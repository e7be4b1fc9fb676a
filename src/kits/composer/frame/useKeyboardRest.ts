import { type RefObject, useCallback, useEffect, useRef, useState } from 'react';

import { keyboard } from '@/platform/keyboard';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { TextHandle } from '../types';
import { focusText } from './textHandle';

const lockTime = 2000; // ms in which the text doesn't take the keyboard back

/** Puts the keyboard away for a while, and gives it back to who had it. */
export function useKeyboardRest(editor: RefObject<TextHandle | null>) {
  const isShown = useLatest(useKeyboard().keyboardShown);
  const [isLocked, setLocked] = useState(false);
  useEffect(() => {
    if (!isLocked) return undefined;
    const timer = setTimeout(() => setLocked(false), lockTime);
    return () => clearTimeout(timer);
  }, [isLocked]);
  const isTaken = useRef(false); // from somebody who was writing
  const hide = useCallback(() => {
    isTaken.current = isShown.current;
    if (!isShown.current) return;
    setLocked(true);
    editor.current?.blur?.();
    keyboard.dismiss();
  }, [isShown, editor]);
  const giveBack = useCallback(() => {
    if (!isTaken.current) return;
    isTaken.current = false;
    setLocked(false);
    requestAnimationFrame(() => void focusText(editor.current));
  }, [editor]);
  return { isLocked, hide, giveBack };
}

export type KeyboardRest = ReturnType<typeof useKeyboardRest>;
