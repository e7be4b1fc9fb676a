import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import {
  type FlatList,
  type ListRenderItemInfo,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  Text,
  View,
} from 'react-native';

import { getLocalizedDateFormatter } from '@/common/dates';
import { isEqual } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getExternalCodeSetup } from '@/hooks/registry';
import { hashOf } from '@/kits/messages/messageHash';
import type { Thread as ThreadRecord, ThreadMessage } from '@/kits/messages/records';
import type { Linking } from '@/navigation/links/useLinking';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { device } from '@/platform/device';
import { announce } from '@/platform/speech';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppFlatList } from '@/ui/lists/AppFlatList';
import { ListFailure } from '@/ui/lists/ListFailure';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import { type MessageContext, threadMessageToViewModel } from '../data/messageViewModel';
import { useToThreadViewModel } from '../data/useToThreadViewModel';
import { dayLabel } from './dayLabel';
import type { MessageRow } from './messageRows';
import { spokenNews } from './spokenMessage';
import { type ItemSurroundings, ThreadItem } from './ThreadItem';
import { useThreadPages } from './useThreadPages';

interface Props extends Pick<Linking, 'attemptDeepLink'> {
  thread: ThreadRecord;
  navigation: ScreenNavigation;
  hideKeyboard(): void;
}

const nearEnd = 0.6; // of the list's height
const fast = 3; // speed of a drag that puts the keyboard away on iOS
const isIos = device.os === 'ios';
/** Who reads further up keeps the place when messages arrive; who is this near the newest sees them come. */
const stay = { minIndexForVisible: 0, autoscrollToTopThreshold: 80 };

/** A message keeps its row when the site has stored it. Its hash is a moment, in which others may write as well. */
const keyOf = (message: ThreadMessage) => [message.sender_id, hashOf(message) || message.id].join();
const keyExtractor = ({ message }: MessageRow) => keyOf(message);

function DayLabel({ label }: { label: string }) {
  const { global, colors } = useTheme();
  return (
    <Text
      role="heading"
      aria-level={2}
      style={[global.textMetaSemiBold, styles.day, { color: colors.textColor }]}
    >
      {label}
    </Text>
  );
}

/** With the keyboard up the newest message is what counts, and after sending it always is. */
function useNewestInSight(rows: readonly MessageRow[], keyboardShown: boolean) {
  const list = useRef<FlatList<MessageRow>>(null);
  const newest = rows[0]?.message;
  const isOwnNew = newest?.isLiveMessage === true && newest.sender_is_you === true;
  const count = rows.length;
  const lastCount = useRef(count);
  useEffect(() => {
    const isMore = lastCount.current !== count;
    lastCount.current = count;
    if (isMore && count > 0 && (keyboardShown || isOwnNew))
      list.current?.scrollToOffset({ offset: 0, animated: true });
  }, [count, keyboardShown, isOwnNew]);
  return list;
}

/** A screen reader tells what others write while the conversation is open. */
function useSpokenNews(rows: readonly MessageRow[], context: MessageContext) {
  const newest = rows[0]?.message;
  const key = newest && keyOf(newest);
  const isOwn = useAppSelector(({ user }) => newest?.sender_id === user.userObject?.id);
  const last = useRef({ key, count: rows.length });
  useEffect(() => {
    const before = last.current;
    last.current = { key, count: rows.length };
    // Older messages come behind the newest; without the newest, the one before it is no news.
    const isNews = before.count > 0 && rows.length > before.count && key !== before.key;
    if (newest && isNews && !isOwn && !newest.sender_is_you)
      announce(spokenNews(threadMessageToViewModel(newest, context)));
  }, [newest, key, rows.length, isOwn, context]);
}

const ofRows = [
  'recipients',
  'is_group',
  'is_group_thread',
  'group_name',
  'can_send_message', // a lock at the other's picture
] as const;

/** The conversation as its rows show it: every message changes its record, for which no other one is drawn anew. */
function useThreadOfRows(thread: ThreadRecord): ThreadRecord {
  const { ThreadItemAvatar, ThreadItemHeader, ThreadItemText } =
    getExternalCodeSetup().messagesSingleScreenApi;
  const isCustomers = Boolean(ThreadItemAvatar ?? ThreadItemHeader ?? ThreadItemText);
  const [held, setHeld] = useState(thread);
  const isSame = !isCustomers && ofRows.every(name => isEqual(held[name], thread[name]));
  if (isSame || held === thread) return held;
  setHeld(thread);
  return thread;
}

/** The messages of a conversation, the newest at the bottom; older ones come as the member scrolls up. */
export const Thread = memo(function Thread({ thread, navigation, attemptDeepLink, hideKeyboard }: Props) {
  const { global } = useTheme();
  const language = useAppSelector(state => state.config.language);
  const configHash = useAppSelector(state => state.config.hash);
  const format = useMemo(() => getLocalizedDateFormatter(language), [language]);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const toViewModel = useToThreadViewModel();
  const pages = useThreadPages(thread);
  const { keyboardShown } = useKeyboard();
  const list = useNewestInSight(pages.rows, keyboardShown);

  const shown = useThreadOfRows(thread);
  const surroundings = useMemo<ItemSurroundings>(
    () => ({
      threadRaw: shown,
      thread: toViewModel(shown),
      formatDateFunc: format,
      toUserBasedOnSettings,
      attemptDeepLink,
      navigation,
      hideKeyboard,
    }),
    [shown, toViewModel, format, toUserBasedOnSettings, attemptDeepLink, navigation, hideKeyboard],
  );
  useSpokenNews(
    pages.rows,
    useMemo(() => ({ thread, toUserBasedOnSettings }), [thread, toUserBasedOnSettings]),
  );
  const renderItem = useCallback(
    ({ item: { message, day, isContinued }, index }: ListRenderItemInfo<MessageRow>) => (
      <View>
        {day ? <DayLabel label={dayLabel(format, day)} /> : null}
        <ThreadItem {...surroundings} item={message} isLast={index === 0} isContinued={isContinued} />
      </View>
    ),
    [surroundings, format],
  );
  const endDrag = ({ nativeEvent: { velocity } }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (!keyboardShown || (isIos && Math.abs(velocity?.y ?? 0) <= fast)) return;
    requestAnimationFrame(hideKeyboard);
  };
  if (pages.rows.length === 0 && pages.isFailed) return <ListFailure t={t} onRetry={pages.retry} />;
  return (
    <>
      {pages.isFailed ? <ListFailure isRow t={t} onRetry={pages.retry} /> : null}
      <AppFlatList<MessageRow>
        key={configHash}
        innerRef={list}
        inverted
        maintainVisibleContentPosition={stay}
        global={global}
        data={pages.rows}
        keyExtractor={keyExtractor}
        renderItem={renderItem}
        loading={pages.isLoadingOlder}
        onEndReached={pages.loadOlder}
        onEndReachedThreshold={nearEnd}
        onScrollEndDrag={endDrag}
        keyboardDismissMode={isIos ? 'interactive' : 'none'}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      />
    </>
  );
});

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'flex-end', paddingHorizontal: GUTTER - 1, paddingVertical: 8 },
  day: { textAlign: 'center', paddingVertical: 12 },
});
