import { type ReactNode, useSyncExternalStore } from 'react';

import { createEmitter } from '@/platform/emitter';

let isWaiting = false;
const changes = createEmitter<[]>();

/** Until the returned function is called, the app's first frame is being drawn. */
export function beginFirstFrame(): () => void {
  isWaiting = true;
  return () => {
    isWaiting = false;
    changes.emit();
  };
}

const isOver = () => !isWaiting;

/**
 * At the start what members came for shows first, and the controls around it a frame later. For parts of a fixed height:
 * nothing may move when they come.
 */
export const AfterFirstFrame = ({ children, before }: { children: ReactNode; before?: ReactNode }) =>
  useSyncExternalStore(changes.add, isOver) ? children : before;
