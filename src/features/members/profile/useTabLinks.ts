/*
 * Turns the tabs the site reports for a member into rows that can be pressed. The records are
 * renamed to the app's ids, filtered for the viewer, reduced to those that can be opened and then
 * mapped to links, which the tabsList hook may change at the end. Loading state and retry come
 * unchanged from useProfileTabs.
 */
import { useMemo } from 'react';

import { capitalizeString } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TabLink } from '@/hooks/shared/tabLink';
import {
  getInvertedPermalinks,
  listedTabs,
  mapIcon,
  updateProfileTabsWithPermalinks,
} from '@/kits/people/profile/profileTabs';
import type { Linking } from '@/navigation/links/useLinking';
import { navigateAction, siteRoute } from '@/navigation/navigateAction';
import type { RouteName } from '@/navigation/routes';
import { hasScreen } from '@/navigation/screenRegistry';
import { handleCustomTabNavigation, type SiteTab } from '@/navigation/siteTabs';
import type { ScreenNavigation } from '@/navigation/types';
import type { MemberRecord } from '@/records/members';
import type { ProfileMember } from '@/records/members';
import { useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { Features, isFeatureEnabled } from '@/store/site/features';

import { useProfileTabs } from './useProfileTabs';

interface Owner {
  user?: ProfileMember;
  isOwnAccount: boolean;
}

/**
 * The id friends gives ProfileFriends. Screens have to be registered under names of this form for
 * their tabs to be listed.
 */
const routeOf = ({ id }: SiteTab) => `Profile${capitalizeString(id)}` as RouteName;

/** Every tab opens a screen of its own. */
function openTab(navigation: ScreenNavigation, tab: SiteTab, { user, isOwnAccount }: Owner) {
  const params = { user, isOwnAccount, screenTitle: tab.title, fromProfile: true, filters: tab.children };
  // The random part makes the key differ at each press, so a tab opened again from a nested
  // profile gets a route of its own.
  const key = `Profile-${user?.id}${Math.random()}`;
  navigation.dispatch(navigateAction(siteRoute(routeOf(tab), params, key)));
}

/** What there is to see of a member, as rows that open it. */
export function useTabLinks(
  navigation: ScreenNavigation,
  { attemptDeepLink, loadingDeepLink }: Pick<Linking, 'attemptDeepLink' | 'loadingDeepLink'>,
  { user, isOwnAccount }: Owner,
) {
  // Without a user the id is an empty string, for which the visit's load sends no request.
  const { tabs, isLoading, retry } = useProfileTabs(user?.id === undefined ? '' : String(user.id));
  const hasGamipress = useAppSelector(state => isFeatureEnabled(state)(Features.GAMIPRESS));
  const permalinks = useAppSelector(getInvertedPermalinks);
  const photosCount = useAppSelector(state =>
    getNestedListState(state, 'profilePhotos', String(user?.id)).getCount('my-photos'),
  );
  // The rows hold callbacks and are rebuilt only when something they use changes. loadingDeepLink
  // is among the dependencies because it decides which row shows that it is loading.
  const links = useMemo(() => {
    const owner = { user, isOwnAccount };
    const listed = listedTabs(updateProfileTabsWithPermalinks(tabs, permalinks), {
      isOwnAccount,
      hasGamipress,
    });
    // A custom tab opens through its link and needs no screen; any other is dropped if none is
    // registered for it. A count of 0 or one that is not a number becomes undefined, while "12"
    // becomes 12. The check that loadingDeepLink is set keeps a tab without a link from matching
    // an undefined value.
    const entries = listed
      .filter(tab => tab.isCustom || hasScreen(routeOf(tab)))
      .map((tab): TabLink => ({
        id: tab.id,
        icon: mapIcon(tab.id),
        label: tab.title,
        // The list of photos knows better, once it has been opened.
        count: (tab.title.toLowerCase() === 'photos' && photosCount) || Number(tab.count) || undefined,
        loading: Boolean(loadingDeepLink) && loadingDeepLink === tab.link,
        // The promise for a custom tab is deliberately not awaited, since a press handler has no
        // use for its result.
        onPress() {
          if (tab.isCustom)
            void handleCustomTabNavigation(tab, navigation, attemptDeepLink, ({ id }) => `Profile${id}`);
          else openTab(navigation, tab, owner);
        },
      }));
    // The hook has the last word: what it returns is what the screen lists, including rows added,
    // removed or reordered.
    return getExternalCodeSetup().profileScreenHooksApi.tabsList(
      entries,
      navigation,
      user as MemberRecord,
      isOwnAccount,
    );
  }, [
    tabs,
    permalinks,
    hasGamipress,
    photosCount,
    navigation,
    attemptDeepLink,
    loadingDeepLink,
    user,
    isOwnAccount,
  ]);
  return { links, isLoading, retry };
}
