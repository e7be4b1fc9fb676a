/*
 * Draws the block above a list's rows: the search row, the filter bar and the components that a
 * screen or the external setup puts around them. It keeps no state of its own: search text,
 * advanced values and height come in as props, and changes go back through the setters it was
 * given. The theme, config and list props are gathered into one object that the added components
 * receive. Two parts are held back from needless drawing: the filter bar by its own comparison,
 * the search row by the identity of the function that renders the advanced search.
 */
import { memo, type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';

import { isColorDark } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Animated, type AnimatedStyle, type SharedValue } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { AfterFirstFrame } from '../AfterFirstFrame';
import { listParts } from './listParts';
import type { ListPureProps } from './listPureProps';
import { ListSearch } from './ListSearch';

/**
 * `render` is left out of the comparison below, so a new function alone draws nothing. Whatever it
 * reads from outside has to show up as a change in one of the other four fields, and `extra` is
 * the place for anything that is not a filter or a flag.
 */
interface FilterBarProps {
  render?(): ReactNode;
  disableSubFilters?: boolean;
  filterLoading?: boolean;
  extra?: unknown;
  filters?: readonly unknown[];
}

/** Keeps still while the list around it draws; it hears of choices by itself. */
const FilterBar = memo(
  ({ render }: FilterBarProps) => render?.() ?? null,
  (before, now) =>
    before.disableSubFilters === now.disableSubFilters &&
    before.filterLoading === now.filterLoading &&
    before.extra === now.extra &&
    before.filters === now.filters,
);

/**
 * The two halves part ways in the list: the params go into its requests, the values come back to
 * the advanced search component as what has been chosen.
 */
export interface AdvancedSearchState {
  advancedSearchParams?: object;
  advancedSearchValues: object;
}

interface Props<T> {
  list: ListPureProps<T>;
  height: number;
  hasFilterBar: boolean;
  searchTerm: string;
  setSearchTerm(text: string): void;
  search: { transitionVal: SharedValue<number>; searchToggled: boolean; setSearchToggled(): void };
  advancedSearchValues: object;
  /**
   * Takes both halves at once, so a caller has to hand over the values together with the params.
   */
  setAdvancedSearchParams(state: AdvancedSearchState): void;
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
}

/** What stands above the rows: search, filters, and what the screen adds. */
export function ListHeaderBlock<T>(props: Props<T>) {
  const { list, height, hasFilterBar, searchTerm, setAdvancedSearchParams, advancedSearchValues } = props;
  const { details, advancedSearchState, Before, After, headerProps } = list;
  const { global, colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const { indexScreenApiHooks, filterScreenApiHooks, searchScreenApiHooks } = getExternalCodeSetup();
  // A dark header ground asks for light text and fields, hence the turn from dark to light between
  // the two names.
  const isLight = useMemo(() => isColorDark(colors.headerBg), [colors.headerBg]);
  // The order matters: the list's own props may replace `global` and `colors`, but never `t` and
  // `config`, which come after them.
  const given = { global, colors, ...list, t, config }; // also for a customer's components
  // `advancedSearchState` is spread last, so its entries win over those of the same name before
  // it.
  const renderAdvancedSearch = useMemo(
    () => () => (
      <HookComponent
        Custom={searchScreenApiHooks.AdvancedSearchComponent}
        Default={listParts.AdvancedSearch}
        {...{ t, config, global, colors, details, searchTerm, advancedSearchValues }}
        {...{ setAdvancedSearchParams, lightStyle: isLight, ...advancedSearchState }}
      />
    ),
    // oxlint-disable-next-line react/exhaustive-deps -- The search row draws anew when this function changes.
    [details, searchTerm, advancedSearchValues, advancedSearchState, colors],
  );
  const bar = (
    <FilterBar
      render={list.renderFilter}
      disableSubFilters={list.disableSubFilters}
      filterLoading={list.filterLoading}
      extra={list.renderFilterExtraDependency}
      filters={list.filters}
    />
  );
  // The last component stands outside the animated view, so neither the fixed height nor the
  // block's moving style applies to it.
  return (
    <>
      <Animated.View style={[styles.block, { height, backgroundColor: colors.headerBg }, props.style]}>
        <AfterFirstFrame>
          {Before ? <Before {...given} /> : null}
          <View
            style={[
              !headerProps?.noFilterHeader && global.iosFilterHeader,
              height !== 0 && global.bottomBorder,
              styles.search,
            ]}
          >
            <ListSearch
              {...props.search}
              searchTerm={searchTerm}
              setSearchTerm={props.setSearchTerm}
              t={t}
              global={global}
              colors={colors}
              showSearch={list.showSearch}
              showAdvancedSearch={list.showAdvancedSearch}
              renderAdvancedSearch={renderAdvancedSearch}
              searchOpenedCallback={list.searchOpenedCallback}
              searchClosedCallback={list.searchClosedCallback}
              lightStyle={isLight}
              headerDefaultHeight={indexScreenApiHooks.listSearchHeaderHeight ?? 0}
            />
          </View>
          <HookComponent Custom={filterScreenApiHooks.BeforeFilterComponent} {...given} />
          {After ? <After {...given} /> : null}
          {hasFilterBar ? (
            <View style={[{ backgroundColor: colors.bodyFrontBg }, list.filterStyles]}>
              <HookComponent Custom={filterScreenApiHooks.FilterComponent} own={bar} {...given} />
            </View>
          ) : null}
          <HookComponent Custom={filterScreenApiHooks.AfterFilterComponent} {...given} />
        </AfterFirstFrame>
      </Animated.View>
      <HookComponent Custom={indexScreenApiHooks.AfterHeaderComponent} {...given} />
    </>
  );
}

/**
 * With `flex-end` the content rests on the block's lower edge; when the height is less than the
 * content needs, it is the upper part that runs over.
 */
const styles = StyleSheet.create({
  block: { width: '100%', justifyContent: 'flex-end' },
  search: { paddingHorizontal: GUTTER },
});
