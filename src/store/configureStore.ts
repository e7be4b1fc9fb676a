/*
 * Builds the Redux store from the app's own reducers and epics and those of the registry. An
 * action passes the middleware chain, then the wrapped reducers. The order of construction
 * matters: the chain needs the epic runner, the runner starts once the store exists, and the
 * registry's listeners come last.
 */
import { applyMiddleware, legacy_createStore as createStore, type Middleware, type Store } from 'redux';

import { runOrDefault } from '@/common/records';
import { configureEpics, configureReducers } from '@/hooks/appliers';
import { orOwn } from '@/hooks/faults';
import type { ExternalCodeSetup } from '@/hooks/registry';
import { guardMiddleware } from '@/hooks/storeGuards';

import type { AnyAction } from './actions';
import { combineSlices } from './combineSlices';
import { withoutDamagedRecords } from './damagedRecords';
import type { AppDispatch, Dependencies, StoreAccess, Thunk } from './epic';
import { defaultEpics } from './epicMap';
import { createEpicRunner } from './epicRunner';
import { catchErrorMiddleware, catchErrorReducerWrapper } from './errorContainment';
import { withDroppableContent } from './keptContent';
import { followLateReducers, isAway } from './lateReducers';
import { fitting } from './persistence/fit';
import { defaultReducers, type ReducerRecord } from './reducerMap';
import type { RootState } from './state';

export type SimpleStore = Omit<Store<RootState>, 'dispatch' | 'getState'> & StoreAccess;

export interface AppStore extends SimpleStore {
  /** For a store that another one follows: its side effects end, and late actions change nothing. */
  end(): void;
}

/**
 * A function ends its way here: it is called, its result is what `dispatch` returns, and later
 * middlewares never see it. What it dispatches itself runs through the whole chain from the start.
 */
const functionActions =
  (dependencies: Dependencies): Middleware<object, RootState, AppDispatch> =>
  ({ dispatch, getState }) =>
  next =>
  action =>
    typeof action === 'function' ? (action as Thunk)(dispatch, getState, dependencies) : next(action);

/** What was stored may be damaged, or another version's. Slices whose reducer comes later see to that themselves. */
const startingState = (given: object, reducers: ReducerRecord) =>
  Object.fromEntries(
    Object.entries(given).map(([slice, state]: [string, unknown]) => {
      // Asking the reducer with no state yields its initial value, the pattern the stored slice is
      // fitted to.
      const fresh = runOrDefault<unknown>(() => reducers[slice]?.(undefined, { type: 'NOTHING' }), undefined);
      return [slice, isAway(fresh) ? state : fitting(state, fresh)];
    }),
  );

/** The one store of the app; made anew with each site, with what the customer's code adds. */
export function configureStore(
  initialState: Partial<RootState>,
  registry: ExternalCodeSetup,
  dependencies: Dependencies,
): AppStore {
  const { reduxApi } = registry;
  const epics = createEpicRunner(configureEpics(defaultEpics(), registry), dependencies);
  // `store` is declared further down, so this callback must not run before `createStore` has
  // returned.
  const late = followLateReducers(action => store.dispatch(action));
  const noteMissed: Middleware = () => next => action => {
    late.note(action as AnyAction);
    return next(action);
  };
  // `noteMissed` stands last, so it notes only what the others let through, just before the
  // reducers get it. An action that a registry middleware holds back is neither noted nor reduced.
  const chain = applyMiddleware(
    epics.middleware,
    functionActions(dependencies),
    catchErrorMiddleware,
    ...reduxApi.newMiddlewares.map(guardMiddleware),
    noteMissed,
  );
  const reducers = configureReducers(defaultReducers(), registry);
  // The error wrapper is outermost, so it also encloses the two wrappers inside it, not just the
  // slices' reducers.
  const reducer = catchErrorReducerWrapper(
    withDroppableContent(withoutDamagedRecords(combineSlices(reducers))),
  );
  const store = createStore(reducer, startingState(initialState, reducers), chain) as unknown as SimpleStore;
  epics.start(store);
  const end = () => {
    late.end();
    epics.end();
  };
  // `Object.assign` extends the store itself, so the epics, the late reducers and the listeners
  // all share one object.
  const appStore = Object.assign(store, { end });
  for (const listener of reduxApi.storeCreateListeners) orOwn(listener, () => undefined)(appStore);
  return appStore;
}

/** A bare store, without the customer's code and side effects. */
export const createSimpleStore = (initialState: Partial<RootState>): SimpleStore =>
  createStore(combineSlices(defaultReducers()), { ...initialState }) as unknown as SimpleStore;
