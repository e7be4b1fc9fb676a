/*
 * Loads lists of courses page by page, and the list of categories with a few courses of each. Four
 * course lists share one factory and differ in their slice of the store, their owner and their
 * query. The categories have an epic of their own, because a second request for the preview
 * courses follows the first and both answers go out in one success action.
 */
import { concat, defer, filter, map, mergeMap, of } from 'rxjs';

import { type Id, parseIntSafe } from '@/common/records';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { CourseCategoryRecord, CourseRecord } from '@/records/learndash';
import type { ActionOf, ActionPayloads } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import { createPageEpic, type PageSpec } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage, getNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';

import {
  courseCategoriesFail,
  courseCategoriesLoading,
  courseCategoriesSuccess,
  coursesByCategoryFail,
  coursesByCategoryLoading,
  coursesByCategorySuccess,
  coursesFail,
  coursesLoading,
  coursesSuccess,
  groupCoursesFail,
  groupCoursesLoading,
  groupCoursesSuccess,
  profileCoursesFail,
  profileCoursesLoading,
  profileCoursesSuccess,
} from './courseActions';
import { previewCount, selectCoursesIdsToLoad } from './coursePreviews';
import { getCourseParamFactory, paramsForGetAllCourses, paramsForGetCategories } from './courseQuery';

/**
 * Besides setting the size of a request, it tells the last page of categories: a shorter page is
 * the last.
 */
const perPage = 15;
/**
 * Upper limit for per_page when courses are asked for by id.
 */
const longestInclude = 100;

type ListType =
  | 'COURSES_REQUEST'
  | 'COURSES_BY_CATEGORY_REQUEST'
  | 'GROUP_COURSES_REQUEST'
  | 'PROFILE_COURSES_REQUEST';

interface CoursesSpec<A> extends Pick<PageSpec<A, CourseRecord>, 'loading' | 'success' | 'failure'> {
  slice: 'courses' | 'coursesByCategory' | 'groupCourses' | 'profileCourses';
  /**
   * Its presence decides how the store is read: with an owner the lists are nested under the
   * owner's id, without one the slice holds them directly.
   */
  owner?(action: A): Id; // of one list among many
  query?(action: A): Query; // beside page and search
}

/** Loads a list of courses page by page. */
const createCoursePageEpic = <T extends ListType & keyof ActionPayloads>(
  type: T,
  { slice, owner, query, ...spec }: CoursesSpec<ActionOf<T>>,
) =>
  createPageEpic<ActionOf<T>, CourseRecord>(type, {
    ...spec,
    perPage,
    ownerOf: owner,
    // The helpers expect a function that gives the state, hence the wrapper around the state
    // already at hand.
    mayLoad: (action, state) =>
      owner
        ? nestedListRequestFilter(() => state, slice, owner(action), action)
        : listRequestFilter(() => state, slice, action),
    // Both helpers return a function of the filter, since "all" and "my-courses" each count their
    // own pages.
    nextPage: (action, state) =>
      owner
        ? getNestedNextPage(state, slice, owner(action))(action.filter)
        : getNextPage(state, slice)(action.filter),
    // Later entries win: fields of query go over page and search, and site settings over both. The
    // factory then writes its own order, newest first, after these and the member's subfilters
    // last, so an order from the settings doesn't outlast it, while exclude does.
    fetch: (api, page, action, state) =>
      api.getCoursesFull(
        getCourseParamFactory(action, {
          page,
          per_page: perPage,
          search: action.searchTerm,
          ...query?.(action),
          ...paramsForGetAllCourses(state.settings.settings),
        }),
      ),
  });

export const loadCoursesOnRequest = createCoursePageEpic('COURSES_REQUEST', {
  slice: 'courses',
  // Without chosen courses an empty list is sent.
  query: ({ courseIds }) => ({ include: courseIds ?? [] }),
  loading: coursesLoading,
  success: coursesSuccess,
  failure: coursesFail,
});

export const loadCoursesByCategoryOnRequest = createCoursePageEpic('COURSES_BY_CATEGORY_REQUEST', {
  slice: 'coursesByCategory',
  owner: ({ categoryId }) => categoryId,
  // The site takes a list of categories, so the single id is wrapped in one.
  query: ({ categoryId }) => ({ categories: [categoryId] }),
  loading: coursesByCategoryLoading,
  success: coursesByCategorySuccess,
  failure: coursesByCategoryFail,
});

