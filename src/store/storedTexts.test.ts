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
