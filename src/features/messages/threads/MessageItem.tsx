/*
 * Draws one row of a conversation list and turns its gestures into actions: a press goes to the
 * thread, a swipe uncovers the archive and "more" buttons, and a long press opens the options.
 * Rows of a list share `collapseRowMap`, in which a row enters itself once it is swiped open, so
 * that a gesture on any other row can close it. The store is read twice over: by subscription for
 * unsent messages, and at the moment of a press for a running action. The options exist only while
 * they are wanted, in a view without size, and go when their sheet closes.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { useWindow } from '@/config/theme/windowSize';
import type { ProfileOpener } from '@/navigation/profileAction';
import { useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import {
  collapseExpandedItem,
  type CollapseRowMap,
  isAnyExpanded,
  rowCollapsed,
  rowExpanded,
} from '@/ui/lists/openRows';
import { actionsWidth, type SwipeableHandle, SwipeableRow } from '@/ui/lists/SwipeableRow';
import { SwipeActions } from '@/ui/lists/SwipeActions';
import { OneLine } from '@/ui/OneLine';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

import { excerptOf } from '../data/previewTexts';
import type { ThreadViewModel } from '../data/threadViewModel';
import { getLiveMessagesByThreadId } from '../live/state/liveMessages';
import { TypingIndicator } from '../thread/TypingIndicator';
import { ConversationOptions } from './ConversationOptions';
import { dotGap } from './dotGap';
import { MessagesAvatars } from './MessagesAvatars';
import { useTimeLabel } from './useTimeLabel';

export interface MessageItemProps {
  item: ThreadViewModel;
  collapseRowMap: CollapseRowMap;
  /**
   * Gives back the handler instead of opening the thread itself, hence the double call in `press`.
   */
  toThread(item: Pick<ThreadViewModel, 'id'>): () => void;
  /**
   * A value of 1 puts the conversation into the archive, 0 takes it out.
   */
  archiveThread(id: number, value: 0 | 1): void;
  toUserBasedOnSettings: ProfileOpener;
}

const avatarGap = 14;
/**
 * An odd size beside the other numbers does no harm: the position of the dot is calculated from it
 * in the styles.
 */
const dotSize = 9;

/** Whether one of the member's own messages there hasn't reached the site. */
const hasUnsent = (state: RootState, id: number) =>
  getLiveMessagesByThreadId(state, id)?.some(({ ajaxFailed }) => ajaxFailed === true) ?? false;

/** Of all rows of a list one is swiped open at most. */
function useSwiping({ item, collapseRowMap: rows }: MessageItemProps) {
  const ref = useRef<SwipeableHandle>(null);
  return {
    ref,
    // The row that is open so far closes here, before this one enters itself in `onOpen`. In the
    // other order a row would find itself in the map and close at once.
    onWillOpen: () => collapseExpandedItem(rows),
    // The closing function looks up the handle when it is called, not now, so a row that has been
    // unmounted meanwhile is passed over by `?.`.
    onOpen: () => rowExpanded(rows, item.id, () => ref.current?.close()),
    onClose: () => rowCollapsed(rows, item.id),
  };
}

