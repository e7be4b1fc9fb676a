/*
 * Talks to the server about group invitations: loads them page by page, creates them, and accepts
 * or cancels one. Loading is a hand-written stream, because it also fetches the members that the
 * users cache lacks before it reports success. Creating and modifying go through `createEpic`,
 * which gets the request and the builders for its loading, success and error actions. Both also
 * look further when a request fails: creating checks whether the invitations exist after all,
 * modifying hands the error on together with the group's id.
 */
import { concat, filter, map, of } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import { orDone } from '@/api/orGone';
import { errorToAction, isGoneError } from '@/common/errors';
import { getCountFromHeaders, type Id, isSameId } from '@/common/records';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { AnyAction } from '@/store/actions';
import { asObservable, createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';

import { thenAskForGroup } from '../data/thenAskForGroup';
import { groupInviteKeyFromAction } from './groupInvites';
import {
  fetchGroupInvitesFailure,
  fetchGroupInvitesLoading,
  fetchGroupInvitesSuccess,
  groupInviteCreateFailure,
  groupInviteCreateLoading,
  groupInviteCreateSuccess,
  groupInviteModifyFailure,
  groupInviteModifyLoading,
  groupInviteModifySuccess,
} from './inviteActions';

/**
 * Sent with the query and also used to recognise the last page, so both have to rest on the same
 * number.
 */
const perPage = 10;

/**
 * The same key from `groupInviteKeyFromAction` serves the request filter, `newestOf` and the page
 * lookup, so all three speak of the same owner's list.
 */
export const loadGroupInvites: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('GROUP_INVITES_FETCH_REQUESTED')),
    filter(action =>
      nestedListRequestFilter(store.getState, 'groupInvites', groupInviteKeyFromAction(action), action),
    ),
    newestOf(groupInviteKeyFromAction, ({ filter: kind, groupId, userId, refresh, searchTerm }) => {
      const owner = { filter: kind, groupId, userId };
      const state = store.getState();
      const api = getApi(state.config);
      // Read when the request is handled, so it reflects the pages stored up to then.
      const next = getNestedNextPage(state, 'groupInvites', groupInviteKeyFromAction(owner))(kind);
      const page = refresh ? 1 : next;
      const query = {
        per_page: perPage,
        page,
        group_id: groupId ?? 0,
        user_id: userId ?? 0,
        search: searchTerm,
        _embed: true,
      };
      // Both requests make up one promise: if fetching the members fails, the whole page is
      // reported as a failure and no invitations arrive without their members.
      const answer = api.fetchGroupInvitesFull(query).then(async ({ data, headers }) => {
        const known = getUsersMap(store.getState());
        // The cache is keyed by strings, hence `String(id)`. With 3 and 4 on the page and 3 in the
        // cache, `include` is [4].
        const include = data.flatMap(({ user_id: id }) => (known.has(String(id)) ? [] : [id]));
        const members = include.length > 0 ? await api.fetchMembers({ include }).promise : [];
        // 7 records mean the end, 10 mean that there may be more. If there were exactly 10 in all,
        // a further request brings 0 and ends the list.
        const isLastPage = data.length < perPage;
        return { data, members, page, isLastPage, count: getCountFromHeaders(headers) };
      });
      // `concat` lets the loading action out before anything that comes from the answer.
      return concat(
        of<AnyAction>(fetchGroupInvitesLoading(owner, refresh)),
        asObservable(answer).pipe(
          map(found => fetchGroupInvitesSuccess(owner, found, refresh, searchTerm)),
          orFailure(message => fetchGroupInvitesFailure(owner, message)),
        ),
      );
    }),
  );

/** The invitations that wait for these members, if there is one for each. */
async function findInvites(api: AxiosApi, groupId: Id, memberIds: readonly Id[]) {
  // Looks at the first 100 invitations of the group; one beyond them counts as not found.
  const { data } = await api.fetchGroupInvitesFull({ group_id: groupId, per_page: 100 }).promise;
  const sent = memberIds.map(id => data.filter(({ user_id: invited }) => isSameId(id, invited)));
  // For members 3 and 4 with an invitation for 3 alone, `sent` has an empty second entry and the
  // result is undefined. An empty `memberIds` gives an empty list, not undefined.
  return sent.every(({ length }) => length > 0) ? sent.flat() : undefined;
}

export const groupInviteCreate = createEpic({
  trigger: on('GROUP_INVITE_CREATE_REQUESTED'),
  loadingActionBuilder: ({ groupId }) => groupInviteCreateLoading(groupId),
  // The lookup is handed to `orDone` as a function, so it costs no request unless it is called.
  requestPromiseBuilder: ({ groupId, message, memberIds }, _state, api) =>
    orDone(api.groupInviteCreate({ group_id: groupId, message, user_id: memberIds }), () =>
      findInvites(api, groupId, memberIds),
    ),
  successActionBuilder: ({ groupId }, invites) => groupInviteCreateSuccess(invites, groupId),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, message => groupInviteCreateFailure(message, groupId)),
});

export const groupInviteModify = createEpic({
  trigger: on('GROUP_INVITE_MODIFY_REQUESTED'),
  loadingActionBuilder: ({ modifyAction, parentId, groupInviteId }) =>
    groupInviteModifyLoading(modifyAction, parentId, groupInviteId),
  // Accepting is a PUT and cancelling a DELETE on the same invitation. The group's id isn't sent;
  // it only travels on in the actions.
  requestPromiseBuilder: ({ modifyAction, groupInviteId }, _state, api) =>
    api.groupInviteModify(groupInviteId, modifyAction === 'accept' ? 'put' : 'delete'),
  successActionBuilder({ modifyAction, parentId, groupInviteId }, _answer, state) {
    // The map is keyed by strings. The empty object stands in for an invitation that isn't in the
    // store, which leaves `invited` undefined.
    const { user_id: invited } = state.groupInvites.byId.get(String(groupInviteId)) ?? {};
    // A group's own row knows the invitation without its record.
    const isOwn = invited === undefined || isSameId(invited, state.user.userObject?.id);
    return groupInviteModifySuccess(parentId, groupInviteId, modifyAction, isOwn);
  },
  // `isGoneError` looks at the raw error, since the message alone no longer tells whether the
  // invitation is gone.
  errorActionBuilder: (error, _state, { modifyAction, parentId, groupInviteId }) =>
    thenAskForGroup(
      error,
      parentId,
      errorToAction(error, message =>
        groupInviteModifyFailure(message, modifyAction, parentId, groupInviteId, isGoneError(error)),
      ),
    ),
});
