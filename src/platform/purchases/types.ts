import type { Unsubscribe } from '../types';

export interface StoreProduct {
  productId: string;
  title: string;
  price: string;
  localizedPrice: string;
  type?: 'free' | 'dummy';
  productType?: string;
  introductoryPrice?: string;
  subscriptionPeriodNumberIOS?: string;
  subscriptionPeriodUnitIOS?: string;
  introductoryPriceNumberOfPeriodsIOS?: string;
  introductoryPriceSubscriptionPeriodIOS?: string;
  introductoryPricePaymentModeIOS?: string;
  subscriptionOfferDetails?: readonly {
    offerToken: string;
    pricingPhases: { pricingPhaseList: readonly { formattedPrice: string; billingPeriod: string }[] };
  }[];
}

export interface StorePurchase {
  productId: string;
  transactionReceipt: string;
  transactionDate?: number;
  transactionId?: string;
  purchaseToken?: string;
  verificationResultIOS?: string;
  isAutoRenewing?: boolean; // a subscription that nobody has ended
  group?: string; // of subscriptions, on iPhones: each takes the place of the one before
  isUnpaid?: boolean; // the store waits for cash or for the consent of a parent
  isFinished?: boolean; // told of what the store still holds
  isRenewal?: boolean; // by Apple's store, which delivers each as a purchase of its own
  isOver?: boolean; // run out, replaced or paid back before it was finished: iPhones still hand it out
  appAccountToken?: string; // as given with the request
}

export interface BuyRequest {
  sku?: string;
  skus?: readonly string[];
  appAccountToken?: string | number; // for whom; both stores keep it with the purchase
  subscriptionOffers?: readonly { sku: string; offerToken: string }[];
}

export interface Purchases {
  readonly available: boolean;
  readonly storeKit2: 0 | 1;
  setMode(mode: 'storekit2' | 'hybrid'): void;
  connect(): Promise<boolean>;
  end(): Promise<void>;
  products(ids: { skus: readonly string[] }): Promise<StoreProduct[]>;
  subscriptions(ids: { skus: readonly string[] }): Promise<StoreProduct[]>;
  owned(): Promise<StorePurchase[]>;
  /** The purchase itself comes through `onPurchase`, also later or at the next start. */
  buyProduct(request: BuyRequest): Promise<void>;
  buySubscription(request: BuyRequest): Promise<void>;
  clearPending(): Promise<void>;
  finish(done: { purchase: StorePurchase; isConsumable: boolean }): Promise<void>;
  onPurchase(listener: (purchase: StorePurchase) => void): Unsubscribe;
  onError(listener: (error: { code: string | number; message: string }) => void): Unsubscribe;
}
