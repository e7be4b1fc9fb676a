import { type RefObject, useRef } from 'react';
import type { ScrollView, View } from 'react-native';

import { focusedField } from '@/platform/keyboard/focusedField';

import { useKeyboard } from '../sharedHooks/useKeyboard';

/**
 * Scrolls a sheet to the end of the field that is written in: when the keyboard has taken half of the sheet, and when
 * the text grows. Who corrects something further up stays there.
 */
export function useFieldInSight(scroll: RefObject<ScrollView | null>, content: RefObject<View | null>) {
  const { keyboardShown } = useKeyboard();
  const seen = useRef({ scrolled: 0, height: 0 });
  const last = useRef({ fieldEnd: 0, height: 0 });

  const follow = () => {
    const field = focusedField();
    const page = content.current;
    if (!keyboardShown || !field || !page) return;
    field.measureLayout(
      page,
      (_x, y, _width, fieldHeight) => {
        const { scrolled, height } = seen.current;
        const fieldEnd = y + fieldHeight;
        const wasInSight = last.current.height !== height || last.current.fieldEnd <= scrolled + height;
        last.current = { fieldEnd, height };
        if (wasInSight && fieldEnd > scrolled + height) scroll.current?.scrollTo({ y: fieldEnd - height });
      },
      () => {}, // the keyboard belongs to a field of the page below
    );
  };
  return {
    follow,
    onScrolled(y: number) {
      seen.current.scrolled = y;
    },
    onSized(height: number) {
      seen.current.height = height;
      follow();
    },
  };
}
