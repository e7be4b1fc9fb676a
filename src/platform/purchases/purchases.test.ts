/*
 * Plays whole purchases through the purchases object with scripted dialog answers, then checks the
 * converters in records directly. The scripted tests call choose before they buy, since the answer
 * decides whether a purchase is delivered, refused or put off. The converter tests need no such
 * state: they cast objects with just a few fields to the kit's types and name the platform in the
 * data or as an argument.
 */
import type { ProductSubscription, Purchase } from 'react-native-iap';

import { platformTest } from '../testing/observe';
import { purchases } from './index';
import { toHeldPurchases, toKitRequest, toStoreProduct, toStorePurchase } from './records';
import type { StorePurchase } from './types';

/**
 * Answers with the button's position in the dialog's own options, so their order may change; a
 * label that is missing gives -1.
 */
const choose = (option: 'Buy' | 'Cancel' | 'Fail' | 'Deliver later') =>
  platformTest.answer('dialogs', 'choose', ({ options }) => Promise.resolve(options.indexOf(option)));

// The first test leaves 'membership' owned and the second expects owned() to be empty, so nothing
// may carry over.
beforeEach(() => {
  window.localStorage.clear();
  platformTest.reset();
});

test('a purchase is delivered, stays owned when finished, and is used up when consumable', async () => {
  const delivered: StorePurchase[] = [];
  const stop = purchases.onPurchase(purchase => delivered.push(purchase));
  choose('Buy');
  await purchases.buyProduct({ skus: ['course.one'] });
  await purchases.buySubscription({ sku: 'membership' });
  stop();
  expect(delivered.map(purchase => purchase.productId)).toEqual(['course.one', 'membership']);
  // JSON around the token is what toStorePurchase writes for Android; for 'ios' the receipt is the
  // bare token.
  expect(JSON.parse(delivered[0]!.transactionReceipt)).toEqual({
    purchaseToken: delivered[0]!.purchaseToken,
  });

  await purchases.finish({ purchase: delivered[0]!, isConsumable: true });
  await purchases.finish({ purchase: delivered[1]!, isConsumable: false });
  expect((await purchases.owned()).map(purchase => purchase.productId)).toEqual(['membership']);
});

test('closing the sheet and a refused payment reject with codes that callers tell apart', async () => {
  choose('Cancel');
  // 1 is cancelCode for 'android'; for 'ios' it is a text.
  await expect(purchases.buyProduct({ sku: 'a' })).rejects.toMatchObject({ code: 1 });
  choose('Fail');
  // toStoreError translates just two codes, and this isn't one of them, so it passes through
  // unchanged.
  await expect(purchases.buyProduct({ sku: 'a' })).rejects.toMatchObject({ code: 'purchase-error' });
  expect(await purchases.owned()).toEqual([]);
});

test('what is delivered later comes at the next start', async () => {
  choose('Deliver later');
  await purchases.buyProduct({ sku: 'late' });
  const delivered: string[] = [];
  // A fresh module registry plays the restart: the variables of the first copy are out of reach,
  // so the purchase has to come from something that outlives a module.
  await jest.isolateModulesAsync(async () => {
    const { purchases: afterRestart } = await import('./index');
    afterRestart.onPurchase(purchase => delivered.push(purchase.productId));
    await new Promise(resolve => setTimeout(resolve, 5));
  });
  expect(delivered).toEqual(['late']);
});

test('listings of both stores in the app’s words', () => {
  const common = { id: 'pro', title: 'Pro', displayPrice: '4,99 €', price: 4.99, type: 'subs' };
  const apple = {
    ...common,
    platform: 'ios',
    subscriptionPeriodNumberIOS: '1',
    subscriptionPeriodUnitIOS: 'month',
    introductoryPricePaymentModeIOS: 'free-trial',
  } as ProductSubscription;
  // Amounts are texts in millionths: '4990000' is 4.99.
  const phase = (formattedPrice: string, priceAmountMicros: string, billingPeriod: string) => ({
    formattedPrice,
    priceAmountMicros,
    billingPeriod,
  });
  // 'Kostenlos' becomes 'Free' because its amount is 0, whatever the word; the paid phase keeps
  // its text.
  const google = {
    ...common,
    platform: 'android',
    subscriptionOffers: [
      {
        offerTokenAndroid: 'token',
        pricingPhasesAndroid: {
          pricingPhaseList: [phase('Kostenlos', '0', 'P7D'), phase('4,99 €', '4990000', 'P1M')],
        },
      },
    ],
  } as unknown as ProductSubscription;
  expect(toStoreProduct(apple)).toMatchObject({
    productType: 'subs',
    subscriptionPeriodUnitIOS: 'MONTH',
    introductoryPricePaymentModeIOS: 'FREETRIAL',
  });
  // toEqual fails on extra fields, so this also shows that priceAmountMicros isn't handed on.
  expect(toStoreProduct(google).subscriptionOfferDetails).toEqual([
    {
      offerToken: 'token',
      pricingPhases: {
        pricingPhaseList: [
          { formattedPrice: 'Free', billingPeriod: 'P7D' },
          { formattedPrice: '4,99 €', billingPeriod: 'P1M' },
        ],
      },
    },
  ]);
});

