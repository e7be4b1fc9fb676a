/*
 * Turns the lists of earned badges into chips. Points and each kind of achievements get a wrapping
 * row of their own, while Ranks returns bare chips that the parent's row lays out. Kinds in which
 * nothing is earned are skipped.
 */
import { StyleSheet, View } from 'react-native';

import { useTheme } from '@/store/useTheme';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';

import { Chip } from './Chip';
import { chipText } from './pointTexts';

interface Props<T> {
  data: T;
}

export const Points = ({ data }: Props<GamipressBadgeData['points']>) =>
  data.length > 0 ? (
    <View style={styles.row}>
      {data.map((points, at) => (
        <Chip key={at} picture={points.image} text={chipText(points)} />
      ))}
    </View>
  ) : null;

/** One for each kind of ranks in which the member has reached one. */
export function Ranks({ data, onPress }: Props<GamipressBadgeData['ranks']> & { onPress?(): void }) {
  const { highlightColor } = useTheme().colors;
  // The rank's own picture comes first, then that of its kind; || also passes over an empty
  // address.
  return data.map(({ rank, image }, at) =>
    rank ? (
      <Chip
        key={at}
        picture={rank.thumbnail_url || image}
        text={rank.title}
        color={highlightColor}
        onPress={onPress}
      />
    ) : null,
  );
}

export function Achievements({ data }: Props<GamipressBadgeData['achievements']>) {
  const { highlightColor } = useTheme().colors;
  // The chips get no onPress, so they stay plain and a touchable around them receives the press. A
  // kind without a list counts as empty.
  return data.map(({ achievement = [], image }, kind) =>
    achievement.length > 0 ? (
      <View key={kind} style={styles.row}>
        {achievement.map(({ title, thumbnail_url }, at) => (
          <Chip key={at} picture={thumbnail_url || image} text={title} color={highlightColor} />
        ))}
      </View>
    ) : null,
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
