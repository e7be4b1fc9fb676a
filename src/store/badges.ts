import { type Id, parseIntSafe } from '@/common/records';

/** Unread counts by site id ("1" on a single site). */
export type BadgeNumbers = Readonly<Record<string, { value: number }>>;

/** The slices that keep them; a build may lack either. */
export type CountedSlices = Partial<Record<'firebase' | 'messages', { badgeNumbers?: BadgeNumbers }>>;

/** What a push message tells about unread counts. */
export interface BadgePayload {
  local?: boolean;
  isLocal?: boolean;
  site_id?: Id;
  data?: { site_id?: Id; badge_count?: string | number; component_name?: string };
}

function siteOf({ local, isLocal, site_id: id, data }: BadgePayload): string | undefined {
  const site = id || data?.site_id;
  return site && !local && !isLocal ? String(site) : undefined;
}

/** A message of the app itself, or one that names no site, counts nowhere. */
export function updatedBadgeNumbers(
  { badgeNumbers }: { badgeNumbers: BadgeNumbers },
  payload: BadgePayload,
  increment: number,
): BadgeNumbers {
  const site = siteOf(payload);
  if (!site) return badgeNumbers;
  const before = badgeNumbers[site];
  const sent = parseIntSafe(payload.data?.badge_count);
  return { ...badgeNumbers, [site]: { value: sent || (before ? before.value + increment : 0) } };
}

export function updatedMessageBadgeNumbers(
  badgeNumbers: BadgeNumbers,
  payload: BadgePayload,
  increment: number,
): BadgeNumbers {
  const site = payload.data?.component_name === 'messages' ? siteOf(payload) : undefined;
  if (!site) return badgeNumbers;
  return { ...badgeNumbers, [site]: { value: (badgeNumbers[site]?.value ?? 0) + increment } };
}
