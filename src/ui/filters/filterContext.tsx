import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import type { ActiveSubFilters, DirectoryDetails } from './subFilters';

type Change<T> = (next: T | ((before: T) => T)) => void;

interface Choice {
  filters: readonly string[];
  details?: DirectoryDetails;
  activeFilter: string;
  activeSubFilters: ActiveSubFilters;
  disableSubFilters: boolean;
  setActiveFilter: Change<string>;
  setActiveSubFilters: Change<ActiveSubFilters>;
  setDisableSubFilters: Change<boolean>;
  setFilterCount: Change<number | undefined>; // none while it isn't known
}

const nothing = () => undefined;

const ChoiceContext = createContext<Choice>({
  filters: [],
  details: {},
  activeFilter: '',
  activeSubFilters: {},
  disableSubFilters: false,
  setActiveFilter: nothing,
  setActiveSubFilters: nothing,
  setDisableSubFilters: nothing,
  setFilterCount: nothing,
});
/** Apart from the rest: the list reports its count, and need not be drawn anew for it. */
const CountContext = createContext<number | undefined>(0);

interface Props {
  filters: readonly string[];
  initialTab?: string;
  initialSubFilter?: ActiveSubFilters;
  activeSubFilters?: ActiveSubFilters;
  disableSubFilters?: boolean;
  filterCount?: number;
  details?: DirectoryDetails;
  children?: ReactNode;
}

/** Keeps what is chosen on one list's screen, for as long as the screen lives. */
export function FilterProvider({ filters, details, children, ...initial }: Props) {
  const [activeFilter, setActiveFilter] = useState(initial.initialTab || filters[0] || '');
  const [activeSubFilters, setActiveSubFilters] = useState(
    initial.initialSubFilter ?? initial.activeSubFilters ?? {},
  );
  const [disableSubFilters, setDisableSubFilters] = useState(initial.disableSubFilters ?? false);
  const [filterCount, setFilterCount] = useState<number | undefined>(initial.filterCount ?? 0);
  const choice = useMemo(
    () => ({
      filters,
      details,
      activeFilter,
      activeSubFilters,
      disableSubFilters,
      setActiveFilter,
      setActiveSubFilters,
      setDisableSubFilters,
      setFilterCount,
    }),
    [filters, details, activeFilter, activeSubFilters, disableSubFilters],
  );
  return (
    <ChoiceContext value={choice}>
      <CountContext value={filterCount}>{children}</CountContext>
    </ChoiceContext>
  );
}

/** The choice alone: drawn anew only when it changes. */
export const useFilterChoice = () => useContext(ChoiceContext);

export function useFilter() {
  const choice = useContext(ChoiceContext);
  const filterCount = useContext(CountContext);
  return { ...choice, filterCount };
}

/** A preferred filter that changes takes the place of the member's choice. */
export function useActiveFilter(preferred = '') {
  const { activeFilter, setActiveFilter } = useContext(ChoiceContext);
  useEffect(() => {
    if (preferred) setActiveFilter(preferred);
  }, [preferred, setActiveFilter]);
  return [activeFilter, setActiveFilter] as const;
}

export function useActiveSubFilters() {
  const { activeSubFilters, setActiveSubFilters } = useContext(ChoiceContext);
  return [activeSubFilters, setActiveSubFilters] as const;
}

/** Whether the screen has a list that can be filtered. */
export const useIsFilterable = () => useContext(ChoiceContext).setActiveSubFilters !== nothing;

/** For customers' code. */
export function useFilterCount() {
  const { setFilterCount } = useContext(ChoiceContext);
  return [useContext(CountContext) ?? 0, setFilterCount] as const;
}
