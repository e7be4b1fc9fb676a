import type { Id } from '@/common/records';
import type { ActivityRecord } from '@/records/activity';
import { make, type PayloadsOf } from '@/store/creators';

import { normalizeActivities } from '../normalized';
import type * as creators from './scheduleActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Without a group, all that the member has scheduled. */
export const scheduleActivitiesRequested = (filter: string, refresh = false, groupId?: Id) =>
  make('SCHEDULE_ACTIVITIES_FETCH_REQUESTED', { filter, refresh, groupId });

export const scheduleActivitiesLoading = (filter: string, refresh: boolean) =>
  make('SCHEDULE_ACTIVITIES_FETCH_LOADING', { filter, refresh });

export const scheduleActivitiesSuccess = (
  records: readonly ActivityRecord[],
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean,
  count: number,
) =>
  make('SCHEDULE_ACTIVITIES_FETCH_SUCCESS', {
    response: normalizeActivities(records),
    filter,
    page,
    isLastPage,
    refresh,
    count,
  });

export const scheduleActivitiesFail = (error: string, filter: string) =>
  make('SCHEDULE_ACTIVITIES_FETCH_FAIL', { error, filter });

export const scheduleActivitiesBlur = () => make('SCHEDULE_ACTIVITIES_BLUR', {});
