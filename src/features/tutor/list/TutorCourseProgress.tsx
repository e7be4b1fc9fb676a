import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { Animated, useAnimatedStyle, useSharedValue, withDelay, withTiming } from '@/platform/animation';
import { useTheme } from '@/store/useTheme';

/** How far the member is with a course: the bar fills a moment after it appears. */
export function TutorCourseProgress({ percent }: { percent: number }) {
  const { global, colors } = useTheme();
  const filled = useSharedValue(0);
  useEffect(() => filled.set(withDelay(250, withTiming(percent, { duration: 500 }))), [filled, percent]);
  const width = useAnimatedStyle(() => ({ width: `${filled.get()}%` }));
  return (
    <View style={styles.row}>
      <View
        role="progressbar"
        aria-valuenow={percent}
        style={[styles.track, { backgroundColor: colors.bodyBg }]}
      >
        <Animated.View style={[styles.fill, { backgroundColor: colors.linkColor }, width]} />
      </View>
      <Text style={global.textAlt}>{percent}%</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: GUTTER / 2 },
  track: { flex: 1, height: 5, borderRadius: 5, overflow: 'hidden' },
  fill: { height: '100%' },
});
