import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { useWindowWidth } from '@/config/theme/windowSize';
import { Animated, Easing, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { languages } from '@/platform/languages';

interface Props {
  card: number;
  children: ReactNode; // of that card
}

const time = 250; // ms

/** The next card comes in from the side to which one reads, an earlier one from the other. */
export function CardStack({ card, children }: Props) {
  const width = useWindowWidth();
  const away = useSharedValue(0); // shares of the width
  const before = useRef(card);
  useEffect(() => {
    if (before.current === card) return;
    const isForward = card > before.current;
    before.current = card;
    away.set(isForward === languages.isRTL() ? -1 : 1);
    away.set(withTiming(0, { duration: time, easing: Easing.out(Easing.cubic) }));
  }, [card, away]);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateX: away.get() * width }] }));
  return (
    <Animated.View key={card} style={[styles.card, moving]}>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ card: { flex: 1 } });
