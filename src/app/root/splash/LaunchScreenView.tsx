/*
 * Draws the configured splash picture on white across its parent and dismisses the native launch
 * screen once it is mounted. The style from outside stands last, so that the overlay can switch
 * its display off.
 */
import { useEffect } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';

import { staticConfig } from '@/config/build/staticConfig';
import { sourceFromConfigImage } from '@/config/images';
import { Animated, type AnimatedStyle } from '@/platform/animation';
import { Picture } from '@/platform/pictures';
import { screen } from '@/platform/screen';

/**
 * Worked out once, when the module loads; if it gives nothing, only the white background shows.
 */
const source = sourceFromConfigImage(staticConfig.splash_screen_img);

/** Takes over from the phone's own launch screen, which shows the same picture, without a visible change. */
export function LaunchScreenView({ style }: { style?: AnimatedStyle<ViewStyle> }) {
  useEffect(() => screen.hideLaunchScreen(), []);
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.background, style]}>
      {source && <Picture source={source} style={StyleSheet.absoluteFill} resizeMode="cover" />}
    </Animated.View>
  );
}

const styles = StyleSheet.create({ background: { backgroundColor: '#fff' } });
