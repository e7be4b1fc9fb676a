import type { Ref } from 'react';
import type { ScrollView, ScrollViewProps } from 'react-native';

import { ScrollAboveKeyboard } from '@/platform/keyboard/ScrollAboveKeyboard';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  extraScrollHeight?: number; // points that stay free between the focused field and the keyboard
}

/** For forms: the field that is written in stays in sight, and buttons take a press while the keyboard is up. */
export const KeyboardAwareScrollView = ({ extraScrollHeight, ...props }: Props) => (
  <ScrollAboveKeyboard keyboardShouldPersistTaps="handled" distance={extraScrollHeight} {...props} />
);
