/*
 * Draws a header, a tab bar and the pages in one vertical scroll view. The state holds the key of
 * the chosen tab, and the index `current` is worked out from it at each drawing. A press on the
 * bar or a sideways swipe changes the key; then the page is shown, `useOffsets` settles the scroll
 * position, and the context and the shared value pass on the new index. Pages once visited stay
 * mounted and are merely hidden, so their state survives.
 */
import { type ReactNode, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { scheduleOnRN, type SharedValue } from '@/platform/animation';
import { Gesture, GestureDetector } from '@/platform/gestures';
import { languages } from '@/platform/languages';
import type { GlyphName } from '@/ui/icons/glyphs/names';

import { KeyboardAwareScrollView } from '../KeyboardAwareScrollView';
import { useLatest } from '../sharedHooks/useLatest';
import { TabBar } from './TabBar';
import { TabsContext } from './tabsContext';

export interface TabPageProps {
  tabTitle: string;
  tabIndex: number;
}

export interface TabRecord<P extends object = object> {
  key: string;
  title: string;
  icon?: GlyphName;
  /**
   * Called at each drawing for each visited tab, hidden ones included. It gets the props of
   * `AnimatedTabs` itself, so whatever a caller adds there reaches the pages.
   */
  render(props: P & TabPageProps): ReactNode;
}

interface OwnProps {
  renderHeader(): ReactNode;
  firstTab?: string; // key of the page that is shown at first, also when its tab comes later
  activeTabIndex?: SharedValue<number>; // kept at the index of the shown page
  colors: ThemeColors;
  globalStyles: GlobalStyles;
}

type Props<P extends object> = P & OwnProps & { tabs: readonly TabRecord<P & OwnProps>[] };

const swipe = 60; // points that a finger moves to the next page

/** Where each page was left. They share one scroll view, in which the tab bar stays in sight. */
function useOffsets(current: number, wholeHeight: number) {
  const scroll = useRef<ScrollView>(null);
  // Kept in a ref, since scroll events come often and needn't draw anything anew.
  const offset = useRef(0);
  const left = useRef(new Map<number, number>());
  const [headerHeight, setHeaderHeight] = useState(0);
  // The page that `offset` still belongs to; it lags behind `current` until the layout effect has
  // run.
  const shown = useRef(current);
  const latestHeight = useLatest(wholeHeight);
  // A layout effect, so that the position is set before the new page is painted. It also runs when
  // the header's height changes; the check below then keeps it from scrolling, as the page is the
  // same.
  useLayoutEffect(() => {
    if (shown.current === current) return;
    // The old page's offset has to be stored before `shown` moves on, or it would be filed under
    // the new page.
    left.current.set(shown.current, offset.current);
    shown.current = current;
    // While the header is in sight it stays where it is, unless hardly anything of the page would show below it.
    if (offset.current <= headerHeight) {
      // With a header of 300 and a view of 500, an offset of 0 leaves 300 of the header in sight,
      // more than 250, so the view moves down to 300. At an offset of 100 only 200 are left, and
      // nothing moves.
      const isLow = headerHeight - offset.current > latestHeight.current / 2;
      if (isLow) scroll.current?.scrollTo({ y: headerHeight, animated: true });
      return;
    }
    // The bar is stuck to the top here and should stay there. With a header of 200, a page left at
    // 640 returns to 640; one left at 150, or never seen, starts at 200.
    const y = Math.max(headerHeight, left.current.get(current) ?? 0);
    scroll.current?.scrollTo({ y, animated: false });
  }, [current, headerHeight, latestHeight]);
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    offset.current = nativeEvent.contentOffset.y;
  };
  return { scroll, onScroll, setHeaderHeight };
}

