/*
 * Draws the layer behind a header's row, plain or blurred, with an optional picture and a line at
 * its lower edge. Both the layer's opacity and the line's follow scrollY in animated styles, so
 * scrolling moves them without a React render. The line has a second state, driven by its own
 * progress value, while a link is loading.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { useWindowHeight } from '@/config/theme/windowSize';
import {
  Animated,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from '@/platform/animation';
import { Blur } from '@/platform/controls';
import type { PictureSource } from '@/platform/pictures/types';

import { AppImage } from '../images/AppImage';
import { SCROLL_RANGE } from '../scroll';
import { between, borderOpacityAt, fade } from './scrollMotion';

interface BorderProps {
  scrollY: Readonly<SharedValue<number>>;
  colors: Pick<ThemeColors, 'borderColor' | 'primaryColor' | 'headerIconColor'>;
  showHeaderBottomBorder?: boolean;
  loadingDeepLink?: boolean;
}

/** A hairline; it pulses while a link is on its way to its screen. */
function HeaderBorder({
  scrollY,
  colors,
  showHeaderBottomBorder = true,
  loadingDeepLink = false,
}: BorderProps) {
  const { borderColor, primaryColor, headerIconColor } = colors;
  const progress = useSharedValue(0);
  useEffect(() => {
    // The repeat is endless and runs back and forth, one second each way, so a full pulse takes
    // two. Setting a new animation replaces the running one, which is how the pulse ends when
    // loading does.
    progress.set(loadingDeepLink ? withRepeat(withTiming(1, { duration: 1000 }), -1, true) : withTiming(0));
  }, [loadingDeepLink, progress]);
  const opacity = useDerivedValue(() => borderOpacityAt(scrollY.value, showHeaderBottomBorder));
  // The target opacity is derived first and eased here, so the line fades to a new value and does
  // not jump with the scroll position.
  const opacityStyle = useAnimatedStyle(() => ({ opacity: withTiming(opacity.value, fade) }));
  // The colour passes through primaryColor at 0.5, so one sweep shows three colours. Once loading
  // ends, the line is a hairline in borderColor whatever progress still holds.
  const lineStyle = useAnimatedStyle(() =>
    loadingDeepLink
      ? {
          borderBottomWidth: 2,
          borderBottomColor: interpolateColor(
            progress.value,
            [0, 0.5, 1],
            [borderColor, primaryColor, headerIconColor],
          ),
        }
      : { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: borderColor },
  );
  return <Animated.View style={[StyleSheet.absoluteFill, opacityStyle, lineStyle]} />;
}

interface Props extends BorderProps {
  colors: ThemeColors;
  height: number;
  isBlurred: boolean;
  backgroundSource?: PictureSource;
  disableAnimation?: boolean;
  scrollRange?: number;
}

/** What lies behind a header's row: it comes in once content scrolls beneath it. */
export function HeaderBackground(props: Props) {
  const { scrollY, colors, height, isBlurred, backgroundSource, disableAnimation, scrollRange } = props;
  const windowHeight = useWindowHeight();
  // A scrollRange of 0 takes the default too. A given one must lie above SCROLL_RANGE - 5, where
  // the fade begins, or the range would run backwards.
  const end = scrollRange || SCROLL_RANGE * 2;
  const animatedStyle = useAnimatedStyle(() => ({
    opacity: disableAnimation ? 1 : between(scrollY.value, [SCROLL_RANGE - 5, end], [0, 1]),
  }));
  // The picture is as high as the window while the layer clips it to the header's height, so its
  // scale does not depend on how high the header is.
  const content = (
    <>
      {backgroundSource ? (
        <AppImage source={backgroundSource} style={[StyleSheet.absoluteFill, { height: windowHeight }]} />
      ) : null}
      <HeaderBorder
        scrollY={scrollY}
        colors={colors}
        showHeaderBottomBorder={props.showHeaderBottomBorder}
        loadingDeepLink={props.loadingDeepLink}
      />
    </>
  );
  return (
    <Animated.View style={[styles.layer, { height }, animatedStyle]}>
      {isBlurred ? (
        <Blur
          kind={isColorDark(colors.headerBg) ? 'dark' : 'light'}
          amount={20}
          fallbackColor={colors.headerBg}
          style={styles.fill}
        >
          {content}
        </Blur>
      ) : (
        <View style={[styles.fill, { backgroundColor: colors.headerBg }]}>{content}</View>
      )}
    </Animated.View>
  );
}

/**
 * pointerEvents 'none' lets touches pass to what lies beneath, even while the layer is
 * transparent.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  fill: { flex: 1 },
});
