import type { Fault } from '../../site/core/control';
import { discussions } from '../../site/features/forums/names';
import { expect, test } from './fixture';
import { screens, visit } from './screens';

const answers: Record<string, Partial<Fault>> = {
  late: { delay: 600 },
  'with 500': { answer: { status: 500 } },
  'with a web page': { answer: { html: true } },
  'with an empty list': { answer: { empty: 'list' } },
  'with an empty record': { answer: { empty: 'record' } },
  'with null': { answer: { body: null } },
  'with rubbish': { answer: { body: [{ id: 7 }, null, { id: 'x', title: null, _embedded: null }] } },
};

for (const [how, fault] of Object.entries(answers))
  test(`every screen copes with a site that answers ${how}`, async ({ start, site }) => {
    const started = await start();
    await started.member.signIn('maya');
    await site.control.fault({ match: {}, ...fault });
    const endless: (string | undefined)[] = [];
    for (const name of screens) endless.push(await visit(started, name, () => started.member.open(name)));
    await site.control.clear();
    expect(endless.filter(Boolean)).toEqual([]);
  });

test('a member gets nothing that the phone has kept for a guest', async ({ start, site }) => {
  const match = { method: 'GET', path: 'fenwix/v1/groups', query: { page: '1' } };
  await site.control.fault({ match, headers: { 'cache-control': 'max-age=600' } });
  const { member } = await start();
  await member.press('Look around first');
  await member.press('Groups');
  await member.settled();
  const asked = async () => (await site.control.log({ match })).filter(({ inBatch }) => !inBatch).at(-1);
  const { url } = (await asked()) ?? {};
  await member.press('More');
  await member.press('Sign in');
  await member.pause(500); // the sheet slides in
  await member.type('Username', 'maya');
  await member.type('Password', 'maya-pw');
  await member.press('login_button');
  await member.press('Groups');
  await expect.poll(asked).toMatchObject({ url, member: 'maya' });
});

test('a search finds what holds other signs than letters', async ({ start, site }) => {
  const title = 'Who’s at the Brücke?';
  await site.control.row({ table: 'discussions', id: discussions.varnish, change: { title } });
  const { member } = await start();
  await member.signIn('maya');
  await member.open('TopicsScreen');
  await member.until('the list', () => member.find(/^Which rope/));
  await member.type('Search', 'Brücke');
  await member.gone('Which rope');
  await member.read(title);
});
