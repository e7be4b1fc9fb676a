import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';

import { Chip } from './Chip';
import { chipText } from './pointTexts';

interface Props<T> {
  data: T;
  containerStyle?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
}

export const Points = ({ data, containerStyle, itemStyle }: Props<GamipressBadgeData['points']>) =>
  data.length > 0 ? (
    <View style={[styles.row, containerStyle]}>
      {data.map((points, at) => (
        <Chip key={at} picture={points.image} text={chipText(points)} style={itemStyle} />
      ))}
    </View>
  ) : null;

/** One for each kind of ranks in which the member has reached one. */
export function Ranks({ data, containerStyle, itemStyle }: Props<GamipressBadgeData['ranks']>) {
  const { highlightColor } = useTheme().colors;
  if (data.length === 0) return null;
  return (
    <View style={[styles.row, containerStyle]}>
      {data.map(({ rank, image }, at) =>
        rank ? (
          <Chip
            key={at}
            picture={rank.thumbnail_url || image}
            text={rank.title}
            color={highlightColor}
            style={itemStyle}
          />
        ) : null,
      )}
    </View>
  );
}

export function Achievements({ data, containerStyle, itemStyle }: Props<GamipressBadgeData['achievements']>) {
  const { highlightColor } = useTheme().colors;
  return data.map(({ achievement = [], image }, kind) =>
    achievement.length > 0 ? (
      <View key={kind} style={[styles.row, containerStyle]}>
        {achievement.map(({ title, thumbnail_url }, at) => (
          <Chip
            key={at}
            picture={thumbnail_url || image}
            text={title}
            color={highlightColor}
            style={itemStyle}
          />
        ))}
      </View>
    ) : null,
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } });
