/*
 * Draws a frame whose height follows a vertical drag and then settles at `minHeight` or
 * `maxHeight`. The height is `rest`, the settled or animated part, minus `drag`, the finger's
 * current offset. Drags, the button and the end of `createLoading` all go through `toggle`, which
 * sets the state, animates `rest` and calls `onOpen` or `onClose`. The gesture works on shared
 * values and goes back to the React side only once it ends.
 */
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import {
  Animated,
  type AnimatedStyle,
  Easing,
  Extrapolation,
  interpolate,
  scheduleOnRN,
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLatest } from '@/ui/sharedHooks/useLatest';

interface Props {
  children: ReactNode;
  enable: boolean; // dragging, its bar and the button
  minHeight: number;
  maxHeight: number;
  onOpen?(): void;
  onClose?(): void;
  createLoading?: boolean; // its end collapses the frame
  animatedCallbackRef?: SharedValue<number>; // gets the live height
  expendButtonAnimatedProp?: AnimatedStyle<ViewStyle>;
  wrapperStyle?: StyleProp<AnimatedStyle<ViewStyle>>;
  replyHeader?(): ReactNode;
}

const threshold = 50; // points of a drag that opens or closes
const curve = { duration: 200, easing: Easing.out(Easing.quad) };

/** Frame of a text that grows when it is dragged up, and shrinks again. */
export function ExpandableEditor(props: Props) {
  const { enable, minHeight, maxHeight, createLoading, animatedCallbackRef } = props;
  const { colors } = useTheme();
  const latest = useLatest(props);
  const [isExpanded, setExpanded] = useState(false);
  const rest = useSharedValue(minHeight);
  const drag = useSharedValue(0);
  // Dragging up gives a negative offset and so adds height: 150 at rest and a drag of -60 make
  // 210. Only the lower end is limited here, so a drag can pass `maxHeight` until it settles.
  const height = useDerivedValue(() => Math.max(0, rest.get() - drag.get()));
  useAnimatedReaction(
    () => height.get(),
    value => animatedCallbackRef?.set(value),
  );

  const toggle = useCallback(
    (isOpen: boolean) => {
      // Read at the time of the call, so `toggle` keeps its identity and still uses the current
      // heights and callbacks. It doesn't check whether the state differs: dragging up an open
      // frame calls `onOpen` again, so the callbacks must bear repeats.
      const { onOpen, onClose, minHeight: low, maxHeight: high } = latest.current;
      setExpanded(isOpen);
      rest.set(withTiming(isOpen ? high : low, curve));
      if (isOpen) onOpen?.();
      else onClose?.();
    },
    [latest, rest],
  );

  useEffect(() => {
    rest.set(withTiming(isExpanded ? maxHeight : minHeight, curve));
    // oxlint-disable-next-line react/exhaustive-deps -- opening and closing move the frame by themselves
  }, [maxHeight, minHeight, rest]);

  const wasLoading = useRef(createLoading);
  useEffect(() => {
    // Only the change from loading to not loading collapses the frame, not the first render.
    if (wasLoading.current && !createLoading) toggle(false);
    wasLoading.current = createLoading;
  }, [createLoading, toggle]);

  const pan = useMemo(() => {
    const settle = (isOpen: boolean | null) => {
      // The drag was too short, so the frame returns to the height of its present state. This is
      // why `isExpanded` is among the dependencies.
      if (isOpen === null)
        rest.set(withTiming(latest.current[isExpanded ? 'maxHeight' : 'minHeight'], curve));
      else toggle(isOpen);
    };
    return Gesture.Pan()
      .enabled(enable)
      .activeOffsetY([-10, 10])
      .onUpdate(({ translationY }) => {
        drag.set(translationY);
      })
      .onEnd(({ translationY }) => {
        // `rest` takes over the live height before `drag` is cleared, so the frame stays where the
        // finger left it: 150 and -60 become 210 and 0. Otherwise it would jump back before
        // animating.
        rest.set(height.get());
        drag.set(0);
        // A drag of -60 opens, 60 closes, and exactly 50 either way gives null.
        scheduleOnRN(settle, Math.abs(translationY) > threshold ? translationY < 0 : null);
      });
  }, [enable, drag, rest, height, latest, toggle, isExpanded]);

  const low = minHeight || 150;
  const high = maxHeight || 300;
  const barStyle = useAnimatedStyle(() => ({
    opacity: low >= high ? 0 : interpolate(height.get(), [low, high], [0, 1], Extrapolation.CLAMP),
  }));
  // A minimum, so longer content can still stretch the area.
  const areaStyle = useAnimatedStyle(() => ({ minHeight: height.get() }));
  return (
    <GestureDetector gesture={pan}>
      <View>
        {enable ? (
          <Animated.View style={[styles.bar, { backgroundColor: colors.bodyFrontBg }, barStyle]} />
        ) : null}
        {props.replyHeader?.()}
        <Animated.View style={props.wrapperStyle}>
          <Animated.View style={[styles.area, areaStyle]}>
            {props.children}
            {enable ? (
              <Animated.View style={props.expendButtonAnimatedProp}>
                <IconButton
                  icon={{ fontIconName: isExpanded ? 'angle-down' : 'expand', weight: 400 }}
                  accessibilityLabel={t(isExpanded ? 'common:showLess' : 'common:showMore')}
                  tintColor={colors.textIconColor}
                  style={styles.icon}
                  hitSlop={10}
                  pressHandler={() => toggle(!isExpanded)}
                />
              </Animated.View>
            ) : null}
          </Animated.View>
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', top: -15, alignSelf: 'center', width: 50, height: 5, borderRadius: 3 },
  area: { flexDirection: 'row', alignItems: 'flex-start' },
  icon: { width: 17, height: 17 },
});
