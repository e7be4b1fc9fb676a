/*
 * Sends the request to join or leave a group and gives orDone a second way to settle it: fetching
 * the group and comparing its membership with what was asked for.
 */
import type { AxiosApi } from '@/api/AxiosApi';
import type { Cancelable } from '@/api/cancelable';
import { orDone } from '@/api/orGone';
import { isOutOfSight } from '@/common/errors';
import type { Id } from '@/common/records';
import type { JoinAction } from '@/kits/groups/groupActions';
import type { GroupMembershipRecord } from '@/records/groups';
import type { RootState } from '@/store/state';

/** Joins, or leaves. Sites refuse what is done already, as after an answer that got lost: the group itself tells. */
export function changeMembership(
  api: AxiosApi,
  { auth: { token }, user, config }: RootState,
  groupId: Id,
  action: JoinAction,
): Cancelable<GroupMembershipRecord> {
  const isJoining = action === 'join_group';
  const memberId = user.userObject?.id ?? 0;
  const change = isJoining
    ? api.joinGroup(token, groupId, memberId)
    : api.leaveGroup(token, groupId, memberId);
  const askForGroup = () =>
    api.fetchGroup(token, { _embed: true }, groupId, config.app_id ?? '', config.app_version ?? '').promise;
  // A record means that the group is already as wanted; undefined leaves that unconfirmed. If
  // is_member is false, leaving yields a record with the group and joining yields undefined. A
  // group that is out of sight counts only for leaving, and its record is empty.
  return orDone(change, () =>
    askForGroup().then(
      group => (Boolean(group.is_member) === isJoining ? { _embedded: { group: [group] } } : undefined),
      (error: unknown) => (!isJoining && isOutOfSight(error) ? {} : undefined), // a hidden one
    ),
  );
}
