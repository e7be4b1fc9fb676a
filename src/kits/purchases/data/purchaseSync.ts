import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  from,
  ignoreElements,
  merge,
  mergeMap,
  type Observable,
  of,
  tap,
} from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import { onSessionEnd } from '@/api/session';
import { isFinalRefusal, messageToStore } from '@/common/errors';
import type { Translate } from '@/common/text';
import { isEnabledForPlatform, isInAppPurchasesEnabled } from '@/config/build/predicates';
import { device } from '@/platform/device';
import type { Purchases } from '@/platform/purchases/types';
import type { OrderRecord } from '@/records/purchases';
import type { SettingsRecord } from '@/records/settings';
import { type AnyAction, isAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess, Thunk } from '@/store/epic';
import { loadLateReducers } from '@/store/lateReducers';
import { on } from '@/store/requests';
import { iapTestModeEnabled } from '@/store/site/settings';

import { isAwaited } from './awaited';
import {
  dropPromises,
  finishPurchase,
  isKeptForAnother,
  isSending,
  isTaken,
  receiptOf,
  settle,
  unsettle,
} from './deliveries';
import {
  adoptSignUp,
  isOf,
  isOfAnother,
  isOfDeleted,
  isOfSignUp,
  mayBeLeft,
  mayHavePaid,
  type Member,
  memberOf,
  noteDeleted,
  noteOwner,
} from './payers';
import { type IapProduct, listingOf, type StorePurchase } from './products';
import {
  purchasesSynced,
  purchaseStartCompletion,
  purchaseSyncFailed,
  type SyncMessage,
} from './purchaseActions';
import { refreshProductsScreen } from './refreshProductsScreen';
import { reloadIfLocked } from './settingsReload';
import { hasStoreKit2, initConnectionIfRequired, loadPurchaseHistory } from './storeConnection';

const noticeDelay = 1000; // ms; the member has seen that something happens

export const iapEnabled = ({ features }: Partial<SettingsRecord>): boolean =>
  isEnabledForPlatform((features as Record<string, object> | undefined)?.in_app_purchases);

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** The newest entry of each product. */
function latest<T>(list: readonly T[], productOf: (item: T) => unknown, timeOf: (item: T) => number) {
  const byProduct = new Map<string, T>();
  for (const item of list) {
    const product = String(productOf(item));
    const known = byProduct.get(product);
    if (!known || timeOf(item) > timeOf(known)) byProduct.set(product, item);
  }
  return byProduct;
}

const orderTime = ({ transaction_date_ms: time }: OrderRecord) => Number(time ?? 0);

/**
 * Those that the site has still to hear of, and those that it knows. Its orders don't tell for which payment they are:
 * it is asked for each that isn't finished, and makes no second order for the same one. Of the others, and of what is
 * renewed, the newest of each product counts.
 */
function sortOut(purchases: readonly StorePurchase[], orders: readonly OrderRecord[], isManual: boolean) {
  const ordered = latest(orders, order => order.store_product_id, orderTime);
  const bought = latest(
    purchases,
    purchase => purchase.productId,
    purchase => purchase.transactionDate ?? 0,
  );
  const [unknown, known]: [StorePurchase[], StorePurchase[]] = [[], []];
  for (const purchase of purchases) {
    const isOpen = !purchase.isFinished && !purchase.isRenewal && !isTaken(purchase);
    if (!isOpen && bought.get(purchase.productId) !== purchase) continue;
    const order = ordered.get(purchase.productId);
    const isMissing = !order || orderTime(order) < (purchase.transactionDate ?? 0);
    const isNews = isManual
      ? isMissing || order.order_status === 'cancelled'
      : isMissing && !isTaken(purchase);
    (isOpen || isNews ? unknown : known).push(purchase);
  }
  return { unknown, known };
}

const findProduct = (products: readonly IapProduct[], { productId }: StorePurchase) =>
  products.find(product => listingOf(product).store_product_id === productId);

/**
 * Ends what the site has taken. Only the site knows what is used up and may be bought again; where it doesn't say,
 * the purchase is kept. Gives the site's products among them.
 */
async function finishAll(
  api: AxiosApi,
  inApp: Purchases,
  member: Member,
  taken: readonly StorePurchase[],
  orders: readonly OrderRecord[],
): Promise<readonly IapProduct[]> {
  if (taken.length === 0) return [];
  const skus = new Set(taken.map(({ productId }) => productId));
  const include = orders
    .filter(order => skus.has(String(order.store_product_id)))
    .flatMap(order => order.fxapp_product_id ?? []);
  const products = await api.getProductsByIds({ include: [...new Set(include)] }).promise.catch(() => []);
  for (const purchase of taken) finishPurchase(inApp, purchase, member, findProduct(products, purchase));
  return products;
}

