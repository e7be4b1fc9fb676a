/*
 * Plays a store in the browser, where no money is taken: products are made up from their ids, a
 * dialog decides how a purchase ends, and local storage keeps what was bought. `buy` writes a
 * purchase down, then emits it to the `onPurchase` listeners, and itself resolves with nothing.
 * `finish` marks a purchase as done or removes it. What is still unfinished after a reload is
 * emitted again once the first listener is added.
 */
import { device } from '../device';
import { dialogs } from '../dialogs';
import { createEmitter } from '../emitter';
import { PlatformError } from '../errors';
import { random } from '../random';
import { observe, onRaised } from '../testing/observe';
import { cancelCode, isMadeUp, notForSale } from './records';
import type { BuyRequest, Purchases, StoreProduct, StorePurchase } from './types';

/** What the member has bought in the drawn store. Unfinished purchases are delivered again at the next start. */
interface Held {
  purchase: StorePurchase;
  isFinished: boolean;
}
const storeKey = 'platform-purchases';
/**
 * Parses afresh at each call, so a changed list reaches storage through `write` alone. With
 * nothing stored it is empty.
 */
const read = () => JSON.parse(window.localStorage.getItem(storeKey) ?? '[]') as Held[];
const write = (held: Held[]) => window.localStorage.setItem(storeKey, JSON.stringify(held));

const delivered = createEmitter<[StorePurchase]>();
// Raised purchases reach the same listeners as bought ones, but aren't written to storage here.
onRaised('purchase', delivered.emit);

/** Made up, but always the same: ids of subscriptions may say "yearly" and "trial" (a free week). */
const listing = (productId: string): StoreProduct => {
  // The length of the id decides between the two lower prices: "coins" has five letters and costs
  // 9.49, "gold" has four and costs 9.99, and "club.yearly" costs 79.99 whatever its length.
  const price = productId.includes('yearly') ? '79.99' : productId.length % 2 ? '9.49' : '9.99';
  return {
    productId,
    title: productId
      .replaceAll(/(?:^|[._-]+)(\w)/g, (_all, letter: string) => ` ${letter.toUpperCase()}`)
      .trim(),
    price,
    localizedPrice: `${price} €`,
    productType: 'inapp',
  };
};

function subscription(productId: string): StoreProduct {
  const common = { ...listing(productId), productType: 'subs' };
  const isYearly = productId.includes('yearly');
  const hasTrial = productId.includes('trial');
  // The two stores describe a trial differently: in flat fields on iOS, elsewhere as a phase that
  // comes before the paid one.
  if (device.os === 'ios')
    return {
      ...common,
      subscriptionPeriodNumberIOS: '1',
      subscriptionPeriodUnitIOS: isYearly ? 'YEAR' : 'MONTH',
      ...(hasTrial && {
        introductoryPricePaymentModeIOS: 'FREETRIAL',
        introductoryPriceNumberOfPeriodsIOS: '1',
        introductoryPriceSubscriptionPeriodIOS: 'WEEK',
      }),
    };
  const paid = { formattedPrice: common.localizedPrice, billingPeriod: isYearly ? 'P1Y' : 'P1M' };
  // The order is that in which the member goes through them: "club.yearly.trial" gives a free P1W,
  // then P1Y at 79.99 €.
  const pricingPhaseList = hasTrial ? [{ formattedPrice: 'Free', billingPeriod: 'P1W' }, paid] : [paid];
  return {
    ...common,
    subscriptionOfferDetails: [{ offerToken: `${productId}-offer`, pricingPhases: { pricingPhaseList } }],
  };
}

function newPurchase(
  productId: string,
  account: BuyRequest['appAccountToken'],
  isAutoRenewing: boolean,
): StorePurchase {
  // The same token goes into the receipt, as plain text on iOS and inside JSON elsewhere, so both
  // fields point to one purchase.
  const purchaseToken = random.uuid();
  return {
    productId,
    transactionId: random.uuid(),
    transactionDate: Date.now(),
    purchaseToken,
    appAccountToken: account?.toString(),
    isAutoRenewing,
    ...(device.os === 'ios'
      ? { transactionReceipt: purchaseToken, verificationResultIOS: purchaseToken }
      : { transactionReceipt: JSON.stringify({ purchaseToken }) }),
  };
}

/** The store's own sheet, with the ways in which a purchase can end. */
async function buy({ sku, skus, appAccountToken }: BuyRequest, isAutoRenewing = false): Promise<void> {
  // `sku` goes before `skus`, and of a list the first entry alone is bought.
  const productId = sku ?? skus?.[0] ?? '';
  const options = ['Buy', 'Cancel', 'Fail', 'Deliver later'] as const;
  if (isMadeUp(productId)) throw new PlatformError(notForSale, 'The store has no such product');
  const { title, localizedPrice } = listing(productId);
  const choice = await dialogs.choose({
    title: 'Store',
    message: `${title}, ${localizedPrice}. No money is taken here.`,
    options,
    cancelIndex: 1,
  });
  switch (options[choice]) {
    case 'Buy':
    case 'Deliver later': {
      const purchase = newPurchase(productId, appAccountToken, isAutoRenewing);
      // Written before it is emitted, so that a listener which finishes it at once finds it in
      // storage. "Deliver later" stops after this line and leaves the purchase unfinished for the
      // next start.
      write([...read(), { purchase, isFinished: false }]);
      if (options[choice] === 'Buy') delivered.emit(purchase);
      break;
    }
    case 'Fail':
      throw new PlatformError('purchase-error', 'The store could not take the payment');
    // Takes "Cancel" and also an answer that matches no option.
    default:
      throw new PlatformError(cancelCode(device.os), 'The purchase was cancelled');
  }
}

/**
 * Lives as long as the page, so a reload makes unfinished purchases due again.
 */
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
    owned: async () => read().map(({ purchase, isFinished }) => ({ ...purchase, isFinished })),
    buyProduct: request => buy(request),
    buySubscription: request => buy(request, true),
    clearPending: async () => {},
    async finish({ purchase: { transactionId }, isConsumable }) {
      const others = read().filter(({ purchase }) => purchase.transactionId !== transactionId);
      const found = read().find(({ purchase }) => purchase.transactionId === transactionId);
      // A consumable disappears and is no longer owned, while another purchase stays with its
      // mark. For an unknown id the list is written back as it was.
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
