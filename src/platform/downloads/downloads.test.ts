import { files } from '../files';
import type { HeaderRecord } from '../types';
import { type Answer, startDownload, type Wire } from './run';
import type { DownloadRequest } from './types';

/** A web of addresses in memory: what each answers, by the range that was asked for. */
type Page = (headers: HeaderRecord) => { status: number; headers?: Record<string, string>; body?: string };

const site = 'https://site.example/file';
const path = '/app/files/course/a.txt';
const partial = `${path}.download`;
const write = (file: string, text: string) => files.writeBase64(file, btoa(text));
const readIf = async (file: string) => ((await files.exists(file)) ? files.readText(file) : undefined);

let asked: { url: string; headers: HeaderRecord }[];

function webOf(pages: Record<string, Page>): Wire {
  return ({ url, headers, file, append, onProgress }) => {
    asked.push({ url, headers });
    const run = async (): Promise<Answer> => {
      const { status, headers: own = {}, body = '' } = pages[url]!(headers);
      await write(file, (append ? await files.readText(file) : '') + body);
      onProgress(body.length, body.length);
      return { status, headers: own };
    };
    return { done: run(), cancel() {} };
  };
}

/** A file that a server gives whole or in parts. */
const file =
  (text: string): Page =>
  ({ Range }) => {
    const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(Range ?? '') ?? [];
    if (from === undefined) return { status: 200, body: text };
    if (Number(from) >= text.length) return { status: 416, body: 'no such part' };
    return {
      status: 206,
      headers: { 'content-range': `bytes ${from}-${to || text.length - 1}/${text.length}` },
      body: text.slice(Number(from), to ? Number(to) + 1 : undefined),
    };
  };

const start = (pages: Record<string, Page>, request: Partial<DownloadRequest> = {}) =>
  startDownload({ url: site, path, ...request }, files, webOf(pages));

beforeEach(async () => {
  asked = [];
  await files.remove('/app/files');
});

test('a finished file lies under its own name, a failed one leaves nothing', async () => {
  await expect(start({ [site]: file('hello') }).done).resolves.toMatchObject({ status: 200, path });
  expect(await readIf(path)).toBe('hello');
  expect(await files.exists(partial)).toBe(false);

  await files.remove(path);
  const refused = start({ [site]: () => ({ status: 403, body: '<h1>Forbidden</h1>' }) });
  await expect(refused.done).rejects.toMatchObject({ code: 'status' });
  expect(await files.list('/app/files')).toEqual([]);
});

test('a page in place of a song is no song, and costs nothing of what had come before', async () => {
  const url = 'https://site.example/bells.mp3?v=2';
  const type = { 'content-type': 'text/html; charset=utf-8' };
  const pages = { [url]: () => ({ status: 200, headers: type, body: '<h1>Sign in to the ferry</h1>' }) };
  await expect(start(pages, { url }).done).rejects.toMatchObject({ code: 'status' });
  expect(await files.list('/app/files')).toEqual([]);
  await write(partial, 'ding');
  await expect(start(pages, { url, resume: true }).done).rejects.toMatchObject({ code: 'status' });
  expect(await readIf(partial)).toBe('ding');
});

test.each([
  ['a local file', 'file:///etc/passwd', path],
  ['a script', 'javascript:alert(1)', path],
  ['a way out of the folder', site, '/app/files/../secrets'],
  ['no name', site, '/app/files/'],
  ['a dot as name', site, '/app/files/.'],
  ['a path without a root', site, 'a.txt'],
])('refuses %s', async (_, url, to) => {
  await expect(start({}, { url, path: to }).done).rejects.toMatchObject({ code: 'refused' });
  expect(asked).toEqual([]);
});

test('asks for the headers of each address on the way, so that a token stays at home', async () => {
  const moved = { status: 302, headers: { location: 'https://storage.example/x' }, body: 'moved' };
  await start(
    {
      [site]: () => ({ status: 301, headers: { location: '/new/file' } }),
      'https://site.example/new/file': () => moved,
      'https://storage.example/x': file('far away'),
    },
    {
      headers: (url): HeaderRecord =>
        url.startsWith('https://site.example/') ? { accessToken: 'secret' } : {},
    },
  ).done;
  expect(asked.map(({ url, headers }) => [url, headers.accessToken])).toEqual([
    [site, 'secret'],
    ['https://site.example/new/file', 'secret'],
    ['https://storage.example/x', undefined],
  ]);
  expect(await readIf(path)).toBe('far away');
});

