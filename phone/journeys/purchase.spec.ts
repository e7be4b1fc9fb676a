import type { RunningSite } from '../../site/server';
import { Disk } from '../disk';
import type { Hand } from '../hand';
import type { Phone } from '../phone';
import { expect, test } from './fixture';

test.use({ preset: 'shop' });

const match = { method: 'POST', path: 'fenwix-app/iap/v2/order' };
const down = { status: 500, message: 'Try later' };
const ordersOf = (site: RunningSite, name: string) => site.control.as(name).get('fenwix-app/iap/v1/order');
const payments = (...phones: Phone[]) =>
  phones.flatMap(({ notes }) => notes).filter(({ call }) => call === 'bought').length;

async function openProduct(member: Hand, name: string) {
  await member.press('More');
  await member.press('Memberships');
  await member.press(name);
}

async function read(member: Hand, words: string) {
  await member.read(words);
  await member.press('OK');
}

const account = { method: 'POST', path: 'fenwix-app/v1/signup' };

async function enter(newcomer: Hand, name: string, address: string) {
  const password = 'Sail@2026';
  for (const [field, text] of Object.entries({
    Email: address,
    'Confirm Email': address,
    Password: password,
    'Confirm Password': password,
    'First Name': name,
    Nickname: name,
  }))
    await newcomer.type(field, text);
}

async function signUp(newcomer: Hand, name: string, address: string) {
  await newcomer.press(/Create an account/);
  await enter(newcomer, name, address);
  await newcomer.press(/^(Select Profile Type|Boat builder)$/);
  await newcomer.press('Boat builder');
  await newcomer.press('Terms and privacy');
  await newcomer.press('Harbour Pass, a Whole Year');
  await newcomer.press('Continue');
  await newcomer.press('Subscribe and create account');
}

test('a member closes the store’s sheet, then buys, and the site hears of it', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await openProduct(member, 'Key to the Boat Shed');
  phone.store.answer('cancel');
  await member.press('Buy');
  await member.settled();
  phone.store.answer('buy');
  await member.press('Buy');
  await read(member, 'Thank you!');
  expect(payments(phone)).toBe(1);
  await member.until('a finished purchase', () => phone.store.unfinished().length === 0);
  const orders = (await site.control.log()).filter(({ url }) => url.includes('/iap/'));
  expect(JSON.stringify(orders.map(({ body }) => body))).toContain('paid-order-');
});

test('a payment that a full phone could not note stays its buyer’s', async ({ start, site }) => {
  const { phone, member } = await start();
  phone.disk.isFull = true;
  phone.disk.roomOfStores.clear(); // not even for the sign-in
  await member.signIn('maya');
  await openProduct(member, 'Key to the Boat Shed');
  await site.control.fault({ match, times: 1, answer: down });
  await member.press('Buy');
  await member.read('Almost there');
  phone.end(); // by the system, before there is room
  phone.disk.isFull = false;

  const { member: other } = await start();
  await other.signIn('ben');
  const { phone: later, member: still } = await start(); // each start tells the site what the store holds
  await still.read('Regatta weekend');
  await still.pause(1000);
  expect(await ordersOf(site, 'ben')).toEqual([]);
  await openProduct(still, 'Key to the Boat Shed');
  await still.press('Buy');
  await read(still, 'Nothing was charged now.');
  await still.press('Back');
  await still.press('Back');
  await still.press('Settings');
  await still.press('Restore purchases');
  await read(still, 'It is kept for them');
  expect(await ordersOf(site, 'ben')).toEqual([]);
  await still.press('Sign out');
  await still.signIn('maya');
  await still.until('a finished purchase', () => later.store.unfinished().length === 0);
  expect(await ordersOf(site, 'maya')).toHaveLength(1);
});

