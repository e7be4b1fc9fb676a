/*
 * Loads a member's groups page by page, 15 at a time, by filling in the shared group page epic.
 * The member's id runs through each step: it picks the nested list that decides on loading and on
 * the next page, goes into the query, and returns in the resulting actions.
 */
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';

import { createGroupPageEpic } from '../data/createGroupPageEpic';
import { profileGroupsFail, profileGroupsLoading, profileGroupsSuccess } from './profileGroupActions';

export const loadProfileGroups = createGroupPageEpic('PROFILE_GROUPS_FETCH_REQUESTED', {
  perPage: 15,
  ownerOf: ({ userId }) => userId,
  mayLoad: (action, state) => nestedListRequestFilter(() => state, 'profileGroups', action.userId, action),
  nextPage: ({ filter, userId }, state) => getNestedNextPage(state, 'profileGroups', userId)(filter),
  query: ({ userId }) => ({ search: '', user_id: userId }),
  loading: ({ filter, refresh, userId }) => profileGroupsLoading(filter, refresh, userId),
  success: profileGroupsSuccess,
  // The message comes second here but first in the creator, hence no direct reference as with
  // success.
  failure: ({ filter, userId }, message) => profileGroupsFail(message, filter, userId),
});
