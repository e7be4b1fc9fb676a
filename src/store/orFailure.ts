import { catchError, type Observable, of } from 'rxjs';

import { errorToAction, errorToActionWithMessage } from '@/common/errors';

/** An answer that fails ends with the action that tells why. */
export const orFailure =
  <A>(failure: (message: string) => A) =>
  <E>(answer: Observable<E>): Observable<E | A> =>
    answer.pipe(catchError((error: unknown) => of(errorToAction(error, failure))));

/** The same, with the site's code beside its words. */
export const orFailureWithCode =
  <A>(failure: (code: string, message: string) => A) =>
  <E>(answer: Observable<E>): Observable<E | A> =>
    answer.pipe(catchError((error: unknown) => of(errorToActionWithMessage(error, failure))));
