import type { RefObject } from 'react';
import { StyleSheet, type TextInput } from 'react-native';

import { DEVICE_HEIGHT } from '@/config/theme/dimensions';
import { Field } from '@/ui/inputs/Field';

import type { TextHandle } from '../types';
import { replaceText } from './textHandle';

interface Props {
  textInputRef: RefObject<TextHandle | null>;
  placeholder: string;
  onFocus?(): void;
  onChangeText?(text: string): void;
}

/** The text of forms that know no formats. The composer reads it when the member sends. */
export function PlainTextField({ textInputRef, placeholder, onFocus, onChangeText }: Props) {
  return (
    <Field
      isPlain
      ref={textInputRef as RefObject<(TextInput & { text?: string }) | null>}
      multiline
      autoFocus
      onFocus={onFocus}
      onChangeText={text => {
        replaceText(textInputRef.current, text);
        onChangeText?.(text);
      }}
      placeholder={placeholder}
      style={styles.input}
    />
  );
}

const styles = StyleSheet.create({
  input: {
    minHeight: 80,
    maxHeight: DEVICE_HEIGHT / 4,
    textAlignVertical: 'top',
  },
});
