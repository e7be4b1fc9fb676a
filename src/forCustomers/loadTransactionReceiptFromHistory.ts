import { isTypeSubscription } from '@/kits/purchases/data/products';
import { device } from '@/platform/device';
import type { Purchases, StorePurchase } from '@/platform/purchases/types';

/** The newest purchase of a product that the phone's store holds. Subscriptions count on Android alone, while they renew. */
export async function loadTransactionReceiptFromHistory(
  store: Purchases,
  productId: string,
  productType: string,
): Promise<StorePurchase | undefined> {
  const owned = await store.owned();
  const mayCount = ({ isAutoRenewing }: StorePurchase) =>
    !isTypeSubscription(productType) || (device.os === 'android' && isAutoRenewing);
  return owned
    .filter(held => held.productId === productId && mayCount(held))
    .sort((a, b) => (b.transactionDate ?? 0) - (a.transactionDate ?? 0))[0];
}