/** A header, a bar of tabs, and a page for each; a page is made when it is first shown, and then kept. */
export function AnimatedTabs<P extends object>(props: Props<P>) {
  const { tabs, renderHeader, firstTab, activeTabIndex, colors, globalStyles } = props;
  const insets = useSafeAreaInsets();
  const [chosen, setChosen] = useState(firstTab);
  // An unknown or missing key gives -1, which becomes 0: the first tab is shown, also when the
  // chosen one has gone from the list.
  const current = Math.max(
    0,
    tabs.findIndex(({ key }) => key === chosen),
  );
  const [visited, setVisited] = useState<ReadonlySet<string>>(new Set());
  const currentKey = tabs[current]?.key;
  // Setting state while drawing makes React draw again at once, so the new page is there without
  // an empty frame. The check on `visited` is what ends the loop; without tabs there is no key and
  // nothing is added.
  if (currentKey !== undefined && !visited.has(currentKey)) setVisited(new Set([...visited, currentKey]));
  useEffect(() => activeTabIndex?.set(current), [activeTabIndex, current]);

  // Both are 0 until measured. Two layout callbacks each fill in one field, so they build on the
  // state before and keep the other's value.
  const [height, setHeight] = useState({ whole: 0, bar: 0 });
  const { scroll, onScroll, setHeaderHeight } = useOffsets(current, height.whole);
  // Kept the same while the page is, so that users of the context aren't drawn again with each new
  // height.
  const context = useMemo(
    () => ({ current, scrollToEnd: () => scroll.current?.scrollToEnd({ animated: true }) }),
    [current, scroll],
  );

  // Lets the gesture be made once and still find the current page and tabs when a finger leaves.
  const latest = useLatest({ current, tabs });
  const pan = useMemo(() => {
    const move = (way: number) => {
      if (Math.abs(way) < swipe) return;
      // A finger moving left gives a negative `way`. From page 0, -80 leads to page 1 where text
      // runs left to right; where it runs right to left the same move goes to the previous index.
      // Beyond either end there is no tab, and nothing happens.
      const next = latest.current.tabs[latest.current.current + (way < 0 === languages.isRTL() ? -1 : 1)];
      if (next) setChosen(next.key);
    };
    // The pan starts only after 20 points sideways and gives up after 10 up or down, which leaves
    // vertical moves to the scroll view.
    return (
      Gesture.Pan()
        .activeOffsetX([-20, 20])
        .failOffsetY([-10, 10])
        // oxlint-disable-next-line react/refs -- Runs when the finger leaves, never while drawing.
        .onEnd(({ translationX }) => {
          scheduleOnRN(move, translationX);
        })
    );
  }, [latest]);

  // The sticky index 1 is the bar's wrapper, so it has to remain the second child, and stays even
  // without tabs. The pages fill at least the view less the bar: with 700 and 50 that is 650, so
  // even a short page lets the header scroll fully out of sight.
  return (
    <TabsContext value={context}>
      <KeyboardAwareScrollView
        ref={scroll}
        style={styles.whole}
        stickyHeaderIndices={[1]}
        bounces={false}
        nestedScrollEnabled
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
        onLayout={({ nativeEvent: { layout } }) => setHeight(before => ({ ...before, whole: layout.height }))}
      >
        <View onLayout={({ nativeEvent: { layout } }) => setHeaderHeight(layout.height)}>
          {renderHeader()}
        </View>
        <View
          onLayout={({ nativeEvent: { layout } }) => setHeight(before => ({ ...before, bar: layout.height }))}
        >
          {tabs.length > 0 ? (
            <TabBar
              {...{ tabs, current, colors, globalStyles }}
              onSelect={index => setChosen(tabs[index]?.key)}
            />
          ) : null}
        </View>
        <GestureDetector gesture={pan} touchAction="pan-y">
          <View
            style={{
              minHeight: tabs.length > 0 ? height.whole - height.bar : 0,
              paddingBottom: correctBottomSafeArea(insets.bottom),
            }}
          >
            {tabs.map((tab, tabIndex) =>
              visited.has(tab.key) ? (
                <View key={tab.key} style={tabIndex === current ? styles.page : styles.hidden}>
                  {tab.render({ ...props, tabTitle: tab.title, tabIndex })}
                </View>
              ) : null,
            )}
          </View>
        </GestureDetector>
      </KeyboardAwareScrollView>
    </TabsContext>
  );
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  page: { flexGrow: 1 },
  hidden: { display: 'none' },
});
