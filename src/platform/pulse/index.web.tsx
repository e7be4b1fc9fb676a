/*
 * Moves a view's background between two colours by running a shared value from 0 to 1 again and
 * again while `isPulsing` holds.
 */
import { useEffect } from 'react';

import {
  Animated,
  cancelAnimation,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from '../animation';
import type { PulsingProps } from './types';

/** A view that goes from one colour to another and back, for ever. */
export function PulsingView({ from, to, duration, isPulsing, style, children }: PulsingProps) {
  const pulse = useSharedValue(0);
  useEffect(() => {
    if (!isPulsing) return undefined;
    // A pulse that was stopped halfway would otherwise set out from there.
    pulse.set(0);
    pulse.set(withRepeat(withTiming(1, { duration }), -1));
    return () => cancelAnimation(pulse);
  }, [isPulsing, duration, pulse]);
  // The way to `to` takes 0.625 of the range, the way back the remaining 0.375.
  const pulsing = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(pulse.get(), [0, 0.625, 1], [from, to, from]),
  }));
  return <Animated.View style={[pulsing, style]}>{children}</Animated.View>;
}
