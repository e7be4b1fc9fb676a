import { randomUUID } from 'node:crypto';

import { type Call, NativeError, type Scope, taken } from '../engine';
import type { Inside, Native } from '../inside';

interface Request {
  apple?: { sku?: string; appAccountToken?: string };
  google?: { skus?: string[]; obfuscatedAccountId?: string };
}

/** As the kit tells it, with what the store knows besides. */
export interface Sold {
  purchase: Scope & { id: string; productId: string; purchaseToken: string; transactionDate: number };
  isPaid: boolean; // else the store waits for cash, or for a parent
  isFinished: boolean;
  isOver?: boolean; // of a subscription: it has run out, or another one of its group goes on in its place
}

/** May be bought again, once it is finished. */
const isUsedUp = (productId: string) => productId === 'harbour.regatta.start';

/** All of one group: on iPhones each takes the place of the one before. */
const isSubscription = (productId: string) => productId.includes('.pass.');

const month = 30 * 24 * 60 * 60 * 1000; // ms

/** The phone's store: one price for everything, and a sheet that the member confirms, closes or can't pay at once. */
export function store(inside: Inside) {
  const { system } = inside;
  const isIos = system === 'ios';
  const bought = new Set<Call>();
  const failed = new Set<Call>();
  const sold = inside.disk.purchases;
  let answer: 'buy' | 'cancel' | 'wait' = 'buy'; // the member's, in the store's sheet
  let isConnected = false;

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
          typeIOS: isSubscription
            ? 'auto-renewable-subscription'
            : isUsedUp(id)
              ? 'consumable'
              : 'non-consumable',
          subscriptionPeriodNumberIOS: 1,
          subscriptionPeriodUnitIOS: 'month',
        }
      : { nameAndroid: 'Product', subscriptionOffers: isSubscription ? JSON.stringify([offer]) : null }),
  });

  const show = ({ purchase, isPaid, isFinished }: Sold): Scope => ({
    ...purchase,
    purchaseState: isPaid ? 'purchased' : 'pending',
    ...(!isIos && { isAcknowledgedAndroid: isFinished }),
  });
  const deliver = (each: Sold) =>
    inside.later(() => {
      for (const tell of bought) tell(inside.engine.copy(show(each)));
    }, 20);
  const refuse = (code: string, message: string, productId: string) =>
    inside.later(() => {
      for (const tell of failed) tell(inside.engine.copy({ code, message, productId }));
    }, 20);
  const unfinished = () => sold.filter(({ isPaid, isFinished }) => isPaid && !isFinished);

  function end(each: Sold, more: Scope) {
    each.isOver = true;
    Object.assign(each.purchase, isIos && more);
  }

  /** Apple gives each of a group the number of its very first purchase, also after years without any. */
  function joinGroup(id: string, reasonIOS: string): Scope {
    const former = sold.filter(({ purchase, isPaid }) => isPaid && isSubscription(purchase.productId));
    for (const each of former)
      if (!each.isOver)
        end(each, reasonIOS === 'renewal' ? { expirationDateIOS: Date.now() - 1 } : { isUpgradedIOS: true });
    return {
      originalTransactionIdentifierIOS: former[0]?.purchase.id ?? id,
      subscriptionGroupIdIOS: 'passes',
      expirationDateIOS: Date.now() + month,
      reasonIOS,
    };
  }

  function sell(productId: string, more: Scope, isPaid: boolean, reason = 'purchase') {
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
      isAutoRenewing: isSubscription(productId),
      ...(isIos && isSubscription(productId) && joinGroup(id, reason)),
      ...more,
    };
    const each = { purchase, isPaid, isFinished: false };
    sold.push(each);
    if (isPaid) inside.note('bought', productId);
    return each;
  }

  /**
   * What is paid and not finished, or owned for good, isn't sold again: Google refuses, also what gets used up until
   * that is told. Apple hands out the same purchase, and says nothing of one that is finished.
   */
  function buy({ apple, google }: Request) {
    const productId = apple?.sku ?? google?.skus?.[0] ?? '';
    if (answer === 'cancel') throw new NativeError('user-cancelled', 'The member closed the sheet');
    const held = sold.find(
      ({ purchase, isFinished, isOver }) =>
        purchase.productId === productId && !isOver && !(isIos && isFinished && isUsedUp(productId)),
    );
    if (held && !isIos) throw new NativeError('already-owned', 'You already own this item');
    if (held?.isFinished) return;
    if (held?.isPaid) return deliver(held);
    const isPaid = answer === 'buy';
    const account = isIos
      ? { appAccountToken: apple?.appAccountToken?.toUpperCase() }
      : { obfuscatedAccountIdAndroid: google?.obfuscatedAccountId };
    const each = held ?? sell(productId, account, isPaid);
    if (isIos && !isPaid) refuse('deferred-payment', 'A parent has been asked', productId);
    else deliver(each);
  }

  const kit: Native = {
    initConnection: async () => {
      if (isIos && !isConnected) for (const each of unfinished()) deliver(each);
      isConnected = true;
      return true;
    },
    endConnection: async () => true,
    fetchProducts: async (ids: string[], type: string) => Array.from(ids, id => listing(id, type === 'subs')),
    requestPurchase: async (request: Request) => {
      buy(taken(request));
      return [];
    },
    getAvailablePurchases: async (options: Scope) => {
      const { android } = taken<{ android?: { type?: string } }>(options);
      return sold
        .filter(({ isOver }) => !isOver)
        .filter(({ purchase: { productId }, isPaid }) =>
          isIos ? isPaid && !isUsedUp(productId) : isSubscription(productId) === (android?.type === 'subs'),
        )
        .map(show);
    },
    getPendingTransactionsIOS: async () => (isIos ? unfinished().map(show) : []),
    clearTransactionIOS: async () => {
      for (const each of unfinished()) {
        if (!each.isOver)
          inside.fault(`${each.purchase.productId} is paid, and the site will never hear of it`);
        each.isFinished = true;
      }
    },
    finishTransaction: async (given: Scope) => {
      const { ios, android } =
        taken<Record<string, { transactionId?: string; purchaseToken?: string; isConsumable?: boolean }>>(
          given,
        );
      const done = sold.find(
        ({ purchase }) =>
          purchase.id === ios?.transactionId || purchase.purchaseToken === android?.purchaseToken,
      );
      if (!done?.isPaid) throw new NativeError('developer-error', 'There is no such purchase');
      inside.note('finished', done.purchase.productId);
      done.isFinished = true;
      if (android?.isConsumable) sold.splice(sold.indexOf(done), 1);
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
    unfinished,
    /** What the member does with the store's sheet from now on. */
    answer(next: typeof answer) {
      answer = next;
    },
    /** What was waited for is paid. */
    approve() {
      for (const each of sold.filter(({ isPaid }) => !isPaid)) {
        each.isPaid = true;
        each.purchase.transactionDate = Date.now();
        inside.note('bought', each.purchase.productId);
        deliver(each);
      }
    },
    /** Another month begins: a purchase of its own in Apple's store, which keeps the last one until it is finished. */
    renew(productId: string) {
      const last = sold.findLast(({ purchase }) => purchase.productId === productId);
      if (!isIos || !last) return;
      const { appAccountToken } = last.purchase;
      deliver(sell(productId, { appAccountToken }, true, 'renewal'));
    },
    /** The member has ended the subscription, and its last month is over. */
    expire(productId: string) {
      for (const each of sold)
        if (each.purchase.productId === productId) end(each, { expirationDateIOS: Date.now() - 1 });
    },
  };
}
