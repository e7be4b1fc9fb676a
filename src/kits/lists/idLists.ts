import { List } from 'immutable';

import { type Id, isSameId } from '@/common/records';

/** A page replaces the list or follows it. Posts written meanwhile push others onto the next page: those stay where they are. */
export function withPage<T extends Id>(ids: List<T>, page: readonly T[], isRefresh?: boolean): List<T> {
  if (isRefresh) return List(page);
  const known = new Set(ids);
  return ids.concat(page.filter(id => !known.has(id)));
}

export function without(ids: List<number>, id: Id): List<number> {
  const at = ids.findIndex(each => isSameId(each, id));
  return at < 0 ? ids : ids.delete(at);
}

export const withFirst = (ids: List<number>, id: Id): List<number> => without(ids, id).unshift(Number(id));
