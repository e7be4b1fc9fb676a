/*
 * Wraps an animated scroll view and lays a gradient over each end, whose opacity follows the
 * distance still hidden there. Scroll events, content size and layout all write to the same three
 * shared values in useFades, and the two animated styles are derived from these, so fading needs
 * no render. The same values give scrollToOffset the hidden width it needs for a sideways target.
 */
import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import {
  type LayoutChangeEvent,
  type ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';

import { shadeColor } from '@/common/colors';
import { gradientViewRTLFix } from '@/config/theme/rtl';
import {
  Animated,
  Extrapolation,
  interpolate,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from '@/platform/animation';
import { Gradient } from '@/platform/controls';
import { readSideways, sidewaysTarget } from '@/platform/controls/scrollSideways';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';

export interface GradientScrollHandle {
  scrollToOffset(offset: number, animated?: boolean): void; // from the top or the left, as layouts tell it
}

interface Props {
  ref?: Ref<GradientScrollHandle>;
  /**
   * The two left out are set by the component after the spread, so a caller's would be lost.
   */
  scrollViewProps?: Omit<ScrollViewProps, 'onScroll' | 'onContentSizeChange'>;
  containerStyle?: StyleProp<ViewStyle>;
  color?: string; // into which the ends fade
  disableGradient?: boolean;
  children?: ReactNode;
}

const fadedOver = 10; // points of hidden content that bring a fade to full strength
const row = { start: { x: 0, y: 0 }, end: { x: 1, y: 0 } };
const column = { start: { x: 0, y: 0 }, end: { x: 0, y: 1 } };

/** How far the content lies beyond both ends, and how strongly they fade for it. */
function useFades(isHorizontal: boolean) {
  const isMirrored = languages.isRTL();
  const offset = useSharedValue(0);
  const content = useSharedValue(0);
  const viewport = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(event => {
    const { contentOffset, contentSize, layoutMeasurement } = event;
    const hidden = contentSize.width - layoutMeasurement.width;
    // Sideways offsets are first turned into a distance from the reading start, which needs the
    // hidden width when the layout is mirrored. Both fades can then count from the start in either
    // direction.
    offset.set(isHorizontal ? readSideways(contentOffset.x, hidden, isMirrored) : contentOffset.y);
    content.set(isHorizontal ? contentSize.width : contentSize.height);
    viewport.set(isHorizontal ? layoutMeasurement.width : layoutMeasurement.height);
  });
  const strength = (distance: number) => {
    'worklet';
    // 5 hidden points give 0.5. The clamp keeps a bounce past the end, a negative distance, at 0
    // and long content at 1.
    return interpolate(distance, [0, fadedOver], [0, 1], Extrapolation.CLAMP);
  };
  const startStyle = useAnimatedStyle(() => ({ opacity: strength(offset.value) }));
  // Content of 500 in a viewport of 300 at offset 190 leaves 10 points, so full strength; at
  // offset 200 nothing is left and the fade is gone.
  const endStyle = useAnimatedStyle(() => ({
    opacity: strength(content.value - viewport.value - offset.value),
  }));
  return {
    onScroll,
    startStyle,
    endStyle,
    // Content shorter than the viewport would give a negative width, so it counts as 0.
    hidden: () => Math.max(0, content.get() - viewport.get()),
    // Sizes come from here and from measureViewport as well as from scrolling, so that the end
    // fades before the first scroll event and after the content grows.
    measureContent(width: number, height: number) {
      content.set(isHorizontal ? width : height);
    },
    measureViewport({ width, height }: { width: number; height: number }) {
      viewport.set(isHorizontal ? width : height);
    },
  };
}

/** A scroll view whose ends fade while more lies beyond them. */
export function GradientScrollView(props: Props) {
  const { ref, scrollViewProps = {}, disableGradient = false } = props;
  const { bodyFrontBg } = useTheme().colors;
  const color = props.color ?? bodyFrontBg;
  const isHorizontal = scrollViewProps.horizontal === true;
  const scroll = useAnimatedRef<ScrollView>();
  const fades = useFades(isHorizontal);
  // Without a dependency list the handle is renewed on each render, so it keeps to the current
  // direction and fades.
  useImperativeHandle(ref, () => ({
    scrollToOffset: (offset, animated = true) =>
      scroll.current?.scrollTo(
        isHorizontal ? { x: sidewaysTarget(offset, fades.hidden()), animated } : { y: offset, animated },
      ),
  }));
  const clear = shadeColor(color, 0);
  // Only the sideways gradient needs mirroring for right-to-left languages; its place already
  // follows `start` and `end`.
  const axis = isHorizontal ? gradientViewRTLFix(row) : column;
  const [atStart, atEnd] = isHorizontal ? [styles.start, styles.end] : [styles.top, styles.bottom];
  return (
    <View style={[styles.frame, props.containerStyle]}>
      <Animated.ScrollView
        keyboardShouldPersistTaps="handled" // what stands in a row is to be pressed, also above a keyboard
        {...scrollViewProps}
        ref={scroll}
        onScroll={fades.onScroll}
        scrollEventThrottle={16}
        onContentSizeChange={fades.measureContent}
        onLayout={(event: LayoutChangeEvent) => {
          // Measures first, then passes the event on, because this onLayout replaces the one
          // spread from scrollViewProps.
          fades.measureViewport(event.nativeEvent.layout);
          scrollViewProps.onLayout?.(event);
        }}
        showsHorizontalScrollIndicator={false}
        showsVerticalScrollIndicator={false}
      >
        {props.children}
      </Animated.ScrollView>
      {disableGradient ? null : (
        <>
          <Animated.View style={[atStart, fades.startStyle]}>
            <Gradient colors={[color, clear]} {...axis} style={styles.fade} />
          </Animated.View>
          <Animated.View style={[atEnd, fades.endStyle]}>
            <Gradient colors={[clear, color]} {...axis} style={styles.fade} />
          </Animated.View>
        </>
      )}
    </View>
  );
}

/**
 * Without pointerEvents 'none' the fades would catch the touches meant for the content below them.
 */
const side = { position: 'absolute', pointerEvents: 'none' } as const;
/**
 * Spans the full height at a side, over 15% of the frame's width; `level` does the same along the
 * top and bottom.
 */
const upright = { ...side, top: 0, bottom: 0, width: '15%' } as const;
const level = { ...side, start: 0, end: 0, height: '15%' } as const;

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, flexBasis: '0%' }, // beside `flex: 1` phones ignore an owner's `flexBasis`
  start: { ...upright, start: 0 },
  end: { ...upright, end: 0 },
  top: { ...level, top: 0 },
  bottom: { ...level, bottom: 0 },
  fade: { flex: 1 },
});
