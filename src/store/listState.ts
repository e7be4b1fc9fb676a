import { List, type Map } from 'immutable';

import type { Id } from '@/common/records';

export type LoadingState = 'idle' | 'loading' | 'refreshing';

/** Rows of the loaded pages, after some have left the list. */
export interface Thinned {
  rows: number; // still there
  gone: number; // since the last page came
}

/** How far a list has been loaded. */
export interface LoadedPages {
  lastLoadedPage: number; // from 1; 0: none yet
  thinned?: Thinned; // absent: every row is still there
}

/** A list that holds its items itself. */
export interface ListState<T = unknown> extends LoadedPages {
  data: List<T>;
  loadingState: LoadingState;
  error: unknown;
  isLastPage: boolean;
}

/** What a list was last asked for (its search and filters), and what its rows answer. */
export interface Question {
  asked?: string;
  answered?: string;
}

/** Where a list of a slice stands, kept under the list's filter. The slice adds its `ids`. */
export interface FilterListState extends LoadedPages {
  loadingState: LoadingState;
  isLastPage: boolean;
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
} & { readonly question?: Map<string, Question>; readonly thinned?: Map<string, Thinned> };

/**
 * The page to ask for next. Where rows have left, those after them have moved up on the site: the last page is asked
 * for again, or an earlier one.
 */
export function pageAfter({ lastLoadedPage, thinned }: LoadedPages): number {
  if (!thinned) return lastLoadedPage + 1;
  const { rows, gone } = thinned;
  return Math.floor((lastLoadedPage * rows) / (rows + gone)) + 1;
}

/** The pages once rows have left the list. Without any it begins anew. */
export const withoutRows = (
  { lastLoadedPage, thinned }: LoadedPages,
  rowsBefore: number,
  rows: number,
): LoadedPages => {
  if (rows >= rowsBefore) return { lastLoadedPage, thinned };
  if (rows === 0) return { lastLoadedPage: 0, thinned: undefined };
  return { lastLoadedPage, thinned: { rows, gone: (thinned?.gone ?? 0) + rowsBefore - rows } };
};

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
    thinned: undefined,
  });

export const updateListStateFailure =
  ({ error }: { error: unknown }): Update =>
  state => ({ ...state, loadingState: 'idle', error });

/** Of the app's state, or of a slice that is itself made of such lists. */
export type KeyIn<S> = keyof S & string;

type Slices = Partial<Record<string, Record<string, FilterListState | undefined>>>;

const reader =
  <F extends keyof FilterListState>(field: F) =>
  <S extends object>(state: S, slice: KeyIn<S>) =>
  (filter: string): FilterListState[F] =>
    // A build without the feature has no such slice: then there is no value.
    (state as Slices)[slice]?.[filter]?.[field] as FilterListState[F];

export const getIsPulledState = reader('isPulled');
export const getIsLastPage = reader('isLastPage');
export const getLastLoadedPage = reader('lastLoadedPage');
export const getNextPage =
  <S extends object>(state: S, slice: KeyIn<S>) =>
  (filter: string) =>
    pageAfter((state as Slices)[slice]?.[filter] ?? { lastLoadedPage: 0 });
export const getLoadingState = reader('loadingState');
export const getErrorMessage = reader('errorMessage');
export const getCount = reader('count');

const isAnswered = ({ asked, answered }: Question = {}) => asked === answered;

/** Getters by filter, which screens get together with the items and the request. */
export const getListState = <S extends object>(state: S, slice: KeyIn<S>) => ({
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
  <F extends Exclude<keyof NestedListState, 'question' | 'thinned'>>(field: F, usual: FilterListState[F]) =>
  <S extends object>(state: S, slice: KeyIn<S>, owner: Id) =>
  (filter: string): FilterListState[F] =>
    ((state as NestedSlices)[slice]?.[filter]?.[field].get(String(owner)) as FilterListState[F]) || usual;

export const getNestedIsLastPage = nestedReader('isLastPage', false);
export const getNestedLastLoadedPage = nestedReader('lastLoadedPage', 0);
export const getNestedNextPage =
  <S extends object>(state: S, slice: KeyIn<S>, owner: Id) =>
  (filter: string): number => {
    const lists = (state as NestedSlices)[slice]?.[filter];
    const [key, lastLoadedPage] = [String(owner), getNestedLastLoadedPage(state, slice, owner)(filter)];
    return pageAfter({ lastLoadedPage, thinned: lists?.thinned?.get(key) });
  };
export const getNestedLoadingState = nestedReader('loadingState', 'idle');
export const getNestedErrorMessage = nestedReader('errorMessage', null);
export const getNestedCount = nestedReader('count', 0);

export const getNestedListState = <S extends object>(state: S, slice: KeyIn<S>, owner: Id) => ({
  getIsLastPage: getNestedIsLastPage(state, slice, owner),
  getLastLoadedPage: getNestedLastLoadedPage(state, slice, owner),
  getLoadingState: getNestedLoadingState(state, slice, owner),
  getErrorMessage: getNestedErrorMessage(state, slice, owner),
  getCount: getNestedCount(state, slice, owner),
  getIsAnswered: (filter: string) =>
    isAnswered((state as NestedSlices)[slice]?.[filter]?.question?.get(String(owner))),
});
