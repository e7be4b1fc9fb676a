/*
 * Shows the page that replaces closed content, either one named by the route or the one the site
 * sets for the whole app. The page component is registered from elsewhere through `setAppPage`;
 * until then `StandInScreen` is drawn. A page from the route is drawn plainly, whereas the
 * app-wide one loses its main header and gets `SignOutButton` in place of a way back. That button,
 * or an external replacement for it, leads to the sign-in and ends the session.
 */
import type { ComponentType, ReactElement } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { NAV_HEIGHT } from '@/config/theme/dimensions';
import { HookBoundary } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import { getParam } from '@/navigation/routeNames';
import { signOutOfApp } from '@/navigation/signOut';
import type { ScreenNavigation } from '@/navigation/types';
import { makeAction } from '@/store/actions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { StandInScreen } from '../StandInScreen';

interface PageProps {
  pageId?: Id;
  navigation: ScreenNavigation;
  route: { name: string; params?: object };
  headerProps?: { getHeaderLeft(): ReactElement; alwaysShowHeaderLeft: boolean };
  hideMainPageHeader?: boolean;
  disableContentAnimation?: boolean;
  contentInsetTop?: number;
  contentOffsetY?: number;
}

/**
 * Adds this screen to the shared route types by declaration merging, so its parameters are typed
 * wherever routes are.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    AccessPageScreen: { pageId?: Id };
  }
}

/**
 * Module state, not React state: a later registration doesn't redraw a screen that is already
 * showing, so it has to happen before the first one is drawn.
 */
let AppPage: ComponentType<PageProps> | undefined;

/** The feature that draws pages of blocks hands over its page. */
export const setAppPage = (component: ComponentType<PageProps>) => {
  AppPage = component;
};

const back = { fontIconName: 'angle-left', weight: 400 };

/** The only way out for a member whom the site keeps on this page. */
function SignOutButton({ navigation }: { navigation: ScreenNavigation }) {
  const dispatch = useAppDispatch();
  const { colors } = useTheme();
  const signOut = () => {
    // The request takes the session's token along before the store forgets it.
    dispatch(signOutOfApp());
    dispatch(makeAction('LOGOUT_SUCCESS', {}));
  };
  // `leave` does both halves, moving to the sign-in before the store drops the session. `signOut`
  // is kept apart because a custom button below receives it by itself as `afterAction`.
  const leave = () => {
    navigation.dispatch(navigateAction({ name: 'LoginScreen' }));
    signOut();
  };
  const own = (
    <AppTouchableOpacity accessibilityLabel={t('settings:logout')} hitSlop={10} onPress={leave}>
      <Icon icon={back} tintColor={colors.headerIconColor} />
    </AppTouchableOpacity>
  );
  const Custom = getExternalCodeSetup().screenHooksApi.BackButtonComponent;
  // A custom button is drawn inside a boundary that also gets the app's own button.
  if (!Custom) return own;
  return (
    <HookBoundary hook={Custom} own={own}>
      <Custom
        navigation={navigation}
        headerColor={colors.headerIconColor}
        colors={colors}
        handlePressParam={leave}
        afterAction={signOut}
      />
    </HookBoundary>
  );
}

type Props = Pick<PageProps, 'navigation' | 'route'>;

/** The page that a member sees in place of what is closed: of one content, or of the whole app. */
export function AccessPageScreen({ navigation, route }: Props) {
  const ownPage = getParam<Id>('pageId', route);
  const appPage = useAppSelector(state => state.settings.settings.access_controls?.app?.restrict_page_id);
  const Page = AppPage ?? (StandInScreen as ComponentType<PageProps>);
  // The route's page wins over the app-wide one; an absent or zero id falls through to the site's
  // setting.
  if (ownPage) return <Page navigation={navigation} route={route} pageId={ownPage} />;
  // The inset and the offset are the same height with opposite signs, so they must change
  // together.
  return (
    <Page
      navigation={navigation}
      route={route}
      pageId={appPage}
      hideMainPageHeader
      disableContentAnimation
      contentInsetTop={NAV_HEIGHT}
      contentOffsetY={-NAV_HEIGHT}
      headerProps={{
        getHeaderLeft: () => <SignOutButton navigation={navigation} />,
        alwaysShowHeaderLeft: true,
      }}
    />
  );
}
