/*
 * Checks how long a begun text stays on the phone: through clean-ups, through sign-outs and when
 * room runs out. The first test is one story under a fake clock, so its expectations rest on the
 * steps before them. The second reads through a freshly loaded module, as the next start would.
 */
import { StorageManager } from '@/config/storage';

import type { RootState } from './state';
import { forgetOldTexts, forgetPersonalTexts, storedText } from './storedTexts';

const member = (id: number) =>
  ({ auth: { user: { user_id: id } }, config: { server_url: 'site' } }) as RootState;

test('a text waits for its writer for a month, one between members until the writer’s sign-out', () => {
  jest.useFakeTimers({ now: new Date('2026-05-04T12:00:00Z') });
  const [post, message] = [storedText('posts,site,3,'), storedText('messages,site,3,to 4,7', true)];
  const elsewhere = ['site,3 as 4', 'island,3'].map(who => storedText(`messages,${who},to 7`, true));
  const read = () => [post.read(), message.read()];
  for (const each of [post, message, ...elsewhere]) each.keep('Dear Ben');
  // No valid JSON, which the clean-up on the next line has to get past.
  StorageManager.storage.set('unsent,posts,4', '{"until":17');
  forgetOldTexts();
  expect(read()).toEqual(['Dear Ben', 'Dear Ben']);
  forgetPersonalTexts(member(4));
  expect(read()).toEqual(['Dear Ben', 'Dear Ben']);
  // Goes by the writer alone: `3 as 4` is cut to `3`, and the site isn't compared, so the texts of
  // `island` go too.
  forgetPersonalTexts(member(3));
  expect(elsewhere.map(each => each.read())).toEqual([undefined, undefined]);
  message.keep('Dear Ben'); // its page closes with the session
  expect(read()).toEqual(['Dear Ben', undefined]);
  storedText('messages,site,3,to 4,7', true).keep('Dear Ana');
  expect(message.read()).toBe('Dear Ana');
  // 32 days after the start, when the 30 days of both texts are over.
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
  // Earlier texts that the next start must not bring back once newer ones found no room.
  for (const place of places) storedText(place).keep('For all');
  window.sessionStorage.setItem('platform-room', 'none');
  storedText('short').keep('For me');
  storedText('long').keep(long);
  storedText('long, in short').keep(long, 'For me');
  expect(places.map(place => storedText(place).read())).toEqual(['For me', long, long]);
  expect(places.map(nextStart)).toEqual(['For me', undefined, 'For me']);
  window.sessionStorage.setItem('platform-room', 'some');
});
