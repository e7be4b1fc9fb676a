import { useMemo } from 'react';

import type { GroupRecord } from '@/api/records/groups';
import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { TabLink } from '@/hooks/shared/tabLink';
import type { Linking } from '@/navigation/links/useLinking';
import { navigateAction } from '@/navigation/navigateAction';
import { hasScreen } from '@/navigation/screenRegistry';
import { handleCustomTabNavigation, type SiteTab } from '@/navigation/siteTabs';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import type { GroupViewModel } from '@/store/viewModels/groups';

import { messagesSetThread } from '../../../messages/data/messageActions';
import { getForum } from '../groupForum';
import { getForumSlug, getTabs } from './groupTabs';
import { listedTabs, mapIcon, routeOf } from './tabList';

interface Options {
  navigation: ScreenNavigation;
  linking: Pick<Linking, 'attemptDeepLink' | 'loadingDeepLink'>;
  record: GroupRecord;
  group: GroupViewModel;
}

/** What the group offers besides its posts, each to be opened by a press. */
export function useGroupTabs({ navigation, linking, record, group }: Options) {
  const dispatch = useAppDispatch();
  const tabs = useAppSelector(state => getTabs(state, record.id));
  const forumSlug = useAppSelector(getForumSlug);
  const forum = useAppSelector(state => getForum(state, record.forum));
  const isLoading = useAppSelector(state => state.groupTabs.loading);
  const { attemptDeepLink, loadingDeepLink } = linking;
  const entries = useMemo(() => {
    const groupId = String(record.id);
    const open = ({ id, title }: SiteTab) => {
      if (id === 'messages') dispatch(messagesSetThread(null, false)); // a conversation yet to be chosen
      const params = { screenTitle: title, group, groupId };
      const key = `Group${capitalizeString(id)}${groupId}`;
      navigation.dispatch(navigateAction({ name: routeOf(id), params, key }));
    };
    const openForum = () => {
      if (forum) navigation.dispatch(navigateAction({ name: 'ForumsSingleScreen', params: { forum } }));
      else dialogs.alert(t('common:somethingWrong'));
    };
    const press = (tab: SiteTab) => {
      if (tab.isCustom)
        void handleCustomTabNavigation(tab, navigation, attemptDeepLink, ({ id }) => `Group${id}${groupId}`);
      else if (tab.id === 'forum') openForum();
      else open(tab);
    };
    const links = listedTabs(tabs, forumSlug)
      .filter(({ id, isCustom }) => isCustom || hasScreen(routeOf(id)))
      .map((tab): TabLink => ({
        id: tab.id,
        icon: mapIcon(tab.id),
        label: tab.title,
        onPress: () => press(tab),
        count: tab.count || 0,
        default: Boolean(tab.default),
        loading: loadingDeepLink !== null && loadingDeepLink === tab.link,
      }));
    return getExternalCodeSetup().socialGroupSingleApi.filterTabs(links, navigation, record) ?? [];
  }, [dispatch, tabs, forumSlug, forum, record, group, navigation, attemptDeepLink, loadingDeepLink]);
  return { entries, isLoading: isLoading && tabs.length === 0 };
}
