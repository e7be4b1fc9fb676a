import { List, type Map } from 'immutable';

import type { SliceKey } from './state';

export type LoadingState = 'idle' | 'loading' | 'refreshing';

/**
 * How many pages of a list are there, from 1; 0: none yet. Broken once rows have left it: 1.9 of 2 pages are still
 * there. So `pageAfter` tells which page comes next, never this number and one.
 */
export type LoadedPages = number;

/** A list that holds its items itself. */
export interface ListState<T = unknown> {
  data: List<T>;
  loadingState: LoadingState;
  error: unknown;
  isLastPage: boolean;
  lastLoadedPage: LoadedPages;
}

/** What a list was last asked for (its search and filters), and what its rows answer. */
export interface Question {
  asked?: string;
  answered?: string;
}

/** Where a list of a slice stands, kept under the list's filter. The slice adds its `ids`. */
export interface FilterListState {
  loadingState: LoadingState;
  isLastPage: boolean;
  lastLoadedPage: LoadedPages;
  question?: Question;
  count: number; // on the site
  errorMessage: string | null;
  isPulled?: boolean; // the member has pulled the list down
  valid?: boolean; // absent: true
}

/** The same for one list per owner: maps from the owner's id as text. */
export type NestedListState = {
  readonly [F in 'loadingState' | 'isLastPage' | 'lastLoadedPage' | 'count' | 'errorMessage']: Map<
    string,
    FilterListState[F]
  >;
} & { readonly question?: Map<string, Question> };

/** The page to ask for next. Where rows have left, those after them have moved up into the last one. */
export const pageAfter = (lastLoadedPage: LoadedPages): number => Math.floor(lastLoadedPage) + 1;

/** How many pages are still there once rows have left the list. */
export const pagesLeft = (lastLoadedPage: LoadedPages, rowsBefore: number, rows: number): LoadedPages =>
  rows < rowsBefore ? (lastLoadedPage * rows) / rowsBefore : lastLoadedPage;

const idOf = (row: unknown) => (row as { id?: unknown } | null)?.id;

/** What a page adds: records that have moved onto it from the page before are there already. */
export function newRows<T>(rows: Iterable<T>, page: Iterable<T>): T[] {
  const known = new Set(Array.from(rows, idOf));
  return [...page].filter(row => idOf(row) === undefined || !known.has(idOf(row)));
}

export const initialListState: ListState<never> = {
  data: List(),
  loadingState: 'idle',
  error: null,
  isLastPage: false,
  lastLoadedPage: 0,
};

type Update = <T>(state: ListState<T>) => ListState<T>;

export const updateListStateLoading =
  ({ refresh }: { refresh?: boolean }): Update =>
  state => ({ ...state, loadingState: refresh ? 'refreshing' : 'loading', error: null });

export const updateListStateSuccess =
  <T>(action: { refresh?: boolean; data: Iterable<T>; isLastPage: boolean; lastLoadedPage: number }) =>
  (state: ListState<T>): ListState<T> => ({
    ...state,
    data: action.refresh ? List(action.data) : state.data.concat(newRows(state.data, action.data)),
    loadingState: 'idle',
    isLastPage: action.isLastPage,
    lastLoadedPage: action.lastLoadedPage,
  });

export const updateListStateFailure =
  ({ error }: { error: unknown }): Update =>
  state => ({ ...state, loadingState: 'idle', error });

/** The app's state, or a slice that is itself made of such lists. */
type Holder = object;
type Key = SliceKey | (string & {});

type Slices = Partial<Record<string, Record<string, FilterListState | undefined>>>;

const reader =
  <F extends keyof FilterListState>(field: F) =>
  (state: Holder, slice: Key) =>
  (filter: string): FilterListState[F] =>
    // A build without the feature has no such slice: then there is no value.
    (state as Slices)[slice]?.[filter]?.[field] as FilterListState[F];

export const getIsPulledState = reader('isPulled');
export const getIsLastPage = reader('isLastPage');
export const getLastLoadedPage = reader('lastLoadedPage');
export const getLoadingState = reader('loadingState');
export const getErrorMessage = reader('errorMessage');
export const getCount = reader('count');

const isAnswered = ({ asked, answered }: Question = {}) => asked === answered;

/** Getters by filter, which screens get together with the items and the request. */
export const getListState = (state: Holder, slice: Key) => ({
  getIsPulledState: getIsPulledState(state, slice),
  getIsLastPage: getIsLastPage(state, slice),
  getLastLoadedPage: getLastLoadedPage(state, slice),
  getLoadingState: getLoadingState(state, slice),
  getErrorMessage: getErrorMessage(state, slice),
  getCount: getCount(state, slice),
  /** Whether the rows are those that were asked for last: after a search that failed they are older ones. */
  getIsAnswered: (filter: string) => isAnswered((state as Slices)[slice]?.[filter]?.question),
  getValid: (filter: string) => (state as Slices)[slice]?.[filter]?.valid ?? true,
});

type NestedSlices = Partial<Record<string, Record<string, NestedListState | undefined>>>;

const nestedReader =
  <F extends Exclude<keyof NestedListState, 'question'>>(field: F, usual: FilterListState[F]) =>
  (state: Holder, slice: Key, owner: number | string) =>
  (filter: string): FilterListState[F] =>
    ((state as NestedSlices)[slice]?.[filter]?.[field].get(String(owner)) as FilterListState[F]) || usual;

export const getNestedIsLastPage = nestedReader('isLastPage', false);
export const getNestedLastLoadedPage = nestedReader('lastLoadedPage', 0);
export const getNestedLoadingState = nestedReader('loadingState', 'idle');
export const getNestedErrorMessage = nestedReader('errorMessage', null);
export const getNestedCount = nestedReader('count', 0);

export const getNestedListState = (state: Holder, slice: Key, owner: number | string) => ({
  getIsLastPage: getNestedIsLastPage(state, slice, owner),
  getLastLoadedPage: getNestedLastLoadedPage(state, slice, owner),
  getLoadingState: getNestedLoadingState(state, slice, owner),
  getErrorMessage: getNestedErrorMessage(state, slice, owner),
  getCount: getNestedCount(state, slice, owner),
  getIsAnswered: (filter: string) =>
    isAnswered((state as NestedSlices)[slice]?.[filter]?.question?.get(String(owner))),
});
