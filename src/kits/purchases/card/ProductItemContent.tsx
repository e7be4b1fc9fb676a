/*
 * Stacks the upper half of a product card: picture, name, tagline and, through ProductDetails, the
 * price. The record may be partial, so picture, mark and tagline each appear only if the product
 * has them. The two text styles come from the card around it and stand last in their lists, so
 * they win over the theme.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

import type { IapProduct, StoreProduct } from '../data/products';
import { ProductDetails } from './ProductDetails';
import { Tick } from './Tick';

interface Props {
  product: Partial<IapProduct>;
  storeProduct: StoreProduct;
  textStyle?: StyleProp<TextStyle>;
  descTextStyle?: StyleProp<TextStyle>;
}

/** Picture, name and price of a product, with a mark on what the member has. */
export function ProductItemContent({ product, storeProduct, textStyle, descTextStyle }: Props) {
  const { global } = useTheme();
  const { product_image: picture, product_name: name, product_tagline: tagline } = product;
  // The mark comes after the picture because later siblings are drawn on top; put before it, it
  // would be hidden behind the image.
  return (
    <View>
      {picture ? <AppImage source={{ uri: picture }} resizeMode="cover" style={styles.picture} /> : null}
      {product.has_access ? (
        <View role="img" aria-label={t('productsScreen:purchasedLabel')} style={styles.owned}>
          <Tick isOwned size={28} />
        </View>
      ) : null}
      <View style={styles.texts}>
        <Text role="heading" style={[global.iapProductTitle, styles.centred, textStyle]}>
          {name}
        </Text>
        {tagline ? (
          <Text numberOfLines={3} style={[global.productDescription, styles.centred, descTextStyle]}>
            {tagline}
          </Text>
        ) : null}
        <View style={styles.price}>
          <ProductDetails storeProduct={storeProduct} descTextStyle={descTextStyle} />
        </View>
      </View>
    </View>
  );
}

/**
 * The mark is positioned absolutely and so takes no room from the texts; "end" puts it in the
 * corner where a line of writing ends, left in right-to-left languages.
 */
const styles = StyleSheet.create({
  picture: { width: '100%', height: 200 },
  owned: { position: 'absolute', top: 12, end: 12 },
  texts: { padding: 20, gap: 6 },
  centred: { textAlign: 'center' },
  price: { marginTop: 10 },
});
