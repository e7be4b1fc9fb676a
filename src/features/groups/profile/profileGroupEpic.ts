import { takeUntil } from 'rxjs';

import { createRequestObservableCancel, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedLastLoadedPage } from '@/store/listState';

import { createGroupPageEpic } from '../data/createGroupPageEpic';
import { profileGroupsFail, profileGroupsLoading, profileGroupsSuccess } from './profileGroupActions';

export const loadProfileGroups = createGroupPageEpic('PROFILE_GROUPS_FETCH_REQUESTED', {
  perPage: 15,
  mayLoad: (action, state) => nestedListRequestFilter(() => state, 'profileGroups', action.userId, action),
  lastLoadedPage: ({ filter, userId }, state) =>
    getNestedLastLoadedPage(state, 'profileGroups', userId)(filter),
  query: ({ userId }) => ({ search: '', user_id: userId }),
  loading: ({ filter, refresh, userId }) => profileGroupsLoading(filter, refresh, userId),
  success: profileGroupsSuccess,
  failure: ({ filter, userId }, message) => profileGroupsFail(message, filter, userId),
  until: (output, actions) =>
    output.pipe(takeUntil(createRequestObservableCancel(actions, 'PROFILE_GROUPS_FETCH_REQUESTED'))),
});
