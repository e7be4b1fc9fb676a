import { t } from '@/config/languages/i18n';
import type { DownloadRequest } from '@/platform/downloads/types';
import { files } from '@/platform/files';
import { platformTest } from '@/platform/testing/observe';

import { previewDocument } from './previewDocument';
import { nameFromHeaders } from './shareToFiles';

const mockFetched = jest.fn<Promise<unknown>, [DownloadRequest]>();
jest.mock('@/platform/downloads', () => ({
  downloads: { start: (request: DownloadRequest) => ({ done: mockFetched(request) }) },
}));

test.each([
  ['the site’s name', 'attachment; filename="Minutes, May.pdf"', 'text/html', 'Minutes, May.pdf'],
  ['a name with an apostrophe', "attachment; filename=O'Brien.pdf", 'text/html', "O'Brien.pdf"],
  ['no name that tells a kind', "attachment; filename*=UTF-8''report.pdf", 'application/pdf', 'report.pdf'],
  ['a kind with more behind it', '', 'application/pdf; charset=utf-8', 'report.pdf'],
  ['bare data', '', 'application/octet-stream', 'report'],
])('a file without an ending gets one: %s', (_, disposition, type, name) => {
  const headers = { 'content-disposition': disposition, 'Content-Type': type };
  expect(nameFromHeaders('report', headers)).toBe(name);
});

test('a file is fetched once; another one of its name takes its place', async () => {
  const opened: string[] = [];
  platformTest.answer('sharing', 'open', async path => {
    opened.push(await files.readText(path));
  });
  mockFetched.mockImplementation(({ url, path }) => files.writeBase64(path, btoa(url)));
  const [first, second] = ['https://site.example/1', 'https://site.example/2'];
  for (const url of [first, first, second])
    await previewDocument({ url, localName: 'a.yaml', token: null, t });
  expect(opened).toEqual([first, first, second]);
  expect(mockFetched.mock.calls.map(([{ url, path }]) => [url, path])).toEqual([
    [first, `${files.documents}/a.txt`],
    [second, `${files.documents}/a.txt`],
  ]);
});
