/*
 * Shows the price in a PriceBox with the period beneath it. Both texts are worked out from the
 * store's product and the test mode, not from the site's record of the product, so this part needs
 * only the one prop and the settings in the app's store.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { iapTestModeEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

import type { StoreProduct } from '../data/products';
import { periodText, priceText } from '../pricing/productTexts';
import { PriceBox } from './PriceBox';

interface Props {
  storeProduct: StoreProduct;
  descTextStyle?: StyleProp<TextStyle>;
}

/** What a product costs, and how often. */
export function ProductDetails({ storeProduct, descTextStyle }: Props) {
  const { global } = useTheme();
  const testMode = useAppSelector(iapTestModeEnabled);
  // Gets the same test mode as the price below, so the two lines can't contradict each other. An
  // empty period leaves out the whole line, and with it the gap of 8.
  const period = periodText(storeProduct, { t, testMode });
  return (
    <View style={styles.column}>
      <PriceBox>
        <Text style={global.iapProductPrice}>{priceText(storeProduct, { t, testMode })}</Text>
      </PriceBox>
      {period ? (
        <Text
          style={[
            testMode || storeProduct.type === 'dummy'
              ? global.iapProductMissingPriceDescription
              : global.iapProductPriceDescription,
            styles.period,
            descTextStyle,
          ]}
        >
          {period}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 8 },
  period: { textAlign: 'center' },
});
