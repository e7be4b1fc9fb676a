/*
 * Runs one life of the app, from creating its store to tearing it down. On mounting it fetches the
 * user agent and the language, creates the store, hands it to the parent and then draws
 * RootComponent inside it. Failures to create the store, to start the site or to draw all meet in
 * fail, which puts the sheet of AppIsOffLine over whatever is there. From the sheet a member can
 * try again, clear the data or go to another site of the network.
 */
import { Suspense, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { I18nextProvider } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Provider } from 'react-redux';

import { getApi } from '@/api/getApi';
import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import { buildConfig } from '@/config/build/buildConfig';
import { isTestApp } from '@/config/build/predicates';
import { i18n, initLanguage, t } from '@/config/languages/i18n';
import { IAPConnectionManager } from '@/kits/purchases/data/storeConnection';
import { LayerBoundary } from '@/navigation/ScreenBoundary';
import { getNavigationService } from '@/navigation/service';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { purchases } from '@/platform/purchases';
import type { AppStore } from '@/store/configureStore';
import type { Dependencies } from '@/store/epic';
import { dropKeptContent } from '@/store/keptContent';
import type { Persistor } from '@/store/persistence/getPersistor';
import { changeMultiSiteSite, type SplashOptions } from '@/store/rebuild';

import { LateDeveloperTools } from '../developer/LateDeveloperTools';
import { openDevSession } from '../developer/register';
import { AppIsOffLine } from './AppIsOffLine';
import { disconnectStore } from './connectStore';
import { reportError } from './crashReports';
import { type ChosenSite, createAppStore } from './createAppStore';
import { resetAppData } from './resetAppData';
import { RootComponent } from './RootComponent';

interface Props {
  site: ChosenSite;
  onStoreCreated(store: AppStore): void;
  onStoreFailedCreate(error: unknown): void;
  onAppInitialized(): void;
  onAppInitializationFailed(error: unknown): void;
  showSplashScreen(options: SplashOptions): void;
  onRestart(): void; // with another wrapper for the same site
  switchApp(): void;
}

/**
 * Called once in each life, and the same object goes to the store and to RootComponent.
 */
const ioOptions = (): Dependencies => ({
  navigationService: getNavigationService(),
  buildConfig,
  inApp: purchases,
  getApi,
  t,
});

/**
 * A record is known by its errorPlace. Anything else, such as the plain string RootComponent
 * passes when there are no languages, becomes the error of an internal one, so the sheet is sure
 * to get an object.
 */
const toRecord = (error: unknown): StartupErrorRecord =>
  (error as StartupErrorRecord | null)?.errorPlace
    ? (error as StartupErrorRecord)
    : { errorPlace: 'initialisation', errorType: errorTypes.appInternalError, error };

