import type { Middleware } from 'redux';

import type { OneOf } from '@/records/common';
import type { AnyAction } from '@/store/actions';
import type { AppStore } from '@/store/configureStore';
import type { Epic } from '@/store/epic';
import type { PersistConfig } from '@/store/persistence/config';
import type { Reducer } from '@/store/reducerMap';
import type { RootState, SliceKey } from '@/store/state';

import { append, field, hookApi } from '../define';

type StoreListener = (store: AppStore) => void;
type StateOf<K> = K extends SliceKey ? NonNullable<RootState[K]> : unknown;
type ReducerWrapper<S> = (reducer: Reducer<S>) => (state: S | undefined, action: AnyAction) => S;
type ConfigChanger = (config: PersistConfig) => PersistConfig;

/** The store: more slices and side effects, changed ones, what is kept over a restart. Read with each new store. */
export const createReduxApi = () =>
  hookApi(
    { isDataPersistingEnabled: true },
    {
      newReducers: field<Record<string, Reducer>>({}),
      reducerWrappers: field<Record<string, ReducerWrapper<unknown>>>({}),
      newEpics: field<Record<string, Epic>>({}),
      epicWrappers: field<Record<string, (epic: Epic) => Epic>>({}),
      storeCreateListeners: field<StoreListener[]>([]),
      newMiddlewares: field<Middleware[]>([]),
      persitorConfigChangers: field<ConfigChanger[]>([]),
      customPersistorConfig: field<PersistConfig | undefined>(undefined),
    },
    api => ({
      addReducer<S>(name: string, reducer: Reducer<S>) {
        api.newReducers[name] = reducer as unknown as Reducer;
      },
      /** The wrapper is given the app's own reducer of that slice. */
      wrapReducer<K extends OneOf<SliceKey>>(name: K, wrapper: ReducerWrapper<StateOf<K>>) {
        api.reducerWrappers[name] = wrapper as unknown as ReducerWrapper<unknown>;
      },
      addEpic(name: string, epic: Epic) {
        api.newEpics[name] = epic;
      },
      wrapEpic(name: string, wrapper: (epic: Epic) => Epic) {
        api.epicWrappers[name] = wrapper;
      },
      addOnStoreCreateListener: (listener: StoreListener) => append(api.storeCreateListeners, listener),
      addMiddleware(middleware: Middleware) {
        api.newMiddlewares.push(middleware);
      },
      addPersistorConfigChanger(changer: ConfigChanger) {
        api.persitorConfigChangers.push(changer);
      },
      overidePersistorConfig(config: PersistConfig) {
        api.customPersistorConfig = config;
      },
    }),
  );
