import { hookApi, slot } from '../define';

/** Search in lists. */
export const createSearchScreenApiHooks = () =>
  hookApi({
    SearchInputComponent: slot(),
    BeforeSearchInputComponent: slot(),
    AfterSearchInputComponent: slot(),
    AdvancedSearchComponent: slot<'t config global colors details searchTerm advancedSearchValues'>(),
  });
