/*
 * Places one row of a sortable list at the top computed from the order and the heights, and lets a
 * long press drag it. The shared values in `sorting` carry the drag: the start marks the row as
 * active and held, each update moves `finger`, and the end lets go and glides the row home. React
 * is told through the events, in the turn pickUp, drop, rest.
 */
import { memo, type ReactNode, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { Animated, scheduleOnRN, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';

import { topOf } from './sortedRows';
import type { Sorting } from './useSorting';

export interface RowEvents {
  pickUp(id: string): void;
  drop(id: string, order: readonly string[]): void;
  rest(): void; // the dropped row lies in its place
  measure(id: string, height: number): void;
}

interface Props {
  id: string;
  sorting: Sorting;
  isActive: boolean;
  isEnabled: boolean;
  events: RowEvents;
  children: ReactNode;
}

const holdingTime = 250; // ms after which the finger takes the row along
const glidingTime = 200; // ms

export const SortableRow = memo(function SortableRow(props: Props) {
  const { id, sorting, isActive, isEnabled, events, children } = props;
  const { pickUp, drop, rest, measure } = events;
  const { order, heights, scroll, active, isHeld, finger, activeTop } = sorting;
  // The row's top within the visible part of the list when the drag began.
  const begun = useSharedValue(0);

  const gesture = useMemo(
    () =>
      Gesture.Pan()
        .enabled(isEnabled)
        .activateAfterLongPress(holdingTime)
        .onStart(() => {
          const top = topOf(id, order.get(), heights.get());
          activeTop.set(top);
          // A top of 300 in a list scrolled by 120 gives 180; a finger that then moves down by 40
          // makes it 220.
          begun.set(top - scroll.get());
          finger.set(begun.get());
          active.set(id);
          isHeld.set(true);
          scheduleOnRN(pickUp, id);
        })
        .onUpdate(({ translationY }) => {
          finger.set(begun.get() + translationY);
        })
        .onFinalize(() => {
          // onFinalize also runs for a press that ended before the row was picked up; such a press
          // must not drop anything.
          if (active.get() !== id || !isHeld.get()) return;
          isHeld.set(false);
          scheduleOnRN(drop, id, order.get());
          const top = topOf(id, order.get(), heights.get());
          activeTop.set(
            withTiming(top, { duration: glidingTime }, () => {
              // Another row may have been picked up meanwhile.
              if (active.get() !== id || isHeld.get()) return;
              active.set(null);
              scheduleOnRN(rest);
            }),
          );
        }),
    [id, isEnabled, order, heights, scroll, active, isHeld, finger, activeTop, begun, pickUp, drop, rest],
  );
  // The dragged row follows activeTop, and the others glide aside meanwhile. With no active row
  // each takes its top at once, so a settled order doesn't set off another glide.
  const place = useAnimatedStyle(() => {
    const top = topOf(id, order.get(), heights.get());
    const dragged = active.get();
    const shown =
      dragged === id ? activeTop.get() : dragged === null ? top : withTiming(top, { duration: glidingTime });
    // Until it is measured nobody knows what comes below it.
    return { opacity: heights.get()[id] === undefined ? 0 : 1, transform: [{ translateY: shown }] };
  });
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <Animated.View
        onLayout={({ nativeEvent }) => measure(id, nativeEvent.layout.height)}
        style={[styles.row, isActive && styles.above, place]}
      >
        {children}
      </Animated.View>
    </GestureDetector>
  );
});

/**
 * Rows lie on top of each other at the list's top edge, so translateY alone decides where each one
 * stands.
 */
const styles = StyleSheet.create({
  row: { position: 'absolute', top: 0, start: 0, end: 0 },
  above: { zIndex: 1 },
});
