/*
 * Lays out the chips for the main filter and each sub filter, with a placeholder or the button for
 * all filters in front. It stores no choice: a tap asks the shared sheet for a view, and the
 * filterView that comes back from the sheet tells which chips to highlight. Opening a sub filter
 * also notifies the caller, which can then load the options.
 */
import { StyleSheet } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import { ActiveSubFilter, ChipArrow } from './ActiveSubFilter';
import { BubbleIcon } from './BubbleIcon';
import { ChipBar } from './ChipBar';
import { useCourseLabels } from './courseLabels';
import { FadingFilterItem } from './FadingFilterItem';
import { FilterAllButton } from './FilterAllButton';
import { FilterLink } from './FilterLink';
import { chipLabel, isChipActive, mainFilterText } from './filterRules';
import { type FilterView, useFilterBottomSheet } from './FilterSheetHost';
import { Label } from './Label';
import type { ActiveSubFilters, DirectoryDetails, SubFilterDefinitions } from './subFilters';

interface Props {
  count?: number; // absent until the site has told: it has its room beforehand
  details?: DirectoryDetails;
  filter: string;
  filterType: string;
  subfilters?: SubFilterDefinitions;
  activeSubFilters: ActiveSubFilters;
  disableFilter?: boolean; // fewer than two main filters
  disableSubFilters?: boolean;
  showFilterArrow?: boolean;
  filterLoading?: boolean;
  hideFadingLoader?: boolean;
  keepSubFilterHighlightedOnSelection?: boolean;
  /**
   * Only the placeholder gets this.
   */
  navigation?: { isFocused(): boolean };
  showDirectoryCount?: boolean;
  onShowFilter?(key: string, isRefresh: boolean): void;
}

/** Chips that open the filter sheet. */
export function FilterListHeaderInner(props: Props) {
  const { filter, filterType, subfilters = {}, activeSubFilters, disableFilter, disableSubFilters } = props;
  const { colors } = useTheme();
  const labels = useCourseLabels();
  // Outside a FilterSheetHost the default context answers: showFilter does nothing and filterView
  // is undefined.
  const { showFilter, filterView } = useFilterBottomSheet();
  // What is on its way would push the chips aside, under the finger.
  const isWaiting = props.filterLoading && !props.hideFadingLoader;
  // An empty list while waiting removes the sub filter chips and, through hasFilterAll, the button
  // in front too.
  const keys = isWaiting ? [] : Object.keys(subfilters);
  const { shouldHideFilterAllButton } = getExternalCodeSetup().filterScreenApiHooks;
  // The button is for at least two groups, so it needs an enabled main filter as well as a sub
  // filter. Outside code is asked last and can still hide it for this filterType.
  const hasFilterAll = !disableFilter && keys.length > 0 && !shouldHideFilterAllButton(filterType);
  const isMainActive = filterView === 'mainFilter';
  const show = (view: FilterView) => () => showFilter(view);
  const showSubFilter = (key: string) => {
    showFilter(key);
    // The sheet is asked to open first and the caller hears of it a frame later, so that work
    // started by loading doesn't hold up the opening. The true asks for a refresh.
    requestAnimationFrame(() => props.onShowFilter?.(key, true));
  };
  // A count of 0 is handed to the bubble as it is. Only an absent count becomes a blank, which is
  // laid out but invisible.
  return (
    <ChipBar
      before={
        <>
          {isWaiting ? <FadingFilterItem navigation={props.navigation} /> : null}
          {hasFilterAll ? <FilterAllButton active={filterView === 'all'} onPress={show('all')} /> : null}
        </>
      }
    >
      {disableFilter || isWaiting ? null : (
        <FilterLink
          isActive={isMainActive}
          aria-haspopup="dialog"
          style={!props.showFilterArrow && styles.main}
          onPress={show('mainFilter')}
        >
          <Label isActive={isMainActive}>{mainFilterText(filterType, filter, labels, props.details)}</Label>
          {props.showDirectoryCount ? (
            <BubbleIcon
              text={props.count ?? ' '}
              containerStyle={[
                styles.bubble,
                isMainActive && { backgroundColor: colors.linkColor },
                props.count === undefined && styles.awaited,
              ]}
              textStyle={isMainActive && { color: colors.bodyFrontBg }}
            />
          ) : null}
          {props.showFilterArrow ? <ChipArrow isActive={isMainActive} /> : null}
        </FilterLink>
      )}
      {keys.map((key, at) => {
        // The chip's icon comes from the first option that has one, whichever is chosen: with no
        // icon on the first option and icons on the second and third, it is the second's.
        const options = subfilters[key] ?? [];
        const active = activeSubFilters[key];
        return (
          <ActiveSubFilter
            key={key}
            subFilterKey={key}
            label={chipLabel(key, options, active)}
            leftIcon={options.find(option => option.leftIcon)?.leftIcon}
            showFilter={showSubFilter}
            disableSubFilters={disableSubFilters}
            isActive={isChipActive({
              key,
              view: filterView,
              active,
              isHeld: props.keepSubFilterHighlightedOnSelection,
            })}
            isLast={at === keys.length - 1}
          />
        );
      })}
    </ChipBar>
  );
}

/**
 * Without an arrow the main chip ends in its label or bubble, so its end padding grows from the 6
 * of FilterLink to 12, the same as at its start.
 */
const styles = StyleSheet.create({
  main: { paddingEnd: 12 },
  bubble: { marginStart: 6 },
  awaited: { opacity: 0 },
});
