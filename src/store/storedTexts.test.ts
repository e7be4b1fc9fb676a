import { StorageManager } from '@/config/storage';

import { forgetOldTexts, forgetPersonalTexts, storedText } from './storedTexts';

test('a text waits for its writer for a month, one between members until the sign-out', () => {
  jest.useFakeTimers({ now: new Date('2026-05-04T12:00:00Z') });
  const [post, message] = [storedText('posts,3'), storedText('messages,3', true)];
  const read = () => [post.read(), message.read()];
  for (const each of [post, message]) each.keep('Dear Ben');
  StorageManager.storage.set('unsent,posts,4', '{"until":17');
  forgetOldTexts();
  expect(read()).toEqual(['Dear Ben', 'Dear Ben']);
  forgetPersonalTexts();
  message.keep('Dear Ben'); // its page closes with the session
  expect(read()).toEqual(['Dear Ben', undefined]);
  storedText('messages,3', true).keep('Dear Ana');
  expect(message.read()).toBe('Dear Ana');
  jest.setSystemTime(new Date('2026-06-05T12:00:00Z'));
  forgetOldTexts();
  jest.setSystemTime(new Date('2026-05-05T12:00:00Z')); // gone, not hidden
  expect(read()).toEqual([undefined, undefined]);
  jest.useRealTimers();
});

test('on a full phone the next start has the newest of a text, or what was said of it in short, or nothing', () => {
  window.sessionStorage.setItem('platform-room', 'some');
  const nextStart = (key: string) => {
    let read: unknown;
    jest.isolateModules(() => {
      const again = require('./storedTexts') as { storedText: typeof storedText };
      read = again.storedText(key).read();
    });
    return read;
  };
  const long = 'For my eyes only. '.repeat(200);
  const places = ['short', 'long', 'long, in short'] as const;
  for (const place of places) storedText(place).keep('For all');
  window.sessionStorage.setItem('platform-room', 'none');
  storedText('short').keep('For me');
  storedText('long').keep(long);
  storedText('long, in short').keep(long, 'For me');
  expect(places.map(place => storedText(place).read())).toEqual(['For me', long, long]);
  expect(places.map(nextStart)).toEqual(['For me', undefined, 'For me']);
  window.sessionStorage.setItem('platform-room', 'some');
});
