/*
 * Checks prices and periods as the member reads them, which product's price stands for a course,
 * and who sees products that aren't approved. Small builders make store entries in Google's or
 * Apple's shape, and the tables run them through the real text functions, mostly with the English
 * translations. Without another answer the platform is Android here, as the endings of the
 * expected keys show.
 */
import type { Translate } from '@/common/text';
import { initI18n, t } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';

import type { IapProduct, ProductPair, StoreProduct } from '../data/products';
import { makeEmptySubscription, makeFreeSubscription } from '../data/products';
import { filterReleaseProducts } from './filterReleaseProducts';
import { getProductLowestPrice } from './lowestPrice';
import { getPaymentPeriod, getPrice, parseAndroidPeriodAndroid } from './periods';
import { periodText, priceText } from './productTexts';

beforeAll(() => initI18n('en'));
// Puts the platform back, so that an iOS row doesn't change what the next test runs on.
afterEach(() => platformTest.reset());

const entry = (fields: Partial<StoreProduct>): StoreProduct => ({
  productId: 'pass',
  title: 'Pass',
  price: '9.99',
  localizedPrice: '9,99 €',
  ...fields,
});

/**
 * One offer whose phases follow in the given order, which matters: a trial is recognised by its
 * first phase. The localized price is emptied, so the price text has to come from the phases.
 */
const google = (...phases: [price: string, period: string][]): Partial<StoreProduct> => ({
  localizedPrice: '',
  subscriptionOfferDetails: [
    {
      offerToken: 'token',
      pricingPhases: {
        pricingPhaseList: phases.map(([formattedPrice, billingPeriod]) => ({
          formattedPrice,
          billingPeriod,
        })),
      },
    },
  ],
});

const apple = (number: string, unit: string, more: Partial<StoreProduct> = {}): Partial<StoreProduct> => ({
  subscriptionPeriodNumberIOS: number,
  subscriptionPeriodUnitIOS: unit,
  ...more,
});
/**
 * Two weeks at the start. The mode decides whether they are free or merely cheaper.
 */
const firstWeeks = (mode: string) => ({
  introductoryPricePaymentModeIOS: mode,
  introductoryPriceNumberOfPeriodsIOS: '2',
  introductoryPriceSubscriptionPeriodIOS: 'WEEK',
});

// The free week shows both halves: "Free" as first phase gives the trial label, and the paid phase
// P1M gives "then 9,99 € a month". With a free phase alone no billing period is left, so the
// second text is empty.
test.each([
  ['Google, monthly', 'android', google(['9,99 €', 'P1M']), '9,99 €', 'every month'],
  ['Google, every quarter', 'android', google(['20 €', 'P3M']), '20 €', 'every 3 months'],
  [
    'Google, a free week first',
    'android',
    google(['Free', 'P7D'], ['9,99 €', 'P1M']),
    'Free trial',
    'then 9,99 € a month',
  ],
  ['Google, free for ever', 'android', google(['Free', 'P7D']), 'Free trial', ''],
  ['Google, paid once', 'android', {}, '9,99 €', ''],
  ['Apple, seven days', 'ios', apple('7', 'DAY'), '9,99 €', 'every week'],
  ['Apple, yearly', 'ios', apple('1', 'YEAR'), '9,99 €', 'every year'],
  ['Apple, no period', 'ios', apple('0', 'DAY'), '9,99 €', ''],
  [
    'Apple, free at first',
    'ios',
    apple('1', 'MONTH', firstWeeks('FREETRIAL')),
    'Free trial',
    'then 9,99 € a month',
  ],
  [
    'Apple, cheaper at first',
    'ios',
    apple('1', 'MONTH', { introductoryPrice: '1,99 €', ...firstWeeks('PAYASYOUGO') }),
    '1,99 €',
    'for 2 weeks, then 9,99 € a month',
  ],
] as const)('%s', (_name, os, fields, price, period) => {
  platformTest.answer('device', 'os', os);
  const look = { t, testMode: false };
  expect([priceText(entry(fields), look), periodText(entry(fields), look)]).toEqual([price, period]);
});

