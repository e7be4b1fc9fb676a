import fs from 'node:fs';
import path from 'node:path';

import { posts } from '../../site/features/activity/names';
import { posts as articles } from '../../site/features/blog/names';
import type { RunningSite } from '../../site/server';
import type { Hand } from '../hand';
import { isSwitch, propsOf } from '../view';
import { expect, test } from './fixture';

test('a member writes a post with photos, a comment and a message', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('Share what’s on your mind…');
  await member.until('the keyboard', () => phone.webPages.hasFocus);
  await member.press('Public'); // what there is to choose must not open below the keyboard
  await member.press('All Members');
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.settled();
  expect(member.texts(), 'the page stays where one writes').toContain('Fresh paint');
  await member.press('Photo');
  await member.press('Cancel');
  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.until('the photo', () => member.find('Remove'));
  phone.pickers.pickWebp(); // may be transparent
  await test.step('an upload that the system gives up can be tried again', async () => {
    await member.settled();
    await site.control.fault({
      match: { path: 'fenwix/v1/media/upload' },
      times: 1,
      hold: 'silence',
      answer: { cut: 'before' },
    });
    await member.press('Photo');
    await member.press('Choose from gallery');
    await expect.poll(() => site.control.unused()).toEqual([]);
    phone.network.giveUp();
    await member.press('Try again');
    await member.settled();
  });
  for (const path of ['fenwix/v1/activity', 'fenwix/v1/activity/:id/comment'])
    await site.control.fault({ match: { method: 'POST', path }, delay: 200 });
  await member.pressOften('Post');
  await member.read('The jetty is painted');

  await member.press('Comment');
  await member.write('Mind your shoes');
  await member.settled();
  await member.pressOften('Send');
  await member.read('Mind your shoes');
  await member.pause(2500); // the text is locked for 2 s
  expect(phone.keyboard.height, 'the keyboard stays away').toBe(0);
  member.back();

  await member.press('Messages');
  await member.press(/coming to the shed/);
  await member.write('On my way');
  await test.step('the pictures that move stand above the keyboard, not behind it', async () => {
    await member.press('GIF');
    const { height, insets } = phone.views.size;
    expect(phone.keyboard.height).toBeGreaterThan(0);
    await member.until('the whole sheet, once it has risen', () => {
      const box = member.see().findLast(({ view }) => propsOf(view).role === 'dialog')?.box;
      const keyboardTop = height - phone.keyboard.height;
      return box && box.y >= insets.top - 1 && box.y + box.height <= keyboardTop + 1;
    });
    await member.press('Close');
  });
  await member.press('Send');
  await member.read('On my way');

  await member.open('BlogScreen');
  await member.press('How the old ferry came home');
  await member.press(/^Comments/);
  await member.type('Write a comment…', 'What a ship');
  await member.press('Send');
  await member.until('the comment, below a whole page of others', () =>
    member.texts().includes('What a ship'),
  );
  await member.settled();
  expect(member.texts(), 'no further page pushes it away').toContain('What a ship');
  await member.drag('What a ship', { x: 0, y: 40 });
  await member.until('the others before it', () => !member.texts().includes('What a ship'));

  await test.step('the comments close behind the member, and leave the keyboard to the next screen', async () => {
    await member.open('EditXprofile');
    await member.type('Name', 'Maja Lindqvist');
    await member.pause(1500); // they close after 1 s
    expect(phone.keyboard.height).toBeGreaterThan(0);
    phone.keyboard.close();
  });

  await test.step('a form moves up for the text that is written in a page', async () => {
    await member.settled();
    await member.write('I mend nets');
    const keyboardTop = phone.views.size.height - phone.keyboard.height;
    await member.until('the formats', () => {
      const box = member.find('Bold')?.box;
      return box && box.y + box.height <= keyboardTop;
    });
  });

  const sent = (await site.control.log()).filter(
    ({ method, member: name }) => method === 'POST' && name === 'maya',
  );
  const said = (words: string) => sent.filter(({ body }) => JSON.stringify(body)?.includes(words)).length;
  expect([
    said('The jetty is painted'),
    said('Mind your shoes'),
    said('On my way'),
    said('What a ship'),
  ]).toEqual([1, 1, 1, 1]);
  const files = sent.flatMap(({ files: all = [] }) => all);
  expect(files.map(({ type }) => type)).toEqual(['image/jpeg', 'image/webp']);
  expect(files.map(({ name }) => name)).toEqual([
    expect.stringMatching(/^[\w-]{1,20}\.jpe?g$/), // the member's own name, none that a kit has thrown
    expect.stringMatching(/^Logo\.webp$/i),
  ]);

  await test.step('a picture of oneself is cut to the circle that others see', async () => {
    await member.open('PhotoXprofile');
    await member.press('Choose a picture');
    await member.press('Choose from gallery');
    await member.until('the picture’s way to the site', () => phone.network.waiting === 0);
    expect(phone.notes.findLast(({ call }) => call === 'gallery')?.details[0]).toMatchObject({
      cropping: true,
      cropperCircleOverlay: true,
      width: 1200,
      height: 1200,
      cropperChooseText: 'Choose',
    });
  });
});

