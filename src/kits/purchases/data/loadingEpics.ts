import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  from,
  mergeMap,
  type Observable,
  of,
  switchMap,
} from 'rxjs';

import { errorToAction } from '@/common/errors';
import type { NavigationService } from '@/navigation/service';
import type { CourseRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic, StoreAccess } from '@/store/epic';
import { orFailureWithCode } from '@/store/orFailure';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { REGISTER_FLOW, whenToBuyOnRegister } from '@/store/site/settings';

import { courseFields, embeddedProducts } from './courses';
import {
  type IapProduct,
  isInAppPurchaseAvailableForItem,
  isInAppPurchaseRequiredForItem,
  listingOf,
  REGISTER_APP_ID,
  storeEntryOf,
  type StoreProduct,
} from './products';
import {
  type Chosen,
  itemProductsFailed,
  itemProductsLoaded,
  itemProductsLoading,
  type PurchasedItem,
  screenProductsFailed,
  screenProductsLoaded,
  screenProductsLoading,
  type ScreenRequest,
  setReadyPurchase,
} from './purchaseActions';
import { selectLoadingProductsOfCourse, selectLoadingStateForScreen } from './purchaseSelectors';
import { readyProductRoute } from './readyProductRoute';
import { loadStoreProducts } from './storeProducts';

const mayBuy = (store: StoreAccess) => isFeatureEnabled(store.getState())(Features.IN_APP_PURCHASES);

const courseActions: Readonly<Record<string, string>> = {
  SINGLE_COURSE_LOAD_SUCCESS: 'learndash-course',
  SINGLE_COURSE_LOAD_REQUEST: 'learndash-course',
  TUTOR_SINGLE_COURSE_SUCCESS: 'tutor-lms-course',
};

/** The item whose products an action asks for: it says so itself, or a course has come that must be bought. */
function itemOf(action: AnyAction, store: StoreAccess): PurchasedItem | undefined {
  if (isAction(action, 'IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST')) {
    const { type: _type, ...item } = action;
    return item;
  }
  const integrationType = courseActions[action.type];
  const course = action.course as CourseRecord | undefined;
  if (!integrationType || !mayBuy(store) || !isInAppPurchaseRequiredForItem(course)) return undefined;
  if (!course?._embedded?.iap_products?.length) return undefined;
  if (selectLoadingProductsOfCourse(course)(store.getState())) return undefined;
  return { ...courseFields(course), integrationType };
}

export const loadInAppProducts: Epic = (actions, store, { getApi, inApp }) =>
  actions.pipe(
    mergeMap(action => {
      const item = itemOf(action, store);
      if (!item) return EMPTY;
      const { integrationType = '', itemId, itemObject } = item;
      const known = embeddedProducts(itemObject);
      const products: Observable<readonly IapProduct[]> = known
        ? of(known)
        : asObservable(getApi(store.getState().config).getProductsForItem(integrationType, itemId));
      const loaded = products.pipe(
        switchMap(async found => itemProductsLoaded(item, found, await loadStoreProducts(found, inApp))),
        orFailureWithCode((code, message) => itemProductsFailed(item, code, message)),
      );
      return concat(of(itemProductsLoading(item)), loaded);
    }),
  );

const choice = { name: 'RegisterProductsScreen' } as const;

/** Whoever has filled in the form of a new account goes on to its product, or to the choice of one. */
function leadOn(
  loaded: AnyAction,
  products: readonly IapProduct[],
  storeProducts: readonly StoreProduct[],
  navigation: NavigationService,
): Observable<AnyAction> {
  const [product] = products;
  if (!product || products.length > 1)
    return defer(() => {
      navigation.navigate(choice);
      return of(loaded);
    });
  const { store_product_id: sku } = listingOf(product);
  const listed = storeProducts.find(({ productId }) => productId === sku);
  const ready: Chosen = {
    storeProduct: storeEntryOf(product, listed),
    product,
    productLocation: { screenType: 'AppLockScreen' },
    withSignup: true,
  };
  const goOn = defer(() => {
    navigation.navigate(readyProductRoute(ready));
    return of(setReadyPurchase(ready));
  });
  return concat(of(loaded), goOn);
}

export const loadProductsForScreen: Epic = (actions, store, { getApi, inApp, navigationService }) =>
  actions.pipe(
    filter(on('IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST')),
    filter(({ uniqueScreenId }) => selectLoadingStateForScreen(uniqueScreenId)(store.getState()) === 'idle'),
    mergeMap(({ type: _type, ...request }) => {
      if (!mayBuy(store)) return of(screenProductsLoaded(request, [], [])); // nothing is sold on this phone
      const { ids, uniqueScreenId, lockApp }: ScreenRequest = request;
      const state = store.getState();
      const isForSignUp = uniqueScreenId === REGISTER_APP_ID;
      const followsForm = isForSignUp && whenToBuyOnRegister(state) === REGISTER_FLOW.AFTER;
      const query = isForSignUp
        ? { registration_products: 1 }
        : { include: ids, global_subscription: lockApp };
      const products: Observable<readonly IapProduct[]> =
        isForSignUp || lockApp || ids.length > 0
          ? asObservable(getApi(state.config).getProductsByIds(query))
          : of([]);
      const loaded = products.pipe(
        switchMap(found => {
          const shown = found.filter(isInAppPurchaseAvailableForItem);
          return from(loadStoreProducts(shown, inApp)).pipe(
            mergeMap(listed => {
              const done = screenProductsLoaded(request, shown, listed);
              return followsForm ? leadOn(done, shown, listed, navigationService) : of(done);
            }),
          );
        }),
        catchError((error: unknown) => {
          if (followsForm) navigationService.navigate(choice); // which says so, and asks again
          return of(errorToAction(error, message => screenProductsFailed(uniqueScreenId, message)));
        }),
      );
      return concat(of(screenProductsLoading(request)), loaded);
    }),
  );
