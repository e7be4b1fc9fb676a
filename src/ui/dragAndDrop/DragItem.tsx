/*
 * Lets an item of the bar be dragged onto an area, or picked so that a later press places it. The
 * gesture runs in worklets: a hold arms the item, the first real movement starts the drag, and
 * each update stores the finger, shifts the item, looks up the area below it and tells the
 * Dropzone context on the React side. Places are reckoned from the container's corner, measured at
 * each hold, and the list's scroll offset is added before the areas are searched.
 */
import { type ReactNode, useCallback, useMemo, useRef } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { stripHTMLTags } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import {
  Animated,
  interpolateColor,
  scheduleOnRN,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { haptics } from '@/platform/haptics';
import { useTheme } from '@/store/useTheme';

import { Chip } from './Chip';
import { type OptionItem, useDropzone } from './Dropzone';
import { getDragDestination } from './hitTest';

interface Props {
  item: OptionItem;
  index: number; // place in the bar
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const holdingTime = 250; // ms after which the finger takes the item along
const feel = () => haptics.tap('soft');

/**
 * Follows the finger after a long press. An item that was held or pressed without being moved stays raised: the next
 * move takes it along at once, and the next area that is pressed gets it, which is the way for those who can't drag.
 */
export function DragItem({ item, index, style, children }: Props) {
  const dropzone = useDropzone('DragItem');
  const { containerRef, containerLeft, listHeight, zones, activeDragAreaIndex, yOffset, lift } = dropzone;
  const { picked, pick, start, move, drop, scrollList } = dropzone;
  const { colors } = useTheme();
  const isPicked = picked?.index === index;
  const isReady = isPicked && picked.isReady;
  const translateX = useSharedValue(0);
  const translateY = useSharedValue(0);
  const height = useSharedValue(0);
  const isMoving = useSharedValue(false);
  const liftBefore = useSharedValue(0);
  const finger = useSharedValue({ x: 0, y: 0, windowX: 0 });
  const place = useRef<View>(null);
  const placeTop = useSharedValue(0); // in the container
  const touchTop = useSharedValue(0); // where the finger took hold of the item

  // Measured at each hold, because the container may have moved since the last one. The place is
  // the outer view, which stays in the bar while the inner one is shifted, so a moved item doesn't
  // distort the result.
  const measurePlace = useCallback(
    () =>
      containerRef.current?.measureInWindow((left, top) => {
        containerLeft.set(left);
        place.current?.measureInWindow((_x, y) => placeTop.set(y - top));
      }),
    [containerRef, containerLeft, placeTop],
  );

  /** The area under the finger, also while only the list moves. */
  const areaBelow = useCallback(() => {
    'worklet';
    const { y, windowX } = finger.get();
    // Example: a place at 10, held 20 below its top and moved 200 down, gives 230 in the
    // container. With the list scrolled by 300 that makes 530, on the scale in which DropArea
    // stores its zones. If the container rises by 40 meanwhile, 40 is added.
    const fingerTop = placeTop.get() + touchTop.get() + y + lift.get() - liftBefore.get();
    const x = windowX - containerLeft.get();
    return getDragDestination(zones.get(), x, yOffset.get() + fingerTop, height.get() / 2);
  }, [finger, placeTop, touchTop, lift, liftBefore, containerLeft, zones, yOffset, height]);

  /** Keeps the item at the finger and lights up the area below it. */
  const follow = useCallback(() => {
    'worklet';
    const { x, y } = finger.get();
    // The item goes no further down than GUTTER below the top of the last area, and no higher than
    // its own row. Without zones the two GUTTERs cancel out.
    const lowest = Math.max(0, (zones.get().at(-1)?.y1 ?? -GUTTER) + GUTTER - yOffset.get());
    const top = Math.min(Math.max(0, y + lift.get() - liftBefore.get() - GUTTER), lowest);
    translateX.set(x);
    translateY.set(top);
    activeDragAreaIndex.set(areaBelow());
    return top;
  }, [finger, zones, yOffset, lift, liftBefore, translateX, translateY, activeDragAreaIndex, areaBelow]);
  // While the list glides or the container is lifted under a finger that keeps still, the gesture
  // sends no update, so the item and the lit area are brought up to date here.
  useAnimatedReaction(
    () => yOffset.get() + lift.get(),
    () => {
      if (isMoving.get()) follow();
    },
  );

  const gesture = useMemo(() => {
    const own = { index, item };
    // Picked but not ready: isReady stays false, so the memoised gesture isn't rebuilt under the
    // finger that holds the item. Once the finger is gone, rest sets it, and the new gesture needs
    // no holding time.
    const arm = () => {
      feel();
      pick({ ...own, isReady: false });
    };
    const rest = () => pick({ ...own, isReady: true });
    const begin = () => {
      feel();
      start(own);
    };
    return (
      Gesture.Pan()
        .activateAfterLongPress(isReady ? 0 : holdingTime)
        // oxlint-disable-next-line react/refs -- Runs when the finger takes hold, never while drawing.
        .onStart(({ y, translationY }) => {
          isMoving.set(false);
          liftBefore.set(lift.get());
          touchTop.set(y - translationY);
          scheduleOnRN(measurePlace);
          if (!isReady) scheduleOnRN(arm);
        })
        .onUpdate(({ translationX, translationY, velocityY, absoluteX }) => {
          if (!isMoving.get()) {
            if (translationX === 0 && translationY === 0) return; // taken hold of, and not moved yet
            isMoving.set(true);
            scheduleOnRN(begin);
          }
          finger.set({ x: translationX, y: translationY, windowX: absoluteX });
          const top = follow();
          // Example: a list 400 high has its marks at 100 and 200. From offset 300, an item at 250
          // moving down scrolls to 500, one at 80 moving up to 200. The direction counts too, so
          // an item on its way back to the middle doesn't scroll.
          const [upper, lower] = [listHeight.get() * 0.25, listHeight.get() * 0.5];
          if (top > lower && velocityY > 0) scrollList(yOffset.get() + lower);
          else if (top < upper && velocityY < 0) scrollList(yOffset.get() - upper);
          scheduleOnRN(move, own, translationX, top);
        })
        .onEnd(() => {
          if (!isMoving.get()) {
            scheduleOnRN(rest);
            return;
          }
          isMoving.set(false);
          activeDragAreaIndex.set(-1);
          const area = areaBelow();
          // A miss glides back to the bar, a hit is put back there at once. drop is called for
          // both, because it also lowers the item.
          translateX.set(area < 0 ? withTiming(0) : 0);
          translateY.set(area < 0 ? withTiming(0) : 0);
          scheduleOnRN(drop, own, area);
        })
    );
  }, [
    index,
    item,
    isReady,
    pick,
    start,
    move,
    drop,
    scrollList,
    follow,
    areaBelow,
    measurePlace,
    finger,
    listHeight,
    activeDragAreaIndex,
    yOffset,
    lift,
    translateX,
    translateY,
    touchTop,
    isMoving,
    liftBefore,
  ]);

  // Going from area 1 to 2 is felt, leaving 2 for none isn't. The first run has no value before it
  // and is left out.
  useAnimatedReaction(
    () => activeDragAreaIndex.get(),
    (area, before) => {
      if (area >= 0 && before !== null) scheduleOnRN(feel);
    },
  );

  const { borderColor, bodyFrontBg, highlightColor } = colors;
  const movingStyle = useAnimatedStyle(() => ({
    backgroundColor: isPicked
      ? interpolateColor(translateY.get(), [0, 50], [borderColor, bodyFrontBg])
      : bodyFrontBg,
    borderColor: interpolateColor(translateY.get(), [0, 50], [borderColor, highlightColor]),
    transform: [{ translateX: translateX.get() }, { translateY: translateY.get() }],
  }));
  const measure = ({ nativeEvent }: LayoutChangeEvent) => height.set(nativeEvent.layout.height);
  return (
    <View ref={place} style={[style, isPicked && styles.raised]}>
      {isPicked ? (
        <View aria-hidden style={[styles.pill, styles.ghost, { borderColor }]}>
          <Chip>{children}</Chip>
        </View>
      ) : null}
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <Animated.View onLayout={measure} style={[styles.pill, styles.moving, movingStyle]}>
          <Chip
            label={stripHTMLTags(item.title)}
            isPicked={isPicked}
            onPress={() => pick(isPicked ? null : { index, item, isReady: true })}
          >
            {children}
          </Chip>
        </Animated.View>
      </GestureDetector>
    </View>
  );
}

/**
 * A grip of 44 and two borders of 1 make a pill 46 high, so a radius of 23 rounds its ends fully.
 * The moving item stands above its ghost.
 */
const styles = StyleSheet.create({
  raised: { zIndex: 100 },
  pill: { borderWidth: 1, borderRadius: 23 },
  ghost: { position: 'absolute', zIndex: 10, opacity: 0.5, pointerEvents: 'none' },
  moving: { zIndex: 20 },
});
