/*
 * Draws placeholder bars from a table of sizes: the outer list gives the rows, the inner ones
 * their bars, and one container runs the moving gradient over them all. The bars are hidden from
 * screen readers.
 */
import type { DimensionValue } from 'react-native';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Gradient } from '@/ui/loaders/ContentPlaceholder';
import { Placeholder, PlaceholderContainer } from '@/ui/loaders/Placeholder';

/**
 * A width may be a number or a share such as '40%'; the height is a plain number.
 */
type Bar = readonly [width: DimensionValue, height: number];
export type BarRows = readonly (readonly Bar[])[];

/** Shimmering bars in rows, for what is on its way. */
export function Bars({ rows, color }: { rows: BarRows; color?: string }) {
  // Without a color of its own the gradient is based on the theme's text color.
  const { global, colors } = useTheme();
  return (
    <PlaceholderContainer
      animatedComponent={<Gradient base={color ?? colors.textColor} />}
      duration={1000}
      delay={500}
      style={styles.rows}
    >
      {rows.map((bars, row) => (
        <View key={row} aria-hidden style={styles.row}>
          {bars.map(([width, height], at) => (
            <Placeholder key={at} style={[global.placeDarkTin, styles.bar, { width, height }]} />
          ))}
        </View>
      ))}
    </PlaceholderContainer>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  bar: { borderRadius: 4 },
});
