/*
 * Lays its children out in a horizontal scroller without a visible scroll bar.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { wStyles } from './cardGeometry';

/** A row that scrolls sideways, from edge to edge. */
export const WidgetStrip = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    directionalLockEnabled
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={styles.strip}
  >
    {children}
  </ScrollView>
);

/**
 * The padding belongs to the content, so it scrolls away and cards can reach the window's edge.
 */
const styles = StyleSheet.create({ strip: { paddingHorizontal: wStyles.container } });
