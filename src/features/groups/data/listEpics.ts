/*
 * Loads the directory of groups and the groups within a group, page by page. Both epics come from
 * createGroupPageEpic and differ in where their list lives: the first finds it by filter, the
 * second by filter and parent. State decides whether a request may go out and which page is next.
 */
import {
  groupsFail,
  groupsLoading,
  groupsSuccess,
  subgroupsFailure,
  subgroupsLoading,
  subgroupsSuccess,
} from '@/kits/groups/groupActions';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage, getNextPage } from '@/store/listState';

import { createGroupPageEpic } from './createGroupPageEpic';

const perPage = 7;

export const loadSocialGroups = createGroupPageEpic('GROUPS_FETCH_REQUESTED', {
  perPage,
  // The helper expects a getter, hence the wrapping of a state that is already at hand.
  mayLoad: (action, state) => listRequestFilter(() => state, 'socialGroups', action),
  nextPage: ({ filter }, state) => getNextPage(state, 'socialGroups')(filter),
  query: ({ filter, searchTerm }) => ({ scope: filter, search: searchTerm }),
  loading: ({ filter, refresh }) => groupsLoading(filter, refresh),
  success: groupsSuccess,
  failure: ({ filter }, message) => groupsFail(message, filter),
});

export const loadSubGroups = createGroupPageEpic('SUBGROUP_REQUEST', {
  perPage,
  // Names the list's owner; the check, the page number and the resulting actions have to use this
  // same parent.
  ownerOf: ({ parent }) => parent,
  mayLoad: (action, state) => nestedListRequestFilter(() => state, 'subgroups', action.parent, action),
  nextPage: ({ filter, parent }, state) => getNestedNextPage(state, 'subgroups', parent)(filter),
  query: ({ filter, searchTerm }) => ({ scope: filter, search: searchTerm }),
  loading: ({ filter, refresh, parent }) => subgroupsLoading(filter, refresh, parent),
  success: subgroupsSuccess,
  // The parent comes first here and the message last, unlike groupsFail, which begins with the
  // message.
  failure: ({ filter, parent }, message) => subgroupsFailure(parent, filter, message),
});
