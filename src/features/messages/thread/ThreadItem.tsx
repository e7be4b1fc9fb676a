/*
 * Renders one message of a conversation as a row. The raw record becomes a view model, and from
 * that comes what a screen reader is told; joins and departures then branch off to a notice, while
 * other messages get avatar, header, text and attachments. Avatar, header and text go through
 * HookComponent, which is handed a component from the registry beside the built-in one. A message
 * that is on its way or has failed is dimmed, with its sending state below. The row is memoised,
 * so hosts gain from passing steady functions and records.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { Thread, ThreadMessage } from '@/kits/messages/records';
import type { Linking } from '@/navigation/links/useLinking';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { ScreenNavigation } from '@/navigation/types';
import type { MessageRecord } from '@/records/messages';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import {
  type MessageContext,
  type MessageViewModel,
  threadMessageToViewModel,
} from '../data/messageViewModel';
import type { ThreadViewModel } from '../data/threadViewModel';
import { RestrictionIcon, restrictionIconOf } from '../threads/RestrictionIcon';
import { MessageAttachments } from './MessageAttachments';
import { SendingState } from './SendingState';
import { previewLength, spokenItem } from './spokenMessage';
import { ThreadItemNotice } from './ThreadItemNotice';
import { ThreadItemText } from './ThreadItemText';

/** What all rows of a conversation share. */
export interface ItemSurroundings extends Pick<Linking, 'attemptDeepLink'> {
  /**
   * The same conversation comes in two forms: this record, from which the message's view model is
   * built, and the view model in thread, which gives recipients, currentUserId and isGroupThread.
   */
  threadRaw: Thread;
  thread: ThreadViewModel;
  formatDateFunc: MessageContext['formatDateFunc'];
  toUserBasedOnSettings: ProfileOpener;
  navigation: ScreenNavigation;
  hideKeyboard(): void;
}

interface Props extends ItemSurroundings {
  item: ThreadMessage;
  isLast: boolean;
  isContinued?: boolean; // stands closer to the one above
}

const avatarSize = 40;
const aside = 55; // avatar and the space beside it
const margins = 32;

/**
 * The default parts are defined outside ThreadItem, so their identity stays the same between
 * renders; defined inside, they would be new component types each time and React would remount
 * them.
 */
const ThreadItemHeader = ({ global, message }: { global: GlobalStyles; message: MessageViewModel }) => (
  <View style={styles.header}>
    <Text style={[global.text, styles.name]}>{message.name}</Text>
    <Text style={global.itemLightMeta}>{message.displayDate}</Text>
  </View>
);

const ThreadItemAvatar = ({ size, source }: { size: number; source: string }) => (
  <AppAvatar size={size} source={{ uri: source }} />
);

/** One message. */
export const ThreadItem = memo(function ThreadItem(props: Props) {
  const { item, threadRaw, thread, isLast, attemptDeepLink, formatDateFunc, toUserBasedOnSettings } = props;
  const { global, colors } = useTheme();
  // What is left for text and attachments: a window 390 wide gives 390 - 55 - 32 = 303. If
  // avatarSize or the content's marginStart changes, aside has to follow.
  const textWidth = useWindowWidth() - aside - margins;
  // Built again only when one of its four inputs changes by reference. A formatDateFunc or
  // toUserBasedOnSettings created anew on each render would undo this memo, and with it the next
  // one, which hangs on message.
  const message = useMemo(
    () => threadMessageToViewModel(item, { thread: threadRaw, formatDateFunc, toUserBasedOnSettings }),
    [item, threadRaw, formatDateFunc, toUserBasedOnSettings],
  );
  const spoken = useMemo(() => spokenItem(message), [message]);
  // The pattern matches anywhere in the type; a message without one is tested as an empty string
  // and goes on as a normal row. This return must stay below the hooks, which React needs to run
  // on each render.
  if (/join|left/.test(message.groupMemberActionType ?? ''))
    return <ThreadItemNotice message={message} openProfile={toUserBasedOnSettings} />;

  const api = getExternalCodeSetup().messagesSingleScreenApi;
  const isOther = message.user.user_id !== thread.currentUserId;
  // The recipient may be undefined, when the writer isn't among thread.recipients; the next line
  // checks for that before it asks for an icon.
  const restricted = { item: thread, recipient: thread.recipients[message.user.user_id] };
  // The badge is for the other side of a conversation that isn't a group. The member's own
  // messages stop at the first test.
  const isMarked = isOther && !thread.isGroupThread && restricted.recipient && restrictionIconOf(restricted);
  // Failed messages count as unsent too. The opacity lies on the inner row alone, so SendingState,
  // its sibling below, keeps its full strength.
  const isUnsent = message.loading || message.ajaxFailed;
  // Goes to each of the three hooked parts, so a replacement gets message, thread and record even
  // where the default needs less, as the avatar does with size and source.
  const shared = { message, thread, item: item as MessageRecord };
  return (
    <View style={[styles.item, props.isContinued && styles.continued]}>
      <View {...spoken} style={[styles.row, isUnsent && styles.unsent]}>
        <AppTouchableOpacity
          accessibilityLabel={message.name}
          tabIndex={spoken.accessible ? -1 : undefined} // on the way to the field there may be hundreds
          disabled={!message.canNavigate}
          hitSlop={2}
          onPress={message.onAvatarClick}
          style={styles.avatar}
        >
          <HookComponent
            Custom={api.ThreadItemAvatar}
            Default={ThreadItemAvatar}
            {...shared}
            size={avatarSize}
            source={message.avatar}
          />
          {isMarked ? (
            <View style={[styles.badge, { backgroundColor: colors.bodyFrontBg }]}>
              <RestrictionIcon {...restricted} />
            </View>
          ) : null}
        </AppTouchableOpacity>
        <View style={styles.content}>
          <HookComponent
            Custom={api.ThreadItemHeader}
            Default={ThreadItemHeader}
            {...shared}
            global={global}
          />
          {message.message ? (
            <View style={styles.text}>
              <HookComponent
                Custom={api.ThreadItemText}
                Default={ThreadItemText}
                {...shared}
                t={t}
                colors={colors}
                global={global}
                referer={getReferer()}
                computedWidth={textWidth}
                attemptDeepLink={attemptDeepLink}
                size={previewLength}
                isLast={isLast}
                threadRaw={threadRaw}
              />
            </View>
          ) : null}
          <MessageAttachments
            message={message}
            width={textWidth}
            navigation={props.navigation}
            attemptDeepLink={attemptDeepLink}
            hideKeyboard={props.hideKeyboard}
          />
        </View>
      </View>
      {isUnsent ? <SendingState item={item} threadId={threadRaw.id} /> : null}
    </View>
  );
});

/**
 * For a continued row paddingTop wins over paddingVertical: two rows normally have 12 + 12 = 24
 * between them, a continued one just the 12 below the row above.
 */
const styles = StyleSheet.create({
  item: { paddingVertical: 12 },
  continued: { paddingTop: 0 },
  row: { flexDirection: 'row' },
  unsent: { opacity: 0.5 },
  avatar: { alignSelf: 'flex-start' },
  badge: {
    position: 'absolute',
    end: -4,
    bottom: -4,
    zIndex: 4,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
  },
  content: { flex: 1, marginStart: 14, marginBottom: 4 },
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 7,
    paddingVertical: 2,
  },
  name: { flexShrink: 1, fontWeight: FontWeights.semiBold },
  text: { alignSelf: 'flex-start', maxWidth: '100%' }, // words of either direction stay beside their writer
});
