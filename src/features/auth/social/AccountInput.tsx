/*
 * Gives AppInput the colours of the account pages and turns off correction and automatic capitals.
 * The caller's props are spread last, so a page can override these defaults; a `style` passed in
 * replaces the default one whole, text colour and size included.
 */
import type { TextInput } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppInput, type AppInputProps } from '@/ui/inputs/AppInput';

import { useAccountLook } from './useAccountLook';

type Props = Omit<AppInputProps, 'getInputRef'> & { getInputRef?(input: TextInput | null): void };

/** A field on the pages for accounts from elsewhere. */
export function AccountInput(props: Props) {
  const { calcFontSize } = useTheme();
  const { inputs } = useAccountLook();
  return (
    <AppInput
      autoCapitalize="none"
      autoCorrect={false}
      bodyColor="transparent"
      calcFontSize={calcFontSize}
      placeholderTextColor={inputs.placeholderColor}
      focusColor={inputs.focusColor}
      blurColor={inputs.borderColor}
      tintColor={inputs.iconColor}
      style={{ color: inputs.textColor, fontSize: calcFontSize(16) }}
      {...props}
    />
  );
}
