/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { RunningSite } from '../server';
import { request } from '../testing/request';
import type { Fault } from './control';

let site: RunningSite;
beforeAll(async () => {
  site = await startSite();
});
// The tests share one site, so what one of them sets up must be undone before the next.
beforeEach(() => site.control.reset());

const route = 'fenwix/v1/groups';
const groups = () => request(`${site.url}/wp-json/${route}?per_page=1`);

test('a fault lets requests pass first, acts as often as told, and then is gone', async () => {
  const answer = { status: 500, code: 'broken', message: 'Try later' };
  // The first request counts towards `skip`, the second and third use up `times`, and the fourth
  // finds the fault spent: 200, 500, 500, 200.
  await site.control.fault({ match: { path: route, method: 'GET' }, skip: 1, times: 2, answer });
  const statuses: number[] = [];
  // Asked one after another, since the place of a request in the count decides its answer.
  for (let count = 0; count < 4; count++) statuses.push((await groups()).status);
  expect(statuses).toEqual([200, 500, 500, 200]);
});

test.each<[string, Omit<Fault, 'match'>, object]>([
  ['an empty list', { answer: { empty: 'list' } }, { status: 200, body: [] }],
  ['an empty body', { answer: { empty: 'body' } }, { status: 200, body: '' }],
  [
    'a page in place of JSON',
    { answer: { html: true, status: 403 } },
    { status: 403, body: expect.stringContaining('<h1>') },
  ],
  [
    'a changed answer',
    { change: { 0: { name: 'Changed' } } },
    { status: 200, body: { 0: { name: 'Changed' } } },
  ],
])('%s', async (_, fault, expected) => {
  await site.control.fault({ match: { path: route }, ...fault });
  // Compares the listed parts alone, so the row with a changed name need not know the group's
  // other fields.
  expect(await groups()).toMatchObject(expected);
});

test.each(['before', 'within'] as const)('the connection breaks %s the answer', async cut => {
  const maya = site.control.as('maya');
  // Succeeds before the fault is set, which shows that the later rejection comes from the cut.
  await maya.get(route);
  await site.control.fault({ match: { path: route }, answer: { cut } });
  await expect(maya.get(route)).rejects.toThrow(/failed|terminated/);
});

test('the site can take a post while the app sees a failure', async () => {
  const ben = site.control.as('ben');
  // With `done` the site carries out the post although its answer is replaced by a 504; the search
  // below proves it by finding the post.
  await site.control.fault({
    match: { path: 'fenwix/v1/activity', method: 'POST', member: 'ben', body: { content: 'Twice?' } },
    done: true,
    answer: { status: 504 },
  });
  await expect(ben.post('fenwix/v1/activity', { content: 'Twice?' })).rejects.toMatchObject({ status: 504 });
  expect(await ben.get('fenwix/v1/activity?search=twice?')).toMatchObject([{ content: { raw: 'Twice?' } }]);
});

test('held requests wait for their release, in a batch too', async () => {
  await site.control.fault({ match: { path: `${route}/:id` }, hold: 'gate' });
  let isDone = false;
  // Not awaited yet: the inner request hangs until the release below, so waiting here would never
  // end.
  const batch = site.control
    .as('maya')
    .post('fenwix-app/v1/batch', { requests: [{ method: 'GET', path: `/${route}/100001` }] })
    .finally(() => {
      isDone = true;
    });
  // `groups()` asks for the list, which the fault's `:id` path does not match, so it merely passes
  // time. Releasing earlier would be lost, as a release frees only those already waiting.
  while ((await site.control.unused()).length > 0) await groups(); // until the request has come
  expect(isDone).toBe(false);
  await site.control.release({ name: 'gate' });
  expect(await batch).toMatchObject({ responses: [{ status: 200, body: { id: 100001 } }] });
});

test('commands over HTTP are for this machine and its own pages alone', async () => {
  jest.spyOn(console, 'error').mockImplementation(); // the browser's word about the refusal
  const reply = await request(`${site.url}/__site`, { method: 'POST', body: '{"do":"mail"}' });
  expect(reply.status).toBe(0); // this test's page has another origin
  jest.restoreAllMocks();
});
