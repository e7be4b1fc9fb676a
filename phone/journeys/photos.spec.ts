import { propsOf } from '../view';
import { expect, test } from './fixture';

test('photos turn and grow with the fingers', async ({ start }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');

  await test.step('what stands below a document keeps clear of the system’s bar', async () => {
    await member.press('Documents');
    await member.press(/^Ferry timetable/);
    const { view } = await member.until('its author', () => member.find('Maya Lindqvist'));
    await member.settled();
    const { size } = phone.views;
    expect(view.life.at.y + view.life.box.height).toBeLessThan(size.height - size.insets.bottom);
    await member.press('Close');
    member.back();
    await member.settled();
  });
  await member.press('Photos');
  await member.type('Search', 'li');
  await member.settled(); // the keyboard stays open, and must not lie over the photo
  await member.press('Last light');
  const isLarge = () =>
    phone.views.all().some(view => JSON.stringify(propsOf(view).transform)?.includes('"scale":2'));
  await member.pinch('Last light', 2);
  await member.until('a large photo', isLarge);
  await member.pinch('Last light', 0.5);
  await member.until('the whole photo', () => !isLarge());

  const pager = await member.until('the viewer', () =>
    phone.views.all().findLast(({ name }) => name === 'RNCViewPager'),
  );
  const first = pager.life.page ?? 0;
  await member.drag('Last light', { x: -250, y: 0 });
  await member.until('the next photo', () => phone.views.find(pager.tag)?.life.page === first + 1);

  await member.press('Options');
  await member.press('Download');
  await member.until('the photo in the gallery', () =>
    phone.notes.some(({ call }) => call === 'saved to the gallery'),
  );

  await member.press('Comment');
  await member.until('the keyboard', () => phone.keyboard.height > 0);
  await member.settled();
  const { y, height } = (await member.until('the composer', () => member.find('Send'))).box;
  const room = phone.views.size.height - phone.keyboard.height - (y + height);
  expect(room).toBeGreaterThanOrEqual(0);
  expect(room).toBeLessThan(20);
});
