/*
 * A failing request is subscribed to again until it answers or its retries run out.
 */
import { catchError, lastValueFrom, of, retryWhen, throwError } from 'rxjs';

import { createColdObservable, retryWithDelay } from './streams';

test.each([
  ['works at the third try', 3, 'answer', 3],
  ['gives up after the third', 9, 'offline 3', 3],
])('a request that %s', async (_what, worksAt, outcome, tries) => {
  // Counted inside the factory, which runs anew at each subscription. Two retries make three
  // tries; the third error passes through to `catchError`.
  let tried = 0;
  const request = createColdObservable(() => {
    tried += 1;
    return tried < worksAt ? throwError(() => new Error(`offline ${tried}`)) : of('answer');
  });
  const answer = request.pipe(
    retryWhen(errors => retryWithDelay(errors, 2, 1)),
    catchError((error: Error) => of(error.message)),
  );
  expect(await lastValueFrom(answer)).toBe(outcome);
  expect(tried).toBe(tries);
});
