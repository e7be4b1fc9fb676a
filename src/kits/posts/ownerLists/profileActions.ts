import { ActionTypes } from '@/store/actionTypes';
import { make, type PayloadsOf } from '@/store/creators';

import { createOwnerActions } from './createOwnerActions';
import type * as creators from './profileActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const {
  requested: profileActivitiesRequested,
  loading: profileActivitiesLoading,
  success: profileActivitiesSuccess,
  fail: profileActivitiesFail,
} = createOwnerActions('userId', {
  requested: ActionTypes.PROFILE_ACTIVITIES_FETCH_REQUESTED,
  loading: ActionTypes.PROFILE_ACTIVITIES_FETCH_LOADING,
  success: ActionTypes.PROFILE_ACTIVITIES_FETCH_SUCCESS,
  fail: ActionTypes.PROFILE_ACTIVITIES_FETCH_FAIL,
});

export const changeFilter = (filter: string) =>
  make(ActionTypes.CHANGE_PROFILE_ACTIVITIES_FILTER, { filter });

export const changeSubFilter = (subfilter: unknown) =>
  make(ActionTypes.CHANGE_PROFILE_ACTIVITIES_SUBFILTER, { subfilter });
