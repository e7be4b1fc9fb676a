import {
  catchError,
  concatMap,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  from,
  ignoreElements,
  map,
  mergeMap,
  of,
  switchMap,
  take,
  takeUntil,
} from 'rxjs';

import type { BuildConfig } from '@/config/build/types';
import { device } from '@/platform/device';
import { quietly } from '@/platform/kit';
import { messaging, notifications } from '@/platform/messaging';
import { requestNotificationPermission } from '@/platform/permissions/requests';
import { isAction, makeAction } from '@/store/actions';
import type { Epic } from '@/store/epic';

import { deleteDevice, registerDevice, registerPushToken, updateDevice } from './deviceRequests';
import { deleteDevice as forgetDevice, firebaseInitialized, saveDevice } from './pushActions';
import { LOCAL_NOTIFICATION_CHANNEL, PUSH_CHANNEL } from './pushChannel';
import { onlyWhenFirebaseIsOn, siteChange } from './pushGate';
import { isTokenOfAnother, noteTokenHolder, renewToken, tokenObservable } from './pushTokens';

const shared = { importance: 'high', vibrate: true } as const;
const channels = ({ app_name: name }: Pick<BuildConfig, 'app_name'>) => [
  {
    ...shared,
    id: LOCAL_NOTIFICATION_CHANNEL,
    name: 'Local Notifications',
    description: 'A channel to show local notifications',
    sound: false,
  },
  { ...shared, id: PUSH_CHANNEL, name, description: '', sound: true },
];

async function prepareMessaging(buildConfig: BuildConfig) {
  // On iPhones the first answer can be that of a prompt which never showed. Androids would ask twice.
  if (device.os === 'ios') await requestNotificationPermission();
  const permission = await requestNotificationPermission();
  if (device.os === 'android')
    await Promise.all(channels(buildConfig).map(channel => notifications.createChannel(channel)));
  await messaging.register();
  return permission;
}

export const initializeFirebase: Epic = (actions, _store, { buildConfig }) =>
  actions.pipe(
    onlyWhenFirebaseIsOn(buildConfig),
    filter(action => isAction(action, 'APP_INITIALISATION_FINISHED')),
    take(1),
    mergeMap(() => from(prepareMessaging(buildConfig)).pipe(catchError(() => EMPTY))),
    concatMap(permission => [
      firebaseInitialized(permission),
      makeAction('LOG_DATA', { data: { 'settings:notifications': permission } }),
    ]),
  );

/**
 * Keeps the site informed under which token it reaches this phone, and whose phone it is: never that of the member whose
 * eyes a moderator looks through.
 */
export const manageFirePushToken: Epic = (actions, { getState }) => {
  const isReady = () => Boolean(getState().appInitialisation.isLoaded) && !getState().user.isViewingAsUserId;
  const whenReady = (token: string) =>
    isReady()
      ? of(token)
      : actions.pipe(
          filter(action => isAction(action, 'APP_INITIALISATION_FINISHED') && isReady()),
          map(() => token),
        );
  const whenOnline = (token: string) =>
    getState().network.online
      ? of(token)
      : actions.pipe(
          filter(() => getState().network.online),
          take(1),
          map(() => token),
        );
  return actions.pipe(
    filter(action => isAction(action, 'FIREBASE_INITIALIZED', 'DELETE_DEVICE', 'SOCIALLOGIN_SUCCESS')),
    filter(() => !getState().auth.siteIsGoingToChange),
    map(({ type }) => ({
      isGone: type === 'DELETE_DEVICE',
      isLoggedIn: Boolean(getState().auth.isLoggedIn),
    })),
    // The word that the registration has gone may come late, when the next member has signed in.
    distinctUntilChanged((before, now) => !now.isGone && now.isLoggedIn === before.isLoggedIn),
    switchMap(({ isLoggedIn }) => {
      const stored = getState().firebase.deviceToken;
      return tokenObservable(stored).pipe(
        // A token that waits is dead when the next one comes.
        switchMap(token => whenOnline(token).pipe(switchMap(whenReady))),
        map(token => ({ token, isNewToMember: isLoggedIn && token !== stored })),
        catchError(() => EMPTY),
      );
    }),
    // Requests under way go on when another run begins; the site must hear of the newest token last.
    concatMap(({ token, isNewToMember }) => {
      if (isTokenOfAnother(getState())) return EMPTY; // the next one is on its way
      noteTokenHolder(getState());
      const register = defer(() =>
        getState().firebase.secretKey ? updateDevice(getState, token) : registerDevice(getState, token),
      );
      return isNewToMember ? registerPushToken(getState, token).pipe(mergeMap(() => register)) : register;
    }),
    filter(Boolean), // a site in trouble answers with nothing
    map(saveDevice),
    takeUntil(siteChange(actions)),
  );
};

/**
 * Whoever signs in or out gives up the registration; the phone then registers anew. After a member it does so under a new
 * token: sites keep the member's own in a second place, which no request clears. Where a sign-out couldn't see to that, as
 * the app ended or was offline, the next start or sign-in does.
 */
export const deleteFirebaseToken: Epic = (actions, { getState }, { buildConfig }) => {
  const forget = (uuid: string | null) => {
    if (isTokenOfAnother(getState())) quietly('Renewing the push token', renewToken);
    return forgetDevice(uuid);
  };
  return actions.pipe(
    onlyWhenFirebaseIsOn(buildConfig),
    filter(
      action =>
        isAction(action, 'LOGIN_SUCCESS', 'LOGOUT_SUCCESS') ||
        (isAction(action, 'FIREBASE_INITIALIZED', 'SOCIALLOGIN_SUCCESS') && isTokenOfAnother(getState())),
    ),
    filter(() => !getState().auth.siteIsGoingToChange),
    // Given up once: a second request would take the next member's registration, which the site may call the same.
    switchMap(action => {
      const { firebase } = getState();
      if (!firebase.secretKey)
        return from(renewToken()).pipe(
          ignoreElements(),
          catchError(() => EMPTY),
        );
      // Else the site goes on writing to the former member: a session that was over couldn't tell it.
      if (isAction(action, 'LOGOUT_SUCCESS') && action.isHeard) return of(forget(firebase.uuid));
      return deleteDevice(getState).pipe(map(() => forget(firebase.uuid)));
    }),
    takeUntil(siteChange(actions)),
  );
};
