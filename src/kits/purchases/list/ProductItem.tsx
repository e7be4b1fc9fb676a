import { StyleSheet } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { ProductItemContent } from '../card/ProductItemContent';
import type { ProductPair } from '../data/products';

interface Props {
  item: ProductPair;
  onSelect(pair: ProductPair): void;
}

/** A product in a list; the whole card opens it. */
export function ProductItem({ item, onSelect }: Props) {
  const { colors } = useTheme();
  const [storeProduct, product] = item;
  return (
    <AppTouchableOpacity
      activeOpacity={1}
      accessibilityLabel={product.product_name}
      onPress={() => onSelect(item)}
      style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}
    >
      <ProductItemContent product={product} storeProduct={storeProduct} />
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({ card: { borderRadius: 12, overflow: 'hidden' } });
