/*
 * Shows the price of a course beside a button that calls onBuyPress. On mount it requests the
 * store products of the course unless a complete list is already there or on its way, then draws
 * from the pairs that useCourseProductPairs returns. A full course keeps the button, disabled and
 * with the text from its status, but loses the price. The export is the wrapped component, so all
 * of this runs just where the in-app purchases feature is on.
 */
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { loadProductsOfCourse } from '@/kits/purchases/data/purchaseActions';
import {
  selectCourseIsPurchasing,
  selectLoadingProductsOfCourse,
} from '@/kits/purchases/data/purchaseSelectors';
import { useCourseProductPairs } from '@/kits/purchases/data/useProductPairs';
import { getProductLowestPrice } from '@/kits/purchases/pricing/lowestPrice';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { CourseRecord } from '@/records/learndash';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { iapTestModeEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

import { CourseActionButton } from '../../CourseActionButton';
import { purchasesAreDisabledHOC } from './purchasesAreDisabledHOC';
import { isCourseFull } from './seats';

interface Props {
  course: CourseRecord;
  onBuyPress(): void;
}

/** A free product has the key of a word for its price. */
const priceOf = (price: string | undefined) => (price === 'free' ? t('inAppPurchases:free') : price);

function StoreProducts({ course, onBuyPress }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const testMode = useAppSelector(iapTestModeEnabled);
  const areProductsLoading = useAppSelector(selectLoadingProductsOfCourse(course));
  const isPurchasing = useAppSelector(selectCourseIsPurchasing(course));
  const pairs = useCourseProductPairs(course);
  const isListed = pairs !== undefined && pairs.length > 0;
  // One pair whose first entry is of type 'dummy' makes the list incomplete: with a real and a
  // dummy pair isListed is true, isComplete is false, and the mount effect still loads. The
  // isListed check is needed because every() is true for an empty array.
  const isComplete = isListed && pairs.every(([entry]) => entry.type !== 'dummy');
  const load = useEffectEvent(() => {
    if (!isComplete && !areProductsLoading) dispatch(loadProductsOfCourse(course));
  });
  // Runs once per mount. Loading ends by changing areProductsLoading, so listing that flag as a
  // dependency could start a request again after each one that leaves the list incomplete.
  useEffect(() => load(), []);

  // The spinner is for a first load; pairs that are already listed stay on screen while others are
  // loading.
  if (areProductsLoading && !isListed)
    return <ActivityIndicator size="small" color={colors.textIconColor} style={styles.waiting} />;
  if (!pairs) return null;
  const status = fromPhp(course.course_status);
  const hasNoSeats = isCourseFull(status);
  // Test mode puts a fixed label in place of any price, the free one included.
  const price = testMode ? t('inAppPurchases:priceLabel') : priceOf(getProductLowestPrice(pairs));
  return (
    <View style={styles.row}>
      {price && !hasNoSeats ? (
        <Text numberOfLines={1} style={[global.courseFooterPriceText, styles.price]}>
          {price}
        </Text>
      ) : null}
      <CourseActionButton
        title={hasNoSeats ? (status.btn_text ?? '') : t('course:buyNow')}
        disabled={hasNoSeats}
        loading={isPurchasing}
        onPress={onBuyPress}
      />
    </View>
  );
}

/** What a course costs, and the button that opens its products. */
export const StoreProductsDropDownConnectCourse = purchasesAreDisabledHOC(StoreProducts);

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  price: { flex: 1 },
  waiting: { flex: 1, minHeight: 44 },
});
