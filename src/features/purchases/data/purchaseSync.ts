/*
 * Compares the purchases that the phone's store still holds with the orders the site knows, and
 * creates an order for each one that is lacking. A sync first connects to the store, then loads
 * both lists together, reduces them to the newest entry of each product and reports the
 * difference. A purchase is finished in the store only after the site has accepted its order. The
 * outcome leaves as an action, with a notice for the member when the sync was started by hand. The
 * epic at the end serves that manual request, and syncInAppPurchases can also be called with
 * isManualSync false.
 */
import { catchError, defer, filter, from, mergeMap, type Observable, of } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import type { OrderRecord } from '@/api/records/purchases';
import type { SettingsRecord } from '@/api/records/settings';
import { getErrorMessage } from '@/common/errors';
import { isEnabledForPlatform } from '@/config/build/predicates';
import { device } from '@/platform/device';
import type { Purchases } from '@/platform/purchases/types';
import type { AnyAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { on } from '@/store/requests';
import { iapTestModeEnabled } from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { isAwaited } from './awaited';
import { type IapProduct, listingOf, type StorePurchase } from './products';
import {
  purchasesSynced,
  purchaseStartCompletion,
  purchaseSyncFailed,
  type SyncMessage,
} from './purchaseActions';
import { refreshProductsScreen } from './refreshProductsScreen';
import { hasStoreKit2, initConnectionIfRequired } from './storeConnection';

/**
 * Loses the race in loadPurchaseHistory on purpose: after 6 seconds the sync goes on with an empty
 * list instead of hanging on the store.
 */
const historyPatience = 6000; // ms
const noticeDelay = 1000; // ms; the member has seen that something happens

/**
 * The optional access lets settings without features through, and the platform check then receives
 * undefined.
 */
export const iapEnabled = ({ features }: Partial<SettingsRecord>): boolean =>
  isEnabledForPlatform((features as Record<string, object> | undefined)?.in_app_purchases);

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** What the store still holds for this account. One that is slow has nothing. */
export const loadPurchaseHistory = (inApp: Purchases): Promise<StorePurchase[]> =>
  Promise.race([inApp.owned(), wait(historyPatience).then((): StorePurchase[] => [])]);

/**
 * Searches only the cached products, so the result is undefined for a product that hasn't been
 * loaded into the cache.
 */
const productOf = ({ inAppPurchases }: RootState, sku: string) =>
  inAppPurchases.inAppNorvelProducts.norvelProductsCache.find(
    product => listingOf(product).store_product_id === sku,
  );

/** The site has the order of a purchase: the store may forget it, or it gives the money back after three days. */
export function finishPurchase(inApp: Purchases, purchase: StorePurchase, product: IapProduct | undefined) {
  if (!purchase.transactionId) return; // made here, for a free product or a test
  const isConsumable = listingOf(product).store_product_type === 'consumable';
  // Nobody waits for this call, and its failure is swallowed, so a sync can succeed although the
  // store didn't finish the purchase.
  inApp.finish({ purchase, isConsumable }).catch(() => undefined);
}

/** The newest entry of each product. */
function latest<T>(list: readonly T[], productOf: (item: T) => unknown, timeOf: (item: T) => number) {
  // Keys are made strings because ids may come as numbers or text: 12 and '12' must meet in one
  // entry.
  const byProduct = new Map<string, T>();
  for (const item of list) {
    const product = String(productOf(item));
    const known = byProduct.get(product);
    // The comparison is strict, so of two entries with the same time the one earlier in the list
    // stays.
    if (!known || timeOf(item) > timeOf(known)) byProduct.set(product, item);
  }
  return byProduct;
}

/**
 * An order without a date counts as time 0, older than each purchase that has a real date.
 */
const orderTime = ({ transaction_date_ms: time }: OrderRecord) => Number(time ?? 0);

/**
 * A purchase is reported if its product has no order or only older ones: bought at 2000 with the
 * newest order at 1000 it goes out, with an order at 2000 it doesn't. A manual sync also sends it
 * when that newest order is cancelled. A purchase without a date counts as 0, so an existing order
 * normally holds it back.
 */
function toReport(purchases: readonly StorePurchase[], orders: readonly OrderRecord[], isManual: boolean) {
  const newest = latest(orders, order => order.store_product_id, orderTime);
  const bought = latest(
    purchases,
    purchase => purchase.productId,
    purchase => purchase.transactionDate ?? 0,
  );
  return [...bought.values()].filter(({ productId, transactionDate = 0 }) => {
    const order = newest.get(productId);
    return !order || orderTime(order) < transactionDate || (isManual && order.order_status === 'cancelled');
  });
}

async function sync(
  api: AxiosApi,
  store: StoreAccess,
  { inApp }: Dependencies,
  isManual: boolean,
): Promise<SyncMessage> {
  const testMode = iapTestModeEnabled(store.getState()) ? 1 : 0;
  await initConnectionIfRequired(inApp);
  // Only the history has a time limit; if the orders can't be loaded, the whole sync fails, since
  // there is nothing to compare with.
  const [purchases, orders] = await Promise.all([loadPurchaseHistory(inApp), api.getOrders().promise]);
  const unknown = toReport(purchases, orders, isManual);
  const receiptOf = (purchase: StorePurchase) => {
    if (device.os === 'android') return purchase.purchaseToken;
    return hasStoreKit2(inApp) ? purchase.verificationResultIOS : purchase.transactionReceipt;
  };
  // Reports run side by side. One that fails makes the sync fail at once, but those already
  // started aren't stopped.
  await Promise.all(
    unknown.map(async purchase => {
      // An awaited purchase is handed on through the completion action, and returning here keeps
      // this loop from creating an order for it as well.
      if (isAwaited(purchase, store)) {
        store.dispatch(purchaseStartCompletion(purchase));
        return;
      }
      const { productId, transactionId } = purchase;
      // An earlier order tells the site's own product id for this store id; without one the store
      // id is sent in both places.
      const known = orders.findLast(order => String(order.store_product_id) === productId);
      await api.createOrder(
        testMode,
        receiptOf(purchase),
        device.os,
        known?.fxapp_product_id ?? productId,
        productId,
        { is_store_kit_2: hasStoreKit2(inApp) ? 1 : 0, purchase_id: transactionId },
      ).promise;
      // Must stay after the awaited order: if createOrder rejects, this line isn't reached and the
      // purchase stays unfinished in the store.
      finishPurchase(inApp, purchase, productOf(store.getState(), productId));
    }),
  );
  if (!isManual) return '';
  if (unknown.length === 0) return 'syncNothing';
  await wait(noticeDelay);
  return 'syncSuccess';
}

/** Tells the site of purchases that the phone's store knows and the site doesn't. */
export function syncInAppPurchases(
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
  isManualSync: boolean,
): Observable<AnyAction> {
  // Deferring makes the login check and the sync run at subscription, with the state of that
  // moment. Errors become a failure action inside this stream, so the epic below survives them and
  // can serve the next request.
  return defer(() => {
    if (device.emulator || !store.getState().auth.isLoggedIn) return of(purchasesSynced('syncNothing'));
    return from(sync(api, store, dependencies, isManualSync)).pipe(
      mergeMap(message => [
        purchasesSynced(message),
        ...(message === 'syncSuccess' ? refreshProductsScreen(store.getState()) : []),
      ]),
      catchError((error: unknown) =>
        of(purchaseSyncFailed(getErrorMessage(error), isManualSync ? 'syncErrorMessage' : '')),
      ),
    );
  });
}

export const manualySyncPurchases: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('IAP_SYNC_REQUEST')),
    mergeMap(() =>
      syncInAppPurchases(dependencies.getApi(store.getState().config), store, dependencies, true),
    ),
  );
