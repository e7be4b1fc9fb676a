import type { NavTabRecord } from '@/records/common';

import type { Linking } from './links/useLinking';
import { navigateAction } from './navigateAction';
import type { ScreenNavigation } from './types';

/** A tab of a profile or a group as the site lists it. Custom ones lead to an address. */
export type SiteTab = NavTabRecord & { isCustom: boolean };

export const isValidCustomTab = (tab: NavTabRecord | null | undefined) => Boolean(tab?.id && tab.link);

/** The tabs that can be opened here, in the site's order. Only an exact false shows a tab that says it may be hidden. */
export const constructTabs = (
  tabs: readonly (NavTabRecord | null | undefined)[] | null | undefined,
  supported: readonly string[],
): SiteTab[] =>
  (tabs ?? []).flatMap(tab => {
    if (!tab || (tab.hide_in_app !== undefined && tab.hide_in_app !== false)) return [];
    const isCustom = !supported.includes(tab.id);
    const isShown = !isCustom || (isValidCustomTab(tab) && tab.user_has_access !== false);
    return isShown ? [{ ...tab, isCustom }] : [];
  });

/** Opens a tab's address: as a screen where the app has one, else as a page. */
export async function handleCustomTabNavigation<T extends NavTabRecord>(
  tab: T,
  navigation: ScreenNavigation,
  attemptDeepLink: Linking['attemptDeepLink'],
  keyOf: (tab: T) => string = ({ id }) => id,
): Promise<void> {
  const url = tab.link ?? '';
  let answer: boolean | void;
  try {
    answer = await attemptDeepLink(true)(null, url);
  } catch {
    answer = false;
  }
  // Without an answer the link is still being looked up, and opens by itself.
  if (answer === undefined || answer) return;
  const params = { url, title: tab.title, hideOpenExternalButton: true };
  navigation.dispatch(navigateAction({ name: 'PageScreen', params, key: keyOf(tab) }));
}
