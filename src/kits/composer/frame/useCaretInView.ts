/*
 * Scrolls the page to the caret of the rich editor. Nothing happens for a plain field, or without
 * a selection or its bounds.
 */
import { type RefObject, useRef } from 'react';
import type { ScrollView } from 'react-native';

import { DEVICE_HEIGHT, NAV_HEIGHT } from '@/config/theme/dimensions';

import { RICH_TOOLBAR_HEIGHT } from '../pickers/KeyboardOptionsBar';
import type { TextHandle } from '../types';
import { isEditor } from './textHandle';

/** Keeps the line that is written in sight, above what covers the page from below. */
export function useCaretInView(textInputRef: RefObject<TextHandle | null>, mediaViewHeight: number) {
  const scroller = useRef<ScrollView>(null);
  const showCaret = async () => {
    const editor = textInputRef.current;
    const range = isEditor(editor) ? await editor.getSelection() : null;
    const bounds = range && isEditor(editor) ? await editor.getBounds(range.index) : null;
    if (!bounds) return;
    // If `covered` is 200, a caret that ends at 500 scrolls the page to 300; one at 150 would give
    // -50 and scrolls to 0.
    const covered = NAV_HEIGHT + RICH_TOOLBAR_HEIGHT + mediaViewHeight - DEVICE_HEIGHT / 3;
    scroller.current?.scrollTo({ y: Math.max(0, bounds.bottom - covered), animated: true });
  };
  return { scroller, showCaret: () => void showCaret() };
}
