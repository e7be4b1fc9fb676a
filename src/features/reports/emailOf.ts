import type { MemberRecord } from '@/records/members';

/** The signed-in member's address; older sites give it inside the record that they embed. */
export const emailOf = (member: Partial<MemberRecord> | null | undefined): string =>
  member?.user_email || member?.member_rest?.user_email || '';
