import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  filter,
  finalize,
  from,
  ignoreElements,
  map,
  merge,
  mergeMap,
  Observable,
  of,
  switchMap,
  tap,
} from 'rxjs';

import { getErrorCode, getErrorMessage } from '@/common/errors';
import { uuid } from '@/common/records';
import type { Translate } from '@/common/text';
import { isInAppPurchasesEnabled } from '@/config/build/predicates';
import { toTokenRecord } from '@/kits/session/tokens';
import { tellAccessChange } from '@/navigation/access/accessChanges';
import { PAGES } from '@/navigation/access/records';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import type { BuyRequest, Purchases } from '@/platform/purchases/types';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess, Thunk } from '@/store/epic';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { iapTestModeEnabled, settingsLoading, settingsLoadingFailure } from '@/store/site/settings';

import { getOfferToken } from '../pricing/offers';
import { isAwaited } from './awaited';
import { paymentIsDue } from './inAppPurchases';
import {
  type IapProduct,
  isFreeProduct,
  isTypeSubscription,
  type StoreProduct,
  type StorePurchase,
} from './products';
import {
  loadProductsForScreen,
  type PendingPurchase,
  purchaseFailed,
  purchaseInProgress,
  purchaseStartCompletion,
  purchaseSuccess,
} from './purchaseActions';
import { finishPurchase, loadPurchaseHistory, memberOf, syncInAppPurchases } from './purchaseSync';
import { refreshProductsScreen } from './refreshProductsScreen';
import { requestSingleCourse } from './requestSingleCourse';
import { settingsReload } from './settingsReload';
import { hasStoreKit2, initConnectionIfRequired } from './storeConnection';
import { findUnsent, isSettled, keepUnsent } from './unsentPurchases';

const isAndroid = () => device.os === 'android';

/** Only the words get into the store: an error of the site's client also holds the member's token. */
function toPurchaseError(error: unknown) {
  const { code } = (error ?? {}) as { code?: unknown };
  return { code: typeof code === 'number' ? code : getErrorCode(error), message: getErrorMessage(error) };
}

// ---- what the store delivers ----

const pendingOf = (store: StoreAccess) => store.getState().inAppPurchases.purchasing.pendingPurchaseInfo;

/** A new start of the app listens in place of the last one: there is one listener of each kind. */
export const registerPurchaseListeners: Epic = (actions, store, { inApp, buildConfig }) =>
  actions.pipe(
    filter(({ type }) => type === 'APP_INITIALISATION_FINISHED'),
    filter(
      () =>
        isInAppPurchasesEnabled(buildConfig) && isFeatureEnabled(store.getState())(Features.IN_APP_PURCHASES),
    ),
    switchMap(() => from(initConnectionIfRequired(inApp))),
    switchMap(() =>
      merge(
        new Observable<StorePurchase>(out => inApp.onPurchase(purchase => out.next(purchase))).pipe(
          filter(purchase => isAwaited(purchase, store)),
          // It may take days to be paid; the site hears of it by the sync then.
          map(purchase =>
            purchase.isUnpaid ? purchaseFailed({ code: paymentIsDue }) : purchaseStartCompletion(purchase),
          ),
        ),
        new Observable<unknown>(out => inApp.onError(error => out.next(error))).pipe(
          map(error => purchaseFailed(toPurchaseError(error))),
        ),
      ),
    ),
  );

// ---- starting ----

/** Stands for the store's purchase where none is made. */
function localPurchase(): StorePurchase {
  const token = `test_${uuid()}_test`;
  return {
    productId: 'test_product_id_test',
    transactionReceipt: isAndroid() ? JSON.stringify({ purchaseToken: token }) : token,
    purchaseToken: token,
  };
}

const askForTestPurchase = (t: Translate) =>
  new Promise<boolean>(resolve => {
    dialogs.alert(
      t('inAppPurchases:testPurchase'),
      t('inAppPurchases:testPurchaseMessage'),
      [
        { text: t('common:no'), style: 'cancel', onPress: () => resolve(false) },
        { text: t('common:yes'), onPress: () => resolve(true) },
      ],
      { cancelable: false },
    );
  });

