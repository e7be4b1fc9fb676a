/*
 * Epics that load courses page by page, in all or by category or tag, and the terms for the
 * filters. The course epics share one builder: `asked` says what to ask, `courseQuery` makes the
 * query, and the answer's headers tell where the list ends. The term epics know the end from a
 * page that isn't full. The next page is counted from the store, so the reducers must have taken
 * in one answer before the following page is requested.
 */
import { filter, map, mergeMap } from 'rxjs';

import { parseIntSafe } from '@/common/records';
import type { TutorCourseRecord } from '@/records/tutor';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import { createPageEpic, type PageSpec } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import type { ListRequest } from '@/store/listActions';
import { getNestedNextPage, getNextPage, pageAfter } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import * as actionsOf from './courseActions';
import { courseQuery, coursesPerPage } from './courseQuery';
import { getTutorHeaders } from './tutorHeaders';
import { getTutor } from './tutorSlice';

/**
 * What each epic still has to say. Page size, fetching and reading the answer are fixed in the
 * builder, and `asked` may not set the page.
 */
type CoursesSpec<A> = Omit<PageSpec<A, TutorCourseRecord>, 'perPage' | 'fetch' | 'pageOf'> & {
  asked(action: A): Omit<Parameters<typeof courseQuery>[0], 'page'>;
};

/** Loads courses page by page. Every answer tells how many pages there are. */
const createCoursePageEpic = <T extends keyof ActionPayloads>(
  type: T,
  { asked, ...spec }: CoursesSpec<ActionOf<T> & ListRequest>,
) =>
  createPageEpic<ActionOf<T> & ListRequest, TutorCourseRecord>(type, {
    ...spec,
    perPage: coursesPerPage,
    fetch: (api, page, action, state) =>
      api.getTutorCourses(courseQuery({ page, ...asked(action) }), getTutorHeaders(state)),
    pageOf({ data, headers }, page) {
      // With a header of '3', page 2 isn't the last but page 3 is; with '0' the first page already
      // ends the list. The fallback Infinity is never reached, so without a usable number the list
      // stays open for more pages.
      const pages = parseIntSafe((headers as Record<string, unknown>)['x-wp-totalpages'], Infinity);
      return { records: data, page, isLastPage: page >= pages, count: data.length };
    },
  });

export const loadTutorCourses = createCoursePageEpic('TUTOR_COURSES_REQUEST', {
  mayLoad: (action, state) => listRequestFilter(() => getTutor(state), 'courses', action),
  nextPage: ({ filter: order }, state) => getNextPage(getTutor(state), 'courses')(order),
  asked: ({ filter: order, searchTerm, subfilters }) => ({ order, searchTerm, subfilters }),
  // The reducers get the chosen filters with the loading action too, under the name `subFilter`.
  loading: action => ({ ...actionsOf.tutorCoursesLoading(action), subFilter: action.subfilters }),
  success: actionsOf.tutorCoursesSuccess,
  failure: actionsOf.tutorCoursesFail,
});

export const tutorLoadCoursesByCategoryRequest = createCoursePageEpic('TUTOR_COURSES_BY_CATEGORY_REQUEST', {
  // Each category has its own list and paging, so the checks and the page count below need the
  // owner as well as the filter.
  ownerOf: ({ categoryId }) => categoryId,
  mayLoad: (action, state) =>
    nestedListRequestFilter(() => getTutor(state), 'coursesByCategory', action.categoryId, action),
  nextPage: ({ filter: list, categoryId }, state) =>
    getNestedNextPage(getTutor(state), 'coursesByCategory', categoryId)(list),
  // An order among the filters goes before the name of the list. Chosen categories replace the
  // owner: in category 3 a choice of [7] asks for 7 only, while an empty or missing choice asks
  // for [3].
  asked: ({ filter: list, searchTerm, subfilters, categoryId }) => ({
    order: subfilters?.order ?? list,
    searchTerm,
    subfilters: {
      ...subfilters,
      category: subfilters?.category?.length ? subfilters.category : [categoryId],
    },
  }),
  loading: actionsOf.coursesByCategoryLoading,
  success: actionsOf.coursesByCategorySuccess,
  failure: actionsOf.coursesByCategoryFail,
});

export const tutorLoadCoursesByTagRequest = createCoursePageEpic('TUTOR_COURSES_BY_TAG_REQUEST', {
  ownerOf: ({ tagId }) => tagId,
  mayLoad: (action, state) =>
    nestedListRequestFilter(() => getTutor(state), 'coursesByTag', action.tagId, action),
  nextPage: ({ filter: list, tagId }, state) =>
    getNestedNextPage(getTutor(state), 'coursesByTag', tagId)(list),
  // The tag stands after the spread, so the owner wins over a tag among the filters. No order is
  // passed on here, unlike for categories.
  asked: ({ searchTerm, subfilters, tagId }) => ({
    searchTerm,
    subfilters: { ...subfilters, tag: [tagId] },
  }),
  loading: actionsOf.coursesByTagLoading,
  success: actionsOf.coursesByTagSuccess,
  failure: actionsOf.coursesByTagFail,
});

/**
 * A page with fewer terms counts as the last. With exactly 30 terms, pages 1 and 2 are full, and
 * only an empty page 3 ends the list.
 */
const termsOnPage = 15;

/** Categories or tags, for the filters. Without a refresh the next page, unless there is none. */
const createTermEpic = (
  type: 'TUTOR_CATEGORY_REQUEST' | 'TUTOR_TAG_REQUEST',
  terms: 'categories' | 'tags',
  method: 'getTutorCourseCategory' | 'getTutorCourseTag',
  success: typeof actionsOf.fetchCategorySuccess | typeof actionsOf.fetchTagSuccess,
  failure: typeof actionsOf.fetchCategoryFailure | typeof actionsOf.fetchTagFailure,
): Epic => {
  // A function and not a value, because the list must be read anew for each request.
  const listOf = (state: RootState) => getTutor(state).courses[terms];
  // Lets through the same requests for which `createTerms` turns on loading. Change both together:
  // if the reducer began loading for a request dropped here, nothing would end it.
  return (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type, ({ refresh }) => refresh === true || !listOf(store.getState()).lastPageLoaded)),
      mergeMap(({ refresh }) => {
        const state = store.getState();
        const page = refresh ? 1 : pageAfter(listOf(state));
        const query = { page, per_page: termsOnPage };
        // The failure is handled inside the inner stream, so an error ends this one request and
        // the epic goes on listening.
        return asObservable(getApi(state.config)[method](query, getTutorHeaders(state))).pipe(
          map((data): AnyAction => success(data, page, refresh, data.length < termsOnPage)),
          orFailure<AnyAction>(failure),
        );
      }),
    );
};

export const tutorLoadCategory = createTermEpic(
  'TUTOR_CATEGORY_REQUEST',
  'categories',
  'getTutorCourseCategory',
  actionsOf.fetchCategorySuccess,
  actionsOf.fetchCategoryFailure,
);
export const tutorLoadTag = createTermEpic(
  'TUTOR_TAG_REQUEST',
  'tags',
  'getTutorCourseTag',
  actionsOf.fetchTagSuccess,
  actionsOf.fetchTagFailure,
);
