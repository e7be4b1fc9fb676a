import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { Animated, useAnimatedStyle, useSharedValue } from '@/platform/animation';

const doubleTapTime = 300; // ms

/** Takes the second press of a quick double tap: it would land on whatever the new screen has in that place. */
export function OpeningCover() {
  const isDone = useSharedValue(false); // goes without a redraw of the screen
  useEffect(() => {
    const timer = setTimeout(() => isDone.set(true), doubleTapTime);
    return () => clearTimeout(timer);
  }, [isDone]);
  const cover = useAnimatedStyle(() => ({ display: isDone.get() ? 'none' : 'flex' }));
  return <Animated.View aria-hidden style={[StyleSheet.absoluteFill, cover]} />;
}
