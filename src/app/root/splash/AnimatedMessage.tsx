/*
 * Fades a message in while it slides up, once after mounting, over 300 ms. A single shared value
 * running from 0 to 1 drives both, so they can't drift apart.
 */
import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';

const distance = 30;

/** A short message that slides up into its place. */
export function AnimatedMessage({ message }: { message: string }) {
  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(withTiming(1, { duration: 300 }));
  }, [shown]);
  // At 0 the text is invisible and 30 below its place, at 0.5 it is half visible and 15 below, at
  // 1 it rests.
  const sliding = useAnimatedStyle(() => ({
    opacity: shown.value,
    transform: [{ translateY: distance * (1 - shown.value) }],
  }));
  return (
    <Animated.View role="status" style={[styles.box, sliding]}>
      <Text style={styles.text}>{message}</Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: { width: '90%', padding: 12, borderRadius: 10, backgroundColor: '#000' },
  text: { color: '#fff', fontSize: 12, textAlign: 'center' },
});
