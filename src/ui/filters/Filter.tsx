import {
  type ComponentType,
  type JSXElementConstructor,
  type ReactNode,
  useEffect,
  useRef,
  useState,
} from 'react';

import { useCourseLabels } from './courseLabels';
import { FilterBar, FilterBarContext, type FilterBarProps } from './FilterBar';
import { useActiveFilter, useFilterChoice } from './filterContext';
import { FilterSheetValues } from './FilterSheetValues';
import type { FilterConfig } from './getFilterUtils';
import { type ActiveSubFilters, type SubFilterDefinitions, updateActiveSubFilters } from './subFilters';
import { withFilter } from './withFilter';

/** What the list below the bar gets besides everything that the filter was given. */
export interface FilteredListProps {
  filter: string;
  subFilters: SubFilterDefinitions;
  activeSubFilters: ActiveSubFilters;
  filterLoading: boolean;
  setFilterCount(count: number | undefined): void;
  renderFilter(): ReactNode;
}

type SheetSettings = Pick<
  FilterConfig,
  | 'detailsRequest'
  | 'isProfileList'
  | 'filterListPropsMap'
  | 'screenTitle'
  | 'hideFilterModalOnSelectionChange'
  | 'disableCardModalBG'
  | 'bottomSheetCallbackEnabled'
  | 'dismissKeyboardOnFilterModalOpen'
  | 'getFilterHeaderLabel'
>;

interface OwnProps extends FilterBarProps, SheetSettings {
  initialTab?: string; // chosen first, and again whenever it changes
  initialSubFilter?: ActiveSubFilters;
  defaultRenderer?: JSXElementConstructor<never>; // the list; it gets more than can be said here
  rendererMap?: Readonly<Record<string, JSXElementConstructor<never> | undefined>>;
}

export type FilterProps = OwnProps & Readonly<Record<string, unknown>>;

const noSubFilters: SubFilterDefinitions = {};
const renderFilter = () => <FilterBar />;

/** The same object as long as its text is: selectors make equal ones anew, and each would load the list again. */
function useSameWhileEqual<T>(value: T): T {
  const [kept, keep] = useState(value);
  if (kept === value || JSON.stringify(kept) === JSON.stringify(value)) return kept;
  keep(value);
  return value;
}

function FilteredList(props: FilterProps) {
  const { initialTab, filterLoading = false } = props;
  const filters = useSameWhileEqual(props.filters);
  const subFilters = useSameWhileEqual(props.subfilters ?? noSubFilters);
  const { setActiveFilter, setActiveSubFilters, setFilterCount, ...choice } = useFilterChoice();
  const activeSubFilters = useSameWhileEqual(choice.activeSubFilters);
  const [activeFilter] = useActiveFilter(initialTab || filters[0]);
  const labels = useCourseLabels();

  // A tab that is asked for again goes before the first one, which may be what it was all the time.
  useEffect(() => {
    if (initialTab) setActiveFilter(initialTab);
  }, [initialTab, setActiveFilter]);

  const known = useRef(subFilters);
  useEffect(() => {
    if (known.current === subFilters) return;
    known.current = subFilters;
    setActiveSubFilters(before => updateActiveSubFilters(before, subFilters));
  }, [subFilters, setActiveSubFilters]);

  const List = (props.rendererMap?.[activeFilter] ?? props.defaultRenderer) as
    | ComponentType<FilterProps & FilteredListProps>
    | undefined;
  return (
    <>
      <FilterSheetValues
        {...props}
        filters={filters}
        subfilters={subFilters}
        activeFilter={activeFilter}
        activeSubFilters={activeSubFilters}
        setActiveFilter={setActiveFilter}
        setActiveSubFilters={setActiveSubFilters}
        labels={labels}
      />
      {List ? (
        <FilterBarContext value={{ ...props, filters, subfilters: subFilters }}>
          <List
            {...props}
            filter={activeFilter}
            subFilters={subFilters}
            activeSubFilters={activeSubFilters}
            filterLoading={filterLoading}
            setFilterCount={setFilterCount}
            renderFilter={renderFilter}
          />
        </FilterBarContext>
      ) : null}
    </>
  );
}

/** A list under the bar that filters it. */
export const Filter = withFilter(FilteredList);
