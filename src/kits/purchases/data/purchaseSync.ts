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
import { tellAccessChange } from '@/navigation/access/accessChanges';
import { PAGES } from '@/navigation/access/records';
import { device } from '@/platform/device';
import type { Purchases } from '@/platform/purchases/types';
import type { OrderRecord } from '@/records/purchases';
import type { SettingsRecord } from '@/records/settings';
import { type AnyAction, isAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess, Thunk } from '@/store/epic';
import { loadLateReducers } from '@/store/lateReducers';
import { on } from '@/store/requests';

import { isAwaited } from './awaited';
import { claimOn, plainClaims } from './claims';
import { finishPurchase, isSending, isTaken, settle, takePromise, unsettle } from './deliveries';
import { findPurchases, type Found, nothingNew, sortOut, wasGiven } from './findPurchases';
import { adoptSignUp, isActing, type Member, memberOf, noteDeleted } from './members';
import { orderFor } from './orderFor';
import { mayHavePaid, noteOwner } from './payers';
import { type IapProduct, isConsumable, listingOf, type StorePurchase } from './products';
import {
  itemProductsLoaded,
  purchasesSynced,
  purchaseStartCompletion,
  purchaseSyncFailed,
  type SyncMessage,
} from './purchaseActions';
import { refreshProductsScreen } from './refreshProductsScreen';
import { reloadIfLocked } from './settingsReload';
import { initConnectionIfRequired, loadPurchaseHistory } from './storeConnection';

const noticeDelay = 1000; // ms; the member has seen that something happens

export const iapEnabled = ({ features }: Partial<SettingsRecord>): boolean =>
  isEnabledForPlatform((features as Record<string, object> | undefined)?.in_app_purchases);

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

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
  const ask = () => api.getProductsByIds({ include: [...new Set(include)] }).promise;
  const products = await ask()
    .catch(() => wait(noticeDelay).then(ask))
    .catch(() => []);
  for (const purchase of taken) finishPurchase(inApp, purchase, member, findProduct(products, purchase));
  return products;
}

interface Sent {
  purchase: StorePurchase;
  order?: OrderRecord;
  refusal?: unknown;
}

/** One that the site refuses holds up no other: the store gives the money back for what isn't finished. */
const send = (
  purchases: readonly StorePurchase[],
  { orders, claimOf }: Found,
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
): Promise<Sent[]> =>
  Promise.all(
    purchases.map(async purchase => {
      const { productId: storeProductId, isFinished } = purchase;
      const earlier = orders.findLast(order => String(order.store_product_id) === storeProductId);
      const productId = earlier?.fxapp_product_id ?? storeProductId;
      try {
        const wanted = { productId, storeProductId };
        const order = await orderFor(purchase, wanted, api, store, dependencies).promise;
        return { purchase, order: { ...order, store_product_id: storeProductId } };
      } catch (refusal) {
        const isOthers = isFinished && !plainClaims.includes(claimOf(purchase)); // a family's account
        return isOthers && isFinalRefusal(refusal) ? { purchase } : { purchase, refusal };
      }
    }),
  );

interface Outcome {
  message: SyncMessage;
  awaited: readonly (readonly [StorePurchase, OrderRecord?])[]; // those that the site knows have their order
  hasNews: boolean;
  arrived: readonly string[]; // names of what was paid earlier, and is the member's only now
  products: readonly IapProduct[]; // as they are since
}

async function sync(
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
  isManual: boolean,
): Promise<Outcome> {
  const { inApp } = dependencies;
  await initConnectionIfRequired(inApp);
  const member = memberOf(store);
  const since = unsettle();
  const found = await findPurchases(api, store, dependencies, member, isManual);
  const { held, orders, claimOf, isMeant } = found;

  const { unknown, known } = sortOut(found, isManual);
  const isBought = (purchase: StorePurchase) => isAwaited(purchase, store);
  const bought = unknown.filter(isBought);
  const others = unknown.filter(purchase => !bought.includes(purchase) && !isSending(purchase));
  const sent = await send(others, found, api, store, dependencies);

  const made = sent.filter(({ order }) => order);
  for (const purchase of known) if (purchase.isFinished) noteOwner(purchase, member);
  const taken = [
    ...made.map(({ purchase }) => purchase),
    ...known.filter(purchase => !purchase.isFinished), // the end got lost after the order
  ];
  const newOrders = made.flatMap(({ order = [] }) => order);
  const products = await finishAll(api, inApp, member, taken, [...orders, ...newOrders]);
  const refused = sent.find(({ refusal }) => refusal !== undefined);
  // Whoever has all settled may clear what the store holds open: nothing of others, or still due, may be among it.
  const isLeft = (purchase: StorePurchase) =>
    isSending(purchase) ||
    claimOf(purchase) === 'abandoned' ||
    (!purchase.isFinished && !isTaken(purchase) && !isMeant(purchase));
  if (held && !held.some(isLeft) && !refused && isActing(member, store)) settle(member, since);

  const awaited = [
    ...bought.map(purchase => [purchase] as const),
    // "Buy" was pressed meanwhile: it is paid.
    ...sent.flatMap(({ purchase, order }) => (isBought(purchase) ? [[purchase, order] as const] : [])),
  ];
  const hasNews = made.length > 0;
  if (refused && !hasNews && awaited.length === 0) throw refused.refusal;
  if (!isManual) {
    const late = made.filter(
      ({ purchase }) =>
        !purchase.isFinished && !purchase.isRenewal && !awaited.some(([each]) => each === purchase),
    );
    const arrived = late.flatMap(({ purchase, order }) => {
      const product = findProduct(products, purchase);
      const isPromised = takePromise(purchase.productId, member); // who reads it buys another one
      // Who was told of a failure hears of the good end, also where only the answer had got lost.
      const isOld = !isPromised && order && wasGiven(found, purchase, order, isConsumable(product));
      return isOld ? [] : [product?.product_name ?? purchase.productId];
    });
    return { message: '', awaited, hasNews, arrived, products };
  }
  if (hasNews || awaited.length > 0) await wait(noticeDelay);
  const message = hasNews || awaited.length > 0 ? 'syncSuccess' : nothingNew(found);
  return { message, awaited, hasNews, arrived: [], products };
}

let last: Promise<unknown> = Promise.resolve();

/** Side by side, two would order the same payment: neither sees the other's order on the site. */
function syncInTurn(...given: Parameters<typeof sync>): Promise<Outcome> {
  const [, store] = given;
  const member = memberOf(store);
  unsettle(); // whoever buys now waits for what this finds
  const nothing: Outcome = { message: '', awaited: [], hasNews: false, arrived: [], products: [] };
  const turn = last.then(() => (isActing(member, store) ? sync(...given) : nothing));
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

/** Whatever is open may lie under the cover that the purchase takes away. */
const showOpened = (store: StoreAccess, dependencies: Dependencies) =>
  defer(() => {
    tellAccessChange(Object.values(PAGES));
    return reloadIfLocked(store, dependencies);
  });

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
      mergeMap(({ message, awaited, hasNews, products }) =>
        concat(
          [
            ...(hasNews ? [itemProductsLoaded({ itemId: '' }, products, [])] : []),
            ...awaited.map(found => purchaseStartCompletion(...found)),
            purchasesSynced(message),
            ...(hasNews || message === 'syncSuccess' ? refreshProductsScreen(store.getState()) : []),
          ],
          hasNews ? showOpened(store, dependencies) : EMPTY,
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
  return held?.some(purchase => !purchase.isFinished && claimOn(purchase, member) === 'own') ?? false;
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
