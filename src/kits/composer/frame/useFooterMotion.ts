import { useMemo, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { debounce } from '@/common/records';
import { useWindowInsets } from '@/config/theme/windowInsets';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getBottomTabBarRealHeight } from '@/navigation/tabBarHeight';
import { useAnimatedStyle, useDerivedValue, useSharedValue, withTiming } from '@/platform/animation';
import { device } from '@/platform/device';
import { useKeyboardMotion } from '@/platform/keyboard';
import { useAppSelector } from '@/store/hooks';
import { showTabBarOnAllScreens } from '@/store/site/settings';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import type { CreatePostProps } from './props';

const isIos = device.os === 'ios';
const calm = 200; // ms without a change before the page makes room

/**
 * The footer rides on the keyboard. What stays free for a tab bar below the composer is a part of the way: on iOS always,
 * while Android's bar goes as the keyboard comes, and the page then takes its place. A customer's own bar may stay.
 */
export function useFooterMotion(props: CreatePostProps, isShown: boolean) {
  const { animateBottom = true, fullPageMentions = false, skipAdjustHeightForTabBar, routeName = '' } = props;
  const isTabBarKept = useAppSelector(showTabBarOnAllScreens) && !skipAdjustHeightForTabBar;
  const { screensWithoutTabBar, bottomTabBar } = getExternalCodeSetup().navigationApi;
  const isAboveTabBar =
    isTabBarKept && !screensWithoutTabBar.includes(routeName) && (isIos || Boolean(bottomTabBar));
  const [tabBar] = useState(getBottomTabBarRealHeight);
  const below = isAboveTabBar ? tabBar : 0;

  const { bottom: inset } = useSafeAreaInsets();
  const keptBelow = useWindowInsets().bottom - inset; // the way between the page and the window's lower edge
  const homeBar = isIos && device.notch && animateBottom && !isAboveTabBar ? inset : 0;
  const { keyboardShown } = useKeyboard();
  const { height, phase } = useKeyboardMotion();

  const lift = useDerivedValue(() => {
    const current = phase.get() === 'closed' ? 0 : height.get();
    if (!isIos) return phase.get() === 'open' && keyboardShown ? current - below : 0;
    const isUp = phase.get() === 'open' || phase.get() === 'opening';
    return (isUp ? current - below : current) + (height.get() === 0 ? homeBar : 0);
  });
  const travel = useDerivedValue(() => {
    if (!animateBottom || (!isIos && !keyboardShown)) return 0;
    return -lift.get() + keptBelow;
  });

  const footerHeight = useSharedValue(0);
  const measureFooter = useMemo(
    () => debounce((measured: number) => footerHeight.set(measured), calm),
    [footerHeight],
  );
  const covered = useDerivedValue(() => footerHeight.get() - travel.get());
  const aboveFooter = useAnimatedStyle(() => ({ marginBottom: covered.get() }));
  const footerStyle = useAnimatedStyle(() => ({
    opacity: withTiming(isShown ? 1 : 0),
    transform: [{ translateY: travel.get() }],
  }));
  const mentionsStyle = useAnimatedStyle(() => ({
    bottom: fullPageMentions ? covered.get() : 0,
    transform: [{ translateY: fullPageMentions ? 0 : travel.get() }],
  }));
  return { footerStyle, mentionsStyle, homeBar, measureFooter, aboveFooter };
}
