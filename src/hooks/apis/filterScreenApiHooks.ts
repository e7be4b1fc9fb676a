/*
 * Holds the replaceable parts of a list's filters, a function for the active ones and the rule
 * that hides the "all" button. The two setters each replace one value.
 */
import { filter, hookApi, type Query, slot } from '../define';

/** Filters of lists. */
export const createFilterScreenApiHooks = () =>
  hookApi(
    {
      FilterComponent: slot(),
      BeforeFilterComponent: slot(),
      AfterFilterComponent: slot(),
      activeSubFilters: filter<(query: Query) => Query>(),
    },
    {
      FilterItemComponent: slot<'isSelected onPress text global style index icon colors'>(),
      shouldHideFilterAllButton: (_filterType: string): boolean => false,
    },
    api => ({
      setFilterItemComponent: (component: typeof api.FilterItemComponent) =>
        (api.FilterItemComponent = component),
      // Takes a function, not a boolean, so the answer can differ by filter type; the default
      // shows the button for every type.
      setFilterAllButtonHidden(isHidden: typeof api.shouldHideFilterAllButton) {
        api.shouldHideFilterAllButton = isHidden;
      },
    }),
  );
