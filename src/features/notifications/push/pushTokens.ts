import {
  catchError,
  concat,
  defer,
  distinctUntilChanged,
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

import { StorageManager } from '@/config/storage';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { messaging } from '@/platform/messaging';
import type { RootState } from '@/store/state';

const attempts = 5;
const delay = 2000; // ms before each

const fetchToken = (left = attempts): Observable<string> =>
  left === 0
    ? EMPTY
    : timer(delay).pipe(
        mergeMap(() => from(messaging.token()).pipe(catchError(() => of('')))),
        mergeMap(token => (token ? of(token) : fetchToken(left - 1))),
      );

/** Then the token is Apple's own, which nobody can renew. */
const hasOwnService = () =>
  device.os === 'ios' && Boolean(getExternalCodeSetup().pushNotificationApi.awsEnabled);

const holderKey = 'push-token-holder';

const holderOf = ({ auth, config }: RootState) =>
  auth.isLoggedIn ? [config.root_server_url ?? config.server_url, auth.user?.user_id].join() : '';

/** Sites go on writing to a member under the token that they had, which no request ends: it is for nobody else. */
export function isTokenOfAnother(state: RootState): boolean {
  const holder = StorageManager.storage.get(holderKey);
  return Boolean(holder) && holder !== holderOf(state);
}

/** Before a site hears of the token: what happens to the app afterwards, the next start still knows whose it is. */
export function noteTokenHolder(state: RootState) {
  const holder = hasOwnService() ? '' : holderOf(state);
  if (holder && holder !== StorageManager.storage.get(holderKey))
    StorageManager.secureItem(holderKey, holder);
}

const renewed = new Subject<string>();

/** Since the app began; the one that the site knows may be dead by then. */
let newest: Promise<string> | undefined;

/** The service forgets this phone and gives it a new token. */
export async function renewToken(): Promise<void> {
  newest = messaging.deleteToken().then(() => {
    StorageManager.storage.remove(holderKey);
    return messaging.token();
  });
  renewed.next(await newest);
}

const refreshes = merge(
  renewed,
  new Observable<string>(subscriber =>
    messaging.onToken(token => {
      newest = Promise.resolve(token);
      subscriber.next(token);
    }),
  ),
);

const presentToken = (stored: string | null): Observable<string> => {
  if (newest) return from(newest).pipe(catchError(() => fetchToken()));
  return stored ? of(stored) : fetchToken();
};

/** The addresses under which the phone gets its push messages: that of now, then each new one. */
export const tokenObservable = (stored: string | null): Observable<string> => {
  const first: Observable<string | null> = hasOwnService()
    ? defer(() => messaging.apnsToken())
    : presentToken(stored);
  return concat(first.pipe(catchError(() => EMPTY)), refreshes).pipe(
    distinctUntilChanged(), // Android tells of a renewal, too
    filter(token => Boolean(token)),
  ) as Observable<string>;
};
