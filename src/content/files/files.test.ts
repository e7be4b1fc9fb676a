/*
 * Exercises fetching, keeping, finding and removing files together, with the real modules over a
 * fake download and the test platform. The fake writes each address into the file it was asked
 * for, so a file's text shows which download filled it. Requests recorded by the mock then tell
 * how often something was fetched, and to which path.
 */
import { waitFor } from '@testing-library/react';

import { endSession } from '@/api/session';
import { t } from '@/config/languages/i18n';
import type { DownloadRequest } from '@/platform/downloads/types';
import { files } from '@/platform/files';
import { platformTest } from '@/platform/testing/observe';
import type { AppStore } from '@/store/configureStore';
import { setGlobalStore } from '@/store/rebuild';

import { fileHeaders } from './fileHeaders';
import { fetchFile, findFile, removeOpenedFiles } from './keptFiles';
import { previewDocument } from './previewDocument';
import { keepFile, nameFromHeaders } from './shareToFiles';

/**
 * The "mock" prefix matters: Jest lifts jest.mock above the imports and lets its factory refer
 * only to outer variables named that way.
 */
const mockFetched = jest.fn<Promise<unknown>, [DownloadRequest]>();
const mockCanceled = jest.fn();
jest.mock('@/platform/downloads', () => ({
  downloads: {
    start: (request: DownloadRequest) => ({ done: mockFetched(request), cancel: mockCanceled }),
  },
}));

// Both the platform's record and the download's behaviour start afresh, since one test below
// replaces the implementation with a download that hangs.
beforeEach(() => {
  platformTest.reset();
  mockFetched.mockReset().mockImplementation(async ({ url, path }) => {
    await files.writeBase64(path, btoa(url));
    return { headers: {} };
  });
});

test.each([
  ['the site’s name', 'attachment; filename="Minutes, May.pdf"', 'text/html', 'Minutes, May.pdf'],
  ['a name with an apostrophe', "attachment; filename=O'Brien.pdf", 'text/html', "O'Brien.pdf"],
  ['no name that tells a kind', "attachment; filename*=UTF-8''report.pdf", 'application/pdf', 'report.pdf'],
  ['a kind with more behind it', '', 'application/pdf; charset=utf-8', 'report.pdf'],
  ['bare data', '', 'application/octet-stream', 'report'],
  ['a script’s file', 'attachment; filename="Report.pdf"', 'application/pdf', 'Report.pdf', 'download.php'],
])('the answer names a file: %s', (_, disposition, type, name, asked = 'report') => {
  const headers = { 'content-disposition': disposition, 'Content-Type': type };
  expect(nameFromHeaders(asked, headers)).toBe(name);
});

test('a file of another site is asked for without the member’s token', () => {
  // The site's address is read when fileHeaders is called, not when a header is asked for, so the
  // store may be gone again before the checks run.
  setGlobalStore({ getState: () => ({ config: { server_url: 'https://site.example' } }) } as AppStore);
  const headersOf = fileHeaders('secret');
  setGlobalStore(null);
  expect(headersOf('https://site.example/a.pdf')).toEqual({ accessToken: 'secret' });
  expect(headersOf('https://files.example/a.pdf')).toEqual({});
});

const fetchedPaths = () => mockFetched.mock.calls.map(([{ path }]) => path);

// The name a.yaml becomes a.txt before the lookup. The second call finds the copy of the first
// address; the third has another address, and takes over a.txt because that copy isn't lasting.
// Three openings thus need two downloads.
test('a file is fetched once; another one of its name takes its place', async () => {
  const opened: string[] = [];
  platformTest.answer('sharing', 'open', async path => {
    opened.push(await files.readText(path));
  });
  const [first, second] = ['https://site.example/1', 'https://site.example/2'];
  for (const url of [first, first, second])
    await previewDocument({ url, localName: 'a.yaml', token: null, t });
  expect(opened).toEqual([first, first, second]);
  expect(fetchedPaths()).toEqual([`${files.documents}/a.txt`, `${files.documents}/a.txt`]);
});

test('a download ends with the session: the file opens in front of nobody else', async () => {
  // Resolving is left to the test, so that the answer can come after the session has ended.
  let arrive = (_answer: unknown) => {};
  mockFetched.mockImplementation(() => new Promise(resolve => (arrive = resolve)));
  const url = 'https://site.example/certificate.pdf';
  const told = jest.fn();
  // Not awaited: the download stays pending until the test lets it arrive.
  void previewDocument({
    url,
    localName: 'certificate.pdf',
    token: null,
    t,
    doneCallback: told,
    failCallback: told,
  });
  await waitFor(() => expect(mockFetched).toHaveBeenCalled());
  endSession();
  await waitFor(() => expect(mockCanceled).toHaveBeenCalled());
  arrive({ headers: {} }); // the last of it had come already
  // A timer runs after the promise callbacks already queued, so a callback or an opening set off
  // by the late answer would have shown by now.
  await new Promise(resolve => setTimeout(resolve, 0));
  expect([told.mock.calls, platformTest.calls('sharing', 'open')]).toEqual([[], []]);
});

test('what the member keeps stays beside others of its name, and is replaced by itself alone', async () => {
  const keep = (url: string, isForced = false) => keepFile(url, null, 'b.pdf', { isForced });
  const [first, second] = ['https://site.example/b', 'https://site.example/c'];
  // The second address finds b.pdf taken by a lasting file and gets "b (1).pdf". The third call
  // finds its copy and fetches nothing. The forced one fetches again but lands on its own earlier
  // path, not on "b (2).pdf".
  const paths = [await keep(first), await keep(second), await keep(first), await keep(second, true)];
  const kept = ['b.pdf', 'b (1).pdf'].map(name => `${files.publicDownloads}/${name}`);
  expect(paths).toEqual([kept[0], kept[1], kept[0], kept[1]]);
  expect(fetchedPaths()).toEqual([kept[0], kept[1], kept[1]]);
  expect(platformTest.calls('files', 'announce').map(({ args }) => args[0])).toEqual(fetchedPaths());
});

test('a sign-out removes what was opened for a look, and nothing else', async () => {
  const url = (name: string) => `https://site.example/${name}`;
  await previewDocument({ url: url('look.pdf'), localName: 'look.pdf', token: null, t });
  // Only isLasting sets this file apart from the one before it; both lie in the app's own folder.
  await fetchFile({ url: url('lesson.pdf'), name: 'lesson.pdf', isLasting: true });
  await keepFile(url('own.pdf'), null, 'own.pdf');
  const left = (folder: string | null) => files.list(folder ?? '');
  expect(await left(files.documents)).toContain('look.pdf');
  await removeOpenedFiles();
  expect(await left(files.documents)).toEqual(['lesson.pdf']);
  expect(await left(files.publicDownloads)).toContain('own.pdf');
});

test('copies are found again when the phone has moved the app’s folder, by their own member only', async () => {
  const url = 'https://site.example/My%20Card.pdf';
  await fetchFile({ url, name: 'My Card.pdf', member: 3 });
  // The note holds "My Card.pdf" without its folder, so it is joined to whichever folder the
  // platform names now. The address matches as well, because the scheme is dropped and %20 decoded
  // on both sides.
  platformTest.answer('files', 'documents', '/moved');
  await files.writeBase64('/moved/My Card.pdf', 'AAAA');
  expect(await findFile('http://site.example/My Card.pdf', { member: 3 })).toBe('/moved/My Card.pdf');
  expect(await findFile(url, { member: 4 })).toBeUndefined();
});
