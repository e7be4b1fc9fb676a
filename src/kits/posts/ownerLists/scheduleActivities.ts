import { List } from 'immutable';

import { without, withPage } from '@/kits/lists/idLists';
import { isAction } from '@/store/actions';
import { combineList } from '@/store/combineList';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import { getNextPage } from '@/store/listState';
import { getOwnId } from '@/store/ownId';
import type { RootState } from '@/store/state';

import { recordsOf } from '../cache/recordsOf';
import type { FeedList } from '../feed/feedLists';
import { getActivitiesCache } from '../selectors';
import { ActivityStatus, RawActivities } from '../vocabulary';
import { createPostPageEpic } from './createPostPageEpic';
import {
  scheduleActivitiesFail,
  scheduleActivitiesLoading,
  scheduleActivitiesSuccess,
} from './scheduleActions';

/** The member's posts that wait for their time. */
export interface ScheduleActivitiesState {
  scheduled: FeedList;
}

declare module '@/store/state' {
  interface RootState {
    scheduleActivities: ScheduleActivitiesState;
  }
}

export const filters = Object.values(RawActivities);

const { scheduled } = ActivityStatus;

export const scheduleActivities = combineSlices<ScheduleActivitiesState>({
  scheduled: combineList<FeedList>({
    ids(ids = List(), action) {
      if (isAction(action, 'SCHEDULE_ACTIVITIES_BLUR')) return List();
      if (isAction(action, 'SCHEDULE_ACTIVITIES_FETCH_SUCCESS'))
        return withPage(ids, action.response.result, action.refresh);
      if (isAction(action, 'ACTIVITY_DELETE_SUCCESS'))
        return action.response.deleted === true ? without(ids, action.id) : ids;
      if (isAction(action, 'ACTIVITY_FETCH_FAILURE'))
        return action.isGone ? without(ids, action.activity.id) : ids;
      const isPublished =
        isAction(action, 'ACTIVITY_UPDATE_SUCCESS') && action.data.activity_status !== scheduled;
      return isPublished ? without(ids, action.data.id) : ids;
    },
    ...createListReducers(
      scheduled,
      ['SCHEDULE_ACTIVITIES_FETCH_REQUESTED'],
      ['SCHEDULE_ACTIVITIES_FETCH_LOADING'],
      ['SCHEDULE_ACTIVITIES_FETCH_SUCCESS'],
      ['SCHEDULE_ACTIVITIES_FETCH_FAIL'],
      // After a new post the open list loads anew: it may have its place there.
      ['SCHEDULE_ACTIVITIES_BLUR', 'ACTIVITY_NEW_SUCCESS'],
    ),
  }),
});

export const loadScheduleActivitiesToList = createPostPageEpic('SCHEDULE_ACTIVITIES_FETCH_REQUESTED', {
  nextPage: ({ filter }, state) => getNextPage(state, 'scheduleActivities')(filter),
  query: ({ filter, groupId }, state) => ({
    context: 'edit',
    user_id: getOwnId(state),
    order: 'asc',
    activity_status: filter,
    ...(groupId && { group_id: groupId }),
  }),
  loading: ({ filter, refresh }) => scheduleActivitiesLoading(filter, refresh),
  success: ({ filter, refresh }, { records, page, isLastPage, count }) =>
    scheduleActivitiesSuccess(records, filter, page, isLastPage, refresh, count),
  failure: ({ filter }, message) => scheduleActivitiesFail(message, filter),
});

export const getActivityIds = (state: RootState): List<number> => state.scheduleActivities.scheduled.ids;

export const getActivities = (state: RootState) =>
  recordsOf(getActivityIds(state), getActivitiesCache(state));
