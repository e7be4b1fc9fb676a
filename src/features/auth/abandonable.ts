import { endWith, filter, finalize, from, merge, mergeMap, type Observable, of, take, takeWhile } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { type ActionPayloads, type AnyAction, isAction } from '@/store/actions';

export type Follow = <T>(request: Cancelable<T>) => Promise<T>;

/** Several requests, one after the other. Whoever stops waiting also ends the one that is under way. */
export function runRequests<R>(job: (follow: Follow) => Promise<R>): Observable<R> {
  let cancel = () => {};
  const outcome = job(request => {
    ({ cancel } = request);
    return request.promise;
  });
  return from(outcome).pipe(finalize(() => cancel()));
}

const end = Symbol('end');

/** An action of these types ends the work, and `exit` goes out in place of its result. */
export const unlessLeft =
  (exit: () => AnyAction, ...types: (keyof ActionPayloads)[]) =>
  <E>(output: Observable<E>, actions: Observable<AnyAction>): Observable<E | AnyAction> => {
    const left = actions.pipe(
      filter(action => isAction(action, ...types)),
      take(1),
      mergeMap(() => of(exit(), end)),
    );
    return merge(left, output.pipe(endWith(end))).pipe(takeWhile(each => each !== end)) as Observable<
      E | AnyAction
    >;
  };
