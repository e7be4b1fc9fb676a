/*
 * Turns the site's products into store listings. Free ones get an entry made here and are never
 * asked of the store; the others are split by type, listed in up to two calls and joined.
 */
import { device } from '@/platform/device';
import type { Purchases } from '@/platform/purchases/types';

import {
  type IapProduct,
  isFreeProduct,
  listingOf,
  makeFreeSubscription,
  type StoreProduct,
} from './products';
import { initConnectionIfRequired } from './storeConnection';

const subscriptionTypes = {
  ios: ['auto-renewable', 'non-auto-renewable'],
  android: ['auto-renewable'],
};

/** The stores list subscriptions and everything else by different calls. */
export function collectProductsSKU(
  products: readonly IapProduct[],
): [subscriptions: string[], products: string[]] {
  const subscriptions: string[] = [];
  const others: string[] = [];
  for (const product of products) {
    if (isFreeProduct(product)) continue;
    const { store_product_id: sku, store_product_type: type = '' } = listingOf(product);
    // Underscores become hyphens before the comparison: "non_auto_renewable" counts as a
    // subscription on iOS, but goes with the others on Android.
    const isSubscription = subscriptionTypes[device.os].includes(type.replaceAll('_', '-'));
    if (sku) (isSubscription ? subscriptions : others).push(sku);
  }
  return [subscriptions, others];
}

/** What the phone's store knows of the site's products. A listing that fails counts as empty. */
export async function loadStoreProducts(
  products: readonly IapProduct[] | null | undefined,
  inApp: Purchases,
): Promise<StoreProduct[]> {
  if (!Array.isArray(products) || products.length === 0) return [];
  const all = products as readonly IapProduct[];
  const free = all.filter(isFreeProduct).map(({ product_name: name }) => makeFreeSubscription(name));
  // Free products alone need no connection to the store.
  if (free.length === all.length) return free;
  await initConnectionIfRequired(inApp);
  const [subscriptions, others] = collectProductsSKU(all);
  // An empty list makes no call, and a failed one leaves the other's result intact.
  const list = (skus: string[], ask: (request: { skus: string[] }) => Promise<StoreProduct[]>) =>
    skus.length > 0 ? ask({ skus }).catch((): StoreProduct[] => []) : [];
  const listed = await list(others, inApp.products);
  // Free entries come first, then subscriptions, then the rest, so the order of the given products
  // is lost.
  return [...free, ...(await list(subscriptions, inApp.subscriptions)), ...listed];
}
