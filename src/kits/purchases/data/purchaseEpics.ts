import {
  catchError,
  concat,
  debounceTime,
  defer,
  delay,
  EMPTY,
  filter,
  from,
  ignoreElements,
  map,
  merge,
  mergeMap,
  Observable,
  of,
  retry,
  Subject,
  switchMap,
  takeUntil,
  tap,
  throwError,
} from 'rxjs';

import { uuid } from '@/common/records';
import type { Translate } from '@/common/text';
import { isInAppPurchasesEnabled } from '@/config/build/predicates';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { followReturns } from '@/platform/lifecycle/followReturns';
import type { BuyRequest, Purchases } from '@/platform/purchases/types';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess, Thunk } from '@/store/epic';
import { on } from '@/store/requests';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { iapTestModeEnabled } from '@/store/site/settings';

import { getOfferToken } from '../pricing/offers';
import { isAwaited } from './awaited';
import { type Claim, claimOn, isKeptForAnother, openClaims, plainClaims } from './claims';
import { findUntaken, forget, isSettled, isTaken, takePromise, unsettle } from './deliveries';
import { keptForAnother, paymentIsDue, type PurchaseError, wasSynced } from './inAppPurchases';
import { type Member, memberOf } from './members';
import { mayHavePaid, noteAsker } from './payers';
import {
  type IapProduct,
  isConsumable,
  isFreeProduct,
  isTypeSubscription,
  type StoreProduct,
  type StorePurchase,
} from './products';
import {
  itemProductsLoaded,
  purchaseEnded,
  purchaseFailed,
  purchaseInProgress,
  purchaseStartCompletion,
} from './purchaseActions';
import { askWhetherPaid, tellFailure, toPurchaseError } from './purchaseNotices';
import { syncInAppPurchases } from './purchaseSync';
import { requestSingleCourse } from './requestSingleCourse';
import { reloadIfLocked } from './settingsReload';
import { hasStoreKit2, initConnectionIfRequired, loadPurchaseHistory } from './storeConnection';

const isAndroid = () => device.os === 'android';

/** Ends the purchase that is under way, and tells its buyer why. */
function fail(error: PurchaseError, store: StoreAccess, { t }: Dependencies): AnyAction {
  const { isUnderWay, pendingPurchaseInfo: pending } = store.getState().inAppPurchases.purchasing;
  if (isUnderWay && pending) {
    tellFailure(error, pending, t);
    const code = typeof error === 'object' ? error?.code : undefined;
    if (code !== paymentIsDue && code !== keptForAnother)
      noteAsker(pending.storeProduct.productId, undefined);
  }
  return purchaseFailed(error);
}

// ---- what the store delivers ----

/**
 * Stores deliver again what isn't finished, also after its end, and to whoever uses the phone by then. What they hold
 * tells whether it still counts, and whether the site has had it: a delivery doesn't.
 */
async function isFor(member: Member, purchase: StorePurchase, inApp: Purchases): Promise<boolean> {
  if (!purchase.isOver && !isKeptForAnother(purchase, member)) return true;
  const held = await loadPurchaseHistory(inApp).catch(() => undefined);
  const found = held?.find(({ transactionId }) => transactionId === purchase.transactionId);
  return found !== undefined && !isKeptForAnother(found, member);
}

const calm = 1000; // ms: iPhones hand out all that isn't finished at each start, one by one

/** Tells the site of what was paid while nobody was buying it: in cash, with a parent's consent, for another month. */
const syncLate = (
  late: Observable<void>,
  actions: Observable<AnyAction>,
  store: StoreAccess,
  dependencies: Dependencies,
) =>
  merge(
    late,
    merge(
      new Observable<unknown>(out => followReturns(() => out.next(undefined))),
      actions.pipe(filter(on('NETWORK_STATUS_CHANGE', ({ online }) => online))),
    ).pipe(filter(() => mayHavePaid(memberOf(store)))),
  ).pipe(
    debounceTime(calm),
    filter(() => store.getState().auth.isLoggedIn && !isSettled(memberOf(store))),
    mergeMap(() =>
      syncInAppPurchases(dependencies.getApi(store.getState().config), store, dependencies, false),
    ),
  );

