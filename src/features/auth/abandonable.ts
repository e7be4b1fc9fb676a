import { finalize, from, type Observable } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';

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
