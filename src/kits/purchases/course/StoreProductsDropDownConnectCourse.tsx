/*
 * Shows the lowest price of a course beside the button that leads to its products. Mounting it
 * starts the loading of the products; the store then supplies the loading state and the pairs,
 * from which the price is taken. The button itself buys nothing: it calls onBuyPress and leaves
 * the rest to the parent. What is exported is the component wrapped in purchasesAreDisabledHOC.
 */
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { CourseActionButton } from '@/kits/courses/CourseActionButton';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { iapTestModeEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

import type { SoldCourse } from '../data/courses';
import { loadProductsOfCourse } from '../data/purchaseActions';
import { selectCourseIsPurchasing, selectLoadingProductsOfCourse } from '../data/purchaseSelectors';
import { useCourseProductPairs } from '../data/useProductPairs';
import { getProductLowestPrice } from '../pricing/lowestPrice';
import { purchasesAreDisabledHOC } from './purchasesAreDisabledHOC';

interface Props {
  course: SoldCourse;
  onBuyPress(): void;
}

type Status = { is_seats_available?: unknown; btn_text?: string } | null | undefined;

/** A free product has the key of a word for its price. */
const priceOf = (price: string | undefined) => (price === 'free' ? t('inAppPurchases:free') : price);

/** A course that says nothing of its seats has some. */
export function seatsOf(course: SoldCourse): { isFull: boolean; title: string } {
  const status = course.course_status as Status;
  // Full means that the key is there and its value falsy. A status of { is_seats_available: false,
  // btn_text: 'Closed' } gives a full course titled "Closed"; null or {} gives one that can be
  // bought.
  const isFull = Boolean(status) && 'is_seats_available' in (status ?? {}) && !status?.is_seats_available;
  return { isFull, title: isFull ? (status?.btn_text ?? '') : t('course:buyNow') };
}

function StoreProducts({ course, onBuyPress }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const testMode = useAppSelector(iapTestModeEnabled);
  const areProductsLoading = useAppSelector(selectLoadingProductsOfCourse(course));
  const isPurchasing = useAppSelector(selectCourseIsPurchasing(course));
  const pairs = useCourseProductPairs(course);
  // The effect event lets the effect run once per mount with an empty list and still read the
  // current course and dispatch.
  const load = useEffectEvent(() => void dispatch(loadProductsOfCourse(course)));
  useEffect(() => load(), []);

  // Comes before the pairs are looked at, so loading again replaces price and button with the
  // spinner even if products are known.
  if (areProductsLoading) return <ActivityIndicator size="small" color={colors.textIconColor} />;
  // Only missing pairs hide everything; an empty list passes and still gets its button.
  if (!pairs) return null;
  const { isFull, title } = seatsOf(course);
  // In test mode a general label stands in for the price, whatever the products cost.
  const price = testMode ? t('inAppPurchases:priceLabel') : priceOf(getProductLowestPrice(pairs));
  return (
    <View style={styles.row}>
      {price && !isFull ? (
        <Text numberOfLines={1} style={[global.courseFooterPriceText, styles.price]}>
          {price}
        </Text>
      ) : null}
      <CourseActionButton title={title} disabled={isFull} loading={isPurchasing} onPress={onBuyPress} />
    </View>
  );
}

/** What a course costs, and the button that opens its products. */
export const StoreProductsDropDownConnectCourse = purchasesAreDisabledHOC(StoreProducts);

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  price: { flex: 1 },
});
