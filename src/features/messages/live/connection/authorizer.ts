import { defer, firstValueFrom, retry, throwError, timer } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import type { LiveOptions } from '@/platform/live/types';

/** Travels with each question whether the member may listen to a channel. */
export type AuthParams = Readonly<Record<string, string | number | undefined>>;

const longestPause = 30_000; // ms

/** A lapsed sign-in (401) is being renewed, and a site that stumbles may answer the next time. */
const isRefusal = (error: unknown): boolean => {
  const { data } = Object(error) as { data?: { status?: unknown } };
  const status = Number(data?.status);
  return status >= 400 && status < 500 && status !== 401;
};

/**
 * Asks the site whether the member may listen to a channel. After each loss of the connection all channels ask anew,
 * often on a weak one: only a clear no is one.
 */
export const createAuthorizer =
  (api: AxiosApi, params: AuthParams = {}): LiveOptions['authorizer'] =>
  (channel, socketId) => {
    const ask = defer(
      () => api.authorizeLiveChannel({ ...params, socket_id: socketId, channel_name: channel }).promise,
    );
    const again = (error: unknown, count: number) =>
      isRefusal(error) ? throwError(() => error) : timer(Math.min(1000 * 2 ** (count - 1), longestPause));
    return firstValueFrom(ask.pipe(retry({ delay: again })));
  };
