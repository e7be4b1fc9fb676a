import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import type { Translate } from '@/common/text';
import { AppLock } from '@/features/auth/lock/LocalAuth';
import { ModerationSheets } from '@/features/moderation/ModerationSheets';
import { AppWithNavigationState } from '@/frame/root/AppWithNavigationState';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ReactionsProvider } from '@/kits/posts/reactions/ReactionsProvider';
import { dialogs } from '@/platform/dialogs';
import { network } from '@/platform/network';
import type { NetworkState } from '@/platform/network/types';
import { screen } from '@/platform/screen';
import { room } from '@/platform/storage/holding';
import type { Dependencies } from '@/store/epic';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { loadLazyEpics } from '@/store/lazyEpics';
import type { SplashOptions } from '@/store/rebuild';
import { appInitialisationRequested } from '@/store/site/appInitialisation';
import { changeNetworkStatus } from '@/store/site/network';
import type { RootState } from '@/store/state';
import { ActionBottomSheetProvider } from '@/ui/actions/ActionBottomSheet';
import { afterFirstPages } from '@/ui/lists/firstPages';
import { AppDelayedRendering } from '@/ui/loaders/AppDelayedRendering';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { MaintenanceModeScreen } from '../gates/MaintenanceModeScreen';
import { reportError } from './crashReports';
import { OfflineToast } from './OfflineToast';
import { useFirstFrame } from './useFirstFrame';

interface Props {
  ioOptions: Dependencies;
  showSplashScreen(options: SplashOptions): void;
  onAppInitialized(): void;
  onAppInitalizationFailed(error: unknown): void;
}

interface Sandbox {
  sandbox?: { creating?: boolean; onboarding?: { loading?: boolean } };
}

/** A demonstration site is being made: there is nothing to navigate in yet. */
const isSandboxBusy = (state: RootState) => {
  const { sandbox } = state as Sandbox;
  return (
    getExternalCodeSetup().appInitialisationApi.sandboxEnabled &&
    Boolean(sandbox?.creating || sandbox?.onboarding?.loading)
  );
};

/** Starts the app again when the connection comes back after a start that failed without it. */
function useConnection() {
  const { getState, dispatch } = useAppStore();
  const follow = useCallback(
    ({ connected, type }: NetworkState) => {
      const { network: before, appInitialisation: start } = getState();
      if (!before.online && connected && start.error && !start.isLoading && !start.isLoaded)
        dispatch(appInitialisationRequested());
      // An undetermined connection is one as long as nothing fails.
      const isOnline = connected !== false;
      if (before.online !== isOnline || before.connectionType !== type)
        dispatch(changeNetworkStatus(isOnline, type));
    },
    [getState, dispatch],
  );
  useEffect(() => network.subscribe(follow), [follow]);
}

let isTold = false;

/** Once, until there was room again: whatever the app keeps from then on may be gone with its end. */
function useFullPhone(isDrawn: boolean, t: Translate) {
  useEffect(() => {
    if (!isDrawn) return undefined;
    return room.add(isThere => {
      if (!isThere && !isTold) dialogs.toast(t('common:phoneIsFull'));
      isTold = !isThere;
    });
  }, [isDrawn, t]);
}

const patience = 10_000; // ms that a member waits without a word
const shortStart = 500; // ms that need no sign of waiting
const restOfStart = 3000; // ms for the first screen's own pictures and requests

