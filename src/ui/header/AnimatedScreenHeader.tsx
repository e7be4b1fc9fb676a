/*
 * Draws a header row over an optional background and slides it out of sight when the screen asks
 * for it. The reasons for hiding meet in one derived flag; a timed transition between 0 and 1
 * follows the flag and drives opacity and position together. The scroll position goes only to the
 * background, so the row itself stays put while the list moves.
 */
import { type ComponentProps, useEffect } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';

import type { ThemeColors } from '@/config/theme/globalStyle';
import {
  Animated,
  type AnimatedStyle,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { device } from '@/platform/device';
import type { PictureSource } from '@/platform/pictures/types';
import { useAppSelector } from '@/store/hooks';

import { Header } from './Header';
import { HeaderBackground } from './HeaderBackground';
import { between, fade } from './scrollMotion';

interface Props extends ComponentProps<typeof Header> {
  colors: ThemeColors;
  scrollY?: Readonly<SharedValue<number>>; // without it there is no background
  navHeight: number;
  disabled?: boolean; // hidden, as while a search is open
  disableTransitionValue?: Readonly<SharedValue<number>>; // hidden while it isn't 0; it goes before `disabled`
  disableAnimation?: boolean;
  disableBlur?: boolean;
  backgroundSource?: PictureSource;
  scrollRange?: number;
  showHeaderBottomBorder?: boolean;
  loadingDeepLink?: boolean;
  expendedHeaderViewStyle?: AnimatedStyle<ViewStyle>;
  emptiness?: Readonly<SharedValue<number>>; // while it isn't 0 the bar shows nothing, and lets presses through
}

/** The bar at the top of a scrolling screen. */
export function AnimatedScreenHeader(props: Props) {
  // Each step takes out props meant for the bar or its background, until row holds what is left
  // for Header. A new prop of the bar has to be taken out here too, or it reaches Header.
  const { colors, scrollY, navHeight, disabled = false, disableTransitionValue, ...others } = props;
  const { disableAnimation, disableBlur, backgroundSource, scrollRange, ...rest } = others;
  const { showHeaderBottomBorder, loadingDeepLink, expendedHeaderViewStyle, emptiness, ...row } = rest;
  // Only one of the conditions: the blur also needs iOS and a screen that doesn't set disableBlur.
  const mayBlur = useAppSelector(state => Boolean(state.settings.settings.branding?.enableHeaderBlur));

  // Until the effect has run the bar counts as shown, so one that is disabled from the start
  // begins in place and then leaves by the transition.
  const isMounted = useSharedValue(false);
  useEffect(() => {
    isMounted.set(true);
  }, [isMounted]);
  const isHidden = useDerivedValue(
    () => isMounted.value && (disableTransitionValue ? disableTransitionValue.value !== 0 : disabled),
  );
  // 1 is shown, 0 is hidden: with a navHeight of 100 the bar ends 100 points higher and fully
  // clear.
  const transition = useDerivedValue(() => withTiming(isHidden.value ? 0 : 1, fade));
  // Presses depend on the flag and not on the transition, so a bar on its way out lets them
  // through at once. Emptiness changes nothing but presses here.
  const transitionStyle = useAnimatedStyle(() => ({
    opacity: transition.value,
    // Browsers don't know "box-none", and would keep "none". On phones a second style that says it would be overwritten.
    pointerEvents: isHidden.value || emptiness?.value ? 'none' : 'auto',
    transform: [{ translateY: between(transition.value, [0, 1], [-navHeight, 0]) }],
  }));

  // The given view style comes last and can override height, opacity and transform. The background
  // is rendered first and so lies behind the row, which is transparent unless it has a
  // headerBgColor.
  return (
    <Animated.View style={[styles.bar, { height: navHeight }, transitionStyle, expendedHeaderViewStyle]}>
      {scrollY ? (
        <HeaderBackground
          scrollY={scrollY}
          colors={colors}
          height={navHeight}
          isBlurred={device.os === 'ios' && mayBlur && !disableBlur}
          backgroundSource={backgroundSource}
          disableAnimation={disableAnimation}
          scrollRange={scrollRange}
          showHeaderBottomBorder={showHeaderBottomBorder}
          loadingDeepLink={loadingDeepLink}
        />
      ) : null}
      <Header {...row} headerBgColor={row.headerBgColor ?? 'transparent'} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 2 },
});
