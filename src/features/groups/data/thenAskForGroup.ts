import { isGoneError } from '@/common/errors';
import type { Id } from '@/common/records';
import { socialGroupRequested, socialGroupTabRequest } from '@/kits/groups/groupActions';
import type { AnyAction } from '@/store/actions';
import type { Thunk } from '@/store/epic';

/**
 * A request or an invitation that the site has no more was settled elsewhere a moment ago: the group tells how the member
 * stands with it by now.
 */
export const thenAskForGroup =
  (error: unknown, groupId: Id, failure: AnyAction, isSettled = isGoneError(error)): Thunk =>
  dispatch => {
    dispatch(failure);
    if (!isSettled) return;
    dispatch(socialGroupRequested(groupId));
    dispatch(socialGroupTabRequest(groupId));
  };