function toRequest(entry: StoreProduct, member: number | undefined, inApp: Purchases): BuyRequest {
  const { productId: sku, productType } = entry;
  if (isAndroid() && !isTypeSubscription(productType)) return { skus: [sku] };
  const offerToken = isAndroid() ? getOfferToken(entry) : undefined;
  return {
    sku,
    ...(hasStoreKit2(inApp) && member !== undefined && { appAccountToken: member }),
    ...(offerToken && { subscriptionOffers: [{ sku, offerToken }] }),
  };
}

/** What somebody paid for in a sign-up that came to no end. */
const findHeld = ({ productId }: StoreProduct, inApp: Purchases): Observable<AnyAction> =>
  defer(() => loadPurchaseHistory(inApp)).pipe(
    catchError(() => of(undefined)),
    mergeMap((held = []) => {
      const left = held.find(
        purchase => purchase.productId === productId && !purchase.isFinished && !purchase.isUnpaid,
      );
      return left ? [purchaseStartCompletion(left)] : [];
    }),
  );

/** Nothing is paid twice: before the store is asked, what it still holds is told to the site. */
function buy(
  storeProduct: StoreProduct,
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<AnyAction> {
  const { inApp, getApi } = dependencies;
  const member = memberOf(store);
  const left = findUnsent(storeProduct.productId, member);
  if (left) return of(purchaseStartCompletion(left));
  const request = defer(async () => {
    // That would lose a payment of which the site doesn't know yet.
    if (!isAndroid() && isSettled(member)) await inApp.clearPending();
    const ask = isTypeSubscription(storeProduct.productType) ? inApp.buySubscription : inApp.buyProduct;
    await ask(toRequest(storeProduct, member, inApp));
  }).pipe(ignoreElements());
  if (isSettled(member)) return request;
  let isPaid = false; // by a purchase that the store still held
  const earlier =
    member === undefined
      ? findHeld(storeProduct, inApp)
      : syncInAppPurchases(getApi(store.getState().config), store, dependencies, false);
  return concat(
    earlier.pipe(
      tap(({ type }) => {
        isPaid ||= type === 'PURCHASE_START_COMPLETION';
      }),
    ),
    defer(() => (isPaid ? EMPTY : request)),
  );
}

/** A second press on the same button must not open the store twice. */
const isNew = (action: { product: IapProduct }, store: StoreAccess) => {
  const { isUnderWay, pendingPurchaseInfo } = store.getState().inAppPurchases.purchasing;
  return !isUnderWay || pendingPurchaseInfo?.itemId !== action.product.product_id;
};

export const makePurchase: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('PURCHASE_REQUEST')),
    filter(action => isNew(action, store)),
    switchMap(action => {
      const { product, storeProduct, productLocation, itemObject, itemType, withSignup = false } = action;
      const started = purchaseInProgress({
        product,
        storeProduct,
        productLocation: productLocation && { ...productLocation, canAccessApp: action.canAccessApp },
        itemObject,
        itemType,
        integrationType: product.integration_type ?? action.integrationType,
        itemId: product.product_id,
        withSignup,
      });
      const work = defer(() => {
        if (iapTestModeEnabled(store.getState()))
          return from(askForTestPurchase(dependencies.t)).pipe(
            map(isWanted =>
              isWanted ? purchaseStartCompletion(localPurchase()) : purchaseFailed('canceled'),
            ),
          );
        if (isFreeProduct(product)) return of(purchaseStartCompletion(localPurchase()));
        return buy(storeProduct, store, dependencies);
      });
      const failure = (error: unknown) => of(purchaseFailed(toPurchaseError(error)));
      return concat(of(started), work.pipe(catchError(failure)));
    }),
  );

// ---- telling the site ----

function receiptOf({ transactionReceipt, verificationResultIOS }: StorePurchase): string {
  if (!isAndroid()) return verificationResultIOS ?? transactionReceipt;
  return (JSON.parse(transactionReceipt) as { purchaseToken: string }).purchaseToken;
}

