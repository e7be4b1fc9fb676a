/*
 * Lays its children side by side in a bar with a line on top, and keeps them clear of the lower
 * edge of the screen. The theme gives the colours, the site's settings and the device's insets the
 * space below.
 */
import type { ReactNode } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { showTabBarOnAllScreens } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

interface Props {
  onLayout?(event: LayoutChangeEvent): void;
  children: ReactNode;
}

/** Holds the buttons below a lesson, quiz or assignment. */
export function BottomBar({ onLayout, children }: Props) {
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  // With a tab bar below, 10 is enough. Without it the inset is added: 34 gives 44.
  const hasTabBar = useAppSelector(showTabBarOnAllScreens);
  return (
    <View
      onLayout={onLayout}
      style={[
        styles.bar,
        {
          backgroundColor: colors.bodyBg,
          borderColor: colors.borderColor,
          paddingBottom: hasTabBar ? 10 : insets.bottom + 10,
        },
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: GUTTER,
    paddingTop: GUTTER / 2,
    paddingHorizontal: GUTTER,
    borderTopWidth: 1,
  },
});
