/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { register } from '@/features/purchases/register';
import { purchases } from '@/platform/purchases';
import type { StorePurchase } from '@/platform/purchases/types';
import { platformTest } from '@/platform/testing/observe';
import type { StoreAccess } from '@/store/epic';
import { configChanged } from '@/store/site/config';
import { featureStatusesChanged } from '@/store/site/features';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { type Claim, claimOn } from './data/claims';
import { isSettled, notePromise, takePromise } from './data/deliveries';
import { persistorTransform } from './data/inAppPurchases';
import { accountOf, memberOf, noteDeleted, signUpAccountOf, type StoreAccount } from './data/members';
import type { ProductPair } from './data/products';
import {
  loadProductsForLockAppScreen,
  loadProductsForScreen,
  purchaseProduct,
  restorePurchases,
} from './data/purchaseActions';
import { selectLoadingStateForScreen, selectStoreProductPairs } from './data/purchaseSelectors';

// Runs as the file loads, so the feature is registered before createBuyer makes the first store.
register();

/**
 * These follow the order in which the shelf is expected below. The number 1_650_002 is left out of
 * them: it is the yearly pass, written as pass + 1 where a test needs it.
 */
const [pass, key, regatta, friend, lantern] = [1_650_001, 1_650_003, 1_650_004, 1_650_005, 1_650_006];
const all = [pass, key, regatta, friend, lantern];
const screen = 'shelf';
const day = 24 * 60 * 60 * 1000; // ms

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;

beforeAll(async () => {
  // One site serves all the tests and nothing here empties it in between. Orders of a member
  // therefore add up from test to test, which is why some tests count from "before" or look at the
  // last order only. Moving a test or giving it another member can change what the others find.
  site = await startSite();
});
const running: MemberStore[] = [];

beforeEach(() => {
  // What the simulated store keeps goes too, or a purchase of one test would be found as owned in
  // the next.
  window.localStorage.removeItem('platform-purchases');
  platformTest.reset();
});
// Each would hear of what the phone's store delivers later.
afterEach(() => {
  // Taking the stores out while going through them leaves the list empty for the next test. A
  // store that a test has ended itself is ended here a second time.
  for (const { store } of running.splice(0)) store.end();
});

