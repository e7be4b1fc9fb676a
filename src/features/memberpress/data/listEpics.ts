/*
 * Turns requests for courses, categories, authors and course settings into calls to the site, and
 * the answers into actions. Each epic gives createMpEpic the actions it listens to and a function
 * that returns the loading action, the request and what to make of success or failure. In the
 * paged lists a refresh starts at page 1; otherwise the page follows from the list's state in the
 * store. The list of all courses and the lists by category also share a map with the size and
 * order of their first pages, so their later pages depend on what page 1 was asked with.
 */
import type { ApiResponse } from '@/api/request';
import { getCountFromHeaders, parseIntSafe } from '@/common/records';
import type { MpCourseRecord, MpSettingsRecord } from '@/records/memberpress';
import { isAction } from '@/store/actions';
import { listRequestFilter, nestedListRequestFilter } from '@/store/epicHelpers';
import { listPageOf } from '@/store/listActions';
import { getNestedNextPage, getNextPage, pageAfter } from '@/store/listState';

import { createMpEpic, type MpContext, tellingOfMissingPlugin } from './createMpEpic';
import * as act from './listActions';
import { getCoursesCategoriesListState } from './selectors';

/** With the settings of the app, and with the courses once they failed to come. */
export const loadMpSettings = createMpEpic(
  ['SETTINGS_LOADING_SUCCESS', 'SETTINGS_LOADED_FROM_CACHE', 'MP_LMS_COURSES_REQUEST'],
  (_, { api, headers, t }) => ({
    loading: act.mpSettingLoading(),
    request: api.getMpLmsSettings(headers),
    success: act.mpSettingSuccess,
    failure: (message, error) => tellingOfMissingPlugin(t, act.mpSettingFailed(message), error),
  }),
  {
    // The two startup actions pass at once. A request for courses passes only if there are no
    // settings and the last attempt left an error, so settings that have come aren't fetched again
    // with each page. While they load, errorMessage is null and no second call begins.
    mayAsk: (action, { mplms: { settings } }) =>
      !isAction(action, 'MP_LMS_COURSES_REQUEST') || (!settings.data && Boolean(settings.errorMessage)),
  },
);

const usualPage = 10;
const orders: Readonly<Record<string, string>> = {
  'last-updated': 'post_modified',
  'publish-date': 'post_date',
};

/**
 * An unknown or missing sort order becomes post_title, while 'publish-date' gives post_date. A
 * page size of 0 becomes ten through the `||`, and 'DESC' is sent as 'desc'.
 */
function getSiteParams(settings: MpSettingsRecord | undefined) {
  return {
    order: orders[settings?.['courses-sort-order'] ?? ''] ?? 'post_title',
    per_page: parseIntSafe(settings?.['courses-per-page'], usualPage) || usualPage,
    order_dir: settings?.['courses-sort-order-direction']?.toLowerCase() || 'asc',
  };
}

/**
 * The key is the filter for all courses, and category id plus filter for a category, such as '12
 * all'. The map lives in the module and not in the store, so resetting the store doesn't empty it.
 */
const firstPages = new Map<string, ReturnType<typeof getSiteParams>>();

/** All pages of a list have the size and order of its first one: the site's wishes may come while it is read. */
function getListParams(list: string, page: number, { state, member }: MpContext) {
  // Suppose page 1 was read with ten courses before the settings came and asked for 20. Page 2 at
  // 20 a page would begin with the 21st course and skip numbers 11 to 20; with the remembered ten
  // it begins with the 11th.
  const first = page > 1 ? firstPages.get(list) : undefined;
  const params = first ?? getSiteParams(state.mplms.settings.data);
  // Page 1 overwrites what was remembered, so a refresh takes up changed settings. A later page
  // without an entry uses the present settings, which then hold for the pages after it.
  firstPages.set(list, params);
  return { ...params, ...member };
}

export const mpFetchCourse = createMpEpic(
  'MP_LMS_COURSES_REQUEST',
  (action, context) => {
    const { filter, subfilters, refresh, searchTerm } = action;
    const page = refresh ? 1 : getNextPage(context.state.mplms, 'courses')(filter);
    const params = getListParams(filter, page, context);
    const { author, category } = subfilters ?? {};
    const query = { page, ...params, author, search: searchTerm || undefined, category };
    return {
      loading: act.coursesLoading(action),
      request: context.api.mpFetchCourse(query, context.headers),
      // The size that was really asked for is passed on, since the settings may have changed by
      // the time the answer comes.
      success: (answer: ApiResponse<MpCourseRecord[]>) =>
        act.coursesSuccess(action, listPageOf(answer, page, params.per_page)),
      failure: (message, error) => tellingOfMissingPlugin(context.t, act.coursesFail(action, message), error),
    };
  },
  {
    // Subfilters and search term aren't part of this key: a request with another search term
    // counts as one for the same list.
    newestOf: ({ filter }) => filter,
    mayAsk: (action, state) => listRequestFilter(() => state.mplms, 'courses', action),
  },
);

