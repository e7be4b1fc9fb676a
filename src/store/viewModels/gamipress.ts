import type { MemberRecord } from '@/records/members';

interface Placement {
  showPoints?: boolean;
  showRanks?: boolean;
  showAchievements?: boolean;
}

/** A member's points, ranks and achievements, as far as the place shows them. */
export const getGamipressBadgeData = (
  placement: Placement | null | undefined,
  member: Partial<MemberRecord> | null | undefined,
) => ({
  points: (placement?.showPoints && member?.user_points) || [],
  ranks: (placement?.showRanks && member?.user_ranks) || [],
  achievements: (placement?.showAchievements && member?.user_achievements) || [],
});

export type GamipressBadgeData = ReturnType<typeof getGamipressBadgeData>;
