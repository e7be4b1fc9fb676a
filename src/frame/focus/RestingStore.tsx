import { type ReactNode, useLayoutEffect, useState } from 'react';
import { Provider, useStore } from 'react-redux';
import type { Store } from 'redux';

/** The same store, whose listeners may sleep. Awake again, they hear once of all that they have missed. */
function createRestingStore(store: Store) {
  const missed = new Set<() => void>();
  let isAwake = true;
  return {
    store: {
      ...store,
      subscribe(listener: () => void) {
        const stop = store.subscribe(() => {
          if (isAwake) listener();
          else missed.add(listener);
        });
        return () => {
          missed.delete(listener);
          stop();
        };
      },
    },
    setAwake(value: boolean) {
      isAwake = value;
      if (!isAwake) return;
      const late = [...missed];
      missed.clear();
      for (const listener of late) listener();
    },
  };
}

/** Spares the screens behind the visible one the work of every change in the store. */
export function RestingStore({ isAwake, children }: { isAwake: boolean; children: ReactNode }) {
  const outer = useStore();
  const [{ store, setAwake }] = useState(() => createRestingStore(outer));
  useLayoutEffect(() => setAwake(isAwake), [setAwake, isAwake]);
  return <Provider store={store}>{children}</Provider>;
}
