/*
 * Builds the actions by which course lists, their filter choices and the site's course settings
 * are asked for and answered. Each course list pairs a request creator with a trio for loading,
 * success and failure, and the epics hand the request action itself to that trio, so an answer
 * stays tied to the list it was asked for. Records are normalized by one function given to the
 * shared answer factory. Nothing is fetched or stored here.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { Query } from '@/hooks/define';
import type { CategoryRecord } from '@/records/blog';
import type { MpAuthorRecord, MpCourseRecord, MpSettingsRecord } from '@/records/memberpress';
import { plain } from '@/store/creatorForms';
import { make, type PayloadsOf } from '@/store/creators';
import { createListAnswers, listRequestOf, ownedListRequestOf } from '@/store/listActions';
import { courses } from '@/store/schemas';

import type * as creators from './listActions';

type Subfilters = Query | null;
export type NormalizedCourses = NormalizedSchema<{ courses?: Record<string, MpCourseRecord> }, number[]>;

/**
 * Payload types are read off the creators through the module's type-only import of itself, so
 * changing a creator changes its action's type as well. The cache refresh has no creator here and
 * is declared by hand.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    MP_LMS_REFRESH_COURSES_CACHE: { response: NormalizedCourses };
  }
}

/**
 * Courses 7 and 9 give the result [7, 9], with the records under entities.courses. An empty list
 * gives [] and no courses key at all, so readers must allow for its absence.
 */
const normalized = (records: readonly MpCourseRecord[]) => normalize(records, courses) as NormalizedCourses;
const answers = createListAnswers(normalized);

export const mpSettingLoading = plain('SAVE_MP_SETTINGS_LOADING');
export const mpSettingSuccess = (response: MpSettingsRecord) =>
  make('SAVE_MP_SETTINGS_SUCCESS', { response });
export const mpSettingFailed = (errorCode: string) => make('SAVE_MP_SETTINGS_FAILED', { errorCode });
/**
 * The settings reducer treats this like a failed load: loading ends and the code becomes
 * errorMessage.
 */
export const mpDevToolError = (errorCode: string) => make('SAVE_MP_DEV_TOOLS_ERROR', { errorCode });

export const requestCourses = listRequestOf<Subfilters>()('MP_LMS_COURSES_REQUEST');
export const {
  loading: coursesLoading,
  success: coursesSuccess,
  failure: coursesFail,
} = answers('MP_LMS_COURSES_REQUEST');

/**
 * With `refresh` the epic asks for page 1, without it for the page after the last one loaded.
 */
export const courseCategoriesRequested = (refresh?: boolean) =>
  make('MP_LMS_COURSES_CATEGORIES_REQUEST_REQUEST', { refresh });
export const coursesCategoriesLoading = (refresh?: boolean) =>
  make('MP_LMS_COURSES_CATEGORIES_REQUEST_LOADING', { refresh });
export const coursesCategoriesSuccess = (
  response: readonly CategoryRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh?: boolean,
) => make('MP_LMS_COURSES_CATEGORIES_REQUEST_SUCCESS', { response, lastLoadedPage, isLastPage, refresh });
export const coursesCategoriesFail = (errorMessage: string) =>
  make('MP_LMS_COURSES_CATEGORIES_REQUEST_FAILURE', { errorMessage });

export const coursesAuthorRequested = (refresh?: boolean) =>
  make('MP_LMS_COURSES_AUTHOR_REQUEST', { refresh });
export const coursesAuthorLoading = plain('MP_LMS_COURSES_AUTHOR_REQUEST_LOADING');
export const coursesAuthorSuccess = (
  response: readonly MpAuthorRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh?: boolean,
) => make('MP_LMS_COURSES_AUTHOR_REQUEST_SUCCESS', { response, lastLoadedPage, isLastPage, refresh });
export const coursesAuthorFail = (errorMessage: string) =>
  make('MP_LMS_COURSES_AUTHOR_REQUEST_FAILURE', { errorMessage });

/**
 * The category id goes along as the owner of the list. The epic needs it for the next page, for
 * keeping requests apart and for the query itself.
 */
export const requestCoursesByCategory = ownedListRequestOf<Subfilters>()(
  'MP_COURSES_BY_CATEGORY_REQUEST',
  'categoryId',
);
export const {
  loading: coursesByCategoryLoading,
  success: coursesByCategorySuccess,
  failure: coursesByCategoryFail,
} = answers('MP_COURSES_BY_CATEGORY', 'categoryId');

/** Courses of a group or a member are asked for by their ids. */
const createIncludeRequest =
  <T extends string>(type: T) =>
  (id: Id, include: readonly Id[] | undefined, filter: string, refresh?: boolean, searchTerm?: string) =>
    make(type, { id, include, filter, refresh, searchTerm });

/**
 * `include` may be undefined or empty: the epic then answers with an empty list and a count of 0.
 */
export const requestGroupCourses = createIncludeRequest('MP_LMS_GROUP_COURSES_REQUEST');
export const {
  loading: groupCoursesLoading,
  success: groupCoursesSuccess,
  failure: groupCoursesFail,
} = answers('MP_LMS_GROUP_COURSES_REQUEST', 'id');

export const requestProfileCourses = createIncludeRequest('MP_LMS_PROFILE_COURSES_REQUEST');
export const {
  loading: profileCoursesLoading,
  success: profileCoursesSuccess,
  failure: profileCoursesFail,
} = answers('MP_LMS_PROFILE_COURSES_REQUEST', 'id');
