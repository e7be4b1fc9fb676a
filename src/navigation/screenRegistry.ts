import type { ComponentType } from 'react';

import { FeatureManager } from '@/config/features';
import type { RouteEntry, RouteMap } from '@/hooks/apis/navigationApi';

import type { RouteName } from './routes';
import { aliases, type RouteGroup, routeGroups, routesOf } from './routeTable';

export type Screen = ComponentType<never>;

const screens = new Map<string, Screen>();
const knownNames = new Set(routeGroups.flatMap(group => routesOf(group).map(({ screen }) => screen)));

/**
 * A feature hands over the screens of its routes; where several names open one screen, under the first of them.
 * Course systems share names: each says which it is.
 */
export function registerScreens<N extends RouteName>(
  byName: Readonly<Record<N, Screen>>,
  courseSystem?: 'learnDash' | 'tutor' | 'memberPress',
) {
  for (const [name, screen] of Object.entries<Screen>(byName)) {
    if (!knownNames.has(name))
      throw new Error(`No screen is drawn under the name "${name}". See navigation/routeTable.ts.`);
    screens.set(courseSystem ? `${courseSystem}/${name}` : name, screen);
  }
}

let StandIn: Screen | undefined;
/** Drawn for the routes of features that aren't built. */
export const setStandInScreen = (screen: Screen) => {
  StandIn = screen;
};

/** The screen itself, or what stands for it. */
const screenOf = (group: RouteGroup, name: string): Screen =>
  (screens.get(`${group}/${name}`) ?? screens.get(name) ?? StandIn) as Screen;

const aliasOf: Readonly<Partial<Record<RouteName, string>>> = aliases;

/** Which families of screens this build brings; live ones leave out what the customer hasn't got. */
const isBuilt: Partial<Record<RouteGroup, () => boolean>> = {
  learnDash: FeatureManager.getIsLearnDashEnabled,
  tutor: FeatureManager.getIsTutorLMSEnabled,
  memberPress: FeatureManager.getIsMemberPressEnabled,
  core: FeatureManager.getIsCoreEnabled,
  platform: FeatureManager.getIsPlatformEnabled,
};

const groupsWith = (route: string) =>
  routeGroups.flatMap(group =>
    routesOf(group)
      .filter(({ name }) => name === (aliasOf[route as RouteName] ?? route))
      .map(({ screen }) => ({ group, screen })),
  );

/** Whether the app can show what the route stands for; links to the rest are better left out. */
export const hasScreen = (route: RouteName): boolean =>
  groupsWith(route).some(({ group, screen }) => screens.has(`${group}/${screen}`) || screens.has(screen));

let reachable: readonly string[] | undefined;
/** Where the site has closed the app, links find few screens. */
export const limitLinksTo = (routes: readonly string[] | undefined) => {
  reachable = routes;
};

/** Whether links find the route's screen. Else they open as pages of the site. */
export const isReachable = (route: string): boolean =>
  !isLeftOut(route) && (reachable?.includes(route) ?? true);

/** Whether this build has left out the route's screen. Those of a customer's own code are nobody's to leave out. */
export function isLeftOut(route: string): boolean {
  const groups = groupsWith(route);
  return groups.length > 0 && !groups.some(({ group }) => isBuilt[group]?.() ?? true);
}

interface Options {
  optionsHomeLinks?: unknown;
}

const headerless = new Set([
  'DevelopmentSiteScreen',
  'DevelopmentSessionScreen',
  'ContentUnavailableScreen',
  'ProfileXprofile',
]);

const builderOf =
  (group: RouteGroup) =>
  ({ optionsHomeLinks }: Options): RouteMap =>
    Object.fromEntries(
      routesOf(group).map(({ name, screen, linksHome }): [string, RouteEntry] => {
        const options = linksHome
          ? optionsHomeLinks
          : headerless.has(name)
            ? { headerShown: false }
            : undefined;
        return [name, { screen: screenOf(group, screen), ...(options !== undefined && { options }) }];
      }),
    );

export const buildMainStackLeardashScreens = builderOf('learnDash');
export const buildMainStackTutorLmsScreens = builderOf('tutor');
export const buildMainStackMplmscreens = builderOf('memberPress');
export const buildMainStackCoreScreens = builderOf('core');
export const buildMainStackPlatformScreens = builderOf('platform');

export const buildGateScreens = () => builderOf('gates')({});

/** The sign-in's own stack; also that of the sheet in which guests sign in. */
export const buildAuthStackScreens = () => builderOf('auth')({});

/** Every screen of this build by its route's name. Of two with one name the later wins. */
export const buildMainStackScreens = (options: Options): RouteMap => ({
  ...(FeatureManager.getIsLearnDashEnabled() && buildMainStackLeardashScreens(options)),
  ...(FeatureManager.getIsTutorLMSEnabled() && buildMainStackTutorLmsScreens(options)),
  ...(FeatureManager.getIsMemberPressEnabled() && buildMainStackMplmscreens(options)),
  ...(FeatureManager.getIsCoreEnabled() && buildMainStackCoreScreens(options)),
  ...(FeatureManager.getIsPlatformEnabled() && buildMainStackPlatformScreens(options)),
});
