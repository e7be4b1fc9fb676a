/*
 * Loads the sites of a member and moves the app from one server to another. loadSites fills the
 * list in the store. changeSite runs in fixed steps: load the other server's settings, warm its
 * pictures, pause, write the combined config to storage, and rebuild the app once that write has
 * succeeded. resetSitesConfigCache removes the same storage entry after LOGIN_SUCCESS.
 */
import { catchError, concat, concatMap, defer, EMPTY, filter, from, mergeMap, of, timer } from 'rxjs';

import { getApi, setOnExpireListener } from '@/api/getApi';
import { errorToAction } from '@/common/errors';
import type { ConfigRecord } from '@/config/build/types';
import { StorageManager } from '@/config/storage';
import { pictures } from '@/platform/pictures';
import type { SiteRecord } from '@/records/settings';
import { type AnyAction, isAction, makeAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic, StoreAccess } from '@/store/epic';
import { changeSite as rebuildForSite } from '@/store/rebuild';
import { on } from '@/store/requests';
import { getCombinedConfig } from '@/store/site/combinedConfig';
import { Features, isFeatureEnabled } from '@/store/site/features';
import {
  NEW_SITE_CONFIG_KEY,
  sitesLoading,
  sitesLoadingFailure,
  sitesLoadingSuccess,
} from '@/store/site/sites';
import type { RootState } from '@/store/state';

/**
 * Drops null and undefined and swallows a failed load, so callers can ignore the result.
 */
const preload = (uris: readonly (string | null | undefined)[]) =>
  pictures.preload(uris.filter(uri => typeof uri === 'string')).catch(() => undefined);

/** A signed-in member's sites, once after each start; after a failure with the next thing that happens. */
export const loadSites = createEpic<AnyAction, SiteRecord[]>({
  trigger(action: AnyAction, state: RootState) {
    if (isAction(action, 'FETCH_SITES')) return true;
    // FETCH_SITES skips these checks. Otherwise any action can start a load while restoredState is
    // set or the list is null. SITES_LOADING_FAILURE is left out because a failure could otherwise
    // set off the next load by itself, in a loop.
    const { restoredState, sites, sitesLoading: isLoading } = state.sites;
    return (
      (restoredState || sites === null) &&
      !isLoading &&
      state.auth.isLoggedIn &&
      !isAction(action, 'SITES_LOADING_FAILURE') &&
      isFeatureEnabled(state)(Features.MULTISITE)
    );
  },
  loadingActionBuilder: sitesLoading,
  requestPromiseBuilder: (_action, { auth }, api, token, appId, version) =>
    api.getFenwixAppSites(token, appId, version, auth.isLoggedIn ? auth.user?.user_id : null).then(sites => {
      // Not awaited: the list goes to the store without waiting for its pictures.
      for (const site of sites) void preload([site.home_screen_logo_v1, site.app_splash]);
      return sites;
    }),
  successActionBuilder: (_action, sites) => sitesLoadingSuccess(sites),
  errorActionBuilder: error => errorToAction(error, sitesLoadingFailure),
});

const pause = 500; // ms for the pictures of the new site

async function loadNewSite(store: StoreAccess, serverUrl: string) {
  const { hash: _hash, ...config } = store.getState().config;
  // Another server must not see this one's sign-in.
  const settings = await getApi({ server_url: serverUrl }).loadSettings(config.app_id ?? '');
  const newSiteConfig = getCombinedConfig<ConfigRecord>({ ...config, server_url: serverUrl }, settings);
  return { newSiteConfig, branding: settings.branding ?? {} };
}

/** To another server: its settings are loaded first, then the app is built anew for it. */
export const changeSite: Epic = (actions, store) =>
  actions.pipe(
    filter(action => isAction(action, 'CHANGE_SITE_REQUESTED')),
    mergeMap(({ serverUrl }) => {
      // Without an address, or with the current one, nothing is emitted, not even the loading
      // action.
      if (!serverUrl || serverUrl === store.getState().config.server_url) return EMPTY;
      // defer holds the request back until CHANGE_SITE_LOADING has been emitted; the config is
      // read at that moment too.
      const change = defer(() => loadNewSite(store, serverUrl)).pipe(
        concatMap(({ newSiteConfig, branding }) => {
          void preload([branding.splash_screen_img, branding.login_background_img]);
          const rebuild = () => {
            setOnExpireListener(null); // The store that is about to go must not hear of it any more.
            rebuildForSite({
              animated: true,
              saveSelection: true,
              serverUrl,
              config: newSiteConfig,
              splashScreenUrl: branding.splash_screen_img,
              ...(branding.splash_show_spinner && { spinnerColor: branding.splash_spinner_color }),
            });
          };
          return timer(pause).pipe(
            concatMap(() => {
              // The rebuild hangs on the write alone: the action below is emitted without waiting
              // for it, and a failed write leaves the present app in place.
              const written = StorageManager.setItem(NEW_SITE_CONFIG_KEY, JSON.stringify(newSiteConfig));
              written.then(rebuild, () => undefined);
              return of(makeAction('CHANGE_SITE_SAVE_CONFIG', { newSiteConfig }));
            }),
          );
        }),
        catchError((error: unknown) => of(makeAction('CHANGE_SITE_FAILED', { error }))),
      );
      return concat(of(makeAction('CHANGE_SITE_LOADING', {})), change);
    }),
  );

/** A fresh sign-in ends the use of a stored change of server. */
export const resetSitesConfigCache: Epic = actions =>
  actions.pipe(
    filter(on('LOGIN_SUCCESS')),
    mergeMap(() => {
      // Not waited for, and a failed removal is ignored: CHANGE_SITE_RESET follows in either case.
      StorageManager.removeItem(NEW_SITE_CONFIG_KEY).catch(() => undefined);
      return from([makeAction('CHANGE_SITE_RESET', {})]);
    }),
  );
