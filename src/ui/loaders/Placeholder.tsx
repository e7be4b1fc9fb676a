/*
 * Shows bars crossed by a moving band while a loader runs. The container starts the loader once,
 * on mounting, and passes the band, the timing and the outcome down by context; each bar measures
 * its own width and runs its own sweep. With `replace` set, settling swaps the bars for their
 * children; without it they stay and keep moving.
 */
import { createContext, type ReactElement, type ReactNode, useContext, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import {
  Animated,
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from '@/platform/animation';

interface Sweep {
  animatedComponent?: ReactElement;
  duration: number;
  delay: number;
  isReplaced: boolean;
}

/**
 * A bar outside a container gets these values: it has no band to show and never gives way to its
 * children.
 */
const SweepContext = createContext<Sweep>({ duration: 1000, delay: 0, isReplaced: false });

interface ContainerProps {
  animatedComponent: ReactElement; // the band that crosses each bar
  duration?: number; // ms of one crossing
  delay?: number; // ms before the first
  loader?: Promise<unknown> | (() => Promise<unknown>);
  replace?: boolean; // the bars give way to their children once the loader has settled
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function PlaceholderContainer(props: ContainerProps) {
  const { animatedComponent, duration = 1000, delay = 0, loader, replace = false, style, children } = props;
  const [isSettled, setSettled] = useState(false);
  useEffect(() => {
    // Cleared on unmounting, so that a loader which settles late sets no state.
    let isHere = true;
    const settle = () => isHere && setSettled(true);
    // A rejection settles just as success does, or the bars would stay for good after a failed
    // load. Without a loader nothing settles, and `replace` has no effect.
    void (typeof loader === 'function' ? loader() : loader)?.then(settle, settle);
    return () => {
      isHere = false;
    };
  }, []); // oxlint-disable-line react/exhaustive-deps -- one loading for each placeholder
  return (
    <SweepContext value={{ animatedComponent, duration, delay, isReplaced: replace && isSettled }}>
      <View style={style}>{children}</View>
    </SweepContext>
  );
}

const bandWidth = 120;

/** A grey bar, crossed by the band of its container. */
export function Placeholder({ style, children }: { style?: StyleProp<ViewStyle>; children?: ReactNode }) {
  const { animatedComponent, duration, delay, isReplaced } = useContext(SweepContext);
  const [width, setWidth] = useState(0);
  const position = useSharedValue(-bandWidth);
  useEffect(() => {
    // The width is 0 until the first layout, so there is no distance to cross yet.
    if (!width || isReplaced) return undefined;
    position.set(-bandWidth);
    // The band starts its own width to the left, out of sight: in a bar 200 wide it runs from -120
    // to 200. The delay wraps the repeat, so it holds back only the first crossing, and -1 repeats
    // without end.
    position.set(withDelay(delay, withRepeat(withTiming(width, { duration }), -1)));
    return () => cancelAnimation(position);
  }, [width, isReplaced, delay, duration, position]);
  const crossing = useAnimatedStyle(() => ({ transform: [{ translateX: position.value }] }));
  if (isReplaced) return children;
  return (
    <View style={[styles.bar, style]} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <Animated.View style={[styles.band, crossing]}>{animatedComponent}</Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { overflow: 'hidden' },
  band: { position: 'absolute', top: 0, bottom: 0, width: bandWidth },
});
