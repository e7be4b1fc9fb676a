import type { GroupRecord } from '@/api/records/groups';

interface Roles {
  is_admin?: boolean;
  loggedin_user_permissions?: { is_admin?: boolean };
}

/** Of a group's record: whether the member organises it. Of the member's own: whether of the site. */
export const isUserAdmin = (record: Roles | null | undefined): boolean =>
  record?.is_admin ?? record?.loggedin_user_permissions?.is_admin ?? false;

/** Whom a group's settings let do something. */
export const GroupPermissions = { members: 'members', mods: 'mods', admins: 'admins' } as const;
export type GroupPermission = keyof typeof GroupPermissions;

type Member = Pick<GroupRecord, 'is_admin' | 'is_mod' | 'is_member'>;

export function isUserAuthorisedForGroupActions(
  group: Member | null | undefined,
  permission: string | undefined,
): boolean {
  if (group?.is_admin) return true;
  if (group?.is_mod) return permission === 'members' || permission === 'mods';
  return Boolean(group?.is_member) && permission === 'members';
}

export const isUserAuthorizedForMediaActions = (
  userId: number | undefined,
  ownerId: number | undefined,
  group?: Member | null,
): boolean => userId === ownerId || Boolean(group?.is_admin || group?.is_mod);
