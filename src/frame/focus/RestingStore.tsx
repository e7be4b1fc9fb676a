import { createContext, type ReactNode, use, useLayoutEffect, useState } from 'react';
import { Provider, useStore } from 'react-redux';
import type { Store } from 'redux';

/** The same store, whose listeners may sleep. Awake again, they hear once of all that they have missed. */
function createRestingStore(store: Store) {
  const missed = new Set<() => void>();
  let isSeen = true;
  let needs = 0; // of what has to hear of the store behind another screen, too
  const isAwake = () => isSeen || needs > 0;
  const catchUp = () => {
    if (!isAwake()) return;
    const late = [...missed];
    missed.clear();
    for (const listener of late) listener();
  };
  return {
    store: {
      ...store,
      subscribe(listener: () => void) {
        const stop = store.subscribe(() => {
          if (isAwake()) listener();
          else missed.add(listener);
        });
        return () => {
          missed.delete(listener);
          stop();
        };
      },
    },
    setSeen(value: boolean) {
      isSeen = value;
      catchUp();
    },
    stayAwake() {
      needs += 1;
      catchUp();
      return () => {
        needs -= 1;
      };
    },
  };
}

const StayAwakeContext = createContext<(() => () => void) | undefined>(undefined);

/** Spares the screens behind the visible one the work of every change in the store. */
export function RestingStore({ isAwake, children }: { isAwake: boolean; children: ReactNode }) {
  const outer = useStore();
  const [{ store, setSeen, stayAwake }] = useState(() => createRestingStore(outer));
  useLayoutEffect(() => setSeen(isAwake), [setSeen, isAwake]);
  return (
    <StayAwakeContext value={stayAwake}>
      <Provider store={store}>{children}</Provider>
    </StayAwakeContext>
  );
}

/** For a form that sends: it closes when the site has everything, also while something else lies over it. */
export function useAwakeWhile(isNeeded: boolean): void {
  const stayAwake = use(StayAwakeContext);
  useLayoutEffect(() => (isNeeded ? stayAwake?.() : undefined), [isNeeded, stayAwake]);
}