test('what a store holds tells what is finished; Apple lists used-up things only until then', () => {
  const held = (id: string, fields: Partial<Purchase> = {}) =>
    ({ id, productId: id, purchaseState: 'purchased', ...fields }) as Purchase;
  const look = (purchases: ReturnType<typeof toHeldPurchases>) =>
    purchases.map(({ transactionId, isFinished, isUnpaid }) => [transactionId, isFinished, isUnpaid]);
  // 'key' is in both lists but comes once, out of the unfinished; 'pass' is finished because it is
  // missing there.
  expect(look(toHeldPurchases([held('pass'), held('key')], [held('key'), held('start')], 'ios'))).toEqual([
    ['pass', true, false],
    ['key', false, false],
    ['start', false, false],
  ]);
  const cash = { isAcknowledgedAndroid: false, purchaseState: 'pending' } as const;
  // These carry their own mark. Without it 'key' would count as finished, since the unfinished
  // list is empty here.
  const google = [held('pass', { isAcknowledgedAndroid: true }), held('key', cash)];
  expect(look(toHeldPurchases(google, [], 'android'))).toEqual([
    ['pass', true, false],
    ['key', false, true],
  ]);
});

test('what an iPhone hands out: another month of itself, something bought anew, and what has ended', () => {
  // end counts seconds from now, so -1 has just run out. The original id differs from each id used
  // here, which makes a renewal when no reason is given.
  const bought = (id: string, reasonIOS?: string, end = 1): Purchase =>
    ({
      id,
      productId: id,
      originalTransactionIdentifierIOS: 'first',
      reasonIOS,
      expirationDateIOS: Date.now() + end * 1000,
    }) as Purchase;
  const all = [bought('anew', 'purchase'), bought('renewed', 'RENEWAL'), bought('old', undefined)];
  expect(all.map(each => toStorePurchase(each, 'ios').isRenewal)).toEqual([false, true, true]);

  const [ended, counts] = [bought('ended', 'renewal', -1), bought('counts', 'renewal', -1)]; // by a wrong clock
  // 'ended' and 'counts' have run out alike, but 'counts' is also in the held list, and that keeps
  // isOver false.
  const held = toHeldPurchases([counts], [ended, counts, bought('runs')], 'ios');
  expect(held.map(({ productId, isOver }) => [productId, isOver])).toEqual([
    ['ended', true],
    ['counts', false],
    ['runs', false],
  ]);
});

test.each([
  [12, undefined],
  ['6f1d3f0e-2c7b-4e5a-9d4b-1f2e3d4c5b6a', '6f1d3f0e-2c7b-4e5a-9d4b-1f2e3d4c5b6a'],
])('account token %s goes to the stores as %s, and comes back with the purchase', (appAccountToken, sent) => {
  const { apple, google } = toKitRequest({ sku: 'a', appAccountToken });
  expect([apple.appAccountToken, google.obfuscatedAccountId]).toEqual([sent, sent]);
  // Capitals play Apple's answer, which toStorePurchase lowers again. With nothing sent the fields
  // are null and must come out as undefined.
  const [iphone, android] = [
    { appAccountToken: sent?.toUpperCase() ?? null },
    { obfuscatedAccountIdAndroid: sent ?? null },
  ] as Purchase[];
  expect(toStorePurchase(iphone!, 'ios').appAccountToken).toBe(sent);
  expect(toStorePurchase(android!, 'android').appAccountToken).toBe(sent);
});
