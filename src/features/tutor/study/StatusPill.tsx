/*
 * Draws a short label in a bordered pill whose text, border and ground derive from a single
 * colour. That colour is first adapted to the theme by onPagesAndTint, and only the adapted one is
 * shaded for the ground.
 */
import { StyleSheet, Text, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { onPagesAndTint } from '@/config/theme/palette';
import { useTheme } from '@/store/useTheme';

interface Props {
  label: string;
  color: string;
  fontSize?: number;
}

/** How something went, in its colour. */
export function StatusPill({ label, color: given, fontSize = 12 }: Props) {
  const { global, colors } = useTheme();
  const color = onPagesAndTint(given, tint, colors);
  return (
    <View style={styles.row}>
      <View style={[styles.pill, { borderColor: color, backgroundColor: shadeColor(color, tint) }]}>
        <Text style={[global.textAlt, { color, fontSize }]}>{label}</Text>
      </View>
    </View>
  );
}

/**
 * Both colour calls must use this same value, or the text would be fitted to another ground.
 */
const tint = 0.2;

const styles = StyleSheet.create({
  row: { flexDirection: 'row' }, // as wide as its word
  pill: {
    minHeight: 24,
    justifyContent: 'center',
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 50,
  },
});