test('the last line of a long answer stands above all that opens below it, on small phones, too', async ({
  start,
}) => {
  const long = Array.from({ length: 30 }, (_, line) => `${line + 1} metres`).join('\n');
  for (const height of [844, 568]) {
    const { phone, member } = await start({ screen: { width: 320, height } });
    if (height === 844) await member.signIn('maya');
    await member.read('Regatta weekend');
    await member.open('TopicsScreen');
    await member.press('Which rope for the new mooring?'); // has tags, which take a row of their own
    await member.press('Reply');
    await member.until('the keyboard', () => phone.webPages.hasFocus);
    for (const [text, below] of [
      [long, 'Photo'],
      [`${long} @b`, '@admin'],
    ] as const) {
      await member.write(text);
      await member.until(`the text above "${below}"`, () => {
        const editor = member.see().findLast(({ view }) => phone.webPages.isEditor(view))?.view;
        const end = editor && editor.life.at.y + editor.life.box.height;
        const next = member.find(below)?.box.y;
        return end !== undefined && next !== undefined && end <= next;
      });
    }
  }
});

test('with the tab bar on all screens, too, a composer’s buttons stand right above the keyboard', async ({
  start,
  site,
}) => {
  const menu = { show_tabbar_on_all_screens: true };
  await site.control.settings({ settings: { app_menu: { ios: menu, android: menu } } });
  const { phone, member } = await start();
  await member.signIn('maya');
  for (const [screen, button] of [
    ['ActivitiesCreatePostScreen', 'Photo'],
    ['AddTopicScreen', /^Email me/],
  ] as const) {
    await member.open(screen);
    await member.until(`"${String(button)}" right above the keyboard`, () => {
      const box = member.find(button)?.box;
      const keyboardTop = phone.views.size.height - phone.keyboard.height;
      const room = box && phone.keyboard.height > 0 && keyboardTop - (box.y + box.height);
      return typeof room === 'number' && room >= 0 && room < 30;
    });
    member.back();
    await member.settled();
  }
});

