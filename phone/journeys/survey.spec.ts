import { expect, test } from './fixture';

test('a member rates above the keyboard, chooses today, and sorts with a finger', async ({
  start,
  site,
  system,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.open('SurveyScreen', { id: 1 });
  await member.type('Days you can help', '2');
  expect(phone.keyboard.height).toBeGreaterThan(0);
  await member.press('Good');
  await member.press('Select a date');
  await member.choose(new Date());
  await member.press(system === 'ios' ? 'Done' : 'Confirm');
  await member.drag('1. Food', { x: 0, y: 130 }, { held: 400 });
  await member.press('Send answers');
  await member.until('the answers’ way to the site', () => phone.network.waiting === 0);
  const sent = (await site.control.log()).findLast(({ url }) => url.includes('/entries'));
  const { 4: day, '5.2': rating, 6: order } = (sent?.body ?? {}) as Record<string, string>;
  const today = new Date().toLocaleDateString('sv'); // year, month, day
  expect([day?.slice(0, 10), rating, order]).toEqual([today, 'row52:good', 'music,boats,food']);
});
