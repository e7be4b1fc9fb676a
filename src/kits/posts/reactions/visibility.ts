import { useSyncExternalStore } from 'react';

// Lists hold still while a member chooses a reaction.
let isVisible = false;
const listeners = new Set<() => void>();

export function setReactionVisibility(next: boolean): void {
  if (next === isVisible) return;
  isVisible = next;
  for (const tell of listeners) tell();
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};
const read = () => isVisible;

export const useReactonsVisible = (): { reactonsState: boolean } => ({
  reactonsState: useSyncExternalStore(subscribe, read, read),
});
