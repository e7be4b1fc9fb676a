import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

import { recordsOf } from '../cache/recordsOf';
import { getActivitiesParamFactory } from '../feed/listParams';
import { changingList } from '../feed/requestStates';
import { getActivitiesCache } from '../selectors';
import { BuddyPressScopes } from '../vocabulary';
import { createOwnerLists, idsOfOwner } from './createOwnerLists';
import { createPostPageEpic } from './createPostPageEpic';
import { profileActivitiesFail, profileActivitiesLoading, profileActivitiesSuccess } from './profileActions';

/** Beside this, `OwnerLists` under the name of each filter. */
export type ProfileActivitiesState = { changingList: boolean } & Readonly<Record<string, unknown>>;

declare module '@/store/state' {
  interface RootState {
    profileActivities: ProfileActivitiesState;
  }
}

/** The tabs of a member's posts, as customers' code leaves them. */
export const filters: readonly string[] =
  getExternalCodeSetup().profileScreenHooksApi.profileActivityFiltersFilter(Object.values(BuddyPressScopes));

const slice = 'profileActivities';

const reduce = combineSlices<{ changingList: boolean }>({
  ...createOwnerLists(filters, ({ userId }) => userId as Id, {
    request: 'PROFILE_ACTIVITIES_FETCH_REQUESTED',
    loading: 'PROFILE_ACTIVITIES_FETCH_LOADING',
    success: 'PROFILE_ACTIVITIES_FETCH_SUCCESS',
    failure: 'PROFILE_ACTIVITIES_FETCH_FAIL',
    blur: 'PROFILE_ACTIVITIES_BLUR',
  }),
  changingList: (state, action) =>
    !isAction(action, 'PROFILE_ACTIVITIES_BLUR') && changingList(state, action),
});

export const profileActivities = reduce as (
  state: ProfileActivitiesState | undefined,
  action: AnyAction,
) => ProfileActivitiesState;

/** Sites without these settings know no tabs: there every tab shows the member's own posts. */
function hasTabs(state: RootState): boolean {
  const settings = getPlatformSettings(state);
  return Boolean(
    settings[Settings.ENABLE_ACTIVITY_TIMELINE_FILTER_OPTIONS] || settings[Settings.ENABLE_ACTIVITY_TABS],
  );
}

export const loadProfileActivitiesToList = createPostPageEpic('PROFILE_ACTIVITIES_FETCH_REQUESTED', {
  ownerOf: ({ userId }) => userId,
  mayLoad: (action, state) => nestedListRequestFilter(() => state, slice, action.userId, action),
  nextPage: ({ filter, userId }, state) => getNestedNextPage(state, slice, userId)(filter),
  query: (action, state) => ({ context: 'edit', ...getActivitiesParamFactory(action, hasTabs(state)) }),
  loading: ({ filter, refresh, userId }) => profileActivitiesLoading(filter, refresh, userId),
  success: ({ filter, refresh, userId, searchTerm }, { records, page, isLastPage, count }) =>
    profileActivitiesSuccess(records, filter, page, isLastPage, refresh, count, userId, searchTerm),
  failure: ({ filter, userId }, message) => profileActivitiesFail(message, filter, userId),
});

export const getActivityIds = (state: RootState, filter: string, userId: Id) =>
  idsOfOwner(state.profileActivities, filter, userId);

export const getActivities = (state: RootState, filter: string, userId: Id) =>
  recordsOf(getActivityIds(state, filter, userId), getActivitiesCache(state));

export const getChangingListState = (state: RootState) => state.profileActivities.changingList;
