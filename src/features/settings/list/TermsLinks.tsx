/*
 * Shows the purchase terms below the settings, and nothing on sites without the in-app purchases
 * feature.
 */
import { PurchaseTerms } from '@/kits/purchases/terms/PurchaseTerms';
import { useAppSelector } from '@/store/hooks';
import { Features, shouldFeatureBeEnabled } from '@/store/site/features';

/** What buyers have agreed to. */
export function TermsLinks() {
  const sells = useAppSelector(state => shouldFeatureBeEnabled(Features.IN_APP_PURCHASES, state));
  return sells ? <PurchaseTerms /> : null;
}
