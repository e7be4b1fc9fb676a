/*
 * Runs the real client against a recording site and checks both ends: what arrived there, and what
 * the caller got back. One site serves the whole file, while each test gets a new client, an empty
 * list of requests and the plain answer, so decorators added and answers swapped in one test don't
 * reach the next. Two things outlive a client and are undone by the tests themselves: the hook
 * against caches and the watchers.
 */
import { getExternalCodeSetup } from '@/hooks/registry';

import { AxiosApi } from './AxiosApi';
import type { RequestDecorator } from './request';
import { startRecorder } from './testing/recorder';
import { watchHttp } from './transport';
import { objectValidation } from './validators';

let site: Awaited<ReturnType<typeof startRecorder>>;
let client: AxiosApi;
/**
 * Never aborted; it fills the argument that stands before the token and the app's id.
 */
const { signal } = new AbortController();

beforeAll(async () => {
  site = await startRecorder();
});
afterAll(() => site.stop());
beforeEach(() => {
  client = new AxiosApi(site.url);
  site.requests.length = 0;
  site.answer(() => ({ data: { id: 1 } }));
});

// Data of a GET goes into the query, so those rows expect an empty body; a post without data sends
// the default {}.
test.each<[name: string, send: () => PromiseLike<unknown>, url: string, body: unknown]>([
  [
    'lists, empty values and signs of a query',
    () => client.request('get', 'a', { include: [3, 5], no: null, none: undefined, t: 'a b&c:[d],$é' }),
    '/a?include%5B%5D=3&include%5B%5D=5&t=a+b%26c:%5Bd%5D,$%C3%A9',
    '',
  ],
  [
    'a query beside that of the path',
    () => client.request('get', 'a?_embed[]=user', { 'scope[]': ['x', 'y'], off: false }),
    '/a?_embed%5B%5D=user&scope%5B%5D=x&scope%5B%5D=y&off=false',
    '',
  ],
  ['get without data', () => client.request('get', 'a'), '/a', ''],
  ['post without data', () => client.request('post', 'a'), '/a', {}],
  [
    "the app's id, which wins over that of the record",
    () => client.requestPost('a', { page: 1, app_id: 7 }, signal, 'token', '42'),
    '/a',
    { page: 1, app_id: '42' },
  ],
  [
    'a post that is only signed',
    () => client.requestPost('a', undefined, signal, '', '42'),
    '/a',
    { app_id: '42' },
  ],
  ['text left as it is', () => client.requestPost('a', 'b=1', signal, '', '42'), '/a', 'b=1'],
  [
    'a form left as it is',
    () => client.requestPostMultipart('a', { form: [{ name: 'b', value: 'c' }] }),
    '/a',
    ['b=c'],
  ],
  [
    'a whole address',
    () => client.customRequest(`${site.url}/b`, 'delete', { id: 1 }, undefined, {}, true),
    '/b',
    { id: 1 },
  ],
])('sends %s', async (_name, send, url, body) => {
  await send();
  // An array matches only at equal length, so this also proves that exactly one request went out.
  expect(site.requests).toMatchObject([{ url, body }]);
});

test('the last decorator added sees a request first and its outcome last', async () => {
  const seen: string[] = [];
  const watch =
    (name: string): RequestDecorator =>
    next =>
    async request => {
      seen.push(`${name} out`);
      const response = await next({ ...request, headers: { ...request.headers, [`x-${name}`]: name } });
      seen.push(`${name} back`);
      return response;
    };
  // Each decorator wraps the ones before it, which makes c(b(a(transport))); each also copies the
  // headers it was given, so all three arrive.
  for (const name of ['a', 'b', 'c']) client.addRequestDecorator(watch(name));
  await client.request('get', 'x');
  expect(seen).toEqual(['c out', 'b out', 'a out', 'a back', 'b back', 'c back']);
  expect(site.requests[0]?.headers).toMatchObject({ 'x-a': 'a', 'x-b': 'b', 'x-c': 'c' });
});

test('a decorator that throws fails the request, not its caller', async () => {
  client.addRequestDecorator(() => () => {
    throw new Error('broken');
  });
  // The call itself isn't awaited first: a synchronous throw would escape before rejects could
  // look at it.
  await expect(client.customRequest('a', 'get')).rejects.toThrow('broken');
});

test('a validator refuses a good status with its own words', async () => {
  site.answer(() => ({ data: '<p>Sorry</p>' }));
  await expect(client.customRequest('a', 'get', {}, objectValidation)).rejects.toBe(
    'API response validation error. JSON Object is expected in api response but actual response was\n<p>Sorry</p>',
  );
  await expect(client.customRequest('a', 'get')).resolves.toMatchObject({ data: '<p>Sorry</p>' });
});

test('a continued call still cancels the exchange beneath it', async () => {
  let isClosed = false;
  // Never settles, so nothing but the cancel can end the exchange.
  site.answer(() => new Promise(() => {}));
  const call = client.fetchActivities({}).then(activities => activities.length);
  // Cancelling before the request has arrived would not test an open exchange.
  while (site.requests.length === 0) await new Promise(resolve => setTimeout(resolve, 5));
  call.cancel();
  await call.catch(error => {
    isClosed = true;
    expect(error).toMatchObject({ code: 'canceled' });
  });
  // Without this a call that resolved would pass, as the expectation above would never run.
  expect(isClosed).toBe(true);
});

test('the hook against caches marks every GET, and only those', async () => {
  const { axiosApi } = getExternalCodeSetup();
  axiosApi.enableClearCache();
  try {
    await client.request('get', 'a', { per_page: 10 });
    await client.request('post', 'a', { per_page: 10 });
  } finally {
    // The client reads this shared flag at every GET; left on, it would add clearCache to the
    // queries of later tests.
    axiosApi.isClearCacheEnabled = false;
  }
  expect(site.requests[0]?.url).toMatch(/^\/a\?per_page=10&clearCache=\d{13}$/);
  expect(site.requests[1]?.body).toEqual({ per_page: 10 });
});

test('watchers see every exchange, and cost nobody an answer', async () => {
  const seen: unknown[] = [];
  // It throws at every sending; the requests must still succeed and the other watcher must still
  // be told.
  const stopBroken = watchHttp({
    sending() {
      throw new Error('broken');
    },
    ended() {},
  });
  const stop = watchHttp({
    sending: ({ method, url }) => seen.push([method, url]),
    ended: (_request, response) => seen.push(response?.status),
  });
  site.answer(({ url }) => ({ status: url === '/good' ? 200 : 500, data: '' }));
  await client.request('get', 'good');
  await client.request('get', 'bad').catch(() => {});
  stopBroken();
  stop();
  await client.request('get', 'good');
  // The second visit to /good is missing, as both watchers had stopped by then.
  expect(seen).toEqual([['get', `${site.url}/good`], 200, ['get', `${site.url}/bad`], 500]);
});
