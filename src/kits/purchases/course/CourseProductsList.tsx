/*
 * Lists the products that open a course, or says why there are none: still loading, failed, or
 * nothing to sell. It takes the pairs from its parent and reads the state of loading from the
 * store; a tap goes back up through onSelect, and nothing is bought here. The finished view is
 * handed to HookComponent together with the data behind it, for a component that customers' code
 * may have registered.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';

import type { SoldCourse } from '../data/courses';
import type { ProductPair } from '../data/products';
import { loadProductsOfCourse } from '../data/purchaseActions';
import {
  getProductsLoadingError,
  selectCourseIsPurchasing,
  selectLoadingProductsOfCourse,
} from '../data/purchaseSelectors';
import { ProductItem } from '../list/ProductItem';

interface Props {
  course: SoldCourse;
  pairs: readonly ProductPair[];
  onSelect(pair: ProductPair): void;
}

const icon = { fontIconName: 'shopping-bag', weight: 400 };

/** The ways into a course. */
export function CourseProductsList({ course, pairs, onSelect }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const isLoading = useAppSelector(selectLoadingProductsOfCourse(course));
  const error = useAppSelector(getProductsLoadingError());
  const isPurchasing = useAppSelector(selectCourseIsPurchasing(course));
  // Serves both the retry button after a failure and a customer's component, so both load in the
  // same way.
  const refresh = () => void dispatch(loadProductsOfCourse(course));

  const { ProductsListComponent: Custom } = getExternalCodeSetup().inappProductsHooksApi;
  // The order of the cases matters: products that are there win over loading and errors, so a list
  // on the screen doesn't give way to a spinner or a failure while it is loaded again.
  const own = () => {
    if (pairs.length > 0)
      return (
        <View style={styles.list}>
          {pairs.map(pair => (
            <ProductItem key={pair[1].product_id} item={pair} onSelect={onSelect} />
          ))}
        </View>
      );
    if (isLoading) return <ActivityIndicator color={colors.textIconColor} style={styles.waiting} />;
    // Offline, an error isn't shown as a failure to retry; it falls through to the empty list,
    // which is told about the connection.
    if (error && online) return <ListFailure t={t} onRetry={refresh} />;
    return <EmptyList global={global} online={online} emptyText={{ icon, title: t('empty:products') }} />;
  };
  return (
    <HookComponent
      Custom={Custom}
      own={own()}
      t={t}
      global={global}
      colors={colors}
      course={course}
      storeProductPairs={pairs}
      isLoading={isLoading}
      isPurchasing={isPurchasing}
      productsLoadingError={error}
      online={online}
      onRefresh={refresh}
      onSelect={onSelect}
    />
  );
}

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 16, padding: GUTTER },
  waiting: { marginTop: 60 },
});
