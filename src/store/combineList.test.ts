/*
 * Plays the same actions through two combined reducers, one for a single list and one for lists by
 * owner, and expects `pageAfter` to name the same next page for both. Rows are plain numbers, ten
 * to a page, so a removal can be checked by counting.
 */
import { List, Map } from 'immutable';

import type { AnyAction } from './actions';
import { combineList, combineOwnerLists } from './combineList';
import { createListReducers } from './listReducers';
import { type FilterListState, type NestedListState, pageAfter } from './listState';
import { createNestedListReducers } from './nestedListReducers';

const types = [['ASK'], ['LOADING'], ['DONE'], ['FAILED']] as const;
const range = (from: number, to: number) => Array.from({ length: to - from }, (_, at) => from + at);
const page = (number: number, isLastPage = false) => ({
  type: 'DONE',
  filter: 'all',
  owner: 4,
  page: number,
  isLastPage,
  count: 40,
  rows: range((number - 1) * 10, number * 10),
});
/**
 * None of the groups in `types` holds GONE, so page and loading state stay as they were and the
 * combiner takes the shorter list for a loss of rows.
 */
const gone = (...rows: number[]) => ({ type: 'GONE', rows });

function rowsOf(rows: List<number>, { type, ...action }: AnyAction): List<number> {
  const changed = action.rows as number[];
  // Nothing drops duplicates here, so the case that fills page 2 again sends just the missing row
  // 20.
  if (type === 'DONE') return rows.concat(changed);
  return type === 'GONE' ? rows.filter(row => !changed.includes(row)) : rows;
}

const plain = combineList<FilterListState & { ids: List<number> }>({
  ids: (ids = List<number>(), action) => rowsOf(ids, action),
  ...createListReducers('all', ...types),
});
const owned = combineOwnerLists<NestedListState & { ids: Map<string, List<number>> }>({
  ids: (ids = Map<string, List<number>>(), action) =>
    ids.update('4', List<number>(), rows => rowsOf(rows, action)),
  ...createNestedListReducers('all', () => 4, ...types),
});

// With 20 rows loaded, losing one leaves 19: page 2 is no longer full and is asked for again.
// Losing 12 of 30 leaves 18, again page 2. After a last page the number stays at 3.
test.each<[what: string, actions: AnyAction[], next: number]>([
  ['nothing has left', [page(1), page(2)], 3],
  ['one of two pages has left', [page(1), page(2), gone(3)], 2],
  ['more than a page has left', [page(1), page(2), page(3), gone(...range(0, 12))], 2],
  ['some of the only page have left', [page(1), gone(1, 2)], 1],
  ['the page has been filled again', [page(1), page(2), gone(3), { ...page(2), rows: [20] }], 3],
  ['there is nothing after it', [page(1), page(2, true), gone(3)], 3],
])('the next page when %s', (_what, actions, next) => {
  const state = actions.reduce(plain, plain(undefined, { type: '@@init' }));
  expect(pageAfter(state)).toBe(next);
  const ofOwner = actions.reduce(owned, owned(undefined, { type: '@@init' }));
  expect(
    pageAfter({ lastLoadedPage: ofOwner.lastLoadedPage.get('4') ?? 0, thinned: ofOwner.thinned?.get('4') }),
  ).toBe(next);
});
