import { type List, Map } from 'immutable';

import type { AnyAction } from './actions';
import { combineSlices, type Reducers } from './combineSlices';
import { type FilterListState, type NestedListState, type Thinned, withoutRows } from './listState';

type Ids = List<unknown>;
type Reducer<S> = (state: Partial<S> | undefined, action: AnyAction) => S;

/**
 * One reducer over the fields of a list. Rows that leave it by themselves (deleted, marked, moved, blocked) are noted, so
 * that the next page begins where the rows now end, and the list counts them no more.
 */
export function combineList<S extends FilterListState & { ids: Ids }>(reducers: Reducers<S>): Reducer<S> {
  const reduce = combineSlices(reducers);
  return (before, action) => {
    const next = reduce(before, action);
    const rows = before?.ids?.size ?? 0;
    const { ids, isLastPage, lastLoadedPage, loadingState, count } = next;
    const isOwnChange = loadingState === before?.loadingState && lastLoadedPage === before.lastLoadedPage;
    if (ids.size >= rows || !isOwnChange) return next;
    return {
      ...next,
      count: count === before.count ? Math.max(0, count - rows + ids.size) : count,
      ...(isLastPage ? undefined : withoutRows(next, rows, ids.size)),
    };
  };
}

/** The same for one list per owner. The rows are its `ids`, or what `rowsOf` gives. */
export function combineOwnerLists<S extends NestedListState & { ids: Map<string, Ids> }>(
  reducers: Reducers<S>,
): Reducer<S>;
export function combineOwnerLists<S extends NestedListState>(
  reducers: Reducers<S>,
  rowsOf: (state: Partial<S>) => Map<string, Ids> | undefined,
): Reducer<S>;
export function combineOwnerLists<S extends NestedListState>(
  reducers: Reducers<S>,
  rowsOf = (state: Partial<S>) => (state as { ids?: Map<string, Ids> }).ids,
): Reducer<S> {
  const reduce = combineSlices(reducers);
  return (before, action) => {
    const next = reduce(before, action);
    const { isLastPage, lastLoadedPage, loadingState } = next;
    if (!before || loadingState !== before.loadingState || lastLoadedPage !== before.lastLoadedPage)
      return next;
    const rowsBefore = rowsOf(before);
    const rows = rowsOf(next);
    if (rows === rowsBefore) return next;
    let [pages, thinned] = [lastLoadedPage, next.thinned ?? Map<string, Thinned>()];
    lastLoadedPage.forEach((page, owner) => {
      const left = rows?.get(owner)?.size;
      const earlier = rowsBefore?.get(owner)?.size ?? 0;
      if (left === undefined || left >= earlier || isLastPage.get(owner)) return;
      const now = withoutRows({ lastLoadedPage: page, thinned: thinned.get(owner) }, earlier, left);
      pages = pages.set(owner, now.lastLoadedPage);
      thinned = now.thinned ? thinned.set(owner, now.thinned) : thinned.delete(owner);
    });
    return thinned === next.thinned && pages === lastLoadedPage
      ? next
      : { ...next, lastLoadedPage: pages, thinned };
  };
}
