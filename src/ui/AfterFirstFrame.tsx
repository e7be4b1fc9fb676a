import { type ReactNode, useSyncExternalStore } from 'react';

let isWaiting = false;
const listeners = new Set<() => void>();

/** Until the returned function is called, the app's first frame is being drawn. */
export function beginFirstFrame(): () => void {
  isWaiting = true;
  return () => {
    isWaiting = false;
    for (const tell of listeners) tell();
  };
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};
const isOver = () => !isWaiting;

/**
 * At the start what members came for shows first, and the controls around it a frame later. For parts of a fixed height:
 * nothing may move when they come.
 */
export const AfterFirstFrame = ({ children, before }: { children: ReactNode; before?: ReactNode }) =>
  useSyncExternalStore(subscribe, isOver) ? children : before;
