/*
 * Puts a product together as one card: picture, name and price from ProductItemContent on top,
 * description and benefits under a hairline below. It handles no presses; buying is left to
 * whoever shows the card. The sign-up colours are chosen here once and passed down as styles, so
 * the parts inside need no flag of their own.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { shadeColor } from '@/common/colors';
import { useTheme } from '@/store/useTheme';

import type { IapProduct, StoreProduct } from '../data/products';
import { ProductItemContent } from './ProductItemContent';
import { ProductsBenefits } from './ProductsBenefits';

interface Props {
  product: Partial<IapProduct>;
  storeProduct: StoreProduct;
  withSignup?: boolean; // in the colours of the sign-up
  style?: StyleProp<ViewStyle>;
}

/** All that is to be said of a product. */
export function ProductContentPure({ product, storeProduct, withSignup, style }: Props) {
  const { global, colors } = useTheme();
  // Without a sign-up this is undefined or false, which React Native skips in a list of styles, so
  // the theme's own text colour stays.
  const textStyle = withSignup && { color: colors.regFieldTextColor };
  const descTextStyle = withSignup && { color: shadeColor(colors.regFieldTextColor, 0.6) };
  // Either of the two is enough to open the lower part; without both, its border and padding go as
  // well.
  const { product_desc: text, benefits } = product;
  return (
    <View
      style={[styles.card, { backgroundColor: withSignup ? colors.regFieldBgColor : colors.bodyBg }, style]}
    >
      <ProductItemContent
        product={product}
        storeProduct={storeProduct}
        textStyle={textStyle}
        descTextStyle={descTextStyle}
      />
      {text || benefits?.length ? (
        <View style={[styles.more, { borderTopColor: colors.borderColor }]}>
          {text ? <Text style={[global.productDescription, descTextStyle]}>{text}</Text> : null}
          <ProductsBenefits benefits={benefits} benefitTextStyle={textStyle} />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 12, overflow: 'hidden' },
  more: { borderTopWidth: StyleSheet.hairlineWidth, marginHorizontal: 20, paddingVertical: 20, gap: 16 },
});
