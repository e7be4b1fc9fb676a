import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

interface Props {
  inset?: number; // width of the picture and the gap beside it
  below?: number; // points: for rows with room between them
}

/** The line between rows as wide as the screen: from where their texts begin to its edge. */
export function RowLine({ inset = 0, below = 0 }: Props) {
  const { colors } = useTheme();
  return (
    <View
      style={[styles.line, { start: GUTTER + inset, bottom: -below, backgroundColor: colors.borderColor }]}
    />
  );
}

const styles = StyleSheet.create({
  line: { position: 'absolute', end: 0, height: StyleSheet.hairlineWidth, pointerEvents: 'none' },
});
