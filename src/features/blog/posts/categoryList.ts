/*
 * Collects the categories page by page for the filter sheet, in a branch of the store apart from
 * the blog's details. Two requests feed it: the details bring page 1 and start the list over,
 * while category requests replace it on a refresh or add to its end. Both set loadingState, which
 * the category epic checks before it asks again.
 */
import type { CategoryRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import type { LoadingState } from '@/store/listState';
import type { RootState } from '@/store/state';

/** All categories, page by page, for the filter sheet. */
interface CategoryList {
  data: readonly CategoryRecord[];
  loadingState: LoadingState;
  error: string | null;
  isLastPage: boolean;
  lastLoadedPage: number;
  count: number;
}

declare module '@/store/state' {
  interface RootState {
    blogCategories: CategoryList;
  }
}

const initial: CategoryList = {
  data: [],
  loadingState: 'idle',
  error: null,
  isLastPage: false,
  lastLoadedPage: 0,
  count: 0,
};

export const blogCategories = (state: CategoryList = initial, action: AnyAction): CategoryList => {
  if (isAction(action, 'BLOG_DETAILS_REQUEST_LOADING', 'BLOG_CATEGORIES_REQUEST_LOADING'))
    return { ...state, loadingState: 'loading', error: null };
  if (isAction(action, 'BLOG_CATEGORIES_REQUEST_SUCCESS')) {
    const { isLastPage, lastLoadedPage } = action;
    const data = action.refresh ? action.data : [...state.data, ...action.data];
    return { ...state, data, loadingState: 'idle', isLastPage, lastLoadedPage };
  }
  // Whether page 1 was also the last is left to the next category answer, which tells by its
  // length.
  if (isAction(action, 'BLOG_DETAILS_REQUEST_SUCCESS'))
    return {
      ...state,
      data: action.blogCategories,
      loadingState: 'idle',
      isLastPage: false,
      lastLoadedPage: 1,
    };
  // Pages already loaded stay, and going back to idle lets the same page be asked for again.
  if (isAction(action, 'BLOG_CATEGORIES_REQUEST_FAILURE', 'BLOG_DETAILS_REQUEST_FAILURE'))
    return { ...state, loadingState: 'idle', error: action.error };
  return state;
};

export const getBlogCategoriesListState = (state: RootState): CategoryList => state.blogCategories ?? initial;
