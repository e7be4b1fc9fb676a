/*
 * Renders the hook with one list state after another, then reaches the end of the list and
 * compares the loads that were asked for. In the expected arrays true stands for a load from the
 * start and false for the next page.
 */
import { act } from '@testing-library/react';
import { List } from 'immutable';

import { initialListState, type ListState } from '@/store/listState';
import { renderInApp } from '@/testing/renderInApp';

import { useRequestPages } from './useRequestPages';

/**
 * Page 1 counts as loaded unless more says otherwise, since loadMore does nothing at page 0.
 */
const page = (size: number, more: Partial<ListState> = {}): ListState => ({
  ...initialListState,
  data: List(Array.from({ length: size }, (_, id) => ({ id }))),
  lastLoadedPage: 1,
  ...more,
});

test.each([
  ['the next page follows', [page(10)], [false]],
  ['nothing follows the last one', [page(8, { isLastPage: true })], []],
  ['a page with a gap is asked for anew', [page(10), page(9)], [true, true]],
  ['so is the list after a gap in several pages', [page(20), page(19)], [true]],
  ['once only', [page(20), page(19), page(19, { loadingState: 'refreshing' }), page(10)], [false]],
  ['nothing is missed at the end', [page(8, { isLastPage: true }), page(7, { isLastPage: true })], []],
])('at the end of the requests %s', (_, states, asked) => {
  const calls: boolean[] = [];
  // Replaced on every render, so the call below uses the function made for the last list.
  let loadMore = () => {};
  const Requests = ({ list }: { list: ListState }) => {
    ({ loadMore } = useRequestPages(list, refresh => void calls.push(refresh)));
    return null;
  };
  // The default only satisfies the type; each row above has at least one state.
  const [first = page(0), ...others] = states;
  const { rerender } = renderInApp(<Requests list={first} />);
  for (const list of others) rerender(<Requests list={list} />);
  act(() => loadMore());
  expect(calls).toEqual(asked);
});
