import { useSyncExternalStore } from 'react';

const waiting = new Set<symbol>();
const listeners = new Set<() => void>();

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

function tell() {
  for (const listener of listeners) listener();
}

/** A link was pressed whose goal isn't known yet; the result ends the wait. */
export function linkPressed() {
  const wait = Symbol('link');
  waiting.add(wait);
  tell();
  return () => {
    if (waiting.delete(wait)) tell();
  };
}

const isAnyWaiting = () => waiting.size > 0;

/** Whether any screen's reader waits for a link to open. */
export const useIsLinkWaiting = () => useSyncExternalStore(subscribe, isAnyWaiting, isAnyWaiting);