interface Outcome {
  message: SyncMessage;
  awaited: readonly (readonly [StorePurchase, OrderRecord?])[]; // those that the site knows have their order
  hasNews: boolean;
  arrived: readonly string[]; // names of what was paid earlier, and is the member's only now
}

async function sync(
  api: AxiosApi,
  store: StoreAccess,
  { inApp, t }: Dependencies,
  isManual: boolean,
): Promise<Outcome> {
  await initConnectionIfRequired(inApp);
  const member = memberOf(store);
  const since = unsettle();
  const testMode = iapTestModeEnabled(store.getState()) ? 1 : 0;
  const [held, orders] = await Promise.all([loadPurchaseHistory(inApp), api.getOrders().promise]);
  const isViewing = Boolean(store.getState().user.isViewingAsUserId);
  // The store knows the address of the sign-up for good, the site also the one that it was changed to.
  const isRenewed = (purchase: StorePurchase) =>
    purchase.isRenewal &&
    isOfSignUp(purchase) &&
    orders.some(order => order.store_product_id === purchase.productId && order.order_status !== 'cancelled');
  const isOthers = (purchase: StorePurchase) => isKeptForAnother(purchase, member) && !mayBeLeft(purchase);
  const paid = (held ?? []).filter(purchase => !purchase.isUnpaid);
  const claimable =
    isManual && !isViewing
      ? paid.filter(purchase => !purchase.isRenewal && isOfSignUp(purchase) && isOthers(purchase))
      : [];
  const isClaimed =
    claimable.length > 0 && (await import('./purchaseNotices').then(it => it.askWhetherPaid(t)));
  const isKept = (purchase: StorePurchase) =>
    isOthers(purchase) && !isRenewed(purchase) && !(isClaimed && claimable.includes(purchase));
  // What a moderator has paid is never the member's whose eyes they look through.
  const isMeant = (purchase: StorePurchase) => {
    if (isViewing) return isOf(purchase, member);
    return isManual ? !isKept(purchase) : !isOfAnother(purchase, member) || isRenewed(purchase);
  };
  const purchases = paid.filter(isMeant);
  if (held)
    dropPromises(
      member,
      (product, time) =>
        !paid.some(({ productId }) => productId === product) &&
        !orders.some(order => order.store_product_id === product && orderTime(order) >= time),
    );
  const { unknown, known } = sortOut(purchases, orders, isManual);
  const bought = unknown.filter(purchase => isAwaited(purchase, store));
  const others = unknown.filter(purchase => !bought.includes(purchase) && !isSending(purchase));
  const refusals: unknown[] = [];
  const made = await Promise.all(
    others.map(async purchase => {
      const { productId, transactionId } = purchase;
      const earlier = orders.findLast(order => String(order.store_product_id) === productId);
      try {
        const order = await api.createOrder(
          testMode,
          receiptOf(purchase),
          device.os,
          earlier?.fxapp_product_id ?? productId,
          productId,
          { is_store_kit_2: hasStoreKit2(inApp) ? 1 : 0, purchase_id: transactionId },
        ).promise;
        return { ...order, store_product_id: productId };
      } catch (error) {
        // The others go on: the store gives the money back for what isn't finished.
        const isTheirs = purchase.isFinished && isOfAnother(purchase, member); // a family may share the store's account
        if (!isTheirs || !isFinalRefusal(error)) refusals.push(error);
        return undefined;
      }
    }),
  );
  for (const purchase of known) if (purchase.isFinished) noteOwner(purchase, member);
  const taken = [
    ...others.filter((_purchase, at) => made[at]),
    ...known.filter(purchase => !purchase.isFinished), // the end got lost after the order
  ];
  const products = await finishAll(api, inApp, member, taken, [
    ...orders,
    ...made.filter(order => order !== undefined),
  ]);
  // Whoever has all settled may clear what the store holds open: nothing of others, or still due, may be among it.
  const isLeft = held?.some(
    purchase =>
      isSending(purchase) ||
      isOfDeleted(purchase) ||
      (!purchase.isFinished && !isTaken(purchase) && (purchase.isUnpaid || !isMeant(purchase))),
  );
  if (held && !isLeft && refusals.length === 0 && member === memberOf(store)) settle(member, since);
  const awaited = [
    ...bought.map(purchase => [purchase] as const),
    // "Buy" was pressed meanwhile: it is paid.
    ...others.flatMap((purchase, at) => (isAwaited(purchase, store) ? [[purchase, made[at]] as const] : [])),
  ];
  const isLate = ({ isFinished, isRenewal }: StorePurchase) => !isFinished && !isRenewal;
  const late = others.filter(
    (purchase, at) => made[at] && isLate(purchase) && !awaited.some(([each]) => each === purchase),
  );
  const hasNews = made.some(Boolean);
  if (refusals.length > 0 && !hasNews && awaited.length === 0) throw refusals[0];
  if (!isManual) {
    const arrived = late.map(purchase => findProduct(products, purchase)?.product_name ?? purchase.productId);
    return { message: '', awaited, hasNews, arrived };
  }
  const outcome = { awaited, hasNews, arrived: [] };
  if (hasNews || awaited.length > 0) {
    await wait(noticeDelay);
    return { ...outcome, message: 'syncSuccess' };
  }
  if (paid.some(isKept)) return { ...outcome, message: 'syncKept' };
  const isKnown = orders.length > 0 || purchases.some(purchase => !isOfAnother(purchase, member));
  return { ...outcome, message: isKnown ? 'syncKnown' : 'syncNothing' };
}

