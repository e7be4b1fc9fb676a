/*
 * Puts a whole list screen together: header, search and filters, and rows that are loaded by page.
 * State for the current filter is read through getters in the props, while search text and
 * advanced search live here and go into the requests. The geometry hook supplies the scroll
 * position and heights that the header, the held place and the list share. All of it is gathered
 * into one record, which the screen's `getListProps` turns into the props that are finally drawn.
 * Before a renewal the reading place is held, and it is let go once the reader is back at the top.
 */
import { useIsFocused } from '@react-navigation/native';
import {
  type ReactElement,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { BARHEIGHT, LIST_PROGRESS_VIEW_OFFSET_ANDROID, NAV_HEIGHT } from '@/config/theme/dimensions';
import { isHaveDynamicIsland as useHasDynamicIsland } from '@/config/theme/safeAreas';
import { orNothing } from '@/hooks/faults';
import { drawnOrOwn } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getTabBarAvoidingStyle } from '@/navigation/tabBarAvoiding';
import { useTabPress } from '@/navigation/useTabPress';
import { Animated, scheduleOnRN, useAnimatedReaction, useAnimatedStyle } from '@/platform/animation';
import { device } from '@/platform/device';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import { showFloatingPostButton } from '@/store/site/settings';
import { isMainNavigator } from '@/store/site/sites';
import { useTheme } from '@/store/useTheme';

import { roomForIntercom } from '../buttons/intercomRoom';
import { ScrollHeader } from '../header/ScrollHeader';
import { withFloatingAction } from '../header/withFloatingAction';
import { withOnline } from '../header/withOnline';
import type { EmptyText } from '../loaders/EmptyList';
import { useKeyboard } from '../sharedHooks/useKeyboard';
import { AccessCover } from './AccessCover';
import { AnimatedSectionList } from './AnimatedSectionList';
import { AnimatedVirtualizedList } from './AnimatedVirtualizedList';
import { HeldList } from './HeldList';
import { rowCount, rowKey } from './listData';
import type { ListHandle } from './listHandle';
import { type AdvancedSearchState, ListHeaderBlock } from './ListHeaderBlock';
import { listParts } from './listParts';
import type { ListPropsRecord, ListPureProps } from './listPureProps';
import { useListGeometry } from './useListGeometry';
import { useListRequests } from './useListRequests';

type Props<T> = ListPureProps<T> & { online: boolean; hideScrollHeader: boolean };

const isIos = device.os === 'ios';

/**
 * Merges the header props of the screen with what the external setup wants at the header's right
 * side. The result is memoized, so the header gets the same object until one of the inputs
 * changes.
 */
function useHeaderProps<T>({ headerProps, headerAction, showSearch }: Props<T>) {
  const { renderHeaderRight, alwaysShowHeaderRight } = getExternalCodeSetup().indexScreenApiHooks;
  return useMemo(() => {
    const headerRight = headerProps?.headerRight;
    // A function is called with the screen's own element and action, through `orNothing`; anything
    // else is taken as the element itself.
    const custom =
      typeof renderHeaderRight === 'function'
        ? orNothing(renderHeaderRight)({ headerRight, headerAction })
        : renderHeaderRight;
    // Spread order decides who wins. A screen can override the bottom border, but its
    // `headerRight` and `alwaysShowHeaderRight` pass through the setup first. Only `undefined`
    // leaves the screen's element untouched; a `null` from the setup goes on to `drawnOrOwn`.
    return {
      showHeaderBottomBorder: !showSearch, // the search row has a line of its own until it has left
      ...headerProps,
      headerRight: custom === undefined ? headerRight : drawnOrOwn(renderHeaderRight, custom, headerRight),
      alwaysShowHeaderRight: alwaysShowHeaderRight ?? headerProps?.alwaysShowHeaderRight,
    };
  }, [headerProps, headerAction, showSearch, renderHeaderRight, alwaysShowHeaderRight]);
}

const floatingHeight = 76; // of a button over the list's end, and the room below it

