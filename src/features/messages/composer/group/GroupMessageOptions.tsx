/*
 * Lists the ways to address a group's members and leads each to its next page. A message to all
 * goes straight to the writing page, with the members taken from the store. The other kinds pass
 * through GroupMessages, where members are picked first. Either way the group's id and the privacy
 * travel along as params, from which the writing page builds its audience.
 */
import { StyleSheet, Text, View } from 'react-native';

import { inWords, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { LinksCard } from '@/ui/settingsList/LinksCard';

import { GroupPageHeader } from './GroupPageHeader';
import { type GroupMessageParams, type MessageType, messageTypes, privacyOptions } from './messageTypes';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: GroupMessageParams };
  group?: GroupMessageParams['group'];
  screenTitle?: string;
  messageOptionsIntro?: string;
  /**
   * Decides which entries show and in what order; without it, those of messageTypes do.
   */
  tabListOptions?: readonly MessageType[];
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
  hideTitle?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupMessageOptionsScreen: ParamsIn<Props>;
  }
}

/** Whom in the group a message is for. */
export function GroupMessageOptions(props: Props) {
  const { navigation, route, tabListOptions = messageTypes } = props;
  const { params = {} } = route;
  const groupId = params.groupId ?? props.group?.id ?? 0;
  const screenTitle = params.screenTitle ?? props.screenTitle ?? '';
  const { global, colors } = useTheme();
  const { getState } = useAppStore();
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));

  const open = (key: MessageType) => {
    // Among the kinds handled here only 'privateMessage' gets the private option, the others are
    // open.
    if (key !== 'allMembersGroupMessage') {
      const groupMessagePrivacy = key === 'privateMessage' ? privacyOptions.private : privacyOptions.open;
      const next = { groupId, group, screenTitle, key, groupMessagePrivacy };
      navigation.dispatch(navigateAction({ name: 'GroupMessages', params: next }));
      return;
    }
    // Read at the moment of the press and not through a selector, so changes to the member list
    // don't render this page again.
    const { groupMembers, user } = getState();
    // Empty if the store has no list for this group. With the members 1, 4 and 9 and the user
    // being 4, initialUsers are 1 and 9. isAllSelected makes the audience 'all' however many are
    // listed.
    const members = groupMembers.all.members.get(String(groupId))?.toArray() ?? [];
    const next = {
      groupId,
      group,
      key,
      isAllSelected: true,
      initialUsers: members.filter(({ id }) => id !== user.userObject?.id),
      groupMessagePrivacy: privacyOptions.open,
      isNewMessage: true,
    };
    navigation.dispatch(navigateAction({ name: 'GroupMessageCreatePostScreen', params: next }));
  };
  // The key is also the name of its translation: 'privateMessage' is labelled with
  // 'group:privateMessage'.
  const links = tabListOptions.map(key => ({ id: key, label: t(`group:${key}`), onPress: () => open(key) }));
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
      {props.hideNavigationHeader ? null : (
        <GroupPageHeader
          navigation={navigation}
          title={props.hideTitle ? undefined : inWords(screenTitle)}
          hideBackButton={props.hideBackButton}
        />
      )}
      <LinksCard
        links={links}
        ListHeaderComponent={
          <Text style={[global.desc, styles.intro]}>
            {props.messageOptionsIntro ?? t('group:messageOptionsIntro')}
          </Text>
        }
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  intro: { paddingHorizontal: GUTTER, paddingVertical: 16 },
});