test('who is told to press again doesn’t pay again, though another phone has made the order', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await site.control.fault({ match, times: 1, answer: down });
  await openProduct(member, 'Place in the Summer Regatta');
  await member.press('Buy');
  await read(member, 'You have already paid.');

  const tablet = Object.assign(new Disk(), { purchases: phone.disk.purchases }); // the same store account
  const { member: elsewhere } = await start({ disk: tablet });
  await elsewhere.signIn('maya');
  await read(elsewhere, '“Place in the Summer Regatta” is yours now.');

  const { phone: next, member: later } = await start();
  tablet.remove();
  await openProduct(later, 'Place in the Summer Regatta');
  await later.press('Buy');
  await read(later, 'You already have this from your earlier payment.');
  expect(payments(phone, next)).toBe(1);
  await later.press('Buy'); // a second place
  await read(later, 'Thank you!');
  expect(payments(phone, next)).toBe(2);
  expect(await ordersOf(site, 'maya')).toHaveLength(2);
});

test('nothing is sold without the site; an order that the lost connection took along goes out when it is back', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await openProduct(member, 'Key to the Boat Shed');
  phone.network.setOnline(false);
  await member.press('Buy');
  await read(member, 'The purchase didn’t work');
  expect(payments(phone)).toBe(0);
  phone.network.setOnline(true);
  await site.control.fault({ match, times: 1, answer: { cut: 'before' } });
  await member.press('Buy');
  await read(member, 'You have already paid.');
  phone.network.setOnline(false);
  phone.network.setOnline(true);
  await read(member, '“Key to the Boat Shed” is yours now.');

  await test.step('so does one of which only the answer was lost', async () => {
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
    await member.press('Back');
    await member.press('Place in the Summer Regatta');
    await member.press('Buy');
    await read(member, 'You have already paid.');
    phone.network.setOnline(false);
    phone.network.setOnline(true);
    await read(member, '“Place in the Summer Regatta” is yours now.');
  });
});

test('who was told that the late order is made buys another place at once, and again after a refund', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await site.control.fault({ match, times: 1, answer: down });
  await openProduct(member, 'Place in the Summer Regatta');
  await member.press('Buy');
  await read(member, 'You have already paid.');
  await phone.close();
  // Nobody tells then that it gets used up.
  await site.control.fault({ match: { path: 'fenwix-app/iap/v1/products' }, times: 2, answer: down });
  const { phone: next, member: later } = await start();
  await read(later, 'is yours now.');
  await openProduct(later, 'Place in the Summer Regatta');
  await site.control.fault({ match, times: 1, answer: down });
  await later.press('Buy');
  await read(later, 'You have already paid.');
  expect(payments(phone, next)).toBe(2);
  next.disk.purchases.splice(0); // the store has given the money back
  await later.press('Buy');
  await read(later, 'Thank you!');
  expect(payments(phone, next)).toBe(3);
  expect(await ordersOf(site, 'maya')).toHaveLength(2);
});

