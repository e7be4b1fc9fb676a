import type { Ref } from 'react';
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewRef } from 'react-native-keyboard-controller';

import type { ScrollAboveKeyboardProps } from './types';

/** Keeps the focused field above the keyboard. */
export const ScrollAboveKeyboard = ({ ref, distance, ...props }: ScrollAboveKeyboardProps) => (
  <KeyboardAwareScrollView ref={ref as Ref<KeyboardAwareScrollViewRef>} bottomOffset={distance} {...props} />
);
