import { EXPEND_HEIGHT, GUTTER, NAV_HEIGHT, NAV_HEIGHT_EXPENDED } from '@/config/theme/dimensions';
import { Easing, Extrapolation, interpolate } from '@/platform/animation';
import { device } from '@/platform/device';

import { SCROLL_RANGE } from '../scroll';

export const fade = { duration: 300, easing: Easing.inOut(Easing.ease) };

/** Points of scroll at which the search row has gone and a border may appear. */
const BORDER_SCROLL = 36 + 2 * GUTTER;

/** How far a bar goes that leaves with the scroll. On iOS a strip stays behind the status bar. */
export const leavingDistance = (hasIsland: boolean): number =>
  device.os === 'ios' ? NAV_HEIGHT - (hasIsland ? 12 : 0) : NAV_HEIGHT_EXPENDED;

export const between = (value: number, from: readonly number[], to: readonly number[]): number => {
  'worklet';
  return interpolate(value, from, to, Extrapolation.CLAMP);
};

/** From 0, the large title fully open, to -40, a bar of usual height; further where the bar leaves the screen. */
export const collapseAt = (scroll: number, leaving?: number): number => {
  'worklet';
  return leaving === undefined
    ? between(scroll, [0, SCROLL_RANGE], [0, -EXPEND_HEIGHT])
    : between(scroll, [0, EXPEND_HEIGHT, leaving], [0, -EXPEND_HEIGHT, -leaving]);
};

/** A value that runs from one to the other while the large title shrinks. */
export const overCollapse = (collapse: number, open: number, closed: number): number => {
  'worklet';
  return between(collapse, [-EXPEND_HEIGHT, 0], [closed, open]);
};

export const borderOpacityAt = (scroll: number, isAlwaysShown: boolean): number => {
  'worklet';
  return isAlwaysShown ? 1 : between(scroll, [0, BORDER_SCROLL - 1, BORDER_SCROLL], [0, 0, 1]);
};
