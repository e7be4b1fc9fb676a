import type { Site } from '../../core/types';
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

const ranks: Record<GroupRole, number> = { members: 1, mods: 2, admins: 3 };

/** Whoever is kept out stays on the organisers' list, and has no part in the group. */
export const activeRoleIn = (group: GroupRow, me: MemberRow | undefined): GroupRole | undefined =>
  me && group.banned.includes(me.id) ? undefined : roleIn(group, me);

export const mayInGroup = (group: GroupRow, me: MemberRow | undefined, least: GroupRole): boolean => {
  const role = activeRoleIn(group, me);
  return isStaff(me) || (role !== undefined && ranks[role] >= ranks[least]);
};

/** Whether its posts, photos and members may be read. */
export const mayReadGroup = (group: GroupRow, me: MemberRow | undefined): boolean =>
  group.status === 'public' || mayInGroup(group, me, 'members');

/** What lies in a group is tidied up by those who run it, too. */
export const mayTidy = (
  { db }: Site,
  me: MemberRow | undefined,
  { author, group }: { author: number; group: number },
): boolean => {
  const owner = db.groups.get(group);
  return me?.id === author || isStaff(me) || (owner !== undefined && mayInGroup(owner, me, 'mods'));
};

export const mayPostIn = (group: GroupRow, me: MemberRow | undefined): boolean =>
  may(me, 'post') && mayInGroup(group, me, group.posting);
