/*
 * Runs `http` against a real server on this machine, which echoes method, headers and body as JSON
 * and misbehaves at a few paths. `beforeAll` has to fill `site` before `send` or `echo` is called,
 * as both build their addresses from it. The last tests leave the server aside and drive
 * `withLimit` by a fake clock, with a sender that never answers.
 */
import { createServer, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import type { HttpError } from './errors';
import { http } from './index';
import { withLimit } from './limit';
import type { HttpRequest } from './types';

/** Tells what it got; "/slow" never answers, "/teapot" refuses, "/broken" hangs up. */
let server: Server;
let site = '';

/**
 * Joins the bytes before decoding them, so a character split between two chunks stays whole.
 */
const bodyOf = async (request: IncomingMessage) => {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts).toString();
};

beforeAll(async () => {
  server = createServer((request, response) => {
    // The page under test has another origin than the server. Without these headers its requests
    // would fail as "network", and `X-Total` would stay hidden from it.
    const cors = {
      'access-control-allow-origin': '*',
      'access-control-allow-headers': String(request.headers['access-control-request-headers'] ?? '*'),
      'access-control-allow-methods': '*',
      'access-control-expose-headers': 'X-Total',
    };
    // Must come before the paths below: a preflight that hangs or gets a 418 would fail the
    // request before its own answer counts.
    if (request.method === 'OPTIONS') return response.writeHead(204, cors).end();
    if (request.url === '/slow') return undefined;
    if (request.url === '/broken') return request.socket.destroy();
    // Same server and port under another name. `isAtHome` compares the names, so this counts as a
    // foreign host.
    if (request.url === '/away')
      return response
        .writeHead(302, { ...cors, location: `${site.replace('127.0.0.1', 'localhost')}/` })
        .end();
    if (request.url === '/page')
      return response.writeHead(200, { ...cors, 'content-type': 'text/html' }).end('<p>1');
    // "[size]" begins a line but is no JSON, so the reader must go on to "{". The inner "[" begins
    // a line too, and would yield only [[]] if taken first.
    if (request.url === '/notice')
      return response
        .writeHead(200, cors)
        .end('<br />\n<b>Warning</b>: [8] Array\n[size] in <b>/a.php</b><br />\n{"a":[\n[]]}\n');
    void bodyOf(request).then(body => {
      const { method, headers } = request;
      const status = request.url === '/teapot' ? 418 : 200;
      response.writeHead(status, { ...cors, 'X-Total': '7' }).end(JSON.stringify({ method, headers, body }));
    });
    return undefined;
  });
  // Port 0 lets the system pick a free one, so the address is known only once the server listens.
  await new Promise<void>(done => server.listen(0, '127.0.0.1', done));
  site = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  // `close` alone would wait for connections that are still open.
  server.closeAllConnections();
  server.close();
});

type Echo = { method: string; headers: Record<string, string>; body: string };
const send = async (path: string, request: Partial<HttpRequest> = {}) =>
  http.send({ method: 'get', url: site + path, ...request });
const echo = async (request: Partial<HttpRequest>) => (await send('/', request)).data as Echo;

test('sends objects as JSON, texts as they are, and what a page may set of the headers', async () => {
  // An object gets its JSON type without asking, even with "delete". `sendable` renames the cookie
  // and drops the app's user agent.
  const sent = await echo({
    method: 'delete',
    body: { id: 4 },
    headers: { accessToken: 't', Cookie: 'a=1', 'User-Agent': 'app', Connection: 'close' },
  });
  expect(sent).toMatchObject({
    method: 'DELETE',
    body: '{"id":4}',
    headers: { 'content-type': 'application/json', accesstoken: 't', 'fxapp-cookie': 'a=1' },
  });
  expect(sent.headers['user-agent']).not.toBe('app');
  const form = await echo({
    method: 'post',
    body: 'a=1',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  });
  expect(form).toMatchObject({
    body: 'a=1',
    headers: { 'content-type': expect.stringMatching(/^application\/x-www-form-urlencoded/) },
  });
});

