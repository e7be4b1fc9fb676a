/*
 * Shows a group's members with a search, lets the user choose among them and passes the choice to
 * the page where the message is written. useGroupRecipients holds the list, the search term and
 * the selection; this component only displays them and calls back. The kind of message, given by
 * route or props, decides whether everybody can be selected at once and whether rows are fixed.
 * Pressing next turns the chosen records into the short form that the writing page takes as
 * initialUsers.
 */
import { useCallback } from 'react';
import { type ListRenderItemInfo, StyleSheet, Text, View } from 'react-native';

import { inWords, t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupMemberRecord } from '@/records/members';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { SaveButton } from '@/ui/header/SaveButton';
import { Icon } from '@/ui/icons/Icon';
import { AppFlatList } from '@/ui/lists/AppFlatList';
import { ListFailure } from '@/ui/lists/ListFailure';
import { Search } from '@/ui/lists/Search';

import { GroupPageHeader } from './GroupPageHeader';
import type { GroupMessageParams, MessageType, PrivacyOption } from './messageTypes';
import { RecipientRow } from './RecipientRow';
import { useGroupRecipients } from './useGroupRecipients';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: GroupMessageParams };
  /**
   * Used when the route has no key of its own, for example when the component is placed outside
   * the options page's path.
   */
  screenKey?: MessageType;
  groupMessagePrivacy?: PrivacyOption;
  showSearch?: boolean;
  hideNavigationHeader?: boolean;
  hideBackButton?: boolean;
  hideTitle?: boolean;
  /**
   * Has no effect on this page: it is passed on as a route param, where the writing page's own
   * prop can still override it.
   */
  hideCancelButton?: boolean; // of the page where the message is written
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupMessages: ParamsIn<Props>;
  }
}

const emptyIcon = { fontIconName: 'user-plus', weight: 400 };

/** Where the members are chosen who get a group's message. */
export function GroupMessages(props: Props) {
  const { navigation, route, showSearch = true } = props;
  // The key here is a route param with the kind of message, not a React key. Without a groupId, 0
  // is used for the recipients and the rows.
  const { groupId = 0, group, screenTitle = '', key = props.screenKey } = route.params ?? {};
  const groupMessagePrivacy = route.params?.groupMessagePrivacy ?? props.groupMessagePrivacy;
  const { global, colors } = useTheme();
  const recipients = useGroupRecipients(groupId);
  const { members, chosenCount, isEverybody, searchTerm } = recipients;
  const isPrivate = key === 'privateMessage';

  const next = () => {
    // Reduces each member to what a recipient needs: { id: 3, name: 'A' } becomes { id: 3, text:
    // 'A' }.
    const initialUsers = recipients.getChosen().map(({ id, name }) => ({ id, text: name }));
    // Holds even if the button is pressed before it is disabled: with nobody chosen, the writing
    // page doesn't open.
    if (initialUsers.length === 0) return;
    // isAllSelected is false even when everybody is ticked, so the audience is 'individual' and
    // the message goes by the listed ids. messageTypeKey lets the next page show a number in place
    // of names for 'privateMessage'.
    const params = {
      groupId,
      group,
      isAllSelected: false,
      initialUsers,
      groupMessagePrivacy,
      messageTypeKey: key,
      hideCancelButton: props.hideCancelButton,
      isNewMessage: true,
    };
    navigation.dispatch(navigateAction({ name: 'GroupMessageCreatePostScreen', params }));
  };
  // True only for a private message while the recipients are whole; for the other kinds isWhole
  // makes no difference to the rows.
  const isFixed = isPrivate && recipients.isWhole;
  // Keeps the same function until groupId or isFixed changes, so the list has no new renderItem to
  // react to when, say, the search term changes.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<GroupMemberRecord>) => (
      <RecipientRow member={item} groupId={groupId} isFixed={isFixed} />
    ),
    [groupId, isFixed],
  );
  // The box for selecting everybody shows only for private messages and with an empty search, so
  // it can't be pressed while the list is narrowed. A failure replaces the list only when there
  // are no members to show; if some are loaded, they stay. A refresh isn't reported as loading, so
  // the list can tell a pull from a first load.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {props.hideNavigationHeader ? null : (
        <GroupPageHeader
          navigation={navigation}
          title={props.hideTitle ? undefined : inWords(screenTitle)}
          hideBackButton={props.hideBackButton}
          right={<SaveButton label={t('group:next')} isDisabled={chosenCount === 0} save={next} />}
        />
      )}
      {showSearch ? (
        <Search
          searchTerm={searchTerm}
          setSearchTerm={recipients.setSearchTerm}
          colors={colors}
          t={t}
          containerStyle={styles.search}
        />
      ) : null}
      <View style={styles.titleRow}>
        <Text role="heading" style={global.heading}>
          {t('common:recipient_plural')}
        </Text>
        {isPrivate && searchTerm === '' ? (
          <AppTouchableOpacity
            role="checkbox"
            aria-checked={isEverybody}
            onPress={recipients.toggleAll}
            style={styles.all}
          >
            <Icon
              icon={
                isEverybody ? { fontIconName: 'check', weight: 200 } : { fontIconName: 'circle', weight: 400 }
              }
              size={20}
              tintColor={isEverybody ? colors.highlightColor : colors.greyColor}
            />
            <Text style={global.textAlt}>{t('common:select', { item: t('common:all') })}</Text>
          </AppTouchableOpacity>
        ) : null}
      </View>
      {recipients.isFailed && members.length === 0 ? (
        <ListFailure t={t} onRetry={recipients.refresh} />
      ) : (
        <AppFlatList<GroupMemberRecord>
          global={global}
          data={members}
          renderItem={renderItem}
          loaded={recipients.isLoaded && !recipients.isLoading}
          loading={recipients.isLoading && !recipients.isRefreshing}
          refreshing={recipients.isRefreshing}
          onRefresh={recipients.refresh}
          onEndReached={recipients.loadMore}
          onEndReachedThreshold={0.6}
          keyboardShouldPersistTaps="handled"
          emptyText={{ title: t('empty:groupMembers'), icon: emptyIcon }}
          contentContainerStyle={styles.list}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  search: { marginHorizontal: GUTTER, marginTop: 12 },
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 62.5,
    paddingHorizontal: GUTTER,
  },
  all: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44 },
  list: { paddingHorizontal: GUTTER },
});
