import { propsOf } from '../view';
import { test } from './fixture';

test('photos turn and grow with the fingers', async ({ start }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('More');
  await member.press('Photos');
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
});
