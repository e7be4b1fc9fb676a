import type { MemberRecord } from '@/records/members';

export type UserAnswer = Partial<MemberRecord> & { platform_user?: Partial<MemberRecord> };

/** At a sign-in the user's own fields win over those of the community's record. */
export function toSignedInMember({ platform_user: ofCommunity, ...own }: UserAnswer): Partial<MemberRecord> {
  return { ...ofCommunity, ...own };
}
