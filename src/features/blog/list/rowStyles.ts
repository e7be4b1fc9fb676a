import { StyleSheet } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';

export const rowMargin = 16; // points above each post
export const rowGap = 14; // between picture and texts

/** A post's picture with its texts beside it, and the placeholder in the same shape. */
export const rowStyles = StyleSheet.create({
  row: { flexDirection: 'row', gap: rowGap, marginTop: rowMargin, paddingHorizontal: GUTTER },
  texts: { flex: 1, minHeight: 100 },
});
