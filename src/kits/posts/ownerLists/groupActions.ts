import type { ActivityRecord } from '@/api/records/activity';
import { ActionTypes } from '@/store/actionTypes';
import { make, type PayloadsOf } from '@/store/creators';

import { normalizeActivities } from '../normalized';
import type * as creators from './groupActions';

type Id = number | string;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const groupActivitiesRequested = (
  filter: string,
  subfilters: Readonly<Record<string, unknown>> | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  groupId: Id,
) => make(ActionTypes.GROUP_ACTIVITIES_FETCH_REQUESTED, { filter, subfilters, refresh, searchTerm, groupId });

export const groupActivitiesLoading = (filter: string, refresh: boolean | undefined, groupId: Id) =>
  make(ActionTypes.GROUP_ACTIVITIES_FETCH_LOADING, { filter, refresh, groupId });

export const groupActivitiesSuccess = (
  records: readonly ActivityRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  groupId: Id,
  searchTerm?: string,
  pinnedPost?: ActivityRecord,
) =>
  make(ActionTypes.GROUP_ACTIVITIES_FETCH_SUCCESS, {
    response: normalizeActivities(records),
    filter,
    page,
    isLastPage,
    refresh,
    count,
    groupId,
    searchTerm,
    pinnedPost,
  });

export const groupActivitiesFail = (error: string, filter: string, groupId: Id) =>
  make(ActionTypes.GROUP_ACTIVITIES_FETCH_FAIL, { error, filter, groupId });

export const changeFilter = (filter: string) => make(ActionTypes.CHANGE_GROUP_ACTIVITIES_FILTER, { filter });

export const changeSubFilter = (subfilter: unknown) =>
  make(ActionTypes.CHANGE_GROUP_ACTIVITIES_SUBFILTER, { subfilter });
