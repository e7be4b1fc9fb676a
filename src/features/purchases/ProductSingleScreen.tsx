/*
 * Shows one product with its terms and the bar that buys it. useProduct turns the route's params
 * into a pair of store product and site product, and loads by id if no pair was passed. The screen
 * then shows the first that applies: a spinner, the product, a failure with a retry, or an empty
 * message. The same load runs again on a return to the app and after a purchase; withSignup turns
 * both off, along with going back, and changes the colours.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ProductContentPure } from '@/kits/purchases/card/ProductContentPure';
import type { ProductLocation, ProductPair } from '@/kits/purchases/data/products';
import { loadProductsForScreen, purchaseProduct } from '@/kits/purchases/data/purchaseActions';
import {
  selectErrorForScreen,
  selectIsPurchasing,
  selectLoadingStateForScreen,
  selectProductsIdsForScreen,
} from '@/kits/purchases/data/purchaseSelectors';
import { useProductPairs } from '@/kits/purchases/data/useProductPairs';
import { BuyBar } from '@/kits/purchases/product/BuyBar';
import { useBought } from '@/kits/purchases/product/useBought';
import { PurchaseTerms } from '@/kits/purchases/terms/PurchaseTerms';
import { LoginBackground } from '@/kits/session/LoginBackground';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { canAccessApp } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { CardModalBG } from '@/ui/modals/CardModalBG';
import { ModalBgState } from '@/ui/modals/modalBgState';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

interface Params {
  productId?: Id; // enough by itself
  productPair?: ProductPair; // nothing is loaded then
  productLocation?: ProductLocation;
  withSignup?: boolean; // the last step before an account is made
}

/**
 * Adds this screen to the app's route types. The pair is loosely typed there, while the screen
 * itself reads it as a ProductPair.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ProductSingleScreen: Omit<Params, 'productPair'> & { productPair?: readonly unknown[] };
  }
}

interface Props {
  navigation: ScreenNavigation & { isFocused(): boolean; canGoBack(): boolean; goBack(): void };
  route: { params?: Params };
}

const icon = { fontIconName: 'shopping-bag', weight: 400 };

/** Each product that a link names alone is loaded for itself. */
export const genProductSingleScreenId = (productId: Id | undefined) => `product-single-${productId}`;

/**
 * The id falls back to that of the site product, the second half of the pair. With neither given,
 * it stays undefined and load asks for an empty list.
 */
function useProduct({ productPair, productId = productPair?.[1].product_id }: Params) {
  const dispatch = useAppDispatch();
  const screenId = genProductSingleScreenId(productId);
  const ids = useAppSelector(selectProductsIdsForScreen(screenId));
  const isIdle = useAppSelector(selectLoadingStateForScreen(screenId)) === 'idle';
  const error = useAppSelector(selectErrorForScreen(screenId));
  const [latest] = useProductPairs(productId === undefined ? undefined : [productId]) ?? [];
  const load = () =>
    void dispatch(loadProductsForScreen(productId === undefined ? [] : [String(productId)], screenId));
  // As an effect event it sees the current params, though the effect below runs once and lists no
  // dependencies.
  const begin = useEffectEvent(() => {
    if (!productPair) load();
  });
  useEffect(() => {
    // Loading starts with the next frame, and is dropped if the screen goes away before that.
    const frame = requestAnimationFrame(begin);
    return () => cancelAnimationFrame(frame);
  }, []);
  // A pair from the store wins over the one passed in, so a reload shows; until then the passed
  // one fills the screen.
  const pair = latest ?? productPair;
  // Before the first frame the state is idle with neither ids nor an error. That counts as loading
  // too, or the empty message would flash up. An empty list of ids counts as an answer: loading is
  // then over and the empty message is right.
  return { pair, load, error, isLoading: !pair && (!isIdle || (!ids && !error)) };
}

/** One product with everything about it, and the button that buys it. */
export function ProductSingleScreen({ navigation, route }: Props) {
  const { productLocation, withSignup = false } = route.params ?? {};
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const mayEnter = useAppSelector(canAccessApp);
  const picture = useAppSelector(state => state.config.register_background_img);
  const { pair, load, error, isLoading } = useProduct(route.params ?? {});
  // PurchaseTerms sets this as it opens and closes, and CardModalBG takes its state from it.
  const [areTermsOpen, setTermsOpen] = useState(false);
  const [storeProduct, product] = pair ?? [];
  const isBuying = useAppSelector(selectIsPurchasing(product?.product_id));
  useAppReturn(() => {
    if (!isBuying && !withSignup) load(); // Android's store lies over the app, which comes back from it
  });
  // Goes back only if this screen is in front and has one behind it. The load follows either way,
  // so a screen that stays shows the product as it is after the purchase.
  useBought([product?.product_id], () => {
    if (withSignup) return;
    if (navigation.isFocused() && navigation.canGoBack()) navigation.goBack();
    load();
  });

  // A colour set through the hooks wins over the theme's; it is used during signup only.
  const registerColor = getExternalCodeSetup().cssApi.customColors.regBg ?? colors.regBg;
  const textColor = withSignup ? colors.regTextColor : colors.headerIconColor;
  // The pair is looked at before the error, so a product already on screen stays there when a
  // reload fails. The failure, with its retry, is for when there is nothing to show.
  return (
    <View style={styles.ground}>
      <CardModalBG
        modalState={areTermsOpen ? ModalBgState.open : ModalBgState.closed}
        style={{ backgroundColor: withSignup ? registerColor : colors.bodyFrontBg }}
      >
        {withSignup ? (
          <LoginBackground source={sourceFromConfigImage(picture)} textColor={textColor} isCalm />
        ) : null}
        <Header
          global={global}
          headerBgColor={withSignup ? 'transparent' : colors.headerBg}
          headerLeft={backButton({
            navigation,
            headerColor: textColor,
            text: withSignup ? undefined : t('common:back'),
          })}
          headerTitle={
            withSignup ? (
              <BarTitle style={[global.headerTitle, { color: textColor }]}>
                {t('signup:confirmPurchase')}
              </BarTitle>
            ) : null
          }
          style={!withSignup && [styles.header, { borderBottomColor: colors.borderColor }]}
        />
        {isLoading ? (
          <ActivityIndicator size="large" color={textColor} style={styles.waiting} />
        ) : storeProduct && product ? (
          <>
            <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
              <ProductContentPure product={product} storeProduct={storeProduct} withSignup={withSignup} />
              <PurchaseTerms
                linkStyle={withSignup && [styles.link, { color: colors.regTextColor }]}
                style={withSignup && { color: colors.regTextColor }}
                onOpen={() => setTermsOpen(true)}
                onClose={() => setTermsOpen(false)}
              />
            </ScrollView>
            <BuyBar
              product={product}
              storeProduct={storeProduct}
              withSignup={withSignup}
              onBuy={() =>
                void dispatch(purchaseProduct(storeProduct, product, productLocation, withSignup, mayEnter))
              }
            />
          </>
        ) : error ? (
          <ListFailure t={t} onRetry={load} />
        ) : (
          <EmptyList global={global} emptyText={{ icon, title: t('empty:products') }} />
        )}
      </CardModalBG>
    </View>
  );
}

/**
 * Content fills a narrow window and stops at 560 in a wider one, where it stays centred.
 */
const styles = StyleSheet.create({
  ground: { flex: 1, backgroundColor: '#000' },
  header: { borderBottomWidth: StyleSheet.hairlineWidth },
  link: { fontWeight: FontWeights.bold },
  waiting: { flex: 1 },
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', padding: GUTTER },
});
