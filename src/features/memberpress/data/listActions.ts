import { normalize, type NormalizedSchema } from 'normalizr';

import type { CategoryRecord } from '@/api/records/blog';
import type { MpAuthorRecord, MpCourseRecord, MpSettingsRecord } from '@/api/records/memberpress';
import type { Query } from '@/hooks/define';
import { make, type PayloadsOf } from '@/store/creators';
import { courses } from '@/store/schemas';

import type * as creators from './listActions';

type Id = number | string;
type Records = readonly MpCourseRecord[];
type Subfilters = Query | null;
export type NormalizedCourses = NormalizedSchema<{ courses?: Record<string, MpCourseRecord> }, number[]>;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    MP_LMS_REFRESH_COURSES_CACHE: { response: NormalizedCourses };
  }
}

const normalized = (records: Records) => normalize(records, courses) as NormalizedCourses;

export const mpSettingLoading = () => make('SAVE_MP_SETTINGS_LOADING', {});
export const mpSettingSuccess = (response: MpSettingsRecord) =>
  make('SAVE_MP_SETTINGS_SUCCESS', { response });
export const mpSettingFailed = (errorCode: string) => make('SAVE_MP_SETTINGS_FAILED', { errorCode });
export const mpDevToolError = (errorCode: string) => make('SAVE_MP_DEV_TOOLS_ERROR', { errorCode });

export const requestCourses = (
  filter: string,
  subfilters?: Subfilters,
  refresh?: boolean,
  searchTerm?: string,
) => make('MP_LMS_COURSES_REQUEST', { filter, subfilters, refresh, searchTerm });
export const coursesLoading = (filter: string, refresh?: boolean) =>
  make('MP_LMS_COURSES_REQUEST_LOADING', { filter, refresh });
export const coursesSuccess = (
  records: Records,
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  searchTerm?: string,
) =>
  make('MP_LMS_COURSES_REQUEST_SUCCESS', {
    response: normalized(records),
    filter,
    page,
    isLastPage,
    refresh,
    count,
    searchTerm,
  });
export const coursesFail = (errorMessage: string, filter: string) =>
  make('MP_LMS_COURSES_REQUEST_FAILURE', { errorMessage, filter });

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
export const coursesAuthorLoading = () => make('MP_LMS_COURSES_AUTHOR_REQUEST_LOADING', {});
export const coursesAuthorSuccess = (
  response: readonly MpAuthorRecord[],
  lastLoadedPage: number,
  isLastPage: boolean,
  refresh?: boolean,
) => make('MP_LMS_COURSES_AUTHOR_REQUEST_SUCCESS', { response, lastLoadedPage, isLastPage, refresh });
export const coursesAuthorFail = (errorMessage: string) =>
  make('MP_LMS_COURSES_AUTHOR_REQUEST_FAILURE', { errorMessage });

export const requestCoursesByCategory = (
  filter: string,
  subfilters: Subfilters | undefined,
  refresh: boolean | undefined,
  searchTerm: string | undefined,
  categoryId: Id,
) => make('MP_COURSES_BY_CATEGORY_REQUEST', { filter, subfilters, refresh, searchTerm, categoryId });
export const coursesByCategoryLoading = (filter: string, refresh: boolean | undefined, categoryId: Id) =>
  make('MP_COURSES_BY_CATEGORY_LOADING', { filter, refresh, categoryId });
export const coursesByCategorySuccess = (
  records: Records,
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  categoryId: Id,
  searchTerm?: string,
) =>
  make('MP_COURSES_BY_CATEGORY_SUCCESS', {
    response: normalized(records),
    filter,
    page,
    isLastPage,
    refresh,
    count,
    categoryId,
    searchTerm,
  });
export const coursesByCategoryFail = (errorMessage: string, filter: string, categoryId: Id) =>
  make('MP_COURSES_BY_CATEGORY_FAILURE', { errorMessage, filter, categoryId });

/** Courses of a group or a member: both are asked for and answered alike. */
const createOwnedRequest =
  <T extends string>(type: T) =>
  (id: Id, include: readonly Id[] | undefined, filter: string, refresh?: boolean, searchTerm?: string) =>
    make(type, { id, include, filter, refresh, searchTerm });
const createOwnedLoading =
  <T extends string>(type: T) =>
  (filter: string, refresh?: boolean) =>
    make(type, { filter, refresh });
const createOwnedSuccess =
  <T extends string>(type: T) =>
  (
    id: Id,
    records: Records,
    filter: string,
    page: number,
    isLastPage: boolean,
    refresh: boolean | undefined,
    count: number,
    searchTerm?: string,
  ) =>
    make(type, { id, response: normalized(records), filter, page, isLastPage, refresh, count, searchTerm });
const createOwnedFail =
  <T extends string>(type: T) =>
  (errorMessage: string, filter: string) =>
    make(type, { errorMessage, filter });

export const requestGroupCourses = createOwnedRequest('MP_LMS_GROUP_COURSES_REQUEST');
export const groupCoursesLoading = createOwnedLoading('MP_LMS_GROUP_COURSES_REQUEST_LOADING');
export const groupCoursesSuccess = createOwnedSuccess('MP_LMS_GROUP_COURSES_REQUEST_SUCCESS');
export const groupCoursesFail = createOwnedFail('MP_LMS_GROUP_COURSES_REQUEST_FAILURE');

export const requestProfileCourses = createOwnedRequest('MP_LMS_PROFILE_COURSES_REQUEST');
export const profileCoursesLoading = createOwnedLoading('MP_LMS_PROFILE_COURSES_REQUEST_LOADING');
export const profileCoursesSuccess = createOwnedSuccess('MP_LMS_PROFILE_COURSES_REQUEST_SUCCESS');
export const profileCoursesFail = createOwnedFail('MP_LMS_PROFILE_COURSES_REQUEST_FAILURE');
