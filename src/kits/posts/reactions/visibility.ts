/*
 * Keeps one flag outside React, so that plain functions can set it and components follow it
 * through a hook.
 */
import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/platform/emitter';

// Lists hold still while a member chooses a reaction.
let isVisible = false;
const changes = createEmitter<[]>();

export function setReactionVisibility(next: boolean): void {
  // Setting the same value again tells nobody, so no list draws anew.
  if (next === isVisible) return;
  isVisible = next;
  changes.emit();
}

const read = () => isVisible;

export const useReactonsVisible = (): { reactonsState: boolean } => ({
  reactonsState: useSyncExternalStore(changes.add, read, read),
});
