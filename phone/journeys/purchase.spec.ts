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
  expect(JSON.stringify(orders.map(({ body }) => body))).toContain('paid-order-1');
});
