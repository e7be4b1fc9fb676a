/*
 * Frames a group of samples: a title that screen readers announce as a heading, then the children,
 * with the container's gap keeping 16 between neighbours so the samples need no margins.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTheme } from '@/store/useTheme';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  const { global } = useTheme();
  return (
    <View style={styles.section}>
      <Text role="heading" style={global.formLabel}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 16 } });
