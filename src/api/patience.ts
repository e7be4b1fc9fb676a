import { isFinalRefusal } from '@/common/errors';
import { network } from '@/platform/network';

import { ofThisSession } from './session';

const firstPause = 5000; // ms before another try where the phone tells of no change
const longestPause = 60_000;

/** What the member sees of a list: its top, or rows further on, which have to stay. */
type Place = 'top' | 'further on';

export const mostAtOnce = 5; // pages of a list

let patientAt: Place | undefined;

/**
 * For what a screen asks by itself, as when the app is taken up again. The member has all before them and hears nothing of
 * a failure: what is read waits until the site can be reached. That goes for all that sets out before `ask` returns.
 */
export function patiently<T>(ask: () => T, place: Place = 'top'): T {
  const before = patientAt;
  patientAt = place;
  try {
    return ask();
  } finally {
    patientAt = before;
  }
}

export const isAskedPatiently = () => patientAt !== undefined;
export const hasReadOn = () => patientAt === 'further on';

/** Until the connection is back, but not for ever: it may be the site that was away. */
const nextChance = (longest: number) =>
  new Promise<void>(resolve => {
    let wasOffline = false;
    const end = () => {
      clearTimeout(timer);
      forget();
      resolve();
    };
    const timer = setTimeout(end, longest);
    const forget = network.subscribe(({ connected }) => {
      if (!connected) wasOffline = true;
      else if (wasOffline) end();
    });
  });

export async function untilAnswered<T>(send: () => Promise<T>, signal: AbortSignal): Promise<T> {
  let pause = firstPause;
  while (!signal.aborted) {
    try {
      return await send();
    } catch (error) {
      if (isFinalRefusal(error)) throw error;
    }
    await ofThisSession(nextChance(pause));
    pause = Math.min(2 * pause, longestPause);
  }
  throw new Error('Nobody waits for the answer any more');
}