/** Clear of the keyboard, the tab bar, the phone's lower edge and a floating button. */
function useContentStyle<T>(props: Props<T>, bottomInset: number) {
  const { route, contentContainerStyle, headerProps } = props;
  const { keyboardShown, keyboardHeight } = useKeyboard();
  // Room is made only if the site shows such a button and this screen has an action for it.
  const isFloating = useAppSelector(showFloatingPostButton) && headerProps?.headerAction;
  const floating = isFloating ? floatingHeight : 0;
  // The floating button and the intercom button share one strip, so the larger counts, not the
  // sum: with an inset of 34, 76 for the one and 60 for the other, the padding is 34 + 76 = 110.
  const paddingBottom = bottomInset + Math.max(floating, props.hasIntercomButton ? roomForIntercom() : 0);
  // `paddingBottom` comes after the flattened style and so replaces the screen's own value instead
  // of adding to it.
  const style = { ...StyleSheet.flatten<ViewStyle>(contentContainerStyle), paddingBottom };
  return getTabBarAvoidingStyle(route, style, keyboardShown, keyboardHeight)?.contentContainerStyle;
}

/**
 * Covers the strip behind the phone's status bar in the header's colour, 8 points higher on phones
 * with a dynamic island.
 */
function FakeStatusBar() {
  const { colors } = useTheme();
  const height = BARHEIGHT + (useHasDynamicIsland() ? 8 : 0);
  return <View style={[styles.statusBar, { height, backgroundColor: colors.headerBg }]} />;
}

/**
 * How far down the refresh spinner appears. On iOS, plain rows use the header's height, and
 * sections the top inset they were given, or 0.
 */
function spinnerOffset<T>(props: Props<T>, headerHeight: number): number {
  if (isIos) return props.sections ? (props.contentInset?.top ?? 0) : headerHeight;
  // Below the block above the rows, however high that is.
  const usual = Math.max(LIST_PROGRESS_VIEW_OFFSET_ANDROID, headerHeight + 10);
  // The sum is made before `??` applies, so an offset from the screen replaces all of it, the 20
  // for sticky filters included. With a header of 200, and the constant below 210, the usual value
  // is 210, or 230 with sticky filters.
  return props.progressViewOffsetAndroid ?? usual + (props.stickyFilters ? 20 : 0);
}

/** What comes without the member moves nothing that is being read. Back at the top, new rows come into sight. */
function useHeldPlace(
  list: RefObject<ListHandle | null>,
  { adjustedScroll, headerHeight }: ReturnType<typeof useListGeometry>,
  isRefreshing: boolean,
) {
  // Example: a header of 150 over a navigation bar of 50 gives 100. Up to that scroll the reader
  // counts as being at the top; the floor of 0 keeps this true for headers lower than the bar.
  const top = Math.max(0, headerHeight - NAV_HEIGHT); // so far the first row begins in sight
  const [isWanted, setWanted] = useState(false);
  // Watches on the UI thread and lets go only on the way from below to the top. On the first run
  // `before` is null, not false, so mounting at the top sets nothing. The setter belongs to
  // React's thread and has to be scheduled there.
  useAnimatedReaction(
    () => adjustedScroll.value <= top,
    (isAtTop, before) => {
      if (isAtTop && before === false) scheduleOnRN(setWanted, false);
    },
  );

  // Apple's list remembers the row that it held last, and would jump as far as that has moved since.
  const isHeld = isWanted && !isRefreshing;
  // The adjusted scroll counts from the top of the block, the list's offset from the first row,
  // which starts below an inset of that height. At 500 with a header of 120 the offset is 380: the
  // place where the list already is, so nothing visibly moves.
  const stay = useEffectEvent(() =>
    list.current?.scrollToOffset({ offset: adjustedScroll.get() - headerHeight, animated: false }),
  );
  // Runs when holding begins, before the screen is painted. This scroll makes the list take note
  // of its present row, in place of the one it remembers from an earlier hold.
  useLayoutEffect(() => {
    if (isIos && isHeld) stay();
  }, [isHeld]);
  // `hold` reads the position at the moment of the call, so it has to run before new rows arrive.
  // At the top it sets false, and new rows simply push in.
  return { isHeld, hold: () => setWanted(adjustedScroll.get() > top) };
}

/**
 * Kept outside the component so that the list sees the same object on every draw.
 */
const firstRow = { minIndexForVisible: 0 };
const hasRows = (value: readonly unknown[] | undefined) => Array.isArray(value) && value.length > 0;
/**
 * Also the state before any advanced search: empty params for the requests, empty values for the
 * form.
 */
