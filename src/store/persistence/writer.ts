import { lifecycle } from '@/platform/lifecycle';

import type { AppStore } from '../configureStore';
import { type PersistConfig, sliceStorageKey } from './config';

export interface Persistor {
  /** Stops writing; what is due stays unwritten. */
  pause(): void;
  /** Writes at once what has changed. */
  flush(): void;
}

type State = Readonly<Record<string, unknown>>;

const calm = 1000; // ms without a change before anything is written
const patience = 10_000; // ms that a change waits at the most

/**
 * Keeps the chosen slices. A slice is converted and written only when its state is another object than the
 * one written last, and in a calm moment: not between two keys that a member types.
 */
export function createWriter(store: AppStore, config: PersistConfig, written: State): Persistor {
  const last = new Map<string, unknown>(config.whitelist.map(slice => [slice, written[slice]]));
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waitingSince = 0;
  let isPaused = false;

  const stateOf = () => store.getState() as unknown as State;
  const isChanged = (state: State) => config.whitelist.some(slice => state[slice] !== last.get(slice));

  const flush = () => {
    clearTimeout(timer);
    timer = undefined;
    waitingSince = 0;
    if (isPaused) return;
    const state = stateOf();
    for (const slice of config.whitelist) {
      if (!(slice in state) || state[slice] === last.get(slice)) continue;
      last.set(slice, state[slice]);
      // A full disk costs what it can't hold; the next change tries again.
      void config.storage
        .setItem(sliceStorageKey(config, slice), config.write(slice, state[slice]))
        .catch(() => last.delete(slice));
    }
  };

  let wasSignedIn = store.getState().auth?.isLoggedIn;
  const stopStore = store.subscribe(() => {
    const state = stateOf();
    if (!isChanged(state)) return;
    const isSignedIn = store.getState().auth?.isLoggedIn;
    const hasSignedOut = wasSignedIn && !isSignedIn;
    wasSignedIn = isSignedIn;
    waitingSince ||= Date.now();
    clearTimeout(timer);
    const isLate = Date.now() - waitingSince > patience;
    timer = setTimeout(flush, hasSignedOut || isLate ? 0 : calm);
  });
  const stopLifecycle = lifecycle.subscribe(state => {
    if (state !== 'active') flush();
  });

  return {
    pause() {
      isPaused = true;
      clearTimeout(timer);
      stopStore();
      stopLifecycle();
    },
    flush,
  };
}
