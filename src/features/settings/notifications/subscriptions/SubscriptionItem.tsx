/*
 * Draws one followed item as a row with avatar, title, optional parent and description, and a
 * button to unsubscribe. A tap on the row opens the item, inside the app where its record came
 * along. Unsubscribing asks in a dialog first and then calls `remove`; the owner reports the
 * running removal back through `deleteLoading`, which swaps the button for a spinner.
 */
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { type Id, isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { CustomHTML } from '@/content/html/CustomHTML';
import { openForumSingleScreen, openTopicSingleScreen } from '@/navigation/links/shortcuts';
import type { Linking } from '@/navigation/links/useLinking';
import type { NavigationTarget } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import type { SubscriptionRecord } from '@/records/notifications';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { RowLine } from '@/ui/lists/RowLine';

interface Props {
  subscription: SubscriptionRecord;
  deleteLoading: Id | null; // of its list, which gives up one at a time
  remove(subscription: SubscriptionRecord): void;
  attemptDeepLink: Linking['attemptDeepLink'];
  navigation: NavigationTarget;
}

const corner = { fontIconName: 'corner-right', weight: 400 };
const cross = { fontIconName: 'times', weight: 400 };

/**
 * Together with `gap` this sets the inset of the line below the row: 40 + 14 = 54, measured from
 * the avatar's edge to where the texts begin.
 */
const avatarSize = 40;
const gap = 14;

/** Something that the member follows. */
export const SubscriptionItem = memo(function SubscriptionItem(props: Props) {
  const { subscription, deleteLoading, remove, attemptDeepLink, navigation } = props;
  const { id, type, title, icon, link, parent_html: parent, description_html: description } = subscription;
  const { global, colors } = useTheme();
  // The embedded record is preferred, since it can be handed straight to the screen. A forum or
  // topic without one falls back to its link, as do all other types; with no link either, the tap
  // does nothing. The link handler is the one that the HTML below uses for presses, where an event
  // comes first, hence the null.
  const open = () => {
    const forum = subscription._embedded?.forum?.[0];
    const topic = subscription._embedded?.topic?.[0];
    if (type === 'forum' && forum) openForumSingleScreen(navigation, forum);
    else if (type === 'topic' && topic) openTopicSingleScreen(navigation, topic);
    else if (link) void attemptDeepLink()(null, link);
  };
  // Any running removal in the list blocks the question, not just that of this row: while item 7
  // is being removed, a tap on the cross of item 9 does nothing. `remove` is called only from the
  // dialog's second button.
  const ask = () => {
    if (deleteLoading !== null) return;
    dialogs.alert(t('notificationSubscriptions:confirm'), t('notificationSubscriptions:areSure', { title }), [
      { text: t('notificationSubscriptions:cancel'), style: 'cancel' },
      { text: t('notificationSubscriptions:unsubscribe'), onPress: () => remove(subscription) },
    ]);
  };
  // Serves both parent and description, so the two look alike and their links open the same way.
  // Each is kept to one line to hold the row's height.
  const html = (source: string) => (
    <CustomHTML
      source={{ html: source }}
      baseStyle={global.textMeta}
      tagsStyles={{ strong: { fontWeight: FontWeights.semiBold }, b: { fontWeight: FontWeights.semiBold } }}
      renderersProps={{ a: { onPress: attemptDeepLink() } }}
      textProps={{ numberOfLines: 1 }}
    />
  );
  // The spinner takes the button's place only in the row whose id is being removed. A row without
  // a title gets no button, as both the question and the accessibility label name the title. The
  // button measures 20 points, and its `hitSlop` of 20 on each side makes the touch area 60 wide.
  return (
    <View style={styles.row}>
      <AppTouchableOpacity onPress={open} style={styles.item}>
        <AppAvatar
          size={avatarSize}
          type={type === 'group' ? 'group' : undefined}
          source={{ uri: icon?.thumb ?? '' }}
          imageStyle={type === 'forum' && styles.square}
        />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={global.textAltSemi}>
            {title}
          </Text>
          {parent ? (
            <View style={styles.parent}>
              <Icon icon={corner} size={14} tintColor={colors.textIconColor} />
              {html(parent)}
            </View>
          ) : null}
          {description ? html(description) : null}
        </View>
      </AppTouchableOpacity>
      {isSameId(deleteLoading, id) ? (
        <ActivityIndicator size="small" color={colors.textIconColor} />
      ) : title ? (
        <AppTouchableOpacity
          accessibilityLabel={`${withColon(t('notificationSubscriptions:unsubscribe'))}${title}`}
          hitSlop={20}
          onPress={ask}
          style={[styles.remove, { backgroundColor: colors.borderColor }]}
        >
          <Icon icon={cross} size={14} tintColor={colors.textColor} />
        </AppTouchableOpacity>
      ) : null}
      <RowLine inset={avatarSize + gap} />
    </View>
  );
});

/**
 * `minHeight` and the gap of 14 are the same as in the placeholder rows, so the list doesn't jump
 * when the real ones take over; change them together.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap, paddingHorizontal: GUTTER },
  item: { flex: 1, flexDirection: 'row', alignItems: 'center', gap, minHeight: 68, paddingVertical: 12 },
  square: { borderRadius: 4 },
  texts: { flex: 1, gap: 2 },
  parent: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  remove: { width: 20, height: 20, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
});
