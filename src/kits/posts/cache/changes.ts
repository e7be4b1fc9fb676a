import type { Map } from 'immutable';

import { parseIntSafe, type Id } from '@/common/records';
import { storeRecords } from '@/store/reducerHelpers';

import type { ActivityUpdates, FavoriteAction } from '../actions';
import type { CachedActivity } from '../records';
import { BuddyPressScopes } from '../vocabulary';

export type ById = Map<string, CachedActivity>;
type Counts = readonly { id: Id; count: number }[];

/** Sets fields; of a post that isn't there an entry with only these is made. */
export const setFields = (byId: ById, id: Id, fields: Partial<CachedActivity>): ById =>
  storeRecords(byId, { [id]: { ...(byId.get(String(id)) as CachedActivity), ...fields } });

export function changeCached(
  byId: ById,
  id: Id | null | undefined,
  change: (record: CachedActivity) => Partial<CachedActivity>,
): ById {
  const record = byId.get(String(id));
  return record ? storeRecords(byId, { [String(id)]: { ...record, ...change(record) } }) : byId;
}

function countReaction(counts: Counts, id: Id, isRemoval: boolean, previous?: Id | null): Counts {
  if (previous && previous !== id) return countReaction(countReaction(counts, previous, true), id, isRemoval);
  if (!counts.some(entry => entry.id === id)) return isRemoval ? counts : [...counts, { id, count: 1 }];
  return counts
    .map(entry => (entry.id === id ? { ...entry, count: entry.count + (isRemoval ? -1 : 1) } : entry))
    .filter(({ count }) => count !== 0);
}

/** A like or reaction as it shows before the site has answered. */
export function react(
  record: CachedActivity,
  action: FavoriteAction,
  reaction: Id | undefined,
): Partial<CachedActivity> {
  const isAdded = action === 'favorite' || action === 'reaction';
  const favorite_count = String(parseIntSafe(record.favorite_count) + (isAdded ? 1 : -1));
  if (action !== 'reaction' && action !== 'unreaction')
    return { favorite_count, favorited: !record.favorited };
  return {
    favorite_count,
    reacted_counts: countReaction(
      record.reacted_counts ?? [],
      reaction ?? 0,
      !isAdded,
      record.reacted_id,
    ) as CachedActivity['reacted_counts'],
    reacted_id: isAdded ? (reaction as number) : null,
  };
}

/** A feed has one pinned post; the feed of all and those of groups don't know of each other's. */
export function pin(byId: ById, pinnedId: Id, filter: string): ById {
  const isRival = (record: CachedActivity) => {
    const isInGroup = record.component === BuddyPressScopes.groups;
    return (filter === 'all' && !isInGroup) || (filter === BuddyPressScopes.groups && isInGroup);
  };
  return byId.withMutations(next => {
    byId.forEach((record, id) => {
      if (id === String(pinnedId)) next.set(id, { ...record, is_pinned: !record.is_pinned });
      else if (record.is_pinned && isRival(record)) next.set(id, { ...record, is_pinned: false });
    });
  });
}

/** What an edit shows at once, in the form of the site's records; attachments come with the answer. */
export function shownByEdit(updates: ActivityUpdates): Partial<CachedActivity> {
  const { content, privacy, post_title, component, primary_item_id } = updates;
  return {
    ...(content !== undefined && { content: { rendered: content, raw: content } }),
    ...(privacy !== undefined && { privacy }),
    ...(post_title !== undefined && { post_title }),
    ...(component && { component, primary_item_id: Number(primary_item_id) }),
  };
}
