/*
 * Turns the site's settings, its menu and the member's state into the routes of the root switch
 * and the name of the first one. The main screens are made first, then the menu and its tabs from
 * them, then the stack for signed-in use, and last the big states around it. Between these steps
 * the customer's hooks may change the result. Empty route maps and unknown first names from them
 * are reported and replaced by the app's own, so the order matters: each choice is checked against
 * the routes that are left by then.
 */
import type { BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import type { StackNavigationOptions } from '@react-navigation/stack';

import { buildConfig } from '@/config/build/buildConfig';
import { shouldUseSocialLogin } from '@/config/build/predicates';
import { isPreview } from '@/config/preview';
import { isAndroidEdgeToEdge } from '@/config/theme/dimensions';
import { globalStyle, type ThemeColors } from '@/config/theme/globalStyle';
import type { RouteEntry, RouteMap } from '@/hooks/apis/navigationApi';
import { configureRouteMap } from '@/hooks/appliers';
import { tellHookFault } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getInitialSwitchRoute } from '@/navigation/firstRoute';
import { buildMenu, type MenuBuild } from '@/navigation/menu/menuBuild';
import { buildMainMenuScreensMap } from '@/navigation/menu/menuScreens';
import type { RouteName } from '@/navigation/routes';
import { aliases } from '@/navigation/routeTable';
import {
  buildAuthStackScreens,
  buildGateScreens,
  buildMainStackScreens,
  limitLinksTo,
  type Screen,
} from '@/navigation/screenRegistry';
import { device } from '@/platform/device';
import type { MenuItemRecord } from '@/records/settings';
import { Features } from '@/store/site/features';
import { backButton, type BackButtonOptions } from '@/ui/buttons/backButton';

import { AccessPageScreen } from '../access/AccessPageScreen';
import { screensWithActiveCallBacks, withActiveCallBacks } from '../focus/withActiveCallBacks';
import { MoreScreen } from '../lazyScreens';
import { NoTabbarScreen } from '../NoTabbarScreen';
import { Tabs, type TabSettings } from '../tabs/Tabs';
import type { ContainerValues } from './containerValues';
import { authScreenOptions, navigationConfig, RouteStack, transitionSpec } from './navigators';
import { stackOptions } from './screenOptions';

export interface BuiltNavigation {
  number: number; // of the builds of this run
  routes: RouteMap; // of the root switch
  initialRouteName: string;
  /**
   * As it was before the customer's code filtered the tabs, so it can hold tabs that aren't shown.
   */
  menu: MenuBuild;
}

/**
 * An alias points to the very same entry as the route it stands for. A route that already has the
 * alias as its name wins, and an alias of a route that isn't there is skipped.
 */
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
  settings: ContainerValues['settings'],
  colors: ThemeColors,
  { initialTab, tabs }: MenuBuild,
): TabSettings {
  // Later spreads win: edge to edge on Android the lower padding is 0 instead of 7, while the
  // height stays 56. On iOS the bar is taken out of the layout, so screens reach under it.
  const tabBarStyle = {
    backgroundColor: colors.bottomTabsBg,
    borderTopColor: 'rgba(0, 0, 0, 0.1)',
    ...(device.os === 'ios' && { position: 'absolute' as const }),
    // Room for an icon and its label.
    ...(device.os === 'android' && { height: 56, paddingTop: 4, paddingBottom: 7 }),
    ...(isAndroidEdgeToEdge && { paddingBottom: 0 }),
  };
  // Without a setting for this platform the labels stay hidden.
  const tabBarOptions = {
    tabBarStyle,
    tabBarShowLabel: Boolean(settings.app_menu?.[device.os]?.show_labels),
    tabBarActiveTintColor: colors.bottomTabsActiveColor,
    tabBarInactiveTintColor: colors.bottomTabsColor,
    tabBarActiveBackgroundColor: colors.bottomTabsBg,
    tabBarInactiveBackgroundColor: colors.bottomTabsBg,
    tabBarHideOnKeyboard: true,
    headerShown: false,
    intialItem: Object.values(tabs)[0]?.screen.initialRouteParams.item,
  } satisfies BottomTabNavigationOptions & { intialItem?: MenuItemRecord };
  const { filterBottomTabsSettings } = getExternalCodeSetup().navigationApi;
  const own: TabSettings = {
    swipeEnabled: false,
    tabBarPosition: 'bottom',
    initialRouteName: initialTab,
    tabBarOptions,
    stackOptions,
  };
  // Laid over only one level deep: tab bar options that the customer returns replace the whole
  // object, not single values in it.
  return { ...own, ...filterBottomTabsSettings(own, colors) };
}

