/*
 * Draws the cards of a product list: the real ones, and two placeholders for the time before the
 * products are there. A press on a real card hands its caller the same pair it was given, so
 * nobody has to look the product up again. Both kinds take the same card style and background
 * colour, so the list keeps its look when the one replaces the other.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { waitingDelay } from '@/ui/lists/WaitingRows';
import { FadingLoader } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

import { ProductItemContent } from '../card/ProductItemContent';
import type { ProductPair } from '../data/products';

interface Props {
  item: ProductPair;
  onSelect(pair: ProductPair): void;
}

/** A product in a list; the whole card opens it. */
export function ProductItem({ item, onSelect }: Props) {
  const { colors } = useTheme();
  // The store's entry comes first in a pair and the site's product second; swapping them breaks
  // every reader of pairs.
  const [storeProduct, product] = item;
  return (
    <AppTouchableOpacity
      activeOpacity={1}
      onPress={() => onSelect(item)}
      style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}
    >
      <ProductItemContent product={product} storeProduct={storeProduct} />
    </AppTouchableOpacity>
  );
}

/** Products that are on their way. */
export function WaitingProducts() {
  const { global, colors } = useTheme();
  // Nothing is drawn until the delay is due, so a load that ends sooner shows no placeholders.
  if (!useIsDue(waitingDelay)) return null;
  const look = { global, colors };
  return (
    <View role="status" aria-label={t('common:loading')} style={styles.cards}>
      {[0, 1].map(index => (
        <View key={index} style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
          <FadingLoader {...look} type="image" width="100%" height={200} borderRadius={0} />
          <View style={styles.texts}>
            <FadingLoader {...look} width="50%" />
            <FadingLoader {...look} type="metaTextLine" width="70%" />
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 16 },
  card: { borderRadius: 12, overflow: 'hidden' },
  texts: { alignItems: 'center', gap: 10, paddingVertical: 24 },
});
