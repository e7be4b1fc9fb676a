import type { Cancelable } from '@/api/cancelable';
import { isRefusal } from '@/common/errors';
import type { Id } from '@/common/records';

import { filesIn } from './matching';

const perhapsInUse = new Set<string>();

/** The site was told to show this file, and nobody knows whether it does. */
export const mayBeInUse = (id: Id) => perhapsInUse.has(String(id));

/** Of files that were attached when the app ended: what named them may have gone out. */
export function noteMaybeInUse(ids: readonly Id[]) {
  for (const id of ids) perhapsInUse.add(String(id));
}

/** For requests that name `files`: those of a lost answer have to stay on the site. */
export const naming = <R>(files: unknown, request: Cancelable<R>): Cancelable<R> =>
  request.catch((error: unknown) => {
    if (!isRefusal(error)) noteMaybeInUse(filesIn(files));
    throw error;
  });
