/*
 * Spacing and person row styles, exported so that several tabs can share them.
 */
import { StyleSheet } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';

export const tabStyles = StyleSheet.create({
  page: { paddingTop: GUTTER },
  person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  names: { flex: 1 },
});
