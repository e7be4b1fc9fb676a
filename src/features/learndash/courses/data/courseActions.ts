import { normalize, type NormalizedSchema } from 'normalizr';

import type {
  CourseCategoryRecord,
  CourseRecord,
  CourseTreeRecord,
  LearnTopicRecord,
  LessonRecord,
} from '@/api/records/learndash';
import type { MemberRecord } from '@/api/records/members';
import { make, type PayloadsOf } from '@/store/creators';
import { courseCategories, courses } from '@/store/schemas';

import type * as creators from './courseActions';

export type Id = number | string;
type SubFilters = Readonly<Record<string, unknown>> | null;
export type NormalizedCourses = NormalizedSchema<{ courses?: Record<string, CourseRecord> }, number[]>;
export type NormalizedCategories = NormalizedSchema<
  { courseCategories?: Record<string, CourseCategoryRecord> },
  number[]
>;

/** A course may be known by its id alone. */
export type CourseReference = Partial<Omit<CourseRecord, 'id'>> & { id: Id };
export type LessonReference = Partial<Omit<LessonRecord, 'id' | 'title'>> & {
  id: Id;
  title?: LessonRecord['title'] | string;
};

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const normalizeCourses = (records: readonly CourseRecord[]) =>
  normalize(records, courses) as NormalizedCourses;
export const normalizeCategories = (records: readonly CourseCategoryRecord[]) =>
  normalize(records, courseCategories) as NormalizedCategories;

interface ListRequest {
  filter: string;
  subfilters?: SubFilters;
  refresh?: boolean;
  searchTerm?: string;
}

/** One page of a list of courses, as the site has answered. */
export interface CoursesPage {
  records: readonly CourseRecord[];
  page: number;
  isLastPage: boolean;
  count: number;
}

/** What follows a request for a page. `owner`: the field that names whose list it is. */
const createAnswers = <N extends string, O extends string = never>(type: N, owner?: O) => {
  type Request = ListRequest & Readonly<Record<O, Id>>;
  const placeOf = (request: Request) =>
    ({ filter: request.filter, ...(owner && { [owner]: request[owner] }) }) as { filter: string } & Record<
      O,
      Id
    >;
  return {
    loading: (request: Request) =>
      make(`${type}_LOADING` as const, { ...placeOf(request), refresh: request.refresh }),
    success: (request: Request, { records, ...page }: CoursesPage) =>
      make(`${type}_SUCCESS` as const, {
        ...placeOf(request),
        ...page,
        response: normalizeCourses(records),
        refresh: request.refresh,
        searchTerm: request.searchTerm,
      }),
    failure: (request: Request, errorMessage: string) =>
      make(`${type}_FAILURE` as const, { ...placeOf(request), errorMessage }),
  };
};

const createOwnerRequest =
  <N extends string, O extends string>(type: N, owner: O) =>
  (
    filter: string,
    subfilters: SubFilters | undefined,
    refresh: boolean | undefined,
    searchTerm: string | undefined,
    id: Id,
  ) =>
    make(type, { filter, subfilters, refresh, searchTerm, ...({ [owner]: id } as Record<O, Id>) });

export const requestCourses = (
  filter: string,
  subfilters?: SubFilters,
  refresh?: boolean,
  searchTerm?: string,
  courseIds?: readonly Id[],
) => make('COURSES_REQUEST', { filter, subfilters, refresh, searchTerm, courseIds });
export const {
  loading: coursesLoading,
  success: coursesSuccess,
  failure: coursesFail,
} = createAnswers('COURSES_REQUEST');

export const requestCoursesByCategory = createOwnerRequest('COURSES_BY_CATEGORY_REQUEST', 'categoryId');
export const {
  loading: coursesByCategoryLoading,
  success: coursesByCategorySuccess,
  failure: coursesByCategoryFail,
} = createAnswers('COURSES_BY_CATEGORY_REQUEST', 'categoryId');

export const requestGroupCourses = createOwnerRequest('GROUP_COURSES_REQUEST', 'groupId');
export const {
  loading: groupCoursesLoading,
  success: groupCoursesSuccess,
  failure: groupCoursesFail,
} = createAnswers('GROUP_COURSES_REQUEST', 'groupId');

export const requestProfileCourses = createOwnerRequest('PROFILE_COURSES_REQUEST', 'userId');
export const {
  loading: profileCoursesLoading,
  success: profileCoursesSuccess,
  failure: profileCoursesFail,
} = createAnswers('PROFILE_COURSES_REQUEST', 'userId');

export const requestCourseCategories = (
  filter: string,
  subfilters?: SubFilters,
  refresh?: boolean,
  searchTerm?: string,
) => make('COURSE_CATEGORIES_REQUEST', { filter, subfilters, refresh, searchTerm });
export const courseCategoriesLoading = (filter: string, refresh?: boolean) =>
  make('COURSE_CATEGORIES_REQUEST_LOADING', { filter, refresh });