test('a subscription that ended while the member was away is sold anew, and another one beside it isn’t kept quiet', async ({
  start,
  site,
  system,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await openProduct(member, 'Harbour Pass');
  await member.press('Subscribe');
  await read(member, 'Thank you!');
  await phone.close();
  phone.store.renew('harbour.pass.monthly.trial');
  phone.store.expire('harbour.pass.monthly.trial');
  await site.control.row({ table: 'orders', id: 1_600_001, change: { product: 0 } });

  const { phone: next, member: later } = await start();
  await openProduct(later, 'Harbour Pass');
  await later.press('Subscribe');
  await later.read('Thank you!');
  expect(later.texts().join()).not.toContain('Your other subscription');
  await later.press('OK');
  expect(await ordersOf(site, 'maya')).toHaveLength(2);
  await later.press('Harbour Pass, a Whole Year');
  await later.press('Subscribe');
  await later.read('Thank you!');
  // On iPhones the year takes the month's place.
  expect(later.texts().join().includes('Your other subscription goes on')).toBe(system === 'android');
  expect(next.store.unfinished()).toEqual([]);
});

test('a course that is paid for at last opens under the member’s eyes', async ({ start }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');
  await member.press('Courses');
  await member.press('Skipper’s Licence');
  await member.press('Buy now');
  phone.store.answer('wait');
  await member.press('Buy');
  await read(member, 'The payment is on its way');
  phone.store.approve();
  await read(member, 'is yours now.');
  await member.read('You have this');
  await member.gone('Buy now');
});

test('a closed page that a link has led to opens once its reader may see it', async ({ start, site }) => {
  const close = (slug: string, id: number, closing: string) =>
    site.control.row({ table: 'pages', id, change: { closing } }).then(() => `${site.url}/${slug}/`);
  const cover = 'For supporting members';
  const { phone, member } = await start();
  await member.signIn('maya');
  const shown = () => phone.views.all().findLast(({ name }) => name === 'RNCWebView')?.tag;
  phone.links.arrive(await close('about', 3_100_003, 'iap_product'));
  await member.read(cover);
  const closed = await member.until('the page below the cover', shown);
  await member.press('Get the plans');
  await member.press('Buy');
  await read(member, 'Thank you!');
  await member.until('the page', () => member.route() === 'PageScreen');
  await member.gone(cover);
  expect(shown()).not.toBe(closed); // the site had left out its text

  await test.step('what the phone has kept of the link is asked anew', async () => {
    const link = await close('terms', 3_100_001, 'iap_products');
    phone.links.arrive(link);
    await member.read(cover);
    await close('terms', 3_100_001, '');
    const later = await start();
    await later.member.read('Regatta weekend');
    later.phone.links.arrive(link);
    await later.member.until('the page', () => later.member.route() === 'PageScreen');
    await later.member.settled();
    await later.member.gone(cover);
  });
});

test('nobody is thanked at a sign-in for a subscription that the site has long had', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await openProduct(member, 'Harbour Pass');
  await member.press('Subscribe');
  await read(member, 'Thank you!');
  await member.until('a finished purchase', () => phone.store.unfinished().length === 0);

  const { purchases } = phone.disk;
  for (const each of purchases) each.isFinished = false; // the store has missed the end
  const tablet = Object.assign(new Disk(), { purchases });
  const later = await start({ disk: tablet });
  await later.member.signIn('maya');
  await later.member.until('a finished purchase', () => later.phone.store.unfinished().length === 0);
  await later.member.settled();
  expect(later.member.texts()).not.toContain('Thank you!');
  expect(await ordersOf(site, 'maya')).toHaveLength(1);
  await later.phone.close();
  tablet.remove();
});

test('what is paid in a sign-up waits for its account, and for nobody else', async ({ start, site }) => {
  const taken = { signup_email: 'That address is already used!' };
  const refusal = { code: 'bp_rest_register_errors', message: taken, data: null };
  await site.control.fault({ match: account, times: 1, answer: { body: refusal } });
  const { phone, member } = await start();
  await signUp(member, 'Ida', 'ida@harbour.example');
  await read(member, 'If you have an account with this address by now, sign in with it.');

  const { phone: next, member: other } = await start();
  await other.signIn('maya');
  await other.press('More');
  await other.press('Settings');
  await other.press('Restore purchases');
  await other.read('Was it you?');
  await other.press('No');
  await read(other, 'It is kept for them');
  expect(await ordersOf(site, 'maya')).toEqual([]);
  await other.press('Sign out');
  await signUp(other, 'Olaf', 'olaf@harbour.example');
  await other.read('Was it you?');
  await other.press('No');
  await read(other, 'it is kept for them');

  await other.press('Back');
  await other.press('Email'); // up the long form
  await enter(other, 'Ida', 'ida@pier.example');
  await other.press('Continue');
  await other.press('Subscribe and create account');
  await read(other, 'We’ve sent you an email.');
  await other.until('a finished purchase', () => next.store.unfinished().length === 0);
  expect(payments(phone, next)).toBe(1);
  const order = await site.control.row({ table: 'orders', id: 1_600_001 });
  expect(order).toMatchObject({ email: 'ida@pier.example' });
  expect(order).not.toMatchObject({ member: 0 });
});

