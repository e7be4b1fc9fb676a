import type { Sharing } from '../sharing/types';
import { observe, onRaised, platformTest } from './observe';

const copied: string[] = [];
const sharing = observe(
  'sharing',
  {
    link: async () => {},
    file: async () => {},
    open: async () => {},
    saveToPhotos: async () => {},
    copy: text => void copied.push(text),
  } satisfies Sharing,
  { link: true, file: true, open: true, saveToPhotos: true },
);

beforeEach(() => platformTest.reset());

test('writes calls down without secrets and does the real work', () => {
  sharing.copy('hello');
  void sharing.link({ title: 'x', url: 'https://a.example/?access_token=abc&b=1' });
  expect(copied).toEqual(['hello']);
  expect(platformTest.calls('sharing').map(call => [call.name, ...call.args])).toEqual([
    ['copy', 'hello'],
    ['link', { title: 'x', url: 'https://a.example/?access_token=***&b=1' }],
  ]);
});

test('gives the answer or failure that was set, by promise where the service promises', async () => {
  platformTest.fail('sharing', 'open', 'no_app', 'No app');
  await expect(sharing.open('/a.pdf')).rejects.toMatchObject({ code: 'no_app', message: 'No app' });
  platformTest.answer('sharing', 'open', undefined);
  await expect(sharing.open('/a.pdf')).resolves.toBeUndefined();
});

test('raised events reach those who listen, until they stop', () => {
  const heard: string[] = [];
  const stop = onRaised('url', url => heard.push(url));
  platformTest.raise('url', 'app://one');
  stop();
  platformTest.raise('url', 'app://two');
  expect(heard).toEqual(['app://one']);
});
