import { ScrollView } from 'react-native';

import type { ScrollAboveKeyboardProps } from './types';

/** The browser keeps the focused field in sight by itself. */
export const ScrollAboveKeyboard = ({ distance: _distance, ...props }: ScrollAboveKeyboardProps) => (
  <ScrollView {...props} />
);
