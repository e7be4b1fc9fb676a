/*
 * Runs the requests that block a member and lift a block. Each epic turns a request action into a
 * loading action, an API call and a success or failure action, and after success asks for the
 * conversations anew through thenMessages.
 */
import { orGone } from '@/api/orGone';
import { errorToAction } from '@/common/errors';
import { isSameId } from '@/common/records';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import {
  blockUserFailure,
  blockUserLoading,
  blockUserSuccess,
  unblockUserFailure,
  unblockUserLoading,
  unblockUserSuccess,
} from '@/kits/people/blockActions';
import { getAnyUserRequested } from '@/kits/people/users/userActions';
import type { ActionOf } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';

import { refreshedList, refreshedThread, thenMessages } from './thenMessages';

/** The live connection tells by itself. */
function refreshedMessages(state: RootState) {
  if (isLiveMessagingEnabled(state)) return [];
  // With no thread open the list is enough; otherwise refreshedThread decides what is fetched.
  return state.thread.currentId === null ? [refreshedList(state)] : refreshedThread(state);
}

export const blockUser = createEpic({
  trigger: on('BLOCK_USER_REQUEST'),
  loadingActionBuilder: blockUserLoading,
  requestPromiseBuilder: ({ params }, state, api) =>
    changeOnce({
      state,
      kind: 'block',
      place: params.item_id,
      wanted: 'blocked',
      send: () => api.blockUser(params),
      // Finds the block among the first 20 of the site's list, by the id of the embedded member
      // and not of the block. The default {} keeps an entry without embedded data from throwing.
      look: () =>
        api
          .getBlockedUsers({ page: 1, per_page: 20 })
          .then(blocked =>
            blocked.find(({ _embedded: { user } = {} }) => isSameId(user?.[0]?.id, params.item_id)),
          ),
    }),
  successActionBuilder: (_action, response) => blockUserSuccess(response),
  errorActionBuilder: error => errorToAction(error, blockUserFailure),
  afterModifications: thenMessages('BLOCK_USER_SUCCESS', refreshedMessages),
});

/**
 * The id here names the block, so the member can be fetched again only if the action brings a
 * memberId too.
 */
export const unblockUser = createEpic({
  trigger: on('UNBLOCK_USER_REQUEST'),
  loadingActionBuilder: unblockUserLoading,
  // A block that is already gone counts as lifted: this stand-by answer carries the requested id
  // as a number.
  requestPromiseBuilder: ({ id }, _state, api) =>
    orGone(api.unblockUser(id), { deleted: true, previous: { id: Number(id), last_updated: '' } }),
  successActionBuilder: (_action, response, { user }) => unblockUserSuccess(response, user.userObject),
  errorActionBuilder: error => errorToAction(error, unblockUserFailure),
  afterModifications: thenMessages<ActionOf<'UNBLOCK_USER_REQUEST'>>(
    'UNBLOCK_USER_SUCCESS',
    (state, { memberId }) => [
      ...refreshedMessages(state),
      ...(memberId ? [getAnyUserRequested(memberId)] : []),
    ],
  ),
});