test('on the smallest phones the keyboard leaves the page’s header and the field in reach', async ({
  start,
}) => {
  const { phone, member } = await start({ screen: { width: 320, height: 568 } });
  await member.signIn('maya');
  await member.open('PollsFormScreen');
  await member.press('Option 2');
  await member.until('the field above the keyboard', () => {
    const box = member.find('Option 2')?.box;
    return (
      phone.keyboard.height > 0 &&
      box &&
      box.y + box.height <= phone.views.size.height - phone.keyboard.height
    );
  });
  member.back();
  await member.press('Yes');

  await member.press('Share what’s on your mind…');
  await member.write('Low tide');
  await member.settled();
  await member.press('Cancel'); // the question must not open below the keyboard
  await member.press('Yes');

  await member.press('Messages');
  await member.press(/coming to the shed/);
  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.until('the photo', () => member.find('Remove'));
  await member.write('One more line\n'.repeat(20));
  await member.settled();
  await member.press(/^Options/);

  await test.step('a discussion’s title stays in sight, and help lies over nothing below the text', async () => {
    await member.open('AddTopicScreen');
    await member.press('Title');
    await member.settled();
    const top = member.find(/^Forum$/)?.box;
    const title = member.find('Title')?.box;
    expect(title?.height).toBeGreaterThanOrEqual(30); // else the page has taken it along
    expect(title?.y).toBeGreaterThanOrEqual((top?.y ?? 0) + (top?.height ?? 0));
    phone.keyboard.close();
    const help = await member.until('the way to the site’s team', () => member.find('Write to us')?.box);
    const photos = member.find('Photo')?.box;
    expect(help.y + help.height).toBeLessThanOrEqual(photos?.y ?? 0);
    const words = member.find('Email me about replies')?.box;
    const notify = member.see().findLast(({ view }) => isSwitch(view))?.box;
    const middleOf = (box = { y: 0, height: 0 }) => box.y + box.height / 2;
    expect(Math.abs(middleOf(words) - middleOf(notify))).toBeLessThan(2);
    member.back();
  });

  await test.step('the picture at the top of a group can be taken away', async () => {
    await member.open('GroupsScreen');
    await member.read('Harbour Life');
    await member.open('GroupManageCoverPhoto', { groupId: 100_001 });
    await member.press('Remove picture');
  });
});

const match = { method: 'POST', path: 'fenwix/v1/activity' };

async function beginPost(member: Hand) {
  await member.signIn('maya');
  await member.press('Share what’s on your mind…');
  await member.type('Title (required)', 'Fresh paint');
  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.until('the photo', () => member.find('Remove'));
}

/** The site takes the post, but its answer never comes. */
async function sendSlowly(member: Hand, { control }: RunningSite) {
  await control.fault({ match, times: 1, delay: 4000, answer: { cut: 'before' }, done: true });
  await member.settled();
  await member.press('Post');
}

test('a post that was on its way when the app ended is there once, with its photo', async ({
  start,
  site,
}) => {
  const { member: before } = await start();
  await beginPost(before);
  await before.write('The jetty is painted');
  await sendSlowly(before, site);

  const { member } = await start(); // ends the first one
  await site.control.wait({ match });
  await member.press('Share what’s on your mind…');
  await member.press('Post');
  await member.read('The jetty is painted');
  expect(await site.control.log({ match })).toHaveLength(1);

  await test.step('a photo that was added to it comes back with the post alone', async () => {
    const posts = (await site.control.as('maya').get('fenwix/v1/activity')) as {
      id: number;
      content: { rendered: string };
    }[];
    const id = posts.find(({ content }) => content.rendered.includes('The jetty is painted'))?.id;
    const edit = async (each: typeof member) => {
      await each.open('ActivitySingleScreen', { id }); // there no other post's options are in reach
      await each.read('No comments yet');
      await each.press('Options');
      await each.press('Edit');
      await each.until('its photo', () => each.find('Remove'));
    };
    const countTiles = (each: typeof member) =>
      each.see().filter(({ view }) => propsOf(view).accessibilityLabel === 'Remove').length;
    await edit(member);
    await member.press('Photo');
    await member.press('Choose from gallery');
    await member.until('two photos', () => countTiles(member) === 2);
    await member.settled();
    const change = { method: 'PATCH' };
    await site.control.fault({ match: change, times: 1, delay: 4000, answer: { cut: 'before' }, done: true });
    await member.press('Post');

    const after = await start();
    await site.control.wait({ match: change });
    await after.member.read('The jetty is painted');
    await edit(after.member);
    await after.member.settled();
    expect(countTiles(after.member)).toBe(2);
  });
});

