import { errorToAction } from '@/common/errors';
import type { GroupMembershipRecord } from '@/records/groups';
import type { GroupMemberRecord } from '@/records/members';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { groupPromoteFailure, groupPromoteLoading, groupPromoteSuccess } from './promoteActions';

export const promoteMember = createEpic({
  trigger: on('PROMOTING_REQUESTED'),
  loadingActionBuilder: ({ groupId, memberId }) => groupPromoteLoading(groupId, memberId),
  requestPromiseBuilder({ groupId, memberId, action }, _state, api, token) {
    const [act = '', role] = action.split('_');
    return action === 'remove'
      ? api
          .leaveGroup(token, groupId, memberId)
          .then((answer): GroupMembershipRecord | GroupMemberRecord => answer)
      : api
          .updateGroupMember({ groupId, memberId, act, role })
          .then((answer): GroupMembershipRecord | GroupMemberRecord => answer);
  },
  successActionBuilder: ({ groupId, memberId, action }, answer) =>
    groupPromoteSuccess(groupId, answer as GroupMemberRecord, memberId, action),
  errorActionBuilder: error => errorToAction(error, groupPromoteFailure),
});
