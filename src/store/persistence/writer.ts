import { lifecycle } from '@/platform/lifecycle';

import type { AppStore } from '../configureStore';
import { type PersistConfig, sliceStorageKey, toText } from './config';
import { changedParts } from './parts';

export interface Persistor {
  /** Stops writing; what is due stays unwritten. */
  pause(): void;
}

type State = Readonly<Record<string, unknown>>;

const calm = 1000; // ms without a change before anything is written
const patience = 10_000; // ms that a change waits at the most

/**
 * Keeps the chosen slices. A slice is converted and written only when its state is another object than the
 * one written last, and in a calm moment: not between two keys that a member types. `stored` names the
 * slices whose stored form is that of now.
 */
export function createWriter(store: AppStore, config: PersistConfig, stored: readonly string[]): Persistor {
  const stateOf = () => store.getState() as unknown as State;
  const written = new Map(stored.map(slice => [slice, stateOf()[slice]]));
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waitingSince: number | undefined;

  function changes(): string[] {
    const state = stateOf();
    return config.whitelist.filter(slice => slice in state && state[slice] !== written.get(slice));
  }

  /** By name: the slice that it belongs to, and its state. */
  const due = new Map<string, [slice: string, state: unknown]>();

  function collect() {
    const state = stateOf();
    for (const slice of changes()) {
      for (const [name, part] of changedParts(slice, written.get(slice), state[slice]))
        due.set(name, [slice, part]);
      written.set(slice, state[slice]);
    }
  }

  async function write(name: string, slice: string, state: unknown) {
    due.delete(name);
    const key = sliceStorageKey(config, name);
    try {
      if (state === undefined) await config.storage.removeItem(key);
      else await config.storage.setItem(key, toText(config, slice, state));
    } catch {
      // On a full disk rather nothing than what was there before a sign-out.
      await config.storage.removeItem(key).catch(() => undefined);
    }
  }

  function flush() {
    clearTimeout(timer);
    waitingSince = undefined;
    collect();
    for (const [name, [slice, state]] of due) void write(name, slice, state);
  }

  /** One write a turn: a touch comes in between. */
  function writeNext() {
    collect();
    const [next] = due;
    if (next) void write(next[0], ...next[1]);
    if (due.size > 0) timer = setTimeout(writeNext, 0);
    else waitingSince = undefined;
  }

  /** The rest of what a sign-in brings can wait until the first screen is drawn. */
  function writeSignIn() {
    collect();
    const auth = due.get('auth');
    if (auth) void write('auth', ...auth);
  }

  let wasSignedIn = store.getState().auth.isLoggedIn;
  const stopStore = store.subscribe(() => {
    const isSignedIn = store.getState().auth.isLoggedIn;
    const hasChanged = wasSignedIn !== isSignedIn;
    wasSignedIn = isSignedIn;
    // An app that ends now must open as the member it has, not the former one.
    if (hasChanged && !isSignedIn) return flush();
    if (hasChanged) writeSignIn();
    else if (changes().length === 0) return undefined;
    waitingSince ??= Date.now();
    clearTimeout(timer);
    timer = setTimeout(writeNext, Date.now() - waitingSince > patience ? 0 : calm);
    return undefined;
  });
  const stopLifecycle = lifecycle.subscribe(state => {
    if (state !== 'active') flush();
  });

  return {
    pause() {
      clearTimeout(timer);
      stopStore();
      stopLifecycle();
    },
  };
}