test('what arrives while the app asks whether to remove it is taken away', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('Share what’s on your mind…');
  for (const [kind, upload, way] of [
    ['Photo', 'media', 'Choose from gallery'],
    ['Video', 'video', /gallery/i],
    ['Document', 'document', 'Browse'],
  ] as const)
    await test.step(kind, async () => {
      await site.control.fault({
        match: { method: 'POST', path: `fenwix/v1/${upload}/upload` },
        times: 1,
        hold: upload,
      });
      await member.press(kind);
      if (phone.dialogs.shown.length > 0 || member.find(way)) await member.press(way);
      await member.press(/^Remove/);
      await site.control.release({ name: upload });
      await member.until('its arrival', () => phone.network.waiting === 0);
      await member.press(/^(Remove|Yes)$/);
      await member.until('an empty composer', () => !member.find(/^Remove/));
    });
});

test('what the feed shows is known to have arrived, and can be said once more', async ({ start, site }) => {
  await site.control.row({ table: 'activity', id: posts.pinned, change: { isPinned: false } });
  const { phone, member } = await start();
  await member.signIn('maya');
  const greet = async () => {
    await member.press('Share what’s on your mind…');
    await member.type('Title (required)', 'Hello');
    await member.write('Good morning');
    await member.press('Post');
  };
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await greet();
  await member.until('the end of the try', () => phone.network.waiting === 0);
  await member.settled();
  await member.press('Cancel');
  await member.press('Yes');
  phone.device.go('back');
  phone.device.go('front');
  await member.until('the post', () => member.texts().includes('Good morning'));
  await greet();
  await expect.poll(() => site.control.log({ match })).toHaveLength(2);
});

test('who gives up what had arrived when the app ended takes nothing off the site', async ({
  start,
  site,
}) => {
  const { member: before } = await start();
  await beginPost(before);
  await sendSlowly(before, site);

  const { member } = await start();
  await site.control.wait({ match });
  await member.press('Share what’s on your mind…');
  await member.press('Remove');
  await member.press('Remove'); // the question's own
  await member.until('no photo', () => !member.find('Remove'));
  await member.press('Cancel');
  await member.press('Yes');
  await member.settled();
  expect(await site.control.log({ match: { method: 'DELETE' } })).toEqual([]);
});

test('a post waits for the day and the time that were chosen, each in one go', async ({
  start,
  site,
  system,
}) => {
  const { phone, member } = await start();
  await member.signIn('admin');
  await member.press('Share what’s on your mind…');
  await site.control.fault({ match: { method: 'POST', path: 'fenwix/v1/media/upload' }, delay: 12_000 });
  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.press('Schedule post');
  await member.read('Scheduled posts'); // the clock opens a choice that has its name, too
  await member.press('Schedule post');
  const done = system === 'ios' ? 'Done' : 'Confirm';
  const tomorrow = new Date(Date.now() + 86_400_000);
  const at = (hours: number, minutes: number) => new Date(new Date(tomorrow).setHours(hours, minutes));
  await member.press(/^Date, /);
  await member.choose(tomorrow);
  await member.until('the photo, which changes the page below', () => phone.network.waiting === 0);
  await member.press(done);
  await member.press(/^Time, /);
  await member.choose(at(9, 0)); // the hour first, then the minutes
  await member.choose(at(9, 35));
  await member.press(done);
  await member.press('Next');
  await member.read(`${tomorrow.getDate()}, ${tomorrow.getFullYear()} at 9:35 AM`);
});

