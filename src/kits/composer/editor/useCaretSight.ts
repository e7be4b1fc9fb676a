import { type RefObject, useContext, useEffect } from 'react';
import type { View } from 'react-native';

import { windowSize } from '@/config/theme/windowSize';
import { keyboard } from '@/platform/keyboard';
import { CaretSight } from '@/ui/caretSight';

import type { EditorHandle } from './types';

/** Points high: such a field stands above the keyboard as a whole, on phones that leave the room. */
const smallField = () => (windowSize().height > 600 ? 200 : 0);

/** Phones keep their own fields above the keyboard, but know no caret in a page. */
export function useCaretSight(editor: EditorHandle, frame: RefObject<View | null>) {
  const show = useContext(CaretSight);
  useEffect(() => {
    if (!show) return undefined;
    const follow = async () => {
      const range = await editor.getSelection();
      const bounds = range && (await editor.getBounds(range.index + range.length));
      if (!bounds) return;
      frame.current?.measureInWindow((_x, y, _width, height) =>
        show(y + (height <= smallField() ? height : Math.min(bounds.bottom, height))),
      );
    };
    const run = () => void follow();
    editor.on('html-change', run);
    editor.on('dimensions-change', run); // a new line has its room only now
    editor.on('selection-change', run);
    const stop = keyboard.on('didShow', run); // only now there is room to scroll
    return () => {
      editor.off('html-change', run);
      editor.off('dimensions-change', run);
      editor.off('selection-change', run);
      stop();
    };
  }, [show, editor, frame]);
}
