import type { Middleware } from 'redux';

import type { AppStore } from '@/store/configureStore';
import type { Epic } from '@/store/epic';
import type { PersistConfig } from '@/store/persistence/config';
import type { Reducer } from '@/store/reducerMap';

import { append, hookApi } from '../define';

type StoreListener = (store: AppStore) => void;
type ConfigChanger = (config: PersistConfig) => PersistConfig;

/** The store: more slices and side effects, changed ones, what is kept over a restart. */
export const createReduxApi = () =>
  hookApi(
    {
      newReducers: {} as Record<string, Reducer>,
      reducerWrappers: {} as Record<string, (reducer: Reducer) => Reducer>,
      newEpics: {} as Record<string, Epic>,
      epicWrappers: {} as Record<string, (epic: Epic) => Epic>,
      storeCreateListeners: [] as StoreListener[],
      newMiddlewares: [] as Middleware[],
      persitorConfigChangers: [] as ConfigChanger[],
      customPersistorConfig: undefined as PersistConfig | undefined,
      isDataPersistingEnabled: true,
    },
    api => ({
      addReducer(name: string, reducer: Reducer<never>) {
        api.newReducers[name] = reducer as unknown as Reducer;
      },
      wrapReducer(name: string, wrapper: (reducer: Reducer) => Reducer) {
        api.reducerWrappers[name] = wrapper;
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
