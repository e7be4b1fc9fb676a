import {
  catchError,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  mergeMap,
  switchMap,
  takeUntil,
} from 'rxjs';

import { isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { Epic } from '@/store/epic';
import type { RootState } from '@/store/state';

import { notificationsRequested } from '../list/notificationActions';
import { allMessages, takeFirstMessage } from './messageSources';
import { onReceiveNewNotification } from './onReceiveNewNotification';
import { onlyWhenFirebaseIsOn, siteChange } from './pushGate';
import type { PushRecord } from './pushRecord';

/** A message that can't be handled leaves the others alone. */
const handle = (getState: () => RootState) => (record: PushRecord) =>
  defer(() => onReceiveNewNotification(record, getState)).pipe(catchError(() => EMPTY));

/** Messages are for members: it listens while one is signed in. */
export const manageNotifications: Epic = (actions, { getState }, { buildConfig }) =>
  actions.pipe(
    onlyWhenFirebaseIsOn(buildConfig),
    filter(() => !getState().auth.siteIsGoingToChange),
    map(() => Boolean(getState().auth.isLoggedIn)),
    distinctUntilChanged(),
    switchMap(isLoggedIn => (isLoggedIn ? allMessages.pipe(mergeMap(handle(getState))) : EMPTY)),
    takeUntil(siteChange(actions)),
  );

const loaded = new Set<string>([
  ActionTypes.APP_INITIALISATION_DATA_LOADED_FROM_CACHE,
  ActionTypes.APP_INITIALISATION_DATA_LOADED,
  ActionTypes.APP_INITIALISATION_DATA_SYNC_SUCCESS,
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
    mergeMap(handle(getState)),
  );

export const loadNotificationsOnReceive: Epic = actions =>
  actions.pipe(
    filter(action => isAction(action, 'ON_RECEIVE_NOTIFICATION')),
    map(() => notificationsRequested('unread', true)),
    takeUntil(siteChange(actions)),
  );
