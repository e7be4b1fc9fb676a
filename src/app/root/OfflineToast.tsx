/*
 * Shows a short notice when the connection goes or returns, and also when the app opens without
 * one. An effect on the online flag decides whether there is something to tell, mounts the bar
 * through state and plays its height and opacity through a shared value. A timer takes the bar
 * away again when the movement is over.
 */
import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';

import { labelled } from '@/common/colors';
import type { Translate } from '@/common/text';
import { BARHEIGHT } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import {
  Animated,
  type AnimatedStyle,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from '@/platform/animation';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

const height = 50;
const startDelay = 1000; // ms; an app that opens offline shows itself first
const curve = { duration: 500, easing: Easing.inOut(Easing.ease) };

interface Props {
  t: Translate;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A bar that rises and falls when the connection goes or comes back. */
export function OfflineToast(props: Props) {
  const isOnline = useAppSelector(state => state.network.online);
  const shown = useSharedValue(0);
  // Starts with the present value, so the first run of the effect sees no change: an app that
  // opens online shows nothing, and one that opens offline waits for startDelay.
  const wasOnline = useRef(isOnline);
  const [isShown, setShown] = useState(false);

  useEffect(() => {
    const hasChanged = wasOnline.current !== isOnline;
    wasOnline.current = isOnline;
    if (isOnline && !hasChanged) return undefined;
    const show = () => {
      setShown(true);
      // At its peak the bar is 0.9 × 50 = 45 high, with an opacity of 0.9.
      shown.set(withSequence(withTiming(0.9, curve), withTiming(0, curve)));
    };
    const delay = hasChanged ? 0 : startDelay;
    // The bar stays for both halves of the movement, 2 × 500 ms. After a change that is from 0 to
    // 1000 ms, at an offline start from 1000 to 2000 ms. Another step in the sequence needs a
    // longer stay here.
    const timers = [setTimeout(show, delay), setTimeout(() => setShown(false), delay + 2 * curve.duration)];
    // If the connection turns again meanwhile, the old timer must not take away the new notice
    // early.
    return () => timers.forEach(clearTimeout);
  }, [isOnline, shown]);

  const rising = useAnimatedStyle(() => ({ height: shown.value * height, opacity: shown.value }));
  // Screen readers would read out a bar without height.
  return isShown ? <Bar {...props} isOnline={isOnline} rising={rising} /> : null;
}

function Bar({
  t,
  containerStyle,
  isOnline,
  rising,
}: Props & { isOnline: boolean; rising: AnimatedStyle<ViewStyle> }) {
  const { colors, global } = useTheme();
  const { backgroundColor, color } = labelled(isOnline ? colors.successColor : '#bbb');
  return (
    <Animated.View role="status" style={[styles.bar, containerStyle, { backgroundColor }, rising]}>
      <Text numberOfLines={1} style={[global.text, styles.text, { color }]}>
        {t(isOnline ? 'offlineToast:backOnline' : 'offlineToast:noInternet')}
      </Text>
    </Animated.View>
  );
}

/**
 * Touches pass through to what lies beneath, and the text is clipped while the bar is lower than
 * its line.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    top: BARHEIGHT,
    start: 0,
    end: 0,
    zIndex: 10,
    overflow: 'hidden',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  text: {
    textAlign: 'center',
    fontWeight: device.os === 'ios' ? FontWeights.semiBold : FontWeights.bold,
  },
});
