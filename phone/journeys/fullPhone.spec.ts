import fs from 'node:fs';

import { Disk } from '../disk';
import type { Hand } from '../hand';
import { isSwitch, propsOf } from '../view';
import { expect, test } from './fixture';

const course = 'Songs of the Quay';
const makeRoom = 'Your phone is full. Make some room, then try again.';

test('on a phone without any room members write, send and stay signed in', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.disk.isFull = true;
  const told = member.hear('Your phone is full'); // iPhones show it for a moment
  await member.press('Messages');
  await member.press(/coming to the shed/);
  await told;
  await member.write('The glue has dried');
  await member.pause(4000); // what is begun is kept every few seconds
  await member.press('Send');
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  const [message] = await site.control.wait({ match });
  expect(JSON.stringify(message?.body)).toContain('The glue has dried');
  await member.read('The glue has dried');

  await member.press('Photo');
  await member.press('Choose from gallery');
  await member.read(makeRoom);
  await member.press('OK');
  await member.open('DocumentsScreen');
  await member.press(/^Choir,/);
  await member.press(/^Words/);
  await member.press('Preview');
  await member.read(makeRoom);
  await member.press('OK');

  const { member: later } = await start();
  await later.read('Regatta weekend');
  await later.press('Messages');
  await later.read('The glue has dried');
});

test('a course that found no room is fetched whole once there is some', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.open('MyLibraryScreen');
  await member.press(course);
  await site.control.fault({ match: { path: 'fenwix-app/learndash/v1/lessons/*' }, delay: 500 });
  await member.press('Download');
  await site.control.wait({ match: { path: 'fenwix-app/learndash/v1/lessons/*' } });
  phone.disk.isFull = true;
  await member.read('Your phone is full');
  await member.press('OK');
  phone.device.go('back');
  phone.disk.isFull = false;
  phone.device.go('front');
  await member.until('the download’s end', () => member.find('Downloaded'), 30_000);

  const { member: later } = await start({ isOnline: false });
  await later.read('Regatta weekend');
  await later.open('DownloadedCoursesScreen');
  await later.press(course);
  for (const lesson of ['Heave', 'The Long Rope', 'Last Ferry', 'Lights of the Bakery']) {
    await later.press(lesson);
    await later.read('Complete lesson');
    later.back();
    await later.settled();
  }
});

test('what has to outlast the app’s end does so on a full phone, too', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.press('Share what’s on your mind…');
  await member.type('Title (required)', 'Fresh paint');
  await member.write('The jetty is painted');
  await member.pause(4000); // what is begun is kept every few seconds
  phone.disk.isFull = true;
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  await site.control.fault({ match, times: 1, delay: 4000, answer: { cut: 'before' }, done: true });
  await member.press('Post');

  const { member: second } = await start();
  await site.control.wait({ match });
  await second.press('Share what’s on your mind…');
  await second.press('Post');
  await second.read('The jetty is painted');
  expect(await site.control.log({ match }), 'the post goes out once').toHaveLength(1);

  await second.open('PollsFormScreen'); // as from the composer
  await second.type('Ask something…', 'Who brings soup?');
  await second.type('Option 1', 'I do');
  await second.type('Option 2', 'Not me');
  await second.press('Done');

  const isLocked = (each: Hand) => {
    const lock = each.see().find(({ view }) => isSwitch(view));
    return lock && (propsOf(lock.view).on ?? propsOf(lock.view).value) === true;
  };
  await second.press('More');
  await second.press('Settings');
  await second.press(/^Unlock with/);
  await second.until('the lock', () => isLocked(second));

  await test.step('a lock or language that finds no room at all isn’t said to be on', async () => {
    await second.press(/^Unlock with/);
    const { roomOfStores } = phone.disk;
    const before = new Map(roomOfStores);
    roomOfStores.clear();
    await second.press(/^Unlock with/);
    await second.read(makeRoom);
    await second.press('OK');
    await second.until('the open app', () => !isLocked(second));
    await second.press('Language');
    await second.press('Deutsch');
    await second.press('Change');
    await second.read(makeRoom);
    await second.press('OK');
    await second.read('Settings');
    before.forEach((room, store) => roomOfStores.set(store, room));
    await second.press(/^Unlock with/);
    await second.until('the lock', () => isLocked(second));
  });

  const { phone: third, member: settler } = await start();
  await settler.press('Share what’s on your mind…');
  await settler.read('Who brings soup?');
  await settler.press('Cancel');
  await settler.settled();
  await settler.press('More');
  await settler.press('Settings');
  await settler.read('Unlock with');
  await settler.until('the lock', () => isLocked(settler));
  await settler.press('Language');
  await settler.press('العربية');
  await settler.press('Change');
  await settler.until('the restart', () => third.notes.some(({ call }) => call === 'restart'));

  const arabic = await start();
  expect(arabic.phone.views.size.isRtl).toBe(true);
  await arabic.member.press('المزيد');
});

