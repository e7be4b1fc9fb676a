import { FontManager } from '@/config/fonts/FontManager';
import { BARHEIGHT, EXPEND_HEIGHT, GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { isHaveDynamicIsland as useHasDynamicIsland } from '@/config/theme/safeAreas';
import { type SharedValue, useAnimatedStyle } from '@/platform/animation';
import { device } from '@/platform/device';
import { SEARCH_HEIGHT } from '@/ui/lists/Search';

const isIos = device.os === 'ios';
const adjusted = (height: number) => FontManager.applyFontHeightAdjustment(height);

/** The search header is higher than what an iPhone without a status bar, as a browser plays one, leaves free. */
const withoutBar = BARHEIGHT > 0 ? 0 : 28;

/** In points. On iOS the list begins below an inset and rests with the search field shown. */
export const headerExtent = adjusted(NAV_HEIGHT + 8 + withoutBar);
export const restOffset = SEARCH_HEIGHT - 2 * GUTTER - headerExtent;
// Title and search field stand where those of the lists stand: nothing jumps from tab to tab.
const titleTop = BARHEIGHT + (isIos ? 28 : 34);
const largeTitle = adjusted(isIos ? 70 : 77);
export const listTopSpace = isIos ? 0 : adjusted(NAV_HEIGHT + SEARCH_HEIGHT + 2);

/** How far the search field moves up while it is open. */
export function useSearchTravel(): number {
  const hasIsland = useHasDynamicIsland();
  const openTop = BARHEIGHT + (isIos && !hasIsland ? 5 : 13); // of the field in an open search
  return (titleTop - openTop) / 2; // the header moves, and its room with it
}

interface Motion {
  hasLargeTitle: boolean;
  adjustedScroll: Readonly<SharedValue<number>>;
  transitionVal: Readonly<SharedValue<number>>;
  listTopMargin: Readonly<SharedValue<number>>;
  searchContainerPaddingTop?: number;
}

const hasExtraSpace = isIos && !device.notch;

/** The search header stays until the list has moved past it; the list takes the title's place in a search. */
export function useMoreMotion(motion: Motion) {
  const { adjustedScroll, transitionVal, listTopMargin, searchContainerPaddingTop } = motion;
  const spare = motion.hasLargeTitle ? 0 : EXPEND_HEIGHT;
  const titleHeight = largeTitle - spare;
  const header = useAnimatedStyle(() => ({
    paddingTop:
      typeof searchContainerPaddingTop === 'number'
        ? searchContainerPaddingTop
        : listTopMargin.value + titleTop,
    transform: [{ translateY: listTopMargin.value + Math.min(0, 1 - adjustedScroll.value) }],
  }));
  const list = useAnimatedStyle(() => {
    const pulled = Math.min(1, Math.max(0, -adjustedScroll.value / SEARCH_HEIGHT));
    return {
      marginTop:
        listTopMargin.value - spare - transitionVal.value * titleHeight + (hasExtraSpace ? 16 * pulled : 0),
    };
  });
  return { header, list, titleHeight };
}
