import { randomUUID } from 'node:crypto';

import { type Call, NativeError, type Scope, taken } from '../engine';
import type { Inside, Native } from '../inside';

interface Request {
  apple?: { sku?: string; appAccountToken?: string };
  google?: { skus?: string[]; obfuscatedAccountId?: string };
}

/** The phone's store: one price for everything, and a sheet that the member confirms or closes. */
export function store(inside: Inside) {
  const { system } = inside;
  const isIos = system === 'ios';
  const bought = new Set<Call>();
  const failed = new Set<Call>();
  const open = inside.disk.purchases;
  let isCanceling = false;

  const phase = {
    formattedPrice: '€4.99',
    priceAmountMicros: '4990000',
    priceCurrencyCode: 'EUR',
    billingPeriod: 'P1M',
    billingCycleCount: 0,
    recurrenceMode: 1,
  };
  const offer = {
    id: 'base',
    displayPrice: '€4.99',
    price: 4.99,
    type: 'introductory',
    basePlanIdAndroid: 'monthly',
    offerTokenAndroid: 'offer-token',
    offerTagsAndroid: [],
    pricingPhasesAndroid: { pricingPhaseList: [phase] },
  };
  const listing = (id: string, isSubscription: boolean) => ({
    id,
    title: `Product ${id}`,
    description: 'From the store',
    type: isSubscription ? 'subs' : 'in-app',
    displayName: 'Product',
    displayPrice: '€4.99',
    currency: 'EUR',
    price: 4.99,
    platform: system,
    introductoryPricePaymentModeIOS: 'empty',
    ...(isIos
      ? {
          typeIOS: isSubscription ? 'auto-renewable-subscription' : 'consumable',
          subscriptionPeriodNumberIOS: 1,
          subscriptionPeriodUnitIOS: 'month',
        }
      : { nameAndroid: 'Product', subscriptionOffers: isSubscription ? JSON.stringify([offer]) : null }),
  });

  const deliver = (purchase: Scope) =>
    inside.later(() => {
      for (const tell of bought) tell(inside.engine.copy(purchase));
    }, 20);

  /** What is paid and not finished isn't sold again: Apple hands out the same purchase, Google refuses. */
  function buy({ apple, google }: Request) {
    const productId = apple?.sku ?? google?.skus?.[0] ?? '';
    const held = open.find(each => each.productId === productId);
    if (held && !isIos) throw new NativeError('already-owned', 'You already own this item');
    if (held) return deliver(held);
    inside.note('bought', productId);
    const id = `order-${randomUUID()}`;
    const purchase = {
      id,
      productId,
      transactionId: id,
      transactionDate: Date.now(),
      purchaseToken: `paid-${id}`,
      platform: system,
      store: isIos ? 'apple' : 'google',
      quantity: 1,
      purchaseState: 'purchased',
      isAutoRenewing: false,
      ...(isIos
        ? { appAccountToken: apple?.appAccountToken?.toUpperCase() }
        : { isAcknowledgedAndroid: false, obfuscatedAccountIdAndroid: google?.obfuscatedAccountId }),
    };
    open.push(purchase);
    deliver(purchase);
  }

  const kit: Native = {
    initConnection: async () => true,
    endConnection: async () => true,
    fetchProducts: async (ids: string[], type: string) => Array.from(ids, id => listing(id, type === 'subs')),
    requestPurchase: async (request: Request) => {
      if (isCanceling) throw new NativeError('user-cancelled', 'The member closed the sheet');
      buy(taken(request));
      return [];
    },
    getAvailablePurchases: async () => Array.from(open),
    getPendingTransactionsIOS: async () => (isIos ? Array.from(open) : []),
    clearTransactionIOS: async () => {},
    finishTransaction: async (given: Scope) => {
      const { ios, android } =
        taken<Record<string, { transactionId?: string; purchaseToken?: string }>>(given);
      const index = open.findIndex(
        each => each.id === ios?.transactionId || each.purchaseToken === android?.purchaseToken,
      );
      if (index === -1) throw new NativeError('developer-error', 'There is no such purchase');
      const [done] = open.splice(index, 1);
      inside.note('finished', done?.productId);
      return isIos ? true : { responseCode: 0, code: '', message: '' };
    },
    addPurchaseUpdatedListener: (tell: Call) => {
      bought.add(tell);
      return bought.size;
    },
    removePurchaseUpdatedListener() {},
    addPurchaseErrorListener: (tell: Call) => {
      failed.add(tell);
      return failed.size;
    },
    removePurchaseErrorListener: (tell: Call) => void failed.delete(tell),
  };
  return {
    modules: {} as Record<string, Native>,
    expo: {} as Record<string, Native>,
    objects: { RnIap: () => kit },
    open,
    /** From now on the member closes the store's sheet. */
    cancel(value = true) {
      isCanceling = value;
    },
  };
}
