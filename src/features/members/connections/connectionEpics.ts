/*
 * Turns actions about connections into site requests, and the answers into loading, success and
 * failure actions. Waiting requests are sifted out of pages that also hold connections, and
 * missing senders are fetched before success is reported, so that rows have somebody to show.
 * Asking, answering and removing share one way through errors: `unlessSettled` fetches the member
 * again and compares the status with the cached one before it decides between settled and failed.
 * A profile's friends are loaded page by page, separately for each member.
 */
import type { Cancelable } from '@/api/cancelable';
import type { ApiResponse } from '@/api/request';
import { errorToAction, getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import {
  fetchFriendRequestsFailure,
  fetchFriendRequestsLoading,
  fetchFriendRequestsSuccess,
  friendRequestCreateFailure,
  friendRequestCreateLoading,
  friendRequestCreateSuccess,
  friendRequestModifyFailure,
  friendRequestModifyLoading,
  friendRequestModifySuccess,
  friendRequestSettled,
  friendsFail,
  friendsLoading,
  friendsSuccess,
  removeFriendFailure,
  removeFriendLoading,
  removeFriendSuccess,
} from '@/kits/people/connectionActions';
import { getAnyUserRequested } from '@/kits/people/users/userActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { FriendshipRecord, MemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { createPageEpic } from '@/store/createPageEpic';
import type { Epic, Thunk } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage, getNextPage } from '@/store/listState';
import { getOwnId } from '@/store/ownId';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { perPage as friendsPerPage } from '../list/memberParams';

const requestsPerPage = 100; // the most that sites give: the few requests stand among all connections there
const enoughRequests = 10; // for a screen
const mostPages = 5; // in a row; the newest stand first
type Settled = ActionOf<'FRIEND_REQUEST_SETTLED'>;

/** Senders whom the app doesn't know, or still takes for somebody without a request. */
const unknownSenders = (requests: readonly FriendshipRecord[], state: RootState): number[] =>
  requests.flatMap(({ initiator_id: id, is_confirmed: isConfirmed }) => {
    // For an unconfirmed request a cached sender counts as known only with the status
    // `awaiting_response`. Another status dates from before the request, so that member is fetched
    // again although the cache has a record.
    const sender = getUsersMap(state).get(String(id));
    const isKnown = sender && (isConfirmed || sender.friendship_status === 'awaiting_response');
    return isKnown ? [] : [id];
  });

type Asked = ActionOf<'FRIEND_REQUESTS_FETCH_REQUESTED'>;
interface RequestsPage {
  data: readonly FriendshipRecord[];
  page: number; // the last that was read
  isLastPage: boolean;
  total?: number; // where the site gives nothing else
  senders: readonly MemberRecord[];
}

/** BuddyPress takes the wish for unconfirmed ones for no wish at all, and gives connections too. */
const loadWaiting = (
  fetch: (page: number) => Cancelable<ApiResponse<FriendshipRecord[]>>,
  page: number,
  pagesLeft = mostPages,
  earlier: readonly FriendshipRecord[] = [],
): Cancelable<Omit<RequestsPage, 'senders'>> =>
  fetch(page).then(({ data: records, headers }) => {
    const waiting = records.filter(record => !record.is_confirmed);
    const data = [...earlier, ...waiting];
    // Judged by what the site sent, since a full page shrinks once connections are left out. If
    // the last page holds exactly 100, the end shows only at the next one, which is empty.
    const isLastPage = records.length < requestsPerPage;
    // Reads on while fewer than ten are found: a full page with 4 waiting ones leads to the next,
    // where 7 more make 11 and end the search. `pagesLeft` runs from 5 down to 1, so one load
    // reads five pages at most.
    if (!isLastPage && data.length < enoughRequests && pagesLeft > 1)
      return loadWaiting(fetch, page + 1, pagesLeft - 1, data);
    // The header counts whatever the site lists, connections included. It is used only where the
    // last page read held none; otherwise the success action counts for itself.
    const total = waiting.length === records.length ? getCountFromHeaders(headers) : undefined;
    // Five full pages without a waiting request, 500 records, also count as the end, so the list
    // stops asking. `page` is the last one read, not the first, or the next load would go over the
    // same pages again.
    return { data, page, isLastPage: isLastPage || data.length === 0, total };
  });