/** One life of the app: its store, connected to its site, and everything drawn from it. */
export function RootWrapper(props: Props) {
  const { site, onStoreCreated, onStoreFailedCreate, onAppInitialized, onAppInitializationFailed } = props;
  const dependencies = useMemo(() => ioOptions(), []);
  const [store, setStore] = useState<AppStore>();
  const [failure, setFailure] = useState<StartupErrorRecord>();
  const [attempt, setAttempt] = useState(1);

  const fail = useCallback(
    (error: unknown) => {
      setFailure(toRecord(error));
      // The parent gets the error as it was thrown, not the record: it looks for an errorType
      // itself.
      onAppInitializationFailed(error);
      // A developer's own code may be the reason: the session with their computer is the way out of it.
      if (isTestApp()) openDevSession().catch(() => undefined);
    },
    [onAppInitializationFailed],
  );

  useEffect(() => {
    let isHere = true;
    let persistor: Persistor | undefined;
    const start = async () => {
      const [userAgent] = await Promise.all([device.userAgent(), initLanguage()]);
      const created = await createAppStore(site, dependencies, userAgent);
      ({ persistor } = created);
      // Taken down while the store was being made: the cleanup has run already and had no
      // persistor to pause, so that is done here and the store is ended.
      if (!isHere) {
        persistor?.pause();
        created.store.end();
        return;
      }
      // The parent makes the store global before anything is drawn from it, so code that reads the
      // global store finds it from the first screen on.
      onStoreCreated(created.store);
      setStore(created.store);
    };
    start().catch((error: unknown) => {
      if (!isHere) return;
      onStoreFailedCreate(error);
      // Reports the cause inside a record rather than the record around it.
      reportError(
        (error as StartupErrorRecord | null)?.errorPlace ? (error as StartupErrorRecord).error : error,
        {
          error_type: 'app_initialisation',
        },
      );
      fail(error);
    });
    // A start still under way sees isHere and clears up after itself. A failure to end the
    // purchases is dropped, as this life has no more use for them.
    return () => {
      isHere = false;
      persistor?.pause();
      disconnectStore();
      IAPConnectionManager.setConnected(false);
      void dependencies.inApp.end().catch(() => undefined);
    };
    // oxlint-disable-next-line react/exhaustive-deps -- a wrapper lives for one site; another one gets its own
  }, []);

  const hasFault = useRef(false); // in drawing, maybe from what is kept
  const failToDraw = (error: unknown) => {
    hasFault.current = true;
    fail(error);
  };
  // Also takes away a sheet that came too early: after the notice of a slow start the request goes
  // on, and its answer may still open the app.
  const started = useCallback(() => {
    setFailure(undefined);
    onAppInitialized();
  }, [onAppInitialized]);
  const retry = () => {
    setFailure(undefined);
    props.showSplashScreen({ animated: true });
    // Kept content may be what can't be drawn, so it is dropped, but only after a fault in drawing
    // and while online: without a connection it could not be loaded again.
    if (store && hasFault.current && store.getState().network.online) dropKeptContent(store.dispatch, true);
    hasFault.current = false;
    // With a store, the new key mounts RootComponent afresh, and on mounting it asks for the start
    // again. Without one there is nothing to draw, and the parent makes a whole new wrapper.
    if (store) setAttempt(attempt + 1);
    else props.onRestart();
  };
  const clearData = () => {
    const rebuild = () => changeMultiSiteSite();
    props.showSplashScreen({ animated: true });
    // Rebuilds even if the reset fails; otherwise the member would be left with the splash.
    resetAppData().then(rebuild, rebuild);
  };

  // Read while drawing, without a subscription: a later change in the store draws nothing here. It
  // is enough for the sheet, since setting the failure draws anew. Without a store there are no
  // other sites and no button for them.
  const { sites: sitesState, auth: authState } = store?.getState() ?? {};
  const otherSites =
    sitesState?.sites?.filter(({ blog_id: id }) => id !== sitesState.selectedSite?.blog_id) ?? [];
  const chooseSite = async () => {
    const options = [...otherSites.map(({ blogname }) => blogname), t('common:cancel')];
    // Cancel comes after the sites: with two others the options are 0, 1 and cancel at 2, and
    // otherSites[2] is undefined, so nothing happens.
    const choice = await dialogs.choose({ title: t('sites:title'), options, cancelIndex: otherSites.length });
    const selectedSite = otherSites[choice];
    if (selectedSite && sitesState && authState) changeMultiSiteSite({ sitesState, authState, selectedSite });
  };

  // The sheet stands outside the boundary and the Provider, so it can be drawn when the screens
  // have failed and when there is no store at all.
  return (
    <I18nextProvider i18n={i18n}>
      <Suspense fallback={<View />}>
        <View style={styles.screen}>
          {store ? (
            <Provider store={store}>
              <LayerBoundary key={attempt} onFault={failToDraw}>
                <RootComponent
                  ioOptions={dependencies}
                  showSplashScreen={props.showSplashScreen}
                  onAppInitialized={started}
                  onAppInitalizationFailed={fail}
                />
              </LayerBoundary>
              <LateDeveloperTools switchApp={props.switchApp} />
            </Provider>
          ) : null}
          {failure ? (
            <AppIsOffLine
              message={failure}
              onRetry={retry}
              onClearAppCache={clearData}
              onOtherSite={otherSites.length > 0 ? () => void chooseSite() : undefined}
            />
          ) : null}
        </View>
      </Suspense>
    </I18nextProvider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
