/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { RunningSite } from '../server';
import { request } from '../testing/request';

let site: RunningSite;
let accessToken = '';
/**
 * Reads `site` when called, so it works only once `beforeAll` has started the site.
 */
const path = (route: string) => `${site.url}/wp-json/${route}`;
const ids = (body: unknown) => (body as { id: number }[]).map(({ id }) => id);

beforeAll(async () => {
  site = await startSite();
  const credentials = { username: 'maya', password: 'maya-pw' };
  const { body } = await request(path('fenwix-app/auth/v2/jwt/login'), { method: 'POST', body: credentials });
  accessToken = (body as { access_token: string }).access_token;
});

// Asks for one page more than announced, and that page must add nothing: 130 members would make 4
// pages of 40, and the fifth would be empty. A list as long as the total shows that nobody is
// lost, a set of the same size that nobody came twice.
test('lists come in pages that never overlap, and end with an empty one', async () => {
  const first = await request(path('fenwix/v1/members?per_page=40&type=newest'));
  const total = Number(first.header('x-wp-total'));
  const pages = Number(first.header('x-wp-totalpages'));
  const found = [...ids(first.body)];
  for (let page = 2; page <= pages + 1; page++)
    found.push(...ids((await request(path(`fenwix/v1/members?per_page=40&type=newest&page=${page}`))).body));
  expect(total).toBeGreaterThan(100);
  expect(pages).toBe(Math.ceil(total / 40));
  expect(new Set(found).size).toBe(total);
  expect(found).toHaveLength(total);
});

// The ids are sorted before the comparison, so these cases check which members come, not their
// order. The last one does depend on order: `per_page=0` is raised to 1, and the single row left
// is the first by name.
test.each([
  ['include[]=3&include[]=4', [3, 4]],
  ['include[0]=3&include[1]=4', [3, 4]],
  ['include=3,4&exclude=4', [3]],
  ['search=TOMAS', [2]], // finds "Tomás"
  ['search=nobody+at+all', []],
  ['per_page=0&include=3,4&type=alphabetical', [4]], // Ben comes before Maya
])('members?%s gives %j', async (query, expected) => {
  const { body } = await request(path(`fenwix/v1/members?type=alphabetical&${query}`));
  expect(ids(body).sort((a, b) => a - b)).toEqual(expected);
});

// `Promise.all` keeps the order of the two queries. The explicit `false` matters: the mere
// presence of `_embed` must not count as asking.
test('embedded relations are lists, and only there when asked for', async () => {
  const [embedded, plain] = await Promise.all(
    ['?_embed=true', '?_embed=false'].map(query => request(path(`fenwix/v1/activity/200001${query}`))),
  );
  expect(embedded?.body).toMatchObject({ _embedded: { user: [{ id: 4, name: 'Ben Okafor' }] } });
  expect(plain?.body).not.toHaveProperty('_embedded');
});

// Three spellings of one list: a JSON array, a form that repeats `urls[]`, and text with `urls[0]`
// and `urls[1]`. The text brings its content type along.
test('JSON, form text and multipart forms are read alike', async () => {
  const urls = [`${site.url}/groups/harbour/`, `${site.url}/groups/`];
  const form = new FormData();
  for (const url of urls) form.append('urls[]', url);
  const encoded = urls.map((url, index) => `urls%5B${index}%5D=${encodeURIComponent(url)}`).join('&');
  const type = { 'content-type': 'application/x-www-form-urlencoded' };
  for (const options of [{ body: { urls } }, { body: form }, { body: encoded, headers: type }]) {
    const { body } = await request(path('fenwix-app/core/v1/bulk-url-details'), {
      method: 'POST',
      ...options,
    });
    expect(body).toMatchObject(urls.map(url => ({ url, action: 'open_groups' })));
  }
});

