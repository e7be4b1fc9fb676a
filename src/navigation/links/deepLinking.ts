import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import type { DeepLinkRecord } from '@/records/common';
import { Features } from '@/store/site/features';

import type { ProfileOpener } from '../profileAction';
import { isReachable } from '../screenRegistry';
import {
  isNavigationService,
  type NavigationTarget,
  type RouteRequest,
  type ScreenNavigation,
} from '../types';
import { contentLinks, menuScreenOf } from './contentLinks';
import { courseLinks } from './courseLinks';
import { type Destination, isGone, open } from './destination';
import { memberLinks } from './memberLinks';
import { navigationAdapter } from './navigationAdapter';
import { openLinkUrl } from './openLinkUrl';

/** What leads to a screen that isn't there opens as a page of the site. */
const isMissing = (destination: Destination): boolean =>
  destination.kind === 'profile'
    ? !isReachable(destination.tab ? `Profile${capitalizeString(destination.tab)}` : 'ProfileScreen')
    : destination.kind === 'routes' && destination.routes.some(({ name }) => !isReachable(name));

const finders = { ...contentLinks, ...memberLinks, ...courseLinks };

export type FeatureTest = (feature: string) => boolean;

function currentRouteName(target: NavigationTarget): string | undefined {
  if (isNavigationService(target)) return undefined;
  const state = target.getState?.();
  return state?.routes[state.index]?.name;
}

async function openRoutes(routes: readonly RouteRequest[], navigation: NavigationTarget) {
  const navigate = navigationAdapter(navigation);
  try {
    for (const route of routes) await navigate(route);
  } catch {
    // The screens opened so far stay.
  }
}

function goTo(
  destination: Destination,
  navigation: NavigationTarget,
  openProfile: ProfileOpener,
  onRestricted: (() => void) | undefined,
) {
  switch (destination.kind) {
    case 'routes': {
      const [route] = destination.routes;
      if (destination.isPushed && route && !isNavigationService(navigation) && navigation.push)
        navigation.push(route.name, route.params);
      else void openRoutes(destination.routes, navigation);
      break;
    }
    case 'profile':
      openProfile(destination.tab, destination.member, destination.params);
      break;
    case 'outside':
      void openLinkUrl(destination.url);
      break;
    case 'closed':
      onRestricted?.();
      break;
    case 'homeless':
      dialogs.alert(t('linking:unsupportedTitle'), t('linking:unsupportedMessage'));
      break;
    case 'nowhere':
      break;
  }
}

/**
 * Opens what the site has told about a link. True when that was possible; else the caller opens the address
 * in the page screen or a browser. A customer's code comes first and may answer anything.
 */
export function deepLinking(
  record: DeepLinkRecord,
  openProfile: ProfileOpener,
  navigation: NavigationTarget,
  isFeatureEnabled: FeatureTest,
  forceRefresh = false,
  screenTitle?: string,
  onRestricted?: () => void,
  mayOpenClosed = false,
): unknown {
  const { deeplinksApi } = getExternalCodeSetup();
  const own = navigation as ScreenNavigation; // links need less of it
  const taken = deeplinksApi.deeplinksWithoutEmbeddedReturnValueFilter(false, record, own);
  if (taken !== false) return taken;

  const find = Object.hasOwn(finders, record.action) ? finders[record.action] : undefined;
  if (!find) return deeplinksApi.deeplinksReturnValueFilter(false, record, own);

  // Web pages say by themselves that they have gone.
  const destination =
    isGone(record) && record.action !== 'open_page'
      ? open('ContentUnavailableScreen')
      : find(record, {
          hasGamipress: isFeatureEnabled(Features.GAMIPRESS),
          mayOpenClosed,
          isOnPageScreen: currentRouteName(navigation) === 'PageScreen',
          forceRefresh,
          screenTitle,
        });
  if (!destination || isMissing(destination)) return false;
  goTo(destination, navigation, openProfile, onRestricted);
  return true;
}

/** Opens the app's screen of a menu entry through the given function. For customers' code. */
export function handleOpenScreenNavigation(record: DeepLinkRecord, navigate: (route: RouteRequest) => void) {
  const destination = menuScreenOf(record);
  if (destination.kind === 'routes') for (const route of destination.routes) navigate(route);
}
