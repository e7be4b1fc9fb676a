import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import type { Translate } from '@/common/text';
import { BARHEIGHT } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { globalStyle } from '@/config/theme/globalStyle';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';

const height = 50;
const startDelay = 1000; // ms; an app that opens offline shows itself first
const curve = { duration: 500, easing: Easing.inOut(Easing.ease) };

/** A bar that rises and falls when the connection goes or comes back. */
export function OfflineToast({ t, containerStyle }: { t: Translate; containerStyle?: StyleProp<ViewStyle> }) {
  const isOnline = useAppSelector(state => state.network.online);
  const { colors, global } = globalStyle(useAppSelector(state => state.config.styles));
  const shown = useSharedValue(0);
  const wasOnline = useRef(isOnline);
  const [isShown, setShown] = useState(false);

  useEffect(() => {
    const hasChanged = wasOnline.current !== isOnline;
    wasOnline.current = isOnline;
    if (isOnline && !hasChanged) return undefined;
    const show = () => {
      setShown(true);
      shown.value = withSequence(withTiming(0.9, curve), withTiming(0, curve));
    };
    const delay = hasChanged ? 0 : startDelay;
    const timers = [setTimeout(show, delay), setTimeout(() => setShown(false), delay + 2 * curve.duration)];
    return () => timers.forEach(clearTimeout);
  }, [isOnline, shown]);

  const rising = useAnimatedStyle(() => ({ height: shown.value * height, opacity: shown.value }));
  // Screen readers would read out a bar without height.
  if (!isShown) return null;
  return (
    <Animated.View
      role="status"
      style={[
        styles.bar,
        containerStyle,
        { backgroundColor: isOnline ? colors.successColor : '#bbb' },
        rising,
      ]}
    >
      <Text numberOfLines={1} style={[global.text, styles.text]}>
        {t(isOnline ? 'offlineToast:backOnline' : 'offlineToast:noInternet')}
      </Text>
    </Animated.View>
  );
}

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
    color: '#fff',
    textAlign: 'center',
    fontWeight: device.os === 'ios' ? FontWeights.semiBold : FontWeights.bold,
  },
});
