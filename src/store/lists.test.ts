/*
 * Covers the status of lists from the reducers to the getters and request checks that read it. The
 * helper `run` feeds actions through a reducer from its start value, and the tables compare the
 * outcome with an idle list. Lists by filter, lists by owner, lists that hold their items and a
 * plain request each have their own tests, because they differ in details such as silent refreshes
 * and resets.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';

import type { AnyAction } from './actions';
import { combineSlices } from './combineSlices';
import { listRequestFilter, nestedListRequestFilter } from './epicHelpers';
import { createListReducers } from './listReducers';
import {
  getListState,
  getNestedListState,
  initialListState,
  updateListStateFailure,
  updateListStateLoading,
  updateListStateSuccess,
} from './listState';
import { createNestedListReducers } from './nestedListReducers';
import { createSimpleLoadingReducer } from './simpleLoadingReducer';
import type { RootState } from './state';

/**
 * In the order of the parameters they are spread into: request, loading, success, failure, reset.
 */
const types = [['ASK'], ['LOADING'], ['DONE'], ['FAILED'], ['NEW_PHOTO']] as const;
/**
 * The first call has no state and a type that no rule knows, so it yields the start values.
 */
const run = <S>(reducer: (state: S | undefined, action: AnyAction) => S, ...actions: AnyAction[]) =>
  actions.reduce<S>((state, action) => reducer(state, action), reducer(undefined, { type: '@@init' }));

const idle = { loadingState: 'idle', isLastPage: false, lastLoadedPage: 0, count: 0, errorMessage: null };
const done = { type: 'DONE', filter: 'all', page: 2, isLastPage: true, count: 31 };
const failed = { type: 'FAILED', filter: 'all', errorMessage: 'gone' };

describe('the status of a list', () => {
  const reducer = combineSlices(createListReducers('all', ...types));
  const refresh = { type: 'LOADING', filter: 'all', refresh: true };

  // Each row names only what differs from `idle`; the rest must have its idle value. A page
  // without a total overwrites the count with undefined rather than keeping the old one, and a
  // failure without a message yields the text 'default'.
  test.each<[what: string, actions: AnyAction[], status: object]>([
    ['nothing yet', [], {}],
    ['a page is coming', [{ type: 'LOADING', filter: 'all' }], { loadingState: 'loading' }],
    ['a refresh', [refresh], { loadingState: 'refreshing' }],
    ['a silent refresh', [{ ...refresh, silent: true }], { loadingState: 'loading' }],
    ['a page has come', [refresh, done], { lastLoadedPage: 2, isLastPage: true, count: 31 }],
    [
      'a page without a total',
      [{ ...done, count: undefined }],
      { lastLoadedPage: 2, isLastPage: true, count: undefined },
    ],
    ['a failure', [refresh, failed], { errorMessage: 'gone' }],
    ['a failure without words', [{ type: 'FAILED', filter: 'all' }], { errorMessage: 'default' }],
    ['asking again after a failure', [failed, { type: 'ASK', filter: 'all' }], {}],
    [
      'another list',
      [
        { ...done, filter: 'mine' },
        { ...failed, filter: 'mine' },
      ],
      {},
    ],
    ['a reset keeps the total', [done, failed, { type: 'NEW_PHOTO' }], { count: 31 }],
    ['another site', [done, { type: 'CHANGE_URL' }], { count: 31 }],
  ])('%s', (_what, actions, status) =>
    expect(run(reducer, ...actions)).toMatchObject({ ...idle, ...status }),
  );

  test('a fallback decides what the rules leave open', () => {
    // 'DONE' has a rule of its own and sets 31; 'LEFT' has none, so it reaches this fallback,
    // which makes it 30.
    const leaving = () => (state: number | undefined, action: AnyAction) =>
      action.type === 'LEFT' ? (state ?? 0) - 1 : (state ?? 0);
    const { count } = createListReducers('all', ...types, { count: leaving });
    expect(run(count, done, { type: 'LEFT' })).toBe(30);
  });

  // The same reference matters to whoever compares states by identity. A copy of the record passes
  // through with equal values.
  test('what isn’t concerned stays the very same record', () => {
    const before = run(reducer, done);
    expect(reducer(before, { type: 'ELSE' })).toBe(before);
    expect(reducer({ ...before }, { type: 'ELSE' })).toEqual(before);
  });
});

