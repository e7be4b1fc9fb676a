/*
 * Loads the memberships offered at sign-up and lets the user pick one. Products flow from the
 * store through two hooks into pairs, whose number decides what is drawn: a waiting, failure or
 * empty view for none, a plain product for one, a radio group for more. The choice itself is kept
 * in the store, not here, and the mark is worked out from it on each render.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { EmptyList } from '@/ui/loaders/EmptyList';

import { ProductContentPure } from '../card/ProductContentPure';
import { type ProductPair, REGISTER_APP_ID } from '../data/products';
import { loadProductsForRegisterProductScreen, setReadyPurchase } from '../data/purchaseActions';
import {
  selectErrorForScreen,
  selectLoadingStateForScreen,
  selectProductsIdsForScreen,
} from '../data/purchaseSelectors';
import { useProductPairs } from '../data/useProductPairs';
import { useShownPairs } from '../list/useShownPairs';
import { CollapsableProductItem } from './CollapsableProductItem';

interface Props {
  setProductsCount(count: number): void;
  scrollTo?(place: number): void; // points below the top of the choice
}

const icon = { fontIconName: 'shopping-bag', weight: 400 };
const spaceAbove = 50; // points

/** The memberships that come with a new account. The chosen one waits in the store until the account is made. */
export function SelectProducts({ setProductsCount, scrollTo }: Props) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const ids = useAppSelector(selectProductsIdsForScreen(REGISTER_APP_ID));
  const isLoading = useAppSelector(selectLoadingStateForScreen(REGISTER_APP_ID)) !== 'idle';
  const error = useAppSelector(selectErrorForScreen(REGISTER_APP_ID));
  const online = useAppSelector(state => state.network.online);
  const pairs = useShownPairs(useProductPairs(ids));
  const count = pairs.length;
  const ready = useAppSelector(
    state => state.inAppPurchases.purchasing.readyForPurchasing?.product.product_id,
  );
  // Gives -1 when nothing is ready or the ready product is not among those shown, hence the test
  // for marked >= 0 below.
  const marked = pairs.findIndex(([, product]) => product.product_id === ready);
  // Tops of the cards by index, kept in a ref because storing a measurement need not cause a
  // render.
  const places = useRef(new Map<number, number>());

  const load = () => void dispatch(loadProductsForRegisterProductScreen());
  const begin = useEffectEvent(load);
  useEffect(() => {
    // Loading waits for the next frame, and unmounting before then cancels it, so no request is
    // sent.
    const frame = requestAnimationFrame(() => begin());
    return () => cancelAnimationFrame(frame);
  }, []);

  const choose = ([storeProduct, product]: ProductPair) =>
    void dispatch(
      setReadyPurchase({
        storeProduct,
        product,
        productLocation: { screenType: 'AppLockScreen' },
        withSignup: true,
      }),
    );
  // Runs on mount, too, and so reports 0 at first. A lone membership is chosen at once, since its
  // view gets no select handler from here.
  const tellCount = useEffectEvent(() => {
    setProductsCount(count);
    const [only] = pairs;
    if (only && count === 1) choose(only);
  });
  useEffect(() => tellCount(), [count]);

  const [first] = pairs;
  if (!first) {
    // Having neither ids nor an error counts as waiting; otherwise the empty view could show
    // before the delayed load has begun.
    if (isLoading || (!ids && !error))
      return <ActivityIndicator color={colors.regTextColor} style={styles.waiting} />;
    // An error while offline falls through to the empty view, which is told about the connection
    // instead of offering a retry.
    if (error && online) return <ListFailure isRow t={t} onRetry={load} />;
    return (
      <View style={[styles.empty, { backgroundColor: colors.bodyFrontBg }]}>
        <EmptyList global={global} online={online} emptyText={{ icon, title: t('empty:products') }} />
      </View>
    );
  }
  if (count === 1) return <ProductContentPure withSignup storeProduct={first[0]} product={first[1]} />;
  return (
    <View role="radiogroup" style={styles.list}>
      {pairs.map((pair, index) => (
        <CollapsableProductItem
          key={pair[1].product_id}
          item={pair}
          isMarked={marked === index}
          isOtherMarked={marked >= 0 && marked !== index}
          onPlace={top => void places.current.set(index, top)}
          onSelect={() => {
            choose(pair);
            const place = places.current.get(index);
            // Here marked is still the value from the last render, so pressing the marked card
            // again does not scroll. The first card never scrolls either. For another card with
            // its top at 240, the target is 240 - 50 = 190, which leaves part of what is above in
            // view.
            if (index > 0 && index !== marked && place !== undefined) scrollTo?.(place - spaceAbove);
          }}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { marginVertical: 30 },
  empty: { borderRadius: 12 },
  list: { gap: 12 },
});
