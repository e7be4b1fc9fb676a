/*
 * Draws the box that sums up a course's ratings: the average as a number and as stars, the total,
 * and one bar for each star value from five down to one. The summary hands the whole record to
 * each row, and the row works out its own share. The record may be partial or absent, so the
 * average and the bars fall back to zero.
 */
import { StyleSheet, Text, View } from 'react-native';

import { parseIntSafe } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { numberText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import type { TutorReviewsRecord } from '@/records/tutor';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';

import { AverageStarRating } from '../../list/AverageStarRating';
import { ProgressTrack } from '../../ProgressTrack';

/**
 * Each field is optional because the caller may have no record yet; the summary then starts from
 * an empty object.
 */
type Rating = Partial<TutorReviewsRecord['data']>;

/**
 * Gives the order of the rows, and its literal type lets a star index `count_by_value`.
 */
const stars = [5, 4, 3, 2, 1] as const;

/** How many have given that many stars. */
function RatingItem({ star, rating }: { star: (typeof stars)[number]; rating: Rating }) {
  const { global, colors } = useTheme();
  // With 8 ratings of which 2 gave five stars, the bar of that row gets 100 * 2 / 8 = 25 percent.
  // A total of 0 gives 0 percent and avoids a division by zero.
  const total = parseIntSafe(rating.rating_count);
  const count = parseIntSafe(rating.count_by_value?.[star]);
  return (
    <View style={styles.row}>
      <Icon fontIconName="star" size={15} tintColor={colors.primaryColor} />
      <Text style={global.textAlt}>{star}</Text>
      <ProgressTrack
        percent={total ? (100 * count) / total : 0}
        height={8}
        color={colors.highlightColor}
        delay={1000}
      />
      <Text style={global.textMeta}>{t('course:rating_item', { count })}</Text>
    </View>
  );
}

/** What members think of a course, in numbers. */
export function RatingSummary({ rating = {}, hasReviews }: { rating?: Rating; hasReviews: boolean }) {
  const { global, colors, calcFontSize } = useTheme();
  // Going through a string lets text and numbers be parsed alike, and `|| 0` replaces NaN. An
  // average of "4.67" is shown as 4.7, a missing one as 0.0.
  const average = Number.parseFloat(String(rating.rating_avg ?? 0)) || 0;
  return (
    <View style={[styles.box, { borderColor: colors.borderColor }, !hasReviews && styles.end]}>
      <Text role="heading" style={[global.title, { fontSize: calcFontSize(22) }]}>
        {decodeHtmlEntities(t('course:review_title'))}
      </Text>
      <View style={styles.average}>
        <View>
          <Text style={[global.title, { fontSize: calcFontSize(50), lineHeight: calcFontSize(60) }]}>
            {numberText(average.toFixed(1))}
          </Text>
          <AverageStarRating
            averageRating={rating.rating_avg || 0}
            iconSize={16}
            fillColor={colors.primaryColor}
            showText
            globalStyles={global}
          />
        </View>
        <Text style={[global.textAlt, styles.total]}>
          {t('course:total_rating', { count: parseIntSafe(rating.rating_count) })}
        </Text>
      </View>
      {stars.map(star => (
        <RatingItem key={star} star={star} rating={rating} />
      ))}
    </View>
  );
}

/**
 * `box` rounds the top corners only. `end` rounds the bottom ones when no review follows, so that
 * box and cards look like one frame.
 */
const styles = StyleSheet.create({
  box: {
    gap: 10,
    marginHorizontal: GUTTER,
    padding: GUTTER,
    borderWidth: StyleSheet.hairlineWidth,
    borderTopStartRadius: 10,
    borderTopEndRadius: 10,
  },
  end: { borderBottomStartRadius: 10, borderBottomEndRadius: 10 },
  average: { flexDirection: 'row', alignItems: 'flex-end', gap: GUTTER },
  total: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
