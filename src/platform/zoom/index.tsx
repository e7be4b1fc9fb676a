/*
 * Follows the fingers through shared values: gestures write `zoom`, and the animated style draws
 * it without a React render. Pinch and pan each copy `zoom` into `start` first and reckon from
 * there. React hears of the size only when a pinch ends, and then turns panning on or off.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { moveTo, whole, zoomAt } from './geometry';
import type { ZoomViewProps } from './types';

/** Enlarges what it holds with two fingers; one finger then moves it. */
export function ZoomView({ maximum, onZoom, onTap, style, children }: ZoomViewProps) {
  const [isZoomed, setZoomed] = useState(false);
  const box = useSharedValue({ width: 0, height: 0 });
  const zoom = useSharedValue(whole);
  const start = useSharedValue(whole);

  const gesture = useMemo(() => {
    const settle = (isLarge: boolean) => {
      setZoomed(isLarge);
      onZoom?.(isLarge);
    };
    const tell = () => onTap?.();
    const pinch = Gesture.Pinch()
      .onStart(() => {
        start.set(zoom.get());
      })
      .onUpdate(({ scale, focalX, focalY }) => {
        const { width, height } = box.get();
        // Counted from the middle instead of the corner: in a box 400 wide, focalX 300 becomes
        // 100.
        const focus = { x: focalX - width / 2, y: focalY - height / 2 };
        // `scale` counts from the start of the pinch, so it multiplies `start`; applied to `zoom`
        // it would pile up with each update.
        zoom.set(zoomAt(start.get(), scale, focus, box.get(), maximum));
      })
      .onEnd(() => {
        scheduleOnRN(settle, zoom.get().scale > 1);
      });
    const pan = Gesture.Pan()
      .enabled(isZoomed)
      .onStart(() => {
        start.set(zoom.get());
      })
      .onUpdate(({ translationX, translationY }) => {
        const { x, y, scale } = start.get();
        zoom.set(moveTo(x + translationX, y + translationY, scale, box.get()));
      });
    const tap = Gesture.Tap().onEnd(() => {
      scheduleOnRN(tell);
    });
    // Earlier gestures win: a tap counts only once pinch and pan have failed.
    return Gesture.Exclusive(pinch, pan, tap);
  }, [isZoomed, maximum, onZoom, onTap, box, zoom, start]);

  const placed = useAnimatedStyle(() => {
    const { x, y, scale } = zoom.get();
    // Scale comes last, so that x and y stay in points of the box and aren't enlarged.
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] };
  });
  return (
    <GestureDetector gesture={gesture}>
      <View
        style={[styles.box, style]}
        onLayout={({ nativeEvent }) => {
          const { width, height } = nativeEvent.layout;
          box.set({ width, height });
        }}
      >
        <Animated.View style={[StyleSheet.absoluteFill, placed]}>{children}</Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
