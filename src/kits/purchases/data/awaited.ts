import type { StoreAccess } from '@/store/epic';

import type { StorePurchase } from './products';

/**
 * Whether a delivery is what the member is buying. Stores also deliver renewals and what an earlier start left
 * unfinished; and a sign-up that a restart has ended has no form any more. The site hears of those by the sync.
 */
export function isAwaited({ productId }: StorePurchase, store: StoreAccess): boolean {
  const { inAppPurchases, signup } = store.getState();
  const pending = inAppPurchases.purchasing.pendingPurchaseInfo;
  if (!pending || (productId && productId !== pending.storeProduct.productId)) return false;
  return !pending.withSignup || Boolean(signup.signupData);
}
