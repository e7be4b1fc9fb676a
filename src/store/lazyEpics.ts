import { Observable } from 'rxjs';

import { createActionFeed } from './actionFeed';
import type { AnyAction } from './actions';
import type { ActionText } from './actionTypes';
import type { Epic } from './epic';
import { loadLateReducers } from './lateReducers';

type Types = ActionText | readonly ActionText[];

/** Wake the epics that no action of a running store has concerned so far. */
export const sleeping = new Set<() => void>();
/** Begin the work of those whose code isn't there yet. */
const waiting = new Set<() => Promise<void>>();

/** These come with every start: who answers them has time until the rest of the start loads. */
const ofStart = new Set<string>([
  'APP_INITIALISATION_FINISHED',
  'LOGIN_SUCCESS',
  'PUSHER_SETTINGS_SUCCESS',
  'SETTINGS_LOADING_SUCCESS',
  'SETTINGS_LOADED_FROM_CACHE',
] satisfies ActionText[]);

/** What comes while the code loads is handed over then, in order. */
function lazyEpic(types: readonly string[], load: () => Promise<Epic>): Epic {
  const epic: Epic = (actions, store, dependencies) =>
    new Observable(output => {
      const input = createActionFeed();
      const early: AnyAction[] = [];
      let isOpen = false;
      let loading: Promise<void> | undefined;

      const open = async () => {
        const [epic] = await Promise.all([load(), loadLateReducers()]);
        if (work.closed) return;
        waiting.delete(begin);
        work.add(epic(input.actions, store, dependencies).subscribe(output));
        isOpen = true;
        for (const action of early.splice(0)) input.hand(action);
      };
      const begin = () => {
        loading ??= open().catch(() => {
          early.length = 0;
          loading = undefined; // offline at that moment: the next action asks again
        });
        return loading;
      };
      waiting.add(begin);
      const work = actions.subscribe(action => {
        if (isOpen) input.hand(action);
        else if (loading) early.push(action);
        else if (types.includes(action.type)) {
          early.push(action);
          if (!ofStart.has(action.type)) void begin();
        }
      });
      work.add(() => waiting.delete(begin));
      return work;
    });
  return Object.assign(epic, { wakesWith: types });
}

/**
 * Side effects that the start of the app does without: their code loads soon after it, or with the first action that
 * one of them answers. `load` gives them all by name, beside each name stands what starts it.
 */
export function lazyEpics<K extends string>(
  load: () => Promise<Readonly<Record<K, Epic>>>,
  startedBy: Readonly<Record<K, Types>>,
): Readonly<Record<K, Epic>> {
  const epics = Object.entries<Types>(startedBy).map(([name, types]) => [
    name,
    lazyEpic([types].flat(), async () => (await load())[name as K]),
  ]);
  return Object.fromEntries(epics) as Record<K, Epic>;
}

/** From then on a press is answered at once, also without a connection. */
export const loadLazyEpics = async () => {
  for (const wake of sleeping) wake();
  await Promise.all([...waiting].map(begin => begin()));
};
