/*
 * Runs the update path from announcement to stored configuration against a fake http platform,
 * with real RSA signatures made by a throwaway key pair. Each test queues answers, announces a
 * version as "data version/code version", then looks at the outcome, the number of requests and
 * what storage holds. Storage and the platform are reset after each test, but the module's memory
 * of refused announcements is not.
 */
import { generateKeyPairSync, sign } from 'node:crypto';

import type { HttpRequest, HttpResponse } from '@/platform/http/types';
import { platformTest } from '@/platform/testing/observe';

import { buildConfig } from './build/buildConfig';
import { staticConfig } from './build/staticConfig';
import { getLastPushLive, onNewPushLive } from './remoteUpdates';
import { StorageManager } from './storage';

const { privateKey, publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
// Without a key in the build an announcement is refused before any download.
buildConfig.public_key = publicKey.export({ type: 'spki', format: 'pem' }) as string;

const pushed = (colors: object) => JSON.stringify({ config: { styles: { colors, font: {} } }, note: 1 });
/**
 * Passing another text as the second argument gives a signature that doesn't fit the data.
 */
const signed = (data: string, of = data) => ({
  data,
  sign: sign('sha256', Buffer.from(of), privateKey).toString('base64'),
});

const answerOf = (data: unknown): HttpResponse => ({ status: 200, headers: {}, data, url: '' });

/** Answers one after the other; the last one stays. */
function answer(...answers: unknown[]) {
  platformTest.answer('http', 'send', async () => {
    const next = answers.length > 1 ? answers.shift() : answers[0];
    if (next instanceof Error) throw next;
    return answerOf(next);
  });
}
const tries = () => platformTest.calls('http', 'send').length;
const address = 'https://updates.org/1';

beforeEach(() => jest.useFakeTimers());
afterEach(async () => {
  jest.useRealTimers();
  platformTest.reset();
  await StorageManager.clear();
});

test('a newer configuration for this code is checked and kept', async () => {
  answer(signed(pushed({ primaryColor: '#111111' })));
  expect(await getLastPushLive()).toBeNull();
  expect(await onNewPushLive('9/2.18.0', address)).toBeUndefined();
  // The build number 6 is ignored, so the code fits, but data version 9 is not above the kept 9.
  expect(await onNewPushLive('9/2.18.6', address)).toBe('old version');
  // Data versions compare as numbers: as text, "10" would sort before "9".
  expect(await onNewPushLive('10/2.18.0', address)).toBeUndefined();
  const last = await getLastPushLive();
  expect(last).toMatchObject({ version: '10/2.18.0', data: { note: 1 } });
  expect(last?.data.config.styles).toEqual({
    colors: { ...staticConfig.styles.colors, primaryColor: '#111111' },
    font: staticConfig.styles.font,
  });
});

// Only the first two parts of the code version count, and they must both match. A version without
// a slash has no code part and matches nothing.
test.each(['7/2.19.0', '7/3.18.0', '7', ''])('%p is meant for other code', async version => {
  expect(await onNewPushLive(version, address)).toBe('unsupported version');
  expect(tries()).toBe(0);
});

test('a wrong signature leaves the kept one as it is', async () => {
  answer(signed(pushed({})));
  await onNewPushLive('7/2.18.0', address);
  answer(signed(pushed({ primaryColor: '#bad' }), pushed({})));
  const before = tries();
  // An address of its own matters here: the refusal stays remembered under version and address for
  // the rest of this file.
  const askTwice = () => Promise.allSettled([8, 8].map(news => onNewPushLive(`${news}/2.18.0`, 'wrong')));
  const refused = { reason: { message: 'Push live validation failed' } };
  // The first pair shares one running download; the second pair gets the remembered refusal.
  expect([...(await askTwice()), ...(await askTwice())]).toMatchObject([refused, refused, refused, refused]);
  expect(tries() - before).toBe(1); // though each answer of the site announces it
  expect(await getLastPushLive()).toMatchObject({ version: '7/2.18.0' });
});

test('a readable record counts whatever status it comes with', async () => {
  answer(Object.assign(new Error('404'), { response: answerOf(signed(pushed({}))) }));
  expect(await onNewPushLive('7/2.18.0', address)).toBeUndefined();
  expect(tries()).toBe(1);
});

test('four tries, three seconds apart', async () => {
  // A string is no record, so the HTML page uses up a try just like an error.
  answer(new Error('1'), '<html>', new Error('3'), new Error('4'));
  const outcome = onNewPushLive('7/2.18.0', address).catch((error: Error) => error.message);
  // Tries fall at 0, 3000, 6000 and 9000 ms, so one millisecond before the last there are three.
  await jest.advanceTimersByTimeAsync(8999);
  expect(tries()).toBe(3);
  await jest.advanceTimersByTimeAsync(1);
  expect(await outcome).toBe('4');
  expect(tries()).toBe(4);
  expect(await getLastPushLive()).toBeNull();
});

test('the newest one stays, in whatever order two downloads end', async () => {
  const slow = new Promise(resolve => setTimeout(resolve, 1000));
  platformTest.answer('http', 'send', async ({ url }: HttpRequest) => {
    if (url === 'slow') await slow;
    return answerOf(signed(pushed({})));
  });
  // Nothing is stored yet, so version 7 passes the first check and waits in its download while 8
  // is fetched and kept.
  const older = onNewPushLive('7/2.18.0', 'slow');
  await onNewPushLive('8/2.18.0', address);
  await jest.advanceTimersByTimeAsync(1000);
  // The second check, after the download, finds 8 and drops 7.
  expect(await older).toBe('old version');
  expect(await getLastPushLive()).toMatchObject({ version: '8/2.18.0' });
});
