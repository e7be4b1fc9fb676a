import type { MemberRow } from '../members/rows';
import { isStaff, may } from '../members/rules';
import type { GroupRole, GroupRow } from './rows';

export const roleIn = (group: GroupRow, member: MemberRow | undefined): GroupRole | undefined => {
  if (!member || !group.members.includes(member.id)) return undefined;
  if (group.admins.includes(member.id)) return 'admins';
  return group.mods.includes(member.id) ? 'mods' : 'members';
};

/** Whether the group itself may be known. */
export const maySeeGroup = (group: GroupRow, me: MemberRow | undefined): boolean =>
  group.status !== 'hidden' ||
  isStaff(me) ||
  (me !== undefined && (group.members.includes(me.id) || group.invited.some(({ to }) => to === me.id)));

/** Whether its posts, photos and members may be read. */
export const mayReadGroup = (group: GroupRow, me: MemberRow | undefined): boolean =>
  group.status === 'public' || isStaff(me) || roleIn(group, me) !== undefined;

const ranks: Record<GroupRole, number> = { members: 1, mods: 2, admins: 3 };

export const mayInGroup = (group: GroupRow, me: MemberRow | undefined, least: GroupRole): boolean => {
  const role = roleIn(group, me);
  return isStaff(me) || (role !== undefined && ranks[role] >= ranks[least]);
};

export const mayPostIn = (group: GroupRow, me: MemberRow | undefined): boolean =>
  may(me, 'post') && mayInGroup(group, me, group.posting);
