/*
 * Builds the accept and reject buttons for one join request. Pressing one yields a
 * groupRequestModifyRequest action made from the group's id and the request's own id, not the
 * user's.
 */
import type { Id } from '@/common/records';
import { groupRequestModifyRequest } from '@/kits/groups/requestActions';
import type { GroupRequestRecord } from '@/records/groups';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

/** An organiser's answers to somebody who would like to join. */
export const groupRequestActions = (
  groupId: Id,
  { id }: GroupRequestRecord,
): ActionButtonSpec<MemberViewModel>[] => [
  {
    icon: { fontIconName: 'user-plus', weight: 400 },
    label: 'members:acceptGroupRequest',
    // doFunction returns the action and dispatches nothing itself, so that is left to the caller.
    doFunction: () => groupRequestModifyRequest('accept', groupId, id),
  },
  {
    icon: { fontIconName: 'user-minus', weight: 400 },
    label: 'members:rejectGroupRequest',
    doFunction: () => groupRequestModifyRequest('reject', groupId, id),
  },
];
