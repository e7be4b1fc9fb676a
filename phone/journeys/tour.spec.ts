import { expect, test } from './fixture';
import { findLinks, screens, visit } from './screens';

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
