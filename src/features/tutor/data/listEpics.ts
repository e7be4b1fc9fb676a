import { catchError, concat, filter, map, mergeMap, of } from 'rxjs';

import type { TutorCourseRecord } from '@/api/records/tutor';
import { errorToAction } from '@/common/errors';
import { type Id, parseIntSafe } from '@/common/records';
import type { ActionOf, ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import type { ListPage, ListRequest } from '@/store/listActions';
import { getNestedNextPage, getNextPage, pageAfter } from '@/store/listState';
import { newestOf, on } from '@/store/requests';
import type { RootState } from '@/store/state';

import * as actionsOf from './courseActions';
import { courseQuery } from './courseQuery';
import { getTutorHeaders } from './tutorHeaders';
import { getTutor } from './tutorSlice';

interface PageSpec<A> {
  ownerOf?(action: A): Id;
  mayLoad?(action: A, state: RootState): boolean;
  nextPage(action: A, state: RootState): number;
  asked(action: A): Omit<Parameters<typeof courseQuery>[0], 'page'>;
  loading(action: A): AnyAction;
  success(action: A, page: ListPage<TutorCourseRecord>): AnyAction;
  failure(action: A, message: string): AnyAction;
}

/** Loads courses page by page. */
const createPageEpic =
  <T extends keyof ActionPayloads>(type: T, spec: PageSpec<ActionOf<T> & ListRequest>): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      map(action => action as unknown as ActionOf<T> & ListRequest),
      filter(action => spec.mayLoad?.(action, store.getState()) ?? true),
      newestOf(
        action => `${spec.ownerOf?.(action)} ${action.filter}`,
        action => {
          const state = store.getState();
          const page = action.refresh ? 1 : spec.nextPage(action, state);
          const query = courseQuery({ page, ...spec.asked(action) });
          return concat(
            of(spec.loading(action)),
            asObservable(getApi(state.config).getTutorCourses(query, getTutorHeaders(state))).pipe(
              map(({ data, headers }) => {
                const pages = parseIntSafe((headers as Record<string, unknown>)['x-wp-totalpages'], Infinity);
                return spec.success(action, {
                  records: data,
                  page,
                  isLastPage: page >= pages,
                  count: data.length,
                });
              }),
              catchError((error: unknown) =>
                of(errorToAction(error, message => spec.failure(action, message))),
              ),
            ),
          );
        },
      ),
    );

export const loadTutorCourses = createPageEpic('TUTOR_COURSES_REQUEST', {
  mayLoad: (action, state) => listRequestFilter(() => getTutor(state) as never, 'courses', action),
  nextPage: ({ filter: order }, state) => getNextPage(getTutor(state), 'courses')(order),
  asked: ({ filter: order, searchTerm, subfilters }) => ({ order, searchTerm, subfilters }),
  loading: action => ({ ...actionsOf.tutorCoursesLoading(action), subFilter: action.subfilters }),
  success: actionsOf.tutorCoursesSuccess,
  failure: actionsOf.tutorCoursesFail,
});

export const tutorLoadCoursesByCategoryRequest = createPageEpic('TUTOR_COURSES_BY_CATEGORY_REQUEST', {
  ownerOf: ({ categoryId }) => categoryId,
  mayLoad: (action, state) =>
    nestedListRequestFilter(() => getTutor(state) as never, 'coursesByCategory', action.categoryId, action),
  nextPage: ({ filter: list, categoryId }, state) =>
    getNestedNextPage(getTutor(state), 'coursesByCategory', categoryId)(list),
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

export const tutorLoadCoursesByTagRequest = createPageEpic('TUTOR_COURSES_BY_TAG_REQUEST', {
  ownerOf: ({ tagId }) => tagId,
  mayLoad: (action, state) =>
    nestedListRequestFilter(() => getTutor(state) as never, 'coursesByTag', action.tagId, action),
  nextPage: ({ filter: list, tagId }, state) =>
    getNestedNextPage(getTutor(state), 'coursesByTag', tagId)(list),
  asked: ({ searchTerm, subfilters, tagId }) => ({
    searchTerm,
    subfilters: { ...subfilters, tag: [tagId] },
  }),
  loading: actionsOf.coursesByTagLoading,
  success: actionsOf.coursesByTagSuccess,
  failure: actionsOf.coursesByTagFail,
});

const termsOnPage = 15;

/** Categories or tags, for the filters. Without a refresh the next page, unless there is none. */
const createTermEpic = (
  type: 'TUTOR_CATEGORY_REQUEST' | 'TUTOR_TAG_REQUEST',
  terms: 'categories' | 'tags',
  method: 'getTutorCourseCategory' | 'getTutorCourseTag',
  success: typeof actionsOf.fetchCategorySuccess | typeof actionsOf.fetchTagSuccess,
  failure: typeof actionsOf.fetchCategoryFailure | typeof actionsOf.fetchTagFailure,
): Epic => {
  const listOf = (state: RootState) => getTutor(state).courses[terms];
  return (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type, ({ refresh }) => refresh === true || !listOf(store.getState()).lastPageLoaded)),
      mergeMap(({ refresh }) => {
        const state = store.getState();
        const page = refresh ? 1 : pageAfter(listOf(state));
        const query = { page, per_page: termsOnPage };
        return asObservable(getApi(state.config)[method](query, getTutorHeaders(state))).pipe(
          map((data): AnyAction => success(data, page, refresh, data.length < termsOnPage)),
          catchError((error: unknown) => of(errorToAction<AnyAction>(error, failure))),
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