export const loadGroupCourses = createCoursePageEpic('GROUP_COURSES_REQUEST', {
  slice: 'groupCourses',
  owner: ({ groupId }) => groupId,
  query: ({ groupId }) => ({ group_id: groupId }),
  loading: groupCoursesLoading,
  success: groupCoursesSuccess,
  failure: groupCoursesFail,
});

/** The site tells of the signed-in member's own courses alone. */
export const loadProfileCourses = createCoursePageEpic('PROFILE_COURSES_REQUEST', {
  slice: 'profileCourses',
  // Picks the list in the store but isn't sent along, unlike the group's id above.
  owner: ({ userId }) => userId,
  loading: profileCoursesLoading,
  success: profileCoursesSuccess,
  failure: profileCoursesFail,
});

export const loadCoursesWithCategoriesOnRequest: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('COURSE_CATEGORIES_REQUEST')),
    filter(action => listRequestFilter(store.getState, 'courseCategories', action)),
    newestOf(
      ({ filter: name }) => name,
      action => {
        const { filter: name, subfilters, refresh } = action;
        // Read once, before the loading action goes out, so page, settings and api all come from
        // the same moment.
        const state = store.getState();
        const { settings } = state.settings;
        const api = getApi(state.config);
        // A refresh starts again at page 1; otherwise the store tells which page this filter needs
        // next.
        const page = refresh ? 1 : getNextPage(state, 'courseCategories')(name);
        const { coursesHooksApi } = getExternalCodeSetup();
        // A function, so that it runs inside defer below: an error thrown by a customer's hook
        // then becomes a failure action instead of breaking the epic. A choice of "title" is sent
        // as "name"; other orders go unchanged.
        const query = () =>
          coursesHooksApi.fetchCategoriesParamsFilter({
            page,
            per_page: perPage,
            courses_limit: previewCount,
            hide_empty: 1,
            mycourses: name === 'my-courses' ? 1 : 0,
            order: subfilters?.order,
            orderby: subfilters?.orderby === 'title' ? 'name' : subfilters?.orderby,
            ...paramsForGetCategories(settings),
          });
        const loadPreview = (categories: readonly CourseCategoryRecord[]) => {
          // Uses the state of now, not the one above, as courses may have arrived while the
          // categories were loading. Say categories list 1, 2, 3, 4 and 3, 5, and course 2 is
          // known: the first three of each are 1, 2, 3 and 3, 5, which leaves 1, 3, 3, 5. With a
          // refresh 2 is asked for too.
          const include = selectCoursesIdsToLoad(refresh, categories, store.getState());
          // Skips the request but still emits, because the success action is mapped from this
          // value.
          if (include.length === 0) return of<CourseRecord[]>([]);
          // Asks for as many as there are ids, so that a default page size doesn't cut the answer:
          // 45 ids give 45, and 130 would give 100.
          const preview = {
            include,
            per_page: Math.min(longestInclude, include.length),
            ...paramsForGetAllCourses(settings),
          };
          // The whole action is passed on, so filter and subfilters apply to the preview as well.
          return asObservable(api.getCourses(getCourseParamFactory(action, preview)));
        };
        return concat(
          of(courseCategoriesLoading(action)),
          defer(() => asObservable(api.getCategoriesWithCoursesFull(query()))).pipe(
            mergeMap(({ data, headers }) => {
              // Taken from a response header, as the data holds just the categories of this page.
              const count = parseIntSafe((headers as Record<string, unknown>)['x-wp-totalcourses']);
              // With 14 categories the page is the last; with 15 it isn't. If the total is an
              // exact multiple of 15, one more page is asked for and comes back empty.
              const found = { records: data, page, isLastPage: data.length < perPage, count };
              // Success waits for the preview courses, so the ids in the lists and their records
              // reach the store in one action. An error in the preview fails the whole request.
              return loadPreview(data).pipe(map(preview => courseCategoriesSuccess(action, found, preview)));
            }),
            orFailure(message => courseCategoriesFail(action, message)),
          ),
        );
      },
    ),
  );