/** A member in front of the shelf, in an app that sells. */
async function createBuyer(name: string, appType: 'live' | 'dev' = 'live') {
  const member = await createMemberStore(site.url, name);
  running.push(member);
  // With "dev" this becomes a test app, which asks in an alert and orders without a payment.
  member.store.dispatch(configChanged({ app_type: appType }));
  member.store.dispatch(featureStatusesChanged([['in_app_purchases', true]]));
  member.store.dispatch({ type: 'APP_INITIALISATION_FINISHED' });
  // Waits for the products, since pairOf finds nothing before the shelf is filled.
  await member.ask(loadProductsForScreen(all, screen), 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED');
  return member;
}

const purchasing = ({ store }: MemberStore) => store.getState().inAppPurchases.purchasing;
const shelf = ({ store }: MemberStore) => selectStoreProductPairs(all)(store.getState()) ?? [];
/**
 * The id has to be one of those on the shelf; with another one the result is undefined, and
 * spreading it in a purchase throws.
 */
const pairOf = (member: MemberStore, id: number): ProductPair =>
  shelf(member).find(([, product]) => product.product_id === id)!;

/**
 * Answers the sheet of the simulated store by the label of an option, and goes on doing so for
 * later purchases until another answer is set.
 */
const inStore = (way: 'Buy' | 'Cancel' | 'Deliver later') =>
  platformTest.answer('dialogs', 'choose', ({ options }) => Promise.resolve(options.indexOf(way)));
/**
 * Resolves with whichever end comes first, so a test that cares has to look at the returned action
 * or the state. A purchase that stays pending would keep it waiting.
 */
const buy = (member: MemberStore, id: number) => {
  const location = { screenType: 'ProductsScreen', uniqueScreenId: screen, productsIds: all } as const;
  return member.ask(purchaseProduct(...pairOf(member, id), location), 'PURCHASE_SUCCESS', 'PURCHASE_FAILED');
};
/**
 * The first argument of each call so far in this test, in order. Lengths and comparisons with a
 * whole list thus also prove that no further call was made.
 */
const calls = (name: 'buyProduct' | 'buySubscription' | 'finish') =>
  platformTest.calls('purchases', name).map(({ args }) => args[0]);
/**
 * Asks the site itself and not the app's state, so it shows what really arrived there.
 */
const orders = async (name: string) =>
  (await site.control.as(name).get('fenwix-app/iap/v1/order')) as { fxapp_product_id: number }[];

test('a screen pairs the site’s products with what the store says of them', async () => {
  const member = await createBuyer('maya');
  expect(shelf(member).map(([entry]) => [entry.type, entry.productType])).toEqual([
    [undefined, 'subs'],
    [undefined, 'inapp'],
    [undefined, 'inapp'],
    ['free', undefined],
    ['dummy', undefined],
  ]);
  const lock = await member.ask(loadProductsForLockAppScreen(), 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED');
  expect(lock.ids).toEqual([pass, pass + 1, friend]);

  // Just one of the store's queries fails: the products that are paid once drop out, while the
  // subscription and the free one still reach the screen.
  platformTest.fail('purchases', 'products', 'network');
  const half = await member.ask(loadProductsForScreen(all, 'half'), 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED');
  expect(half.storeProducts).toHaveLength(2); // the free one and the subscription

  await site.control.fault({
    match: { path: 'fenwix-app/iap/v1/products' },
    times: 1,
    answer: { status: 500, message: 'Closed for stocktaking' },
  });
  await member.ask(loadProductsForScreen(all, 'bad'), 'IN_APP_PURCHASES_SCREEN_PRODUCT_FAILED');
  // A failed load must not leave the screen waiting.
  expect(selectLoadingStateForScreen('bad')(member.store.getState())).toBe('idle');

  member.store.dispatch(featureStatusesChanged([['in_app_purchases', false]]));
  const shut = await member.ask(loadProductsForLockAppScreen(), 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED');
  expect(shut.ids).toEqual([]); // the screen has its answer, where nothing is sold
});

test('what is bought is ordered on the site, finished in the store, and the member’s from then on', async () => {
  // The same member twice. This phone loads its shelf before the pass is bought, so it goes on
  // offering what the member has by then.
  const otherPhone = await createBuyer('ben');
  const member = await createBuyer('ben');
  inStore('Buy');
  await buy(member, pass);
  await buy(member, regatta);
  await buy(otherPhone, pass); // which still offers it
  expect(pairOf(otherPhone, pass)[1].has_access).toBe(true);
  // One entry for two presses on the pass: the second phone succeeds without paying again.
  expect(calls('buySubscription')).toMatchObject([
    { sku: 'harbour.pass.monthly.trial', subscriptionOffers: [{ offerToken: expect.any(String) as string }] },
  ]);
  expect(calls('buyProduct')).toMatchObject([{ skus: ['harbour.regatta.start'] }]);
  // The pass is kept and the regatta is used up, and the store has to be told which, or the
  // regatta couldn't be bought again.
  expect(calls('finish')).toMatchObject([{ isConsumable: false }, { isConsumable: true }]);
  expect((await orders('ben')).map(order => order.fxapp_product_id)).toEqual([pass, regatta]);
  await member.ask(loadProductsForScreen(all, screen), 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED');
  // After a reload the pass gives access. The regatta doesn't, since it is consumable and stays on
  // sale.
  expect([pairOf(member, pass)[1].has_access, pairOf(member, regatta)[1].has_access]).toEqual([true, false]);
});

test('a free product needs no store, a test app asks first, and a closed sheet orders nothing', async () => {
  const member = await createBuyer('tomas');
  await buy(member, friend);
  inStore('Cancel');
  await buy(member, key);
  // The number 1 is Android's code for a closed sheet. No pending purchase is left, so the button
  // is free again.
  expect(purchasing(member)).toMatchObject({ pendingPurchaseInfo: null, purchasingError: { code: 1 } });

  const tester = await createBuyer('tomas', 'dev');
  // The first button of the alert turns the test purchase down, the second one below goes on with
  // it.
  platformTest.answer('dialogs', 'alert', (_title, _message, buttons) => buttons?.[0]?.onPress?.());
  await buy(tester, key);
  expect(purchasing(tester).purchasingError).toBe('canceled');
  platformTest.answer('dialogs', 'alert', (_title, _message, buttons) => buttons?.[1]?.onPress?.());
  await buy(tester, key);
  // This one call is the sheet that was closed in the live app. The test app's order for the key
  // reaches the site without the store.
  expect(calls('buyProduct')).toHaveLength(1);
  expect((await orders('tomas')).map(order => order.fxapp_product_id)).toEqual([friend, key]);
});

test('a purchase of which an iPhone says nothing more comes to an end', async () => {
  const member = await createBuyer('pilar');
  platformTest.answer('device', 'os', 'ios');
  // The call ends without an error and no purchase event follows. Without an end of its own the
  // purchase would stay under way and the button would keep spinning.
  platformTest.answer('purchases', 'buyProduct', () => Promise.resolve());
  await buy(member, key);
  expect(purchasing(member)).toMatchObject({ isUnderWay: false, purchasingError: 'canceled' });
});

/** The same member, on another site of the network. */
const onIsland = ({ store }: MemberStore): StoreAccess => ({
  ...store,
  // Everything but the state still belongs to the member's own store, so the selected site is the
  // one difference that memberOf can see.
  getState() {
    const state = store.getState();
    const island = { blog_id: 2, siteurl: 'https://island.example', blogname: 'Island' };
    return { ...state, sites: { ...state.sites, selectedSite: island } };
  },
});

test('what the store delivers late is for who has paid, not for who uses the phone by then', async () => {
  const [member, next] = [await createBuyer('admin'), await createBuyer('ben')];
  inStore('Deliver later');
  // Waits for the start only, since with a late delivery neither success nor failure comes yet.
  await member.ask(purchaseProduct(...pairOf(member, regatta)), 'PURCHASE_IN_PROGRESS');
  await waitFor(async () => expect(await purchases.owned()).toHaveLength(1));
  // The payer is gone before the payment is dealt with, so the next member's store is the one to
  // find it.
  member.store.end();
  const before = await orders('ben');
  inStore('Cancel');
  // The closed sheet keeps this purchase from adding an order, so any new order of this member
  // could only come from the other one's payment.
  await buy(next, pass); // first the site hears of what the store holds
  expect(await orders('ben')).toEqual(before);
  // Else an iPhone would clear the other’s payment away.
  expect(isSettled(memberOf(next.store))).toBe(false);
  await createBuyer('admin'); // who comes back
  // Coming back is enough: nobody presses anything, and the payment is ordered and finished for
  // its payer.
  await waitFor(() => expect(calls('finish')).toHaveLength(1));
  expect((await orders('admin')).map(order => order.fxapp_product_id)).toEqual([regatta]);
  expect(calls('buyProduct')).toHaveLength(1);
});

test('what the site hasn’t taken is sent again with the next press, and costs once', async () => {
  const member = await createBuyer('nia');
  inStore('Buy');
  const match = { path: 'fenwix-app/iap/v2/order' };
  // The first order meets an error of the site after the store has been paid, which is the state
  // that the rest of this test starts from.
  await site.control.fault({ match, times: 1, answer: { status: 500, message: 'Try later' } });
  window.sessionStorage.setItem('platform-room', 'none'); // who has paid is written down once there is some
  await buy(member, regatta);
  expect(purchasing(member).purchasingError).toMatchObject({ message: 'Try later' });
  const told = platformTest.calls('dialogs', 'alert').map(({ args }) => args.slice(0, 2));
  expect(told).toEqual([['Almost there', expect.stringContaining('Try later') as string]]);
  // An answer without content doesn't count as taken either. The purchase must stay unfinished, as
  // the empty list of finish calls shows.
  await site.control.fault({ match, times: 1, answer: { empty: 'record' } });
  await buy(member, regatta);
  expect(calls('finish')).toEqual([]);
  window.sessionStorage.removeItem('platform-room');

  // The phone's store account may serve a whole family.
  const other = await createBuyer('ben');
  // Were the store asked after all, the error would be its code for a closed sheet and not
  // "kept-for-another".
  inStore('Cancel');
  await buy(other, regatta);
  expect(purchasing(other).purchasingError).toMatchObject({ code: 'kept-for-another' });
  expect(await other.ask(restorePurchases(), 'IAP_SYNCED')).toMatchObject({ message: 'syncKept' });
  expect([calls('buyProduct').length, calls('finish').length]).toEqual([1, 0]);
  await jest.isolateModulesAsync(async () => {
    const claims = await import('./data/claims'); // as after a restart
    const [held] = await purchases.owned();
    const buyers = [member.store, other.store, onIsland(member)].map(memberOf);
    // The fresh module has nothing in memory, so these answers rest on what was written down and
    // on the purchase itself. The same member on another site counts as someone else.
    expect(buyers.map(buyer => claims.claimOn(held!, buyer))).toEqual(['own', 'others', 'others']);
  });

  await buy(member, regatta);
  // Three presses by the payer, one payment and one finish.
  expect([calls('buyProduct').length, calls('finish').length]).toEqual([1, 1]);
  expect(await orders('nia')).toHaveLength(1);
});

test('whose a payment is, as the phones of a family find it at their store', async () => {
  const here = memberOf((await createBuyer('lea')).store)!;
  const [payer, asking] = ['payer', 'asking'].map(id => ({ account: accountOf(id), names: [] }));
  const signUp = signUpAccountOf('new@harbour.example');
  // All cases share this one transaction, so their answers differ by the fields beside them alone,
  // and asking about one must not change the answer for the next.
  const paid = { productId: 'harbour.shed.key', transactionReceipt: 'r', transactionId: 'shared' };
  // Age and renewal are varied on their own and together: "left" is expected where both meet for
  // an account that isn't known here.
  const [old, renewal] = [{ transactionDate: Date.now() - 8 * day }, { isRenewal: true }];
  // Each case gives the expected claim, the account that the purchase carries, and further fields
  // of the purchase.
  const cases: [Claim, StoreAccount | undefined, Partial<StorePurchase>?][] = [
    ['own', asking!.account, old],
    ['unknown', undefined],
    ['others', payer!.account],
    ['moved', payer!.account, { isFinished: true }],
    ['left', payer!.account, { ...old, ...renewal }], // its account may be no more
    ['others', here.account, old], // who may always come back
    ['signUp', signUp, old],
    ['signUp', signUp, renewal],
  ];
  const found = cases.map(([, appAccountToken, fields]) =>
    claimOn({ ...paid, appAccountToken, ...fields }, asking),
  );
  expect(found).toEqual(cases.map(([claim]) => claim));
  // The same purchase was "others" in the table above; the note that its account has been deleted
  // is what makes it "abandoned".
  noteDeleted(payer);
  expect(claimOn({ ...paid, appAccountToken: payer!.account }, asking)).toBe('abandoned');
});

test('whoever was told to press again pays again once the store has given the money back', async () => {
  const member = await createBuyer('nia');
  inStore('Buy');
  await buy(member, regatta);
  // From here on the store holds nothing, as after a refund.
  platformTest.answer('purchases', 'owned', []);
  // Notes a promise for a payment of the given date, syncs, and returns what is left of the
  // promise. The order made above is later than a payment of yesterday, so that one may have been
  // ordered and its promise stays. No order is later than tomorrow's payment, so its promise goes
  // and the next press costs money.
  const isFree = async (transactionDate: number) => {
    const productId = 'harbour.regatta.start';
    notePromise({ productId, transactionReceipt: 'r', transactionDate }, memberOf(member.store));
    await member.ask(restorePurchases(), 'IAP_SYNCED');
    return takePromise(productId, memberOf(member.store));
  };
  expect([await isFree(Date.now() - day), await isFree(Date.now() + day)]).toEqual([true, false]); // ordered, or never
});

test('a subscription that outlives its account is for who subscribes next, and not paid twice', async () => {
  const member = await createBuyer('tomas');
  const gone = { account: accountOf('gone'), names: [] };
  const held = { productId: 'harbour.pass.monthly.trial', transactionReceipt: '{"purchaseToken":"g"}' };
  const purchase = { ...held, transactionId: 'g', purchaseToken: 'g', appAccountToken: gone.account };
  platformTest.answer('purchases', 'owned', [{ ...purchase, transactionDate: Date.now(), isFinished: true }]);
  // Has to come before the press: it is this note that frees the subscription for another member.
  noteDeleted(gone);
  expect(await buy(member, pass)).toMatchObject({ type: 'PURCHASE_SUCCESS', itemId: pass });
  // The success above comes from ordering the held subscription, not from the store's sheet.
  expect(calls('buySubscription')).toEqual([]);
  // Just the last order is looked at, since this member has others from earlier tests.
  expect((await orders('tomas')).at(-1)).toMatchObject({ fxapp_product_id: pass });
});

test('on whichever phone, what was paid in a sign-up is for the account with its address', async () => {
  const [member, other] = [await createBuyer('maya'), await createBuyer('ben')];
  const newcomer = (signupEmail: string): StoreAccess => ({
    ...member.store,
    // Someone without an account yet: no user, and the address typed into the sign-up is all that
    // names them.
    getState() {
      const state = member.store.getState();
      return { ...state, auth: { ...state.auth, user: null }, signup: { ...state.signup, signupEmail } };
    },
  });
  // The capital letter and the trailing space must not matter, since the account with this address
  // has to find the payment as its own.
  const payer = memberOf(newcomer('Maya@harbour.example '))!;
  const paid = { productId: 'harbour.pass.yearly', transactionReceipt: 'r', transactionId: 'sign-up' };
  const claimOf = (who: StoreAccess) => claimOn({ ...paid, appAccountToken: payer.account }, memberOf(who));
  expect([member.store, other.store, newcomer('ben@harbour.example')].map(claimOf)).toEqual([
    'own',
    'others',
    'others',
  ]);
});

test('who paid in a sign-up without an account says so; what is renewed is theirs from then on', async () => {
  // Dated tomorrow, so that no order already on the site is late enough to pass for the order of
  // this payment.
  const held = (transactionId: string, isRenewal: boolean) => ({
    productId: 'harbour.pass.yearly',
    transactionId,
    transactionReceipt: `{"purchaseToken":"${transactionId}"}`,
    purchaseToken: transactionId,
    transactionDate: Date.now() + day,
    appAccountToken: signUpAccountOf('typo@harbour.example'), // an address that nobody has here
    isRenewal,
  });
  const [ida, other] = [await createBuyer('nia'), await createBuyer('kurt')];
  // Syncs with one button of the alert pressed: 0 declines, 1 says that the payment is the
  // member's own.
  const restore = async (member: MemberStore, answer: 0 | 1) => {
    platformTest.answer('dialogs', 'alert', (_title, _message, buttons) => buttons?.[answer]?.onPress?.());
    return (await member.ask(restorePurchases(), 'IAP_SYNCED')).message;
  };
  platformTest.answer('purchases', 'owned', [held('first', false)]);
  // The list is evaluated from left to right, so the member who declines syncs first and the
  // payment is still there for the one who claims it.
  expect([await restore(other, 0), await restore(ida, 1)]).toEqual(['syncKept', 'syncSuccess']);
  platformTest.answer('purchases', 'owned', [held('renewed', true)]);
  // Both would decline now. It still succeeds for the member who claimed the first payment,
  // because that claim covers the renewal.
  expect([await restore(other, 0), await restore(ida, 0)]).toEqual(['syncKept', 'syncSuccess']);
});

test('what the store still holds is ordered before anything is paid again, and ended once the site has it', async () => {
  const member = await createBuyer('omar');
  inStore('Buy');
  const held = { productId: 'harbour.regatta.start', transactionReceipt: '{"purchaseToken":"h"}' };
  const purchase = { ...held, transactionId: 'h', purchaseToken: 'h', transactionDate: Date.now() };
  platformTest.answer('purchases', 'owned', [purchase]);
  // The press finds the payment that the store still holds and orders that, so the sheet never
  // opens.
  await buy(member, regatta);
  expect(calls('buyProduct')).toEqual([]);
  expect(await orders('omar')).toHaveLength(1);

  // The store missed the end of it. Only what is used up may be bought again.
  const finished = calls('finish').length;
  // The transaction is the same as before, so the site's order is recognised as its own in spite
  // of the early date. The store is told again that it is finished, and no second order is made.
  platformTest.answer('purchases', 'owned', [{ ...purchase, transactionDate: 1, isFinished: false }]);
  await member.ask(restorePurchases(), 'IAP_SYNCED');
  expect(calls('finish').slice(finished)).toMatchObject([{ isConsumable: true }]);
  expect(await orders('omar')).toHaveLength(1);

  // Another device has bought the same since this was paid: that order isn't for this payment.
  platformTest.answer('purchases', 'owned', [{ ...purchase, transactionId: 'older', transactionDate: 1 }]);
  await member.ask(restorePurchases(), 'IAP_SYNCED');
  expect(calls('finish').slice(finished + 1)).toMatchObject([{ purchase: { transactionId: 'older' } }]);
  // Another transaction has no order of its own yet, so this time one is added.
  expect(await orders('omar')).toHaveLength(2);
});

test.each([
  ['a parent allows while the same member uses it', 'lea', true, [key, regatta]],
  ['a parent allows while another uses it', 'ben', true, [regatta]],
  ['the member has paid on another phone', 'lea', false, [key, regatta]],
])('an iPhone keeps what %s', async (what, payer, isDelivered, expected) => {
  platformTest.answer('device', 'os', 'ios');
  const member = await createBuyer('lea');
  const before = (await orders('lea')).length;
  const buyer = payer === 'lea' ? member : await createMemberStore(site.url, payer);
  await member.ask(restorePurchases(), 'IAP_SYNCED');
  // Settled means that the site has heard of everything the member has paid. Each case starts from
  // there, and what turns up afterwards must still be noticed.
  expect(isSettled(memberOf(member.store))).toBe(true);
  const allowed = {
    productId: 'harbour.shed.key',
    transactionId: what,
    transactionReceipt: payer,
    transactionDate: Date.now(),
    appAccountToken: memberOf(buyer.store)!.account,
  };
  platformTest.answer('purchases', 'owned', [allowed]);
  // The event is what this phone hears itself. Without it the payment merely lies in the store, as
  // when it was made on another phone.
  if (isDelivered) platformTest.raise('purchase', allowed);
  inStore('Buy');
  await buy(member, regatta);
  // The member's own key is ordered before the regatta that they press for. Another member's
  // payment gives this one no order.
  expect((await orders('lea')).slice(before).map(({ fxapp_product_id: id }) => id)).toEqual(expected);
  // Clearing would throw away another member's payment too, so it must not happen while one is
  // held.
  const cleared = platformTest.calls('purchases', 'clearPending').length;
  expect(cleared).toBe(payer === 'lea' ? 1 : 0); // by then the site has the member's own
});

test('whose payment the site refuses holds up nobody else’s, and a moderator’s is never the viewed member’s', async () => {
  const held = (productId: string, transactionId: string) => ({
    productId,
    transactionId,
    purchaseToken: transactionId,
    transactionDate: Date.now(),
    transactionReceipt: `{"purchaseToken":"${transactionId}"}`,
  });
  // Carries no account, so the app can't tell whose it is and has to ask.
  const family = held('harbour.pass.yearly', 'family');
  const own = {
    ...held('harbour.shed.key', 'own'),
    appAccountToken: 'of an account that is no more',
    transactionDate: Date.now() - 8 * day,
  };
  const order = { ...family, store_product_id: family.productId, fxapp_product_id: pass + 1 };
  const body = { ...order, purchase_id: 'family', iap_receipt_token: 'family' };
  // The site now has this payment as another member's order and will refuse it to anyone else.
  await site.control.as('ben').post('fenwix-app/iap/v2/order', body);
  const member = await createBuyer('kurt');
  // The refused payment comes first on purpose of the test: the one after it must still be ordered
  // and finished.
  platformTest.answer('purchases', 'owned', [family, own]);
  platformTest.answer('dialogs', 'alert', (_title, _message, buttons) => buttons?.[1]?.onPress?.()); // it was them
  await member.ask(restorePurchases(), 'IAP_SYNCED');
  expect((await orders('kurt')).map(({ fxapp_product_id: id }) => id)).toEqual([key]);
  expect(calls('finish')).toMatchObject([{ purchase: { transactionId: 'own' } }]);
  await jest.isolateModulesAsync(async () => {
    const claims = await import('./data/claims'); // as after a restart, and with the next year's payment
    const renewed = { ...own, transactionId: 'renewed' };
    const first = { account: accountOf(1), names: [] };
    // The account in the payment is unknown, but it was accepted for this member once. That is
    // remembered, so next year's payment with the same account is theirs and not the first
    // member's.
    expect([first, memberOf(member.store)].map(buyer => claims.claimOn(renewed, buyer))).toEqual([
      'others',
      'own',
    ]);
  });

  const moderator = await createBuyer('admin');
  const before = (await orders('admin')).length;
  // Delays the answer about orders, so that the switch at 100 ms falls while the sync is still
  // waiting for it.
  await site.control.fault({ match: { path: 'fenwix-app/iap/v1/order' }, times: 1, delay: 300 });
  moderator.store.dispatch(restorePurchases());
  await new Promise(resolve => setTimeout(resolve, 100));
  moderator.store.dispatch({ type: 'VIEW_AS_SWITCH_SUCCESS', user: { id: 42 } }); // that answer never comes
  platformTest.answer('purchases', 'owned', [held('harbour.regatta.start', 'moderator')]);
  // The second sync has to run although the first one never got its answer, and it must not order
  // the payment while another member is being viewed.
  expect(await moderator.ask(restorePurchases(), 'IAP_SYNCED')).toMatchObject({ message: 'syncKnown' });
  expect(await orders('admin')).toHaveLength(before);
});

test.each([
  ['before the site is asked for it', 0],
  ['while the site takes its order', 300],
])('an earlier payment is ordered once, with "Buy" pressed %s', async (when, later) => {
  const member = await createBuyer('maya');
  const before = (await orders('maya')).length;
  const match = { method: 'POST', path: 'fenwix-app/iap/v2/order' };
  // The order takes a second, so a press after 0 or 300 ms comes before it is done.
  await site.control.fault({ match, times: 1, delay: 1000 });
  const held = { productId: 'harbour.regatta.start', transactionReceipt: `{"purchaseToken":"${when}"}` };
  // The two cases need different transactions, since what the site has taken stays in memory from
  // one case to the next.
  const purchase = { ...held, transactionId: when, purchaseToken: when, transactionDate: Date.now() };
  platformTest.answer('purchases', 'owned', [purchase]);
  inStore('Buy');
  // Isn't awaited: the press has to come while this sync is running.
  member.store.dispatch(restorePurchases());
  await new Promise(resolve => setTimeout(resolve, later));
  // The press joins the order of the earlier payment and ends as a success of its own.
  expect(await buy(member, regatta)).toMatchObject({ type: 'PURCHASE_SUCCESS', itemId: regatta });
  await member.ask(restorePurchases(), 'IAP_SYNCED'); // all that was still under way is over
  expect(calls('buyProduct')).toEqual([]);
  expect(await orders('maya')).toHaveLength(before + 1);
});

test('a purchase that is still to be paid opens nothing', async () => {
  const member = await createBuyer('tomas');
  inStore('Deliver later');
  await member.ask(purchaseProduct(...pairOf(member, regatta)), 'PURCHASE_IN_PROGRESS');
  // The action is a mere pretext to listen for what comes next. Listening has to begin before the
  // store's event is raised, or the end could be missed.
  const over = member.ask({ type: 'LOOK' }, 'PURCHASE_FAILED', 'PURCHASE_SUCCESS');
  const due = { productId: 'harbour.regatta.start', transactionReceipt: '{"purchaseToken":"d"}' };
  // The store reports the purchase, but the money is still to come, so it must not be ordered.
  platformTest.raise('purchase', { ...due, transactionId: 'd', isUnpaid: true });
  expect(await over).toMatchObject({ type: 'PURCHASE_FAILED', error: { code: 'deferred-payment' } });
  expect((await orders('tomas')).map(order => order.fxapp_product_id)).not.toContain(regatta);

  // The store would refuse it as owned.
  platformTest.answer('purchases', 'owned', [{ ...due, transactionId: 'd', isUnpaid: true }]);
  // The sync lets the app learn that the unpaid purchase is still there, so the next press is
  // answered with the same error.
  await member.ask(restorePurchases(), 'IAP_SYNCED');
  expect(await buy(member, regatta)).toMatchObject({ error: { code: 'deferred-payment' } });
  expect(calls('buyProduct')).toEqual([]);
});

test('what is bought while the site still takes the order before it isn’t forgotten', async () => {
  const member = await createBuyer('maya');
  const match = { method: 'POST', path: 'fenwix-app/iap/v2/order' };
  const before = (await site.control.log({ match })).length;
  await site.control.fault({ match, times: 1, delay: 1000 });
  inStore('Buy');
  // From this point the key is paid and its order is on the way to the site, where it is held for
  // a second.
  await member.ask(purchaseProduct(...pairOf(member, key)), 'PURCHASE_START_COMPLETION');
  inStore('Deliver later');
  // The second purchase begins inside that second, so two are under way at different stages.
  await member.ask(purchaseProduct(...pairOf(member, regatta)), 'PURCHASE_IN_PROGRESS');
  const first = member.ask({ type: 'LOOK' }, 'PURCHASE_SUCCESS');
  expect(await first).toMatchObject({ itemId: key });
  // By now one order has been sent, for the key; the regatta hasn't been delivered yet.
  const sent = (await site.control.log({ match })).slice(before);
  expect(sent.map(({ body }) => body)).toMatchObject([{ store_product_id: 'harbour.shed.key' }]);
  // The end of the first purchase must leave the second one's state alone, or its button would
  // stop spinning too early.
  expect(purchasing(member)).toMatchObject({ isUnderWay: true, pendingPurchaseInfo: { itemId: regatta } });
  const second = member.ask({ type: 'LOOK' }, 'PURCHASE_SUCCESS');
  const late = { productId: 'harbour.regatta.start', transactionReceipt: '{"purchaseToken":"l"}' };
  platformTest.raise('purchase', { ...late, transactionId: 'l' });
  expect(await second).toMatchObject({ itemId: regatta });

  // Whoever presses again meanwhile doesn't pay again.
  await site.control.fault({ match: { path: 'fenwix-app/iap/v2/order' }, times: 1, delay: 300 });
  inStore('Buy');
  await member.ask(purchaseProduct(...pairOf(member, regatta)), 'PURCHASE_START_COMPLETION');
  inStore('Deliver later');
  // Starting the pass makes it the pending purchase, so the regatta's order can no longer be
  // recognised by that entry alone.
  await member.ask(purchaseProduct(...pairOf(member, pass)), 'PURCHASE_IN_PROGRESS');
  const paid = calls('buyProduct').length;
  expect(await buy(member, regatta)).toMatchObject({ type: 'PURCHASE_SUCCESS', itemId: regatta });
  // The repeated press waits for the order that is already on its way and pays nothing.
  expect(calls('buyProduct')).toHaveLength(paid);
  expect(purchasing(member)).toMatchObject({ isUnderWay: false, pendingPurchaseInfo: null });
});

test('a purchase that comes after a restart is completed; others are left to the sync', async () => {
  const member = await createBuyer('rosa');
  inStore('Deliver later');
  const location = { screenType: 'AccessWrapper' } as const;
  await member.ask(purchaseProduct(...pairOf(member, key), location), 'PURCHASE_IN_PROGRESS');
  // A round trip through what is saved on the phone. The product must survive it, since a delivery
  // after the restart is matched to it.
  const stored = persistorTransform.beforeWrite(member.store.getState().inAppPurchases);
  expect(persistorTransform.afterRead(stored).purchasing).toMatchObject({
    pendingPurchaseInfo: { itemId: key },
    isUnderWay: false, // or the button would spin for ever
  });

  const renewal = { productId: 'harbour.pass.yearly', transactionReceipt: '{"purchaseToken":"r"}' };
  // A renewal isn't the product that is being waited for, so it must not end the pending purchase.
  platformTest.raise('purchase', { ...renewal, transactionId: 'r', purchaseToken: 'r' });
  expect(purchasing(member).pendingPurchaseInfo).toMatchObject({ itemId: key });
  const late = { productId: 'harbour.shed.key', transactionReceipt: '{"purchaseToken":"k"}' };
  // Set up before the event, so that the success can't slip by.
  const completed = member.ask({ type: 'LOOK' }, 'PURCHASE_SUCCESS');
  platformTest.raise('purchase', { ...late, transactionId: 'k', purchaseToken: 'k' });
  expect(await completed).toMatchObject({ itemId: key });
  expect(purchasing(member).boughtId).toBe(key); // for the page that is open on it

  // The store still holds the first one; the site hears of it when the member asks.
  platformTest.answer('purchases', 'owned', [
    { ...renewal, transactionId: 'r', transactionDate: Date.now(), purchaseToken: 'r' },
  ]);
  // A sync that went by itself may end in between.
  const restored = () => member.store.getState().inAppPurchases.inAppProductsLoading.syncSuccess;
  member.store.dispatch(restorePurchases());
  await waitFor(() => expect(restored()).toBe('syncSuccess'), { timeout: 10_000 });
  // The renewal was left alone when it arrived, so its order comes after the key's, through the
  // sync.
  expect((await orders('rosa')).map(order => order.fxapp_product_id)).toEqual([key, pass + 1]);
  member.store.dispatch(restorePurchases());
  // A second sync finds nothing new, and says so with another message.
  await waitFor(() => expect(restored()).toBe('syncKnown'), { timeout: 10_000 });
});
