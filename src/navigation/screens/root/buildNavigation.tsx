import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import type { StackNavigationOptions } from '@react-navigation/stack';

import type { MemberRecord } from '@/api/records/members';
import type { MenuItemRecord, MenuRecord, SettingsRecord } from '@/api/records/settings';
import { buildConfig } from '@/config/build/buildConfig';
import { shouldUseSocialLogin } from '@/config/build/predicates';
import { isAndroidEdgeToEdge } from '@/config/theme/dimensions';
import type { GlobalStyle } from '@/config/theme/globalStyle';
import type { RouteMap } from '@/hooks/apis/navigationApi';
import { configureRouteMap } from '@/hooks/appliers';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import type { ConfigState } from '@/store/site/config';
import { backButton, type BackButtonOptions } from '@/ui/buttons/backButton';

import { type FirstRouteInputs, getInitialSwitchRoute } from '../../firstRoute';
import { buildMenu, type MenuBuild } from '../../menuBuild';
import { buildMainMenuScreensMap } from '../../menuScreens';
import { aliases } from '../../routeTable';
import {
  buildAuthStackScreens,
  buildGateScreens,
  buildMainStackScreens,
  type Screen,
} from '../../screenRegistry';
import { AccessPageScreen } from '../access/AccessPageScreen';
import { screensWithActiveCallBacks, withActiveCallBacks } from '../focus/withActiveCallBacks';
import { MoreScreen } from '../more/MoreScreen';
import { NoTabbarScreen } from '../NoTabbarScreen';
import { Tabs, type TabSettings } from '../tabs/Tabs';
import { authScreenOptions, RouteStack } from './navigators';

/** A change of any of these builds the navigation anew and closes every open screen. */
export interface NavigationInputs extends FirstRouteInputs {
  menu: MenuRecord;
  initialItem: MenuItemRecord | null;
  user: Partial<MemberRecord> | null;
  config: ConfigState;
  settings: Partial<SettingsRecord>;
  showTabBarOnAllScreens: boolean;
  showMoreScreenInHeader: boolean;
  hasSocialLogin: boolean; // the site's feature
  theme: GlobalStyle;
}

export interface BuiltNavigation {
  number: number; // of the builds of this run
  routes: RouteMap; // of the root switch
  initialRouteName: string;
  menu: MenuBuild;
}

const withAliases = (routes: RouteMap): RouteMap => ({
  ...routes,
  ...Object.fromEntries(
    Object.entries(aliases).flatMap(([alias, name]) => {
      const entry = routes[name];
      return entry && !routes[alias] ? [[alias, entry]] : [];
    }),
  ),
});

function tabSettings(
  { theme, settings }: NavigationInputs,
  initialRouteName: string | undefined,
): TabSettings {
  const { colors } = theme;
  const tabBarStyle = {
    backgroundColor: colors.bottomTabsBg,
    borderTopColor: 'rgba(4, 7, 7, 0.1)',
    ...(device.os === 'ios' && { position: 'absolute' as const }),
    ...(device.os === 'android' && { paddingTop: 4, paddingBottom: 7 }),
    ...(isAndroidEdgeToEdge && { height: 56, paddingBottom: 0 }),
  };
  const tabBarOptions = {
    tabBarStyle,
    tabBarShowLabel: Boolean(settings.app_menu?.[device.os]?.show_labels),
    tabBarActiveTintColor: colors.bottomTabsActiveColor,
    tabBarInactiveTintColor: colors.bottomTabsColor,
    tabBarActiveBackgroundColor: colors.bottomTabsBg,
    tabBarInactiveBackgroundColor: colors.bottomTabsBg,
    tabBarHideOnKeyboard: true,
    headerShown: false,
  } satisfies BottomTabNavigationOptions;
  const { filterBottomTabsSettings } = getExternalCodeSetup().navigationApi;
  return filterBottomTabsSettings(
    { initialRouteName, tabBarOptions, stackOptions: { headerShown: false } },
    colors,
  );
}

const named = (component: React.ComponentType, displayName: string): Screen => {
  component.displayName = displayName;
  return component as unknown as Screen;
};

