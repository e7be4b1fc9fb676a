import type { MemberRecord } from '@/records/members';
import { useAppSelector } from '@/store/hooks';

const canModerate = (member: Partial<MemberRecord> | null) =>
  member?.loggedin_user_permissions?.can_moderate === true;

/** Moderators may look through another member's eyes, and from there through the next one's, but not their own. */
export const useMayViewAs = (id: number | undefined, isOwnAccount: boolean): boolean =>
  useAppSelector(({ user: { userObject, restoreUser, isViewingAsUserId } }) => {
    if (isOwnAccount) return false;
    return isViewingAsUserId ? canModerate(restoreUser) && restoreUser?.id !== id : canModerate(userObject);
  });
