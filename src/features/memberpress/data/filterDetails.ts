/*
 * Keeps the categories and authors that courses can be filtered by. Two reducers each hold a list
 * with its own paging, while `details` gathers both lists under one set of flags. The same actions
 * feed both forms, so a success updates the list and the details side by side.
 */
import type { CategoryRecord } from '@/records/blog';
import type { MpAuthorRecord } from '@/records/memberpress';
import { type AnyAction, isAction } from '@/store/actions';
import type { LoadingState } from '@/store/listState';

/** What the filter sheet lists, page by page. */
export interface ChoiceList<T> {
  data: readonly T[];
  count: number;
  lastLoadedPage: number;
  isLastPage: boolean;
  loadingState: LoadingState;
  error: string | null;
}

/** What the course lists can be narrowed by. */
export interface CourseDetails {
  /**
   * Null before the first request, false while loading or after a success, and a text after a
   * failure.
   */
  errorMessage: string | false | null;
  loading: boolean;
  loaded: boolean;
  filters: readonly string[];
  subfilters: {
    categories: readonly CategoryRecord[];
    author: readonly MpAuthorRecord[];
  };
}

/**
 * Typed with `never`, the empty list fits both categories and authors, as its data is read-only.
 */
export const noChoices: ChoiceList<never> = {
  data: [],
  count: 0,
  lastLoadedPage: 0,
  isLastPage: false,
  loadingState: 'idle',
  error: null,
};

/**
 * The part of a success action that both lists share, so the helpers work for either.
 */
interface Answer<T> {
  response: readonly T[];
  refresh?: boolean;
  isLastPage: boolean;
  lastLoadedPage: number;
}

/**
 * A refresh replaces the list, and otherwise the page is added at the end: 20 known entries and 5
 * new ones make 25.
 */
const withAnswer = <T>(before: readonly T[], { response, refresh }: Answer<T>) =>
  refresh ? response : [...before, ...response];

/**
 * The old entries stay visible to readers of the state, even during a refresh; they go when the
 * answer arrives.
 */
const loading = <T>(state: ChoiceList<T>, refresh?: boolean): ChoiceList<T> => ({
  ...state,
  loadingState: refresh ? 'refreshing' : 'loading',
  error: null,
});

/**
 * The error isn't touched, as `loading` has already cleared it.
 */
const loaded = <T>(state: ChoiceList<T>, answer: Answer<T>): ChoiceList<T> => ({
  ...state,
  data: withAnswer(state.data, answer),
  loadingState: 'idle',
  isLastPage: answer.isLastPage,
  lastLoadedPage: answer.lastLoadedPage,
});

/**
 * Entries and `lastLoadedPage` stay, so a later request can go on from the last page that did
 * arrive.
 */
const failed = <T>(state: ChoiceList<T>, error: string): ChoiceList<T> => ({
  ...state,
  loadingState: 'idle',
  error,
});

export function categories(
  state: ChoiceList<CategoryRecord> = noChoices,
  action: AnyAction,
): ChoiceList<CategoryRecord> {
  if (isAction(action, 'MP_LMS_COURSES_CATEGORIES_REQUEST_LOADING')) return loading(state, action.refresh);
  if (isAction(action, 'MP_LMS_COURSES_CATEGORIES_REQUEST_SUCCESS')) return loaded(state, action);
  if (isAction(action, 'MP_LMS_COURSES_CATEGORIES_REQUEST_FAILURE'))
    return failed(state, action.errorMessage);
  return state;
}

export function author(
  state: ChoiceList<MpAuthorRecord> = noChoices,
  action: AnyAction,
): ChoiceList<MpAuthorRecord> {
  if (isAction(action, 'MP_LMS_COURSES_AUTHOR_REQUEST_LOADING')) return loading(state);
  if (isAction(action, 'MP_LMS_COURSES_AUTHOR_REQUEST_SUCCESS')) return loaded(state, action);
  if (isAction(action, 'MP_LMS_COURSES_AUTHOR_REQUEST_FAILURE')) return failed(state, action.errorMessage);
  return state;
}

export const initialDetails: CourseDetails = {
  errorMessage: null,
  loading: false,
  loaded: false,
  filters: ['all'],
  subfilters: { categories: [], author: [] },
};

/**
 * Spread over the state after either success. `as const` keeps `errorMessage` a literal false,
 * which the type of the details asks for.
 */
const done = { loading: false, loaded: true, errorMessage: false } as const;

export function details(state: CourseDetails = initialDetails, action: AnyAction): CourseDetails {
  const { subfilters } = state;
  // Both requests share these flags, so they tell of the latest action and not of one list in
  // particular.
  if (isAction(action, 'MP_LMS_COURSES_CATEGORIES_REQUEST_LOADING', 'MP_LMS_COURSES_AUTHOR_REQUEST_LOADING'))
    return { ...state, loading: true, loaded: false, errorMessage: false };
  // Just one of the two lists is replaced; spreading `subfilters` carries the other one over.
  if (isAction(action, 'MP_LMS_COURSES_CATEGORIES_REQUEST_SUCCESS'))
    return {
      ...state,
      ...done,
      subfilters: { ...subfilters, categories: withAnswer(subfilters.categories, action) },
    };
  if (isAction(action, 'MP_LMS_COURSES_AUTHOR_REQUEST_SUCCESS'))
    return {
      ...state,
      ...done,
      subfilters: { ...subfilters, author: withAnswer(subfilters.author, action) },
    };
  // The lists loaded so far are kept beside the error.
  if (isAction(action, 'MP_LMS_COURSES_CATEGORIES_REQUEST_FAILURE', 'MP_LMS_COURSES_AUTHOR_REQUEST_FAILURE'))
    return { ...state, loading: false, loaded: false, errorMessage: action.errorMessage };
  return state;
}
