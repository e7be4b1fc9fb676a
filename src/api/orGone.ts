import { getErrorCode, isGoneError, NO_INTERNET_ERROR_CODE } from '@/common/errors';

import type { Cancelable } from './cancelable';

/**
 * For deletions: what the site has no more needs none. A first try whose answer was lost has done it, or another phone.
 * `gone` stands for the answer; where the app doesn't know the thing itself, the refusal holds.
 */
export const orGone = <R>(request: Cancelable<R>, gone: R | undefined): Cancelable<R> =>
  request.catch((error: unknown) => {
    if (gone !== undefined && isGoneError(error)) return gone;
    throw error;
  });

/**
 * The same where sites refuse in other words what is done already. `look` asks how things stand: it gives what stands for the
 * answer, or nothing, and then the refusal holds.
 */
export const orDone = <R>(request: Cancelable<R>, look: () => Promise<R | undefined>): Cancelable<R> =>
  request.catch(async (refusal: unknown) => {
    const isAnswered = getErrorCode(refusal) !== NO_INTERNET_ERROR_CODE;
    const done = isAnswered ? await look().catch(() => undefined) : undefined;
    if (done === undefined) throw refusal;
    return done;
  });
