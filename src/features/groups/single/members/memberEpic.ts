/*
 * Answers requests for group members by fetching a page and sending it to the store. The same
 * pageOf decides the page for the query, the loading action and the result, so they agree on
 * whether the list starts anew. Success carries the filter, group, page and search term, by which
 * the reducers find the right list.
 */
import type { ApiResponse } from '@/api/request';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders, removeEmptyValues } from '@/common/records';
import { groupMembersFail, groupMembersLoading, groupMembersSuccess } from '@/kits/groups/memberActions';
import type { GroupMemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedLastLoadedPage, getNestedNextPage } from '@/store/listState';
import type { RootState } from '@/store/state';

/**
 * Also the measure for the end of the list: 15 rows mean that there may be more, 14 mean that this
 * was the last page. Exactly 15 members therefore take a second request, which comes back empty.
 */
const perPage = 15;
type Asked = ActionOf<'GROUP_MEMBERS_FETCH_REQUESTED'>;

/** Nothing loaded yet counts as a refresh, too. */
function pageOf({ filter, groupId, refresh }: Asked, state: RootState) {
  // With last loaded page 0 the answer is page 1 as a refresh, even if the action didn't ask for
  // one. Otherwise the next page follows.
  const isRefresh = refresh || getNestedLastLoadedPage(state, 'groupMembers', groupId)(filter) === 0;
  return { isRefresh, page: isRefresh ? 1 : getNestedNextPage(state, 'groupMembers', groupId)(filter) };
}

function queryOf(action: Asked, state: RootState) {
  const { filter, searchTerm, invitingToGroup, additionalRequestParams: more } = action;
  // 'me' stands for the signed-in user, whose id is known here and not to whoever sends the
  // request.
  const exclude = more.exclude === 'me' ? state.user.userObject?.id : more.exclude;
  // Later entries win. The caller's parameters can replace the defaults above them, the resolved
  // exclude then replaces a raw 'me', and the invite settings come last.
  return {
    per_page: perPage,
    status: 'group_role',
    exclude_admins: 0,
    page: pageOf(action, state).page,
    search: searchTerm,
    ...more,
    ...removeEmptyValues({ exclude }),
    ...(invitingToGroup && {
      type: 'alphabetical',
      scope: filter === 'inviteFriends' ? 'invite-friends' : 'invite',
    }),
  };
}

interface Page extends ApiResponse<GroupMemberRecord[]> {
  page: number;
  isRefresh: boolean;
}

export const loadGroupMembersToList = createEpic<Asked, Page>({
  trigger: (action: AnyAction, state: RootState): action is Asked & AnyAction =>
    isAction(action, 'GROUP_MEMBERS_FETCH_REQUESTED') &&
    nestedListRequestFilter(() => state, 'groupMembers', action.groupId, action),
  loadingActionBuilder: (action, state) =>
    groupMembersLoading(action.filter, pageOf(action, state).isRefresh, action.groupId),
  // The page is worked out from the state of the request, not from the one at the time of the
  // answer, so it names the page that was really asked for.
  requestPromiseBuilder: (action, state, api) =>
    api
      .fetchGroupMembersFull(action.groupId, queryOf(action, state))
      .then(answer => ({ ...answer, ...pageOf(action, state) })),
  // The search term goes along so that the reducer can keep search results out of the first
  // members.
  successActionBuilder: ({ filter, groupId, searchTerm }, { data, headers, page, isRefresh }) =>
    groupMembersSuccess(
      data,
      filter,
      page,
      data.length < perPage,
      isRefresh,
      groupId,
      getCountFromHeaders(headers),
      searchTerm,
    ),
  errorActionBuilder: (error, _state, { filter, groupId }) =>
    errorToAction(error, message => groupMembersFail(message, filter, groupId)),
  // Tells requests apart by list: group 12 with filter 'all' gives '12 all', so other groups and
  // filters have keys of their own.
  newestOf: ({ filter, groupId }) => `${groupId} ${filter}`,
});
