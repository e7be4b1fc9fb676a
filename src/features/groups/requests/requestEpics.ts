/*
 * Runs the requests behind group membership: loading a page of them, sending one, and accepting or
 * removing one. Each epic turns a requested action into a loading action, then an API call, then a
 * success or failure action, which the reducers of groupRequests take up. Loading also reads that
 * state back to find out whether and which page to fetch. When sending or answering fails, the
 * error goes through thenAskForGroup together with the group's id.
 */
import { errorToAction, errorToActionWithMessage } from '@/common/errors';
import {
  fetchGroupRequestsFailure,
  fetchGroupRequestsLoading,
  fetchGroupRequestSuccess,
  groupRequestCreateFailure,
  groupRequestCreateLoading,
  groupRequestCreateSuccess,
  groupRequestModifyFailure,
  groupRequestModifyLoading,
  groupRequestModifySuccess,
} from '@/kits/groups/requestActions';
import type { GroupRequestRecord } from '@/records/groups';
import type { MemberRecord } from '@/records/members';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { pageAfter } from '@/store/listState';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { thenAskForGroup } from '../data/thenAskForGroup';
import { getGroupRequestListState } from './groupRequests';

const perPage = 10;

type Asked = ActionOf<'GROUP_REQUESTS_FETCH_REQUESTED'>;
interface Page {
  page: number;
  requests: readonly GroupRequestRecord[];
  members: readonly MemberRecord[]; // who has sent them
}

/**
 * A refresh gets through even while loading or after the last page. Otherwise the list has to be
 * idle and have more to come, which keeps a page from being asked for twice.
 */
function mayLoad(action: Asked, state: RootState) {
  const { loadingState, isLastPage } = getGroupRequestListState(state, action);
  return action.refresh === true || (loadingState === 'idle' && !isLastPage);
}

/** Requests whose sender has left the site are nobody's. */
const withSender = ({ requests, members }: Page) => {
  // Ids are compared as strings, so 5 and '5' count as the same sender.
  const known = new Set(members.map(({ id }) => String(id)));
  return requests.filter(({ user_id: id }) => known.has(String(id)));
};

export const loadGroupRequests = createEpic<Asked, Page>({
  trigger: (action: AnyAction, state: RootState): action is Asked & AnyAction =>
    isAction(action, 'GROUP_REQUESTS_FETCH_REQUESTED') && mayLoad(action, state),
  loadingActionBuilder: ({ groupId, refresh }) => fetchGroupRequestsLoading(groupId, refresh),
  requestPromiseBuilder({ groupId, refresh }, state, api) {
    // A refresh starts again at page 1; otherwise the page follows from what is stored for the
    // group.
    const page = refresh ? 1 : pageAfter(getGroupRequestListState(state, { groupId }));
    const query = { per_page: perPage, page, group_id: groupId };
    return api.fetchGroupRequests(query).then(async requests => {
      const include = requests.map(({ user_id: id }) => id);
      // The members are fetched in a second call for just the senders on this page. An empty page
      // skips it.
      const members = include.length > 0 ? await api.fetchMembers({ include }).promise : [];
      return { page, requests, members };
    });
  },
  // The last page is judged by the requests as they came, before withSender drops any. With 10
  // received and 2 senders gone, 8 are passed on, yet 10 < 10 is false and loading goes on;
  // counting the 8 would end the list too early.
  successActionBuilder: ({ groupId, refresh }, answer) =>
    fetchGroupRequestSuccess(
      withSender(answer),
      answer.members,
      answer.page,
      answer.requests.length < perPage,
      groupId,
      refresh,
    ),
  errorActionBuilder: (error, _state, { groupId }) =>
    errorToAction(error, message => fetchGroupRequestsFailure(message, groupId)),
  // Keyed by group, so a newer load for one group doesn't compete with that of another.
  newestOf: ({ groupId }) => groupId,
});

export const groupRequestCreate = createEpic({
  trigger: on('GROUP_REQUEST_CREATE_REQUESTED'),
  loadingActionBuilder: ({ groupId }) => groupRequestCreateLoading(groupId),
  requestPromiseBuilder: ({ groupId }, _state, api) => api.groupRequestCreate({ group_id: groupId }),
  successActionBuilder: ({ groupId }, request) => groupRequestCreateSuccess(request, groupId),
  // The answer may have got lost, and who has asked already is refused: only the group tells which.
  errorActionBuilder: (error, _state, { groupId }) =>
    thenAskForGroup(
      error,
      groupId,
      errorToAction(error, message => groupRequestCreateFailure(message, groupId)),
      true,
    ),
});

export const groupRequestModify = createEpic({
  trigger: on('GROUP_REQUEST_MODIFY_REQUESTED'),
  loadingActionBuilder: ({ modifyAction, groupId, groupRequestId }) =>
    groupRequestModifyLoading(modifyAction, groupId, groupRequestId),
  // Only 'accept' is a put; any other action, be it a refusal or the member's own 'cancel',
  // deletes the request. An id of false is sent as 0.
  requestPromiseBuilder: ({ modifyAction, groupRequestId }, _state, api) =>
    api.groupRequestModify(groupRequestId || 0, modifyAction === 'accept' ? 'put' : 'delete'),
  successActionBuilder: ({ modifyAction, groupId, groupRequestId }, answer) =>
    groupRequestModifySuccess(groupId, groupRequestId, modifyAction, answer),
  // The code is passed on with the message because the reducers tell by it whether the request had
  // already gone. The modifyAction goes along, as isSettled depends on it.
  errorActionBuilder: (error, _state, { modifyAction, groupId, groupRequestId }) =>
    thenAskForGroup(
      error,
      groupId,
      errorToActionWithMessage(error, (code, message) =>
        groupRequestModifyFailure(code, message, groupId, groupRequestId, modifyAction),
      ),
    ),
});