test('who has paid, corrects the address and takes a free membership, has what is paid after the sign-in', async ({
  start,
  site,
}) => {
  await site.control.fault({ match: account, times: 1, answer: down });
  const { phone, member } = await start();
  await signUp(member, 'Ida', 'ida@harbour.exampel');
  await read(member, 'Your membership is kept for you.');
  await member.press('Back');
  await member.press('Email'); // up the long form
  await enter(member, 'Ida', 'ida@harbour.example');
  await member.press('Friend of the Harbour');
  await member.press('Continue');
  await member.press('Create account');
  await read(member, 'We’ve sent you an email.');
  expect(phone.store.unfinished()).toHaveLength(1); // the sign-in tells the site of it
  const [mail] = (await site.control.mail()).slice(-1);
  await site.control.as('maya').post('fenwix-app/auth/v2/verify', { email: mail!.to, code: mail!.code });
  const order = (await site.control.row({ table: 'orders', id: 1_600_002 })) as {
    id: number;
    member: number;
  };
  await site.control.row({
    table: 'members',
    id: order.member,
    change: { login: 'ida', password: 'ida-pw' },
  });
  const { member: later } = await start();
  await later.signIn('ida');
  await read(later, '“Harbour Pass, a Whole Year” is yours now.');
});

test('what is paid at last is the member’s as soon as they are back, and what is renewed stays theirs', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.store.answer('wait');
  await openProduct(member, 'Harbour Pass');
  await member.press('Subscribe');
  await read(member, 'The payment is on its way');
  phone.device.go('back');
  phone.store.approve();
  phone.device.go('front');
  await read(member, '“Harbour Pass” is yours now.');
  await member.read('You have subscribed to this');

  await member.press('Back');
  await member.press('Back');
  await member.press('Settings');
  await member.press('Restore purchases');
  await read(member, 'The site already knows everything that you have bought.');
  await member.press('Sign out');
  await member.signIn('ben');
  phone.store.renew('harbour.pass.monthly.trial');
  await member.press('More');
  await member.press('Settings');
  await member.press('Restore purchases');
  await read(member, 'Nothing to restore'); // the store's account is hers, too
  await member.press('Sign out');
  await member.signIn('maya');
  await member.until('a finished purchase', () => phone.store.unfinished().length === 0);
  expect(await ordersOf(site, 'ben')).toEqual([]);
});

test('who has paid on another device is let into the closed app on coming back', async ({ start, site }) => {
  await start().then(({ member }) => member.signIn('maya'));
  const close = (isClosed: boolean) =>
    site.control.settings({ settings: { iap: { lock_app: true, has_access: !isClosed } } });
  await close(true);
  const { phone, member } = await start();
  await member.read('Harbour Pass');
  phone.device.go('back');
  await close(false);
  phone.device.go('front');
  await member.read('Regatta weekend');
});

for (const failures of [0, 1])
  test(`who pays in a closed app is let in, with ${failures} lost orders`, async ({ start, site }) => {
    await start().then(({ member }) => member.signIn('maya'));
    await site.control.settings({ settings: { iap: { lock_app: true, has_access: false } } });
    const { phone, member } = await start();
    await member.press('Harbour Pass');
    if (failures > 0) await site.control.fault({ match, times: failures, answer: down });
    await member.press('Subscribe');
    await read(member, 'Thank you!');
    expect(phone.dialogs.shown).toEqual([]); // nor does anything below it ask for another press
    expect(payments(phone)).toBe(1);
    expect(await ordersOf(site, 'maya')).toHaveLength(1);
  });
