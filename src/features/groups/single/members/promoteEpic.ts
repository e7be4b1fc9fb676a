/*
 * Answers 'PROMOTING_REQUESTED' with one of two calls to the site: a removal goes through
 * leaveGroup, and other changes go through updateGroupMember with the action split in two. The
 * answer ends in groupPromoteSuccess, an error in groupPromoteFailure. A removal also hands orDone
 * a check that counts the members with and without the person.
 */
import type { AxiosApi } from '@/api/AxiosApi';
import { orDone } from '@/api/orGone';
import { errorToAction } from '@/common/errors';
import { getCountFromHeaders, type Id } from '@/common/records';
import type { GroupMembershipRecord } from '@/records/groups';
import type { GroupMemberRecord } from '@/records/members';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { groupPromoteFailure, groupPromoteLoading, groupPromoteSuccess } from './promoteActions';

/** The site counts as many members without them as with them. */
async function isOutside(api: AxiosApi, groupId: Id, memberId: Id): Promise<boolean> {
  // One member per page is enough, since only the total in the headers is read.
  const count = (exclude?: Id) =>
    api
      .fetchGroupMembersFull(groupId, { per_page: 1, exclude_admins: 0, exclude })
      .promise.then(({ headers }) => getCountFromHeaders(headers));
  const [all, others] = await Promise.all([count(), count(memberId)]);
  // Counts of 16 and 16 mean outside, 16 and 15 still inside. Two zeros say nothing about the
  // member, so they don't pass.
  return all > 0 && all === others;
}

export const promoteMember = createEpic({
  trigger: on('PROMOTING_REQUESTED'),
  loadingActionBuilder: ({ groupId, memberId }) => groupPromoteLoading(groupId, memberId),
  requestPromiseBuilder({ groupId, memberId, action }, _state, api, token) {
    // 'promote_mod' gives act 'promote' and role 'mod'; 'ban' has no underscore, so role is
    // undefined.
    const [act = '', role] = action.split('_');
    return action === 'remove'
      ? orDone<GroupMembershipRecord | GroupMemberRecord>(
          api.leaveGroup(token, groupId, memberId),
          async () => ((await isOutside(api, groupId, memberId)) ? {} : undefined),
        )
      : api
          .updateGroupMember({ groupId, memberId, act, role })
          .then((answer): GroupMembershipRecord | GroupMemberRecord => answer);
  },
  successActionBuilder: ({ groupId, memberId, action }, answer) =>
    groupPromoteSuccess(groupId, answer as GroupMemberRecord, memberId, action),
  errorActionBuilder: error => errorToAction(error, groupPromoteFailure),
});
