/*
 * Shows the products that unlock the app and controls how a member can leave the screen.
 * LockProducts loads and lists the products, while AppLockScreen decides from settings, login
 * state and route params whether there is a way back and a profile button. Where there is no
 * screen to return to, the hardware back key signs the member out. The same signOut callback
 * serves that key, the header's back button and the profile sheet.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { LOCK_APP_ID, type ProductLocation } from '@/kits/purchases/data/products';
import { loadProductsForLockAppScreen } from '@/kits/purchases/data/purchaseActions';
import {
  selectErrorForScreen,
  selectLoadingStateForScreen,
  selectProductsIdsForScreen,
} from '@/kits/purchases/data/purchaseSelectors';
import { useProductPairs } from '@/kits/purchases/data/useProductPairs';
import { ProductsList } from '@/kits/purchases/list/ProductsList';
import { SubscribeMessage } from '@/kits/purchases/list/SubscribeMessage';
import { openProductSingleScreen } from '@/navigation/links/shortcuts';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { backKey } from '@/platform/backKey';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { canAccessApp, REGISTER_FLOW, shouldLockApp, whenToBuyOnRegister } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { backButton } from '@/ui/buttons/backButton';
import { backButtonProfile } from '@/ui/buttons/backButtonProfile';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

import { ProfileSheet } from './ProfileSheet';
import { useForcedSignOut } from './useForcedSignOut';

/**
 * All params are optional; the defaults are worked out in AppLockScreen from whether the app is
 * locked.
 */
interface Props {
  navigation: ScreenNavigation & { goBack(): void };
  route: {
    params?: {
      productLocation?: ProductLocation;
      allowNavigation?: boolean;
      hideLogoutButton?: boolean;
      withSignup?: boolean;
    };
  };
}

/**
 * Declaration merging adds this screen's params to the shared route table, so navigation to it is
 * type-checked.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    AppLockScreen: ParamsIn<Props>;
  }
}

/**
 * Kept outside the component and used when the route names no location of its own.
 */
const lockLocation: ProductLocation = { screenType: 'AppLockScreen' };

function LockProducts({ navigation, route }: Props) {
  const dispatch = useAppDispatch();
  const pairs = useProductPairs(useAppSelector(selectProductsIdsForScreen(LOCK_APP_ID)));
  const isLoading = useAppSelector(selectLoadingStateForScreen(LOCK_APP_ID)) !== 'idle';
  const error = useAppSelector(selectErrorForScreen(LOCK_APP_ID));
  const refresh = () => void dispatch(loadProductsForLockAppScreen());
  // Gives the effect below, which runs once, a function that still calls the current refresh.
  const load = useEffectEvent(refresh);
  useEffect(() => {
    // The request waits for the next animation frame, and leaving before that frame cancels it, so
    // a screen closed at once loads nothing.
    const frame = requestAnimationFrame(() => load());
    return () => cancelAnimationFrame(frame);
  }, []);
  return (
    <ProductsList
      storeProductPairs={pairs}
      isLoading={isLoading}
      error={error}
      onRefresh={refresh}
      onSelect={pair =>
        openProductSingleScreen(navigation, route, pair, route.params?.productLocation ?? lockLocation)
      }
      renderHeader={<SubscribeMessage />}
    />
  );
}

/** What opens the app, or what it keeps closed, for those who have paid. */
export function AppLockScreen({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  const isLocked = useAppSelector(shouldLockApp);
  const mayEnter = useAppSelector(canAccessApp);
  const isSignedIn = useAppSelector(state => state.auth.isLoggedIn);
  const buyingTime = useAppSelector(whenToBuyOnRegister);
  const isReloading = useAppSelector(state => state.settings.loading === 'loading');
  const user = useAppSelector(state => state.user.userObject);
  const pictures = usePictureSettings();
  const signOut = useForcedSignOut();
  const sheet = useRef<SheetHandle>(null);

  // The defaults apply only to params left out: a locked app gives no navigation but a profile
  // button, an open one the reverse. An explicit false from the route stays false even when the
  // default would be true.
  const {
    allowNavigation = !isLocked,
    hideLogoutButton = !isLocked,
    withSignup = false,
  } = route.params ?? {};
  // The AFTER flow overrides the param: even with allowNavigation true, this is false there.
  const mayGoBack = buyingTime !== REGISTER_FLOW.AFTER && allowNavigation;

  // Index 2 means that screens lie beneath, so the result is false and nothing else happens here.
  // With index 0, or no navigation state, the member is signed out and the result is true.
  const leave = useEffectEvent(() => {
    if (navigation.getState?.()?.index) return false;
    signOut();
    return true;
  });
  // Whatever subscribe returns becomes the effect's cleanup. It subscribes once, and the effect
  // event keeps leave reading the current navigation and signOut.
  useEffect(() => backKey.subscribe(() => leave()), []);

  const wayBack = () => {
    // A signed-in member loses the button only if going back isn't allowed and the route didn't
    // come with signup; someone signed out keeps it in each case.
    if (!mayGoBack && !withSignup && isSignedIn) return null;
    // Order matters: a signed-in member of a locked app gets the profile variant here, so the
    // plain button below is for those signed out or for an app that isn't locked. Its afterAction
    // signs out only a signed-in member who may not enter.
    if (isLocked && isSignedIn) return backButtonProfile({ navigation, global, name: t('common:back') });
    return backButton({
      navigation,
      headerColor: colors.headerIconColor,
      afterAction: mayEnter || !isSignedIn ? undefined : signOut,
    });
  };
  // This early return has to stay below all the hooks, or their order would change between renders
  // when the settings reload.
  if (isReloading)
    return (
      <View style={[styles.waiting, { backgroundColor: colors.bodyBg }]}>
        <ActivityIndicator color={colors.textIconColor} />
      </View>
    );
  return (
    <View style={global.settingsPage}>
      <Header
        global={global}
        headerBgColor={colors.headerBg}
        headerLeft={wayBack()}
        headerTitle={<BarTitle style={global.headerTitle}>{t('productsScreen:title')}</BarTitle>}
        headerRight={
          hideLogoutButton ? null : (
            <AppTouchableOpacity
              accessibilityLabel={user?.name ?? t('settings:logout')}
              onPress={() => sheet.current?.open()}
              style={styles.profile}
            >
              <AppAvatar source={getProfileImageSource(user, pictures)} size={32} />
            </AppTouchableOpacity>
          )
        }
        style={[styles.header, { borderBottomColor: colors.borderColor }]}
      />
      <LockProducts navigation={navigation} route={route} />
      <ProfileSheet ref={sheet} close={() => sheet.current?.close()} signOut={signOut} />
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  header: { borderBottomWidth: StyleSheet.hairlineWidth },
  profile: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