/** A new start of the app listens in place of the last one: there is one listener of each kind. */
export const registerPurchaseListeners: Epic = (actions, store, dependencies) => {
  const { inApp, buildConfig } = dependencies;
  const late = new Subject<void>();
  return actions.pipe(
    filter(on('APP_INITIALISATION_FINISHED')),
    filter(
      () =>
        isInAppPurchasesEnabled(buildConfig) && isFeatureEnabled(store.getState())(Features.IN_APP_PURCHASES),
    ),
    switchMap(() => from(initConnectionIfRequired(inApp))),
    switchMap(() =>
      merge(
        new Observable<StorePurchase>(out => inApp.onPurchase(purchase => out.next(purchase))).pipe(
          tap(unsettle), // a parent may have allowed it just now, whoever uses the phone
          mergeMap(async purchase => ((await isFor(memberOf(store), purchase, inApp)) ? [purchase] : [])),
          mergeMap(purchases => purchases),
          filter(purchase => {
            const isWanted = isAwaited(purchase, store);
            if (!isWanted && !purchase.isUnpaid && !isTaken(purchase)) late.next();
            return isWanted;
          }),
          map(purchase =>
            purchase.isUnpaid
              ? fail({ code: paymentIsDue }, store, dependencies)
              : purchaseStartCompletion(purchase),
          ),
        ),
        new Observable<unknown>(out => inApp.onError(error => out.next(error))).pipe(
          map(error => fail(toPurchaseError(error), store, dependencies)),
        ),
        syncLate(late, actions, store, dependencies),
      ),
    ),
  );
};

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
      t('common:Test Purchase'),
      t(
        'common:Payments can only be collected in release apps. Do you want to make a test purchase of this product?',
      ),
      [
        { text: t('common:no'), style: 'cancel', onPress: () => resolve(false) },
        { text: t('common:yes'), onPress: () => resolve(true) },
      ],
      { cancelable: false },
    );
  });

function toRequest(entry: StoreProduct, member: Member, inApp: Purchases): BuyRequest {
  const { productId: sku, productType } = entry;
  const account = member && (isAndroid() || hasStoreKit2(inApp)) && { appAccountToken: member.account };
  if (isAndroid() && !isTypeSubscription(productType)) return { skus: [sku], ...account };
  const offerToken = isAndroid() ? getOfferToken(entry) : undefined;
  return {
    sku,
    ...account,
    ...(offerToken && { subscriptionOffers: [{ sku, offerToken }] }),
  };
}

/** What somebody paid for in a sign-up that came to no end. */
const findHeld = ({ productId }: StoreProduct, member: Member, inApp: Purchases): Observable<AnyAction> =>
  defer(() => loadPurchaseHistory(inApp)).pipe(
    catchError(() => of(undefined)),
    mergeMap((held = []) => {
      const left = held.find(
        purchase =>
          purchase.productId === productId &&
          !purchase.isFinished &&
          !purchase.isUnpaid &&
          plainClaims.includes(claimOn(purchase, member)),
      );
      return left ? [purchaseStartCompletion(left)] : [];
    }),
  );

/**
 * Apple's kit says nothing of some purchases that come to nothing, as of a product that is owned for good: it only ends
 * its work. What it does tell has arrived by then, but for some milliseconds.
 */
const silence = 2000; // ms

/** The store would hand out the other's purchase in place of a new one, or refuse without saying why. */
const unlessHeld = (
  productId: string,
  member: Member,
  { inApp, t }: Dependencies,
  purchase: (isHeld: boolean) => Observable<AnyAction>,
): Observable<AnyAction> =>
  defer(() => loadPurchaseHistory(inApp)).pipe(
    catchError(() => of(undefined)),
    mergeMap(async (held = []) => {
      const same = held.filter(each => each.productId === productId);
      const findPaid = (...claims: readonly Claim[]) =>
        same.find(each => !each.isUnpaid && claims.includes(claimOn(each, member)));
      const abandoned = findPaid('abandoned'); // subscriptions outlive the account
      if (abandoned) return of(purchaseStartCompletion(abandoned));
      const open = findPaid(...openClaims);
      if (open && (await askWhetherPaid(t))) return of(purchaseStartCompletion(open));
      if (same.some(each => isKeptForAnother(each, member)))
        return throwError(() => ({ code: keptForAnother }));
      if (same.some(each => each.isUnpaid)) return throwError(() => ({ code: paymentIsDue }));
      return purchase(same.some(each => !each.isFinished));
    }),
    mergeMap(outcome => outcome),
  );

/** Another phone may have paid since with the same store account. A store that doesn't say counts as if it had. */
async function holdsNews(inApp: Purchases): Promise<boolean> {
  const held = await loadPurchaseHistory(inApp).catch(() => undefined);
  return held?.some(purchase => !purchase.isFinished && !isTaken(purchase)) ?? true;
}

/** Another device may have bought it meanwhile, in a store whose account is another: this one would take money again. */
function orOwned(
  { product, storeProduct, itemObject, itemId = '', integrationType }: ActionOf<'PURCHASE_REQUEST'>,
  store: StoreAccess,
  dependencies: Dependencies,
  purchase: Observable<AnyAction | Thunk>,
): Observable<AnyAction | Thunk> {
  const { getApi, t } = dependencies;
  const { config, auth } = store.getState();
  if (!auth.isLoggedIn) return purchase;
  const query = { include: [product.product_id] };
  return defer(() => asObservable(getApi(config).getProductsByIds(query))).pipe(
    retry({ count: 1, delay: 1000 }), // a site that doesn't answer couldn't take the order either
    mergeMap(([now]) => {
      if (!now?.has_access) return purchase;
      dialogs.alert(storeProduct.title, t('productsScreen:purchasedLabel'));
      return concat(
        of(
          itemProductsLoaded({ itemObject, itemId, integrationType }, [now], []),
          purchaseEnded(),
          ...(itemObject ? [requestSingleCourse(itemObject)] : []),
        ),
        reloadIfLocked(store, dependencies),
      );
    }),
  );
}

