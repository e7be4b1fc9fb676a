/*
 * Sets its children in a centred, rounded box in the theme's secondary button colour, which grows
 * with its content but is at least 67 wide, however short the price.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

/** The ground on which prices stand. */
export function PriceBox({ children }: { children: ReactNode }) {
  const { colors } = useTheme();
  return <View style={[styles.box, { backgroundColor: colors.secondaryButtonBg }]}>{children}</View>;
}

const styles = StyleSheet.create({
  box: {
    minWidth: 67,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 10,
  },
});
