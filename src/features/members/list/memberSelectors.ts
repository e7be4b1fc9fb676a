import { createSelector } from 'reselect';

import { getExternalCodeSetup } from '@/hooks/registry';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';
import {
  mapDefaultSubFilters,
  profileTypesToSubFilters,
  removeEmptySubFilters,
  type SubFilterDefinitions,
  subFiltersFromDetailSubFilters,
} from '@/ui/filters/subFilters';

import { filters, type MembersFilter } from './membersSlice';

/** For sites that don't say how their members can be ordered. */
export const defaultTypeFilters = mapDefaultSubFilters(
  ['active', 'alphabetical', 'newest', 'random', 'popular'],
  'members',
);

const createMembersSelector = (filter: MembersFilter) =>
  createSelector([({ members }: RootState) => members[filter].ids, getUsersMap], entitiesFromCache);
const selectors = Object.fromEntries(filters.map(filter => [filter, createMembersSelector(filter)]));

const noMembers: ReturnType<ReturnType<typeof createMembersSelector>> = [];
/** The records of a list that are known, in its order. */
export const getMembers = (state: RootState, filter: string) => selectors[filter]?.(state) ?? noMembers;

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
