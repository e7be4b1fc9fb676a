/*
 * Wraps content in a box whose height follows what is measured inside. Until the first layout the
 * content stands in the normal flow; from then on it lies in a clipped window whose height is a
 * shared value.
 */
import { type ComponentType, type ReactNode, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';

const duration = 200; // ms

/** What it holds may grow and shrink as its content arrives: what stands below moves there without a jump. */
export function AnimatedResize({
  children,
  initialHeight = 0,
}: {
  children?: ReactNode;
  initialHeight?: number;
}) {
  const height = useSharedValue(initialHeight);
  const [isMeasured, setMeasured] = useState(false);
  const heightStyle = useAnimatedStyle(() => ({ height: height.value }));
  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const next = nativeEvent.layout.height;
    // The first height applies at once, later ones take 200 ms: a content of 120 points is simply
    // there, and when it grows to 300 the window glides from 120 to 300.
    height.set(isMeasured ? withTiming(next, { duration }) : next);
    setMeasured(true);
  };
  return (
    <Animated.View style={isMeasured ? [styles.window, heightStyle] : undefined}>
      <View onLayout={measure} style={isMeasured && styles.content}>
        {children}
      </View>
    </Animated.View>
  );
}

export const withAnimatedResize = <P extends object>(Component: ComponentType<P>): ComponentType<P> =>
  function WithAnimatedResize(props: P) {
    return (
      <AnimatedResize>
        <Component {...props} />
      </AnimatedResize>
    );
  };

/**
 * Being absolute, the content is measured at its own height and not at that of the moving window.
 */
const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  content: { position: 'absolute', top: 0, start: 0, width: '100%' },
});
