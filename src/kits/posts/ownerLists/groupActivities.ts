import type { Id } from '@/common/records';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { getPinnedPostFromActivities, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';
import type { RootState } from '@/store/state';

import { recordsOf } from '../cache/recordsOf';
import { getActivitiesParamFactory } from '../feed/listParams';
import { changingList } from '../feed/requestStates';
import { getActivitiesCache } from '../selectors';
import { filters } from '../vocabulary';
import { createOwnerLists, idsOfOwner } from './createOwnerLists';
import { createPostPageEpic } from './createPostPageEpic';
import { groupActivitiesFail, groupActivitiesLoading, groupActivitiesSuccess } from './groupActions';

/** Beside this, `OwnerLists` under the name of each filter of the feed; groups use "groups". */
export type GroupActivitiesState = { changingList: boolean } & Readonly<Record<string, unknown>>;

declare module '@/store/state' {
  interface RootState {
    groupActivities: GroupActivitiesState;
  }
}

const slice = 'groupActivities';

const reduce = combineSlices<{ changingList: boolean }>({
  ...createOwnerLists(filters, ({ groupId }) => groupId as Id, {
    request: 'GROUP_ACTIVITIES_FETCH_REQUESTED',
    loading: 'GROUP_ACTIVITIES_FETCH_LOADING',
    success: 'GROUP_ACTIVITIES_FETCH_SUCCESS',
    failure: 'GROUP_ACTIVITIES_FETCH_FAIL',
    blur: 'GROUP_ACTIVITIES_BLUR',
  }),
  changingList,
});

export const groupActivities = reduce as (
  state: GroupActivitiesState | undefined,
  action: AnyAction,
) => GroupActivitiesState;

export const loadGroupActivitiesToList = createPostPageEpic('GROUP_ACTIVITIES_FETCH_REQUESTED', {
  ownerOf: ({ groupId }) => groupId,
  mayLoad: (action, state) => nestedListRequestFilter(() => state, slice, action.groupId, action),
  nextPage: ({ filter, groupId }, state) => getNestedNextPage(state, slice, groupId)(filter),
  query: action => getActivitiesParamFactory(action, false, false, 'edit'),
  loading: ({ filter, refresh, groupId }) => groupActivitiesLoading(filter, refresh, groupId),
  success: ({ filter, refresh, groupId, searchTerm }, { records, page, isLastPage, count }) =>
    groupActivitiesSuccess(
      records,
      filter,
      page,
      isLastPage,
      refresh,
      count,
      groupId,
      searchTerm,
      getPinnedPostFromActivities(records),
    ),
  failure: ({ filter, groupId }, message) => groupActivitiesFail(message, filter, groupId),
});

export const getActivityIds = (state: RootState, filter: string, groupId: Id) =>
  idsOfOwner(state.groupActivities, filter, groupId);

export const getActivities = (state: RootState, filter: string, groupId: Id) =>
  recordsOf(getActivityIds(state, filter, groupId), getActivitiesCache(state));

export const getChangingListState = (state: RootState) => state.groupActivities.changingList;
