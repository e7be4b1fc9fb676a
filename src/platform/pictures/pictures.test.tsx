/*
 * Draws pictures with headers against a fake `fetch` that notes its requests, and follows their
 * blobs until they are freed. The clock is faked too, so the wait before freeing passes at once.
 * Blobs outlive a single test, which is why the drawing tests use different addresses.
 */
import { act, render, screen } from '@testing-library/react';

import { Picture, pictures } from './index';

const headers = { accessToken: 'secret', Referer: 'https://club.example' };
const fetched: [uri: string, headers: unknown][] = [];
let isRefused = false;
const freed: string[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  fetched.length = 0;
  window.fetch = (async (uri: string, init?: RequestInit) => {
    fetched.push([uri, init?.headers]);
    return { ok: !isRefused, status: isRefused ? 403 : 200, blob: async () => new Blob(['x']) };
  }) as typeof fetch;
  // The address carries the number of requests so far, so the first picture fetched in a test
  // becomes "blob:1".
  URL.createObjectURL = () => `blob:${fetched.length}`;
  URL.revokeObjectURL = address => void freed.push(address);
});
afterEach(() => jest.useRealTimers());

const draw = async (uri: string, count = 1, onError?: (reason?: string) => void) => {
  const views = Array.from({ length: count }, (_, at) => (
    <Picture key={at} source={{ uri, headers }} accessibilityLabel={`Picture ${at}`} onError={onError} />
  ));
  const { unmount } = render(<>{views}</>);
  // Lets the pending promises settle, so that the fetched address is drawn before a test looks.
  await act(async () => undefined);
  return unmount;
};

test('fetches what needs headers once, and frees it after the last view has gone', async () => {
  const leave = await draw('/private.png', 2);
  // Two views make one request, and `Referer` is gone because browsers don't let a page set it.
  expect(fetched).toEqual([['/private.png', { accessToken: 'secret' }]]);
  expect(screen.getByRole('img', { name: 'Picture 1' }).getAttribute('src')).toBe('blob:1');

  leave();
  const leaveAgain = await draw('/private.png');
  await act(async () => {
    jest.advanceTimersByTime(60_000);
  });
  // A minute is longer than the 30 seconds a picture is kept, but the second drawing has stopped
  // that timer.
  expect([fetched.length, freed]).toEqual([1, []]);
  leaveAgain();
  await act(async () => {
    jest.advanceTimersByTime(60_000);
  });
  expect(freed).toEqual(['blob:1']);
});

test('tells that a picture was refused, and tries anew when it is drawn again', async () => {
  const reasons: unknown[] = [];
  isRefused = true;
  // The last pair of brackets calls the returned `unmount`, so the failed view is gone before the
  // next one is drawn.
  (await draw('/refused.png', 1, reason => reasons.push(reason)))();
  expect(reasons).toEqual([expect.stringContaining('403')]);
  isRefused = false;
  await draw('/refused.png');
  expect(screen.getByRole('img')).toBeTruthy();
});

test('knows the pictures that the app ships', () => {
  expect(pictures.isShipped({ uri: '/assets/logo.png', width: 10, height: 10 })).toBe(true);
  for (const other of [
    undefined,
    'logo.png',
    { url: '/a.png' },
    { uri: 'https://a.example/a.png', width: 1, height: 1 },
  ])
    expect(pictures.isShipped(other)).toBe(false);
});