/** A conversation in a list: with whom, what was written last, and when. */
export function MessageItem(props: MessageItemProps) {
  const { item, collapseRowMap: rows, toThread, archiveThread } = props;
  const { id, title, unread, is_hidden: isArchived } = item;
  const { global, colors } = useTheme();
  // For `archive`, which needs the loading state only at the press. A subscription would draw
  // every row anew whenever an action starts or ends.
  const store = useAppStore();
  const [areOptionsOpen, setOptionsOpen] = useState(false);
  const swiping = useSwiping(props);
  // The row and its buttons get the same number, so that the swipe uncovers just as much as the
  // buttons fill.
  const swipeWidth = useWindow(actionsWidth);
  const time = useTimeLabel(item);
  const isLarge = useLargeLetters();
  // The selector yields a boolean, so live messages that come and go redraw the row only when the
  // answer flips.
  const isUnsent = useAppSelector(state => hasUnsent(state, id));
  const { start, text } = excerptOf(item, isUnsent);
  // Start and text as one string for screen readers; an empty part leaves no stray space.
  const excerpt = [start, text].filter(Boolean).join(' ');

  const archiveLabel = t(isArchived ? 'messages:unArchive' : 'messages:archive');
  const archive = () => {
    collapseExpandedItem(rows);
    // The store keeps one `actionThread` for all conversations. While a request is on its way, a
    // press on the button closes the row and sends nothing.
    const isBusy = store.getState().thread.actionThread.loading;
    if (!isBusy) archiveThread(id, isArchived ? 0 : 1);
  };
  const openOptions = () => {
    // Closes the swiped row first, whether the call came from its button, a long press or a screen
    // reader.
    collapseExpandedItem(rows);
    setOptionsOpen(true);
  };
  const press = () => {
    // While some row is open, a press anywhere in the list only closes it; it takes a second press
    // to get to a thread.
    if (isAnyExpanded(rows)) collapseExpandedItem(rows);
    else toThread(item)();
  };
  // Unsent goes before unread: a conversation that is both gets the warning colour. For one that
  // is neither, `undefined` leaves the colour of the excerpt style in place.
  const lineColor = isUnsent ? colors.warningColor : unread ? colors.textColor : undefined;
  // Screen readers get the row as one button with title, unread mark, time and excerpt in a single
  // label. The buttons behind the swipe are offered to them as accessibility actions, and any name
  // but `archive` leads to the options. Changing one of the names means changing the handler too.
  return (
    <>
      <SwipeableRow
        {...swiping}
        actionsWidth={swipeWidth}
        renderActions={progress => (
          <SwipeActions
            width={swipeWidth}
            progress={progress}
            onMore={openOptions}
            icon={isArchived ? 'upload' : 'download'}
            label={archiveLabel}
            onPress={archive}
          />
        )}
      >
        <Pressable
          role="button"
          accessibilityLabel={[title, unread && t('messages:unreadMessages'), time, excerpt]
            .filter(Boolean)
            .join(', ')}
          accessibilityActions={[
            { name: 'more', label: t('common:more') },
            { name: 'archive', label: archiveLabel },
          ]}
          onAccessibilityAction={({ nativeEvent }) =>
            nativeEvent.actionName === 'archive' ? archive() : openOptions()
          }
          onPress={press}
          onLongPress={openOptions}
          style={[styles.row, { backgroundColor: colors.bodyFrontBg }]}
        >
          {unread ? <View style={[styles.dot, { backgroundColor: colors.primaryColor }]} /> : null}
          <MessagesAvatars item={item} circleColor={colors.bodyFrontBg} />
          <View style={[styles.texts, global.bottomBorder]}>
            <View style={isLarge ? undefined : styles.firstLine}>
              <OneLine style={global.boxTitle}>{title}</OneLine>
              <Text style={[global.textMeta, styles.time, unread && { color: colors.primaryColor }]}>
                {time}
              </Text>
            </View>
            <TypingIndicator threadId={String(id)} labelStyle={global.messageExcerpt}>
              <OneLine
                start={start}
                style={[global.messageExcerpt, unread && styles.unread, lineColor && { color: lineColor }]}
              >
                {text}
              </OneLine>
            </TypingIndicator>
          </View>
        </Pressable>
      </SwipeableRow>
      {areOptionsOpen ? (
        <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.nowhere}>
          <ConversationOptions
            item={item}
            toUserBasedOnSettings={props.toUserBasedOnSettings}
            shouldOpen
            onActionSheetClose={() => setOptionsOpen(false)}
          />
        </View>
      ) : null}
    </>
  );
}

/**
 * The dot lies outside the flow, in the middle of the row's start padding, so read and unread rows
 * line up. With a GUTTER of 16, for example, the padding is 16 + 8 = 24 and the dot starts at (24
 * - 9) / 2 = 7.5, with 7.5 left on its other side.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingStart: GUTTER + dotGap },
  dot: {
    position: 'absolute',
    start: (GUTTER + dotGap - dotSize) / 2,
    width: dotSize,
    height: dotSize,
    borderRadius: dotSize / 2,
  },
  texts: { flex: 1, gap: 3, marginStart: avatarGap, paddingEnd: GUTTER, paddingVertical: 16 },
  firstLine: { flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  time: { flexShrink: 0 },
  unread: { fontWeight: FontWeights.medium },
  nowhere: { position: 'absolute', width: 0, height: 0, overflow: 'hidden' },
});
