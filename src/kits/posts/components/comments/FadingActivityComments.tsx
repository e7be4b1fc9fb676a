/*
 * Draws placeholder rows, each with a round picture and two lines of text, after an optional
 * delay. Theme and duration are gathered in one object, so all loaders fade with the same
 * settings.
 */
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { FadingLoader } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

/** Stands for comments that are on their way. */
export function FadingActivityComments({
  count = 1,
  duration = 3000,
  delay,
}: {
  /**
   * With 0 the container is still drawn, but without rows.
   */
  count?: number;
  duration?: number;
  delay?: number; // ms; without one it shows at once
}) {
  const { global, colors } = useTheme();
  // Both hooks have run by here, so returning early doesn't change their order between renders.
  if (!useIsDue(delay)) return null;
  const shared = { global, colors, duration };
  return (
    <View aria-busy style={styles.list}>
      {Array.from({ length: count }, (_row, index) => (
        <View key={index} style={styles.row}>
          <FadingLoader {...shared} type="avatar" size={32} />
          <View style={styles.texts}>
            <FadingLoader {...shared} type="textLine" height={14} width="40%" />
            <FadingLoader {...shared} type="textLine" height={14} width="70%" />
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * `flex` gives the text column a definite width, which its lines of 40% and 70% are measured
 * against.
 */
const styles = StyleSheet.create({
  list: { marginHorizontal: GUTTER, marginTop: GUTTER, gap: GUTTER },
  row: { flexDirection: 'row', gap: 8 },
  texts: { flex: 1, gap: 8 },
});
