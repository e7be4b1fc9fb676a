/*
 * Lays out a bar in which the part before the chips keeps its place while the children scroll
 * sideways next to it, with a line below.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { GradientScrollView } from '../lists/GradientScrollView';

/** Chips above a list, in a row that scrolls; what stands before them doesn't. */
export function ChipBar({ before, children }: { before?: ReactNode; children: ReactNode }) {
  const { global, colors } = useTheme();
  // With 'handled', a chip gets its press at the first tap even while the keyboard is open.
  return (
    <View style={[global.iosFilterWrap, { backgroundColor: colors.bodyFrontBg }]}>
      <View style={[global.iosFilterWrapInner, styles.row]}>
        {before}
        <GradientScrollView
          color={colors.bodyFrontBg}
          scrollViewProps={{
            horizontal: true,
            keyboardShouldPersistTaps: 'handled',
            contentContainerStyle: styles.row,
          }}
        >
          {children}
        </GradientScrollView>
      </View>
      <View style={global.iosFilterBottomBorder} />
    </View>
  );
}

/**
 * Used twice: the outer row centres the fixed part against the chips, the scrolled content centres
 * the chips among themselves.
 */
const styles = StyleSheet.create({ row: { alignItems: 'center' } });