export const loadFriendRequests: Epic = (actions, store, dependencies) =>
  createEpic<Asked, RequestsPage>({
    trigger: (action: AnyAction, state: RootState): action is Asked & AnyAction =>
      isAction(action, 'FRIEND_REQUESTS_FETCH_REQUESTED') &&
      listRequestFilter(() => state, 'friendRequests', action),
    loadingActionBuilder: ({ filter, userId, refresh }) =>
      fetchFriendRequestsLoading(filter, userId, refresh),
    requestPromiseBuilder({ filter, userId, refresh }, state, api) {
      const page = refresh ? 1 : getNextPage(state, 'friendRequests')(filter);
      const query = { per_page: requestsPerPage, friend_id: userId, is_confirmed: 0 };
      return loadWaiting(at => api.fetchFriendRequests({ ...query, page: at }), page).then(async answer => {
        // Reads the store afresh: while the pages were loading, other requests may have brought
        // some of these senders into the cache.
        const include = unknownSenders(answer.data, store.getState());
        // As many per page as there are ids, so that the site's default page size doesn't cut the
        // answer short.
        const members = { include, per_page: include.length };
        const senders = include.length > 0 ? await api.fetchMembers(members).promise : [];
        return { ...answer, senders };
      });
    },
    successActionBuilder: (
      { filter, userId, refresh },
      { data, page, isLastPage, senders, total },
      state,
    ) => {
      // Without a total, the known requests are counted: 12 stored ones and a further page with 3
      // give 15, while a refresh with 3 gives 3. Through `||` a total of 0 counts as none.
      const count = total || data.length + (refresh ? 0 : state.friendRequests.requests.ids.size);
      return fetchFriendRequestsSuccess(filter, data, senders, page, isLastPage, userId, refresh, count);
    },
    errorActionBuilder: (error, _state, { filter, userId }) =>
      errorToAction(error, message => fetchFriendRequestsFailure(filter, message, userId)),
    newestOf: ({ filter }) => filter,
  })(actions, store, dependencies);

const ownId = (state: RootState) => getOwnId(state) ?? 0;

/** The other one, or the member's other device, has accepted the request that is to be taken back or declined. */
const acceptedMeanwhile = new Error('The request has become a connection.');

/**
 * What the site refuses may have been settled meanwhile: the member's record tells. Where the two stand as before, it was
 * a refusal.
 */
const unlessSettled =
  (error: unknown, state: RootState, settled: Settled, failure: AnyAction): Thunk =>
  dispatch => {
    const fail = () => void dispatch(failure);
    // Offline, asking for the member would fail as well, so the failure goes out at once.
    if (getErrorCode(error) === NO_INTERNET_ERROR_CODE) return fail();
    // Noted before the member is fetched, as the answer may replace the cached record and hide the
    // change. From `awaiting_response` to `is_friend` means settled. An unchanged status, or a
    // member who wasn't cached, means failure, except after `acceptedMeanwhile`, which needs no
    // comparison.
    const before = getUsersMap(state).get(String(settled.friendId))?.friendship_status;
    const compare = ({ friendship_status: now }: MemberRecord) =>
      void dispatch(
        error === acceptedMeanwhile || (before !== undefined && now !== before) ? settled : failure,
      );
    dispatch(getAnyUserRequested(settled.friendId, compare, fail));
  };