test('a post from the website is edited as it was typed, and goes out once its date is cleared', async ({
  start,
  site,
}) => {
  const admin = site.control.as('admin');
  const content = String.raw`Ben\'s \"big\" day is in C:\\maps`;
  const waiting = { content, post_title: 'Soon', activity_status: 'scheduled', date: '2099-05-04 19:30:00' };
  const { id } = (await admin.post('fenwix/v1/activity', waiting)) as { id: number };
  const stored = () => admin.get(`fenwix/v1/activity/${id}?context=edit`);
  const { phone, member } = await start();
  await member.signIn('admin');
  await member.open('ScheduleActivitiesScreen');
  await member.read('Ben’s “big” day');
  await member.settled();
  const edit = async (text: string) => {
    await member.press(/^Options/);
    await member.press('Edit');
    await member.until(text, () => phone.views.all().some(({ life }) => life.written?.join('') === text));
  };
  await edit(String.raw`Ben's "big" day is in C:\maps`);
  await member.write(String.raw`Ben's day is in D:\maps`);
  await member.press('Schedule');
  await member.read(String.raw`Ben’s day is in D:\maps`);
  expect(await stored()).toMatchObject({ activity_status: 'scheduled' });

  await edit(String.raw`Ben's day is in D:\maps`);
  await member.press('Schedule post');
  await member.read('Scheduled posts');
  await member.press('Schedule post');
  await member.press('Clear');
  await member.press('Post');
  await expect.poll(stored).toMatchObject({
    activity_status: 'published',
    content: { raw: String.raw`<p>Ben\'s day is in D:\\maps</p>` },
  });
  await member.gone('Ben’s day');
});

test('a comment tells who has reacted, and an answer to an article’s comment is in sight below the others', async ({
  start,
  site,
}) => {
  const ben = site.control.as('ben');
  const { id } = (await ben.post('fenwix/v1/activity', { content: 'Soup' })) as { id: number };
  await ben.post(`fenwix/v1/activity/${id}/comment`, { content: 'With bread' });
  const post = articles.withoutPicture;
  const { id: parent } = (await ben.post('wp/v2/comments', { post, content: 'Who comes?' })) as {
    id: number;
  };
  for (let count = 1; count < 9; count++)
    await site.control.as('admin').post('wp/v2/comments', { post, parent, content: `${count} of us` });
  const { member } = await start();
  await member.signIn('maya');
  await member.open('ActivitySingleScreen', { id });
  await member.read('With bread');
  await member.press('Like');
  await member.until('who has reacted', () => member.find('You'));

  await member.open('BlogSingleScreen', { blog: await ben.get(`wp/v2/posts/${post}`) });
  await member.press(/^Comments/);
  await member.press('Reply, Ben Okafor');
  await member.type('Write a comment…', 'Nine with me');
  await member.pause(1000); // the list moves to what is answered
  await member.press('Send');
  await member.until('the answer', () => member.texts().includes('Nine with me'));
});

test('over a restart an answer keeps its comment, and a discussion its tags, also the one still being typed', async ({
  start,
  site,
}) => {
  const before = await start();
  await before.member.signIn('maya');
  await before.member.press('Comment');
  await before.member.press(/^Reply, /);
  await before.member.write('Three, even');
  const [forum] = (await site.control.as('maya').get('fenwix/v1/forums')) as object[];
  await before.member.open('AddTopicScreen', { forum });
  await before.member.type('Title', 'Buoys');
  await before.member.write('Where are they?');
  await before.member.type('Tags', 'north,');

  const { member } = await start();
  await member.read('Regatta weekend');
  await member.open('AddTopicScreen', { forum });
  await member.read('north');
  await member.settled(); // the text is there, too
  await member.type('Tags', 'red');
  await member.press('Post'); // the field keeps the keyboard
  const [sent] = await site.control.wait({ match: { method: 'POST', path: 'fenwix/v1/topics' } });
  expect(sent?.body).toMatchObject({ title: 'Buoys', topic_tags: 'north,red' });

  await member.open('ActivitiesScreen');
  await member.press('Comment');
  await member.read('Reply to');
});

