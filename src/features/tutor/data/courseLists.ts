/*
 * Reducers for the paged lists of courses and of the terms that narrow them. The course lists keep
 * only ids, while categories and tags are kept as whole records. `courses` has one slice for each
 * order and two for terms; `coursesByTag` and `coursesByCategory` keep a separate list for each
 * owner. A success action brings the entries, and the reducers from the list helpers follow the
 * same family of actions for loading, errors and paging.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { withPage } from '@/kits/lists/idLists';
import type { CategoryRecord } from '@/records/blog';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState, NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { withResetStateWithSettings } from '@/store/reducerHelpers';

/** The orders of the list of all courses; each has its own pages. */
export const filters = ['newest_first', 'oldest_first', 'course_title_az', 'course_title_za'] as const;
export type CourseOrder = (typeof filters)[number];
export const levelFilters = ['all_levels', 'beginner', 'intermediate', 'expert'] as const;
export const typeFilters = ['course', 'bundle'] as const;
export const priceFilters = ['free', 'paid'] as const;

interface CourseList extends FilterListState {
  ids: List<number>;
}

/** Categories or tags, page by page. */
export interface TermList {
  list: readonly CategoryRecord[];
  error: string;
  loading: boolean;
  lastPageLoaded: boolean;
  /**
   * Stays 0 until the first success, then holds the number that the success action brings. The
   * epics count the next page from it.
   */
  lastLoadedPage: number;
}

export interface OwnedCourses extends NestedListState {
  /**
   * The keys are strings made with String(), so a tag id of 5 and one of '5' end up in the same
   * list. Reading needs the same conversion.
   */
  ids: Map<string, List<number>>; // by tag or category
}

export type CoursesState = Record<CourseOrder, CourseList> & { categories: TermList; tags: TermList };

/**
 * Builds the slice of one order. Ids and paging state react to the same action types, so they move
 * together on each success.
 */
const createOrder = (order: CourseOrder) =>
  withResetStateWithSettings(
    combineSlices<CourseList>({
      // The slices of all orders see every action, so each takes only the answers with its own
      // filter. An answer for 'course_title_az' leaves the ids of 'newest_first' as the same
      // object.
      ids: (ids = List(), action) =>
        isAction(action, 'TUTOR_COURSES_REQUEST_SUCCESS') && action.filter === order
          ? withPage(ids, action.response.result, action.refresh)
          : ids,
      ...createListReducers(
        order,
        ['TUTOR_COURSES_REQUEST'],
        ['TUTOR_COURSES_REQUEST_LOADING'],
        ['TUTOR_COURSES_REQUEST_SUCCESS'],
        ['TUTOR_COURSES_REQUEST_FAILURE'],
      ),
    }),
  );

export const initialState: TermList = {
  list: [],
  error: '',
  loading: false,
  lastPageLoaded: false,
  lastLoadedPage: 0,
};

type TermRequest = 'TUTOR_CATEGORY_REQUEST' | 'TUTOR_TAG_REQUEST';
type TermSuccess = 'TUTOR_CATEGORY_SUCCESS' | 'TUTOR_TAG_SUCCESS';
type TermFailure = 'TUTOR_CATEGORY_FAILURE' | 'TUTOR_TAG_FAILURE';

/**
 * Categories and tags behave alike and differ only in their action types, which are passed in so
 * that neither list reacts to the answers of the other.
 */
const createTerms = (request: TermRequest, success: TermSuccess, failure: TermFailure) =>
  withResetStateWithSettings((state: TermList = initialState, action: AnyAction): TermList => {
    // After the last page nobody asks the site, so nobody would end the loading.
    if (isAction(action, request))
      return state.lastPageLoaded && !action.refresh ? state : { ...state, loading: true, error: '' };
    if (isAction(action, success)) {
      const { data, refresh, isLastPage, lastLoadedPage } = action;
      // A refresh starts over with the new data; otherwise the page is put behind what is there.
      // With 15 terms held and 4 arriving the list has 19, or just 4 after a refresh.
      const list = refresh ? data : [...state.list, ...data];
      return { ...state, loading: false, lastPageLoaded: isLastPage, lastLoadedPage, list };
    }
    // The terms and `lastLoadedPage` stay as they were, so a later request without a refresh goes
    // on from the same place.
    if (isAction(action, failure)) return { ...state, loading: false, error: action.errorMessage };
    return state;
  });

export const courses = combineSlices<CoursesState>({
  newest_first: createOrder('newest_first'),
  oldest_first: createOrder('oldest_first'),
  course_title_az: createOrder('course_title_az'),
  course_title_za: createOrder('course_title_za'),
  categories: createTerms('TUTOR_CATEGORY_REQUEST', 'TUTOR_CATEGORY_SUCCESS', 'TUTOR_CATEGORY_FAILURE'),
  tags: createTerms('TUTOR_TAG_REQUEST', 'TUTOR_TAG_SUCCESS', 'TUTOR_TAG_FAILURE'),
});

type OwnedSuccess = 'TUTOR_COURSES_BY_TAG_SUCCESS' | 'TUTOR_COURSES_BY_CATEGORY_SUCCESS';

const createOwned = (owner: 'tagId' | 'categoryId', success: OwnedSuccess) => {
  // Derives the sibling types from the success type: 'TUTOR_COURSES_BY_TAG_SUCCESS' with 'LOADING'
  // gives 'TUTOR_COURSES_BY_TAG_LOADING'. The result is a plain string, so the compiler won't
  // notice if an action is renamed out of this pattern.
  const typeOf = (step: string) => success.replace('SUCCESS', step);
  return combineSlices<{ all: OwnedCourses }>({
    all: combineSlices<OwnedCourses>({
      // Only answers for the 'all' list count. An owner seen for the first time starts from an
      // empty list, and the lists of other owners aren't touched.
      ids: (ids = Map(), action) =>
        isAction(action, success) && action.filter === 'all'
          ? ids.update(String((action as AnyAction)[owner]), List<number>(), list =>
              withPage(list, action.response.result, action.refresh),
            )
          : ids,
      ...createNestedListReducers(
        'all',
        action => action[owner] as Id,
        [typeOf('REQUEST')],
        [typeOf('LOADING')],
        [success],
        [typeOf('FAILURE')],
      ),
    }),
  });
};

export const coursesByTag = createOwned('tagId', 'TUTOR_COURSES_BY_TAG_SUCCESS');
export const coursesByCategory = createOwned('categoryId', 'TUTOR_COURSES_BY_CATEGORY_SUCCESS');
