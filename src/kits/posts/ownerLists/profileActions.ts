import type { ActivityRecord } from '@/api/records/activity';
import { ActionTypes } from '@/store/actionTypes';
import { make, type PayloadsOf } from '@/store/creators';

import { normalizeActivities } from '../normalized';
import type * as creators from './profileActions';

type Id = number | string;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const profileActivitiesRequested = (
  filter: string,
  subfilters: Readonly<Record<string, unknown>> | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  userId: Id,
) =>
  make(ActionTypes.PROFILE_ACTIVITIES_FETCH_REQUESTED, { filter, subfilters, refresh, searchTerm, userId });

export const profileActivitiesLoading = (filter: string, refresh: boolean | undefined, userId: Id) =>
  make(ActionTypes.PROFILE_ACTIVITIES_FETCH_LOADING, { filter, refresh, userId });

export const profileActivitiesSuccess = (
  records: readonly ActivityRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  userId: Id,
  searchTerm?: string,
) =>
  make(ActionTypes.PROFILE_ACTIVITIES_FETCH_SUCCESS, {
    response: normalizeActivities(records),
    filter,
    page,
    isLastPage,
    refresh,
    count,
    userId,
    searchTerm,
  });

export const profileActivitiesFail = (error: string, filter: string, userId: Id) =>
  make(ActionTypes.PROFILE_ACTIVITIES_FETCH_FAIL, { error, filter, userId });

export const changeFilter = (filter: string) =>
  make(ActionTypes.CHANGE_PROFILE_ACTIVITIES_FILTER, { filter });

export const changeSubFilter = (subfilter: unknown) =>
  make(ActionTypes.CHANGE_PROFILE_ACTIVITIES_SUBFILTER, { subfilter });