test('the background is sent to the last address only, with its headers, and needs to tell nothing but the status', async () => {
  const pages = {
    [site]: (): ReturnType<Page> => ({ status: 302, headers: { location: 'https://storage.example/x' } }),
    'https://storage.example/x': file('from the background'),
  };
  const inBackground: { url: string; token?: string }[] = [];
  const backgroundWire: Wire = request => {
    inBackground.push({ url: request.url, token: request.headers.accessToken });
    const { done, cancel } = webOf(pages)(request);
    return { done: done.then(({ status }) => ({ status, headers: {} })), cancel };
  };
  const headers = (url: string): HeaderRecord => (url === site ? { accessToken: 'secret' } : {});
  const request = { url: site, path, headers, background: true };
  await startDownload(request, files, webOf(pages), backgroundWire).done;
  expect(inBackground).toEqual([{ url: 'https://storage.example/x', token: undefined }]);
  expect(await readIf(path)).toBe('from the background');

  const whole = { [site]: () => ({ status: 200, body: 'whole at once' }) };
  await startDownload(request, files, webOf(whole), backgroundWire).done;
  expect(inBackground).toHaveLength(1);
  expect(await readIf(path)).toBe('whole at once');
});

test('gives up on redirects that lead in a circle or away from the web', async () => {
  const circle = start({ [site]: () => ({ status: 302, headers: { location: site } }) });
  await expect(circle.done).rejects.toMatchObject({ code: 'too_many_redirects' });
  const away = start({ [site]: () => ({ status: 302, headers: { location: 'file:///etc/passwd' } }) });
  await expect(away.done).rejects.toMatchObject({ code: 'refused' });
});

test.each<[string, Page, string | undefined, string | undefined]>([
  ['adds the part that is missing', file('half and half'), 'half an', 'half and half'],
  [
    'takes a whole file in place of the part',
    () => ({ status: 200, body: '{"new":1}' }),
    '{"ne',
    '{"new":1}',
  ],
  ['starts anew when there is nothing to add', file('short'), 'longer than that', 'short'],
  [
    'starts anew when another part comes than was asked for',
    ({ Range }) =>
      Range
        ? { status: 206, headers: { 'content-range': 'bytes 0-1/4' }, body: 'wh' }
        : { status: 200, body: 'whole' },
    'wh',
    'whole',
  ],
  ['keeps the part when the site refuses', () => ({ status: 503, body: 'busy' }), 'half', 'half'],
  ['leaves nothing of a first refusal', () => ({ status: 503, body: 'busy' }), undefined, undefined],
  [
    'leaves nothing of a redirect to a host that doesn’t answer',
    () => ({ status: 302, headers: { location: 'https://gone.example/' }, body: 'moved' }),
    undefined,
    undefined,
  ],
])('resuming %s', async (_, page, before, after) => {
  if (before !== undefined) await write(partial, before);
  const result = await start({ [site]: page }, { resume: true }).done.catch(() => undefined);
  if (result) expect(result.path).toBe(partial);
  expect(await readIf(partial)).toBe(after);
  expect(await files.exists(path)).toBe(false);
});

test('a file that the phone couldn’t write whole is none', async () => {
  const cut = start({ [site]: () => ({ status: 200, headers: { 'content-length': '9' }, body: 'half' }) });
  await expect(cut.done).rejects.toMatchObject({ code: 'disk_full' });
  expect(await files.list('/app/files')).toEqual([]);
});

test('a canceled download says so and leaves nothing', async () => {
  const task = start({ [site]: file('hello') });
  task.cancel();
  await expect(task.done).rejects.toMatchObject({ code: 'ECANCELLED500', message: 'canceled' });
  expect(await files.list('/app/files')).toEqual([]);
});

test('reports at most ten times', async () => {
  const reports: number[] = [];
  const wire: Wire = ({ file: to, onProgress }) => {
    for (let received = 1; received <= 1000; received++) onProgress(received, 1000);
    return { done: write(to, 'x').then(() => ({ status: 200, headers: {} })), cancel() {} };
  };
  const request = { url: site, path, onProgress: (received: number) => void reports.push(received) };
  await startDownload(request, files, wire).done;
  expect(reports).toHaveLength(10);
  expect(reports.at(-1)).toBe(1000);
});
