import { FontManager } from '@/config/fonts/FontManager';
import { BARHEIGHT, GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { isHaveDynamicIsland as useHasDynamicIsland } from '@/config/theme/safeAreas';
import { type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { device } from '@/platform/device';
import { SEARCH_HEIGHT } from '@/ui/lists/Search';

const isIos = device.os === 'ios';
const adjusted = (height: number) => FontManager.applyFontHeightAdjustment(height);

/** The search header is higher than what an iPhone without a status bar, as a browser plays one, leaves free. */
const withoutBar = BARHEIGHT > 0 ? 0 : 28;

/** In points. On iOS the list begins below an inset and rests with the search field shown. */
export const headerExtent = adjusted(NAV_HEIGHT + GUTTER + withoutBar);
export const restOffset = SEARCH_HEIGHT - 2 * GUTTER - headerExtent;
export const titleHeight = adjusted(51);
export const listTopSpace = isIos ? 0 : adjusted(NAV_HEIGHT + SEARCH_HEIGHT + 15);

/** How far the search field moves up while it is open. */
export function useSearchTravel(): number {
  const hasIsland = useHasDynamicIsland();
  if (!isIos) return NAV_HEIGHT - 26 - BARHEIGHT;
  return NAV_HEIGHT - BARHEIGHT - (hasIsland ? 20 : 16);
}

interface Motion {
  adjustedScroll: Readonly<SharedValue<number>>;
  transitionVal: Readonly<SharedValue<number>>;
  listTopMargin: Readonly<SharedValue<number>>;
  searchContainerPaddingTop?: number;
}

const hasExtraSpace = isIos && !device.notch;

/** The search header stays until the list has moved past it; the list takes the title's place in a search. */
export function useMoreMotion(motion: Motion) {
  const { adjustedScroll, transitionVal, listTopMargin, searchContainerPaddingTop } = motion;
  const header = useAnimatedStyle(() => ({
    paddingTop:
      typeof searchContainerPaddingTop === 'number'
        ? searchContainerPaddingTop
        : listTopMargin.value + NAV_HEIGHT + GUTTER,
    transform: [{ translateY: listTopMargin.value + Math.min(0, 1 - adjustedScroll.value) }],
  }));
  const list = useAnimatedStyle(() => {
    const pulled = Math.min(1, Math.max(0, -adjustedScroll.value / SEARCH_HEIGHT));
    return {
      marginTop: listTopMargin.value - transitionVal.value * titleHeight + (hasExtraSpace ? 16 * pulled : 0),
    };
  });
  return { header, list };
}
