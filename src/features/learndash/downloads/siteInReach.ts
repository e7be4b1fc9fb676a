import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/platform/emitter';

/**
 * Phones call themselves online on a ship, in a tunnel and in a café's network, too. Not in reach: the site was silent
 * when it was asked last, and the phone's copy of a course stood in for it.
 */
let inReach = true;
const changes = createEmitter<[]>();

export function noteSite(isInReach: boolean): void {
  if (isInReach === inReach) return;
  inReach = isInReach;
  changes.emit();
}

export const isSiteInReach = (): boolean => inReach;
export const useSiteInReach = (): boolean => useSyncExternalStore(changes.add, isSiteInReach, isSiteInReach);
