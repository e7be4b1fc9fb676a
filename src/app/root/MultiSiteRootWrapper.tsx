/*
 * Holds one life of the app at a time and replaces it as a whole. A rebuild shows the splash, lets
 * go of the global store, takes the old wrapper away, reads the saved site and then mounts a new
 * wrapper under another key. The splash lies outside the wrapper and so survives the change and
 * covers the gap. The functions that do this are bound to the store's rebuild module, from where
 * other code can call for them.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';

import { type ErrorType, errorTypes, type StartupErrorRecord } from '@/common/errors';
import { buildConfig } from '@/config/build/buildConfig';
import { BuildConfigContext } from '@/config/build/BuildConfigContext';
import { StorageManager } from '@/config/storage';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { AppStore } from '@/store/configureStore';
import {
  bindRebuild,
  globalStore,
  type MultisiteState,
  setGlobalStore,
  type SiteChange,
  type SplashOptions,
} from '@/store/rebuild';
import { sitesWillChange } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import type { ChosenSite } from './createAppStore';
import { RootWrapper } from './RootWrapper';
import { type SplashHandle, SplashscreenOverlay } from './splash/SplashscreenOverlay';

/**
 * These have a message of their own in AppIsOffLine; a type added there belongs here too, or the
 * splash stays up with an error of its own.
 */
const toldBelow: readonly ErrorType[] = [errorTypes.noAnswerYet, errorTypes.notFound, errorTypes.refused];

const savedSiteKey = 'SAVED_SITE_KEY';

async function readSavedSite(): Promise<Pick<ChosenSite, 'appId' | 'serverUrl'>> {
  try {
    // Nothing saved and a saved null both end as an empty object, which leaves the site passed to
    // begin as it is.
    return (JSON.parse((await StorageManager.getItem(savedSiteKey)) ?? '{}') ?? {}) as ChosenSite;
  } catch {
    return {}; // Better the build's own site than none.
  }
}

interface Life {
  number: number; // each gets a wrapper of its own
  /**
   * RootWrapper reads the site just once, when it mounts: another site takes effect only with
   * another number.
   */
  site: ChosenSite;
}

interface Props extends Pick<ChosenSite, 'appId' | 'serverUrl'> {
  handleResetAppSwitch?(): void; // back to the choice of the app that is shown
}

/** Outermost of the app: throws everything away and builds it again when it belongs to another site. */
export function MultiSiteRootWrapper({ appId: ownId, serverUrl: ownUrl, handleResetAppSwitch }: Props) {
  const splash = useRef<SplashHandle>(null);
  const [life, setLife] = useState<Life>();
  const chosen = useRef<ChosenSite>({});

  // The saved site is spread last and so wins: with appId 1 passed and 2 saved, the app starts
  // with 2. Other fields, such as leftState, stay, since no more than appId and serverUrl are
  // saved.
  const begin = useCallback(async (site: ChosenSite) => {
    chosen.current = { ...site, ...(await readSavedSite()) };
    // A restart counts on from the life before, 1001 to 1002. After a rebuild there is none, and
    // the clock gives a number unlike the earlier ones.
    setLife(before => ({ number: (before?.number ?? Date.now()) + 1, site: chosen.current }));
  }, []);

  // Must keep its identity between renders: the effect below depends on it, and a new object each
  // time would begin a new life at every render.
  const own = useMemo(() => ({ appId: ownId, serverUrl: ownUrl }), [ownId, ownUrl]);
  const rebuild = useMemo(() => {
    const beginAnew = (site: ChosenSite) => {
      // Removes the old wrapper at once, so that its cleanup runs and its screens don't stay while
      // storage is read.
      setLife(undefined);
      void begin(site);
    };
    return {
      changeSite({ appId, serverUrl, saveSelection, config: configCache, ...options }: SiteChange) {
        if (!appId && !serverUrl) return;
        splash.current?.showSplashScreen({ animated: true, ...options });
        // The next start must not take the sign-in there to the site of before.
        if (saveSelection) StorageManager.secureItem(savedSiteKey, JSON.stringify({ appId, serverUrl }));
        setGlobalStore(null);
        beginAnew({ appId, serverUrl, configCache });
      },
      changeMultiSiteSite(multisiteState: MultisiteState) {
        const nextSite = 'selectedSite' in multisiteState ? multisiteState.selectedSite : null;
        const { sandboxEnabled } = getExternalCodeSetup().appInitialisationApi;
        if (nextSite?.app_splash || sandboxEnabled)
          splash.current?.showSplashScreen({ animated: true, splashScreenUrl: nextSite?.app_splash });
        // The order matters: the old store hears of the change first, then its user and
        // localAuthentication are read to be carried over, and only then is it let go.
        globalStore?.dispatch(sitesWillChange(nextSite));
        const { user, localAuthentication }: Partial<RootState> = globalStore?.getState() ?? {};
        setGlobalStore(null);
        // With a next site the app id and server stay those last chosen; without one the app
        // returns to those it was given.
        const { appId, serverUrl } = nextSite ? chosen.current : own;
        beginAnew({ appId, serverUrl, multisiteState, leftState: { user, localAuthentication } });
      },
    };
  }, [begin, own]);

  // Binding comes first, so a rebuild can be asked for from the first life on. Another appId or
  // serverUrl in the props runs this again and begins a new life.
  useEffect(() => {
    bindRebuild(rebuild);
    void begin(own);
  }, [rebuild, begin, own]);

  const showSplashScreen = useCallback(
    (options: SplashOptions) => splash.current?.showSplashScreen(options),
    [],
  );
  const hideSplash = useCallback(() => {
    const hide = () => splash.current?.hideSplashScreen();
    // With the app switch on, RootComponent puts up the site's own splash just before this call;
    // the 3 seconds let it be seen.
    if (getExternalCodeSetup().configApi.appSwitchEnabled) setTimeout(hide, 3000);
    else hide();
  }, []);
  const showFailure = useCallback((error: unknown) => {
    // Not every failure is a record: a plain string has no errorType and so shows the splash's
    // general error. Only for noData is the error itself a text to show.
    const { errorType, error: text } = (error ?? {}) as Partial<StartupErrorRecord>;
    // The sheet below says more than that the site can't be reached.
    if (errorType && toldBelow.includes(errorType)) splash.current?.hideSplashScreen({ animated: false });
    else splash.current?.showInitializationError(errorType === 'noData' ? (text as string) : undefined);
  }, []);
  // Starts from everything last chosen, so a retry after a change of site still has its
  // multisiteState and leftState.
  const restart = useCallback(() => void begin(chosen.current), [begin]);
  const switchApp = useCallback(() => {
    setGlobalStore(null);
    handleResetAppSwitch?.();
  }, [handleResetAppSwitch]);
  const keepStore = useCallback((store: AppStore) => setGlobalStore(store), []);

  return (
    <SplashscreenOverlay ref={splash}>
      <BuildConfigContext value={buildConfig}>
        {life ? (
          <RootWrapper
            key={life.number}
            site={life.site}
            onStoreCreated={keepStore}
            onStoreFailedCreate={hideSplash}
            onAppInitialized={hideSplash}
            onAppInitializationFailed={showFailure}
            showSplashScreen={showSplashScreen}
            onRestart={restart}
            switchApp={switchApp}
          />
        ) : null}
      </BuildConfigContext>
    </SplashscreenOverlay>
  );
}