test('over a restart the picture above a post comes back, goes out, and can be taken away', async ({
  start,
  site,
}) => {
  const { member } = await start();
  await member.signIn('admin');
  await member.press('Share what’s on your mind…');
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.press('Add a featured image');
  await member.press('Choose from gallery');
  await member.until('the picture', () => member.find('Remove'));
  await member.pause(4000); // what is begun is kept every few seconds

  const { member: second } = await start();
  await second.press('Share what’s on your mind…');
  await second.until('the picture', () => second.find('Remove'));
  await second.press('Remove');
  await second.read('Add a featured image');
  await second.press('Add a featured image');
  await second.press('Choose from gallery');
  await second.until('the picture', () => second.find('Remove'));
  await second.pause(4000);

  const { member: third } = await start();
  await third.press('Share what’s on your mind…');
  await third.until('the picture', () => third.find('Remove'));
  await third.press('Post');
  const [post] = await site.control.wait({ match: { method: 'POST', path: 'fenwix/v1/activity' } });
  expect(post?.body).toMatchObject({ fx_activity_post_feature_image_id: expect.any(Number) });
});

test('what is attached to a comment or a message waits there like its words, until it is sent', async ({
  start,
  site,
}) => {
  const { member } = await start();
  await member.signIn('maya');
  const isAttached = () => member.find('Remove') !== undefined;
  const [post] = (await site.control.as('maya').get('fenwix/v1/activity')) as { id: number }[];
  const upload = { bp_media_ids: [expect.any(Number)] };
  const pages = [
    ['ActivitySingleScreen', { id: post?.id }, 'fenwix/v1/activity/:id/comment'],
    ['MessagesCreatePostScreen', { threadId: 1_000_001 }, 'fenwix/v1/messages'],
  ] as const;
  for (const [name, params, path] of pages) {
    await member.open(name, params);
    await member.press('Photo');
    await member.press('Choose from gallery');
    await member.until('the photo', isAttached);
    await member.settled();
    member.back();
    await member.settled();
    await member.open(name, params);
    await member.until('the photo again', isAttached);
    await member.press('Send');
    const [sent] = await site.control.wait({ match: { method: 'POST', path } });
    expect(sent?.body).toMatchObject(upload);
    member.back();
    await member.settled();
    await member.open(name, params);
    await member.settled();
    expect(isAttached()).toBe(false);
    member.back();
    await member.settled();
  }
  expect(await site.control.log({ match: { method: 'DELETE', path: 'fenwix/v1/media/upload' } })).toEqual([]);
});

