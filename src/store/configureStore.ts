import { applyMiddleware, legacy_createStore as createStore, type Middleware, type Store } from 'redux';

import { configureEpics, configureReducers } from '@/hooks/appliers';
import type { ExternalCodeSetup } from '@/hooks/registry';

import type { AnyAction } from './actions';
import { combineSlices } from './combineSlices';
import type { AppDispatch, Dependencies, StoreAccess, Thunk } from './epic';
import { defaultEpics } from './epicMap';
import { createEpicMiddleware } from './epicMiddleware';
import { catchErrorMiddleware, catchErrorReducerWrapper } from './errorContainment';
import { defaultReducers } from './reducerMap';
import type { RootState } from './state';

export type AppStore = Omit<Store<RootState>, 'dispatch' | 'getState'> & StoreAccess;

const functionActions =
  (dependencies: Dependencies): Middleware =>
  ({ dispatch, getState }) =>
  next =>
  action =>
    typeof action === 'function'
      ? (action as Thunk)(dispatch as AppDispatch, getState as () => RootState, dependencies)
      : next(action);

/** The one store of the app; made anew with each site, with what the customer's code adds. */
export function configureStore(
  initialState: Partial<RootState>,
  registry: ExternalCodeSetup,
  dependencies: Dependencies,
): AppStore {
  const { reduxApi } = registry;
  const chain = applyMiddleware(
    createEpicMiddleware(configureEpics(defaultEpics(), registry), dependencies),
    functionActions(dependencies),
    catchErrorMiddleware,
    ...reduxApi.newMiddlewares,
  );
  const reducer = catchErrorReducerWrapper(combineSlices(configureReducers(defaultReducers(), registry)));
  const store = createStore(reducer as never, initialState as never, chain as never) as unknown as AppStore;
  for (const listener of reduxApi.storeCreateListeners) listener(store);
  return store;
}

/** A bare store, without the customer's code and side effects. */
export const createSimpleStore = (initialState: Partial<RootState>): AppStore =>
  createStore(
    combineSlices(defaultReducers()) as (state: unknown, action: AnyAction) => unknown,
    initialState as never,
  ) as unknown as AppStore;
