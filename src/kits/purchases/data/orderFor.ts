import type { AxiosApi } from '@/api/AxiosApi';
import type { Id } from '@/common/records';
import { device } from '@/platform/device';
import type { Dependencies, StoreAccess } from '@/store/epic';
import { iapTestModeEnabled } from '@/store/site/settings';

import type { StorePurchase } from './products';
import { hasStoreKit2 } from './storeConnection';

/** By what the site checks a purchase with the store. */
function receiptOf({ transactionReceipt, verificationResultIOS, purchaseToken }: StorePurchase): string {
  if (device.os === 'ios') return verificationResultIOS ?? transactionReceipt;
  return purchaseToken ?? (JSON.parse(transactionReceipt) as { purchaseToken: string }).purchaseToken;
}

interface Wanted {
  productId: Id; // the site's
  storeProductId: string;
  email?: string; // of somebody who signs up
  accessToken?: string; // the same, with a provider's account
}

/** Asks the site for the order of a purchase. It makes no second one for the same purchase and member. */
export const orderFor = (
  purchase: StorePurchase,
  { productId, storeProductId, email, accessToken }: Wanted,
  api: AxiosApi,
  store: StoreAccess,
  { inApp }: Dependencies,
) =>
  api.createOrder(
    iapTestModeEnabled(store.getState()) ? 1 : 0,
    receiptOf(purchase),
    device.os,
    productId,
    storeProductId,
    { is_store_kit_2: hasStoreKit2(inApp) ? 1 : 0, purchase_id: purchase.transactionId },
    email,
    accessToken,
  );