export const friendRequestCreate = createEpic({
  trigger: on('FRIEND_REQUEST_CREATE_REQUESTED'),
  loadingActionBuilder: ({ friendId }) => friendRequestCreateLoading(friendId),
  requestPromiseBuilder: ({ friendId }, state, api) =>
    api.friendRequestCreate({ friend_id: friendId, initiator_id: ownId(state) }),
  successActionBuilder: ({ friendId }, request) => friendRequestCreateSuccess(request, friendId),
  errorActionBuilder: (error, state, { friendId }) =>
    unlessSettled(
      error,
      state,
      friendRequestSettled(friendId),
      errorToAction(error, message => friendRequestCreateFailure(message, friendId)),
    ),
});

export const friendRequestModify = createEpic({
  trigger: on('FRIEND_REQUEST_MODIFY_REQUESTED'),
  loadingActionBuilder: ({ friendRequestId, friendId, modifyAction }) =>
    friendRequestModifyLoading(friendRequestId, friendId, modifyAction),
  requestPromiseBuilder({ friendRequestId, friendId, modifyAction }, _state, api) {
    if (modifyAction === 'accept') return api.friendRequestModify(friendRequestId, 'put');
    // For the site a request and the connection that comes of it are one: it would end either.
    return api.fetchMembers({ include: [friendId] }).then(([member]) => {
      // Leaves through the error path, where `unlessSettled` turns it into `friendRequestSettled`,
      // provided that the member can be fetched once more.
      if (member?.friendship_status === 'is_friend') throw acceptedMeanwhile;
      return api.friendRequestModify(friendRequestId, 'delete');
    });
  },
  successActionBuilder: ({ friendRequestId, friendId, modifyAction }) =>
    friendRequestModifySuccess(friendRequestId, friendId, modifyAction),
  errorActionBuilder: (error, state, { friendRequestId, friendId, modifyAction }) =>
    unlessSettled(
      error,
      state,
      friendRequestSettled(friendId, friendRequestId, modifyAction),
      errorToAction(error, message => friendRequestModifyFailure(message, friendId, modifyAction)),
    ),
});

export const removeFriend = createEpic({
  trigger: on('FRIEND_REMOVE_REQUESTED'),
  loadingActionBuilder: ({ friendId }, state) => removeFriendLoading(ownId(state), friendId),
  requestPromiseBuilder: ({ friendId }, _state, api) => api.removeFriend({ friend_id: friendId }),
  successActionBuilder: ({ friendId }, _answer, state) => removeFriendSuccess(ownId(state), friendId),
  errorActionBuilder: (error, state, { friendId }) =>
    unlessSettled(
      error,
      state,
      friendRequestSettled(friendId),
      errorToAction(error, message => removeFriendFailure(ownId(state), friendId, message)),
    ),
});

export const loadFriendsToList = createPageEpic<ActionOf<'FRIENDS_FETCH_REQUESTED'>, MemberRecord>(
  'FRIENDS_FETCH_REQUESTED',
  {
    perPage: friendsPerPage,
    ownerOf: ({ userId }) => userId,
    mayLoad: (action, state) => nestedListRequestFilter(() => state, 'profileFriends', action.userId, action),
    nextPage: ({ filter, userId }, state) => getNestedNextPage(state, 'profileFriends', userId)(filter),
    fetch(api, page, { subfilters, userId }) {
      const query = { per_page: friendsPerPage, page, search_terms: '', user_id: userId };
      // Subfilters stand after the defaults and may replace them, but not `scope`: it comes last
      // and keeps the list to the connections of `user_id`.
      return api.fetchMembersFull({ ...query, ...subfilters, scope: 'personal' });
    },
    loading: ({ filter, refresh, userId }) => friendsLoading(filter, refresh, userId),
    success: ({ filter, refresh, userId, searchTerm }, { records, page, isLastPage, count }) =>
      friendsSuccess(records, filter, page, isLastPage, refresh, userId, count, searchTerm),
    failure: ({ filter, userId }, message) => friendsFail(message, filter, userId),
  },
);
