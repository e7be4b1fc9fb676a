/*
 * Chooses the two lines of text that go with a product: its price, and how often that is paid.
 * Both functions go through the special cases first, which are free products, test mode and
 * products without a listing, and then ask the periods module about trials and durations. The
 * order of those cases matters, since an entry may fit several of them.
 */
import type { Translate } from '@/common/text';
import { device } from '@/platform/device';

import type { StoreProduct } from '../data/products';
import { getFirstPricingPhases } from './offers';
import { getIntroductoryText, getPaymentDuration, getPrice, hasTrial } from './periods';

interface Look {
  t: Translate;
  testMode: boolean; // the store isn't asked, so nobody knows the price
  isCompact?: boolean;
}

export function priceText(entry: StoreProduct, { t, testMode, isCompact }: Look): string {
  const { type, localizedPrice, introductoryPrice } = entry;
  if (type === 'free') return t('inAppPurchases:free');
  if (testMode) return t('inAppPurchases:priceLabel');
  if (type === 'dummy') return t('inAppPurchases:missingData');
  if (hasTrial(entry)) return t(`inAppPurchases:startFreeTrial${isCompact ? 'Collapsable' : ''}`);
  // Empty strings fall through as well, which is how a Google subscription without a localized
  // price gets the price of its first phase. An introductory price comes first, and periodText
  // then names the full one.
  return introductoryPrice || localizedPrice || getFirstPricingPhases(entry) || '';
}

/** How often the price is paid, or why there is none; empty for what is paid once. */
export function periodText(entry: StoreProduct, { t, testMode, isCompact }: Look): string {
  const { type } = entry;
  const store = device.os === 'ios' ? 'IOS' : 'Android';
  if (type === 'free') return '';
  if (testMode && !isCompact) return t(`inAppPurchases:paidDescription${store}`);
  if (type === 'dummy') return isCompact ? '' : t(`inAppPurchases:missingDataDescription${store}`);
  const duration = getPaymentDuration(entry, t);
  if (!duration) return '';
  // The full price, not the introductory one, since these texts tell what is paid afterwards.
  const values = { price: getPrice(entry) ?? '', duration: duration.embedded };
  if (hasTrial(entry)) return t(`inAppPurchases:trialPrice${isCompact ? 'Short' : ''}`, values);
  const introductory = getIntroductoryText(entry, t);
  return introductory
    ? `${introductory}${t('inAppPurchases:introductoryActuallPrice', values)}`
    : duration.standalone;
}
