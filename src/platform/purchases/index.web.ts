import { device } from '../device';
import { dialogs } from '../dialogs';
import { createEmitter } from '../emitter';
import { PlatformError } from '../errors';
import { random } from '../random';
import { observe, onRaised } from '../testing/observe';
import { cancelCode } from './records';
import type { BuyRequest, Purchases, StoreProduct, StorePurchase } from './types';

/** What the member has bought in the drawn store. Unfinished purchases are delivered again at the next start. */
interface Held {
  purchase: StorePurchase;
  isFinished: boolean;
}
const storeKey = 'platform-purchases';
const read = () => JSON.parse(window.localStorage.getItem(storeKey) ?? '[]') as Held[];
const write = (held: Held[]) => window.localStorage.setItem(storeKey, JSON.stringify(held));

const delivered = createEmitter<[StorePurchase]>();
onRaised('purchase', delivered.emit);

const listing = (productId: string): StoreProduct => ({
  productId,
  title: productId.replaceAll(/[._-]+/g, ' '),
  price: '9.99',
  localizedPrice: '9.99 €',
  productType: 'inapp',
});

const subscription = (productId: string): StoreProduct => ({
  ...listing(productId),
  productType: 'subs',
  ...(device.os === 'ios'
    ? { subscriptionPeriodNumberIOS: '1', subscriptionPeriodUnitIOS: 'MONTH' }
    : {
        subscriptionOfferDetails: [
          {
            offerToken: `${productId}-offer`,
            pricingPhases: { pricingPhaseList: [{ formattedPrice: '9.99 €', billingPeriod: 'P1M' }] },
          },
        ],
      }),
});

function newPurchase(productId: string): StorePurchase {
  const purchaseToken = random.uuid();
  return {
    productId,
    transactionId: random.uuid(),
    transactionDate: Date.now(),
    purchaseToken,
    ...(device.os === 'ios'
      ? { transactionReceipt: purchaseToken, verificationResultIOS: purchaseToken }
      : { transactionReceipt: JSON.stringify({ purchaseToken }) }),
  };
}

/** The store's own sheet, with the ways in which a purchase can end. */
async function buy({ sku, skus }: BuyRequest): Promise<void> {
  const productId = sku ?? skus?.[0] ?? '';
  const options = ['Buy', 'Cancel', 'Fail', 'Deliver later'] as const;
  const choice = await dialogs.choose({
    title: 'Store',
    message: `${listing(productId).title}, 9.99 €. No money is taken here.`,
    options,
    cancelIndex: 1,
  });
  switch (options[choice]) {
    case 'Buy':
    case 'Deliver later': {
      const purchase = newPurchase(productId);
      write([...read(), { purchase, isFinished: false }]);
      if (options[choice] === 'Buy') delivered.emit(purchase);
      break;
    }
    case 'Fail':
      throw new PlatformError('purchase-error', 'The store could not take the payment');
    default:
      throw new PlatformError(cancelCode(device.os), 'The purchase was cancelled');
  }
}

let isStarted = false;

export const purchases: Purchases = observe(
  'purchases',
  {
    available: true,
    storeKit2: device.os === 'ios' ? 1 : 0,
    setMode() {},
    connect: async () => true,
    end: async () => {},
    products: async ({ skus }) => skus.map(listing),
    subscriptions: async ({ skus }) => skus.map(subscription),
    owned: async () => read().map(({ purchase }) => purchase),
    buyProduct: buy,
    buySubscription: buy,
    clearPending: async () => {},
    async finish({ purchase: { transactionId }, isConsumable }) {
      const others = read().filter(({ purchase }) => purchase.transactionId !== transactionId);
      const found = read().find(({ purchase }) => purchase.transactionId === transactionId);
      write(found && !isConsumable ? [...others, { ...found, isFinished: true }] : others);
    },
    onPurchase(listener) {
      const stop = delivered.add(listener);
      if (!isStarted)
        for (const { purchase, isFinished } of read())
          if (!isFinished) setTimeout(() => delivered.emit(purchase), 0);
      isStarted = true;
      return stop;
    },
    onError: listener => onRaised('purchaseError', listener),
  },
  {
    connect: true,
    end: true,
    products: true,
    subscriptions: true,
    owned: true,
    buyProduct: true,
    buySubscription: true,
    clearPending: true,
    finish: true,
  },
);
