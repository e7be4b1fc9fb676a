/*
 * Works out what a successful friend or follow action changes in a member's record and lays it
 * over a copy, leaving the other fields alone.
 */
import type { MemberRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';

type Relation = Pick<MemberRecord, 'friendship_status' | 'friendship_id' | 'is_following'>;

function changedBy(action: AnyAction): Relation {
  if (isAction(action, 'FRIEND_REQUEST_CREATE_SUCCESS'))
    return { friendship_id: action.friendRequest.id, friendship_status: 'pending' };
  if (isAction(action, 'FRIEND_REQUEST_MODIFY_SUCCESS'))
    return {
      friendship_id: 0,
      friendship_status: action.modifyAction === 'accept' ? 'is_friend' : 'not_friends',
    };
  if (isAction(action, 'FRIEND_REMOVE_SUCCESS')) return { friendship_status: 'not_friends' };
  // Unfollowing succeeds with the same type, so the action's own field tells the two apart.
  if (isAction(action, 'MEMBER_FOLLOW_SUCCESS')) return { is_following: action.action === 'follow' };
  // For any other action the member comes back as an equal copy, not as the same object.
  return {};
}

/** The member as seen after connecting or following; for every list that keeps records of its own. */
export const updateMemberFromAction = <M extends Partial<MemberRecord>>(member: M, action: AnyAction): M => ({
  ...member,
  ...changedBy(action),
});
