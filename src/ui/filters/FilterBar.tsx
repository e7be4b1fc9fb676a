/*
 * Chooses the form of the bar above a list and draws it from two sources: the settings in
 * FilterBarContext and the current choices from useFilter. barKind decides between a row of main
 * filters, a row with the options of one sub filter, and chips that open the filter sheet. A tap
 * in either row writes the choice back at once, while a chip only opens a view and may have its
 * options loaded.
 */
import { useNavigation } from '@react-navigation/native';
import { createContext, useContext } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { useCourseLabels } from './courseLabels';
import { useFilter } from './filterContext';
import { FilterListHeaderInner } from './FilterListHeaderInner';
import { FilterRow } from './FilterRow';
import { barKind, getFilterLabel, hasSubFilters, isMainFilterDisabled, subFilterText } from './filterRules';
import type { OptionListState } from './SubFilterList';
import {
  type DirectoryDetails,
  labelOf,
  type SubFilterDefinitions,
  type SubFilterOption,
} from './subFilters';

export interface FilterBarProps {
  filters: readonly string[];
  filterType?: string; // names the texts of the main filters
  details?: DirectoryDetails;
  subfilters?: SubFilterDefinitions;
  filterLabels?: Readonly<Record<string, string>>; // go before all other labels
  filterLoading?: boolean;
  hideFadingLoader?: boolean;
  showDirectoryCount?: boolean; // else the site decides
  disableInlineFilter?: boolean;
  showFilterArrow?: boolean;
  keepSubFilterHighlightedOnSelection?: boolean;
  loadMoreMap?: Readonly<Record<string, ((isRefresh: boolean) => void) | undefined>>;
  filterListPropsMap?: Readonly<Record<string, OptionListState | undefined>>; // choices that the sheet loads page by page
  filterRowStyle?: StyleProp<ViewStyle>;
}

const isSame = (one: unknown, other: unknown) => one === other;
/**
 * Options are compared by value, because definitions that are made anew hold other objects than
 * the one chosen before. The first test covers the time when nothing is chosen: reading value
 * would throw then.
 */
const hasSameValue = (active: SubFilterOption | undefined, option: SubFilterOption) =>
  active !== undefined && active.value === option.value;

/** The bar stands within the list's own header, which need not be drawn anew for it. */
export const FilterBarContext = createContext<FilterBarProps>({ filters: [] });

/** Above a list: what of it is shown, to change at a tap. */
export function FilterBar() {
  const props = useContext(FilterBarContext);
  const { filters, filterType = '', details, subfilters = {} } = props;
  const navigation = useNavigation();
  const labels = useCourseLabels();
  const { activeFilter, setActiveFilter, activeSubFilters, setActiveSubFilters, filterCount } = useFilter();
  const siteShowsCounts = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.FX_ENABLE_CONTENT_COUNTS]),
  );
  // An explicit false from the screen wins over the site's setting, which only fills in for null
  // or undefined.
  const showDirectoryCount = props.showDirectoryCount ?? siteShowsCounts;
  const isMainDisabled = isMainFilterDisabled(filters, details);
  const keys = Object.keys(subfilters);
  const kind = barKind({
    isMainDisabled,
    subFilterCount: keys.length,
    disableInlineFilter: props.disableInlineFilter,
  });
  const rowProps = {
    style: [styles.row, props.filterRowStyle],
    scrollViewProps: { contentContainerStyle: styles.content },
  };

  // A main row that still waits falls through to the chips at the end, which draw the placeholder
  // for it. With hideFadingLoader the row is drawn even while loading.
  const isWaiting = props.filterLoading && !props.hideFadingLoader;
  if (kind === 'mainRow' && !isWaiting)
    return (
      <FilterRow<string, string>
        {...rowProps}
        filters={filters}
        selectedFilter={activeFilter}
        getIsActive={isSame}
        getTitle={value =>
          getFilterLabel(value, { filterType, labels, details, filterLabels: props.filterLabels })
        }
        details={details}
        showDirectoryCount={showDirectoryCount}
        onFilterPress={value => setActiveFilter(value)}
      />
    );
  const [only = ''] = keys;
  // Only the first key is used here. The setter gets a function so that the option is merged into
  // the choices as they are at that moment, and those under other keys survive. A tap on the
  // chosen option stores it again and doesn't clear it.
  if (kind === 'optionRow')
    return (
      <FilterRow
        {...rowProps}
        filters={subfilters[only] ?? []}
        selectedFilter={activeSubFilters[only]}
        getIsActive={hasSameValue}
        getTitle={option => labelOf(option) || subFilterText(only)} // a list's default order has no words of its own
        onFilterPress={option => setActiveSubFilters(before => ({ ...before, [only]: option }))}
      />
    );
  return (
    <FilterListHeaderInner
      count={filterCount}
      details={details}
      filter={activeFilter}
      filterType={filterType}
      subfilters={subfilters}
      activeSubFilters={activeSubFilters}
      disableFilter={isMainDisabled}
      disableSubFilters={!hasSubFilters(subfilters)}
      showFilterArrow={props.showFilterArrow}
      filterLoading={props.filterLoading}
      hideFadingLoader={props.hideFadingLoader}
      keepSubFilterHighlightedOnSelection={props.keepSubFilterHighlightedOnSelection}
      navigation={navigation}
      showDirectoryCount={showDirectoryCount}
      onShowFilter={(key, isRefresh) => {
        // An entry in filterListPropsMap means that the sheet loads these options itself, so
        // loading them here too would do the work twice. A key without a loader is passed over.
        if (!props.filterListPropsMap?.[key]) props.loadMoreMap?.[key]?.(isRefresh);
      }}
    />
  );
}

/**
 * The gutter at the start is a margin of the row, so scrolled chips are cut off there and not at
 * the screen's edge. paddingStart has to be 0, or the horizontal padding of FilterRow would add a
 * second gutter.
 */
const styles = StyleSheet.create({
  row: { marginStart: GUTTER },
  content: { paddingStart: 0, paddingEnd: GUTTER },
});