test('entries of our own, and test apps, have words in place of a price', () => {
  // Returns the key without its namespace, so these expectations don't depend on the wording.
  const keys = ((key: string) => key.split(':')[1]) as Translate;
  const texts = (made: StoreProduct, testMode = false, isCompact = false) => {
    const look = { t: keys, testMode, isCompact };
    return [priceText(made, look), periodText(made, look)];
  };
  expect(texts(makeFreeSubscription('Friend'))).toEqual(['free', '']);
  // Being free outranks test mode in both texts.
  expect(texts(makeFreeSubscription('Friend'), true)).toEqual(['free', '']);
  expect(texts(makeEmptySubscription('Lantern'))).toEqual(['missingData', 'missingDataDescriptionAndroid']);
  expect(texts(entry({}), true)).toEqual(['priceLabel', 'paidDescriptionAndroid']);
  // Compact test texts leave out the description and go on to the period: P1M gives one month, and
  // without a trial or an introductory price the standalone text remains.
  expect(texts(entry(google(['9 €', 'P1M'])), true, true)).toEqual(['priceLabel', 'durationMonthAndroid']);
});

test('what is unreadable has no period and no price', () => {
  expect(parseAndroidPeriodAndroid(undefined)).toEqual({ number: 0, unit: 'month' });
  expect(getPaymentPeriod(entry({}))).toBeUndefined();
  // The one phase is free, so there is no paid phase to take a price from.
  expect(getPrice(entry(google(['Free', 'P7D'])))).toBeUndefined();
});

const product = (id: number, status = 'active'): IapProduct => ({
  product_id: id,
  product_name: `Product ${id}`,
  android: { store_product_status: status },
});
const priced = (price: string, fields: Partial<StoreProduct> = {}): ProductPair => [
  entry({ price, localizedPrice: `${price} €`, ...fields }),
  product(1),
];

// By whole numbers 4 is below 9, so 4.99 wins; 9.99 and 9.49 both count as 9, and the earlier one
// stays.
test.each([
  [['9.99', '4.99'], '4.99 €'],
  [['9.99', '9.49'], '9.99 €'], // whole numbers count
  [[], undefined],
])('of the prices %j a course shows %s', (prices, shown) =>
  expect(getProductLowestPrice(prices.map(price => priced(price)))).toBe(shown),
);

test('a first product without a listing leaves the course without a price, a free one makes it free', () => {
  const [missing, free] = [makeEmptySubscription('a'), makeFreeSubscription('b')];
  // Undefined comes out because the dummy entry stays the lowest: the other product doesn't
  // replace it, and a dummy has no price to show.
  expect(getProductLowestPrice([[missing, product(1)], priced('4.99')])).toBeUndefined();
  expect(getProductLowestPrice([[free, product(1)], priced('4.99')])).toBe('free');
});

test.each([
  ['members see what is approved', {}, false, '1.0', [1]],
  ['administrators see all', { loggedin_user_permissions: { is_admin: true } }, false, '1.0', [1, 2]],
  ['test apps show all', {}, true, '1.0', [1, 2]],
  ['so does the app under review', null, false, '2.0', [1, 2]],
  ['an app that doesn’t know its version isn’t under review', null, false, undefined, [1]],
])('%s', (_name, user, testMode, version, shown) => {
  const pairs: ProductPair[] = [
    [entry({}), product(1)],
    [entry({}), product(2, 'pending')],
  ];
  // The version counts per platform: "1.0" is the one for iOS and opens nothing on Android, where
  // "2.0" does.
  const kept = filterReleaseProducts(pairs, user, testMode, version, { ios: '1.0', android: '2.0' });
  expect(kept.map(([, { product_id: id }]) => id)).toEqual(shown);
});