/**
 * Writes to the component it is given, so pass one made for this purpose and not a shared one.
 */
const named = (component: React.ComponentType, displayName: string): Screen => {
  component.displayName = displayName;
  return component as unknown as Screen;
};

/**
 * Each call makes a new component type, and React would mount everything below it anew. Call it
 * while building, not while drawing.
 */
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

/** The same screens stand in every tab: one wrapper each is enough. */
function wrappedOnce(backgroundColor: string) {
  // Keyed by the entry object, not by its name: a copied entry would get a second wrapper.
  const known = new Map<RouteEntry, RouteEntry>();
  return (routes: RouteMap): RouteMap => {
    // For a second tab with the same routes nothing is left here, and the wrappers of the first
    // are used again.
    const fresh = Object.entries(routes).filter(([, entry]) => !known.has(entry));
    const wrapped = screensWithActiveCallBacks(Object.fromEntries(fresh), true, backgroundColor);
    for (const [name, entry] of fresh) known.set(entry, wrapped[name] as RouteEntry);
    // Names that share one entry, as aliases do, end up with one wrapper, the last that was made
    // for it.
    return Object.fromEntries(
      Object.entries(routes).map(([name, entry]) => [name, known.get(entry) as RouteEntry]),
    );
  };
}

/** The route that a customer's code wants to begin with. The navigation kit would end the app over an unknown name. */
function firstOf(routes: RouteMap, wanted: string, own: string, hook: object): string {
  // With "Shop" wanted and no such route, the fault is reported against the hook and the app's own
  // name is returned.
  if (routes[wanted]) return wanted;
  const known = Object.keys(routes).join(', ');
  tellHookFault(hook, new Error(`No screen "${wanted}" to begin with. Known: ${known}.`));
  return own;
}

/** The screens that a customer's code leaves. The navigation kit would end the app over a navigator without any. */
function someOf<R extends object>(left: R, own: R, hook: object): R {
  // Only an empty result is refused; a customer may leave out as many screens as they like short
  // of that.
  if (Object.keys(left).length > 0) return left;
  tellHookFault(hook, new Error(`No screen is left of: ${Object.keys(own).join(', ')}.`));
  return own;
}

/**
 * The order follows the names, and names without a route are skipped rather than giving an empty
 * entry.
 */
const only = (routes: RouteMap, names: readonly string[]): RouteMap =>
  Object.fromEntries(names.flatMap(name => (routes[name] ? [[name, routes[name]]] : [])));

/** What opens from the page that the site shows in place of the whole app: the ways to become a member, and web pages. */
const besideAccessPage: readonly RouteName[] = [
  'AccessPageScreen',
  'BlockScreen',
  'PageScreen',
  'ProductsScreen',
  'ProductSingleScreen',
];

let builds = 0;

