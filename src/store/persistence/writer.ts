import { keepInstallationKey } from '@/config/storage';
import { lifecycle } from '@/platform/lifecycle';

import type { AppStore } from '../configureStore';
import type { RootState } from '../state';
import { keepMarker, type PersistConfig, sliceStorageKey, toText } from './config';
import { cacheSlices, changedParts, essenceName, isOvergrown, partNames, placesIn } from './parts';
import { essenceOf } from './transforms';

export interface Persistor {
  /** Stops writing; what is due stays unwritten. */
  pause(): void;
  /** Writes a slice at once. Tells whether the next start will find it so. */
  secure(slice: keyof RootState): Promise<boolean>;
}

/** Short, and it protects the member: on a full phone it takes the room that was laid aside. */
const protecting = 'localAuthentication';

type State = Readonly<Record<string, unknown>>;

const calm = 1000; // ms without a change before anything is written
const patience = 10_000; // ms that a change waits at the most

/**
 * Keeps the chosen slices. A slice is converted and written only when its state is another object than the
 * one written last, and in a calm moment: not between two keys that a member types. `stored` names the
 * slices whose stored form is that of now, `wasMarked` whether the next start will take them.
 */
export function createWriter(
  store: AppStore,
  config: PersistConfig,
  stored: readonly string[],
  wasMarked: boolean,
): Persistor {
  const stateOf = () => store.getState() as unknown as State;
  const isAsNow = (slice: string) => !cacheSlices.includes(slice) || !isOvergrown(stateOf()[slice]);
  const written = new Map(stored.filter(isAsNow).map(slice => [slice, stateOf()[slice]]));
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
    let places: ReturnType<typeof placesIn> | undefined;
    const readPlaces = () => (places ??= placesIn(config.whitelist.map(slice => state[slice])));
    for (const slice of changes()) {
      for (const [name, part] of changedParts(slice, written.get(slice), state[slice], readPlaces))
        due.set(name, [slice, part]);
      written.set(slice, state[slice]);
    }
  }

  /** What a full phone has no room for: it is written when the member comes back from making some. */
  const waiting = new Set<string>();
  /** By name, what may still be stored as another member had it. */
  let foreign = new Set<string>();
  const remove = (name: string) =>
    config.storage.removeItem(sliceStorageKey(config, name)).catch(() => undefined);

  let isMarked = wasMarked;
  /** For what a full phone had no room for at the start, now that there is some. */
  async function keepMarks() {
    keepInstallationKey();
    isMarked ||= await keepMarker(config);
  }

  /** In the room that was laid aside. The rest of the slice stays as it was stored last. */
  function putEssence(slice: string, state: unknown) {
    const essence = essenceOf(slice, state);
    if (essence === undefined) return;
    const name = essenceName(slice);
    const text = toText(config, slice, essence);
    if (config.storage.secureItem?.(sliceStorageKey(config, name), text)) foreign.delete(name);
    else if (foreign.has(name)) void remove(name);
  }

  /** Whether there was room for it. */
  async function put(name: string, slice: string, state: unknown): Promise<boolean> {
    const key = sliceStorageKey(config, name);
    try {
      await config.storage.setItem(key, toText(config, slice, state));
      foreign.delete(name);
      if (essenceOf(slice, state) !== undefined) void remove(essenceName(slice));
      void keepMarks();
      return true;
    } catch {
      if (slice === protecting && config.storage.secureItem?.(key, toText(config, slice, state))) {
        foreign.delete(name);
        return true;
      }
      putEssence(slice, state);
      waiting.add(slice);
      return false;
    }
  }

  /** Sites may take a token once: the newest is worth more than what they can send again. */
  async function putSignIn(): Promise<boolean> {
    for (const cache of cacheSlices) {
      await Promise.all(partNames(cache).map(remove));
      waiting.add(cache);
      if (await put('auth', 'auth', stateOf().auth)) return true;
    }
    return false;
  }

  async function write(name: string, slice: string, state: unknown) {
    due.delete(name);
    if (state === undefined) {
      await remove(name);
      return;
    }
    if (await put(name, slice, state)) return;
    if (slice === 'auth' && store.getState().auth.isLoggedIn && (await putSignIn())) return;
    if (foreign.has(name)) await remove(name);
  }

  function flush() {
    clearTimeout(timer);
    waitingSince = undefined;
    collect();
    for (const slice of waiting) written.delete(slice);
    waiting.clear();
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

  const memberOf = ({ auth }: RootState) => `${auth.isLoggedIn} ${auth.user?.user_id}`;
  let member = memberOf(store.getState());
  let wasSignedIn = store.getState().auth.isLoggedIn;
  const stopStore = store.subscribe(() => {
    const present = memberOf(store.getState());
    if (present !== member) foreign = new Set(config.whitelist.flatMap(partNames));
    member = present;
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
    if (state !== 'active' || waiting.size > 0) flush();
  });

  return {
    pause() {
      clearTimeout(timer);
      stopStore();
      stopLifecycle();
    },
    async secure(slice) {
      if (waiting.delete(slice)) written.delete(slice);
      collect();
      const [, state] = due.get(slice) ?? [];
      if (state !== undefined) await write(slice, slice, state);
      return !waiting.has(slice);
    },
  };
}
