import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  map,
  mergeMap,
  repeat,
  ReplaySubject,
  switchMap,
  takeUntil,
  timer,
  using,
} from 'rxjs';

import { lifecycle } from '@/platform/lifecycle';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';

import { userPresenceUpdate } from './presenceActions';
import { presencePath } from './presencePath';
import { getUserIdsForOnlineStatus } from './userPresence';

const usualInterval = 15; // seconds

const memberLists = new Set<string>([
  'FRIENDS_FETCH_SUCCESS',
  'MEMBERS_FETCH_SUCCESS',
  'GROUP_MEMBERS_FETCH_SUCCESS',
]);

function isStart(action: AnyAction, { auth }: RootState): boolean {
  if (isAction(action, 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS')) return true;
  if (!auth.isLoggedIn) return false;
  if (isAction(action, 'BLOCK_CONTENT_DATA_SUCCESS')) return action.block.type === 'fxapp/members';
  const isList = memberLists.has(action.type) || isAction(action, 'MESSAGES_FETCH_SUCCESS');
  return isAction(action, 'APP_INITIALISATION_FINISHED') || (isList && action.refresh === true);
}

const isEnd = (action: AnyAction): boolean =>
  isAction(
    action,
    'BLOCK_CONTENT_DATA_SUCCESS',
    'LOGOUT_SUCCESS',
    'VIEW_AS_SWITCH_REQUEST',
    'VIEW_AS_RESTORE_REQUEST',
  ) ||
  (action.refresh === true && (memberLists.has(action.type) || isAction(action, 'MESSAGES_FETCH_REQUESTED')));

/** Asks who is online, again and again, while the app is in front. */
export const updateUserPresence: Epic = (actions, store, { getApi }) => {
  const end = actions.pipe(filter(isEnd));

  const cycle = () => {
    const state = store.getState();
    const ids = getUserIdsForOnlineStatus(state);
    if (ids.length === 0) return EMPTY;
    const settings = getPlatformSettings(state);
    const path = presencePath(settings[Settings.PRESENCE_ENPOINT], state.config.server_url);
    const interval = (Number(settings[Settings.PRESENCE_UPDATE_INTERVAL]) || usualInterval) * 1000;

    const ask = defer(() =>
      asObservable(getApi(store.getState().config).updateUserPresence({ ids }, path)).pipe(
        map(records => userPresenceUpdate(Object.fromEntries(records.map(record => [record.id, record])))),
        catchError(() => EMPTY), // the dots stay as they were until the next answer
      ),
    );
    const turn = timer(interval).pipe(mergeMap(() => (lifecycle.state() === 'active' ? ask : EMPTY)));
    // The first question is answered even if the loop has been ended meanwhile.
    const ended = new ReplaySubject<unknown>(1);
    return using(
      () => end.subscribe(ended),
      () => concat(ask, turn.pipe(repeat(), takeUntil(ended))),
    );
  };

  return actions.pipe(
    filter((action: AnyAction) => isStart(action, store.getState())),
    filter(() => !isPlatformDisabled(store.getState().settings.settings)),
    switchMap(cycle),
  );
};
