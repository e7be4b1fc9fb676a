/*
 * Sets the status bar's style for a screen with a cover: the cover's own while the screen is
 * active and little scrolled, and the app's default once scrolled past, inactive or gone.
 */
import { useCallback, useEffect, useRef } from 'react';

import { StatusBarWrapper } from '@/config/statusBar';
import { scheduleOnRN, type SharedValue, useAnimatedReaction } from '@/platform/animation';
import { device } from '@/platform/device';
import type { BarStyle } from '@/platform/screen/types';
import { useAppSelector } from '@/store/hooks';

/** The status bar stays readable: over the cover, over the closed header, and on the screens beside this one. */
export function useCoverStatusBar(
  isActive: boolean,
  scroll: Readonly<SharedValue<number>>,
  coveredUntil = 90, // points of scroll
) {
  const config = useAppSelector(state => state.config);
  const overCover = useRef<BarStyle>(StatusBarWrapper.darkStyle);
  const follow = useCallback(
    (isCovered: boolean) =>
      StatusBarWrapper.setBarStyle(
        isCovered ? overCover.current : StatusBarWrapper.getDefaultStyle(config),
        true,
      ),
    [config],
  );
  useAnimatedReaction(
    () => scroll.value <= coveredUntil,
    (isCovered, before) => {
      // The first run has no earlier value and is skipped, as the effect below sets the style
      // then. After that just a crossing counts: from 80 to 95 calls follow(false), from 80 to 85
      // nothing.
      if (device.os === 'ios' && before !== null && isCovered !== before) scheduleOnRN(follow, isCovered);
    },
  );
  useEffect(() => {
    if (isActive) StatusBarWrapper.setBarStyle(overCover.current, true);
    else StatusBarWrapper.setDefaultStyle(config);
  }, [isActive, config]);
  useEffect(() => () => StatusBarWrapper.setDefaultStyle(config), [config]);
  return (style: BarStyle) => {
    // Kept in a ref, so it causes no render and shows at the next change of style.
    overCover.current = style;
  };
}
