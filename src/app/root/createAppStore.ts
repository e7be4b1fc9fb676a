import { buildConfig } from '@/config/build/buildConfig';
import type { ConfigRecord } from '@/config/build/types';
import { getLanguageManager } from '@/config/languages/LanguageManager';
import { userTransform } from '@/features/auth/userSlice';
import { getExternalCodeSetup, isCustomised } from '@/hooks/registry';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { cookies } from '@/platform/cookies';
import { motion } from '@/platform/motion';
import { type AppStore, configureStore } from '@/store/configureStore';
import type { Dependencies } from '@/store/epic';
import { loadLateReducers } from '@/store/lateReducers';
import { getPersistor, type Persistor } from '@/store/persistence/getPersistor';
import type { MultisiteState } from '@/store/rebuild';
import { configChanged, ofBuild } from '@/store/site/config';
import { getAppLanguage, setAppLanguage } from '@/store/site/settings';
import type { RootState } from '@/store/state';
import { forgetOldTexts } from '@/store/storedTexts';

import { connectStore } from './connectStore';
import { withServerUrl } from './movedSite';

/** Which site the app is built for, when it isn't simply the build's own. */
export interface ChosenSite {
  appId?: string;
  serverUrl?: string;
  configCache?: ConfigRecord; // of a server that the member has just changed to
  multisiteState?: MultisiteState;
  leftState?: Partial<Pick<RootState, 'user' | 'localAuthentication'>>; // of the network's site that is left
}

function initialSlices({ multisiteState, leftState }: ChosenSite): Partial<RootState> {
  if (!multisiteState || 'resetSubsite' in multisiteState) return {};
  const { authState: auth, sitesState, selectedSite } = multisiteState;
  const { user, localAuthentication } = leftState ?? {};
  const slices = {
    auth,
    sites: { ...sitesState, selectedSite },
    ...(localAuthentication && { localAuthentication }), // the phone's lock, whichever site it shows
  };
  if (!user?.isViewingAsUserId) return slices;
  // The whole network goes on answering as the viewed member, and doesn't say who is looking.
  return { ...slices, user: userTransform.afterRead(userTransform.beforeWrite(user)) };
}

/** Points the configuration at the chosen site of a network, and at the server that was switched to. */
function pointAtSite(store: AppStore, { appId, serverUrl, configCache, multisiteState }: ChosenSite) {
  const { sites } = store.getState();
  const { selectedSite } = sites;
  if (selectedSite) {
    const override = getExternalCodeSetup().appInitialisationApi.initialServerUrlOverrider(sites);
    store.dispatch(
      configChanged({
        root_server_url: buildConfig.server_url,
        server_url: (!multisiteState && override) || selectedSite.siteurl,
      }),
    );
  }
  const { server_url: current, root_server_url: root } = store.getState().config;
  if ((!serverUrl && !appId) || serverUrl === current) return;
  const isMainSite = Boolean(selectedSite) && !configCache;
  if (isMainSite && serverUrl === root) return;
  store.dispatch(
    configChanged({
      ...(serverUrl && (isMainSite ? { root_server_url: serverUrl } : { server_url: serverUrl })),
      ...(appId && { app_id: appId }),
    }),
  );
}

export async function createAppStore(
  site: ChosenSite,
  dependencies: Dependencies,
  userAgent: string,
): Promise<{ store: AppStore; persistor?: Persistor }> {
  // On phones this wakes the engine of web pages, which takes longer than reading what is kept.
  const cleared = cookies.clearAll();
  cleared.catch(() => undefined); // heard of once there is a store to end
  const registry = getExternalCodeSetup();
  // It may wrap any reducer and read any slice, from the first moment on.
  if (isCustomised()) await loadLateReducers();
  const build = (initialState: Partial<RootState>) => configureStore(initialState, registry, dependencies);
  // With a new server, what is kept belongs to the one that is left behind: the sign-in and all that came by it.
  const shouldRestore = !site.multisiteState && !site.configCache && !registry.configApi.appSwitchEnabled;
  const { store, persistor } = registry.reduxApi.isDataPersistingEnabled
    ? await getPersistor(build, initialSlices(site), shouldRestore, registry)
    : { store: build({}), persistor: undefined };

  try {
    await cleared;
    store.dispatch(configChanged(site.configCache ?? ofBuild()));
    pointAtSite(store, site);
    connectStore(store, userAgent);
    // The app ended before the site had answered: the phone may be in other hands by now.
    if (store.getState().auth.isLoggingOut) store.dispatch(logoutSuccess());
    if (buildConfig.redirectUrlEnabled) await withServerUrl(store);
    const language = await getLanguageManager().getCurrentLanguage();
    // Every list starts anew with another language: the kept ones stay while it is the same.
    if (language !== getAppLanguage(store.getState())) store.dispatch(setAppLanguage(language, false));
    motion.afterInteractions(forgetOldTexts);
  } catch (error) {
    persistor?.pause();
    store.end();
    throw error;
  }
  return { store, persistor };
}