// The status stands twice, in the HTTP reply and in the record's `data`. The last route has a
// doubled and a trailing slash and still reaches the group: it answers 403, not the 404 of an
// unknown route.
test.each([
  ['GET', 'fenwix/v1/nowhere', 404, 'rest_no_route'],
  ['POST', 'fenwix/v1/activity', 401, 'rest_not_logged_in'],
  ['GET', 'fenwix/v1/members/15', 404, 'bp_rest_invalid_id'],
  ['GET', 'wp/v2/posts/5', 404, 'rest_post_invalid_id'],
  ['GET', 'fenwix/v1//groups/100015/', 403, 'bp_rest_authorization_required'],
])('%s %s answers %i %s', async (method, route, status, code) => {
  const reply = await request(path(route), { method });
  expect(reply).toMatchObject({ status, body: { code, data: { status } } });
});

test('answers say who is asking, and a refused token makes a guest', async () => {
  // An empty token sends no header at all, and the reply then says nothing about a login. A token
  // spoilt by an extra letter still gets status 200, but with `no` and without a count of unread
  // messages.
  const headers = async (token: string) => {
    const reply = await request(path('fenwix/v1/groups'), { headers: token ? { accessToken: token } : {} });
    return [reply.status, reply.header('fxapp-logged-in'), reply.header('fxp-unread-messages')];
  };
  expect(await headers('')).toEqual([200, null, null]);
  expect(await headers(accessToken)).toEqual([200, 'yes', '5']);
  expect(await headers(`${accessToken}x`)).toEqual([200, 'no', null]);
});

test('a batch runs each path as the same member, with a status of its own', async () => {
  const requests = ['/fenwix/v1/members/me?_embed=1', '/fenwix/v1/nowhere', '/wp/v2/pages?include[]=3100001'];
  const { body } = await request(path('fenwix-app/v1/batch'), {
    method: 'POST',
    headers: { accessToken },
    body: { requests: requests.map(each => ({ method: 'GET', path: each })) },
  });
  expect(body).toMatchObject({
    responses: [
      { status: 200, body: { id: 3 } },
      { status: 404, body: { code: 'rest_no_route' } },
      { status: 200, body: [{ id: 3100001 }] },
    ],
  });
  // `toMatchObject` compares the lengths of lists, so exactly one such request may be logged. Its
  // member shows that the token of the batch counted for the inner request.
  expect(await site.control.log({ match: { path: 'wp/v2/pages', member: 'maya' } })).toMatchObject([
    { inBatch: true, status: 200 },
  ]);
});

test('links lead to app screens; gone targets stand there as errors, unknown addresses not at all', async () => {
  const urls = [
    '/courses/seven-knots/',
    '/news/winter-programme/',
    '/groups/council/',
    '/no/such/page/at/all/',
  ];
  const { body } = await request(path('fenwix-app/core/v1/bulk-url-details?_embed=true'), {
    method: 'POST',
    body: { urls: [...urls.map(each => site.url + each), 'https://example.org/groups/harbour/'] },
  });
  // Five addresses go in and three answers come out, in the order asked. The unknown path and the
  // foreign host are left out, while the gone post and the hidden group stay, with an error in
  // place of their record.
  expect(body).toMatchObject([
    { action: 'open_sfwd-courses', _embedded: { course: [{ id: 1700001 }] } },
    { action: 'open_post', _embedded: { posts: [{ code: 'rest_post_invalid_id' }] } },
    { action: 'open_groups', _embedded: { group: [{ code: 'bp_rest_authorization_required' }] } },
  ]);
});

test('records name the site as the asker reached it', async () => {
  const { body } = await request(path('fenwix/v1/groups/100001').replace('127.0.0.1', 'localhost'));
  expect((body as { link: string }).link).toBe(
    `${site.url}/groups/harbour/`.replace('127.0.0.1', 'localhost'),
  );
});

test('pages for members show the sign-in form when the token is missing', async () => {
  // `mobile-page-mode` drops the site's frame, so the header must be missing while the heading
  // inside the main part stays.
  const page = `${site.url}/members/maya/settings/?mobile-page-mode=1`;
  const [guest, member] = await Promise.all([request(page), request(page, { headers: { accessToken } })]);
  expect(guest?.body).toContain('site-sign-in');
  expect(member?.body).not.toContain('site-sign-in');
  expect(member?.body).toContain('<h1 id="norvel-title">Maya Lindqvist</h1>');
  expect(member?.body).not.toContain('<header>');
});
