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
  requested: 'PROFILE_ACTIVITIES_FETCH_REQUESTED',
  loading: 'PROFILE_ACTIVITIES_FETCH_LOADING',
  success: 'PROFILE_ACTIVITIES_FETCH_SUCCESS',
  fail: 'PROFILE_ACTIVITIES_FETCH_FAIL',
});

export const changeFilter = (filter: string) => make('CHANGE_PROFILE_ACTIVITIES_FILTER', { filter });

export const changeSubFilter = (subfilter: unknown) =>
  make('CHANGE_PROFILE_ACTIVITIES_SUBFILTER', { subfilter });
