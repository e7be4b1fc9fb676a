import type { Observable } from 'rxjs';

import type { getApi } from '@/api/getApi';
import type { Translate } from '@/common/text';
import type { BuildConfig } from '@/config/build/types';
import type { Purchases } from '@/platform/purchases/types';

import type { AnyAction } from './actions';
import type { RootState } from './state';

/** What every epic and every dispatched function receives besides the store; higher floors add theirs. */
export interface Dependencies {
  buildConfig: BuildConfig;
  inApp: Purchases;
  getApi: typeof getApi;
  t: Translate;
  isDeviceOffline?: () => Promise<boolean>; // in place of asking the phone
}

export type Thunk<R = unknown> = (
  dispatch: AppDispatch,
  getState: () => RootState,
  dependencies: Dependencies,
) => R;

export type Emission = AnyAction | Thunk;

export interface AppDispatch {
  <R>(thunk: Thunk<R>): R;
  <A extends AnyAction>(action: A): A;
}

export interface StoreAccess {
  getState(): RootState;
  dispatch: AppDispatch;
}

/** Sees each action after the reducers; what it emits is dispatched at once. */
export interface Epic {
  (
    actions: Observable<AnyAction>,
    store: StoreAccess,
    dependencies: Dependencies,
  ): Observable<AnyAction | Thunk>;
  /** The types of action before which it has nothing to do; without them it sees every action from the start. */
  readonly wakesWith?: readonly string[];
}
