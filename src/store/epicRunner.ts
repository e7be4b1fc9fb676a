import type { Middleware } from 'redux';
import { defer, type Observable, Subscription } from 'rxjs';

import { endSession } from '@/api/session';
import { hasFailed } from '@/hooks/faults';

import { type ActionFeed, createActionFeed } from './actionFeed';
import { type AnyAction, isAction } from './actions';
import type { Dependencies, StoreAccess } from './epic';
import { type EpicRecord, silentEpic } from './epicMap';
import { sleeping } from './lazyEpics';
import { isAnotherPerson } from './people';

export interface EpicRunner {
  middleware: Middleware;
  start(store: StoreAccess): void;
  /** The store is gone for good: its side effects end, and what comes late changes it no more. */
  end(): void;
}

/** An uncaught error like any other, outside the dispatch that met it. */
const reportLater = (error: unknown) =>
  setTimeout(() => {
    throw error;
  }, 0);

/**
 * Runs the side effects: each sees every action after the reducers, in the order of their names. What one of
 * them emits is dispatched at once and handled by all, before the later ones see the first action.
 * An exception ends only the work of the one that threw: it is reported, and that one starts anew.
 */
export function createEpicRunner(epics: EpicRecord, dependencies: Dependencies): EpicRunner {
  const names = Object.keys(epics).filter(name => epics[name] !== silentEpic);
  const inputs: (ActionFeed | undefined)[] = names.map(() => undefined);
  const sleepers = new Map<string, Set<() => void>>(); // by the type of action that wakes them
  const work = new Subscription();
  let handled = 0;

  function open(name: string, input: Observable<AnyAction>, store: StoreAccess) {
    const output = epics[name]?.(input, store, dependencies);
    if (!output) throw new Error(`The epic "${name}" returned no stream of actions.`);
    return output;
  }

  function run(name: string, at: number, store: StoreAccess, isRestart = false) {
    const input = createActionFeed();
    inputs[at] = input;
    const handledBefore = handled;
    const current = defer(() => open(name, input.actions, store)).subscribe({
      next: emitted => void store.dispatch(emitted as AnyAction),
      error(error) {
        if (!hasFailed(epics[name])) reportLater(error); // a customer's is told of already
        // One that fails without having been given anything would do so for ever.
        if (handled > handledBefore || !isRestart) run(name, at, store, true);
      },
    });
    work.add(current);
  }

  function begin(name: string, at: number, store: StoreAccess) {
    const types = epics[name]?.wakesWith;
    if (!types) return run(name, at, store);
    const wake = () => {
      for (const type of types) sleepers.get(type)?.delete(wake);
      sleeping.delete(wake);
      run(name, at, store);
    };
    for (const type of types) sleepers.set(type, (sleepers.get(type) ?? new Set()).add(wake));
    sleeping.add(wake);
    work.add(() => sleeping.delete(wake));
  }

  return {
    middleware: () => next => action => {
      if (work.closed && typeof action !== 'function') return action;
      const { type } = action as Partial<AnyAction>;
      if (isAnotherPerson(action) || isAction(action, 'CHANGE_URL')) endSession(); // before pages and side effects see it
      const result = next(action);
      if (type === undefined) return result; // a dispatched function: its actions come by themselves
      handled += 1;
      for (const wake of sleepers.get(type) ?? []) wake();
      for (const input of inputs) input?.hand(action as AnyAction);
      return result;
    },
    start(store) {
      names.forEach((name, at) => begin(name, at, store));
    },
    end: () => work.unsubscribe(),
  };
}