export const courseCategoriesSuccess = (
  courseCategoriesNormalized: NormalizedCategories,
  coursesNormalized: NormalizedCourses,
  filter: string,
  page: number,
  isLastPage: boolean,
  refresh: boolean | undefined,
  count: number,
  searchTerm?: string,
) =>
  make('COURSE_CATEGORIES_REQUEST_SUCCESS', {
    courseCategoriesNormalized,
    coursesNormalized,
    filter,
    page,
    isLastPage,
    refresh,
    count,
    searchTerm,
  });
export const courseCategoriesFail = (errorMessage: string, filter: string) =>
  make('COURSE_CATEGORIES_REQUEST_FAILURE', { errorMessage, filter });

export const refreshedCourses = (records: readonly CourseRecord[]) =>
  make('REFRESH_COURSES_CACHE', { response: normalizeCourses(records) });

export const singleCourseRequested = (course: CourseReference) =>
  make('SINGLE_COURSE_LOAD_REQUEST', { course });
export const singleCourseLoading = (id: Id) => make('SINGLE_COURSE_LOAD_LOADING', { id });
/** `refreshCoursesBlocks`: the course has been completed, or is no longer. */
export const singleCourseSuccess = (course: CourseRecord, refreshCoursesBlocks: boolean) =>
  make('SINGLE_COURSE_LOAD_SUCCESS', { course, refreshCoursesBlocks });
export const singleCourseFailure = (id: Id, errorCode: string) =>
  make('SINGLE_COURSE_LOAD_FAILURE', { id, errorCode });
export const singleCourseOpened = () => make('SINGLE_COURSE_OPENED', {});

export const courseMembersLoading = (id: Id) => make('SINGLE_COURSE_MEMBERS_LOADING', { id });
export const courseMembersSuccess = (members: readonly MemberRecord[], id: Id) =>
  make('SINGLE_COURSE_MEMBERS_SUCCESS', { members, id });
export const courseMembersFailure = (id: Id, errorCode: string) =>
  make('SINGLE_COURSE_MEMBERS_FAILURE', { id, errorCode });

export const courseDetailsRequested = (course: CourseReference) =>
  make('SINGLE_COURSE_DETAILS_REQUEST', { course });
export const courseDetailsLoading = (id: Id) => make('SINGLE_COURSE_DETAILS_LOADING', { id });
export const courseDetailsSuccess = (courseTree: CourseTreeRecord | undefined, id: Id) =>
  make('SINGLE_COURSE_DETAILS_SUCCESS', { courseTree, id });
export const courseDetailsFail = (errorCode: string, id: Id) =>
  make('SINGLE_COURSE_DETAILS_FAIL', { errorCode, id });

export const enrollRequested = (id: Id) => make('SINGLE_COURSE_ENROLL_REQUEST', { id });
export const enrollLoading = (id: Id) => make('SINGLE_COURSE_ENROLL_LOADING', { id });
export const enrollSuccess = (course: CourseRecord, lessons: readonly LessonRecord[]) =>
  make('SINGLE_COURSE_ENROLL_SUCCESS', { course, lessons });
export const enrollFailure = (id: Id, errorCode: string, message: string) =>
  make('SINGLE_COURSE_ENROLL_FAILURE', { id, errorCode, message });

export type Completion = 'complete' | 'incomplete';
export const lessonCompleteRequested = (action: Completion, lessonId: Id, courseId: Id) =>
  make('LESSON_COMPLETE_REQUEST', { action, lessonId, courseId });
export const lessonCompleteLoading = (id: Id) => make('LESSON_COMPLETE_REQUEST_LOADING', { id });
export const lessonCompleteSuccess = (lesson: LessonRecord, courseId: Id, nextLesson?: LessonRecord) =>
  make('LESSON_COMPLETE_REQUEST_SUCCESS', {
    lesson,
    course: { id: courseId },
    ...(nextLesson && { nextLesson }),
  });
export const lessonCompleteFailure = (errorCode: string) =>
  make('LESSON_COMPLETE_REQUEST_FAILURE', { errorCode });

export const singleLessonRequested = (lesson: LessonReference, courseId?: Id) =>
  make('SINGLE_LESSON_LOAD_REQUEST', { lesson, courseId });
export const singleLessonLoading = (id: Id, courseId?: Id) =>
  make('SINGLE_LESSON_LOAD_LOADING', { id, courseId });
export const singleLessonSuccess = (
  lesson: LessonRecord,
  course: CourseRecord | undefined,
  topics: readonly LearnTopicRecord[],
) => make('SINGLE_LESSON_LOAD_SUCCESS', { lesson, course, topics });
export const singleLessonFailure = (errorCode: string, id: Id) =>
  make('SINGLE_LESSON_LOAD_FAILURE', { errorCode, id });
export const lessonVideoWatched = (id: Id) => make('VIDEO_WATCHED', { id });

/** Rows of a course section, open or closed. */
export const toggleSection = (id: Id) => make('TOGGLE_SECTION', { id });
export const expandAll = (ids: readonly Id[]) => make('EXPAND_ALL', { ids });
