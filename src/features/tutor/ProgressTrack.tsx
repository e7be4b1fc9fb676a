import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Animated, useAnimatedStyle, useSharedValue, withDelay, withTiming } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

interface Props {
  percent: number;
  height: number;
  color: string;
  delay: number; // ms before it begins to grow
  label?: string; // spoken; without one the numbers beside it say enough
}

/** A bar that grows to its share a moment after it appears, and follows it from there. */
export function ProgressTrack({ percent, height, color, delay, label }: Props) {
  const { colors } = useTheme();
  const filled = useSharedValue(0);
  useEffect(
    () => filled.set(withDelay(delay, withTiming(percent, { duration: 500 }))),
    [filled, percent, delay],
  );
  const width = useAnimatedStyle(() => ({ width: `${filled.get()}%` }));
  return (
    <View
      {...(label !== undefined && { role: 'progressbar', 'aria-label': label, 'aria-valuenow': percent })}
      style={[styles.track, { height, borderRadius: height, backgroundColor: colors.bodyBg }]}
    >
      <Animated.View style={[styles.fill, { borderRadius: height, backgroundColor: color }, width]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { flex: 1, overflow: 'hidden' },
  fill: { height: '100%' },
});
