import { device } from '@/platform/device';
import type { PerPlatform } from '@/records/settings';

import { listingOf, type ProductPair } from '../data/products';

const live = { ios: 'approved', android: 'active' } as const;

/** What the stores haven't approved yet is for administrators and test apps, and for the stores' own reviewers. */
export function filterReleaseProducts(
  pairs: readonly ProductPair[],
  user: { readonly loggedin_user_permissions?: { readonly is_admin?: unknown } } | null | undefined,
  testMode: boolean,
  appVersion: string | null | undefined,
  reviewVersion: PerPlatform<string> | undefined,
): readonly ProductPair[] {
  const reviewed = reviewVersion?.[device.os];
  const isReview = Boolean(reviewed) && reviewed === appVersion;
  if (isReview || testMode || user?.loggedin_user_permissions?.is_admin) return pairs;
  return pairs.filter(([, product]) => listingOf(product).store_product_status === live[device.os]);
}
