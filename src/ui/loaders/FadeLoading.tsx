import { type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import {
  Animated,
  cancelAnimation,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from '@/platform/animation';

interface Props {
  style?: StyleProp<ViewStyle>;
  primaryColor?: string;
  secondaryColor?: string;
  duration?: number; // ms of one pulse
  visible?: boolean;
  animated?: boolean;
  children?: ReactNode;
}

/** A block that pulses between two colours. It keeps the looks that it began with. */
export function FadeLoading({ animated = true, children, ...look }: Props) {
  const [
    { style, primaryColor = 'lightgray', secondaryColor = 'whitesmoke', duration = 2000, visible = true },
  ] = useState(look);
  const pulse = useSharedValue(0);
  useEffect(() => {
    if (!animated || !visible) return undefined;
    pulse.set(0);
    pulse.set(withRepeat(withTiming(2, { duration }), -1));
    return () => cancelAnimation(pulse);
  }, [animated, visible, duration, pulse]);
  const pulsing = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(
      pulse.value,
      [0, 1.25, 2],
      [primaryColor, secondaryColor, primaryColor],
    ),
  }));
  return visible ? <Animated.View style={[styles.block, pulsing, style]}>{children}</Animated.View> : null;
}

const styles = StyleSheet.create({ block: { padding: 5, borderRadius: 4 } });
