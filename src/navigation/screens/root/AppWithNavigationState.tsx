import {
  NavigationContainer,
  type NavigationContainerRef,
  type ParamListBase,
  type Route,
} from '@react-navigation/native';
import { useCallback, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import type { Dependencies } from '@/store/epic';
import { useAppStore } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';
import { FilterSheetHost } from '@/ui/filters/FilterSheetHost';
import { AuthModalHost } from '@/ui/guests/AuthModalHost';
import { PortalHost } from '@/ui/Portal';
import { StoreToasts } from '@/ui/toasts/StoreToasts';
import { ToastProvider } from '@/ui/toasts/ToastProvider';

import { tellRouteChange } from '../../routeChanges';
import { type ScreenProps, ScreenPropsProvider } from '../../screenProps';
import { getCurrentRoute, type NavigationService } from '../../service';
import { OutsideLinks } from '../OutsideLinks';
import { Android15NavigationBar } from './Android15NavigationBar';
import { RouteStack } from './navigators';
import { useNavigationBuild } from './useNavigationBuild';

type ContainerRef = NavigationContainerRef<ParamListBase>;

/** Tells the service, the customer's code and whoever counts visits what the navigator does. */
function useNavigatorRef(service: NavigationService) {
  const navigator = useRef<ContainerRef>(null);
  const lastRoute = useRef<Route<string> | null>(null);
  const onNavigatorCreated = useCallback(
    (created: ContainerRef | null) => {
      navigator.current = created;
      service.setNavigator(created);
      if (created)
        for (const tell of getExternalCodeSetup().navigationApi.navigatorCreatedCallbacks) tell(created);
    },
    [service],
  );
  const readRoute = () => getCurrentRoute(navigator.current?.getRootState());
  const onReady = () => {
    lastRoute.current = readRoute();
  };
  const onStateChange = () =>
    requestAnimationFrame(() => {
      const now = readRoute();
      tellRouteChange(lastRoute.current, now);
      lastRoute.current = now;
    });
  return { ref: onNavigatorCreated, onReady, onStateChange };
}

function Navigation({ service }: { service: NavigationService }) {
  const { number, routes, initialRouteName } = useNavigationBuild();
  const container = useNavigatorRef(service);
  return (
    <NavigationContainer key={number} {...container} documentTitle={{ enabled: false }}>
      <RouteStack routes={routes} initialRouteName={initialRouteName} />
    </NavigationContainer>
  );
}

/** The values that screens read are those of this moment; live ones are in the store. */
function useScreenPropsRecord(): ScreenProps {
  const { getState } = useAppStore();
  const { calcFontSize, global, _globalStyles, colors } = useTheme();
  return useMemo(() => {
    const { config, auth, network } = getState();
    return {
      calcFontSize,
      _globalStyles,
      global,
      colors,
      config,
      platform: device.os,
      logo: sourceFromConfigImage(config.home_screen_logo_v1),
      t,
      auth,
      online: network.online,
      isFeatureEnabled,
    };
  }, []); // oxlint-disable-line react/exhaustive-deps -- the record of the mount
}

/** The app behind the start: navigators made of the site's menu, and everything that lies over all screens. */
export function AppWithNavigationState({ ioOptions }: { ioOptions: Dependencies }) {
  const screenProps = useScreenPropsRecord();
  const { bottomTabsBg } = useTheme().colors;
  return (
    <ScreenPropsProvider screenProps={screenProps}>
      <ToastProvider>
        <AuthModalHost>
          <FilterSheetHost>
            <View style={styles.screen}>
              <Navigation service={ioOptions.navigationService} />
              <PortalHost name="auth-modal" />
              <PortalHost name="advanced-search" />
              <PortalHost name="portal-scrollable-modal" />
              <Android15NavigationBar backgroundColor={bottomTabsBg} />
              <OutsideLinks navigationService={ioOptions.navigationService} />
            </View>
          </FilterSheetHost>
        </AuthModalHost>
        <StoreToasts />
      </ToastProvider>
    </ScreenPropsProvider>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
