/*
 * Makes the accept and cancel buttons for one row in the member's list of invitations. Unlike the
 * buttons of a group, they have no conditions, as the record itself is the invitation.
 */
import type { GroupInviteRecord } from '@/records/groups';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { groupInviteModify } from '../invites/inviteActions';

/** Answers to an invitation that the member has got. */
export const groupInviteActionButtons = ({
  id,
  group_id: groupId,
}: GroupInviteRecord): ActionButtonSpec[] => [
  {
    icon: { fontIconName: 'plus', weight: 400 },
    label: 'group:acceptInvite',
    // The group's id goes first and the invitation's own `id` second, as `groupInviteModify`
    // expects them.
    doFunction: () => groupInviteModify('accept', groupId, id),
    getError: ({ groupInvites }) => groupInvites.modify.acceptError,
  },
  {
    icon: { fontIconName: 'times', weight: 300 },
    label: 'group:cancelInvite',
    danger: true,
    doFunction: () => groupInviteModify('cancel', groupId, id),
    getError: ({ groupInvites }) => groupInvites.modify.cancelError,
  },
];
