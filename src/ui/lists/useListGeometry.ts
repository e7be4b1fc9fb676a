/*
 * Works out the heights of a list screen's header block and ties its movement to one scroll value.
 * The header height comes first, since the starting offset, the inset and the travel of the block
 * are all derived from it. Scrolling then feeds `scrollY`, which is shifted so that 0 means the
 * top on both kinds of device, and the shifted value drives the block's style and the search's
 * visibility. The search transition adds its own top margin and, while open, shortens the block's
 * travel.
 */
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isCJKFont } from '@/config/fonts/typographies';
import { EXPEND_HEIGHT, LIST_FILTER_HEIGHT } from '@/config/theme/dimensions';
import { correctBottomSafeArea, isHaveDynamicIsland as useHasDynamicIsland } from '@/config/theme/safeAreas';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
} from '@/platform/animation';
import { device } from '@/platform/device';
import { useTheme } from '@/store/useTheme';

import { headerHeightOf, searchTopSpaceOf, stickyOffset } from './listHeights';
import type { ListPureProps } from './listPureProps';
import { useSearchTransition } from './listUtils';

const isIos = device.os === 'ios';

/**
 * Distances for the block: it travels from `maxHeight` down to `minHeight`, plus `extra`.
 */
interface Movement {
  maxHeight: number;
  minHeight: number;
  extra: number;
  isSticky: boolean;
  isPinned: boolean; // while the list is pulled, on iOS
}

/** Sticky filters rise with the rows until they reach the top; else only a pull is made up for. */
const useBlockMotion = (scroll: Readonly<SharedValue<number>>, move: Movement) =>
  useAnimatedStyle(() => {
    const { maxHeight, minHeight, extra, isSticky, isPinned } = move;
    // With 150, 90 and no extra the way is 60: a scroll of 30 lifts the block by 30, and from 60
    // on it stays at -60.
    const way = maxHeight - minHeight + extra;
    // Only negative offsets count: a pull of 30 gives -30, which cancels the 30 that the content
    // has moved down.
    const pulled = isPinned ? Math.min(0, scroll.value) : 0;
    const translateY = isSticky
      ? interpolate(scroll.value, [0, way], [0, -way], Extrapolation.CLAMP)
      : pulled;
    return { transform: [{ translateY }] };
  });

function useHeaderHeight<T>(props: ListPureProps<T>, isMainScreen: boolean, hasFilterBar: boolean): number {
  const { headerHeight, filterType = '', navigation, route } = props;
  const shape = { ...props, isMainScreen, hasFilterBar };
  const { headerHeight: ask } = getExternalCodeSetup().indexScreenApiHooks;
  // The first call only probes whether the hook gives a number. If so, it is asked again with the
  // screen's context and the height computed without the `headerHeight` prop, which also serves
  // when that second answer is null or undefined.
  if (typeof ask(headerHeight, filterType) !== 'number') return headerHeightOf(shape);
  const computed = headerHeightOf({ ...shape, headerHeight: undefined });
  return ask(headerHeight, filterType, navigation, route, computed) ?? computed;
}

interface Shape {
  isMainScreen: boolean;
  hasFilterBar: boolean;
  isRefreshing: boolean;
}

/** Where the parts of a list screen stand, and how they move with the scroll and the search. */
export function useListGeometry<T>(props: ListPureProps<T>, shape: Shape) {
  const { isMainScreen, hasFilterBar, isRefreshing } = shape;
  const { sections, stickyFilters, hideScrollHeader } = props;
  const { global } = useTheme();
  const insets = useSafeAreaInsets();
  const hasIsland = useHasDynamicIsland();
  const headerHeight = useHeaderHeight(props, isMainScreen, hasFilterBar);

  const title = StyleSheet.flatten(global.appHeaderTitle) as { fontFamily?: string; lineHeight?: number };
  // For a CJK title font two title lines are given back to the list: with a line height of 24 and
  // a top space of 100 it moves by -52, not -100.
  const search = useSearchTransition(
    props.holdSearchAnimationWhileRefreshing ?? true,
    isRefreshing,
    searchTopSpaceOf({ ...props, isMainScreen }),
    props.searchFocusedAnimationDuration ?? 400,
    isCJKFont(title.fontFamily) ? 2 * (title.lineHeight ?? 0) : 0,
  );

  // On iOS the top of the list lies at minus the header height, so a height of 200 starts at -200,
  // and adding the inset below makes it 0.
  const ownScroll = useSharedValue(isIos ? -headerHeight : 0);
  const scrollY = props.scrollY ?? ownScroll;
  // Writes to the caller's `scrollY` if there is one. An `onScroll` object replaces this handler,
  // and must then move that value itself.
  const ownHandler = useAnimatedScrollHandler(event => {
    scrollY.set(event.contentOffset.y);
  });
  const inset = isIos ? headerHeight : 0;
  const adjustedScroll = useDerivedValue(() => scrollY.value + inset);

  // An open search stands in the header's place, until it has been scrolled out of sight.
  const headerHidden = useDerivedValue(() =>
    adjustedScroll.value < headerHeight + search.listTopMargin.value ? search.transitionVal.value : 0,
  );

  const filterHeight = hasFilterBar ? LIST_FILTER_HEIGHT : 0;
  const maxHeight = headerHeight - filterHeight;
  // What stays visible when the block has risen fully: the filter bar and the sticky offset.
  const rest = filterHeight + stickyOffset({ hideScrollHeader, hasIsland, topInset: insets.top });
  // An empty `sections` array counts too, since it is the presence of the prop that decides.
  const isOutside = Boolean(sections || stickyFilters);
  // An open search makes both heights equal, which leaves `extra` as the whole way.
  const blockMotion = useBlockMotion(adjustedScroll, {
    maxHeight,
    minHeight: search.searchToggled ? maxHeight : rest,
    extra: hideScrollHeader ? EXPEND_HEIGHT : 0,
    isSticky: Boolean(stickyFilters),
    isPinned: isIos && !isOutside && !props.disableAnimatedListHeaderIOS,
  });
  return {
    headerHeight,
    search,
    adjustedScroll,
    headerHidden,
    onScroll: typeof props.onScroll === 'object' ? props.onScroll : ownHandler,
    isOutside, // the block stands beside the list, not in it
    blockStyle: [isIos && !isOutside && ({ position: 'absolute', top: -headerHeight } as const), blockMotion],
    bottomInset: correctBottomSafeArea(insets.bottom),
  };
}