/** Somebody who is still signing up is known by the email of the form, or by the provider's account. */
function buyerOf(pending: PendingPurchase, store: StoreAccess): { email?: string; accessToken?: string } {
  if (!pending.withSignup) return {};
  const { isSocial, signupEmail, signupData } = store.getState().signup;
  if (!isSocial) return { email: signupEmail ?? undefined };
  return { accessToken: toTokenRecord((signupData as { data?: unknown }).data).access_token };
}

function order(
  purchase: StorePurchase,
  pending: PendingPurchase,
  store: StoreAccess,
  { getApi, inApp }: Dependencies,
) {
  const state = store.getState();
  const { email, accessToken } = buyerOf(pending, store);
  return asObservable(
    getApi(state.config).createOrder(
      iapTestModeEnabled(state) ? 1 : 0,
      receiptOf(purchase),
      device.os,
      String(pending.product.product_id),
      pending.storeProduct.productId,
      { is_store_kit_2: hasStoreKit2(inApp) ? 1 : 0, purchase_id: purchase.transactionId },
      email,
      accessToken,
    ),
  );
}

function congratulate(
  { productLocation, storeProduct }: PendingPurchase,
  { navigationService, t }: Dependencies,
) {
  if (productLocation?.screenType === 'AppLockScreen' && productLocation.canAccessApp)
    navigationService.switchNavigator('Main');
  dialogs.alert(
    t('inAppPurchases:successfulOrderTitle'),
    t('inAppPurchases:successfulOrderMessage', { label: storeProduct.title }),
  );
}

/** Makes what was bought visible where it was bought. */
function followUp(
  { itemType, itemObject, productLocation = {} }: PendingPurchase,
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<AnyAction | Thunk> {
  const { screenType, productsIds = [], uniqueScreenId = '' } = productLocation;
  if (itemType === 'course' && itemObject)
    return of(requestSingleCourse(itemObject), ...refreshProductsScreen(store.getState()));
  if (screenType === 'ProductsScreen') return of(loadProductsForScreen(productsIds, uniqueScreenId));
  // The site tells of new access by a silent push, which may take its time: who has paid sees it now.
  if (screenType === 'AccessWrapper') tellAccessChange(Object.values(PAGES));
  const reload = settingsReload();
  if (screenType !== 'AppLockScreen' || !reload) return EMPTY;
  const api = dependencies.getApi(store.getState().config);
  return concat(of(settingsLoading()), reload(api, store, dependencies)).pipe(
    catchError((error: unknown) => of(settingsLoadingFailure(getErrorMessage(error)))),
  );
}

/** After a restart the store may deliver what the sync has found as well. */
const inHand = new Set<string>();

export const completePurchase: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('PURCHASE_START_COMPLETION')),
    mergeMap(({ purchase }) => {
      const pending = pendingOf(store);
      const { transactionId: id = '' } = purchase;
      if (!pending || inHand.has(id)) return EMPTY;
      if (id) inHand.add(id);
      const { product, withSignup } = pending;
      const outcome = defer(() => order(purchase, pending, store, dependencies)).pipe(
        concatMap(record => {
          finishPurchase(dependencies.inApp, purchase, product);
          if (!withSignup) congratulate(pending, dependencies);
          return of(
            purchaseSuccess({
              purchase: record,
              integrationType: product.integration_type,
              itemId: product.product_id,
              withSignup,
              initialItem: pending.productLocation?.initialItem,
              isSocial: store.getState().signup.isSocial ?? false,
            }),
          );
        }),
        catchError((error: unknown) => {
          keepUnsent(purchase, memberOf(store));
          const refusal = { ...toPurchaseError(error), isPaid: Boolean(id) };
          return of(purchaseFailed(refusal, product.product_id));
        }),
        finalize(() => inHand.delete(id)),
      );
      return concat(
        outcome,
        defer(() => followUp(pending, store, dependencies)),
      );
    }),
  );
