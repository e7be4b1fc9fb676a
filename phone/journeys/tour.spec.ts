import type { RouteName } from '../../src/navigation/routes';
import { Disk } from '../disk';
import { expect, test } from './fixture';
import { findLinks, screens, visit } from './screens';

/** Of each kind of row one. */
const lists: readonly RouteName[] = [
  'MessagesScreen',
  'TopicsScreen',
  'GroupsScreen',
  'CoursesScreen',
  'DocumentsScreen',
  'PrivacySettingsScreen',
];

test('every screen opens, scrolls and lets go', async ({ start }) => {
  const started = await start();
  await started.member.signIn('maya');
  const endless: (string | undefined)[] = [];
  for (const name of screens) endless.push(await visit(started, name, () => started.member.open(name)));
  expect(endless.filter(Boolean)).toEqual([]);
});

test('every kind of content opens by its address', async ({ start, site }) => {
  const started = await start();
  await started.member.signIn('maya');
  const endless: (string | undefined)[] = [];
  for (const link of await findLinks(site))
    endless.push(await visit(started, link, async () => started.phone.links.arrive(link)));
  expect(endless.filter(Boolean)).toEqual([]);
});

test('members who read large letters or Arabic find room for every word, also on an unfolded phone', async ({
  start,
}) => {
  for (const owner of [{ textScale: 2 }, { language: 'ar' }]) {
    const started = await start({ ...owner, disk: new Disk() });
    await started.member.signIn('maya');
    for (const name of lists) await visit(started, name, () => started.member.open(name));
    started.phone.fold({ width: 720, height: 800 });
    for (const name of lists) await visit(started, name, () => started.member.open(name));
    started.phone.disk.remove();
  }
});