test('over a restart attachments come back, and go out, but for those that the phone has lost', async ({
  start,
  site,
}) => {
  const before = await start();
  const attach = async ({ member }: typeof before) => {
    await member.press('Photo');
    await member.press('Choose from gallery');
  };
  const countTiles = ({ member }: typeof before) =>
    member.see().filter(({ view }) => propsOf(view).accessibilityLabel === 'Remove').length;
  const upload = { method: 'POST', path: 'fenwix/v1/media/upload' };
  await before.member.signIn('maya');
  await before.member.press('Share what’s on your mind…');
  await before.member.type('Title (required)', 'Fresh paint');
  await attach(before); // arrives
  await site.control.wait({ match: upload });
  await before.member.settled();
  await site.control.fault({ match: upload, times: 2, delay: 3000, answer: { cut: 'before' } });
  await attach(before);
  await attach(before);
  await before.member.until('three tiles', () => countTiles(before) === 3);
  const { app } = before.phone.disk;
  const pictures = fs
    .readdirSync(app, { recursive: true, encoding: 'utf8' })
    .filter(name => /\.jpe?g$/.test(name))
    .map(name => path.join(app, name));
  const taken = pictures.toSorted((one, other) => fs.statSync(one).mtimeMs - fs.statSync(other).mtimeMs);
  fs.rmSync(taken.at(-1) ?? '');

  const after = await start();
  await after.member.press('Share what’s on your mind…');
  await after.member.until('two tiles', () => countTiles(after) === 2);
  await after.member.settled();
  const posting = { method: 'POST', path: 'fenwix/v1/activity' };
  await site.control.fault({ match: posting, times: 1, delay: 1000 });
  await after.member.press('Post');
  await after.member.open('CreateNewAlbum'); // stays, when the composer below it closes
  const [post] = await site.control.wait({ match: posting });
  expect(post?.body).toMatchObject({ bp_media_ids: [expect.any(Number), expect.any(Number)] });
  await after.member.settled();
  await after.member.type('Name of the album', 'Summer');
  await after.member.press('Public');
  await after.member.press('Only Me');
  await after.member.gone('All Members'); // the sheet closes with the choice
  const { member } = await start();
  await member.read('Regatta weekend');
  await member.open('CreateNewAlbum');
  await member.read('Only Me');
  await member.press('Create');
  const [album] = await site.control.wait({ match: { method: 'POST', path: 'fenwix/v1/media/albums' } });
  expect(album?.body).toMatchObject({ title: 'Summer', privacy: 'onlyme' });

  await test.step('a message of nothing but a photo, too, and a document is waited for', async () => {
    const conversation = { threadId: 1_000_001 };
    const match = { method: 'POST', path: 'fenwix/v1/messages' };
    const sender = await start();
    await sender.member.read('Regatta weekend');
    await sender.member.open('MessagesCreatePostScreen', conversation);
    await attach(sender);
    await sender.member.until('the photo', () => countTiles(sender) === 1);
    await sender.member.settled();
    await site.control.fault({ match, times: 1, delay: 3000, answer: { cut: 'before' } });
    await sender.member.press('Send');
    const later = await start();
    await site.control.wait({ match });
    await later.member.read('Regatta weekend');
    await later.member.press('Messages');
    await later.member.press('Not delivered');
    await later.member.press('Try again');
    const messages = await site.control.wait({ match, count: 2 });
    expect(messages.at(-1)?.body).toMatchObject({ bp_media_ids: [expect.any(Number)] });

    await later.member.open('ActivitiesScreen');
    await later.member.press('Share what’s on your mind…');
    await later.member.type('Title (required)', 'Plans');
    await later.member.write('The plans');
    await site.control.fault({
      match: { method: 'POST', path: 'fenwix/v1/document/upload' },
      times: 1,
      delay: 1000,
    });
    await later.member.press('Document');
    await later.member.press('Browse');
    await later.member.press('Post');
    const posts = await site.control.wait({
      match: { method: 'POST', path: 'fenwix/v1/activity' },
      count: 2,
    });
    expect(posts.at(-1)?.body).toMatchObject({ bp_documents: [expect.any(Number)] });
  });

  await test.step('so do photos for an album and their words, also when they were on their way', async () => {
    const match = { method: 'POST', path: 'fenwix/v1/media' };
    const sender = await start();
    await sender.member.read('Regatta weekend');
    await sender.member.open('CreateNewPhotosScreen');
    await sender.member.type('Say something about these photos', 'Low tide');
    await sender.member.press('Add photos');
    await sender.member.press('Choose from gallery');
    await sender.member.until('the photo', () => countTiles(sender) === 1);
    await sender.member.settled();
    await site.control.fault({ match, times: 1, delay: 3000, answer: { cut: 'before' } });
    await sender.member.press('Share');
    const later = await start();
    await site.control.wait({ match });
    await later.member.read('Regatta weekend');
    await later.member.open('CreateNewPhotosScreen');
    await later.member.until('the photo', () => countTiles(later) === 1);
    await later.member.press('Share');
    const photos = await site.control.wait({ match, count: 2 });
    expect(photos.at(-1)?.body).toMatchObject({ content: 'Low tide', upload_ids: [expect.any(Number)] });
  });
});