/** Makes the whole tree of navigators of the site's menu and the member's state. */
export function buildNavigation(values: ContainerValues): BuiltNavigation {
  const registry = getExternalCodeSetup();
  const { navigationApi } = registry;
  const { settings, menuSettings, isFeatureEnabled, showTabBarOnAllScreens } = values;
  const { colors, global } = globalStyle(values.config.styles);
  const appAccess = settings.access_controls?.app;
  const { home_screen_logo_v1: logo } = values.config;
  const linksHome = ({ navigation }: Pick<BackButtonOptions, 'navigation'>) => ({
    headerLeft: () => backButton({ navigation, headerColor: colors.headerIconColor, colors }),
  });
  // The customer's changes are applied before anything is derived from these routes, so the menu,
  // the tabs and the access page start from the changed screens.
  const allRoutes = configureRouteMap(
    registry,
    'All',
  )(buildMainStackScreens({ optionsHomeLinks: linksHome }));
  const menuMap = configureRouteMap(registry, 'Main')(buildMainMenuScreensMap(allRoutes));
  // Aliases are added first and each name is tested by itself, so excluding a route doesn't
  // exclude its alias.
  const sharedRoutes = Object.fromEntries(
    Object.entries(withAliases(allRoutes)).filter(
      ([name]) => !navigationApi.screensWithoutTabBar.includes(name),
    ),
  );

  // One cache for each build, since the wrappers hold this build's colour. Without the tab bar on
  // all screens the tabs get nothing extra; the screens are added above them further down.
  const screensInTabs = showTabBarOnAllScreens ? wrappedOnce(colors.bottomTabsBg) : () => ({});
  const menu = buildMenu({
    menu: menuSettings.menu,
    initialItem: menuSettings.initialItem,
    isLoggedIn: values.isLoggedIn,
    user: values.user,
    screens: allRoutes,
    routes: sharedRoutes,
    menuMap,
    titleIcon: logo ? (registry.appPagesHooksApi.homePageTitleIcon ?? logo) : undefined,
    showTabBarOnAllScreens,
    showMoreScreenInHeader: values.showMoreScreenInHeader,
    wrap: (screen, keepsTabBarSpace) => withActiveCallBacks(screen, keepsTabBarSpace, colors.bottomTabsBg),
    screensInTabs,
    MoreScreen,
  });

  // A menu without tabs skips the customer's filter and leads to NoTabbarScreen. The shared
  // screens are passed as a function, so they are wrapped only when the filter asks for them.
  const tabs =
    Object.keys(menu.tabs).length > 0
      ? someOf(
          navigationApi.filterBottomTabsRoutes(
            menu.tabs,
            menu.moreItem ?? {},
            () => screensInTabs(menu.routes),
            showTabBarOnAllScreens,
          ),
          menu.tabs,
          navigationApi.filterBottomTabsRoutes,
        )
      : undefined;
  const tabOptions = tabs && tabSettings(settings, colors, menu);
  const Main =
    tabs && tabOptions ? named(() => <Tabs roots={tabs} settings={tabOptions} />, 'Main') : NoTabbarScreen;

  // The first hook may return nothing, which means Main; the second has the last word. The name
  // can't be checked yet, as the routes it must be among are made below.
  const wantedRoute = navigationApi.filterInitialAfterAuthRoute(
    values,
    navigationApi.initialAfterAuthRoute(values) || 'Main',
  );
  const usesSocialLogin =
    !isPreview() &&
    navigationApi.socialLoginEnabled &&
    shouldUseSocialLogin(buildConfig) &&
    isFeatureEnabled(Features.SOCIAL_LOGIN);
  const authRoutes = screensWithActiveCallBacks(configureRouteMap(registry, 'Auth')(buildAuthStackScreens()));
  const gates = buildGateScreens();
  // A locked app has a stack of at most these two screens, so no other can be opened within it.
  const lockRoutes = only(authRoutes, ['AppLockScreen', 'ProductSingleScreen']);
  // Made once and used twice: as a big state of its own and as a screen above the tabs.
  const AppLock = stackOf('AppLockScreen', lockRoutes, 'AppLockScreen');
  // When the tab bar shows on all screens, the menu's routes already stand inside the tabs and
  // aren't repeated here.
  const ownAfterSignIn: RouteMap = {
    AppLockScreen: { screen: AppLock },
    Main: { screen: Main as Screen },
    ...(showTabBarOnAllScreens ? {} : screensWithActiveCallBacks(menu.routes)),
  };
  const { filterAfterAuthRoutes } = navigationApi;
  const afterSignIn = someOf(filterAfterAuthRoutes(ownAfterSignIn), ownAfterSignIn, filterAfterAuthRoutes);
  // Checked after the filter, which may have removed the wanted screen.
  const startRoute = firstOf(afterSignIn, wantedRoute, 'Main', navigationApi.initialAfterAuthRoute);
  // Only an explicit false restricts; a site without this setting stays open.
  const isRestricted = appAccess?.can_access === false;

  // Under restriction noAuth is a single page without a stack, so the few screens it leads to have
  // to stand beside it in the switch. Of entries with the same name the later one wins.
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
    AppLockScreen: { screen: AppLock },
    ...gates,
    ...(isRestricted && screensWithActiveCallBacks(only(allRoutes, besideAccessPage))),
  };
  const initialRouteName = getInitialSwitchRoute({
    ...values,
    appAccess,
    hasToChooseSite: isFeatureEnabled(Features.MULTISITE) && values.sites.selectedSite === null,
  });
  const rootOptions = { ...navigationConfig(global.appHeaderTitle), transitionSpec, initialRouteName };
  const own = { routes, options: rootOptions };
  // The customer may return only routes or only options; what is missing stays the app's own.
  const result = { ...own, ...navigationApi.animatedSwitchNavigator(routes, rootOptions, values) };
  // Called for every build, with undefined when there is no restriction, so that names given by an
  // earlier restricted build aren't left standing.
  limitLinksTo(isRestricted ? Object.keys(result.routes) : undefined);
  // The counter is raised before it is read, so the first build has number 1.
  return {
    number: ++builds,
    routes: result.routes,
    initialRouteName: firstOf(
      result.routes,
      result.options.initialRouteName,
      initialRouteName,
      navigationApi.animatedSwitchNavigator,
    ),
    menu,
  };
}