test('sends forms in their order, with repeated names, empty values and files', async () => {
  // Stands in for reading the file's address. The form itself still goes out by XMLHttpRequest,
  // since `send` chooses its way by `Response`, not by `fetch`.
  window.fetch = (async () => ({
    blob: async () => new Blob(['tea'], { type: 'text/plain' }),
  })) as unknown as typeof fetch;
  const { headers, body } = await echo({
    method: 'post',
    headers: { 'content-type': 'multipart/form-data' }, // without its boundary nobody could read the form
    body: {
      form: [
        { name: 'ids[]', value: '1' },
        { name: 'ids[]', value: '2' },
        { name: 'note', value: '' },
        { name: 'file', file: { uri: 'blob:x', name: 'tea.txt', type: 'text/plain' } },
      ],
    },
  });
  expect(headers['content-type']).toMatch(/boundary=/);
  // The space before "name" keeps `filename="tea.txt"` from matching.
  expect(body.match(/ name="[^"]+"/g)?.join('')).toBe(' name="ids[]" name="ids[]" name="note" name="file"');
  expect(body).toContain('filename="tea.txt"');
});

test('gives the status, lower-case headers, and the body as record or text', async () => {
  expect(await send('/')).toMatchObject({ status: 200, headers: { 'x-total': '7' } });
  expect((await send('/page')).data).toBe('<p>1');
  expect((await send('/notice')).data).toEqual({ a: [[]] });
});

test('another host’s answer isn’t taken for the site’s', async () => {
  const headers = { accessToken: 'secret' };
  // The same redirect succeeds in the next two calls, so it is the token together with the missing
  // `mayLeave` that makes `accept` refuse here.
  await expect(send('/away', { headers })).rejects.toMatchObject({ code: 'network' });
  await expect(send('/away', { headers, mayLeave: true })).resolves.toMatchObject({ status: 200 });
  await expect(send('/away')).resolves.toMatchObject({ status: 200 });
});

test('tells failures apart', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined); // jsdom reports lost connections itself
  const failure = (path: string, request?: Partial<HttpRequest>) =>
    send(path, request).catch((error: HttpError) => error) as Promise<HttpError>;
  const refused = await failure('/teapot');
  expect(refused).toMatchObject({ code: 'status', response: { status: 418, headers: { 'x-total': '7' } } });

  const during = new AbortController();
  setTimeout(() => during.abort(), 20);
  const before = new AbortController();
  before.abort();
  // The timeout also ends by an abort; `withLimit` renames it because its own timer fired. The
  // signal aborted beforehand stops the request before it is opened, and the line break makes
  // `setRequestHeader` throw, which becomes "network".
  const codes = await Promise.all([
    failure('/slow', { timeout: 50 }),
    failure('/slow', { signal: during.signal }),
    failure('/', { signal: before.signal }),
    failure('/broken'),
    failure('/', { headers: { accessToken: 'two\nlines' } }),
  ]);
  expect(codes.map(({ code, response }) => [code, response])).toEqual([
    ['timeout', undefined],
    ['canceled', undefined],
    ['canceled', undefined],
    ['network', undefined],
    ['network', undefined],
  ]);
});

const withFile = { form: [{ name: 'file', file: { uri: 'file:///tea.txt', name: 'tea.txt' } }] };

// Columns: body, ms of silence allowed, and bytes of 100 reported. At 50 the progress is watched,
// so a minute is enough; at 100 the limit grows to ten minutes, as the answer is still to come.
test.each<[string, HttpRequest['body'], number, loaded?: number]>([
  ['a form', { form: [{ name: 'note', value: 'Tea' }] }, 60_000],
  ['a record that has a field of that name', { form: null }, 60_000],
  ['a file', withFile, 600_000],
  ['half a film', withFile, 60_000, 50],
  ['the last byte of a film', withFile, 600_000, 100],
])('silence after %s comes to an end', async (_what, body, patience, loaded = 0) => {
  jest.useFakeTimers();
  const send = withLimit(
    ({ signal, onUpload }) =>
      new Promise((_resolve, reject) => {
        signal?.addEventListener('abort', () => reject(new Error('Stopped')));
        // Reports at once, so the renewed wait also starts at 0 on the fake clock.
        if (loaded) onUpload?.({ loaded, total: 100 });
      }),
    { uploadsTell: true },
  );
  const ended = jest.fn();
  send({ method: 'post', url: '/', body, onUpload: loaded ? jest.fn() : undefined }).catch(ended);
  // One ms short of the limit nothing may have ended; the next one must end it. The async variant
  // lets the rejection reach `ended` in between.
  await jest.advanceTimersByTimeAsync(patience - 1);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(ended).toHaveBeenCalledWith(expect.objectContaining({ code: 'timeout' }));
  jest.useRealTimers();
});
