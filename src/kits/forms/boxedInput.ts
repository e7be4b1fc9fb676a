import { StyleSheet } from 'react-native';

import type { FormTheme } from './formThemes';

/** Looks of a text field that stands in a box of its own, its name above or inside. */
export const boxedInput = (theme: FormTheme, calcFontSize: (size: number) => number) => ({
  disableLabelAnimation: true,
  autoCorrect: false,
  autoCapitalize: 'none' as const,
  placeholderTextColor: theme.placeholderColor,
  eyeTintColor: theme.textColor,
  inputWrapStyle: [styles.box, { backgroundColor: theme.backgroundColor }],
  style: [styles.text, { color: theme.textColor, fontSize: calcFontSize(16) }],
});

const styles = StyleSheet.create({
  box: { height: 'auto', minHeight: 50, borderRadius: 10, borderBottomWidth: 0, overflow: 'hidden' },
  text: { height: 'auto', minHeight: 50, paddingTop: 0, paddingBottom: 0, paddingStart: 14 },
});
