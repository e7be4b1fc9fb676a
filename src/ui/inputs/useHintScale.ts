import { useState } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, type TextStyle } from 'react-native';

import { readingWidth, useWindow } from '@/config/theme/windowSize';

import { wholeLineScale } from '../wholeWords';

const margins = 90; // points: of the box, and of the page that leaves it least
const slimness = 0.93; // of letters that aren't bold

/** How far large letters grow if all of a hint is to be read, which has one line. */
export function useHintSize() {
  const width = useWindow(readingWidth);
  return (hint: string, fontSize = 16, beside = 0) =>
    wholeLineScale(hint, (width - margins - beside) / slimness, fontSize);
}

type Hinted = Pick<
  TextInputProps,
  'placeholder' | 'value' | 'defaultValue' | 'multiline' | 'onChangeText' | 'maxFontSizeMultiplier'
>;

/** For a field that shows its hint while it is empty. */
export function useHintScale(field: Hinted, style: StyleProp<TextStyle>, beside = 0): Partial<Hinted> {
  const { placeholder, value, defaultValue, multiline, onChangeText, maxFontSizeMultiplier } = field;
  const sizeOf = useHintSize();
  const [isWritten, setWritten] = useState(Boolean(defaultValue));
  const showsHint = Boolean(placeholder) && !multiline && !(value ?? isWritten);
  const { fontSize } = StyleSheet.flatten(style) ?? {};
  return {
    maxFontSizeMultiplier: showsHint ? sizeOf(placeholder ?? '', fontSize, beside) : maxFontSizeMultiplier,
    onChangeText(text) {
      setWritten(text !== '');
      onChangeText?.(text);
    },
  };
}
