import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { ScrollAboveKeyboard } from '@/platform/keyboard/ScrollAboveKeyboard';

import { CaretSight } from './caretSight';
import { useKeyboard } from './sharedHooks/useKeyboard';
import { useLatest } from './sharedHooks/useLatest';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  extraScrollHeight?: number; // points that stay free between the focused field and the keyboard
  fieldDistance?: number; // the same for the phone's own fields, where they differ from texts written in a page
}

const toolsBelow = 60; // points: an editor's formats stand below its text

/** For forms: the field that is written in stays in sight, and buttons take a press while the keyboard is up. */
export function KeyboardAwareScrollView(props: Props) {
  const {
    ref,
    extraScrollHeight = 0,
    fieldDistance = extraScrollHeight,
    children,
    onScroll,
    ...rest
  } = props;
  const scroll = useRef<ScrollView>(null);
  useImperativeHandle(ref, () => scroll.current as ScrollView, []);
  const scrolled = useRef(0);
  const keyboard = useLatest(useKeyboard());
  const free = useLatest(Math.max(toolsBelow, extraScrollHeight));
  const lastLine = useRef<number>(undefined); // its end in the page
  const [show] = useState(() => (lineEnd: number) => {
    lastLine.current = lineEnd + scrolled.current;
    const { keyboardShown, coordinates } = keyboard.current;
    const covered = lineEnd + free.current - coordinates.end.screenY;
    if (keyboardShown && covered > 0) scroll.current?.scrollTo({ y: scrolled.current + covered });
  });
  useEffect(() => {
    if (lastLine.current !== undefined) show(lastLine.current - scrolled.current);
  }, [show, extraScrollHeight]);
  return (
    <CaretSight value={show}>
      <ScrollAboveKeyboard
        keyboardShouldPersistTaps="handled"
        distance={Math.max(GUTTER / 2, fieldDistance)}
        {...rest}
        ref={scroll}
        onScroll={event => {
          scrolled.current = event.nativeEvent.contentOffset.y;
          onScroll?.(event);
        }}
      >
        {children}
      </ScrollAboveKeyboard>
    </CaretSight>
  );
}
