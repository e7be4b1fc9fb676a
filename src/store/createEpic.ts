import { catchError, concat, filter, map, mergeMap, Observable, of } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';

import type { AnyAction } from './actions';
import type { AppDispatch, Dependencies, Epic, StoreAccess, Thunk } from './epic';
import { newestOf } from './requests';
import { onSessionEnd } from './session';
import type { RootState } from './state';

type Emission = AnyAction | Thunk;
type Api = ReturnType<Dependencies['getApi']>;

/**
 * The answer of a request as a stream; dropping the stream before it comes cancels the request. When the
 * session ends first, the stream ends without a value and the request runs on: its answer is nobody's.
 */
export function asObservable<T>(request: Cancelable<T>): Observable<T> {
  return new Observable(subscriber => {
    let isOpen = true;
    const forget = onSessionEnd(() => {
      isOpen = false;
      subscriber.complete();
    });
    const settle = () => {
      isOpen = false;
      forget();
    };
    request.promise.then(
      value => {
        settle();
        subscriber.next(value);
        subscriber.complete();
      },
      (error: unknown) => {
        settle();
        subscriber.error(error);
      },
    );
    return () => {
      if (isOpen) request.cancel();
      settle();
    };
  });
}

export interface RequestSpec<A, R> {
  /** Which actions start a request; a type guard gives the builders the action's fields. */
  trigger:
    | ((action: AnyAction, state: RootState) => action is A & AnyAction)
    | ((action: A, state: RootState) => boolean);
  loadingActionBuilder(action: A, state: RootState): Emission;
  requestPromiseBuilder(
    action: A,
    state: RootState,
    api: Api,
    accessToken: string | null | undefined,
    appId: string,
    appVersion: string,
    dispatch: AppDispatch,
  ): Cancelable<R>;
  successActionBuilder(action: A, response: R, state: RootState): Emission;
  errorActionBuilder(error: unknown, state: RootState, action: A, dependencies: Dependencies): Emission;
  /** What is asked for, such as a list: the newest request for it takes the place of the one before. */
  newestOf?(action: NoInfer<A>): unknown;
  afterModifications?(
    output: Observable<Emission>,
    actions: Observable<AnyAction>,
    store: StoreAccess,
    action: NoInfer<A>,
  ): Observable<Emission>;
}

/**
 * The mould of request epics: the request starts, the loading action goes out at once, then the success or
 * the failure action. Requests of one epic run side by side, but for those that `newestOf` calls the same.
 */
export const createEpic =
  <A, R>(spec: RequestSpec<A, R>): Epic =>
  (actions, store, dependencies) => {
    const run = (action: A): Observable<Emission> => {
      const loading = spec.loadingActionBuilder(action, store.getState());
      const { config, auth } = store.getState();
      const request = spec.requestPromiseBuilder(
        action,
        store.getState(),
        dependencies.getApi(config),
        auth.token,
        config.app_id ?? '',
        config.app_version ?? '',
        store.dispatch,
      );
      const result = asObservable(request).pipe(
        map(response => spec.successActionBuilder(action, response, store.getState())),
        catchError((error: unknown) =>
          of(spec.errorActionBuilder(error, store.getState(), action, dependencies)),
        ),
      );
      const output = concat(of(loading), result);
      return spec.afterModifications?.(output, actions, store, action) ?? output;
    };
    const wanted = actions.pipe(
      filter(action =>
        (spec.trigger as (action: unknown, state: RootState) => boolean)(action, store.getState()),
      ),
      map(action => action as unknown as A),
    );
    return wanted.pipe(spec.newestOf ? newestOf(spec.newestOf, run) : mergeMap(run));
  };
