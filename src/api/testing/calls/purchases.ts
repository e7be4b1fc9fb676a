/*
 * Gives one example call for each purchase method, with the request expected from it.
 */
import { type Calls } from '../call';

/**
 * `createOrder` turns positions into named fields and merges the extra record into the body. A
 * `test_mode` of 0 must still be sent. In `getOrders` the caller's `other` gives way to `android`.
 */
export const purchasesCalls = {
  createOrder: {
    args: [
      0,
      'receipt',
      'android',
      7,
      'store.7',
      { is_store_kit_2: 0, purchase_id: 'p1' },
      undefined,
      'token',
    ],
    sends: 'POST fenwix-app/iap/v2/order',
    body: {
      test_mode: 0,
      device_platform: 'android',
      fxapp_product_id: 7,
      store_product_id: 'store.7',
      iap_receipt_token: 'receipt',
      is_store_kit_2: 0,
      purchase_id: 'p1',
    },
    headers: { accesstoken: 'token' },
    checks: 'record',
  },
  refreshOrder: {
    args: [9],
    sends: 'POST fenwix-app/iap/v1/refresh_order',
    body: { order_id: 9 },
    checks: 'record',
  },
  getOrders: {
    args: [{ device_platform: 'other', page: 2 }],
    sends: 'GET fenwix-app/iap/v1/order?device_platform=android&page=2',
    checks: 'list',
  },
} satisfies Calls;
