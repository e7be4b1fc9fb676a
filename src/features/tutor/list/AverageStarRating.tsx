/*
 * Draws a rating as five stars, with the number and the count of ratings beside them if asked. It
 * holds no state: a press reports the star through `onChange`, and the row changes when the parent
 * passes a new `averageRating`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { parseIntSafe } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { numberText } from '@/config/languages/wording';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  averageRating?: number | string;
  iconSize?: number;
  fillColor?: string; // of the outlines, and of all without the other one
  unFillColor?: string; // of the solid stars
  showText?: boolean;
  showCount?: boolean;
  count?: number;
  editable?: boolean;
  onChange?(stars: number): void;
  globalStyles: GlobalStyles;
}

const stars = [1, 2, 3, 4, 5];

/** Up to five stars, to read or to set. */
export function AverageStarRating(props: Props) {
  const { averageRating = 0, iconSize = 12, fillColor, unFillColor, count = 0, editable = false } = props;
  const { showText, showCount, onChange, globalStyles } = props;
  const { calcFontSize } = useTheme();
  // The rating may come as text; what can't be parsed becomes 0 instead of NaN.
  const rating = Number.parseFloat(String(averageRating)) || 0;
  const solid = parseIntSafe(rating);
  // One decimal, so 4.666 is written as 4.7.
  const written = numberText(rating.toFixed(1));
  const spoken = t('course:ratingValue', { rating: written });
  // With `solid` at 4, stars 1 to 4 are filled and star 5 stays an outline.
  const row = stars.map(star => {
    const isSolid = star <= solid;
    const drawn = (
      <Icon
        fontIconName="star"
        weight={isSolid ? 300 : undefined}
        fontIconVariant={isSolid ? 'filled' : undefined}
        size={iconSize}
        tintColor={isSolid ? (unFillColor ?? fillColor) : fillColor}
      />
    );
    // To set a rating, each star is a radio button. Several stars can be filled, but just the one
    // equal to `solid` is checked, and none at 0. To read it, the stars are plain views and the
    // row speaks as one image.
    return editable ? (
      <Pressable
        key={star}
        role="radio"
        aria-checked={star === solid}
        aria-label={t('course:stars', { count: star })}
        onPress={() => onChange?.(star)}
        style={styles.target}
      >
        {drawn}
      </Pressable>
    ) : (
      <View key={star}>{drawn}</View>
    );
  });
  // The conditions end in `null` because a bare 0 from `&&` would be rendered outside a `Text`,
  // which React Native doesn't allow.
  return (
    <View style={styles.row}>
      {editable ? (
        <View role="radiogroup" style={styles.row}>
          {row}
        </View>
      ) : (
        <View role="img" aria-label={spoken} style={styles.row}>
          {row}
        </View>
      )}
      {showText && averageRating ? (
        <Text style={[globalStyles.textMeta, styles.beside, { fontSize: calcFontSize(15) }]}>{written}</Text>
      ) : null}
      {showCount && count ? (
        <Text style={[globalStyles.textMeta, styles.beside, { fontSize: calcFontSize(14) }]}>
          ({t('course:ratings', { count })})
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The target gives a star 44 points to press, however small its icon is.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  target: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  beside: { marginStart: 4 },
});
