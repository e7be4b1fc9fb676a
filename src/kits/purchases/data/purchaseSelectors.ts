/*
 * Reads purchase state for the screens: products, loading, errors and whether a purchase is under
 * way. The selectors take their arguments first and give back a function of the root state.
 * Product ids lead to the site's cached products, and these to the store's listings they are
 * paired with.
 */
import { type Id, isSameId } from '@/common/records';
import type { RootState } from '@/store/state';

import { courseIntegration, embeddedProducts, type SoldCourse } from './courses';
import { neverLoaded } from './inAppPurchases';
import { type IapProduct, listingOf, type ProductPair, storeEntryOf } from './products';

type Ids = readonly Id[];
type Course = SoldCourse | null | undefined;

/**
 * A screen that has no entry yet reads as neverLoaded, so the three selectors below need no check
 * of their own.
 */
const screenOf = (state: RootState, uniqueScreenId: string) =>
  state.inAppPurchases.productsForScreen.data.get(uniqueScreenId, neverLoaded);

export const selectProductsIdsForScreen = (uniqueScreenId: string) => (state: RootState) =>
  screenOf(state, uniqueScreenId).productsIdsForScreen;
export const selectLoadingStateForScreen = (uniqueScreenId: string) => (state: RootState) =>
  screenOf(state, uniqueScreenId).loadingState;
export const selectErrorForScreen = (uniqueScreenId: string) => (state: RootState) =>
  screenOf(state, uniqueScreenId).error;

/**
 * Ids missing from the cache drop out: for [3, 9] with only 3 cached, one product comes back.
 * Don't match the result to the ids by position.
 */
const productsByIds = (state: RootState, ids: Ids): IapProduct[] =>
  ids.flatMap(id => state.inAppPurchases.inAppNorvelProducts.norvelProductsCache.get(String(id)) ?? []);

/**
 * Without ids the answer is undefined, which differs from the empty list given when none of the
 * ids is cached.
 */
export const selectProductsByIds = (ids: Ids | null | undefined) => (state: RootState) =>
  ids ? productsByIds(state, ids) : undefined;

/** Entries of our own are new with each call, so a component keeps the list: see `useProductPairs`. */
export const selectStoreProductPairs =
  (ids: Ids | null | undefined) =>
  (state: RootState): ProductPair[] | undefined => {
    const { storeProductsCache } = state.inAppPurchases.inAppStoreProducts;
    return selectProductsByIds(ids)(state)?.map(product => [
      storeEntryOf(product, storeProductsCache.get(listingOf(product).store_product_id ?? '')),
      product,
    ]);
  };

export const areProductsForItemLoading = (integrationType: string, itemId: Id) => (state: RootState) =>
  state.inAppPurchases.inAppProductsLoading.isItemLoading.get(integrationType)?.has(String(itemId)) ?? false;

export const getProductsLoadingError = () => (state: RootState) =>
  state.inAppPurchases.inAppProductsLoading.error;

export const productIdsOfCourse = (course: Course): Ids | undefined =>
  embeddedProducts(course)?.map(({ product_id: id }) => id);

export const selectLoadingProductsOfCourse = (course: Course) =>
  areProductsForItemLoading(courseIntegration(), course?.id ?? '');

/**
 * Both ids are undefined when nothing is pending and no product is given; isUnderWay keeps that
 * from counting as a purchase.
 */
export const selectIsPurchasing =
  (productId: number | undefined) =>
  ({ inAppPurchases: { purchasing } }: RootState): boolean =>
    purchasing.isUnderWay && purchasing.pendingPurchaseInfo?.itemId === productId;

export function selectCourseIsPurchasing(course: Course) {
  return ({ inAppPurchases: { purchasing } }: RootState): boolean => {
    const { itemType, itemObject } = purchasing.pendingPurchaseInfo ?? {};
    // The type is compared too, as another kind of item could carry the same id.
    return purchasing.isUnderWay && itemType === 'course' && isSameId(itemObject?.id, course?.id);
  };
}
