/*
 * Answers requests for products, of one item or of a whole screen, with actions for the reducers.
 * The site names the products, then the phone's store is asked for its entries to them, and one
 * loaded action carries both; a failure becomes an action too. A loading action goes out first,
 * and the state it leaves is what later requests are checked against, so the same thing isn't
 * loaded twice at once. A third stream watches over a closed app and renews the settings that may
 * open it.
 */
import {
  catchError,
  concat,
  defer,
  EMPTY,
  exhaustMap,
  filter,
  from,
  merge,
  mergeMap,
  Observable,
  of,
  switchMap,
} from 'rxjs';

import { errorToAction } from '@/common/errors';
import type { NavigationService } from '@/navigation/service';
import { followReturns } from '@/platform/lifecycle/followReturns';
import type { CourseRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic, StoreAccess } from '@/store/epic';
import { orFailureWithCode } from '@/store/orFailure';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { REGISTER_FLOW, shouldLockApp, whenToBuyOnRegister } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { courseFields, embeddedProducts } from './courses';
import {
  type IapProduct,
  isInAppPurchaseAvailableForItem,
  isInAppPurchaseRequiredForItem,
  listingOf,
  LOCK_APP_ID,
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
import {
  selectLoadingProductsOfCourse,
  selectLoadingStateForScreen,
  selectProductsByIds,
  selectProductsIdsForScreen,
} from './purchaseSelectors';
import { readyProductRoute } from './readyProductRoute';
import { renewSettings } from './settingsReload';
import { loadStoreProducts } from './storeProducts';

const mayBuy = (store: StoreAccess) => isFeatureEnabled(store.getState())(Features.IN_APP_PURCHASES);

/**
 * Keyed by action type; the value goes to the site as the item's kind. The request is here as well
 * as its success, since it may bring along a course that is already at hand.
 */
const courseActions: Readonly<Record<string, string>> = {
  SINGLE_COURSE_LOAD_SUCCESS: 'learndash-course',
  SINGLE_COURSE_LOAD_REQUEST: 'learndash-course',
  TUTOR_SINGLE_COURSE_SUCCESS: 'tutor-lms-course',
};

/** The item whose products an action asks for: it says so itself, or a course has come that must be bought. */
function itemOf(action: AnyAction, store: StoreAccess): PurchasedItem | undefined {
  // An explicit request skips the checks below: neither the feature switch nor a load under way
  // holds it back.
  if (isAction(action, 'IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST')) {
    const { type: _type, ...item } = action;
    return item;
  }
  const integrationType = courseActions[action.type];
  const course = action.course as CourseRecord | undefined;
  // The kind is checked first: this sees every action of the app, and `course` is only a cast, so
  // it means nothing on a type that isn't in the table.
  if (!integrationType || !mayBuy(store) || !isInAppPurchaseRequiredForItem(course)) return undefined;
  if (!course?._embedded?.iap_products?.length) return undefined;
  // The request and the success of one course can come shortly after each other; the later one is
  // dropped while the earlier still loads.
  if (selectLoadingProductsOfCourse(course)(store.getState())) return undefined;
  return { ...courseFields(course), integrationType };
}

/** A course that is asked for anew still has its products as they were then. */
const asKnownBy = (state: RootState) => (product: IapProduct) =>
  selectProductsByIds([product.product_id])(state)?.[0] ?? product;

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
      // The failure is caught within this inner stream. If it reached the outer one, the epic
      // would end and answer no further action.
      const loaded = products.pipe(
        switchMap(async found => {
          const listed = await loadStoreProducts(found, inApp);
          const isOld = isAction(action, 'SINGLE_COURSE_LOAD_REQUEST');
          // Loaded products overwrite those of the same id in the cache, so an old copy of a
          // course would bring back outdated ones. What the cache has goes in their place, and it
          // is read after the wait, to include what came meanwhile.
          return itemProductsLoaded(item, isOld ? found.map(asKnownBy(store.getState())) : found, listed);
        }),
        orFailureWithCode((code, message) => itemProductsFailed(item, code, message)),
      );
      // The loading action adds the id to its kind's set, and loaded or failed takes it out again,
      // so it has to come first.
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
  // One product leads straight to its purchase; with none, or with two or more, the choice screen
  // opens.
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
  // Deferred, so that it navigates only once the loaded action is out. Built without `defer`, it
  // would navigate before the reducers had the products.
  const goOn = defer(() => {
    navigation.navigate(readyProductRoute(ready));
    return of(setReadyPurchase(ready));
  });
  return concat(of(loaded), goOn);
}

/**
 * A screen is asked for only while it is idle. Both loaded and failed make it idle again, so a
 * failed one can be tried anew.
 */
const loadEachScreen: Epic = (actions, store, { getApi, inApp, navigationService }) =>
  actions.pipe(
    filter(on('IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST')),
    filter(({ uniqueScreenId }) => selectLoadingStateForScreen(uniqueScreenId)(store.getState()) === 'idle'),
    mergeMap(({ type: _type, ...request }) => {
      // Answered at once, without a loading action or a call to the site, so the screen still gets
      // its end.
      if (!mayBuy(store)) return of(screenProductsLoaded(request, [], [])); // nothing is sold on this phone
      const { ids, uniqueScreenId, lockApp }: ScreenRequest = request;
      const state = store.getState();
      const isForSignUp = uniqueScreenId === REGISTER_APP_ID;
      const followsForm = isForSignUp && whenToBuyOnRegister(state) === REGISTER_FLOW.AFTER;
      const query = isForSignUp
        ? { registration_products: 1 }
        : { include: ids, global_subscription: lockApp };
      // With no ids, and neither a sign-up nor a closed app, the site isn't asked; the empty list
      // takes the same way on and ends in a loaded action.
      const products: Observable<readonly IapProduct[]> =
        isForSignUp || lockApp || ids.length > 0
          ? asObservable(getApi(state.config).getProductsByIds(query))
          : of([]);
      const loaded = products.pipe(
        switchMap(found => {
          // Sorted out before the store is asked and before `leadOn` counts: of three found with
          // one available, a sign-up goes straight to that one.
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

/**
 * Whoever stands before a closed app may have paid on another device; and with new settings the site hears once more of
 * what the store has renewed. It is asked when they come back, and when they pull the list.
 */
const reopenApp: Epic = (actions, store, dependencies) =>
  merge(
    new Observable<unknown>(out => followReturns(() => out.next(undefined))),
    actions.pipe(
      filter(
        on('IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST', ({ uniqueScreenId: id }) => id === LOCK_APP_ID),
      ),
      filter(() => selectProductsIdsForScreen(LOCK_APP_ID)(store.getState()) !== null), // not the first time
    ),
  ).pipe(
    filter(() => {
      const state = store.getState();
      // `isUnderWay` and not the pending purchase: one restored from an earlier run doesn't hold
      // this up, one begun in this run does. What passes while a renewal still runs is dropped by
      // `exhaustMap`.
      return state.auth.isLoggedIn && shouldLockApp(state) && !state.inAppPurchases.purchasing.isUnderWay;
    }),
    exhaustMap(() => renewSettings(store, dependencies).pipe(catchError(() => EMPTY))), // it stays closed
  );

/**
 * A pull of the closed app's list reaches both: the first loads its products anew, the second
 * renews the settings.
 */
export const loadProductsForScreen: Epic = (...given) => merge(loadEachScreen(...given), reopenApp(...given));
