import { expect, test } from './fixture';

test.use({ preset: 'shop' });

test('a member closes the store’s sheet, then buys, and the site hears of it', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');
  await member.press('Memberships');
  await member.press('Key to the Boat Shed');
  phone.store.cancel();
  await member.press('Buy');
  await member.settled();
  phone.store.cancel(false);
  await member.press('Buy');
  await member.read('Thank you!');
  await member.press('OK');
  expect(phone.notes.filter(({ call }) => call === 'bought')).toHaveLength(1);
  await member.until('a finished purchase', () => phone.store.open.length === 0);
  const orders = (await site.control.log()).filter(({ url }) => url.includes('/iap/'));
  expect(JSON.stringify(orders.map(({ body }) => body))).toContain('paid-order-');
});

test('a payment that a full phone could not note stays its buyer’s', async ({ start, site }) => {
  const { phone, member } = await start();
  phone.disk.isFull = true;
  phone.disk.roomOfStores.clear(); // not even for the sign-in
  await member.signIn('maya');
  await member.press('More');
  await member.press('Memberships');
  await member.press('Key to the Boat Shed');
  const match = { method: 'POST', path: 'fenwix-app/iap/v2/order' };
  await site.control.fault({ match, times: 1, answer: { status: 500, message: 'Try later' } });
  await member.press('Buy');
  await member.read('Almost there');
  phone.end(); // by the system, before there is room
  phone.disk.isFull = false;

  const ordersOf = (name: string) => site.control.as(name).get('fenwix-app/iap/v1/order');
  const { member: other } = await start();
  await other.signIn('ben');
  const { phone: later, member: still } = await start(); // each start tells the site what the store holds
  await still.read('Regatta weekend');
  await still.pause(1000);
  expect(await ordersOf('ben')).toEqual([]);
  await still.press('More');
  await still.press('Memberships');
  await still.press('Key to the Boat Shed');
  await still.press('Buy');
  await still.read('Nothing was charged now.');
  await still.press('OK');
  await still.press('Back');
  await still.press('Back');
  await still.press('Settings');
  await still.press('Restore purchases');
  await still.read('It is kept for them');
  await still.press('OK');
  expect(await ordersOf('ben')).toEqual([]);
  await still.press('Sign out');
  await still.signIn('maya');
  await still.until('a finished purchase', () => later.store.open.length === 0);
  expect(await ordersOf('maya')).toHaveLength(1);
});
