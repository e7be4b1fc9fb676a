import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  filter,
  finalize,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  take,
  tap,
} from 'rxjs';

import { isFinalRefusal } from '@/common/errors';
import { checkedSignUp } from '@/kits/session/checkedSignUp';
import { tellAccessChange } from '@/navigation/access/accessChanges';
import { PAGES } from '@/navigation/access/records';
import type { Purchases } from '@/platform/purchases/types';
import type { OrderRecord } from '@/records/purchases';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess, Thunk } from '@/store/epic';
import { on } from '@/store/requests';

import { claimOn } from './claims';
import {
  findOrder,
  finishOrdered,
  finishPurchase,
  isSending,
  isTaken,
  noteOrdered,
  notePromise,
  noteRefused,
  noteSending,
  takePromise,
} from './deliveries';
import type { PurchaseError } from './inAppPurchases';
import { isActing, isSameMember, type Member, memberOf } from './members';
import { orderFor } from './orderFor';
import { isTypeSubscription, type StorePurchase } from './products';
import {
  loadProductsForScreen,
  type PendingPurchase,
  purchaseFailed,
  purchaseSuccess,
  setReadyPurchase,
} from './purchaseActions';
import { tellFailure, tellSuccess, toPurchaseError } from './purchaseNotices';
import { refreshProductsScreen } from './refreshProductsScreen';
import { requestSingleCourse } from './requestSingleCourse';
import { reloadSettings } from './settingsReload';
import { loadPurchaseHistory } from './storeConnection';

/** Somebody who is still signing up is known by the email of the form, or by the provider's account. */
function newcomerIn(store: StoreAccess): { email?: string; accessToken?: string } {
  const account = checkedSignUp(store.getState())?.account;
  return account
    ? { accessToken: account.access_token }
    : { email: store.getState().signup.signupEmail ?? undefined };
}

const order = (
  purchase: StorePurchase,
  { product, storeProduct, withSignup }: PendingPurchase,
  store: StoreAccess,
  dependencies: Dependencies,
) =>
  asObservable(
    orderFor(
      purchase,
      {
        productId: String(product.product_id),
        storeProductId: storeProduct.productId,
        ...(withSignup && newcomerIn(store)),
      },
      dependencies.getApi(store.getState().config),
      store,
      dependencies,
    ),
  );

/**
 * Who signs up may correct the address while the site takes the order: it would then be nobody's, and the site hears of
 * the payment anew.
 */
const orderForNewcomer = (
  purchase: StorePurchase,
  pending: PendingPurchase,
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<OrderRecord> =>
  defer(() => {
    const buyer = memberOf(store);
    const known = findOrder(purchase, buyer);
    const isCorrected = () => !isActing(buyer, store) && isSameMember(buyer, memberOf(store));
    return (known ? of(known) : order(purchase, pending, store, dependencies)).pipe(
      concatMap(record =>
        isCorrected() ? orderForNewcomer(purchase, pending, store, dependencies) : of(record),
      ),
    );
  });

/** Whether the store renews another subscription beside this one. iPhones let one of a group take another's place. */
async function hasAnother({ productId, group }: StorePurchase, member: Member, inApp: Purchases) {
  const held = await loadPurchaseHistory(inApp).catch(() => undefined);
  const others = held?.filter(other => other.productId !== productId && (!group || other.group !== group));
  return others?.some(other => other.isAutoRenewing && claimOn(other, member) === 'own') ?? false;
}

async function congratulate(
  purchase: StorePurchase,
  { productLocation, storeProduct }: PendingPurchase,
  member: Member,
  { navigationService, inApp, t }: Dependencies,
) {
  const { screenType, canAccessApp } = productLocation ?? {};
  if (screenType === 'AppLockScreen' && canAccessApp) navigationService.switchNavigator('Main');
  const { title, productType } = storeProduct;
  tellSuccess(title, t, isTypeSubscription(productType) && (await hasAnother(purchase, member, inApp)));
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
  return screenType === 'AppLockScreen' ? reloadSettings(store, dependencies) : EMPTY;
}

/** With the purchase the choice is gone, which the form still needs when the account can't be made. */
const chooseAgain = (
  actions: Observable<AnyAction>,
  { product, storeProduct, productLocation }: PendingPurchase,
) =>
  actions.pipe(
    filter(action => isAction(action, 'SIGNUP_SUCCESS', 'SIGNUP_FAILURE', 'SIGNUP_EXIT')),
    take(1),
    filter(on('SIGNUP_FAILURE')),
    map(() => setReadyPurchase({ product, storeProduct, productLocation })),
  );

const patience = 5000; // ms that a buyer waits for the word that the site hasn't taken the order

/** Tells the site what was bought. After a restart the store may deliver what the sync has found as well. */
const completeEach: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('PURCHASE_START_COMPLETION')),
    mergeMap(({ purchase, made }) => {
      const { pendingPurchaseInfo: pending } = store.getState().inAppPurchases.purchasing;
      if (!pending || isSending(purchase)) return EMPTY;
      const member = memberOf(store);
      noteSending(purchase, member);
      const { product, withSignup } = pending;
      const ask = withSignup ? orderForNewcomer : order;
      let refusal: PurchaseError | undefined;
      /** New settings bring a sync, which may have made the order after all. */
      const tellRefusal = () => {
        if (refusal && !isTaken(purchase)) tellFailure(refusal, pending, dependencies.t);
        refusal = undefined;
      };
      const outcome = defer(() => (made ? of(made) : ask(purchase, pending, store, dependencies))).pipe(
        concatMap(record => {
          if (withSignup) noteOrdered(purchase, memberOf(store), product, record);
          else {
            finishPurchase(dependencies.inApp, purchase, member, product);
            takePromise(purchase.productId, member);
            void congratulate(purchase, pending, member, dependencies);
          }
          const success = purchaseSuccess({
            purchase: record,
            integrationType: product.integration_type,
            itemId: product.product_id,
            withSignup,
            initialItem: pending.productLocation?.initialItem,
            isSocial: store.getState().signup.isSocial ?? false,
          });
          return merge(withSignup ? chooseAgain(actions, pending) : EMPTY, of(success));
        }),
        catchError((error: unknown) => {
          noteRefused(purchase, member);
          const [isPaid, isFinal] = [Boolean(purchase.transactionId), isFinalRefusal(error)];
          if (isPaid && !isFinal && !withSignup) notePromise(purchase, member);
          refusal = { ...toPurchaseError(error), isPaid, isFinal };
          return of(purchaseFailed(refusal, product.product_id));
        }),
        finalize(() => {
          if (isSending(purchase)) noteRefused(purchase, member); // given up on the way
        }),
      );
      return concat(
        outcome,
        defer(() => {
          const timer = setTimeout(tellRefusal, patience);
          const complete = () => {
            clearTimeout(timer);
            tellRefusal();
          };
          return followUp(pending, store, dependencies).pipe(tap({ complete }));
        }),
      );
    }),
  );

export const completePurchase: Epic = (actions, store, dependencies) =>
  merge(
    completeEach(actions, store, dependencies),
    actions.pipe(
      filter(on('SIGNUP_SUCCESS')),
      tap(() => {
        const { purchasingResult: made } = store.getState().inAppPurchases.purchasing;
        if (made) finishOrdered(dependencies.inApp, memberOf(store), made);
      }),
      ignoreElements(),
    ),
  );
