import { catchError, concat, filter, map, mergeMap, type Observable, of, switchMap } from 'rxjs';

import type { CourseCategoryRecord, CourseRecord } from '@/api/records/learndash';
import { errorToAction } from '@/common/errors';
import { type Id, parseIntSafe } from '@/common/records';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { type ListPage, listPageOf } from '@/store/listActions';
import { getLastLoadedPage, getNestedLastLoadedPage } from '@/store/listState';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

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

const perPage = 15;
const longestInclude = 100;

type ListType =
  | 'COURSES_REQUEST'
  | 'COURSES_BY_CATEGORY_REQUEST'
  | 'GROUP_COURSES_REQUEST'
  | 'PROFILE_COURSES_REQUEST';

interface PageSpec<A> {
  slice: 'courses' | 'coursesByCategory' | 'groupCourses' | 'profileCourses';
  owner?(action: A): Id; // of one list among many
  query?(action: A): Query; // beside page and search
  loading(action: A): AnyAction;
  success(action: A, page: ListPage<CourseRecord>): AnyAction;
  failure(action: A, message: string): AnyAction;
  run?: typeof mergeMap; // without it lists load side by side
}

/** Loads a list of courses page by page. */
const createCoursePageEpic =
  <T extends ListType & keyof ActionPayloads>(type: T, spec: PageSpec<ActionOf<T>>): Epic =>
  (actions, store, { getApi }) => {
    type Action = ActionOf<T>;
    const { slice, owner, run = mergeMap } = spec;
    const mayLoad = (action: Action, state: RootState) =>
      owner
        ? nestedListRequestFilter(() => state, slice, owner(action), action)
        : listRequestFilter(() => state, slice, action);
    const nextPage = (action: Action, state: RootState) =>
      1 +
      (owner
        ? getNestedLastLoadedPage(state, slice, owner(action))(action.filter)
        : getLastLoadedPage(state, slice)(action.filter));
    const load = (action: Action): Observable<AnyAction> => {
      const state = store.getState();
      const page = action.refresh ? 1 : nextPage(action, state);
      const query = getCourseParamFactory(action, {
        page,
        per_page: perPage,
        search: action.searchTerm,
        ...spec.query?.(action),
        ...paramsForGetAllCourses(state.settings.settings),
      });
      return concat(
        of(spec.loading(action)),
        asObservable(getApi(state.config).getCoursesFull(query)).pipe(
          map(answer => spec.success(action, listPageOf(answer, page, perPage))),
          catchError((error: unknown) => of(errorToAction(error, message => spec.failure(action, message)))),
        ),
      );
    };
    return actions.pipe(
      filter(on(type)),
      map(action => action as Action),
      filter(action => mayLoad(action, store.getState())),
      run(load),
    );
  };

/** The member looks at one of these lists at a time: the newest request ends the one before it. */
export const loadCoursesOnRequest = createCoursePageEpic('COURSES_REQUEST', {
  slice: 'courses',
  run: switchMap,
  query: ({ courseIds }) => ({ include: courseIds ?? [] }),
  loading: coursesLoading,
  success: coursesSuccess,
  failure: coursesFail,
});

export const loadCoursesByCategoryOnRequest = createCoursePageEpic('COURSES_BY_CATEGORY_REQUEST', {
  slice: 'coursesByCategory',
  owner: ({ categoryId }) => categoryId,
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
  owner: ({ userId }) => userId,
  loading: profileCoursesLoading,
  success: profileCoursesSuccess,
  failure: profileCoursesFail,
});

export const loadCoursesWithCategoriesOnRequest: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('COURSE_CATEGORIES_REQUEST')),
    filter(action => listRequestFilter(store.getState, 'courseCategories', action)),
    mergeMap(action => {
      const { filter: name, subfilters, refresh } = action;
      const state = store.getState();
      const { settings } = state.settings;
      const api = getApi(state.config);
      const page = refresh ? 1 : getLastLoadedPage(state, 'courseCategories')(name) + 1;
      const { coursesHooksApi } = getExternalCodeSetup();
      const query = coursesHooksApi.fetchCategoriesParamsFilter({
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
        const include = selectCoursesIdsToLoad(refresh, categories, store.getState());
        if (include.length === 0) return of<CourseRecord[]>([]);
        const preview = {
          include,
          per_page: Math.min(longestInclude, include.length),
          ...paramsForGetAllCourses(settings),
        };
        return asObservable(api.getCourses(getCourseParamFactory(action, preview)));
      };
      return concat(
        of(courseCategoriesLoading(action)),
        asObservable(api.getCategoriesWithCoursesFull(query)).pipe(
          mergeMap(({ data, headers }) => {
            const count = parseIntSafe((headers as Record<string, unknown>)['x-wp-totalcourses']);
            const found = { records: data, page, isLastPage: data.length < perPage, count };
            return loadPreview(data).pipe(map(preview => courseCategoriesSuccess(action, found, preview)));
          }),
          catchError((error: unknown) =>
            of(errorToAction(error, message => courseCategoriesFail(action, message))),
          ),
        ),
      );
    }),
  );