/** Google gives the money back for what the site hasn't taken within days. */
async function isHeld({ transactionId }: StorePurchase, inApp: Purchases): Promise<boolean> {
  const held = await loadPurchaseHistory(inApp).catch(() => undefined);
  return held?.some(purchase => purchase.transactionId === transactionId) ?? true;
}

/**
 * Google sells what gets used up only after it has been told so. The site may have confirmed the last one itself, or
 * not said what it is.
 */
async function useUp(sku: string, inApp: Purchases): Promise<void> {
  const held = await loadPurchaseHistory(inApp).catch(() => undefined);
  const taken = held?.filter(({ productId, isFinished }) => productId === sku && isFinished) ?? [];
  await Promise.all(taken.map(purchase => inApp.finish({ purchase, isConsumable: true })));
}

/** Nothing is paid twice: before the store is asked, what it still holds is told to the site. */
function buy(
  action: ActionOf<'PURCHASE_REQUEST'>,
  actions: Observable<AnyAction>,
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<AnyAction | Thunk> {
  const { product, storeProduct } = action;
  const { inApp, getApi } = dependencies;
  const member = memberOf(store);
  const left = findUntaken(storeProduct.productId, member);
  if (left?.stage === 'sending') return EMPTY; // the end of that order ends this purchase, too
  if (left)
    return defer(() => isHeld(left.purchase, inApp)).pipe(
      mergeMap(isStill => {
        if (isStill) return of(purchaseStartCompletion(left.purchase));
        forget(left.purchase);
        return buy(action, actions, store, dependencies);
      }),
    );
  const asked = defer(async () => {
    // That would lose a payment of which the site doesn't know yet.
    if (!isAndroid() && isSettled(member)) await inApp.clearPending();
    if (isAndroid() && isConsumable(product)) await useUp(storeProduct.productId, inApp);
    const ask = isTypeSubscription(storeProduct.productType) ? inApp.buySubscription : inApp.buyProduct;
    noteAsker(storeProduct.productId, member);
    unsettle(); // until the site has heard of this one
    await ask(toRequest(storeProduct, member, inApp));
  });
  const answered = actions.pipe(
    filter(action => isAction(action, 'PURCHASE_START_COMPLETION', 'PURCHASE_FAILED')),
  );
  const request = isAndroid()
    ? asked.pipe(ignoreElements())
    : asked.pipe(
        delay(silence),
        map(() => purchaseEnded()),
        takeUntil(answered),
      );
  const pay = (isHeld: boolean) =>
    defer(() =>
      isConsumable(product) && !isHeld && takePromise(storeProduct.productId, member)
        ? throwError(() => ({ code: wasSynced }))
        : request,
    );
  let isPaid = false; // by a purchase that the store still held
  const earlier = defer(() =>
    store.getState().auth.isLoggedIn
      ? syncInAppPurchases(getApi(store.getState().config), store, dependencies, false)
      : findHeld(storeProduct, member, inApp),
  );
  const payOnce = concat(
    earlier.pipe(
      tap(action => {
        isPaid ||= typeof action !== 'function' && isAction(action, 'PURCHASE_START_COMPLETION');
      }),
    ),
    // A sync that ran already may have found what ends this purchase.
    defer(() =>
      isPaid || !store.getState().inAppPurchases.purchasing.isUnderWay
        ? EMPTY
        : unlessHeld(storeProduct.productId, member, dependencies, pay),
    ),
  );
  const payAnew = isAndroid()
    ? pay(false)
    : defer(() => holdsNews(inApp)).pipe(
        tap(hasNews => {
          if (hasNews) unsettle();
        }),
        mergeMap(hasNews => (hasNews ? payOnce : pay(false))),
      );
  // Settled at the press: later the site may have heard of an earlier payment, which this press means.
  return orOwned(action, store, dependencies, isSettled(member) ? payAnew : payOnce);
}

/** Once the account is made nothing is left of its form, and nobody would get what is paid here. */
function returnToForm({ navigationService }: Dependencies): AnyAction {
  navigationService.navigate({ name: 'Auth', params: { screen: 'SignupScreen', initial: false } });
  return purchaseEnded();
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
        if (withSignup && !store.getState().signup.signupData) return of(returnToForm(dependencies));
        if (iapTestModeEnabled(store.getState()))
          return from(askForTestPurchase(dependencies.t)).pipe(
            map(isWanted => (isWanted ? purchaseStartCompletion(localPurchase()) : purchaseEnded())),
          );
        if (isFreeProduct(product)) return of(purchaseStartCompletion(localPurchase()));
        return buy(action, actions, store, dependencies);
      });
      const failure = (error: unknown) => of(fail(toPurchaseError(error), store, dependencies));
      return concat(of(started), work.pipe(catchError(failure)));
    }),
  );