const stackOf = (
  name: string,
  routes: RouteMap,
  initialRouteName: string,
  options?: StackNavigationOptions,
) =>
  named(
    () => <RouteStack routes={routes} initialRouteName={initialRouteName} screenOptions={options} />,
    name,
  );

let builds = 0;

/** Makes the whole tree of navigators of the site's menu and the member's state. */
export function buildNavigation(inputs: NavigationInputs): BuiltNavigation {
  const registry = getExternalCodeSetup();
  const { navigationApi } = registry;
  const { colors } = inputs.theme;
  const linksHome = ({ navigation }: Pick<BackButtonOptions, 'navigation'>) => ({
    headerLeft: () => backButton({ navigation, headerColor: colors.headerIconColor, colors }),
  });
  const allRoutes = configureRouteMap(
    registry,
    'All',
  )(buildMainStackScreens({ optionsHomeLinks: linksHome }));
  const menuMap = configureRouteMap(registry, 'Main')(buildMainMenuScreensMap(allRoutes));
  const sharedRoutes = Object.fromEntries(
    Object.entries(withAliases(allRoutes)).filter(
      ([name]) => !navigationApi.screensWithoutTabBar.includes(name),
    ),
  );

  const menu = buildMenu({
    menu: inputs.menu,
    initialItem: inputs.initialItem,
    isLoggedIn: inputs.isLoggedIn,
    user: inputs.user,
    routes: sharedRoutes,
    menuMap,
    titleIcon: inputs.config.home_screen_logo_v1 || undefined,
    showTabBarOnAllScreens: inputs.showTabBarOnAllScreens,
    showMoreScreenInHeader: inputs.showMoreScreenInHeader,
    wrap: (screen, keepsTabBarSpace) => withActiveCallBacks(screen, keepsTabBarSpace, colors.bottomTabsBg),
    MoreScreen,
  });

  const tabs =
    Object.keys(menu.tabs).length > 0
      ? navigationApi.filterBottomTabsRoutes(
          menu.tabs,
          menu.moreItem ?? {},
          () => (inputs.showTabBarOnAllScreens ? menu.routes : {}),
          inputs.showTabBarOnAllScreens,
        )
      : undefined;
  const settings = tabs && tabSettings(inputs, menu.initialTab);
  const Main =
    tabs && settings ? named(() => <Tabs roots={tabs} settings={settings} />, 'Main') : NoTabbarScreen;

  const afterSignIn = navigationApi.filterAfterAuthRoutes({
    Main: { screen: Main as Screen },
    ...(inputs.showTabBarOnAllScreens ? {} : screensWithActiveCallBacks(menu.routes)),
  });
  const startRoute = navigationApi.filterInitialAfterAuthRoute(
    { ...inputs },
    navigationApi.initialAfterAuthRoute({ ...inputs }) ?? 'Main',
  );
  const usesSocialLogin =
    navigationApi.socialLoginEnabled && shouldUseSocialLogin(buildConfig) && inputs.hasSocialLogin;
  const authRoutes = screensWithActiveCallBacks(configureRouteMap(registry, 'Auth')(buildAuthStackScreens()));
  const gates = buildGateScreens();
  const lockRoutes = Object.fromEntries(
    ['AppLockScreen', 'ProductSingleScreen'].flatMap(name =>
      authRoutes[name] ? [[name, authRoutes[name]]] : [],
    ),
  );
  const isRestricted = inputs.appAccess?.can_access === false;

  const routes: RouteMap = {
    Auth: {
      screen: stackOf(
        'Auth',
        authRoutes,
        usesSocialLogin ? 'SocialLoginScreen' : 'LoginScreen',
        authScreenOptions,
      ),
    },
    noAuth: {
      screen: isRestricted ? AccessPageScreen : stackOf('noAuth', afterSignIn, startRoute),
    },
    AppLockScreen: { screen: stackOf('AppLockScreen', lockRoutes, 'AppLockScreen') },
    ...gates,
  };
  const initialRouteName = getInitialSwitchRoute(inputs);
  const result = navigationApi.animatedSwitchNavigator(routes, { initialRouteName }, { ...inputs });
  return {
    number: ++builds,
    routes: result.routes,
    initialRouteName: result.options.initialRouteName,
    menu,
  };
}
