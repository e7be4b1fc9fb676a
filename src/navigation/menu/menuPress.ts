/*
 * Decides where a press on a menu item leads and takes the user there. defaultNavigateTo tries its
 * cases in a fixed order: sign-in for guests, sharing the app, a page of the site, a deep link
 * and, if none of these took the press, the item's own route. openPage tries the browser where
 * that is wanted and opens the address inside the app otherwise or on failure. Pages and sharing
 * are started without waiting for them, so the caller learns nothing of their outcome.
 */
import { links } from '@/platform/links';
import type { AccessRecord } from '@/records/common';
import type { MenuItemRecord } from '@/records/settings';
import { LinkHandlingOptions } from '@/store/site/linkHandling';

import { deepLinking, type FeatureTest } from '../links/deepLinking';
import type { ModalRecord } from '../modalContext';
import { navigateAction, siteRoute } from '../navigateAction';
import { type AppSharing, openShareAppLink } from '../openShareAppLink';
import type { ProfileOpener } from '../profileAction';
import { baseRouteName } from '../routeNames';
import type { NavigationTarget } from '../types';
import { isPage } from './menuBuild';
import { guestLoginIngoreScreens } from './menuScreens';

/** A press on a menu item outside the tab bar, and all that decides where it leads. */
export interface MenuPress {
  navigation: NavigationTarget;
  routeName: string;
  menuItem: MenuItemRecord;
  userId: number | undefined;
  toUserBasedOnSettings: ProfileOpener;
  isFeatureEnabled: FeatureTest;
  attemptDeepLink: (event: unknown, url: string, access?: AccessRecord) => unknown;
  urlRequiresLogin: (url: string) => boolean;
  userLinkHandlingPreference: string;
  authModal: Pick<ModalRecord, 'showModal' | 'hideModal'>;
  isLoggedIn: boolean;
  shareAppEnabled: boolean;
  appSharing: AppSharing | undefined;
}

/** Whether site or member want the item's page in a browser. */
export const opensOutside = ({ object, data }: MenuItemRecord, preference: string): boolean =>
  Boolean(data?.open_external) ||
  ((object === 'custom' || object === 'page') && preference === LinkHandlingOptions.external);

/**
 * Turns failure into false, whether no app takes the address or links throws, so that openPage can
 * still open it inside.
 */
async function openOutside(url: string): Promise<boolean> {
  try {
    if (!(await links.canOpen(url))) return false;
    await links.open(url);
    return true;
  } catch {
    return false;
  }
}

async function openPage(press: MenuPress, url: string) {
  const { menuItem, userLinkHandlingPreference, attemptDeepLink } = press;
  const isOpened = opensOutside(menuItem, userLinkHandlingPreference) && (await openOutside(url));
  if (!isOpened) await attemptDeepLink(null, url, menuItem.fx_access);
}

/** Opens the app's own screen of an item. */
function openRoute({ navigation, routeName, menuItem, userId }: MenuPress) {
  // The dispatched name keeps its suffix while the params carry the base: MembersScreenMoreMenu4
  // is sent with routeName MembersScreen. item_id is undefined for an item without data.
  const params = {
    item_id: menuItem.data?.id,
    routeName: baseRouteName(routeName),
    item: menuItem,
    userId,
    user: { id: userId },
  };
  // The More screen gets no params here, as buildMenu puts its item with the sections on the
  // header route itself.
  navigation.dispatch(navigateAction(siteRoute(routeName, routeName === 'MoreScreen' ? undefined : params)));
}

/** Where a menu item leads: the first that fits decides. */
export function defaultNavigateTo(press: MenuPress): void {
  const { menuItem, navigation, authModal, isLoggedIn, appSharing } = press;
  const { data, deeplink_data: target, fx_access: access } = menuItem;
  // Only an explicit false closes an item; without fx_access it is open unless its object is
  // listed. Members pass even when it is closed, and for pages openPage hands fx_access on.
  const isForMembers = access?.can_access === false || guestLoginIngoreScreens.includes(menuItem.object);
  if (isForMembers && !isLoggedIn) return authModal.showModal();
  if (press.shareAppEnabled && appSharing?.link && data?.link === appSharing.link)
    return void openShareAppLink(appSharing);
  // A page without a link goes on to the steps below and can end at its own route.
  if (isPage(menuItem) && data?.link) return void openPage(press, data.link);
  if (target) {
    // The item's link takes precedence over the target's url. A true answer ends the press, so
    // neither the deep link nor the route opens.
    if (press.urlRequiresLogin(data?.link ?? target.url)) return undefined;
    const isOpened = deepLinking(
      target,
      press.toUserBasedOnSettings,
      navigation,
      press.isFeatureEnabled,
      true,
      menuItem.label,
      authModal.showModal,
      isLoggedIn,
    );
    if (isOpened) return undefined;
  }
  return openRoute(press);
}
