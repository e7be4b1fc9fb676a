/** Unread counts by site id ("1" on a single site). */
export type BadgeNumbers = Readonly<Record<string, { value: number }>>;

/** What a push message tells about unread counts. */
export interface BadgePayload {
  local?: boolean;
  isLocal?: boolean;
  site_id?: string | number;
  data?: { site_id?: string | number; badge_count?: string | number; component_name?: string };
}

/** The payload gets the id too: whoever handles the message next reads it there. */
function siteOf(payload: BadgePayload): string {
  if (!payload.site_id && payload.data?.site_id) payload.site_id = payload.data.site_id;
  return String(payload.site_id);
}

export function updatedBadgeNumbers(
  { badgeNumbers }: { badgeNumbers: BadgeNumbers },
  payload: BadgePayload,
  increment: number,
): BadgeNumbers {
  if (payload.local || payload.isLocal) return badgeNumbers;
  const site = siteOf(payload);
  const before = badgeNumbers[site];
  const sent = parseInt(String(payload.data?.badge_count), 10);
  return { ...badgeNumbers, [site]: { value: sent || (before ? before.value + increment : 0) } };
}

export function updatedMessageBadgeNumbers(
  badgeNumbers: BadgeNumbers,
  payload: BadgePayload,
  increment: number,
): BadgeNumbers {
  if (payload.local || payload.isLocal || payload.data?.component_name !== 'messages') return badgeNumbers;
  const site = siteOf(payload);
  return { ...badgeNumbers, [site]: { value: (badgeNumbers[site]?.value ?? 0) + increment } };
}
