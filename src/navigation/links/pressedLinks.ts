import { useSyncExternalStore } from 'react';

import { createEmitter } from '@/platform/emitter';

const waiting = new Set<symbol>();
const changes = createEmitter<[]>();

/** A link was pressed whose goal isn't known yet; the result ends the wait. */
export function linkPressed() {
  const wait = Symbol('link');
  waiting.add(wait);
  changes.emit();
  return () => {
    if (waiting.delete(wait)) changes.emit();
  };
}

const isAnyWaiting = () => waiting.size > 0;

/** Whether any screen's reader waits for a link to open. */
export const useIsLinkWaiting = () => useSyncExternalStore(changes.add, isAnyWaiting, isAnyWaiting);
