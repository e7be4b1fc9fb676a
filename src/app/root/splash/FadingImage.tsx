/*
 * Lays a picture, with a spinner if a colour is given for one, over its parent and moves the
 * opacity of both together. The shared value starts at 0 and the effect sends it to 1 or 0, so a
 * first mount comes in from nothing, while a later change of the animation prop goes on from the
 * opacity reached so far.
 */
import { useEffect } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { Picture } from '@/platform/pictures';
import type { PictureSource } from '@/platform/pictures/types';

interface Props {
  imageSource: PictureSource;
  animation?: 'fadeIn' | 'fadeOut';
  duration: number; // ms
  spinnerColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** A picture over the whole screen that comes and goes softly. */
export function FadingImage({ imageSource, animation, duration, spinnerColor, style }: Props) {
  const opacity = useSharedValue(0);
  useEffect(() => {
    // Without an animation the target is still 1 but the duration is 0, so the picture appears at
    // once; only 'fadeOut' leads to 0.
    opacity.set(
      withTiming(animation === 'fadeOut' ? 0 : 1, {
        duration: animation === undefined ? 0 : duration,
      }),
    );
  }, [animation, duration, opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.layer, style, fading]}>
      <Picture source={imageSource} style={StyleSheet.absoluteFill} resizeMode="cover" />
      {spinnerColor ? <ActivityIndicator size="large" color={spinnerColor} style={styles.spinner} /> : null}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { zIndex: 1000 },
  spinner: { position: 'absolute', top: '75%', alignSelf: 'center' },
});
