import type { ComponentType, ReactElement } from 'react';

import type { RootState } from '@/store/state';

import { append, hookApi, same, slot } from '../define';

type Props = Readonly<Record<string, unknown>>;
type NavigatorCallback = (navigator: unknown) => void;

/** A screen of a route map, with whatever else its map keeps of it. */
export interface RouteEntry {
  screen: ComponentType<never>;
  options?: unknown;
  routeName?: string;
  params?: object;
}
export type RouteMap = Readonly<Record<string, RouteEntry>>;

export interface AddedRoute {
  id: string;
  routeName: string;
  component: ComponentType<never>;
  parentNavigator: 'All' | 'Main' | 'Auth' | (string & {});
}

/** Navigators: more screens, replaced ones, the tab bar, first screens. */
export const createNavigationApi = () =>
  hookApi(
    {
      socialLoginEnabled: false,
      filterMultisiteDrawerSettings: (_props: Props, settings: unknown) => settings,
      filterInitialAfterAuthRoute: (_props: Props, routeName: string) => routeName,
      initialAfterAuthRoute: (_props: Props): string | null => null,
      customIcons: {} as Record<string, unknown>,
      composeHooks: same,
      iosBottomTabsIconRenderer: slot(),
      isBlurViewInIOSTabBar: false,
      shouldComponentUpdate: (..._propsAndStates: unknown[]): boolean | undefined => undefined,
      mapStateToProps: (_state: RootState): Props => ({}),
      defaultStackNavigatorConfig: {} as Props,
      newNavigationRoutes: [] as AddedRoute[],
      screenReplacements: {} as Record<string, ComponentType<never>>,
      navigatorCreatedCallbacks: [] as NavigatorCallback[],
      filterBottomTabsSettings: <S extends object>(settings: S, _colors: unknown): S => settings,
      filterBottomTabsRoutes: <R extends object>(routes: R, ..._context: unknown[]): R => routes,
      filterAfterAuthRoutes: <R extends object>(routes: R): R => routes,
      composeHocs: <H>(wrappers: readonly H[]): readonly H[] => wrappers,
      bottomTabBarIcon: (icon: ReactElement, _context: object): ReactElement => icon,
      bottomTabBarLabel: (label: ReactElement, _context: object): ReactElement => label,
      bottomTabBar: slot(),
      animatedSwitchNavigator: <R, O>(routes: R, options: O, _props: Props) => ({ routes, options }),
      screensWithoutTabBar: [] as readonly string[],
    },
    api => ({
      enableSocialLogin() {
        api.socialLoginEnabled = true;
      },
      addCustomIcons(icons: Record<string, unknown>) {
        api.customIcons = { ...api.customIcons, ...icons };
      },
      setShowIosBottomTabsLabels(_value: unknown) {
        // Kept for customers' code of earlier versions.
      },
      AddComposeHooks(compose: typeof same) {
        api.composeHooks = compose;
      },
      setIosBottomTabsIcon(icon: typeof api.iosBottomTabsIconRenderer) {
        api.iosBottomTabsIconRenderer = icon;
      },
      enableBlurViewInIOSTabBar() {
        api.isBlurViewInIOSTabBar = true;
      },
      addNavigationRoute(
        id: string,
        routeName: string,
        component: ComponentType<never>,
        parentNavigator: AddedRoute['parentNavigator'],
      ) {
        api.newNavigationRoutes.push({ id, routeName, component, parentNavigator });
      },
      replaceScreenComponent(key: string, component: ComponentType<never>) {
        api.screenReplacements[key] = component;
      },
      addNavigatorCreatedCallback: (callback: NavigatorCallback) =>
        append(api.navigatorCreatedCallbacks, callback),
      addComposeHocs(compose: typeof api.composeHocs) {
        api.composeHocs = compose;
      },
    }),
  );
