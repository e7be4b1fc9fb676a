/*
 * Checks with fake timers that a failed question about a channel is repeated after a pause, and
 * that ending the session stops the repeats.
 */
import type { AxiosApi } from '@/api/AxiosApi';
import { endSession } from '@/api/session';

import { createAuthorizer } from './authorizer';

test('a site in trouble is asked again about a channel, but not in the name of the next member', async () => {
  jest.useFakeTimers();
  const authorizeLiveChannel = jest.fn(() => ({ promise: Promise.reject(new Error('Busy')) }));
  void createAuthorizer({ authorizeLiveChannel } as unknown as AxiosApi)('private-maya', '1.1');
  // The first pause is 1000 ms, so 1500 covers one repeat; the next, due at about 3000, finds the
  // session over.
  await jest.advanceTimersByTimeAsync(1500);
  expect(authorizeLiveChannel).toHaveBeenCalledTimes(2);
  endSession();
  await jest.advanceTimersByTimeAsync(60_000);
  expect(authorizeLiveChannel).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
