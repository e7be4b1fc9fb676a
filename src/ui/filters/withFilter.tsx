/*
 * Returns a component that sets a FilterProvider around the given screen. The provider takes its
 * tabs, details and opening choices from the same props, which reach the screen unchanged.
 */
import { type ComponentType, useState } from 'react';

import { FilterProvider } from './filterContext';
import {
  type ActiveSubFilters,
  type DirectoryDetails,
  getInitialActiveSubFilters,
  type SubFilterDefinitions,
} from './subFilters';

interface Needed {
  filters: readonly string[];
  details?: DirectoryDetails;
  subfilters?: SubFilterDefinitions;
  initialTab?: string;
  initialSubFilter?: ActiveSubFilters;
}

/** Gives a screen its own memory of what is chosen in its filters. */
export function withFilter<P extends Needed>(Component: ComponentType<P>): ComponentType<P> {
  return function WithFilter(props: P) {
    const { filters, details, subfilters, initialTab, initialSubFilter } = props;
    // Worked out on the first render alone: later changes to either prop don't alter it. An
    // initialSubFilter wins even when it is an empty object, as only null and undefined fall
    // through to the definitions.
    const [activeSubFilters] = useState(() => initialSubFilter ?? getInitialActiveSubFilters(subfilters));
    return (
      <FilterProvider
        filters={filters}
        details={details}
        initialTab={initialTab}
        activeSubFilters={activeSubFilters}
      >
        <Component {...props} />
      </FilterProvider>
    );
  };
}
