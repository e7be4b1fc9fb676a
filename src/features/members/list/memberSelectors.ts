import { createSelector } from 'reselect';

import { getExternalCodeSetup } from '@/hooks/registry';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';
import {
  mapDefaultSubFilters,
  profileTypesToSubFilters,
  removeEmptySubFilters,
  type SubFilterDefinitions,
  subFiltersFromDetailSubFilters,
} from '@/ui/filters/subFilters';

/** For sites that don't say how their members can be ordered. */
export const defaultTypeFilters = mapDefaultSubFilters(
  ['active', 'alphabetical', 'newest', 'random', 'popular'],
  'members',
);

export const getDetails = ({ members }: RootState) => members.details;

/** What the directory can be narrowed or ordered by; each group under the name of its request parameter. */
export const getMemberSubFilters = createSelector(
  [
    getDetails,
    ({ members }: RootState) => members.profileTypes.data,
    (state: RootState) => Boolean(getPlatformSettings(state)[Settings.ENABLE_MEMBER_TYPE]),
  ],
  (details, types, hasTypes) => {
    const offered = subFiltersFromDetailSubFilters(details);
    const groups = removeEmptySubFilters({
      type: offered.length > 0 ? offered : defaultTypeFilters,
      member_type: hasTypes ? profileTypesToSubFilters(types ?? []) : [],
    });
    return getExternalCodeSetup().membersListHooksApi.subFiltersFilter(groups) as SubFilterDefinitions;
  },
);
