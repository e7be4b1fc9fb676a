/*
 * Draws the bar in two stages. Plain chips in a scroll view come first, only to learn how wide the
 * row is; once that is known, a row of DragItems with the same width takes their place. useBarPan
 * then slides this row by a shared translateX, which the pan gesture and the focus handler both
 * write and both keep between least and most.
 */
import { type ReactNode, useMemo, useState } from 'react';
import {
  type FocusEvent,
  ScrollView,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import {
  Animated,
  type AnimatedStyle,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';

import { Chip } from './Chip';
import { DragItem } from './DragItem';
import type { OptionItem } from './Dropzone';

interface Props<T extends OptionItem> {
  options: readonly T[];
  renderTitle?(item: T): ReactNode; // for titles that hold HTML
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
}

const fastSwipe = 1000; // points a second, after which the bar goes to its end
const glide = { duration: 500 };

/** Moves a row that is wider than the screen. A scroll view would cut off the items that are dragged out of it. */
function useBarPan(contentWidth: number) {
  const translateX = useSharedValue(0);
  const prevTranslateX = useSharedValue(0);
  const windowWidth = useWindowWidth();
  // Example with a window of 390 and a GUTTER of 16: a row of 600 can travel 600 - 390 + 32 = 242
  // points, from -242 to 0, or from 0 to 242 where the script runs from right to left.
  const way = Math.max(0, Math.round(contentWidth - windowWidth + 2 * GUTTER));
  const [least, most] = languages.isRTL() ? [0, way] : [-way, 0];
  // Ten points sideways start the pan, ten up or down make it fail. A DragItem that isn't ready
  // waits for a hold, so a quick swipe across it moves the bar.
  const gesture = useMemo(
    () =>
      Gesture.Pan()
        .enabled(contentWidth > windowWidth)
        .activeOffsetX([-10, 10])
        .failOffsetY([-10, 10])
        .onStart(() => {
          prevTranslateX.set(translateX.get());
        })
        .onUpdate(({ translationX }) => {
          translateX.set(Math.min(Math.max(prevTranslateX.get() + translationX, least), most));
        })
        .onEnd(({ velocityX }) => {
          if (Math.abs(velocityX) > fastSwipe)
            translateX.set(withTiming(velocityX < 0 ? least : most, glide));
        }),
    [contentWidth, windowWidth, least, most, translateX, prevTranslateX],
  );
  /** Who goes along the row by keys sees where they are. */
  const reveal = ({ target }: FocusEvent) =>
    (target as unknown as View).measureInWindow((x, _y, width) => {
      // With the same numbers, a focused part at 350 that is 100 wide ends beyond 374, so the step
      // is 374 - 100 - 350 = -76. One at -40 gets 56, one in full view gets 0.
      const isBeyond = x + width > windowWidth - GUTTER;
      const step = isBeyond ? windowWidth - GUTTER - width - x : Math.max(0, GUTTER - x);
      translateX.set(Math.min(Math.max(translateX.get() + step, least), most));
    });
  const rowStyle = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.get() }] }));
  return { gesture, reveal, rowStyle };
}

/** The bar of items to drag from. Each stays in it, wherever it has been dropped. */
export function OptionsScrollview<T extends OptionItem>({ options, renderTitle, style }: Props<T>) {
  const { global, colors } = useTheme();
  const [contentWidth, setContentWidth] = useState(0);
  const { gesture, reveal, rowStyle } = useBarPan(contentWidth);

  const title = (item: T) =>
    renderTitle ? renderTitle(item) : <Text style={global.semiboldText}>{item.title}</Text>;
  const bar = [styles.bar, { borderColor: colors.borderColor }, style];
  if (contentWidth === 0)
    return (
      <Animated.View style={bar}>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          onContentSizeChange={setContentWidth}
          contentContainerStyle={styles.row}
        >
          {options.map((item, index) => (
            <View key={index} style={styles.resting}>
              <Chip>{title(item)}</Chip>
            </View>
          ))}
        </ScrollView>
      </Animated.View>
    );
  return (
    <Animated.View style={bar}>
      <GestureDetector gesture={gesture} touchAction="pan-y">
        <Animated.View onFocus={reveal} style={[styles.row, { width: contentWidth }, rowStyle]}>
          {options.map((item, index) => (
            <DragItem key={index} item={item} index={index}>
              {title(item)}
            </DragItem>
          ))}
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

/**
 * resting pads by 1, as wide as the border of a DragItem's pill, so both rows need the same width
 * and contentWidth fits the second. The bar's zIndex keeps a dragged item above what is drawn
 * after the bar.
 */
const styles = StyleSheet.create({
  bar: { zIndex: 100, borderTopWidth: 1, borderBottomWidth: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: GUTTER / 2, padding: GUTTER / 2 },
  resting: { padding: 1 },
});
