import type { ComponentType, ReactElement } from 'react';

import type { ThemeColors } from '@/config/theme/globalStyle';
import type { DrawnTabIcon, DrawnTabLabel } from '@/frame/tabs/tabIcons';
import type { TabSettings } from '@/frame/tabs/Tabs';
import type { TabRoots } from '@/navigation/menu/menuBuild';
import type { RouteName } from '@/navigation/routes';
import type { OneOf } from '@/records/common';
import type { MenuItemRecord } from '@/records/settings';
import type { RootState } from '@/store/state';

import { append, field, filter, hookApi, slot } from '../define';
import { tellHookFault } from '../faults';

/** A screen of a route map, with whatever else its map keeps of it. */
export interface RouteEntry {
  screen: ComponentType<never>;
  options?: unknown;
  routeName?: string;
  params?: object;
}
export type RouteMap = Readonly<Record<string, RouteEntry>>;

interface AddedRoute {
  id: string;
  routeName: string;
  component: ComponentType<never>;
  parentNavigator: OneOf<'All' | 'Main' | 'Auth'>;
}

type Props = Readonly<Record<string, unknown>>;
type NavigatorCallback = (navigator: unknown) => void;
type Wrapper = (component: ComponentType<never>) => ComponentType<never>;

type TabsFilter = (
  tabs: TabRoots,
  moreItem: Partial<MenuItemRecord>, // with its sections
  screensInEveryTab: () => RouteMap,
  isTabBarOnAllScreens: boolean,
) => TabRoots;
type RootFilter = <O extends { initialRouteName: string }>(
  routes: RouteMap,
  options: O,
  props: Props,
) => { routes: RouteMap; options: O };

/** An import that gives nothing, say: what the app has under that name stays. */
function isThere(component: unknown, name: string) {
  if (component) return true;
  const error = new Error(`There is no component for the screen "${name}".`);
  tellHookFault(error, error);
  return false;
}

/** Navigators: more screens, replaced ones, the tab bar, first screens. Read when they are built. */
export const createNavigationApi = () =>
  hookApi(
    {
      /** First screen after the sign-in; without one the tabs. */
      initialAfterAuthRoute: (_props: Props): string | null => null,
      /** Has the last word on it. */
      filterInitialAfterAuthRoute: (_props: Props, routeName: string) => routeName,
      filterAfterAuthRoutes: filter<(routes: RouteMap) => RouteMap>(),
      /** The switch between sign-in, app and the screens that may stand before them. */
      animatedSwitchNavigator: field<RootFilter>((routes, options) => ({ routes, options })),
      /** Part of them is read once, while the app loads. */
      screensWithoutTabBar: field<readonly string[]>([]),

      filterBottomTabsRoutes: filter<TabsFilter>(),
      filterBottomTabsSettings: filter<(settings: TabSettings, colors: ThemeColors) => TabSettings>(),
      bottomTabBar: slot(),
      bottomTabBarIcon: filter<(icon: ReactElement, tab: DrawnTabIcon) => ReactElement>(),
      bottomTabBarLabel: filter<(label: ReactElement, tab: DrawnTabLabel) => ReactElement>(),

      /** Properties of the root, laid over the app's own. */
      mapStateToProps: (_state: RootState): Props => ({}),
      /** Whether the root draws again; no answer leaves it to the app. */
      shouldComponentUpdate: (
        _props: Props,
        _nextProps: Props,
        _state: Props,
        _nextState: Props,
      ): boolean | undefined => undefined,

      // The app doesn't read the others.
      filterMultisiteDrawerSettings: (_props: Props, settings: unknown) => settings,
      defaultStackNavigatorConfig: field<Props>({}),
    },
    {
      newNavigationRoutes: field<AddedRoute[]>([]),
      screenReplacements: field<Record<string, ComponentType<never>>>({}),
      navigatorCreatedCallbacks: field<NavigatorCallback[]>([]),
      /** Changes the wrappers around the root, the first outermost; called once. */
      composeHocs: filter<(wrappers: readonly Wrapper[]) => readonly Wrapper[]>(),
      socialLoginEnabled: false,
      isBlurViewInIOSTabBar: false,
      // The app doesn't read the others.
      customIcons: field<Record<string, unknown>>({}),
      composeHooks: filter<(hooks: unknown) => unknown>(),
      iosBottomTabsIconRenderer: slot(),
    },
    api => ({
      /** A new screen, or with the id of a kind of menu item ("Main") the one that such items open. */
      addNavigationRoute(
        id: string,
        routeName: string,
        component: ComponentType<never>,
        parentNavigator: AddedRoute['parentNavigator'],
      ) {
        if (isThere(component, id))
          api.newNavigationRoutes.push({ id, routeName, component, parentNavigator });
      },
      /** By route, or by the kind of menu item that opens the screen. */
      replaceScreenComponent(key: OneOf<RouteName>, component: ComponentType<never>) {
        if (isThere(component, key)) api.screenReplacements[key] = component;
      },
      addNavigatorCreatedCallback: (callback: NavigatorCallback) =>
        append(api.navigatorCreatedCallbacks, callback),
      addComposeHocs(change: typeof api.composeHocs) {
        api.composeHocs = change;
      },
      /** Starts the sign-in with the social accounts, where build and site have them. */
      enableSocialLogin() {
        api.socialLoginEnabled = true;
      },
      enableBlurViewInIOSTabBar() {
        api.isBlurViewInIOSTabBar = true;
      },
      addCustomIcons(icons: Record<string, unknown>) {
        api.customIcons = { ...api.customIcons, ...icons };
      },
      AddComposeHooks(change: typeof api.composeHooks) {
        api.composeHooks = change;
      },
      setIosBottomTabsIcon(icon: typeof api.iosBottomTabsIconRenderer) {
        api.iosBottomTabsIconRenderer = icon;
      },
      setShowIosBottomTabsLabels(_value: unknown) {
        // Kept for customers' code of earlier versions.
      },
    }),
  );
