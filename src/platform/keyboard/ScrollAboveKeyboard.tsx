import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';

import type { ScrollAboveKeyboardProps } from './types';

/** Keeps the focused field above the keyboard. */
export const ScrollAboveKeyboard = ({ distance, ...props }: ScrollAboveKeyboardProps) => (
  <KeyboardAwareScrollView bottomOffset={distance} {...props} />
);
