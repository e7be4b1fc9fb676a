import { lifecycle } from '@/platform/lifecycle';

import type { AppStore } from '../configureStore';
import { actingMember } from '../ownId';
import type { RootState } from '../state';
import { type Change, createChanges } from './changes';
import type { PersistConfig } from './config';
import { createKeeper } from './keeper';
import { cacheSlices } from './parts';

export interface Persistor {
  /** Stops writing; what is due stays unwritten. */
  pause(): void;
  /** Writes a slice at once. Tells whether the next start will find it so. */
  secure(slice: keyof RootState): Promise<boolean>;
}

const calm = 1000; // ms without a change before anything is written
const patience = 10_000; // ms that a change waits at the most
const untilRoom = 5000; // ms after which a full phone is tried again

const personIn = (state: RootState) => `${state.auth.isLoggedIn} ${actingMember(state)}`;

/**
 * Keeps the chosen slices, each in a calm moment after it has changed: not between two keys that a member types. `stored`
 * names the slices whose stored form is that of now, `wasMarked` whether the next start will take them.
 */
export function createWriter(
  store: AppStore,
  config: PersistConfig,
  stored: readonly string[],
  wasMarked: boolean,
): Persistor {
  const changes = createChanges(store.getState, config.whitelist, stored);
  const keeper = createKeeper(config, wasMarked);
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waitingSince: number | undefined;
  let trial: ReturnType<typeof setTimeout> | undefined;
  let isPaused = false;

  async function write(change: Change) {
    changes.settle(change);
    await keeper.write(change);
    waitForRoom(untilRoom);
  }

  function flush() {
    clearTimeout(timer);
    waitingSince = undefined;
    changes.repeat(keeper.takeWaiting());
    for (const change of changes.collect()) void write(change);
  }

  /** One write a turn: a touch comes in between. */
  function writeNext() {
    const [next, ...others] = changes.collect();
    if (next) void write(next);
    if (others.length > 0) timer = setTimeout(writeNext, 0);
    else waitingSince = undefined;
  }

  function schedule() {
    waitingSince ??= Date.now();
    clearTimeout(timer);
    timer = setTimeout(writeNext, Date.now() - waitingSince > patience ? 0 : calm);
  }

  const findDue = (slice: string) => changes.collect().find(({ name }) => name === slice);

  async function secure(slice: string) {
    changes.repeat(keeper.takeWaiting([slice]));
    const change = findDue(slice);
    if (change?.state !== undefined) await write(change);
    return !keeper.waiting.has(slice);
  }

  /** Members make room, and stay in the app. One slice tells whether there is some; what the site can send again waits. */
  function waitForRoom(delay: number) {
    const findWaiting = () => [...keeper.waiting].find(slice => !cacheSlices.includes(slice));
    if (isPaused || findWaiting() === undefined) return;
    trial ??= setTimeout(async () => {
      const slice = findWaiting();
      const hasRoom = slice === undefined || (await secure(slice));
      trial = undefined;
      waitForRoom(hasRoom ? 0 : untilRoom);
    }, delay);
  }

  let { auth } = store.getState();
  let person = personIn(store.getState());
  const stopStore = store.subscribe(() => {
    const before = auth;
    ({ auth } = store.getState());
    if (person !== personIn(store.getState())) keeper.changePerson();
    person = personIn(store.getState());
    if (before.isLoggedIn && !auth.isLoggedIn) {
      flush(); // an app that ends now must open as the member it has, not the former one
    } else if (before.isLoggedIn !== auth.isLoggedIn || before.isLoggingOut !== auth.isLoggingOut) {
      const session = findDue('auth');
      if (session) void write(session);
      schedule(); // the rest of what a sign-in brings can wait until the first screen is drawn
    } else if (changes.areThere()) {
      schedule();
    }
  });
  const stopLifecycle = lifecycle.subscribe(state => {
    if (state !== 'active' || keeper.waiting.size > 0) flush();
  });

  return {
    pause() {
      isPaused = true;
      clearTimeout(timer);
      clearTimeout(trial);
      stopStore();
      stopLifecycle();
    },
    secure,
  };
}
