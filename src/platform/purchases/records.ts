import type * as Kit from 'react-native-iap';

import { PlatformError } from '../errors';
import { toPlatformError } from '../kit';
import type { BuyRequest, StoreProduct, StorePurchase } from './types';

type Os = 'ios' | 'android';

const uuid = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** The codes by which callers know that the member closed the store's sheet. */
export const cancelCode = (os: Os): string | number => (os === 'ios' ? 'E_USER_CANCELLED' : 1);

/** The code for a product that the store doesn't list. */
export const notForSale = 'E_DEVELOPER_ERROR';

/** The app makes such ids up for products without a listing. */
export const isMadeUp = (productId: string): boolean => uuid.test(productId);

export function toStoreError(error: unknown, os: Os): PlatformError {
  const { code, message } = toPlatformError(error);
  const known = { 'user-cancelled': cancelCode(os), 'developer-error': notForSale }[String(code)];
  return new PlatformError(known ?? code, message, error);
}

const upper = (text?: string | null) => text?.toUpperCase().replaceAll('-', '');

/** Google writes a free phase in the member's language; callers know it by this word. */
const toPhase = ({ formattedPrice, priceAmountMicros, billingPeriod }: Kit.PricingPhaseAndroid) => ({
  formattedPrice: Number(priceAmountMicros) === 0 ? 'Free' : formattedPrice,
  billingPeriod,
});

export function toStoreProduct(listing: Kit.Product | Kit.ProductSubscription): StoreProduct {
  const common: StoreProduct = {
    productId: listing.id,
    title: listing.title,
    price: String(listing.price ?? ''),
    localizedPrice: listing.displayPrice,
    productType: listing.type === 'subs' ? 'subs' : 'inapp',
  };
  if (listing.type !== 'subs') return common;
  if (listing.platform === 'android')
    return {
      ...common,
      subscriptionOfferDetails: listing.subscriptionOffers.map(offer => ({
        offerToken: offer.offerTokenAndroid ?? '',
        pricingPhases: {
          pricingPhaseList: (offer.pricingPhasesAndroid?.pricingPhaseList ?? []).map(toPhase),
        },
      })),
    };
  return {
    ...common,
    introductoryPrice: listing.introductoryPriceIOS ?? undefined,
    subscriptionPeriodNumberIOS: listing.subscriptionPeriodNumberIOS ?? undefined,
    subscriptionPeriodUnitIOS: upper(listing.subscriptionPeriodUnitIOS),
    introductoryPriceNumberOfPeriodsIOS: listing.introductoryPriceNumberOfPeriodsIOS ?? undefined,
    introductoryPriceSubscriptionPeriodIOS: upper(listing.introductoryPriceSubscriptionPeriodIOS),
    introductoryPricePaymentModeIOS: upper(listing.introductoryPricePaymentModeIOS),
  };
}

function toAppleFields(purchase: Kit.PurchaseIOS): Partial<StorePurchase> {
  const { id, reasonIOS: reason, originalTransactionIdentifierIOS: first, expirationDateIOS: end } = purchase;
  return {
    // Before iOS 17 phones don't tell why: there whatever follows the first purchase of a group counts.
    isRenewal: reason ? /renewal/i.test(reason) : Boolean(first) && first !== id,
    isOver:
      Boolean(purchase.isUpgradedIOS) ||
      Boolean(purchase.revocationDateIOS) ||
      (end ?? Infinity) < Date.now(),
    group: purchase.subscriptionGroupIdIOS ?? undefined,
  };
}

export function toStorePurchase(purchase: Kit.Purchase, os: Os): StorePurchase {
  const token = purchase.purchaseToken ?? '';
  const account =
    'appAccountToken' in purchase
      ? purchase.appAccountToken
      : 'obfuscatedAccountIdAndroid' in purchase && purchase.obfuscatedAccountIdAndroid;
  return {
    productId: purchase.productId,
    transactionId: purchase.id,
    transactionDate: purchase.transactionDate,
    purchaseToken: token,
    isUnpaid: purchase.purchaseState === 'pending',
    isAutoRenewing: purchase.isAutoRenewing,
    appAccountToken: account ? account.toLowerCase() : undefined, // Apple gives it back in capitals
    ...(os === 'ios'
      ? {
          transactionReceipt: token,
          verificationResultIOS: token,
          ...toAppleFields(purchase as Kit.PurchaseIOS),
        }
      : { transactionReceipt: JSON.stringify({ purchaseToken: token }) }),
  };
}

/**
 * What Google holds tells whether it is finished; Apple lists the unfinished, with those that get used up. What Apple
 * still counts as the member's isn't over, whatever the phone's clock says.
 */
export function toHeldPurchases(
  held: readonly Kit.Purchase[],
  unfinished: readonly Kit.Purchase[],
  os: Os,
): StorePurchase[] {
  const open = new Set(unfinished.map(({ id }) => id));
  const valid = new Set(held.map(({ id }) => id));
  return [...held.filter(({ id }) => !open.has(id)), ...unfinished].map(each => {
    const purchase = toStorePurchase(each, os);
    return {
      ...purchase,
      isFinished: 'isAcknowledgedAndroid' in each ? each.isAcknowledgedAndroid === true : !open.has(each.id),
      isOver: purchase.isOver && !valid.has(each.id),
    };
  });
}

export function toKitRequest({ sku, skus = [], appAccountToken, subscriptionOffers }: BuyRequest) {
  // Apple takes nothing else, and Google nothing that tells who somebody is, such as a member's own id.
  const account = uuid.test(String(appAccountToken)) ? String(appAccountToken) : undefined;
  return {
    apple: { sku: sku ?? skus[0] ?? '', appAccountToken: account },
    google: {
      skus: sku ? [sku] : [...skus],
      obfuscatedAccountId: account,
      subscriptionOffers: subscriptionOffers && [...subscriptionOffers],
    },
  };
}
