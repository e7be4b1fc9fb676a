/*
 * Draws fading shapes where filters and subscriptions will appear, with a row's measures matching
 * those of the real one.
 */
import { StyleSheet, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { RowLine } from '@/ui/lists/RowLine';
import { FadingLoader } from '@/ui/loaders/FadingLoader';

/** In place of the filters, while nobody knows which there are. */
export function FadingSubscriptionFilters() {
  const { global, colors } = useTheme();
  // One element can stand in two places, as React tells them apart by position.
  const pill = (
    <FadingLoader type="image" width={100} height={30} borderRadius={15} global={global} colors={colors} />
  );
  return (
    <View style={styles.filters}>
      {pill}
      {pill}
    </View>
  );
}

/** Subscriptions that are on their way. */
export function FadingSubscriptionItem({ count = 1, type }: { count?: number; type: string }) {
  const { global, colors } = useTheme();
  const look = { global, colors, duration: 3000 };
  // Forums have a nearly square picture and a single line. For others the radius of 20 is half of
  // the width of 40, which makes a circle.
  const isForum = type === 'forum';
  // A `count` of 3 gives rows with keys 0 to 2, and 0 gives none. The index will do as key, since
  // these rows are never reordered.
  return Array.from({ length: count }, (_, at) => (
    <View key={at} style={styles.row}>
      <FadingLoader {...look} type="image" width={40} height={40} borderRadius={isForum ? 4 : 20} />
      <View style={styles.lines}>
        <FadingLoader {...look} width="40%" height={12} />
        {isForum ? null : <FadingLoader {...look} width="80%" height={12} />}
      </View>
      <RowLine inset={54} />
    </View>
  ));
}

const styles = StyleSheet.create({
  filters: { flexDirection: 'row', gap: 5, padding: GUTTER },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    minHeight: 68,
    paddingHorizontal: GUTTER,
  },
  lines: { flex: 1, gap: 6 },
});