test('who signs in on a full phone stays signed in, and photos for one’s own eyes don’t go out to all', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.settled();
  phone.disk.isFull = true;
  await member.signIn('maya');
  const { phone: second, member: sharer } = await start();
  await sharer.read('Regatta weekend');

  second.disk.isFull = false;
  const words = 'Say something about these photos';
  await sharer.open('CreateNewPhotosScreen');
  await sharer.type(words, 'The new jetty');
  await sharer.press('Add photos');
  await sharer.press('Choose from gallery');
  await sharer.until('the photo', () => sharer.find('Remove'));
  await sharer.pause(4000); // what is begun is kept every few seconds
  second.disk.isFull = true;
  const long = 'What I really think of the new jetty. '.repeat(100);
  await sharer.type(words, long);
  second.keyboard.close();
  await sharer.press('Public');
  await sharer.press('Only Me');
  await sharer.settled();

  const { member: later } = await start();
  await later.read('Regatta weekend');
  await later.open('CreateNewPhotosScreen');
  await later.until('the photo', () => later.find('Remove'));
  await later.press('Share');
  const [shared] = await site.control.wait({ match: { method: 'POST', path: 'fenwix/v1/media' } });
  expect(shared?.body).toMatchObject({ privacy: 'onlyme', content: long });
});

test('who signs in on a phone that was full from the first start stays signed in once there is room', async ({
  start,
}) => {
  const disk = new Disk();
  disk.isFull = true;
  const { phone, member } = await start({ disk });
  await member.signIn('maya');
  disk.isFull = false;
  await member.pause(8000); // every few seconds it is tried again
  phone.end();
  const { member: later } = await start({ disk });
  await later.read('Regatta weekend');
  disk.remove();
});

test('a full phone keeps the time spent with a lesson, and where links open', async ({ start, site }) => {
  await site.control.row({ table: 'lessons', id: 1_801_401, change: { seconds: 60 } });
  const { phone, member } = await start();
  await member.signIn('maya');
  await member.settled();
  phone.disk.isFull = true;
  const open = async (each: Hand) => {
    await each.open('MyLibraryScreen');
    await each.press(course);
    await each.press(/^(Start Course|Continue)/);
  };
  /** Seconds: the countdown begins at a minute. */
  const readLeft = async (each: Hand) => {
    const isCountdown = (text: string) => /^00:0[01]:\d\d$/.test(text);
    const countdown = await each.until('the countdown', () => each.texts().find(isCountdown));
    return countdown === '00:01:00' ? 60 : Number(countdown.slice(-2));
  };
  await open(member);
  await member.until('the countdown', () => member.find(/^00:0/));
  await member.pause(15_000);
  member.back();
  await member.settled();
  await member.press(/^(Start Course|Continue)/);
  expect(await readLeft(member)).toBeLessThan(50);
  member.back();
  await member.settled();

  const isChosen = (each: Hand, option: string) => {
    const mark = each.find('selected');
    const row = each.find(option);
    return mark && row && Math.abs(mark.box.y - row.box.y) < 20;
  };
  await member.open('SettingsLinkHandlingScreen');
  await member.press('In the browser');
  await member.until('the choice', () => isChosen(member, 'In the browser'));

  const { member: later } = await start();
  await later.read('Regatta weekend');
  await later.open('SettingsLinkHandlingScreen');
  await later.until('the choice', () => isChosen(later, 'In the browser'));
  await open(later);
  expect(await readLeft(later)).toBeLessThan(50);
});

test('a full phone lets go of a course, and remembers one that it was asked for', async ({ start }) => {
  const { phone, member } = await start();
  const filesLeft = () =>
    fs
      .readdirSync(phone.disk.documents, { recursive: true, withFileTypes: true })
      .filter(entry => entry.isFile() && entry.name !== 'ReactNativeBlobUtil').length;
  await member.signIn('maya');
  await member.open('MyLibraryScreen');
  await member.press(course);
  const before = filesLeft();
  await member.press('Download');
  await member.until('the download’s end', () => member.find('Downloaded'), 30_000);
  expect(filesLeft()).toBeGreaterThan(before);
  phone.disk.isFull = true;
  phone.network.setOnline(false);
  await member.press('Start Course');
  await member.press('Complete lesson');
  await member.read(makeRoom);
  await member.press('OK');
  phone.network.setOnline(true);
  member.back();
  await member.press('Downloaded');
  await member.press('Delete download');
  await member.until('the room', () => filesLeft() === before);

  const { phone: second, member: asking } = await start();
  await asking.read('Regatta weekend');
  await asking.open('DownloadedCoursesScreen');
  await asking.read('Nothing downloaded yet');
  asking.back();
  await asking.open('MyLibraryScreen');
  await asking.press(course);
  await asking.press('Download');
  await asking.read('Your phone is full');
  await asking.press('OK');

  second.disk.isFull = false;
  const { member: later } = await start();
  await later.read('Regatta weekend');
  await later.open('MyLibraryScreen');
  await later.press(course);
  await later.until('the download’s end', () => later.find('Downloaded'), 30_000);
});

test('a layout that runs against the language is turned, though nothing tells how it came about', async ({
  start,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.disk.rightToLeft.isForced = true;
  const { phone: mirrored, member: reader } = await start();
  expect(mirrored.views.size.isRtl).toBe(true);
  await reader.until('the restart', () => mirrored.notes.some(({ call }) => call === 'restart'), 30_000);
  const turned = await start();
  expect(turned.phone.views.size.isRtl).toBe(false);
  await turned.member.read('Regatta weekend');
});
