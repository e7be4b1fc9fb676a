import { catchError, concat, EMPTY, filter, map, mergeMap, Observable, of, throwError } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { onSessionEnd } from '@/api/session';
import { UnsentRequest } from '@/hooks/faults';

import type { AnyAction } from './actions';
import type { AppDispatch, Dependencies, Emission, Epic, StoreAccess } from './epic';
import { newestOf } from './requests';
import type { RootState } from './state';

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
  /** Its slice keeps the refusal, which the member learns of by a row in the feature's `toasts.ts`. */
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

/** A request that can't go out as a customer's code wants it fails like one that the site refuses. */
function orUnsent<R>(make: () => Cancelable<R>): Cancelable<R> | UnsentRequest {
  try {
    return make();
  } catch (error) {
    if (error instanceof UnsentRequest) return error;
    throw error;
  }
}

/** One request as its actions tell of it. */
export interface Exchange<R, E = Emission> {
  loading: E;
  request: Cancelable<R> | UnsentRequest;
  success(response: R): E;
  failure(error: unknown): E;
}

/** How the request ends. */
export const outcomeOf = <R, E>({ request, success, failure }: Omit<Exchange<R, E>, 'loading'>) =>
  (request instanceof UnsentRequest ? throwError(() => request) : asObservable(request)).pipe(
    map(success),
    catchError((error: unknown) => of(failure(error))),
  );

interface Mould<A, R> extends Pick<RequestSpec<A, R>, 'newestOf' | 'afterModifications'> {
  trigger(action: AnyAction, state: RootState): boolean;
  /** Makes the request. Nothing: there is none to make. */
  ask(action: A, state: RootState, store: StoreAccess, dependencies: Dependencies): Exchange<R> | undefined;
}

/**
 * The mould of request epics: the request starts, the loading action goes out at once, then the success or
 * the failure action. Requests of one epic run side by side, but for those that `newestOf` calls the same.
 */
export const createRequestEpic =
  <A, R>({ trigger, ask, newestOf: thingOf, afterModifications }: Mould<A, R>): Epic =>
  (actions, store, dependencies) => {
    const run = (action: A): Observable<Emission> => {
      const exchange = ask(action, store.getState(), store, dependencies);
      if (!exchange) return EMPTY;
      const output = concat(of(exchange.loading), outcomeOf(exchange));
      return afterModifications?.(output, actions, store, action) ?? output;
    };
    const wanted = actions.pipe(
      filter(action => trigger(action, store.getState())),
      map(action => action as unknown as A),
    );
    return wanted.pipe(thingOf ? newestOf(thingOf, run) : mergeMap(run));
  };

/** The same for requests that need only what all have: the client, the member's token and the app's names. */
export const createEpic = <A, R>(spec: RequestSpec<A, R>): Epic =>
  createRequestEpic<A, R>({
    ...spec,
    trigger: spec.trigger as (action: unknown, state: RootState) => boolean,
    ask(action, state, store, dependencies) {
      const { config, auth } = state;
      return {
        loading: spec.loadingActionBuilder(action, state),
        request: orUnsent(() =>
          spec.requestPromiseBuilder(
            action,
            state,
            dependencies.getApi(config),
            auth.token,
            config.app_id ?? '',
            config.app_version ?? '',
            store.dispatch,
          ),
        ),
        success: response => spec.successActionBuilder(action, response, store.getState()),
        failure: error => spec.errorActionBuilder(error, store.getState(), action, dependencies),
      };
    },
  });
