/*
 * Frames its children under a heading, in the colours of the theme.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

export function Card({ title, children }: { title: string; children: ReactNode }) {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}>
      <Text role="heading" style={global.formLabel}>
        {title}
      </Text>
      {children}
    </View>
  );
}

/**
 * Along the parent's main axis a card starts at 320 and grows into the space left over, shared
 * evenly with its neighbours.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, flexBasis: 320, padding: 16, gap: 8, borderWidth: 1, borderRadius: 14 },
});
