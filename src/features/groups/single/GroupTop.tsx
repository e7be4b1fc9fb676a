/*
 * Builds what stands above a group's posts: the header with its actions, the box for writing a
 * post and the row of tabs. The group's view model, the member's permissions and the site's
 * settings together decide what is offered. The tab entries are used twice, for the row itself and
 * to tell the header whether inviting is possible. Whoever may not read the group gets the header
 * alone.
 */
import { useMemo } from 'react';
import { View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ShareThoughts } from '@/kits/posts/components/ShareThoughts';
import type { Linking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { isPlatformSettingEnabled } from '@/store/platformSettings';
import { showShareThoughts } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { groupToViewModel } from '@/store/viewModels/groups';

import { groupActionButtons } from '../itemActions/groupActionButtons';
import type { OpenGroup } from './groupModel';
import { Header } from './header/GroupHeader';
import { type GroupTab, GroupTabRow } from './tabs/GroupTabRow';
import { useGroupTabs } from './tabs/useGroupTabs';

interface Props {
  record: GroupRecord;
  group: OpenGroup;
  parent?: GroupRecord;
  mayRead: boolean;
  /**
   * Takes the first place in the tab row when given.
   */
  topicChip?: GroupTab;
  onPost?(options: { openSelectMedia: boolean }): void; // where there are posts
  linking: Linking;
  navigation: ScreenNavigation;
}

/**
 * Builds the action buttons and lets the registered filter have the last word on them. Subscribing
 * needs both the site's setting and membership: with the setting on, a visitor who isn't a member
 * still gets a falsy `can_subscribed`.
 */
function useActions(record: GroupRecord, group: OpenGroup) {
  const permissions = useAppSelector(state => state.permissions.data);
  const hasSubscriptions = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.ENABLE_GROUP_SUBSCRIPTIONS)),
  );
  // The filter is read inside the memo, so one registered later takes effect the next time a
  // listed value changes.
  return useMemo(() => {
    const buttons = groupActionButtons({
      group,
      permissions,
      can_subscribed: hasSubscriptions && record.is_member,
    });
    const { filteredGroupActionButtons } = getExternalCodeSetup().socialGroupSingleApi;
    // The cast restores the type of the built buttons, so the compiler doesn't check what a filter
    // really returns.
    return filteredGroupActionButtons(buttons) as typeof buttons;
  }, [group, permissions, hasSubscriptions, record.is_member]);
}

/** Everything that stands above the posts of a group. */
export function GroupTop({ record, group, parent, mayRead, topicChip, onPost, linking, navigation }: Props) {
  const { global } = useTheme();
  const permissions = useAppSelector(state => state.permissions.data);
  const hasPostBox = Boolean(useAppSelector(showShareThoughts));
  const filteredActions = useActions(record, group);
  const { entries, isLoading } = useGroupTabs({ navigation, linking, record, group });
  // Only an explicit `false` forbids posting; a permission that is undefined leaves the decision
  // to the other two conditions. `can_join_group` is read the same way below.
  const mayPost = group.canPost && permissions.can_create_activity !== false && hasPostBox;
  // Inviting is derived from the tabs, which may still be loading. `isInviteAwaited` lets the
  // header tell "not yet known" from "no". The post box needs `onPost` besides `mayPost`, because
  // the caller leaves it out where there is no feed.
  return (
    <View>
      <Header
        group={group}
        parentGroup={parent ? groupToViewModel(t, parent) : null}
        canJoin={
          !group.isMember &&
          group.canJoin &&
          permissions.can_join_group !== false &&
          group.status !== 'private'
        }
        canInvite={entries.some(({ id }) => id === 'invite')}
        isInviteAwaited={isLoading}
        mayRead={mayRead}
        filteredActions={filteredActions}
        onLinkPress={linking.attemptDeepLink(false)}
        navigation={navigation}
      />
      {mayRead ? (
        <>
          {mayPost && onPost ? (
            <>
              <View style={global.separator} />
              <ShareThoughts canPostImage={group.canCreateMedia} headerAction={onPost} />
            </>
          ) : null}
          <GroupTabRow tabs={topicChip ? [topicChip, ...entries] : entries} isLoading={isLoading} />
        </>
      ) : null}
    </View>
  );
}
