import { useEffect, useState } from 'react';

import { keyboard } from '@/platform/keyboard';

import type { EditorHandle } from './types';

/** For a press on the place of a page that isn't there yet: writing begins with it, and no letter is lost. */
export function useEarlyPress(editor: EditorHandle) {
  const [isPressed, setPressed] = useState(false);
  useEffect(() => {
    if (!isPressed) return undefined;
    const takeKeys = keyboard.catchKeys();
    const handOver = () => {
      const letters = takeKeys();
      if (letters) editor.insertText(0, letters);
    };
    editor.on('focus', handOver);
    editor.focus();
    return () => {
      editor.off('focus', handOver);
      takeKeys();
    };
  }, [isPressed, editor]);
  return () => setPressed(true);
}
