/*
 * Tracks how far the paged lists of members behind each part of a thing are loaded, in nested
 * immutable maps. A part goes from pageLoading to pageLoaded or pageFailed, each of which returns
 * a new state, while addPage stores the records themselves. mayLoadPage decides from the result of
 * readPageState whether another request may start. Map here is Immutable's, so the built-in one is
 * written globalThis.Map.
 */
import { Map } from 'immutable';

import type { Id } from '@/common/records';

/** A value for each part of a thing: a post's reactions, a poll's options. */
export type ByPart<T> = Map<Id, Map<Id, T>>;

/** How far the lists of the members behind each part are loaded. */
export interface PageStates {
  lastLoadedPage: ByPart<number>;
  isLastPage: ByPart<boolean>;
  loadingState: ByPart<'idle' | 'loading' | 'refreshing'>;
  errorMessage: ByPart<string | null>;
}

type At = readonly [thing: Id, part: Id];

export const MEMBERS_PER_PAGE = 20;

export const initialPageStates: PageStates = {
  lastLoadedPage: Map(),
  isLastPage: Map(),
  loadingState: Map(),
  errorMessage: Map(),
};

/**
 * Makes the inner map when a thing gets its first value; the other parts of the thing keep theirs.
 */
const setPart = <T>(parts: ByPart<T>, [thing, part]: At, value: T): ByPart<T> =>
  parts.set(thing, (parts.get(thing) ?? Map<Id, T>()).set(part, value));

/**
 * A refresh replaces the list, any other page goes to its end: 20 records and a page of 5 make 25.
 * Duplicates aren't removed.
 */
export const addPage = <R>(
  lists: ByPart<readonly R[]>,
  at: At,
  records: readonly R[],
  refresh?: boolean,
): ByPart<readonly R[]> =>
  setPart(lists, at, refresh ? records : [...(lists.get(at[0])?.get(at[1]) ?? []), ...records]);

/**
 * Fields that a larger state adds, such as its records, pass through the spread. An earlier error
 * message stays until a page has loaded.
 */
export const pageLoading = <S extends PageStates>(state: S, at: At, refresh?: boolean): S => ({
  ...state,
  loadingState: setPart(state.loadingState, at, refresh ? 'refreshing' : 'loading'),
});

export const pageLoaded = <S extends PageStates>(
  state: S,
  at: At,
  page: { lastLoadedPage: number; isLastPage: boolean },
): S => ({
  ...state,
  loadingState: setPart(state.loadingState, at, 'idle'),
  lastLoadedPage: setPart(state.lastLoadedPage, at, page.lastLoadedPage),
  isLastPage: setPart(state.isLastPage, at, page.isLastPage),
  errorMessage: setPart(state.errorMessage, at, null),
});

/**
 * The page number stays as it was, so the next request asks for the same page again.
 */
export const pageFailed = <S extends PageStates>(state: S, at: At, message: string): S => ({
  ...state,
  loadingState: setPart(state.loadingState, at, 'idle'),
  errorMessage: setPart(state.errorMessage, at, message),
});

export interface PageState {
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: 'idle' | 'loading' | 'refreshing';
  errorMessage: string | null;
}

/**
 * A part that was never asked for reads as page 0, idle and not the last, so mayLoadPage lets its
 * first request through.
 */
export const readPageState = (state: PageStates, [thing, part]: At): PageState => ({
  lastLoadedPage: state.lastLoadedPage.get(thing)?.get(part) ?? 0,
  isLastPage: state.isLastPage.get(thing)?.get(part) ?? false,
  loadingState: state.loadingState.get(thing)?.get(part) ?? 'idle',
  errorMessage: state.errorMessage.get(thing)?.get(part) ?? null,
});

/**
 * A refresh passes even during a load or after the last page.
 */
export const mayLoadPage = ({ loadingState, isLastPage }: PageState, refresh?: boolean): boolean =>
  Boolean(refresh) || (loadingState === 'idle' && !isLastPage);

/** Gives the same record for the same state: a component that reads it draws again only after a change. */
export function rememberByPart<S extends object, V>(read: (state: S, at: At) => V) {
  // Keyed by the state object: a changed state is a new object and starts with no views, and those
  // of a dropped state can be collected with it.
  const known = new WeakMap<S, globalThis.Map<string, V>>();
  return (state: S, thing: Id, part: Id): V => {
    const views = known.get(state) ?? new globalThis.Map<string, V>();
    known.set(state, views);
    // The types keep 7 and '7' apart, as Immutable's maps do: "number7/number0" against
    // "string7/number0".
    const key = `${typeof thing}${thing}/${typeof part}${part}`;
    const view = views.get(key) ?? read(state, [thing, part]);
    views.set(key, view);
    return view;
  };
}
