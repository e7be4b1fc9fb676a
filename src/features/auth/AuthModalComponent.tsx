/*
 * Runs a whole sign-in inside a sheet, on a navigation container that is independent of the app's
 * own. The store's config, auth and network state reach the inner screens as screen props,
 * together with an authModal record by which they can tell that they are in a sheet. Once the auth
 * state reports a login, an effect closes the sheet.
 */
import {
  NavigationContainer,
  type NavigationContainerRef,
  NavigationIndependentTree,
  type ParamListBase,
} from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { BARHEIGHT, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { screensWithActiveCallBacks } from '@/frame/focus/withActiveCallBacks';
import { RouteStack } from '@/frame/root/navigators';
import { screenPropsOf } from '@/frame/root/screenPropsOf';
import { configureRouteMap } from '@/hooks/appliers';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { AuthModalProps } from '@/kits/session/authModal';
import type { ModalRecord } from '@/navigation/modalContext';
import { ScreenPropsProvider } from '@/navigation/screenProps';
import { buildAuthStackScreens, buildMainStackCoreScreens } from '@/navigation/screenRegistry';
import { backKey } from '@/platform/backKey';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';

const closeIcon = { fontIconName: 'times', weight: 300 };
const closeButtonTopOffset = 12;

/**
 * PageScreen is borrowed from the main stack as UserAgreementScreen, the name that useAgreement
 * navigates to from inside the sheet. Where the registry gives no PageScreen, spreading undefined
 * adds no route. The customer's setup gets the map before the screens are wrapped.
 */
function buildRoutes() {
  const { PageScreen } = buildMainStackCoreScreens({});
  const routes = { ...buildAuthStackScreens(), ...(PageScreen && { UserAgreementScreen: PageScreen }) };
  return screensWithActiveCallBacks(configureRouteMap(getExternalCodeSetup(), 'Auth')(routes));
}

/** The back key leads back through the sheet's own screens; on the first of them it closes the sheet. */
function useWayBack() {
  const ref = useRef<NavigationContainerRef<ParamListBase>>(null);
  const [hasWay, setWay] = useState(false);
  // Listens only while the inner stack has a screen to return to, and returns true, React Native's
  // sign for a key that is handled. On the first screen nothing is subscribed here, so the key is
  // left to other listeners.
  useEffect(() => {
    if (!hasWay) return undefined;
    return backKey.subscribe(() => {
      ref.current?.goBack();
      return true;
    });
  }, [hasWay]);
  // Before the container is mounted the ref is null, which counts as no way back. Setting the same
  // boolean again changes nothing, so moving from the second screen to a third keeps the
  // subscription.
  return { ref, onStateChange: () => setWay(ref.current?.canGoBack() ?? false) };
}

/** The whole sign-in inside the sheet that lies over a guest's screen. */
export function AuthModalComponent({ modal }: { modal: ModalRecord }) {
  const { colors } = useTheme();
  const windowHeight = useWindowHeight();
  const config = useAppSelector(state => state.config);
  const auth = useAppSelector(state => state.auth);
  const online = useAppSelector(state => state.network.online);
  // Built once for the life of the sheet. Building on each render would wrap the screens anew, and
  // React would mount new component types afresh, losing what had been typed.
  const routes = useMemo(() => buildRoutes(), []);
  const wayBack = useWayBack();
  const { hideModal } = modal;
  const { isLoggedIn } = auth;
  // Watches the store and not the form, so the sheet closes whichever way of signing in succeeded.
  useEffect(() => {
    if (isLoggedIn) hideModal();
  }, [isLoggedIn, hideModal]);

  // The modal's own fields are spread first, and those set here replace any of the same name.
  const authModal: AuthModalProps = {
    ...modal,
    adjustToContentHeight: false,
    bottomPaddingFix: BARHEIGHT + 16 + (device.os === 'android' ? 2 * NAV_HEIGHT : 0),
    closeButtonTopOffset,
    // DoorCard passes its text colour; a caller that leaves the colour out gets authTextColor. The
    // disc behind the cross is shaded from that same colour, so the two change together.
    renderCloseButton: (style, color = colors.authTextColor) => (
      <IconButton
        icon={closeIcon}
        accessibilityLabel={t('common:close')}
        tintColor={color}
        hitSlop={20}
        size={18}
        pressHandler={hideModal}
        touchableStyle={[styles.close, { backgroundColor: shadeColor(color, 0.2) }, style]}
      />
    ),
  };
  // The sheet stands beside the app, whose screens have props of their own.
  const screenProps = { ...screenPropsOf({ config, auth, online }), authModal };
  // The sheet takes nine tenths of the window: a height of 800 gives 720.
  return (
    <View style={[styles.sheet, { height: windowHeight * 0.9 }]}>
      <ScreenPropsProvider screenProps={screenProps}>
        <NavigationIndependentTree>
          <NavigationContainer {...wayBack} documentTitle={{ enabled: false }}>
            <RouteStack routes={routes} initialRouteName="LoginScreen" />
          </NavigationContainer>
        </NavigationIndependentTree>
      </ScreenPropsProvider>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { width: '100%' },
  close: {
    position: 'absolute',
    end: 16,
    top: closeButtonTopOffset,
    zIndex: 10,
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
