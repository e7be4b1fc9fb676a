/*
 * Shows the pairs that this member may buy as a scrolling list, with its loading, empty and error
 * states. The pairs first pass through useShownPairs, and what is left goes to AppList, which
 * draws a ProductItem for each. Loading, errors and refreshing stay with the parent: the list
 * reports a pull or a retry through the same onRefresh.
 */
import type { ReactElement, Ref } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppList } from '@/ui/lists/AppList';
import type { ListHandle } from '@/ui/lists/listHandle';

import type { ProductPair } from '../data/products';
import { ProductItem, WaitingProducts } from './ProductItem';
import { useShownPairs } from './useShownPairs';

interface Props {
  /**
   * Undefined means not loaded yet, an empty list means loaded without products. The list's loaded
   * flag is taken from here and not from the filtered pairs, which are an array in both cases.
   */
  storeProductPairs?: readonly ProductPair[];
  isLoading: boolean;
  error?: string | null; // of the last load
  onSelect(pair: ProductPair): void;
  onRefresh(): void;
  renderHeader?: ReactElement | null;
  listRef?: Ref<ListHandle>;
  containerStyle?: StyleProp<ViewStyle>;
}

const icon = { fontIconName: 'shopping-bag', weight: 400 };
/**
 * Keys come from the site's id, as text.
 */
const idOf = ([, product]: ProductPair) => String(product.product_id);

/** Products to choose from. */
export function ProductsList(props: Props) {
  const { storeProductPairs, isLoading, error, onSelect, onRefresh, renderHeader } = props;
  const { global, colors } = useTheme();
  const pairs = useShownPairs(storeProductPairs);
  return (
    <AppList<ProductPair>
      innerRef={props.listRef}
      global={global}
      data={pairs}
      keyExtractor={idOf}
      renderItem={({ item }) => <ProductItem item={item} onSelect={onSelect} />}
      ListHeaderComponent={renderHeader}
      refreshing={isLoading}
      loaded={storeProductPairs !== undefined}
      isLastPage
      waiting={<WaitingProducts />}
      onRefresh={onRefresh}
      emptyText={{ icon, title: t('empty:products') }}
      errorMessage={error}
      onRetry={onRefresh}
      style={[{ backgroundColor: colors.bodyBg }, props.containerStyle]}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  content: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    gap: 16,
    padding: GUTTER,
    paddingBottom: 100,
  },
});
