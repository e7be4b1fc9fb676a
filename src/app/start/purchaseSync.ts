/*
 * Reports store purchases that the site has no up-to-date order for. sync fetches the phone's
 * purchases and the site's orders together, toReport compares the newest of each product, and each
 * purchase left over is sent as an order. syncInAppPurchases turns the outcome into one action. It
 * serves silent runs, whose message is empty, and runs by hand through manualySyncPurchases, whose
 * message names the result.
 */
import { catchError, concatMap, defer, filter, from, mergeMap, type Observable, of } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import type { OrderRecord } from '@/api/records/purchases';
import type { SettingsRecord } from '@/api/records/settings';
import { isEnabledForPlatform } from '@/config/build/predicates';
import { device } from '@/platform/device';
import type { StorePurchase } from '@/platform/purchases/types';
import { type AnyAction, makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { iapTestModeEnabled } from '@/store/site/settings';

type SyncMessage = 'syncSuccess' | 'syncNothing' | 'syncErrorMessage' | '';

declare module '@/store/actions' {
  interface ActionPayloads {
    IAP_SYNC_REQUEST: Record<never, never>;
    IAP_SYNCED: { message: SyncMessage };
    IAP_SYNC_FAILED: { error: unknown; message: SyncMessage };
  }
}

const historyPatience = 6000; // ms
const noticeDelay = 1000; // ms; the member has seen that something happens

export const iapEnabled = ({ features }: Partial<SettingsRecord>): boolean =>
  isEnabledForPlatform((features as Record<string, object> | undefined)?.in_app_purchases);

const wait = <T>(time: number, value: T) => new Promise<T>(resolve => setTimeout(() => resolve(value), time));

/** The newest entry of each product. */
function latest<T>(list: readonly T[], productOf: (item: T) => unknown, timeOf: (item: T) => number) {
  const byProduct = new Map<string, T>();
  for (const item of list) {
    const product = String(productOf(item));
    const known = byProduct.get(product);
    // Equal times keep the entry that came first in the list.
    if (!known || timeOf(item) > timeOf(known)) byProduct.set(product, item);
  }
  return byProduct;
}

/**
 * An order without a time counts as 0, older than any dated purchase.
 */
const orderTime = ({ transaction_date_ms: time }: OrderRecord) => Number(time ?? 0);

function toReport(purchases: readonly StorePurchase[], orders: readonly OrderRecord[], isManual: boolean) {
  const newest = latest(orders, order => order.store_product_id, orderTime);
  const bought = latest(
    purchases,
    purchase => purchase.productId,
    purchase => purchase.transactionDate ?? 0,
  );
  return [...bought.values()].filter(({ productId, transactionDate = 0 }) => {
    const order = newest.get(productId);
    // With an order at 1000, a purchase at 2000 is reported and one at 1000 isn't. Equal or older
    // purchases go out again only in a sync by hand, when the order is cancelled.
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
  // A failed connection doesn't end the sync; the purchases are asked for all the same.
  await inApp.connect().catch(() => false);
  await wait(1, null);
  // After 6000 ms without an answer the phone counts as having no purchases. The orders have no
  // such limit here. If owned() fails sooner, or the orders fail, the sync fails.
  const [purchases, orders] = await Promise.all([
    Promise.race([inApp.owned(), wait<StorePurchase[]>(historyPatience, [])]),
    api.getOrders().promise,
  ]);
  const unknown = toReport(purchases, orders, isManual);
  const receiptOf = (purchase: StorePurchase) => {
    if (device.os === 'android') return purchase.purchaseToken;
    return inApp.storeKit2 ? purchase.verificationResultIOS : purchase.transactionReceipt;
  };
  // The reports go out side by side. One failure fails the whole sync, though others may have
  // reached the site by then.
  await Promise.all(
    unknown.map(purchase => {
      const { productId, transactionId } = purchase;
      // Takes the last matching order by its place in the list, not by time; without one the
      // store's product id serves for both ids.
      const known = orders.findLast(order => String(order.store_product_id) === productId);
      return api.createOrder(
        testMode,
        receiptOf(purchase),
        device.os,
        known?.fxapp_product_id ?? productId,
        productId,
        { is_store_kit_2: device.os === 'ios' ? inApp.storeKit2 : 0, purchase_id: transactionId },
      ).promise;
    }),
  );
  if (!isManual) return '';
  return unknown.length > 0 ? wait(noticeDelay, 'syncSuccess') : 'syncNothing';
}

/** Tells the site of purchases that the phone's store knows and the site doesn't. */
export function syncInAppPurchases(
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
  isManualSync: boolean,
): Observable<AnyAction> {
  const synced = (message: SyncMessage) => makeAction(ActionTypes.IAP_SYNCED, { message });
  return defer(() => {
    if (device.emulator || !store.getState().auth.isLoggedIn) return of(synced('syncNothing'));
    return from(sync(api, store, dependencies, isManualSync)).pipe(
      concatMap(message => of(synced(message))),
      catchError((error: unknown) =>
        of(
          makeAction(ActionTypes.IAP_SYNC_FAILED, { error, message: isManualSync ? 'syncErrorMessage' : '' }),
        ),
      ),
    );
  });
}

/**
 * Errors become actions inside syncInAppPurchases, so a failed sync doesn't end this epic. The
 * config is read anew for each request.
 */
export const manualySyncPurchases: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(({ type }) => type === ActionTypes.IAP_SYNC_REQUEST),
    mergeMap(() =>
      syncInAppPurchases(dependencies.getApi(store.getState().config), store, dependencies, true),
    ),
  );
