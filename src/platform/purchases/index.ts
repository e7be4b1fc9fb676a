/*
 * Sells through the phone's own store by way of `react-native-iap`, an optional kit that the calls
 * reach through `kit`. Helpers turn requests, products, purchases and errors into the shapes of
 * either side. Buying resolves without a purchase: what was bought arrives at the `onPurchase`
 * listeners, so these should be in place before anything is bought.
 */
import { Platform } from 'react-native';
import type * as StoreKit from 'react-native-iap';

import { optionalKit } from '../kit';
import { toHeldPurchases, toKitRequest, toStoreError, toStoreProduct, toStorePurchase } from './records';
import type { Purchases } from './types';

const os = Platform.OS === 'ios' ? 'ios' : 'android';
const kit = optionalKit('The store', () => require('react-native-iap') as typeof StoreKit, 'initConnection');

/**
 * Makes the two product queries, which differ in type alone. Null from the kit becomes an empty
 * list.
 */
const listing =
  (type: 'in-app' | 'subs'): Purchases['products'] =>
  ({ skus }) =>
    kit.call(async ({ fetchProducts }) =>
      ((await fetchProducts({ skus: [...skus], type })) ?? []).map(toStoreProduct),
    );

const buying =
  (type: 'in-app' | 'subs'): Purchases['buyProduct'] =>
  async request => {
    try {
      await kit.call(({ requestPurchase }) => requestPurchase({ request: toKitRequest(request), type }));
    } catch (error) {
      // Failures get the same form here as in `onError`, so callers can treat both alike.
      throw toStoreError(error, os);
    }
  };

export const purchases: Purchases = {
  get available() {
    return kit.available;
  },
  storeKit2: os === 'ios' ? 1 : 0,
  setMode() {}, // the kit knows the newer interface of Apple's store only
  connect: () => kit.call(({ initConnection }) => initConnection()),
  end: () =>
    kit.call(async ({ endConnection }) => {
      await endConnection();
    }),
  products: listing('in-app'),
  subscriptions: listing('subs'),
  // Joins what is owned with what is still pending. If either question fails, the whole call
  // rejects.
  owned: () =>
    kit.call(async ({ getAvailablePurchases, getPendingTransactionsIOS }) =>
      toHeldPurchases(await getAvailablePurchases(), await getPendingTransactionsIOS(), os),
    ),
  buyProduct: buying('in-app'),
  buySubscription: buying('subs'),
  clearPending: () =>
    kit.call(async ({ clearTransactionIOS }) => {
      // On Android the call resolves without having done anything.
      if (os === 'ios') await clearTransactionIOS();
    }),
  finish: ({ purchase: { transactionId: id = '', purchaseToken }, isConsumable }) =>
    kit.call(({ finishTransaction }) =>
      // It knows a purchase by these two alone.
      finishTransaction({ purchase: { id, purchaseToken } as StoreKit.Purchase, isConsumable }),
    ),
  onPurchase(listener) {
    let stop = () => {};
    kit.tell(({ purchaseUpdatedListener }) => {
      const subscription = purchaseUpdatedListener(purchase => listener(toStorePurchase(purchase, os)));
      stop = () => subscription.remove();
    });
    // Reads `stop` at the time of the call. Returning the variable itself would hand out the empty
    // function if the kit sets the listener up later.
    return () => stop();
  },
  onError(listener) {
    let stop = () => {};
    kit.tell(({ purchaseErrorListener }) => {
      const subscription = purchaseErrorListener(error => listener(toStoreError(error, os)));
      stop = () => subscription.remove();
    });
    return () => stop();
  },
};
