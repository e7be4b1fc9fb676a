import type { List } from 'immutable';

import { type Id, isSameId } from '@/common/records';

/** The entry of the record's id replaced; the very same list when there is none. */
export function replaceInListById<T extends { id: Id }, N extends { id: Id }>(
  list: List<T>,
  record: N,
  creator: (old: T, next: N) => T,
): List<T> {
  const at = list.findIndex(entry => isSameId(entry.id, record.id));
  const old = at < 0 ? undefined : list.get(at);
  return old ? list.set(at, creator(old, record)) : list;
}

export function findBuyId(
  list: Iterable<{ ID: Id; post_title: string }> | null | undefined,
  id: Id | null | undefined,
): string {
  return [...(list ?? [])].find(entry => isSameId(entry.ID, id))?.post_title ?? '';
}