let last: Promise<unknown> = Promise.resolve();

/** Side by side, two would order the same payment: neither sees the other's order on the site. */
function syncInTurn(...given: Parameters<typeof sync>): Promise<Outcome> {
  const [, store] = given;
  const member = memberOf(store);
  unsettle(); // whoever buys now waits for what this finds
  const nothing: Outcome = { message: '', awaited: [], hasNews: false, arrived: [] };
  const turn = last.then(() => (member === memberOf(store) ? sync(...given) : nothing));
  // Answers to a former member never come: the next one doesn't wait for them.
  const sessionEnd = new Promise<void>(resolve => onSessionEnd(resolve));
  last = Promise.race([turn.catch(() => undefined), sessionEnd]);
  return turn;
}

/** The start of the app, which syncs as well, does without these words. */
async function tellArrived(names: readonly string[], t: Translate): Promise<void> {
  const [{ tellSuccess }] = await Promise.all([import('./purchaseNotices'), loadLateReducers()]);
  for (const name of names) tellSuccess(name, t);
}

/** Tells the site of purchases that the phone's store knows and the site doesn't. */
export function syncInAppPurchases(
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
  isManualSync: boolean,
): Observable<AnyAction | Thunk> {
  return defer(() => {
    if (device.emulator || !store.getState().auth.isLoggedIn) return of(purchasesSynced('syncNothing'));
    return from(syncInTurn(api, store, dependencies, isManualSync)).pipe(
      tap(({ arrived }) => {
        if (arrived.length > 0) void tellArrived(arrived, dependencies.t).catch(() => undefined); // the button tells, too
      }),
      mergeMap(({ message, awaited, hasNews }) =>
        concat(
          [
            ...awaited.map(found => purchaseStartCompletion(...found)),
            purchasesSynced(message),
            ...(hasNews || message === 'syncSuccess' ? refreshProductsScreen(store.getState()) : []),
          ],
          hasNews ? reloadIfLocked(store, dependencies) : EMPTY,
        ),
      ),
      catchError((error: unknown) =>
        of(purchaseSyncFailed(messageToStore(error), isManualSync ? 'syncErrorMessage' : '')),
      ),
    );
  });
}

/** Of a payment that the phone had no room to note the store alone knows. */
async function hasPaid(store: StoreAccess, { inApp, buildConfig }: Dependencies): Promise<boolean> {
  const member = memberOf(store);
  if (mayHavePaid(member)) return true;
  if (!isInAppPurchasesEnabled(buildConfig)) return false;
  await initConnectionIfRequired(inApp);
  const held = await loadPurchaseHistory(inApp).catch(() => undefined);
  return held?.some(purchase => !purchase.isFinished && isOf(purchase, member)) ?? false;
}

/** Also for members who have signed out before the site heard of their payment, and come back. */
export const manualySyncPurchases: Epic = (actions, store, dependencies) => {
  const sync = (isManual: boolean) =>
    syncInAppPurchases(dependencies.getApi(store.getState().config), store, dependencies, isManual);
  return merge(
    actions.pipe(
      filter(on('IAP_SYNC_REQUEST')),
      mergeMap(() => sync(true)),
    ),
    actions.pipe(
      filter(action => isAction(action, 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS')),
      tap(() => adoptSignUp(store)),
      mergeMap(() => hasPaid(store, dependencies)),
      filter(Boolean),
      mergeMap(() => sync(false)),
    ),
    actions.pipe(
      filter(on('DELETE_ACCOUNT_SUCCESS')),
      tap(() => noteDeleted(memberOf(store))),
      ignoreElements(),
    ),
  );
};
