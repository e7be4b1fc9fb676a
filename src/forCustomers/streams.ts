import { concatMap, defer, filter, type Observable, type ObservableInput, throwError, timer } from 'rxjs';

import { type AnyAction, isAction } from '@/store/actions';

/** Actions that end a running request of the type: signing out, or a newer search. */
export const createRequestObservableCancel = (actions: Observable<AnyAction>, type: string) =>
  actions.pipe(
    filter(
      action => isAction(action, 'LOGOUT_SUCCESS') || (action.type === type && Boolean(action.searchTerm)),
    ),
  );

/** For `retryWhen`: so many errors each start a new try after the delay, the next one goes through. */
export const retryWithDelay = (errors: Observable<unknown>, count: number, delay: number) =>
  errors.pipe(concatMap((error, at) => (at < count ? timer(delay) : throwError(() => error))));

export const createColdObservable = <T>(factory: () => ObservableInput<T>): Observable<T> => defer(factory);
