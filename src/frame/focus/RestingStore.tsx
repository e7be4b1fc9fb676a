import { createContext, type ReactNode, use, useEffect, useLayoutEffect, useState } from 'react';
import { Provider, useStore } from 'react-redux';
import type { Store, UnknownAction } from 'redux';

import { followSession } from '@/api/session';

/**
 * What a screen does late, after a pause or an answered question, is its member's: once the screen has closed and the
 * session is over, nobody does it any more. Whoever waits for what was dispatched waits on.
 */
function createScreenDispatch({ dispatch }: Store) {
  const isStillOn = followSession();
  let isClosed = false;
  let times = 0; // opened: React may take a screen's effects back and begin them again
  return {
    dispatch<A extends UnknownAction>(action: A): A {
      if (!isClosed || isStillOn()) return dispatch(action);
      return typeof action === 'function' ? (new Promise(() => undefined) as unknown as A) : action;
    },
    open() {
      isClosed = false;
      const time = ++times;
      // What the screen itself tidies up when it closes still counts.
      return () =>
        queueMicrotask(() => {
          isClosed = time === times;
        });
    },
  };
}

/** The same store, whose listeners may sleep. Awake again, they hear once of all that they have missed. */
function createRestingStore(store: Store) {
  const missed = new Set<() => void>();
  let isSeen = true;
  let needs = 0; // of what has to hear of the store behind another screen, too
  const { dispatch, open } = createScreenDispatch(store);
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
      dispatch,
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
    open,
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
  const [{ store, open, setSeen, stayAwake }] = useState(() => createRestingStore(outer));
  useEffect(open, [open]);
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
