/*
 * Builds the styles of forms from a palette, an icon colour and a branding's body font. Nothing is
 * remembered here, so every call makes a new record, while the plain font styles in it are the
 * setter's shared ones.
 */
import { StyleSheet } from 'react-native';

import { shadeColor } from '@/common/colors';

import type { FontSetter } from './fontSetter';
import type { Palette } from './palette';

/**
 * The thinnest line that the screen can show; it depends on the pixel density.
 */
const hairline = StyleSheet.hairlineWidth;

/** Forms of discussions, replies and reports. */
export function createFormStyles(colors: Palette, textIconColor: string, { setBodyFont }: FontSetter) {
  const { borderColor, descLightTextColor, secondaryButtonBg, secondaryButtonColor, primaryColor } = colors;
  // One object serves several entries below, so a change here moves all their lines, and nobody
  // may alter it in place.
  const line = { borderBottomWidth: hairline, borderBottomColor: borderColor };
  // Without the const, the values would widen to string, which React Native's style types refuse.
  const row = { flexDirection: 'row', alignItems: 'center' } as const;
  // Where a text needs a margin as well, the font style is spread into a new object, as the
  // setter's own record is shared. Sides are start and end, so they swap in layouts that run from
  // right to left. An entry with a borderBottomWidth of 0 takes a line away only when it comes
  // after that line in a list of styles.
  return {
    selectField: row,
    label: { marginEnd: 10 },
    selectIcon: { width: 17, height: 17, marginEnd: 15 },
    forumIcon: { width: 17, height: 16, marginEnd: 15 },
    spreadInput: { marginBottom: 0, borderBottomWidth: 0 },
    formInputWrap: line,
    noPadding: { paddingHorizontal: 0 },
    fieldsGroup: {
      flexShrink: 1,
      flexGrow: 0,
      backgroundColor: shadeColor('#EDEEF2', 0.32),
      paddingHorizontal: 16,
    },
    tagsContainer: {
      minHeight: 24,
      backgroundColor: secondaryButtonBg,
      paddingHorizontal: 8,
      borderRadius: 20,
    },
    tags: { width: 16, height: 16, marginEnd: 10 },
    input: { ...row, ...line, height: 45 },
    border: line,
    tagsInput: {
      alignItems: 'flex-start',
      justifyContent: 'flex-start',
      paddingTop: 3,
      paddingBottom: 0,
      height: 'auto',
    },
    checkInput: { justifyContent: 'space-between', borderBottomWidth: 0, height: 60 },
    icon: { tintColor: textIconColor },
    iconButton: { width: 22, height: 22, marginEnd: 10 },
    preview: {
      width: 30,
      height: 30,
      marginStart: 15,
      alignItems: 'center',
      justifyContent: 'center',
      resizeMode: 'contain',
    },
    checkLabel: setBodyFont({ size: 15, color: descLightTextColor }),
    footerButton: { height: 47, backgroundColor: secondaryButtonBg },
    footerButtonFixed: { position: 'absolute', start: 0, bottom: 0, width: '100%' },
    buttonText: setBodyFont({ size: 16, color: secondaryButtonColor }),
    pickerLabel: { ...setBodyFont({ size: 17, color: descLightTextColor }), marginEnd: 10 },
    picker: setBodyFont({ size: 15, color: primaryColor }),
    selectorLabel: { ...setBodyFont({ size: 13, color: descLightTextColor }), marginBottom: 8 },
    advancedSelector: { ...line, paddingTop: 18, paddingBottom: 20 },
    mergeWarning: setBodyFont({ size: 13, color: descLightTextColor }),
    mergeWarningIcon: { width: 15, height: 15, marginEnd: 6 },
  } as const;
}
