/*
 * Turns the tabs stored for a group into links ready for the tab row. listedTabs picks and orders
 * them, known tabs without a registered screen are dropped, the others get an icon, a count and a
 * press handler, and external code may filter the result. While the store has no tabs for the
 * group, a failed request adds a retry link and a running one is reported as loading.
 */
import { useMemo } from 'react';

import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TabLink } from '@/hooks/shared/tabLink';
import { socialGroupTabRequest } from '@/kits/groups/groupActions';
import { messagesSetThread } from '@/kits/messages/messageActions';
import type { Linking } from '@/navigation/links/useLinking';
import { navigateAction, siteRoute } from '@/navigation/navigateAction';
import { hasScreen } from '@/navigation/screenRegistry';
import { handleCustomTabNavigation, type SiteTab } from '@/navigation/siteTabs';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useReconnected } from '@/ui/sharedHooks/useReconnected';

import { getForum, isForumLoading } from '../groupForum';
import type { OpenGroup } from '../groupModel';
import { getForumSlug, getTabs } from './groupTabs';
import { listedTabs, mapIcon, routeOf } from './tabList';

interface Options {
  navigation: ScreenNavigation;
  linking: Pick<Linking, 'attemptDeepLink' | 'loadingDeepLink'>;
  record: GroupRecord;
  group: OpenGroup;
}

/** What the group offers besides its posts, each to be opened by a press. */
export function useGroupTabs({ navigation, linking, record, group }: Options) {
  const dispatch = useAppDispatch();
  const tabs = useAppSelector(state => getTabs(state, record.id));
  const forumSlug = useAppSelector(getForumSlug);
  // Waiting matters only while the forum itself isn't in the store; a known forum can be opened at
  // once.
  const isForumComing = useAppSelector(
    state => !getForum(state, record.forum) && isForumLoading(state, record.forum),
  );
  const isLoading = useAppSelector(state => state.groupTabs.loading);
  // A failure counts only if there are no tabs: those from an earlier answer stay in use and need
  // no retry.
  const hasFailed = useAppSelector(
    state => tabs.length === 0 && state.groupTabs.failed.has(String(record.id)),
  );
  const ask = () => dispatch(socialGroupTabRequest(record.id));
  // A group whose request failed asks again by itself when the connection is back.
  useReconnected(() => {
    if (hasFailed) ask();
  });
  const { attemptDeepLink, loadingDeepLink } = linking;
  const entries = useMemo(() => {
    const groupId = String(record.id);
    const open = ({ id, title }: SiteTab) => {
      if (id === 'messages') dispatch(messagesSetThread(null, false)); // a conversation yet to be chosen
      const params = { screenTitle: title, group, groupId };
      // The key ties the screen to tab and group: 'members' of group 12 gives 'GroupMembers12', so
      // two groups don't share one.
      const key = `Group${capitalizeString(id)}${groupId}`;
      navigation.dispatch(navigateAction(siteRoute(routeOf(id), params, key)));
    };
    // Custom tabs are tested first, because they are opened through their link and not through a
    // route made from their id.
    const press = (tab: SiteTab) => {
      if (tab.isCustom)
        void handleCustomTabNavigation(tab, navigation, attemptDeepLink, ({ id }) => `Group${id}${groupId}`);
      else if (tab.id === 'forum') group.navigateToForum();
      else open(tab);
    };
    // 'members' leads to 'GroupMembers' and stays because that screen is registered. Custom tabs
    // skip this check.
    const links = listedTabs(tabs, forumSlug)
      .filter(({ id, isCustom }) => isCustom || hasScreen(routeOf(id)))
      .map((tab): TabLink => ({
        id: tab.id,
        icon: mapIcon(tab.id),
        label: tab.title,
        onPress: () => press(tab),
        count: tab.count || 0,
        default: Boolean(tab.default),
        loading:
          (tab.id === 'forum' && isForumComing) || (loadingDeepLink !== null && loadingDeepLink === tab.link),
      }));
    // A filter that returns undefined or null leaves an empty list.
    return getExternalCodeSetup().socialGroupSingleApi.filterTabs(links, navigation, record) ?? [];
  }, [dispatch, tabs, forumSlug, isForumComing, record, group, navigation, attemptDeepLink, loadingDeepLink]);
  const retry: TabLink = { id: 'retry', label: t('common:retry'), onPress: ask };
  // The flag in the store isn't kept per group, so a group that already has tabs ignores it and
  // doesn't fall back to the placeholder.
  return { entries: hasFailed ? [...entries, retry] : entries, isLoading: isLoading && tabs.length === 0 };
}
