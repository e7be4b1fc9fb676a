import type { Middleware } from 'redux';
import { defer, Subject, type Subscription } from 'rxjs';

import type { AppAction } from './actions';
import type { AppDispatch, Dependencies, Epic } from './epic';
import type { EpicRecord } from './epicMap';
import { silentEpic } from './epicMap';
import { noteAction } from './session';
import type { RootState } from './state';

interface Runner {
  epic: Epic;
  input: Subject<AppAction>;
  subscription?: Subscription;
}

const reportLater = (error: unknown) =>
  setTimeout(() => {
    throw error;
  }, 0);

/**
 * Runs the side effects: each sees every action after the reducers, in the order of their names. What one of
 * them emits is dispatched at once and handled by all, before the later ones see the first action.
 * An exception ends only the work of the one that threw: it is reported, and that one starts anew.
 */
export function createEpicMiddleware(epics: EpicRecord, dependencies: Dependencies): Middleware {
  const runners: Runner[] = Object.values(epics)
    .filter(epic => epic !== silentEpic)
    .map(epic => ({ epic, input: new Subject() }));

  return api => {
    const store = { getState: api.getState as () => RootState, dispatch: api.dispatch as AppDispatch };

    const start = (runner: Runner, isRestart = false) => {
      let hasStarted = false;
      runner.input = new Subject();
      runner.subscription = defer(() => runner.epic(runner.input, store, dependencies)).subscribe({
        next: emitted => void store.dispatch(emitted as AppAction),
        error(error) {
          reportLater(error);
          // One that fails while it starts would do so for ever.
          if (hasStarted || !isRestart) start(runner, true);
        },
      });
      hasStarted = true;
    };

    let isRunning = false;
    return next => action => {
      // Not while the middleware is put together: what an epic emits as it starts needs the whole chain.
      if (!isRunning) {
        isRunning = true;
        for (const runner of runners) start(runner);
      }
      const result = next(action);
      const { type } = action as AppAction & { type?: string };
      if (type !== undefined) noteAction(type);
      for (const runner of runners) runner.input.next(action as AppAction);
      return result;
    };
  };
}
