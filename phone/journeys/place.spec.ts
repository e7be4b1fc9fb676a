import { posts } from '../../site/features/activity/names';
import { threads } from '../../site/features/messages/names';
import type { Hand } from '../hand';
import { isScrolling, isText, isWithin, textOf } from '../view';
import { expect, test } from './fixture';

const listOf = (member: Hand) =>
  member.until(
    'the list',
    () => member.see().findLast(({ view, box }) => isScrolling(view) && box.height > 200)?.view,
  );

/** The words in the middle of a list, each with its height on the screen. */
async function placeIn(member: Hand) {
  await member.settled();
  const list = await listOf(member);
  const words = member
    .see()
    .filter(({ view, box }) => isText(view) && isWithin(view, list) && box.y > 200 && box.y < 700);
  expect(words).not.toEqual([]);
  return words.map(({ view, box }) => ({ words: textOf(view), y: box.y }));
}
async function expectPlace(member: Hand, before: Awaited<ReturnType<typeof placeIn>>) {
  expect(await placeIn(member)).toEqual(before.map(({ words, y }) => ({ words, y: expect.closeTo(y, 0) })));
}

test('who has read on keeps their place in the feed; at its top what is new is in sight', async ({
  start,
  site,
}) => {
  await site.control.row({ table: 'activity', id: posts.pinned, change: { isPinned: false } });
  const { phone, member } = await start();
  const { views } = phone;
  const post = (title: string) =>
    site.control.as('ben').post('fenwix/v1/activity', { post_title: title, content: 'Come and look' });
  const isDrawn = (title: string) => views.all().some(view => isText(view) && textOf(view) === title);
  const expectInSight = async (title: string) => {
    await member.until(title, () => isDrawn(title));
    await member.settled();
    expect(member.texts()).toEqual(expect.arrayContaining(['Share what’s on your mind…', title]));
  };
  /** From the list's beginning, in points. */
  const scrollTo = async (way: number) => {
    const list = await listOf(member);
    views.scroll(list, 0, views.beginningOf(list) + way);
    await member.settled();
  };
  const returnFurtherDown = async (title: string) => {
    await scrollTo(900);
    const before = await placeIn(member);
    phone.device.go('back');
    await post(title);
    phone.device.go('front');
    await member.until(title, () => isDrawn(title));
    await expectPlace(member, before);
  };
  await member.signIn('maya');

  await returnFurtherDown('The crane is here');
  await scrollTo(20);
  await member.press('Share what’s on your mind…');
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.press('Post');
  await expectInSight('Fresh paint');

  await returnFurtherDown('The mast is up');
  await member.read('The mast'); // the hand finds what has come above the edge, too
  await scrollTo(0);
  await post('The sails have come');
  const pulled = await member.until('what is pulled', () =>
    views.all().findLast(({ name }) => name.includes('Refresh')),
  );
  views.tell(pulled, 'topRefresh');
  await expectInSight('The sails have come');
});

test('who reads older messages keeps their place while more are loaded, and when one arrives', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  const { views } = phone;
  const send = async (message: string) => {
    phone.device.go('back');
    await site.control.as('ben').post('fenwix/v1/messages', { id: threads.ben, message });
    phone.device.go('front');
  };
  await member.signIn('maya');
  await member.open('MessagesCreatePostScreen', { threadId: threads.ben });
  await member.until('the conversation', () => member.find(/first plank is in place/));
  await member.settled();
  const list = await listOf(member);
  const end = views.roomToScroll(list);
  views.scroll(list, 0, end);
  await member.until('the oldest', () => views.all().some(view => textOf(view).startsWith('Hi Maya!')));
  const before = await placeIn(member);
  expect(list.life.scrolled.y).toBe(end);
  await send('And the glue');
  await member.until('the message', () => views.all().some(view => textOf(view) === 'And the glue'));
  await expectPlace(member, before);

  views.scroll(list, 0, 0);
  await send('Bring the key');
  await member.until('the message, at the newest', () => member.texts().includes('Bring the key'));
});
