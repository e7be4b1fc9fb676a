import { createSelector } from 'reselect';

import { getExternalCodeSetup } from '@/hooks/registry';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';
import {
  groupTypesToSubFilters,
  mapDefaultSubFilters,
  removeEmptySubFilters,
  type SubFilterDefinitions,
  subFiltersFromDetailSubFilters,
} from '@/ui/filters/subFilters';

/** For sites that don't say how their groups can be ordered. */
export const defaultTypeFilters = mapDefaultSubFilters(
  ['active', 'popular', 'newest', 'alphabetical'],
  'groups',
);

export const getDetails = ({ socialGroups }: RootState) => socialGroups.details;
export const getGroupTypes = ({ socialGroups }: RootState) => socialGroups.types.data;

export const hasGroupTypes = (state: RootState) =>
  Boolean(getPlatformSettings(state)[Settings.ENABLE_GROUP_TYPE_CREATION]);

/** What the directory can be narrowed or ordered by; each choice under the name of its request parameter. */
export const getGroupsSubFilters = createSelector(
  [getDetails, getGroupTypes, hasGroupTypes],
  (details, types, hasTypes) => {
    const choices = removeEmptySubFilters({
      type: details.subfilters ? subFiltersFromDetailSubFilters(details) : defaultTypeFilters,
      group_type: hasTypes ? groupTypesToSubFilters(types) : [],
    });
    return getExternalCodeSetup().groupsListHooksApi.subFilterProps(choices) as SubFilterDefinitions;
  },
);
