/*
 * Shows who is typing in a thread, or its children while nobody is. The list comes from the store;
 * an effect keeps those heard recently and starts a timer that empties the list, so the label goes
 * away even if no further event arrives.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { motion } from '@/platform/motion';
import { useAppSelector } from '@/store/hooks';

import { getTypingListByThreadId, type TypingRecord } from '../live/state/liveMessages';

/** How long somebody seems to type after they were last heard, in ms. */
export const TYPING_INDICATOR_VISIBILITY_THRESHOLD = 7000;

interface Props {
  threadId: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  children?: ReactNode; // while nobody types
  hideTypingIndicator?: boolean;
}

/**
 * A record without a time counts as infinitely old. One heard exactly 7000 ms ago still passes,
 * one of 7001 ms doesn't.
 */
const isRecent = ({ dateTimeMs = -Infinity }: TypingRecord) =>
  Date.now() - dateTimeMs <= TYPING_INDICATOR_VISIBILITY_THRESHOLD;

/** Names who is typing in a conversation, or how many are. */
export function TypingIndicator(props: Props) {
  const { threadId, style, labelStyle, children, hideTypingIndicator } = props;
  const typists = useAppSelector(state => getTypingListByThreadId(state, threadId));
  const [visible, setVisible] = useState<readonly TypingRecord[]>([]);
  // A ref, so that the timer's later call compares with the latest state without making the effect
  // run again.
  const wasVisible = useRef(false);
  useEffect(() => {
    const show = (records: readonly TypingRecord[]) => {
      const isVisible = records.length > 0;
      // Animates only between shown and hidden, and before the state changes, since it is the next
      // layout that gets animated.
      if (isVisible !== wasVisible.current) motion.animateNextLayout();
      wasVisible.current = isVisible;
      setVisible(records);
    };
    show(typists.filter(isRecent).toArray());
    const timer = setTimeout(() => show([]), TYPING_INDICATOR_VISIBILITY_THRESHOLD);
    // A new list drops the old timer, which would otherwise clear it too early.
    return () => clearTimeout(timer);
  }, [typists]);

  const [first] = visible;
  if (!first || hideTypingIndicator) return children;
  return (
    <View role="status" style={style}>
      <Text numberOfLines={1} style={labelStyle}>
        {visible.length > 1
          ? t('messages:membersTyping', { count: visible.length })
          : t('messages:memberTyping', { name: first.username })}
      </Text>
    </View>
  );
}
