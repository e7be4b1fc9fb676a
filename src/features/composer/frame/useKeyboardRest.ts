import { type RefObject, useCallback, useEffect, useState } from 'react';

import { keyboard } from '@/platform/keyboard';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import type { TextHandle } from '../types';

const lockTime = 2000; // ms in which the text doesn't take the keyboard back

/** Puts the keyboard away for a while. */
export function useKeyboardRest(editor: RefObject<TextHandle | null>) {
  const { keyboardShown } = useKeyboard();
  const [isLocked, setLocked] = useState(false);
  useEffect(() => {
    if (!isLocked) return undefined;
    const timer = setTimeout(() => setLocked(false), lockTime);
    return () => clearTimeout(timer);
  }, [isLocked]);
  const hide = useCallback(() => {
    if (!keyboardShown) return;
    setLocked(true);
    editor.current?.blur?.();
    keyboard.dismiss();
  }, [keyboardShown, editor]);
  return { isLocked, hide };
}
