/*
 * Lays a navigation bar over a cover and ties both to the same scroll value y. The bar's ground
 * and title follow y as animated styles, while a React state changes only at half the range, for
 * parts that are rendered anew, such as the underlay of buttons. AnimatedHeader works out the
 * range and whether there is a cover, and the bar relies on both.
 */
import { type ComponentProps, type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';

import { shadeColor } from '@/common/colors';
import { BARHEIGHT, barTextScale, HEADERHEIGHT } from '@/config/theme/dimensions';
import type { ThemeColors } from '@/config/theme/globalStyle';
import {
  Animated,
  interpolateColor,
  scheduleOnRN,
  useAnimatedReaction,
  useAnimatedStyle,
  withDelay,
  withTiming,
} from '@/platform/animation';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';

import { backButton, type BackButtonOptions } from '../buttons/backButton';
import { AnimatedCover, type CoverProps } from './AnimatedCover';
import { Header } from './Header';
import { between } from './scrollMotion';

/**
 * Also what is taken off the cover's height to get the usual scroll range, so that the bar is
 * closed when only this much of the cover is left.
 */
export const MIN_HEADER_HEIGHT = HEADERHEIGHT + BARHEIGHT;

/** How buttons at the right look over the cover. */
export interface HeaderRightLook {
  /**
   * The same icon colour over the cover and on the closed bar; only withUnderlay changes with the
   * scroll.
   */
  headerColor: string;
  withUnderlay: boolean;
  underlayTheme: 'dark';
  underlayColor: string;
}

interface Props extends CoverProps {
  colors: ThemeColors;
  title?: string;
  navigation: BackButtonOptions['navigation'];
  route?: Parameters<typeof isMainNavigator>[0];
  scrollRange?: number | false; // points of scroll until the bar is closed
  hideNavigationHeader?: boolean;
  renderHeaderRight?(look: HeaderRightLook): ReactNode;
  renderTitle?(look: HeaderRightLook): ReactNode;
  headerRightAuthWrapperProps?: ComponentProps<typeof Header>['headerRightAuthWrapperProps'];
}

const titleFade = 20; // points before the end
const titleWait = 500; // ms
const titleTime = { duration: 300 }; // ms

function NavigationBar(props: Props & { range: number; hasCover: boolean }) {
  const { y, range, hasCover, colors, navigation, route, title } = props;
  const { global } = useTheme();
  // True while y is at most half of the range: with a range of 200, up to 100.
  const [isOpen, setOpen] = useState(true);
  const isOverCover = hasCover && isOpen;
  useAnimatedReaction(
    () => y.value <= range / 2,
    (isNow, before) => {
      // On the first run there is no value from before, so the state is set once even if the list
      // starts scrolled. After that only crossing the middle causes a render, not each step of the
      // scroll.
      if (isNow !== before) scheduleOnRN(setOpen, isNow);
    },
  );
  const { headerBg, headerIconColor, borderColor } = colors;
  // On the way from a clear black a light bar would turn grey.
  const clear = { ground: shadeColor(headerBg, 0), border: shadeColor(borderColor, 0) };
  const ground = useAnimatedStyle(() => {
    // 0 leaves the bar clear and 1 closes it: with a range of 200 these are y at 0 and at 200.
    // Without a cover it is closed from the start.
    const closed = hasCover ? between(y.value, [0, range], [0, 1]) : 1;
    return {
      backgroundColor: interpolateColor(closed, [0, 1], [clear.ground, headerBg]),
      borderBottomWidth: closed * StyleSheet.hairlineWidth,
      borderBottomColor: interpolateColor(closed, [0, 1], [clear.border, borderColor]),
    };
  });
  // The title comes in over the last 20 points, from 180 to 200 in a range of 200. In a range
  // shorter than 20 the start is held at 0; below that the title would partly show before any
  // scrolling.
  const appearing = useAnimatedStyle(() => ({
    opacity: withDelay(
      titleWait,
      withTiming(between(y.value, [Math.max(0, range - titleFade), range], [0, 1]), titleTime),
    ),
  }));
  const look: HeaderRightLook = {
    headerColor: headerIconColor,
    withUnderlay: isOverCover,
    underlayTheme: 'dark',
    underlayColor: headerBg,
  };
  // Over the cover the row is transparent, so that the animated ground behind it shows; past the
  // middle it takes the closed bar's colours itself.
  const bar = isOverCover
    ? { backgroundColor: 'transparent', borderBottomWidth: 0 }
    : {
        backgroundColor: headerBg,
        borderBottomWidth: StyleSheet.hairlineWidth,
        borderBottomColor: colors.borderColor,
      };
  return (
    <Animated.View style={[styles.bar, ground]}>
      <Header
        global={global}
        style={[styles.row, bar]}
        headerRightStyle={styles.right}
        headerRightAuthWrapperProps={props.headerRightAuthWrapperProps}
        headerLeft={
          isMainNavigator(route)
            ? null
            : backButton({
                navigation,
                headerColor: headerIconColor,
                delay: true,
                withUnderlay: isOverCover,
                colors,
                containerStyle: hasCover && [
                  styles.round,
                  { backgroundColor: isOverCover ? headerBg : 'transparent' },
                ],
              })
        }
        headerTitle={
          props.renderTitle ? (
            props.renderTitle(look)
          ) : (
            <Animated.Text
              numberOfLines={1}
              maxFontSizeMultiplier={barTextScale}
              style={[global.appHeaderTitle, appearing]}
            >
              {title}
            </Animated.Text>
          )
        }
        headerRight={props.renderHeaderRight?.(look)}
      />
    </Animated.View>
  );
}

/** The top of a screen that opens with a picture: the bar over it closes while the picture scrolls away. */
export function AnimatedHeader(props: Props) {
  const { height, source, backgroundColor, enableGradient, scrollRange, hideNavigationHeader } = props;
  // Besides undefined, false and 0 also lead to the default. At least 1 keeps the range from being
  // empty or reversed where the cover is no taller than the bar: a height of 80 with a bar of 100
  // gives -20, hence 1.
  const range = Math.max(1, scrollRange || height - MIN_HEADER_HEIGHT);
  // A colour or a gradient alone makes a cover; a thumbnail alone doesn't.
  const hasCover = Boolean(source || backgroundColor || enableGradient);
  return (
    <>
      {hideNavigationHeader ? null : <NavigationBar {...props} range={range} hasCover={hasCover} />}
      {hasCover ? <AnimatedCover {...props} /> : null}
    </>
  );
}

/**
 * The bar is rendered before the cover, so without its zIndex the cover would lie over it.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, left: 0, width: '100%', zIndex: 3 },
  row: { zIndex: 2 },
  right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  round: { justifyContent: 'center', borderRadius: 999 },
});
