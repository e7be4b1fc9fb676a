import {
  catchError,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';

import { type AnyAction, isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';
import type { RootState } from '@/store/state';

import { notificationsRequested } from '../list/notificationActions';
import { allMessages, takeFirstMessage } from './messageSources';
import { onReceiveNewNotification } from './onReceiveNewNotification';
import { onlyWhenFirebaseIsOn, siteChange } from './pushGate';
import type { PushRecord } from './pushRecord';

/** Messages are for the member whose phone it is: what they read in another one's eyes is marked once they are back. */
const inOwnName = (actions: Observable<AnyAction>, getState: () => RootState) => (action: AnyAction) =>
  isAction(action, 'NOTIFICATION_MARK') && getState().user.isViewingAsUserId
    ? actions.pipe(
        filter(next => isAction(next, 'VIEW_AS_RESTORE_SUCCESS')),
        map(() => action),
        take(1),
        takeUntil(actions.pipe(filter(next => isAction(next, 'LOGOUT_SUCCESS')))),
      )
    : of(action);

/** A message that can't be handled leaves the others alone. */
const handle = (actions: Observable<AnyAction>, getState: () => RootState) => (record: PushRecord) =>
  defer(() => onReceiveNewNotification(record, getState)).pipe(
    mergeMap(inOwnName(actions, getState)),
    catchError(() => EMPTY),
  );

/** Messages are for members: it listens while one is signed in. */
export const manageNotifications: Epic = (actions, { getState }, { buildConfig }) =>
  actions.pipe(
    onlyWhenFirebaseIsOn(buildConfig),
    filter(() => !getState().auth.siteIsGoingToChange),
    map(() => Boolean(getState().auth.isLoggedIn)),
    distinctUntilChanged(),
    switchMap(isLoggedIn => (isLoggedIn ? allMessages.pipe(mergeMap(handle(actions, getState))) : EMPTY)),
    takeUntil(siteChange(actions)),
  );

const loaded = new Set<string>([
  'APP_INITIALISATION_DATA_LOADED_FROM_CACHE',
  'APP_INITIALISATION_DATA_LOADED',
  'APP_INITIALISATION_DATA_SYNC_SUCCESS',
]);

/** Opens the message that has started the app, once the site's settings are there. */
export const manageFirstNotification: Epic = (actions, { getState }, { buildConfig }) =>
  actions.pipe(
    filter(({ type }) => loaded.has(type)),
    filter(() => {
      const { isLoggedIn, siteIsGoingToChange } = getState().auth;
      return Boolean(isLoggedIn) && !siteIsGoingToChange;
    }),
    onlyWhenFirebaseIsOn(buildConfig),
    // A message once taken is opened to its end, whatever loads meanwhile.
    mergeMap(takeFirstMessage),
    filter(record => record !== undefined),
    mergeMap(handle(actions, getState)),
  );

export const loadNotificationsOnReceive: Epic = actions =>
  actions.pipe(
    filter(action => isAction(action, 'ON_RECEIVE_NOTIFICATION')),
    map(() => notificationsRequested('unread', true)),
    takeUntil(siteChange(actions)),
  );
