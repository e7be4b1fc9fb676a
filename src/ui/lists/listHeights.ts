import { FontManager } from '@/config/fonts/FontManager';
import {
  BARHEIGHT,
  EXPEND_HEIGHT,
  LIST_FILTER_HEIGHT,
  NAV_HEIGHT,
  NAV_HEIGHT_EXPENDED,
} from '@/config/theme/dimensions';
import { device } from '@/platform/device';

const isIos = device.os === 'ios';
const hasNotch = isIos && device.notch;

interface HeaderShape {
  isMainScreen: boolean;
  isProfileList?: boolean;
  showSearch?: boolean;
  hasFilterBar: boolean;
  headerHeight?: number;
  headerExtraHeight?: number;
  hideNavigationHeader?: boolean;
}

/** Height of what stands above the rows, the screen's header included. */
export function headerHeightOf(shape: HeaderShape): number {
  const { isMainScreen, isProfileList, showSearch, hasFilterBar, headerExtraHeight = 0 } = shape;
  if (typeof shape.headerHeight === 'number') return shape.headerHeight;
  const filters = hasFilterBar ? LIST_FILTER_HEIGHT : 0;
  const base = (isMainScreen ? NAV_HEIGHT_EXPENDED : NAV_HEIGHT) + filters + headerExtraHeight;
  if (isProfileList) return base + (showSearch ? 66 : 0);
  return base + (showSearch ? 65 : 0) - (shape.hideNavigationHeader ? 30 : 0);
}

interface Surroundings {
  hideScrollHeader?: boolean;
  hasIsland: boolean;
  topInset: number;
}

/** How far below the top a sticky filter bar comes to rest. */
export function stickyOffset({ hideScrollHeader, hasIsland, topInset }: Surroundings): number {
  if (!isIos) return hideScrollHeader ? -10 : -5;
  if (!hasNotch) return hideScrollHeader ? 20 : 0;
  if (hideScrollHeader) return topInset - 30;
  return hasIsland ? 30 : 25;
}

interface SearchShape {
  searchFocusedListTopSpace?: number;
  headerHeight?: number;
  isMainScreen: boolean;
  isProfileList?: boolean;
}

/** How far a list moves up while its search has the focus. */
export function searchTopSpaceOf(shape: SearchShape): number {
  const { searchFocusedListTopSpace, headerHeight, isMainScreen, isProfileList } = shape;
  if (typeof searchFocusedListTopSpace === 'number') return searchFocusedListTopSpace;
  if (headerHeight) return headerHeight - 5;
  // On phones with a notch the clock stands lower: the field of a tab's own page would lie under it.
  const belowNotch = isMainScreen ? 20 : 10;
  const top = isIos ? (hasNotch ? belowNotch : BARHEIGHT + 10) : 20;
  const less = isProfileList ? 20 : top - FontManager.applyFontHeightAdjustment(0);
  return 116 - (isMainScreen ? 0 : EXPEND_HEIGHT + 10) - less;
}