describe('the status of lists by owner', () => {
  const photos = combineSlices(
    createNestedListReducers('photos', ({ userId }) => userId as number, ...types),
  );
  // Replaces the filter too, so `done` and `failed`, written for 'all', can serve here.
  const of = (userId: Id, action: AnyAction) => ({ ...action, filter: 'photos', userId });
  // Unlike in a list by filter, `silent` makes no difference here: the state becomes 'refreshing'.
  const loading = { type: 'LOADING', refresh: true, silent: true };

  // Puts the reduced state under a slice name, as the getters expect it, and reads it back for one
  // owner. An owner without an entry gets the usual values, such as 'idle' and 0.
  const statusOf = (owner: Id, ...actions: AnyAction[]) => {
    const state = { members: { photos: run(photos, ...actions) } };
    const getters = getNestedListState(state, 'members', owner);
    return [
      getters.getLoadingState('photos'),
      getters.getLastLoadedPage('photos'),
      getters.getIsLastPage('photos'),
      getters.getCount('photos'),
      getters.getErrorMessage('photos'),
    ];
  };

  // Entries are kept by the owner's id as text, so 4 and '4' meet in one entry. Owner 9 stays
  // 'refreshing' when the page for owner 4 comes, and signing out clears the page but leaves the
  // total of 31.
  test.each<[what: string, owner: Id, actions: AnyAction[], status: unknown[]]>([
    ['an owner never asked for', 4, [], ['idle', 0, false, 0, null]],
    ['a silent refresh shows all the same', 4, [of(4, loading)], ['refreshing', 0, false, 0, null]],
    ['a number and its text are one owner', '4', [of(4, done)], ['idle', 2, true, 31, null]],
    [
      'one owner’s answer leaves the others waiting',
      9,
      [of(4, loading), of(9, loading), of(4, done)],
      ['refreshing', 0, false, 0, null],
    ],
    ['a failure', 4, [of(4, failed)], ['idle', 0, false, 0, 'gone']],
    [
      'signing out keeps the total',
      4,
      [of(4, done), { type: 'LOGOUT_SUCCESS' }],
      ['idle', 0, false, 31, null],
    ],
  ])('%s', (_what, owner, actions, status) => expect(statusOf(owner, ...actions)).toEqual(status));
});

test('which requests for a page may start', () => {
  // For `photos`, owner 4 is loading and owner 9 has its last page, while owner 12 has no entry in
  // either map.
  const state = {
    activities: {
      resting: idle,
      busy: { ...idle, loadingState: 'refreshing' },
      complete: { ...idle, isLastPage: true },
      failed: { ...idle, errorMessage: 'gone' },
    },
    photos: { all: { loadingState: Map({ 4: 'loading' }), isLastPage: Map({ 9: true }) } },
  } as unknown as RootState;
  const may = (filter: string, refresh = false) =>
    listRequestFilter(() => state, 'activities', { filter, refresh });
  const mayOwner = (owner: number) =>
    nestedListRequestFilter(() => state, 'photos', owner, { filter: 'all' });

  // A running request or a reached last page holds back the next page; an earlier failure doesn't,
  // so that it can be tried again.
  expect(['resting', 'busy', 'complete', 'failed'].filter(name => may(name))).toEqual(['resting', 'failed']);
  // A refresh starts from the first page, so neither of the two holds it back.
  expect(['resting', 'busy', 'complete'].every(name => may(name, true))).toBe(true);
  expect([4, 9, 12].filter(mayOwner)).toEqual([12]);
  // The state has no such slice: the plain getter then gives undefined, not 'idle'.
  expect(getListState(state, 'courses').getLoadingState('all')).toBeUndefined();
});

test('a list that holds its items', () => {
  // An empty page counts as the last one here.
  const page = (data: string[], refresh = false) =>
    updateListStateSuccess({ data, refresh, isLastPage: data.length === 0, lastLoadedPage: 1 });
  const first = page(['a', 'b'])(initialListState);
  // Loading clears the error and the failure sets it; neither touches the rows or the page already
  // there.
  const broken = updateListStateFailure({ error: 'gone' })(updateListStateLoading({})(first));
  expect(broken).toMatchObject({
    data: List(['a', 'b']),
    lastLoadedPage: 1,
    error: 'gone',
    loadingState: 'idle',
  });
  expect(updateListStateLoading({ refresh: true })(broken)).toMatchObject({
    error: null,
    loadingState: 'refreshing',
  });
  // Only rows with an `id` are checked for duplicates. Strings have none, so the second 'b' is
  // added.
  expect(page(['b'])(first).data).toEqual(List(['a', 'b', 'b']));
  // A refresh replaces the rows, even by an empty page, instead of adding to them.
  expect(page([], true)(first)).toMatchObject({ data: List(), isLastPage: true });
});

test('a request that is no list', () => {
  const reducer = createSimpleLoadingReducer('LOADING', 'DONE', 'FAILED');
  // `success` takes the value of the action's `action` field, which tells what has succeeded.
  const loaded = run(reducer, { type: 'LOADING' }, { type: 'DONE', data: 7, action: 'pinned' });
  expect(loaded).toEqual({ data: 7, loading: false, success: 'pinned', error: null });
  // Asking again keeps the old data, 7, while it takes back the earlier success.
  expect(reducer(loaded, { type: 'LOADING' })).toEqual({
    data: 7,
    loading: true,
    success: false,
    error: null,
  });
  expect(reducer(loaded, { type: 'FAILED', errorCode: 'no_room' })).toMatchObject({ error: 'no_room' });
  // A change of site resets the lists above but leaves this state the very same object.
  expect(reducer(loaded, { type: 'CHANGE_URL' })).toBe(loaded);
});
