/*
 * Draws the bar over a scrolling screen and lets it shrink, fill up or leave as the content moves.
 * ScrollHeader filters the props, DrawnHeader decides what stands left, in the middle and right,
 * and useHeaderMotion turns the scroll position into the animated styles of these parts. The
 * position travels in shared values, so scrolling does not make React render the bar again. One
 * number goes the other way: the width of the actions, measured on layout, narrows the large
 * title.
 */
import { lazy, memo, type ReactNode, Suspense, useMemo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';

import { isCJKFont } from '@/config/fonts/typographies';
import { t } from '@/config/languages/i18n';
import { EXPEND_HEIGHT, GUTTER, NAV_HEIGHT, NAV_HEIGHT_EXPENDED } from '@/config/theme/dimensions';
import { isHaveDynamicIsland as useHasDynamicIsland } from '@/config/theme/safeAreas';
import { useWindow, useWindowWidth } from '@/config/theme/windowSize';
import { hasFailed } from '@/hooks/faults';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  Animated,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from '@/platform/animation';
import { device } from '@/platform/device';
import { languages } from '@/platform/languages';
import type { PictureSource } from '@/platform/pictures/types';
import { useAppSelector } from '@/store/hooks';
import { showFloatingPostButton } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';

import { AfterFirstFrame } from '../AfterFirstFrame';
import { backButton, type BackButtonOptions } from '../buttons/backButton';
import { SCROLL_RANGE } from '../scroll';
import { AnimatedScreenHeader } from './AnimatedScreenHeader';
import type { ScreenAction } from './HeaderAction';
import { HeaderActions } from './HeaderActions';
import { HeaderTitleComponent, type HeaderTitleProps, logoWidth } from './HeaderTitleComponent';
import { between, collapseAt, fade, leavingDistance, overCollapse } from './scrollMotion';
import { useHeaderParams, useIsMainScreen } from './useHeaderRoute';

/** What a screen puts into its header. */
export interface HeaderProps {
  headerAction?: ScreenAction | null | false;
  headerTitle?: ReactNode | (() => ReactNode);
  headerRight?: ReactNode; // where there are no actions
  alwaysShowHeaderRight?: boolean; // else it comes in with the scroll
  withWidthAnimation?: boolean;
  getHeaderLeft?: (options: { textMaxWidth: number }) => ReactNode;
  alwaysShowHeaderLeft?: boolean; // true by default
  showHeaderBottomBorder?: boolean;
}

export interface ScrollHeaderProps {
  headerProps?: HeaderProps;
  screenTitle?: string; // a key or a plain title
  screenSubtitle?: string;
  loadingDeepLink?: boolean;
  navigation?: BackButtonOptions['navigation'];
  scrollY?: Readonly<SharedValue<number>>; // 0 while the content rests
  disabled?: boolean;
  disableTransitionValue?: Readonly<SharedValue<number>>;
  expended?: boolean; // a large title, on the first screen of a tab
  hideScrollHeader?: boolean; // that leaves with the scroll
  /**
   * Where the fading parts come in; also handed on to AnimatedScreenHeader. The shrinking of the
   * large title does not depend on it. 0 counts as not given.
   */
  scrollRange?: number;
  /**
   * Width to which the fading sides open; 0 or nothing gives 25.
   */
  rightButtonsWidth?: number;
  disableContentAnimation?: boolean;
  disableBackgroundAnimation?: boolean;
  disableBlur?: boolean;
  headerBgColor?: string;
  backgroundSource?: PictureSource;
  headerTitleStyle?: StyleProp<TextStyle>;
  iconColor?: string;
  withUnderlay?: boolean;
}

/**
 * Its code is loaded when first drawn, hence the Suspense around it.
 */
const FloatingAction = lazy(() => import('./FloatingAction')); // few sites have it

/**
 * A constant, so that a header without headerProps hands the same object to its title and actions
 * on each render.
 */
const noProps: HeaderProps = {};
const isIos = device.os === 'ios';
const headerPadding = 10; // of the bar's row; titles stand in line with the content

/** A customer's code may claim the right end of the tabs' first screens. */
function areActionsReplaced(name: string | undefined): boolean {
  const { indexScreenApiHooks, blockScreenHooksApi } = getExternalCodeSetup();
  // The name comes from the route's params; a header without one keeps its own actions.
  if (!name) return false;
  // A part that has failed counts as absent, which brings the app's own actions back instead of
  // leaving the corner empty.
  const isDrawn = (part: unknown) => Boolean(part) && !hasFailed(part);
  return (
    isDrawn(indexScreenApiHooks.renderHeaderRight) ||
    (name === 'BlockScreen' && isDrawn(blockScreenHooksApi.renderHeaderRight))
  );
}

/** Everything that follows the scroll, without drawing anything anew. */
function useHeaderMotion(props: ScrollHeaderProps, isMainScreen: boolean, isExpanded: boolean) {
  const { scrollRange, disableContentAnimation, hideScrollHeader } = props;
  const { global } = useTheme();
  // Stands in for a scroll position that was not given. Nothing here writes to it, so such a
  // header behaves as if its content rested at 0. It is created in any case because hooks can't be
  // called conditionally.
  const resting = useSharedValue(0);
  const scrollY = props.scrollY ?? resting;
  const headerRightWidth = useSharedValue(0);
  const hasIsland = useHasDynamicIsland();
  // Undefined ends the collapse at the usual bar height; a distance lets it go on until the bar
  // has moved that far.
  const leaving = hideScrollHeader ? leavingDistance(hasIsland) : undefined;
  const sideWidth = props.rightButtonsWidth || 25;
  const threshold = scrollRange || SCROLL_RANGE;
  const { fontFamily } = StyleSheet.flatten<TextStyle>(global.appHeaderTitle);
  // Only read where lines get an explicit height, so not on iOS: at 32 points a CJK font gets
  // lines of 48, others of 32.
  const lineFactor = useMemo(() => (isCJKFont(fontFamily) ? 1.5 : 1), [fontFamily]);

  // 0 is open and negative is shrunk. A header that does not expand stays at 0, so all that is
  // computed from the collapse keeps its open value.
  const collapse = useDerivedValue(() => (isExpanded ? collapseAt(scrollY.value, leaving) : 0));
  // 1 while the fading parts are hidden, 0 once they show. A scroll of exactly the threshold still
  // hides them; disableContentAnimation shows them from the start.
  const scrollTrans = useDerivedValue<number>(() =>
    disableContentAnimation || scrollY.value > threshold ? 0 : 1,
  );

  const windowWidth = useWindowWidth();
  const widestLogo = useWindow(logoWidth);
  const titleStyle = useAnimatedStyle((): TextStyle => {
    const marginStart = isMainScreen ? GUTTER - headerPadding : 0;
    if (!isExpanded) return { marginStart };
    // Halfway, at a collapse of -20, the letters are 26 points high; from -40 on they stay at 20.
    const fontSize = overCollapse(collapse.value, 32, 20);
    // Until the first layout has reported their width, the actions count as 0 here.
    const width = windowWidth - headerRightWidth.value - 4 * GUTTER;
    if (isIos) return { fontSize, width, marginStart };
    // Lines as high as their letters would cut the tails of g and y.
    const lineHeight = fontSize * lineFactor;
    // The padding gives the tails room inside the box, and the equal negative margin takes it
    // back, so neighbours don't move. Change both together.
    return { fontSize, width, marginStart, lineHeight, paddingBottom: 6, marginBottom: -6 };
  });
  // Width and height shrink by the same factor, which keeps the logo's proportions: the height
  // goes from 50 to about 33.
  const logoStyle = useAnimatedStyle(() => ({
    width: overCollapse(collapse.value, widestLogo, widestLogo / 1.5),
    height: overCollapse(collapse.value, 50, 50 / 1.5),
    marginStart: GUTTER - headerPadding,
  }));
  // Scaling has to hold on to the edge where the line begins, or the logo would drift away from it
  // while it shrinks.
  const logoOrigin = languages.isRTL() ? 'right center' : 'left center';
  const svgLogoStyle = useAnimatedStyle(() => ({
    width: widestLogo,
    height: 50,
    marginStart: overCollapse(collapse.value, GUTTER, 0),
    transformOrigin: logoOrigin,
    transform: [{ scale: overCollapse(collapse.value, 1, 0.85) }],
  }));
  // Opaque down to -40, the usual bar height, then faded out over the next 16 points and gone at
  // -56. Only a bar with a leaving distance gets that far. The input range is written in rising
  // order, as interpolation needs it.
  const rowStyle = useAnimatedStyle(() => ({
    opacity: between(collapse.value, [-EXPEND_HEIGHT * 1.4, -EXPEND_HEIGHT], [0, 1]),
  }));
  // Over a screen's own large title an empty bar lets presses through.
  const { headerAction, alwaysShowHeaderRight, getHeaderLeft } = props.headerProps ?? noProps;
  // Parts that come in with the scroll don't count as content here. That is why the emptiness
  // handed on is scrollTrans itself: it ends at the moment they show.
  const isEmptyAtRest =
    isMainScreen && !isExpanded && !headerAction && !alwaysShowHeaderRight && !getHeaderLeft;
  // The bar is moved up rather than made lower, and its content sits at the bottom edge, so the
  // title and actions remain in view while the upper part slides away.
  const barStyle = useAnimatedStyle(() =>
    isExpanded
      ? {
          justifyContent: 'flex-end',
          paddingBottom: overCollapse(collapse.value, 15, 5),
          transform: [{ translateY: collapse.value }],
        }
      : {},
  );
  // An invisible view could still take presses, so pointerEvents goes with the opacity. It
  // switches at once, while the opacity needs the 300 ms of fade.
  const fadingStyle = useAnimatedStyle(() => ({
    opacity: withTiming(1 - scrollTrans.value, fade),
    pointerEvents: scrollTrans.value ? 'none' : 'auto',
  }));
  // A hidden side has no width either and leaves its room to the others.
  const sideStyle = useAnimatedStyle(() => ({
    width: withTiming(scrollTrans.value ? 0 : sideWidth, fade),
  }));
  return {
    windowWidth,
    scrollY,
    headerRightWidth,
    collapse,
    scrollTrans,
    titleStyle,
    logoStyle,
    svgLogoStyle,
    rowStyle,
    barStyle,
    emptiness: isEmptyAtRest ? scrollTrans : undefined,
    fadingStyle,
    sideStyle,
  };
}

function DrawnHeader(props: ScrollHeaderProps) {
  const { headerProps = noProps, navigation, expended = false, iconColor, withUnderlay } = props;
  const { global, colors } = useTheme();
  const isMainScreen = useIsMainScreen();
  const { name, item } = useHeaderParams();
  // Both are needed: on a screen above the first one, expended alone does not open the large
  // title.
  const isExpanded = expended && isMainScreen;
  const motion = useHeaderMotion(props, isMainScreen, isExpanded);
  const { headerRightWidth, fadingStyle, sideStyle } = motion;

  // A function, because the title component receives it too. Wherever the actions are drawn, their
  // width reaches headerRightWidth through this view.
  const renderHeaderActions = () => (
    <View
      style={isMainScreen && styles.atEdge} // one icon stands where the last of several does
      onLayout={({ nativeEvent }) => {
        headerRightWidth.set(nativeEvent.layout.width);
      }}
    >
      <HeaderActions headerProps={headerProps} expendedHeaderValue={motion.collapse} />
    </View>
  );

  // These names, spelling included, are what both HeaderTitleComponent and a customer's
  // ScrollHeaderTitleComponent receive; renaming one here breaks whichever still reads the old
  // name.
  const title: HeaderTitleProps = {
    headerProps,
    navigation,
    screenTitle: props.screenTitle,
    screenSubtitle: props.screenSubtitle,
    global,
    t,
    headerTitleStyle: props.headerTitleStyle,
    headerTitleAniamtedStyle: motion.titleStyle,
    headerLogoAnimatedStyle: motion.logoStyle,
    headerSvgLogoAnimatedStyle: motion.svgLogoStyle,
    expandedHeaderValue: motion.collapse,
    scrollY: motion.scrollY,
    headerRightWidth,
    scrollTrans: motion.scrollTrans,
    renderHeaderActions,
  };
  const drawnTitle = (
    <Animated.View style={fadingStyle}>
      <HookComponent
        Custom={getExternalCodeSetup().indexScreenApiHooks.ScrollHeaderTitleComponent}
        Default={HeaderTitleComponent}
        {...title}
      />
    </Animated.View>
  );

  const { getHeaderLeft, headerRight } = headerProps;
  // If this stays null, the title takes the left place and the middle remains empty.
  let left: ReactNode = null;
  if (getHeaderLeft) {
    // A longer label would run into the title.
    const hasTitle = headerProps.headerTitle || props.screenTitle || props.screenSubtitle || item?.label;
    // In a window 400 points wide the left part gets 80 beside a title and 200 without one.
    const textMaxWidth = Math.floor(motion.windowWidth * (hasTitle ? 0.2 : 0.5));
    left = getHeaderLeft({ textMaxWidth });
    if (headerProps.alwaysShowHeaderLeft === false)
      left = <Animated.View style={[styles.side, fadingStyle, sideStyle]}>{left}</Animated.View>;
  } else if (!isMainScreen && navigation)
    left = backButton({
      navigation,
      headerColor: iconColor ?? colors.headerIconColor,
      styles: styles.back,
      withUnderlay,
    });

  const { headerAction } = headerProps;
  // An expanded header has actions even if the screen brings none of its own. Customer code that
  // claims this end switches them off, and with them the floating button.
  const hasActions = Boolean(headerAction || isExpanded) && !areActionsReplaced(name);
  // The selector stands before `&&` on purpose: behind it, the hook would be skipped on some
  // renders, which React does not allow.
  const isFloating = Boolean(useAppSelector(showFloatingPostButton)) && hasActions;
  // The order decides: actions win over headerRight, and headerRight is either there from the
  // start or fades in. With withWidthAnimation set to false it holds its room even while hidden.
  let right: ReactNode = null;
  if (hasActions) right = renderHeaderActions();
  else if (headerProps.alwaysShowHeaderRight) right = headerRight;
  else if (headerRight)
    right = (
      <Animated.View
        style={[styles.side, fadingStyle, headerProps.withWidthAnimation !== false && sideStyle]}
      >
        {headerRight}
      </Animated.View>
    );

  // The floating button is a sibling of the bar, not a part of it. It waits until its action is no
  // longer awaited, and the Suspense of its own keeps the bar on screen while the button's code
  // loads.
  return (
    <>
      <AnimatedScreenHeader
        expended={expended}
        disableTransitionValue={props.disableTransitionValue}
        disabled={props.disabled}
        loadingDeepLink={Boolean(props.loadingDeepLink)}
        navHeight={isExpanded ? NAV_HEIGHT_EXPENDED : NAV_HEIGHT}
        expendedHeaderViewStyle={motion.barStyle}
        emptiness={motion.emptiness}
        global={global}
        colors={colors}
        scrollY={motion.scrollY}
        style={motion.rowStyle}
        headerLeft={<View style={styles.left}>{left ?? drawnTitle}</View>}
        headerTitle={left ? drawnTitle : null}
        headerRight={right}
        headerRightStyle={styles.right}
        disableBlur={props.disableBlur}
        headerBgColor={props.headerBgColor}
        backgroundSource={props.backgroundSource}
        disableAnimation={props.disableBackgroundAnimation}
        scrollRange={props.scrollRange}
        showHeaderBottomBorder={headerProps.showHeaderBottomBorder}
      />
      {isFloating && headerAction && !headerAction.isAwaited ? (
        <Suspense>
          <FloatingAction action={headerAction} isForGuests={expended} />
        </Suspense>
      ) : null}
    </>
  );
}

/** Lists hand over all their own properties as well, which change far more often. */
const own: Record<keyof ScrollHeaderProps, true> = {
  headerProps: true,
  screenTitle: true,
  screenSubtitle: true,
  loadingDeepLink: true,
  navigation: true,
  scrollY: true,
  disabled: true,
  disableTransitionValue: true,
  expended: true,
  hideScrollHeader: true,
  scrollRange: true,
  rightButtonsWidth: true,
  disableContentAnimation: true,
  disableBackgroundAnimation: true,
  disableBlur: true,
  headerBgColor: true,
  backgroundSource: true,
  headerTitleStyle: true,
  iconColor: true,
  withUnderlay: true,
};
/**
 * The Record type demands an entry for each property of ScrollHeaderProps, so a new one can't be
 * forgotten in the comparison below, which would leave the header stale. Values are compared by
 * identity: an object built anew on each render draws the header again, and one changed in place
 * goes unnoticed.
 */
const ownNames = Object.keys(own) as (keyof ScrollHeaderProps)[];

/** The header of nearly every scrolling screen. It lies over room that the screen keeps free for it. */
export const ScrollHeader = memo(
  function ScrollHeader(props: ScrollHeaderProps) {
    return (
      <AfterFirstFrame>
        <DrawnHeader {...props} />
      </AfterFirstFrame>
    );
  },
  (before, now) => ownNames.every(name => before[name] === now[name]),
);

const styles = StyleSheet.create({
  left: { flexDirection: 'row', alignItems: 'center' },
  side: { alignItems: 'center', justifyContent: 'center' },
  atEdge: { alignSelf: 'flex-end' },
  back: { marginStart: 0 },
  right: isIos ? {} : { top: 10, bottom: 10 },
});
