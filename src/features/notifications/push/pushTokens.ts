import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  from,
  merge,
  mergeMap,
  Observable,
  of,
  Subject,
  timer,
} from 'rxjs';

import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { messaging } from '@/platform/messaging';

const attempts = 5;
const delay = 2000; // ms before each

const fetchToken = (left = attempts): Observable<string> =>
  left === 0
    ? EMPTY
    : timer(delay).pipe(
        mergeMap(() => from(messaging.token()).pipe(catchError(() => of('')))),
        mergeMap(token => (token ? of(token) : fetchToken(left - 1))),
      );

const renewed = new Subject<string>();

/** The service forgets this phone and gives it a new token. */
export async function renewToken(): Promise<void> {
  await messaging.deleteToken();
  renewed.next(await messaging.token());
}

const refreshes = merge(
  renewed,
  new Observable<string>(subscriber => messaging.onToken(token => subscriber.next(token))),
);

/** The addresses under which the phone gets its push messages: that of now, then each new one. */
export const tokenObservable = (stored: string | null): Observable<string> => {
  const hasOwnService = device.os === 'ios' && getExternalCodeSetup().pushNotificationApi.awsEnabled;
  const first: Observable<string | null> = hasOwnService
    ? defer(() => messaging.apnsToken())
    : stored
      ? of(stored)
      : fetchToken();
  return concat(first.pipe(catchError(() => EMPTY)), refreshes).pipe(
    filter(token => Boolean(token)),
  ) as Observable<string>;
};
