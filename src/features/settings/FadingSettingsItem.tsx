/*
 * Draws `count` placeholder rows in the same container style that real settings rows use. Each row
 * pairs an avatar shape with a bar of 40% width.
 */
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

/** Rows of settings that are on their way. */
export function FadingSettingsItem({ count = 1 }: { count?: number }) {
  const { global, colors } = useTheme();
  const look = { global, colors, duration: 3000 };
  // Each row except the last gets a bottom border: with `count` 3, rows 0 and 1 have it and row 2
  // does not.
  return (
    <View style={global.tabLinksContainer}>
      {Array.from({ length: count }, (_, at) => (
        <View key={at} style={[styles.row, at < count - 1 && global.bottomBorder]}>
          <FadingLoader {...look} type="avatar" size={40} />
          <FadingLoader {...look} width="40%" />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 60, paddingHorizontal: 14 },
});
