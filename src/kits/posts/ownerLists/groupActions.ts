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
  requested: 'GROUP_ACTIVITIES_FETCH_REQUESTED',
  loading: 'GROUP_ACTIVITIES_FETCH_LOADING',
  success: 'GROUP_ACTIVITIES_FETCH_SUCCESS',
  fail: 'GROUP_ACTIVITIES_FETCH_FAIL',
});

export const changeFilter = (filter: string) => make('CHANGE_GROUP_ACTIVITIES_FILTER', { filter });

export const changeSubFilter = (subfilter: unknown) =>
  make('CHANGE_GROUP_ACTIVITIES_SUBFILTER', { subfilter });
