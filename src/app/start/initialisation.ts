import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  filter,
  from,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  timer,
} from 'rxjs';

import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { checkForTokenValidation } from '@/features/auth/tokenCheck';
import { type AnyAction, isAction, makeAction } from '@/store/actions';
import type { Dependencies, Emission, Epic, StoreAccess } from '@/store/epic';
import { isAnotherPerson } from '@/store/people';
import { on } from '@/store/requests';
import { appInitialisationFailed } from '@/store/site/appInitialisation';
import { isDeviceOffline } from '@/store/site/network';

import { atRest } from './atRest';
import { appInitialisationBatchRequest } from './batch';
import { isCacheValid } from './cache';
import { loadFontsDynamic } from './settingsAnswer';

const dataLoaded = () => makeAction('APP_INITIALISATION_DATA_LOADED', {});

const failed = (error: unknown) => of(appInitialisationFailed(error));

const withCachedFonts = (store: StoreAccess, action: Emission) =>
  defer(() => loadFontsDynamic(store.getState().settings.settings)).pipe(switchMap(() => of(action)));

const inProgress = () => makeAction('APP_INITIALISATION_IN_PROGRESS', {});

const comesBack = on('NETWORK_STATUS_CHANGE', ({ online }) => online);

const askSite = (store: StoreAccess, dependencies: Dependencies, isFromCache: boolean) =>
  merge(
    appInitialisationBatchRequest(store, dependencies, isFromCache),
    checkForTokenValidation(dependencies.getApi(store.getState().config), store),
  );

/**
 * A reload closes the open pages, without a connection, too: they may be another member's. The site is asked once the
 * connection is back, and the start then ends once more: what features ask at its end has failed the first time.
 */
function initInOffline(
  actions: Observable<AnyAction>,
  store: StoreAccess,
  dependencies: Dependencies,
  isReload: boolean,
): Observable<Emission> {
  if (isCacheValid(store.getState())) {
    const opened = withCachedFonts(store, dataLoaded());
    const later = actions.pipe(
      filter(comesBack),
      take(1),
      switchMap(() => askSite(store, dependencies, false)),
    );
    return merge(isReload ? concat(of(inProgress()), opened) : opened, later);
  }
  const nothingKept: StartupErrorRecord = {
    errorType: errorTypes.noData,
    error: t('fxAppBuildTime:noOfflineContent'),
  };
  return failed(nothingKept);
}

/** Shows what is kept, then refreshes it; without anything kept, or for a reload, waits for the site. */
function initOnline(store: StoreAccess, dependencies: Dependencies, isReload: boolean): Observable<Emission> {
  const isFromCache = !isReload && isCacheValid(store.getState());
  const refresh = defer(() => askSite(store, dependencies, isFromCache));
  if (!isFromCache) return concat(of(inProgress()), refresh);
  const begin = withCachedFonts(store, makeAction('APP_INITIALISATION_DATA_LOADED_FROM_CACHE', {}));
  return concat(begin, atRest, refresh);
}

function isTrigger(action: AnyAction, { getState }: StoreAccess): boolean {
  if (isAction(action, 'SET_APP_LANGUAGE')) return action.forceReload === true;
  // What was asked for the member reaches nobody any more.
  if (isAction(action, 'LOGOUT_SUCCESS')) return getState().appInitialisation.isLoading === true;
  return isAnotherPerson(action) || isAction(action, 'APP_INITIALISATION_REQUESTED');
}

/** A look through other eyes begins or ends, or the language is another: nothing of what is shown may stay. */
const isReload = (trigger: AnyAction) => !isAction(trigger, 'APP_INITIALISATION_REQUESTED', 'LOGOUT_SUCCESS');

const pause = 30_000; // ms

/** An open app whose refresh has failed stays open, and asks again after a while, or when the connection is back. */
const refreshAgain: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(action => isTrigger(action, store) || isAction(action, 'APP_INITIALISATION_FAILED')),
    switchMap(action => {
      if (isTrigger(action, store) || !store.getState().appInitialisation.isLoaded) return EMPTY;
      return merge(timer(pause), actions.pipe(filter(comesBack))).pipe(
        take(1),
        switchMap(() => appInitialisationBatchRequest(store, dependencies, false)),
      );
    }),
  );

export const loadDataForAppInitialisation: Epic = (actions, store, dependencies) =>
  merge(
    actions.pipe(
      filter(action => isTrigger(action, store)),
      switchMap(trigger =>
        defer(dependencies.isDeviceOffline ?? isDeviceOffline).pipe(
          switchMap(isOffline =>
            isOffline
              ? initInOffline(actions, store, dependencies, isReload(trigger))
              : initOnline(store, dependencies, isReload(trigger)),
          ),
          catchError(failed),
        ),
      ),
    ),
    refreshAgain(actions, store, dependencies),
  );

/** A request met a route that the site doesn't have: its plugins may have changed, and with them the menu. */
export const restNoRouteHandler: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('HANDLE_REST_NO_ROUTE')),
    switchMap(() => appInitialisationBatchRequest(store, dependencies, false)),
  );

/** New settings bring new pages and keys, and take effect like those of a start. */
export const appSettingsBatchRequest: Epic = (actions, store, dependencies) => {
  /** The menu of a start that still runs comes first: tabs are built from it. One that fails stays failed. */
  const afterStart = (announcement: Emission) =>
    defer(() =>
      store.getState().appInitialisation.isLoading
        ? actions.pipe(
            filter(action => isAction(action, 'APP_INITIALISATION_FINISHED', 'APP_INITIALISATION_FAILED')),
            take(1),
            filter(action => isAction(action, 'APP_INITIALISATION_FINISHED')),
            map(() => announcement),
          )
        : of(announcement),
    );
  return actions.pipe(
    filter(on('SETTINGS_LOADING_SUCCESS')),
    mergeMap(() =>
      defer(() => from(appInitialisationBatchRequest(store, dependencies, false, true))).pipe(
        concatMap(action =>
          isAction(action, 'APP_INITIALISATION_DATA_LOADED') ? afterStart(action) : of(action),
        ),
        catchError(failed),
      ),
    ),
  );
};
