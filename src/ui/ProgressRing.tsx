/*
 * Draws a ring that shows how far something has come or, without a progress value, turns with a
 * fixed arc. A repeating timer drives the shared angle only while the ring turns, and both cases
 * use the same rotated layer. The children lie outside that layer, so they stand still in the
 * middle.
 */
import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import {
  Animated,
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from '@/platform/animation';
import { Circle, Svg } from '@/platform/svg';

interface Props {
  size: number;
  thickness?: number;
  progress?: number; // 0 to 1; without it the ring turns
  color: string;
  unfilledColor?: string;
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode; // in the middle
}

const turnTime = 1000; // ms
const turningShare = 0.25;

/** How much is done, as a ring that fills from the top. */
export function ProgressRing(props: Props) {
  const { size, thickness = 3, progress, color, unfilledColor = 'transparent', style, children } = props;
  const isTurning = progress === undefined;
  const angle = useSharedValue(0);
  useEffect(() => {
    if (!isTurning) return undefined;
    // A count of -1 repeats without end. 0 and 360 degrees look the same, so the jump between
    // rounds can't be seen.
    angle.set(withRepeat(withTiming(360, { duration: turnTime, easing: Easing.linear }), -1));
    return () => {
      cancelAnimation(angle);
      // Without this, a ring that gets its progress in mid-turn would start its arc wherever the
      // turn stopped.
      angle.set(0);
    };
  }, [isTurning, angle]);
  // SVG begins a circle at three o'clock; 90 degrees back puts the start at the top.
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get() - 90}deg` }] }));

  const share = isTurning ? turningShare : Math.min(1, Math.max(0, progress));
  // A stroke lies half on either side of its radius: size 43 and thickness 3 give 20, with the
  // outer edge at 21.5, just inside the box.
  const radius = (size - thickness) / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: size / 2, cy: size / 2, r: radius, strokeWidth: thickness, fill: 'none' };
  return (
    <View
      role="progressbar"
      accessibilityLabel={props.accessibilityLabel}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={isTurning ? undefined : Math.round(share * 100)}
      style={[styles.box, { width: size, height: size }, style]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, turning]}>
        <Svg width={size} height={size}>
          <Circle {...circle} stroke={unfilledColor} />
          {share > 0 ? (
            <Circle
              {...circle}
              stroke={color}
              strokeLinecap="round"
              strokeDasharray={`${share * length} ${length}`}
            />
          ) : null}
        </Svg>
      </Animated.View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
