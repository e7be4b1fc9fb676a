import { defer, firstValueFrom, NEVER, retry, throwError, timer } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import { followSession } from '@/api/session';
import { isFinalRefusal } from '@/common/errors';
import type { LiveOptions } from '@/platform/live/types';

/** Travels with each question whether the member may listen to a channel. */
export type AuthParams = Readonly<Record<string, string | number | undefined>>;

const longestPause = 30_000; // ms

/**
 * Asks the site whether the member may listen to a channel. After each loss of the connection all channels ask anew,
 * often on a weak one: only a clear no is one.
 */
export const createAuthorizer =
  (api: AxiosApi, params: AuthParams = {}): LiveOptions['authorizer'] =>
  (channel, socketId) => {
    const isStillOn = followSession();
    // A new try would go out in the name of the next member.
    const ask = defer(() =>
      isStillOn()
        ? api.authorizeLiveChannel({ ...params, socket_id: socketId, channel_name: channel }).promise
        : NEVER,
    );
    const again = (error: unknown, count: number) =>
      isFinalRefusal(error)
        ? throwError(() => error)
        : timer(Math.min(1000 * 2 ** (count - 1), longestPause));
    return firstValueFrom(ask.pipe(retry({ delay: again })));
  };
