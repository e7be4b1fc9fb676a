import { isGoneError } from '@/common/errors';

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
