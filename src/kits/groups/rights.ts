import type { GroupRecord } from '@/records/groups';

interface Roles {
  is_admin?: boolean;
  loggedin_user_permissions?: { is_admin?: boolean };
}

/** Of a group's record: whether the member organises it. Of the member's own: whether of the site. */
export const isUserAdmin = (record: Roles | null | undefined): boolean =>
  record?.is_admin ?? record?.loggedin_user_permissions?.is_admin ?? false;

/** Strangers to a private group see no more than its name. */
export const mayReadGroup = (
  group: Pick<Partial<GroupRecord>, 'is_member' | 'status'>,
  user: Roles | null | undefined,
): boolean => Boolean(group.is_member) || group.status !== 'private' || isUserAdmin(user);

type Member = Pick<GroupRecord, 'is_admin' | 'is_mod' | 'is_member'>;

/** A group's settings let "members", "mods" or only "admins" do something. */
export function isUserAuthorisedForGroupActions(
  group: Member | null | undefined,
  permission: string | undefined,
): boolean {
  if (group?.is_admin) return true;
  if (group?.is_mod) return permission === 'members' || permission === 'mods';
  return Boolean(group?.is_member) && permission === 'members';
}
