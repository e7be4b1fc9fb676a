/*
 * A controlled multiline field that grows to a quarter of the window's height and then scrolls,
 * and that keeps the text handle in step with its `text` prop.
 */
import { type RefObject, useLayoutEffect } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { useWindowHeight } from '@/config/theme/windowSize';
import { Field } from '@/ui/inputs/Field';

import type { TextHandle } from '../types';
import { replaceText } from './textHandle';

interface Props {
  textInputRef: RefObject<TextHandle | null>;
  placeholder: string;
  text: string;
  onFocus?(): void;
  onChangeText(text: string): void;
}

/** The text of forms that know no formats. The composer reads it when the member sends. */
export function PlainTextField({ textInputRef, placeholder, text, onFocus, onChangeText }: Props) {
  const maxHeight = useWindowHeight() / 4;
  // Refs are attached before layout effects run, so the handle is already there at mounting. Text
  // that the parent sets without any typing reaches it this way too.
  useLayoutEffect(() => replaceText(textInputRef.current, text), [textInputRef, text]);
  return (
    <Field
      isPlain
      ref={textInputRef as RefObject<(TextInput & { text?: string }) | null>}
      multiline
      autoFocus
      onFocus={onFocus}
      value={text}
      onChangeText={onChangeText}
      placeholder={placeholder}
      style={[styles.input, { maxHeight }]}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 80,
    textAlignVertical: 'top',
  },
});
