/*
 * Draws one selectable card in a radio-style list of memberships, with a ring, name, tagline and
 * price. The card holds no state: its parent says whether it or another card is marked, and hears
 * about presses and layout through callbacks. Marking a card opens a lower part with the
 * description and benefits, so its height can change with the selection. A small price component
 * turns the store's data into one or two lines of text.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { iapTestModeEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ringStyles } from '@/ui/inputs/RadioIcon';

import { PriceBox } from '../card/PriceBox';
import { ProductsBenefits } from '../card/ProductsBenefits';
import type { ProductPair, StoreProduct } from '../data/products';
import { periodText, priceText } from '../pricing/productTexts';

function CompactPrice({ storeProduct }: { storeProduct: StoreProduct }) {
  const { global } = useTheme();
  const testMode = useAppSelector(iapTestModeEnabled);
  const look = { t, testMode, isCompact: true };
  // An introductory price changes both the wording and the order: its label stands above the
  // price, while an ordinary period stands below it.
  const isIntroductory = Boolean(storeProduct.introductoryPrice);
  const period = isIntroductory ? t('inAppPurchases:introductoryOffer') : periodText(storeProduct, look);
  // Without period text this is null, so the price stands alone and no empty Text takes up room.
  const line = period ? (
    <Text style={[global.iapCollapsableProductPriceDescription, styles.period]}>{period}</Text>
  ) : null;
  return (
    <View style={styles.price}>
      <PriceBox>
        {isIntroductory ? line : null}
        <Text style={global.iapCollapsableProductPrice}>{priceText(storeProduct, look)}</Text>
        {isIntroductory ? null : line}
      </PriceBox>
    </View>
  );
}

interface Props {
  item: ProductPair;
  isMarked: boolean;
  /**
   * Not simply the opposite of isMarked: with no choice made, both are false and no card is faded.
   */
  isOtherMarked: boolean;
  onSelect(): void;
  /**
   * Called on each layout event, so the parent can get a new value when a card above grows or
   * shrinks.
   */
  onPlace(top: number): void; // points below the top of the choice
}

/** One of several memberships; the marked one shows what it gives. */
export function CollapsableProductItem({ item, isMarked, isOtherMarked, onSelect, onPlace }: Props) {
  const { global, colors } = useTheme();
  const [storeProduct, product] = item;
  const color = colors.regFieldTextColor;
  const { product_name: name, product_tagline: tagline, product_desc: text } = product;
  // The lower part needs a mark and either a description or at least one benefit. The ternary
  // matters: with no description and a benefits length of 0, a bare && would hand the number 0 to
  // a View, which cannot hold text outside a Text.
  return (
    <AppTouchableOpacity
      role="radio"
      aria-checked={isMarked}
      onPress={onSelect}
      onLayout={({ nativeEvent }) => onPlace(nativeEvent.layout.y)}
      style={[styles.card, { backgroundColor: colors.regFieldBgColor }]}
    >
      <View style={styles.row}>
        <View
          style={[
            ringStyles.ring,
            { borderColor: colors.greyColor },
            isMarked && { borderWidth: 8, borderColor: colors.primaryColor },
          ]}
        />
        <View style={[styles.texts, isOtherMarked && styles.faded]}>
          <Text style={[global.iapProductTitle, { color }]}>{name}</Text>
          {tagline ? (
            <Text numberOfLines={3} style={[global.iapProductPriceDescription, { color }]}>
              {tagline}
            </Text>
          ) : null}
        </View>
        <CompactPrice storeProduct={storeProduct} />
      </View>
      {isMarked && (text || product.benefits?.length) ? (
        <View style={styles.more}>
          {text ? <Text style={[global.productDescription, { color }]}>{text}</Text> : null}
          <ProductsBenefits isCompact benefits={product.benefits} benefitTextStyle={{ color }} />
        </View>
      ) : null}
    </AppTouchableOpacity>
  );
}

/**
 * The texts take the free width, while the price is capped at 40% of the row: in a row 300 points
 * wide it gets at most 120.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 12, padding: 14, gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
  faded: { opacity: 0.7 },
  price: { maxWidth: '40%' },
  period: { textAlign: 'center' },
  more: { gap: 12, marginStart: 34 },
});
