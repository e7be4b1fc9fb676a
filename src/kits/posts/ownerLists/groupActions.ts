import { ActionTypes } from '@/store/actionTypes';
import { make, type PayloadsOf } from '@/store/creators';

import { createOwnerActions } from './createOwnerActions';
import type * as creators from './groupActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const {
  requested: groupActivitiesRequested,
  loading: groupActivitiesLoading,
  success: groupActivitiesSuccess,
  fail: groupActivitiesFail,
} = createOwnerActions('groupId', {
  requested: ActionTypes.GROUP_ACTIVITIES_FETCH_REQUESTED,
  loading: ActionTypes.GROUP_ACTIVITIES_FETCH_LOADING,
  success: ActionTypes.GROUP_ACTIVITIES_FETCH_SUCCESS,
  fail: ActionTypes.GROUP_ACTIVITIES_FETCH_FAIL,
});

export const changeFilter = (filter: string) => make(ActionTypes.CHANGE_GROUP_ACTIVITIES_FILTER, { filter });

export const changeSubFilter = (subfilter: unknown) =>
  make(ActionTypes.CHANGE_GROUP_ACTIVITIES_SUBFILTER, { subfilter });