const noSearch = { advancedSearchParams: {}, advancedSearchValues: {} };
/** For a search: there may be plenty without it. */
const nothingFound = ({ icon }: EmptyText): EmptyText => ({
  icon,
  title: t('empty:noResultsTitle'),
  text: t('empty:noResultsText'),
});

/**
 * Hooks run here without conditions, and the two hook calls inside object literals count as well:
 * moving one of them behind a condition would break React's order of hooks.
 */
function DrawnList<T>(props: Props<T>) {
  const { filter = '', route, sections, stickyFilters, contentInset, setFilterCount } = props;
  const { global, colors } = useTheme();
  const hash = useAppSelector(state => state.config.hash);
  const isMainScreen = isMainNavigator(route);
  // A filter type alone is not enough: there must be filters to show, or sub-filters must be
  // allowed.
  const hasFilterBar =
    !props.hideFilters && Boolean(props.filterType) && (hasRows(props.filters) || !props.disableSubFilters);
  const [searchTerm, setSearchTerm] = useState('');
  const [advanced, setAdvanced] = useState<AdvancedSearchState>(noSearch);
  const state = props.getLoadingState(filter);
  const loaded = props.getLastLoadedPage(filter) > 0;
  const isRefreshing = state === 'refreshing';

  const geometry = useListGeometry(props, { isMainScreen, hasFilterBar, isRefreshing });
  const { headerHeight, isOutside, search } = geometry;
  const ownList = useRef<ListHandle>(null);
  // One ref serves the held place, the tab press and the drawn list, so a ref from the caller
  // takes the place of the own one everywhere.
  const list = props.listRef ?? ownList;
  const { isHeld, hold } = useHeldPlace(list, geometry, isRefreshing);
  const utils = useListRequests({
    ...props,
    filter,
    searchTerm,
    advancedSearchParams: advanced.advancedSearchParams,
    isFocused: useIsFocused(),
    // Holds the place first, while the old rows still stand, then answers whether the reader has
    // scrolled away from the very start.
    beginRenewal() {
      hold();
      return geometry.adjustedScroll.get() > 0;
    },
  });
  const count = props.getCount?.(filter);
  // A count of 0 before the first page means only that nothing is known yet, and is reported as
  // `undefined`. After a page has loaded, 0 is reported as 0; a count of 5 goes out in either
  // case. Without `getCount` the setter is not called.
  useEffect(() => {
    if (count !== undefined) setFilterCount?.(count || loaded ? count : undefined);
  }, [count, loaded, setFilterCount]);

  // The top is not the same number everywhere: iOS rows start below an inset, so their top is
  // minus the header's height, while Android starts at 0.
  useTabPress(props.navigation, () =>
    list.current?.scrollToOffset({ offset: isIos ? -headerHeight : 0, animated: true }),
  );

  // Built once and put in one of two places: inside the list as its header, or beside it when the
  // geometry says that it stays outside.
  const block = (
    <ListHeaderBlock
      list={props}
      height={headerHeight}
      hasFilterBar={hasFilterBar}
      searchTerm={searchTerm}
      setSearchTerm={setSearchTerm}
      search={search}
      advancedSearchValues={advanced.advancedSearchValues}
      setAdvancedSearchParams={setAdvanced}
      style={geometry.blockStyle}
    />
  );
  const isEmpty = rowCount(sections ?? props.data) === 0;
  // Rows may be there before a page has been loaded, so both conditions are needed: nothing loaded
  // and nothing to show.
  const isBlank = !loaded && isEmpty;
  const errorMessage = props.getErrorMessage(filter);
  const isAnswered = props.getIsAnswered?.(filter) ?? true;
  // Where no answer has come yet there is no page to resume from, so a retry starts over with a
  // refresh. Lists without `getIsAnswered` count as answered.
  const onRetry = isAnswered ? utils.listRetry : utils.listRefresh;
  // With this option the first load shows as `loading` and not as `refreshing`, so the pull
  // spinner stays away until a page has been loaded.
  const isFirstSmall = Boolean(props.smallInitialSpinner) && !loaded;
  // What the screen's `getListProps` receives. It is a proposal: only what that function returns
  // reaches the list, so an entry it drops is gone.
  const listProps: ListPropsRecord<T> = {
    isLastPage: props.getIsLastPage(filter),
    loaded,
    loading: state === 'loading' || (isFirstSmall && isRefreshing),
    refreshing: isRefreshing && !isFirstSmall,
    errorMessage,
    isAnswered,
    onRetry,
    // Draws nothing; the screen puts its own rows in through `getListProps`.
    renderItem: () => null,
    data: props.data,
    sections,
    searchTerm,
    searchToggled: search.searchToggled,
    isSearch: searchTerm !== '',
    style: props.listStyle,
    progressViewOffset: spinnerOffset(props, headerHeight),
    stickySectionHeadersEnabled: true,
    contentContainerStyleForAndroidContentOffsetFix: {
      paddingTop: !isIos && stickyFilters ? headerHeight : 0,
    },
    onRefresh: utils.listRefresh,
    // A list that waits for its first rows is at its end, too: it would ask for the second page at once.
    onEndReached: props.enableManualLoad || isBlank ? undefined : utils.listLoadMore,
    global,
    colors,
    emptyText: { title: '', text: '' },
    onScroll: geometry.onScroll,
    scrollEventThrottle: 1,
    ListHeaderComponent: isOutside ? null : block,
    ListComponent: sections ? AnimatedSectionList : AnimatedVirtualizedList,
    keyboardShouldPersistTaps: 'handled',
    extraData: props.extraData,
    maintainVisibleContentPosition: isHeld ? firstRow : undefined,
    contentInset: !isIos && sections ? { top: 0 } : (contentInset ?? { top: headerHeight }),
    contentOffset: props.contentOffset ?? { x: 0, y: -headerHeight },
    refreshColor: colors.textIconColor,
    keyExtractor: rowKey,
    contentContainerStyle: useContentStyle(props, geometry.bottomInset),
    isRenderedInMainNavigator: isMainScreen,
    ...(props.enableManualLoad && { enableManualLoad: true, onManualLoadMore: utils.listLoadMore }),
  };

  // `emptySearchText` is taken out, as it is no prop of the list. It replaces the empty text while
  // a search term is set, with the general "no results" text as fallback; a screen that returns no
  // `emptyText` gets neither.
  const { emptySearchText, ...look } = props.getListProps(listProps);
  const emptyText =
    searchTerm && look.emptyText ? (emptySearchText ?? nothingFound(look.emptyText)) : look.emptyText;
  const wrapStyle = useAnimatedStyle(() => ({ marginTop: search.listTopMargin.value }));
  // Android's lists know no inset: sections begin below the block, so that their titles stick there.
  const room =
    !isIos && sections && !stickyFilters ? { height: contentInset?.top ?? headerHeight } : styles.over;
  const headerProps = useHeaderProps(props);
  const { TrackPlayerControllerMini } = listParts;
  // The list is keyed by the config's hash: a new hash mounts it afresh, and its inner state and
  // scroll position go with the old one.
  return (
    <>
      <View style={styles.screen}>
        {props.hideNavigationHeader || props.disableNav ? null : (
          <ScrollHeader
            {...props}
            headerProps={headerProps}
            scrollY={geometry.adjustedScroll}
            disabled={search.searchToggled}
            disableTransitionValue={geometry.headerHidden}
            expended
            disableContentAnimation
            disableBackgroundAnimation={!props.animateProfileNavBackground}
            scrollRange={props.showSearch ? 66 : undefined}
          />
        )}
        <Animated.View style={[global.listWrap, props.listWrapStyle, styles.wrap, wrapStyle]}>
          {isOutside ? <View style={[styles.outside, room]}>{block}</View> : null}
          <HeldList key={hash} {...look} emptyText={emptyText} t={t} innerRef={list} testID="list" />
        </Animated.View>
        {!props.isProfileList && TrackPlayerControllerMini ? <TrackPlayerControllerMini /> : null}
        <AccessCover {...props} />
      </View>
      {props.showFakeStatusBar ? <FakeStatusBar /> : null}
    </>
  );
}

/** The body of every list screen: search and filters above rows that load page by page. */
export const ListPure = withOnline(withFloatingAction(DrawnList)) as <T>(
  props: ListPureProps<T>,
) => ReactElement;

/**
 * `outside` needs its `zIndex` because the block is drawn before the list and would otherwise lie
 * under the rows.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  wrap: { zIndex: 1 },
  outside: { zIndex: 1 },
  over: { position: 'absolute', top: 0, start: 0, end: 0 },
  statusBar: { position: 'absolute', top: 0, start: 0, end: 0 },
});
