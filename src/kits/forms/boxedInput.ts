import { StyleSheet } from 'react-native';

import type { FormTheme } from './formThemes';

/** What every field of a form stands in, whatever it asks for. */
export const formBox = ({
  backgroundColor,
  borderColor,
}: Pick<FormTheme, 'backgroundColor' | 'borderColor'>) =>
  ({
    minHeight: 50,
    borderWidth: 1,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor,
    borderColor,
  }) as const;

/** Looks of a text field that stands in a box of its own, its name above or inside. */
export const boxedInput = (theme: FormTheme, calcFontSize: (size: number) => number) => ({
  disableLabelAnimation: true,
  autoCorrect: false,
  autoCapitalize: 'none' as const,
  placeholderTextColor: theme.placeholderColor,
  eyeTintColor: theme.textColor,
  inputWrapStyle: [formBox(theme), styles.box],
  style: [styles.text, { color: theme.textColor, fontSize: calcFontSize(16) }],
});

const styles = StyleSheet.create({
  box: { height: 'auto' },
  text: { height: 'auto', minHeight: 48, paddingTop: 0, paddingBottom: 0, paddingStart: 14 },
});
