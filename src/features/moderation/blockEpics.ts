import { concatMap, of } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { isAction } from '@/store/actions';
import { createEpic, type RequestSpec } from '@/store/createEpic';
import type { StoreAccess } from '@/store/epic';
import { on } from '@/store/requests';

import { isLiveMessagingEnabled } from '../messages/data/liveMessaging';
import { messagesRequested, threadRequested } from '../messages/data/messageActions';
import {
  blockUserFailure,
  blockUserLoading,
  blockUserSuccess,
  unblockUserFailure,
  unblockUserLoading,
  unblockUserSuccess,
} from './blockActions';

/** Who may write to whom has changed. The live connection tells by itself. */
function refreshedMessages({ getState }: StoreAccess) {
  const state = getState();
  if (isLiveMessagingEnabled(state)) return [];
  const { currentId } = state.thread;
  return currentId === null
    ? [messagesRequested(state.messages.currentFilter, undefined, true)]
    : [threadRequested(currentId)];
}

const thenMessages: RequestSpec<never, never>['afterModifications'] = (output, _actions, store) =>
  output.pipe(
    concatMap(action =>
      isAction(action, 'BLOCK_USER_SUCCESS', 'UNBLOCK_USER_SUCCESS')
        ? of(action, ...refreshedMessages(store))
        : of(action),
    ),
  );

export const blockUser = createEpic({
  trigger: on('BLOCK_USER_REQUEST'),
  loadingActionBuilder: blockUserLoading,
  requestPromiseBuilder: ({ params }, _state, api) => api.blockUser(params),
  successActionBuilder: (_action, response) => blockUserSuccess(response),
  errorActionBuilder: error => errorToAction(error, blockUserFailure),
  afterModifications: thenMessages,
});

export const unblockUser = createEpic({
  trigger: on('UNBLOCK_USER_REQUEST'),
  loadingActionBuilder: unblockUserLoading,
  requestPromiseBuilder: ({ id }, _state, api) => api.unblockUser(id),
  successActionBuilder: (_action, response, { user }) => unblockUserSuccess(response, user.userObject),
  errorActionBuilder: error => errorToAction(error, unblockUserFailure),
  afterModifications: thenMessages,
});
