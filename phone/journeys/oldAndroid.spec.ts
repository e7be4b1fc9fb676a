import { expect, test } from './fixture';

test('titles and tabs stay clear of the system’s bars on every Android', async ({ start, system }) => {
  test.skip(system === 'ios', 'iPhones tell the toolkit where their bars are');
  const { phone, member } = await start({ systemVersion: 28 });
  await member.signIn('maya');
  const { height, insets } = phone.views.size;
  const covered = member
    .see()
    .filter(({ view }) => view.name === 'RCTText')
    .filter(({ box }) => box.y < insets.top || box.y + box.height > height - insets.bottom);
  expect(covered.map(({ view }) => view.tag)).toEqual([]);
  await member.open('SettingsScreen');
  await member.settled();
  const back = member.find('Back');
  expect(back?.box.y).toBeGreaterThanOrEqual(insets.top);
});
