/*
 * Draws a search field under a title that shrinks away as the search opens. One shared value,
 * `transitionVal`, drives the title; an optional `scrollY` makes the field itself appear only
 * while the list is pulled down. The field goes through the external setup, which can replace it
 * or add components before and after it, and all three get the same props. Focus and blur are
 * reported upward through a single toggle.
 */
import { type ReactElement, type ReactNode, useMemo } from 'react';
import { StyleSheet } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import {
  Animated,
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from '@/platform/animation';

import { Search, SEARCH_HEIGHT } from './Search';

interface Props {
  searchTerm: string;
  setSearchTerm(text: string): void;
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
  showSearch?: boolean;
  setSearchToggled(): void;
  transitionVal: SharedValue<number>;
  searchToggled?: boolean;
  searchOpenedCallback?(): void;
  searchClosedCallback?(): void;
  Title?: ReactElement | null;
  showAdvancedSearch?: boolean;
  renderAdvancedSearch?(): ReactNode;
  headerDefaultHeight?: number; // of the title's area
  scrollY?: SharedValue<number>; // the field shows only while this list is pulled down
  lightStyle?: boolean;
}

const gap = 13; // points below the field
/**
 * Scroll offsets: at -30 the field has its full height, at 0 it is gone.
 */
const pulled = [-30, 0];

/** The search row of a list: a title that makes way while the search is open, and the field. */
export function ListSearch(props: Props) {
  const { searchTerm, searchToggled, transitionVal, scrollY, showAdvancedSearch = false } = props;
  const { headerDefaultHeight = 49, renderAdvancedSearch = () => null } = props;
  // The title fades twice as fast as it shrinks. With the default height of 49, a transition of
  // 0.25 gives an opacity of 0.5 and a height of 36.75; from 0.5 on it is invisible while the rest
  // of its height closes.
  const titleStyle = useAnimatedStyle(() => ({
    opacity: interpolate(transitionVal.value, [0, 0.5], [1, 0], Extrapolation.CLAMP),
    height: interpolate(transitionVal.value, [0, 1], [headerDefaultHeight, 0], Extrapolation.CLAMP),
  }));
  // Pulled to -15, the field is 18 of its 36 points high and the margin below it 6.5 of 13.
  // Without `scrollY` both stay at their full size.
  const height = useDerivedValue(() =>
    scrollY ? interpolate(scrollY.value, pulled, [SEARCH_HEIGHT, 0], Extrapolation.CLAMP) : SEARCH_HEIGHT,
  );
  const rowStyle = useAnimatedStyle(() => ({
    marginBottom: scrollY ? interpolate(scrollY.value, pulled, [gap, 0], Extrapolation.CLAMP) : gap,
  }));
  const hooks = getExternalCodeSetup().searchScreenApiHooks;
  // The pull still moves a memoized field, since height and margin are animated values that need
  // no new draw.
  const field = useMemo(() => {
    const { global, colors, t, lightStyle, setSearchToggled } = props;
    const given = {
      searchTerm,
      setSearchTerm: props.setSearchTerm,
      searchToggled,
      inputProps: {
        searchOpenedCallback: props.searchOpenedCallback,
        searchClosedCallback: props.searchClosedCallback,
        // Focus and blur make the same call without an argument, so the owner can't tell them
        // apart. `Search` therefore forwards a focus only when it wasn't focused and a blur only
        // when it was, which keeps the calls in pairs; a replacement has to do likewise.
        onFocus: () => setSearchToggled(),
        onBlur: () => setSearchToggled(),
        placeholder: t('common:searchPlaceholder'),
      },
      global,
      colors,
      t,
      containerStyle: rowStyle,
      renderAdvancedSearch: showAdvancedSearch ? renderAdvancedSearch : undefined,
      animatedHeight: scrollY ? height : undefined,
      cancelSearchTextStyle: { color: colors.headerIconColor },
      lightStyle,
      SearchComponent: Search,
    };
    return (
      <>
        <HookComponent Custom={hooks.BeforeSearchInputComponent} {...given} />
        <HookComponent Custom={hooks.SearchInputComponent} Default={Search} {...given} />
        <HookComponent Custom={hooks.AfterSearchInputComponent} {...given} />
      </>
    );
    // oxlint-disable-next-line react/exhaustive-deps -- Typing must not wait for the list that is drawn around it.
  }, [searchToggled, searchTerm, renderAdvancedSearch, showAdvancedSearch]);
  // Stands after the hooks, as React needs the same ones on each draw even when the search is
  // switched off.
  if (!props.showSearch) return props.Title ?? null;
  return (
    <>
      <Animated.View style={[styles.title, titleStyle]}>{props.Title}</Animated.View>
      {field}
    </>
  );
}

/**
 * Cuts the title's content off while its height goes to 0.
 */
const styles = StyleSheet.create({ title: { overflow: 'hidden' } });
