import {
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  finalize,
  groupBy,
  ignoreElements,
  map,
  merge,
  mergeMap,
  Observable,
  tap,
} from 'rxjs';

import type { Epic } from '@/store/epic';
import { isAnotherPerson } from '@/store/people';
import { on } from '@/store/requests';

import { retryPusherConnectionAction } from '../../data/liveActions';
import { getCurrentUserIdHash } from '../state/pusherSettings';
import { hasPusherConfigChanged, isClientMade } from './config';
import { getPusherSettingsFetchObservable } from './pusherData';
import { disconnectPusher, getPusherManager } from './PusherManager';

const starts = new Set<string>(['APP_INITIALISATION_FINISHED', 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS']);

export const loadPusherSettings: Epic = (actions, { getState }, { getApi }) => {
  const isMissing = () => {
    const state = getState();
    // The start may bring the data along, before there is a client; a conversation may make a client before the data come.
    const isUnknown = getCurrentUserIdHash(state) === undefined;
    return state.auth.isLoggedIn && (isUnknown || (isClientMade() && hasPusherConfigChanged(state)));
  };
  const load = () => getPusherSettingsFetchObservable(getState(), getApi);
  // Several of these come at once; one answer serves them all.
  const atStart = actions.pipe(
    filter(({ type }) => starts.has(type) && isMissing()),
    groupBy(() => getState().auth.token),
    mergeMap(ofMember => ofMember.pipe(exhaustMap(load))),
  );
  // Another name or picture makes another client, and all channels begin with the data.
  const afterChange = actions.pipe(
    map(() => getState().user.userObject),
    distinctUntilChanged(),
    filter(member => Boolean(member) && isClientMade() && hasPusherConfigChanged(getState())),
  );
  const wished = merge(actions.pipe(filter(on('PUSHER_SETTINGS_REQUESTED'))), afterChange);
  return merge(atStart, wished.pipe(mergeMap(load)));
};

/** After the site's wish to connect anew the client does so whenever it has been sent away. */
export const subscribePusherConnectionEvents: Epic = (actions, { getState }) => {
  const watched = new WeakSet<object>();
  return actions.pipe(
    filter(on('TRY_RECONNECT_PUSHER')),
    mergeMap(() => {
      const manager = getPusherManager(getState());
      if (watched.has(manager)) return EMPTY;
      watched.add(manager);
      const events = (event: string) =>
        new Observable<void>(subscriber => manager.bindConnectionEvent(event, () => subscriber.next()));
      return merge(
        events('connected').pipe(map(retryPusherConnectionAction)),
        events('disconnected').pipe(
          tap(() => manager.reconnect()),
          ignoreElements(),
        ),
      );
    }),
  );
};

/** Nothing that concerns one member reaches the store of the next, nor that of another site. */
export const unsubscribePusher: Epic = actions =>
  actions.pipe(filter(isAnotherPerson), tap(disconnectPusher), ignoreElements(), finalize(disconnectPusher));