export const mpFetchCourseByCategory = createMpEpic(
  'MP_COURSES_BY_CATEGORY_REQUEST',
  (action, context) => {
    const { filter, subfilters, refresh, searchTerm, categoryId } = action;
    const next = getNestedNextPage(context.state.mplms, 'coursesByCategory', categoryId)(filter);
    const page = refresh ? 1 : next;
    const params = getListParams(`${categoryId} ${filter}`, page, context);
    const query = {
      page,
      ...params,
      author: subfilters?.author,
      search: searchTerm || undefined,
      category: categoryId,
    };
    return {
      loading: act.coursesByCategoryLoading(action),
      request: context.api.mpFetchCourse(query, context.headers),
      success: (answer: ApiResponse<MpCourseRecord[]>) =>
        act.coursesByCategorySuccess(action, listPageOf(answer, page, params.per_page)),
      failure: (message, error) =>
        tellingOfMissingPlugin(context.t, act.coursesByCategoryFail(action, message), error),
    };
  },
  {
    // The same key as for the page's parameters. The category id keeps '3 all' and '4 all' apart,
    // so reading one category doesn't interfere with another.
    newestOf: ({ filter, categoryId }) => `${categoryId} ${filter}`,
    mayAsk: (action, state) =>
      nestedListRequestFilter(() => state.mplms, 'coursesByCategory', action.categoryId, action),
  },
);

const categoriesPerPage = 10;

export const mpFetchCourseCategories = createMpEpic(
  'MP_LMS_COURSES_CATEGORIES_REQUEST_REQUEST',
  ({ refresh }, { state, api }) => {
    const page = refresh ? 1 : pageAfter(getCoursesCategoriesListState(state));
    return {
      loading: act.coursesCategoriesLoading(refresh),
      request: api.mpFetchCourseCategories({ per_page: categoriesPerPage, page, hide_empty: true }),
      // A page with fewer than ten categories is taken for the last. With exactly 20 categories
      // page 2 is full, so the end isn't recognised until page 3 has been asked for.
      success: ({ data }) =>
        act.coursesCategoriesSuccess(data, page, data.length < categoriesPerPage, refresh),
      failure: act.coursesCategoriesFail,
    };
  },
);

export const mpFetchCourseAuthor = createMpEpic('MP_LMS_COURSES_AUTHOR_REQUEST', (_, { api }) => ({
  loading: act.coursesAuthorLoading(),
  request: api.mpFetchCourseAuthor({}),
  // The array is copied because sort works in place and would reorder the answer itself. Ids are
  // compared as numbers, so 9 comes before 10. The one answer is taken as the whole list, hence
  // page 1 and last page at once.
  success: ({ data }) =>
    act.coursesAuthorSuccess(
      [...data].sort((one, other) => Number(one.author_id) - Number(other.author_id)),
      1,
      true,
      false,
    ),
  failure: act.coursesAuthorFail,
}));

/**
 * All that differs between the courses of a group and those of a profile: the slice that tells the
 * next page, and the creators of the three answers.
 */
interface OwnedList {
  slice: 'groupCourses' | 'profileCourses';
  loading: typeof act.groupCoursesLoading | typeof act.profileCoursesLoading;
  success: typeof act.groupCoursesSuccess | typeof act.profileCoursesSuccess;
  failure: typeof act.groupCoursesFail | typeof act.profileCoursesFail;
}

/** Courses by their ids, all on one page. Asked without ids the site sends its first ten: they are nobody's. */
const createOwnedEpic = (
  type: 'MP_LMS_GROUP_COURSES_REQUEST' | 'MP_LMS_PROFILE_COURSES_REQUEST',
  { slice, loading, success, failure }: OwnedList,
) =>
  createMpEpic(
    type,
    (action, { state, api, headers, member }) => {
      const { include = [], filter, refresh, searchTerm } = action;
      const page = refresh ? 1 : getNextPage(state.mplms, slice)(filter);
      // The ids [12, 15] give a per_page of 2 with include[0]=12 and include[1]=15. Because the
      // page is as large as the list of ids, one page holds them all and can be marked as the
      // last.
      const query = {
        page,
        per_page: include.length || usualPage,
        ...member,
        search: searchTerm || undefined,
        ...Object.fromEntries(include.map((course, index) => [`include[${index}]`, course])),
      };
      return {
        loading: loading(action),
        request: api.mpFetchCourse(query, headers),
        success(answer: ApiResponse<MpCourseRecord[]>) {
          const records = include.length > 0 ? answer.data : [];
          const count = include.length > 0 ? getCountFromHeaders(answer.headers) : 0;
          return success(action, { records, page, isLastPage: true, count });
        },
        // The failure goes out as it is, without the tellingOfMissingPlugin that wraps it for the
        // other course lists.
        failure: message => failure(action, message),
      };
    },
    { newestOf: ({ filter, id }) => `${id} ${filter}` },
  );

export const mpFetchGorupCourse = createOwnedEpic('MP_LMS_GROUP_COURSES_REQUEST', {
  slice: 'groupCourses',
  loading: act.groupCoursesLoading,
  success: act.groupCoursesSuccess,
  failure: act.groupCoursesFail,
});

export const mpFetchProfileCourse = createOwnedEpic('MP_LMS_PROFILE_COURSES_REQUEST', {
  slice: 'profileCourses',
  loading: act.profileCoursesLoading,
  success: act.profileCoursesSuccess,
  failure: act.profileCoursesFail,
});
