import { concatMap, defer, type Observable, type ObservableInput, throwError, timer } from 'rxjs';

/** For `retryWhen`: so many errors each start a new try after the delay, the next one goes through. */
export const retryWithDelay = (errors: Observable<unknown>, count: number, delay: number) =>
  errors.pipe(concatMap((error, at) => (at < count ? timer(delay) : throwError(() => error))));

export const createColdObservable = <T>(factory: () => ObservableInput<T>): Observable<T> => defer(factory);
