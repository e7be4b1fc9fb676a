import type { GroupInviteRecord } from '@/api/records/groups';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { groupInviteModify, type InviteChange } from '../invites/inviteActions';

const answer = (groupInvite: GroupInviteRecord, change: InviteChange) => () =>
  groupInviteModify(change, groupInvite.group_id, groupInvite.id);

const cancel = (groupInvite: GroupInviteRecord): ActionButtonSpec => ({
  icon: { fontIconName: 'times', weight: 300 },
  label: 'group:cancelInvite',
  danger: true,
  doFunction: answer(groupInvite, 'cancel'),
  getError: ({ groupInvites }) => groupInvites.modify.cancelError,
});

/** Answers to an invitation that the member has got. */
export const groupInviteActionButtons = (groupInvite: GroupInviteRecord): ActionButtonSpec[] => [
  {
    icon: { fontIconName: 'plus', weight: 400 },
    label: 'group:acceptInvite',
    doFunction: answer(groupInvite, 'accept'),
    getError: ({ groupInvites }) => groupInvites.modify.acceptError,
  },
  cancel(groupInvite),
];

/** What there is to do about an invitation that the group has sent. */
export const groupInviteMemberActionButtons = (groupInvite: GroupInviteRecord): ActionButtonSpec[] => [
  cancel(groupInvite),
];