/** The first component inside the store: starts the app, and decides what shows while it starts. */
export function RootComponent({
  ioOptions,
  showSplashScreen,
  onAppInitialized,
  onAppInitalizationFailed,
}: Props) {
  const dispatch = useAppDispatch();
  const { t, ready: areTextsReady } = useTranslation('viewAs', { useSuspense: false });
  const { isLoading, isLoaded, error } = useAppSelector(state => state.appInitialisation);
  const isInMaintenance = useAppSelector(state => state.maintenanceMode.isMaintenanceModeOn);
  const hasLanguages = useAppSelector(state => Boolean(state.settings.settings.languages));
  const isWaiting = useAppSelector(isSandboxBusy);
  const branding = useAppSelector(state => state.settings.settings.branding);
  const isSwitchingMember = useAppSelector(state => state.user.viewAsLoading);

  useEffect(() => {
    dispatch(appInitialisationRequested());
    screen.lockPortrait();
  }, [dispatch]);
  useConnection();

  const isReady = Boolean(isLoaded) && areTextsReady && hasLanguages && !isWaiting && !isInMaintenance;
  // Drawn in a turn of its own: what screens do as soon as they show, such as loading pictures, then waits for the
  // first frame.
  const [isDrawn, setDrawn] = useState(false);
  useFirstFrame(isDrawn);
  useFullPhone(isDrawn, t);
  useEffect(() => {
    const turn = setTimeout(() => setDrawn(isReady));
    return () => clearTimeout(turn);
  }, [isReady]);
  useEffect(() => {
    if (!isDrawn) return undefined;
    // Whoever signs in soon after the start waits for a first page just then.
    const turn = setTimeout(() => afterFirstPages(() => void loadLazyEpics()), restOfStart);
    return () => clearTimeout(turn);
  }, [isDrawn]);

  const isStarted = Boolean(isLoaded) && !isLoading && hasLanguages && (isDrawn || !isReady);
  const wasStarted = useRef(false);
  // Before the frame is painted: it shows the first screen, not the splash once more.
  useLayoutEffect(() => {
    const wasStartedBefore = wasStarted.current;
    wasStarted.current = isStarted;
    if (isInMaintenance) onAppInitialized();
    else if (wasStartedBefore && isLoading) {
      showSplashScreen({ animated: true, toastText: isSwitchingMember ? t('viewAs:switch') : '' });
    } else if (isStarted && !wasStartedBefore) {
      if (getExternalCodeSetup().configApi.appSwitchEnabled)
        showSplashScreen({
          animated: true,
          splashScreenUrl: branding?.splash_screen_img,
          spinnerColor: branding?.splash_spinner_color,
        });
      onAppInitialized();
    } else if (isLoaded && !isLoading && !hasLanguages) {
      onAppInitalizationFailed('The settings of the site hold no languages.');
    }
  }, [isStarted, isLoading, isLoaded, isInMaintenance]); // oxlint-disable-line react/exhaustive-deps -- only the start's own steps count

  // The request goes on: when its answer comes after all, the app opens.
  const isPending = !isStarted && !error && !isWaiting && !isInMaintenance;
  useEffect(() => {
    if (!isPending) return undefined;
    const notice: StartupErrorRecord = {
      errorPlace: 'initialisation',
      errorType: errorTypes.noAnswerYet,
      error: '',
    };
    const timer = setTimeout(() => onAppInitalizationFailed(notice), patience);
    return () => clearTimeout(timer);
  }, [isPending, isLoading, onAppInitalizationFailed]);

  const last = useRef({ error, isInMaintenance });
  useEffect(() => {
    const before = last.current;
    last.current = { error, isInMaintenance };
    // While the site is looked after, a failed try changes nothing: the next one follows by itself.
    if (!error || isInMaintenance) return;
    if (before.isInMaintenance) dispatch(appInitialisationRequested());
    else if (error !== before.error) onAppInitalizationFailed(error);
  }, [error, isInMaintenance]); // oxlint-disable-line react/exhaustive-deps -- once for each failure

  return (
    <View style={styles.screen}>
      <PortalProvider>
        <ActionBottomSheetProvider>
          {isDrawn ? <OfflineToast t={t} /> : null}
          {isInMaintenance ? <MaintenanceModeScreen /> : null}
          {isDrawn && !isInMaintenance ? <AppWithNavigationState ioOptions={ioOptions} /> : null}
          {/* Seen when the app is rebuilt for a site without a splash picture. */}
          {isDrawn || isInMaintenance ? null : (
            <AppDelayedRendering loaderDelay={shortStart} renderChildrenDirectly>
              <ActivityIndicator size="large" style={styles.waiting} />
            </AppDelayedRendering>
          )}
          <ReactionsProvider />
          <ModerationSheets />
          <PortalHost />
        </ActionBottomSheetProvider>
      </PortalProvider>
      <AppLock t={t} forceShow={Boolean(isLoaded) && !isLoading} report={reportError} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, waiting: { flex: 1 } });
