/*
 * Opens the composer for a message to some or all members of a group and shows above the text whom
 * it is for. Route params and props are merged into a group, an audience and the attachment
 * rights, which go to MessagesCreatePost along with the recipients' ids. No thread is passed, so
 * nothing written here is treated as a reply. Cancelling clears the selection in the store and
 * opens the group.
 */
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { openGroupSingleScreen } from '@/navigation/links/shortcuts';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BarText } from '@/ui/header/BarText';

import { groupMessageRights } from '../attachmentRights';
import type { GroupAudience } from '../audience';
import { MessagesCreatePost } from '../MessagesCreatePost';
import { nameOf, type Recipient } from '../recipients/suggestions';
import { groupMessageUnselectAllMembers } from './groupMessageActions';
import { GroupPageHeader } from './GroupPageHeader';
import type { GroupMessageParams, MessageType } from './messageTypes';

interface Props {
  navigation: ScreenNavigation;
  route: {
    name: string;
    params?: GroupMessageParams & {
      isAllSelected?: boolean;
      initialUsers?: readonly Recipient[];
      messageTypeKey?: MessageType;
      hideCancelButton?: boolean;
    };
  };
  group?: GroupMessageParams['group'];
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
  /**
   * Wins over the route param of the same name as soon as it is set, even if set to false.
   */
  hideCancelButton?: boolean;
  screenTitle?: string;
}

/**
 * Merges this screen's params into the shared route types. The key is the route name to which the
 * pages before this one navigate.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    GroupMessageCreatePostScreen: ParamsIn<Props>;
  }
}

interface ChosenProps {
  audience: GroupAudience;
  users: readonly Recipient[];
  /**
   * Shows a single tag with the number of members in place of their names.
   */
  isHeadcount: boolean;
}

/** Whom the message goes to. That was decided on the page before. */
function ChosenMembers({ audience: { users: kind, group }, users, isHeadcount }: ChosenProps) {
  const { global, colors } = useTheme();
  // A count of 1 gives the text for no other members. So does a missing count, because
  // Number(undefined) is NaN and NaN > 1 is false.
  if (kind === 'all')
    return (
      <View style={[styles.bar, styles.whole, global.bottomBorder, { backgroundColor: colors.bodyBg }]}>
        <Text style={global.textAlt}>
          {t(
            Number(group.members_count) > 1
              ? 'group:messageSendAllMembers'
              : 'group:messageSendNoOtherMembers',
          )}
        </Text>
      </View>
    );
  // Three chosen members give one tag with the count 3 if isHeadcount, otherwise three tags with a
  // name each. 'count' only serves as the React key of the single tag.
  const tags = isHeadcount
    ? [{ id: 'count', name: t('group:messageSendSellectedMembers', { count: users.length }) }]
    : users.map(user => ({ id: user.id, name: nameOf(user) }));
  const look = isHeadcount
    ? { ground: colors.highlightColor, color: colors.bodyFrontBg }
    : { ground: colors.bodyBg, color: colors.textColor };
  return (
    <View style={[styles.bar, global.bottomBorder]}>
      <Text style={[global.textMeta, styles.label]}>{t('messages:sendToLabel')}</Text>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.tags}>
        {tags.map(({ id, name }) => (
          <Text
            key={id}
            numberOfLines={1}
            style={[global.textAlt, styles.tag, { backgroundColor: look.ground, color: look.color }]}
          >
            {name}
          </Text>
        ))}
      </ScrollView>
    </View>
  );
}

/** Where a message to a group's members is written. */
export function GroupMessageCreatePostScreen({ navigation, route, ...parts }: Props) {
  const { isAllSelected, initialUsers = [], ...params } = route.params ?? {};
  const given = params.group ?? parts.group;
  // Falls back to 0 when neither the route nor the props name a group, as GroupAudience requires
  // an id.
  const groupId = params.groupId ?? given?.id ?? 0;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // The cached record comes first and follows changes in the store; the group handed over serves
  // while the cache has none.
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)) ?? given);
  // groupMessageRights returns a new object each time. Without shallowEqual, every change in the
  // store would render this screen again.
  const rights = useAppSelector(state => groupMessageRights(state, group ?? {}), shallowEqual);
  // The id stands after the spread so that it is set even when group is undefined. With no privacy
  // chosen, the message is 'open'.
  const audience: GroupAudience = {
    group: { ...group, id: groupId },
    users: isAllSelected ? 'all' : 'individual',
    privacy: params.groupMessagePrivacy?.value ?? 'open',
  };
  // Without a known group the selection is still cleared, but the page stays.
  const cancel = () => {
    dispatch(groupMessageUnselectAllMembers(groupId));
    if (group) openGroupSingleScreen(navigation, group);
  };
  // For private messages to chosen members of group 12 the draft is named 'group 12 individual
  // private'. Who was chosen isn't part of the name, so unsent text belongs to the group and the
  // kind of message, not to a particular choice of members.
  return (
    <MessagesCreatePost
      navigation={navigation}
      routeName={route.name}
      thread={undefined}
      isNewMessage
      recipients={initialUsers.map(({ id }) => id)}
      audience={audience}
      rights={rights}
      conversation={`group ${groupId} ${audience.users} ${audience.privacy}`}
      onSent={() => undefined}
      header={(_keyboard, isLinkLoading) =>
        parts.hideNavigationHeader ? null : (
          <GroupPageHeader
            navigation={navigation}
            title={parts.screenTitle ?? t('group:filterMessages')}
            hideBackButton={parts.hideBackButton}
            right={
              <View style={styles.right}>
                {isLinkLoading ? <ActivityIndicator size="small" color={colors.headerIconColor} /> : null}
                {(parts.hideCancelButton ?? params.hideCancelButton) ? null : (
                  <AppTouchableOpacity role="button" hitSlop={12} onPress={cancel} style={styles.cancel}>
                    <BarText style={global.headerTextButton}>{t('common:cancel')}</BarText>
                  </AppTouchableOpacity>
                )}
              </View>
            }
          />
        )
      }
    >
      <ChosenMembers
        audience={audience}
        users={initialUsers}
        isHeadcount={params.messageTypeKey === 'privateMessage'}
      />
    </MessagesCreatePost>
  );
}

/**
 * The bar grows with its tags from 48 to at most 84; beyond that the tags scroll inside it and the
 * messages area keeps its room.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', paddingHorizontal: GUTTER, minHeight: 48, maxHeight: 84 },
  whole: { alignItems: 'center' },
  label: { paddingTop: 16, marginEnd: 8 },
  tags: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6, paddingVertical: 8 },
  tag: { paddingHorizontal: 12, paddingVertical: 7, borderRadius: 16, overflow: 'hidden' },
  right: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  cancel: { minHeight: 44, justifyContent: 'center' },
});
