/*
 * Creates the actions for courses, their categories, enrolment and lessons: what screens request,
 * and the loading, success and failure answers that follow. Lists of records are normalized here,
 * so list answers carry entities by id and the order of the ids apart from each other. Single
 * courses, lessons and trees travel as they came. The return types of the creators also feed the
 * payload types of the whole store.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type {
  CourseCategoryRecord,
  CourseRecord,
  CourseTreeRecord,
  LearnTopicRecord,
  LessonRecord,
} from '@/records/learndash';
import type { MemberRecord } from '@/records/members';
import { ofId } from '@/store/creatorForms';
import { make, type PayloadsOf } from '@/store/creators';
import {
  createListAnswers,
  type ListPage,
  type ListRequest,
  listRequestOf,
  ownedListRequestOf,
} from '@/store/listActions';
import { courseCategories, courses } from '@/store/schemas';

import type * as creators from './courseActions';

type SubFilters = Readonly<Record<string, unknown>> | null;
/**
 * Records 7 and 3 give the result [7, 3] and the entities under '3' and '7', so the order of the
 * site survives in `result` alone. `courses` is optional because an empty list yields no such
 * table.
 */
export type NormalizedCourses = NormalizedSchema<{ courses?: Record<string, CourseRecord> }, number[]>;
type NormalizedCategories = NormalizedSchema<
  { courseCategories?: Record<string, CourseCategoryRecord> },
  number[]
>;

/** A course may be known by its id alone. */
export type CourseReference = Partial<Omit<CourseRecord, 'id'>> & { id: Id };
/**
 * The title can be the record's object or a plain string, so readers have to handle both.
 */
export type LessonReference = Partial<Omit<LessonRecord, 'id' | 'title'>> & {
  id: Id;
  title?: LessonRecord['title'] | string;
};

/**
 * Merges the payload of each creator exported here into the store's action types, so a new creator
 * needs no second declaration. The module imports itself for this as a type only, which leaves no
 * import at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

const normalizeCourses = (records: readonly CourseRecord[]) =>
  normalize(records, courses) as NormalizedCourses;
const normalizeCategories = (records: readonly CourseCategoryRecord[]) =>
  normalize(records, courseCategories) as NormalizedCategories;

/**
 * The empty first call is there for the type argument: TypeScript cannot take one type argument as
 * given and infer the others in the same call.
 */
const request = listRequestOf<SubFilters>();
const ownedRequest = ownedListRequestOf<SubFilters>();
const answers = createListAnswers(normalizeCourses);

/**
 * Written out rather than made with `request`, since it also takes `courseIds`. `refresh` tells a
 * new start of the list from its next page.
 */
export const requestCourses = (
  filter: string,
  subfilters?: SubFilters,
  refresh?: boolean,
  searchTerm?: string,
  courseIds?: readonly Id[],
) => make('COURSES_REQUEST', { filter, subfilters, refresh, searchTerm, courseIds });
/**
 * The answers take their types from that of the request, as in `COURSES_REQUEST_SUCCESS`, which
 * the loading of authors listens for. Renaming the request renames them too.
 */
export const {
  loading: coursesLoading,
  success: coursesSuccess,
  failure: coursesFail,
} = answers('COURSES_REQUEST');

/**
 * The id of the category is the last argument, after the search term. The key `categoryId` has to
 * be the same in the answers below, or an answer could not be matched to the list of its category.
 */
export const requestCoursesByCategory = ownedRequest('COURSES_BY_CATEGORY_REQUEST', 'categoryId');
export const {
  loading: coursesByCategoryLoading,
  success: coursesByCategorySuccess,
  failure: coursesByCategoryFail,
} = answers('COURSES_BY_CATEGORY_REQUEST', 'categoryId');

export const requestGroupCourses = ownedRequest('GROUP_COURSES_REQUEST', 'groupId');
export const {
  loading: groupCoursesLoading,
  success: groupCoursesSuccess,
  failure: groupCoursesFail,
} = answers('GROUP_COURSES_REQUEST', 'groupId');

export const requestProfileCourses = ownedRequest('PROFILE_COURSES_REQUEST', 'userId');
export const {
  loading: profileCoursesLoading,
  success: profileCoursesSuccess,
  failure: profileCoursesFail,
} = answers('PROFILE_COURSES_REQUEST', 'userId');

/** Categories come with the first courses of each. */
export const requestCourseCategories = request('COURSE_CATEGORIES_REQUEST');
/**
 * Takes the request itself and passes on just the fields named here.
 */
export const courseCategoriesLoading = ({ filter, refresh }: ListRequest) =>
  make('COURSE_CATEGORIES_REQUEST_LOADING', { filter, refresh });
/**
 * One answer fills two tables, the categories and the courses of their previews. `page` is
 * whatever the list answer holds besides its records, such as details for paging.
 */
export const courseCategoriesSuccess = (
  { filter, refresh, searchTerm }: ListRequest,
  { records, ...page }: ListPage<CourseCategoryRecord>,
  preview: readonly CourseRecord[],
) =>
  make('COURSE_CATEGORIES_REQUEST_SUCCESS', {
    courseCategoriesNormalized: normalizeCategories(records),
    coursesNormalized: normalizeCourses(preview),
    filter,
    ...page,
    refresh,
    searchTerm,
  });
export const courseCategoriesFail = ({ filter }: ListRequest, errorMessage: string) =>
  make('COURSE_CATEGORIES_REQUEST_FAILURE', { errorMessage, filter });

/**
 * Has neither filter nor page: it brings newer records, but says nothing about which list they
 * belong to.
 */
export const refreshedCourses = (records: readonly CourseRecord[]) =>
  make('REFRESH_COURSES_CACHE', { response: normalizeCourses(records) });

/**
 * A reference that already names its author lets the author be fetched at once, before the course
 * itself has arrived.
 */
export const singleCourseRequested = (course: CourseReference) =>
  make('SINGLE_COURSE_LOAD_REQUEST', { course });
export const singleCourseLoading = ofId('SINGLE_COURSE_LOAD_LOADING');
/** `refreshCoursesBlocks`: the course has been completed, or is no longer. */
export const singleCourseSuccess = (course: CourseRecord, refreshCoursesBlocks: boolean) =>
  make('SINGLE_COURSE_LOAD_SUCCESS', { course, refreshCoursesBlocks });
export const singleCourseFailure = (id: Id, errorCode: string) =>
  make('SINGLE_COURSE_LOAD_FAILURE', { id, errorCode });
export const singleCourseOpened = () => make('SINGLE_COURSE_OPENED', {});

export const courseMembersLoading = ofId('SINGLE_COURSE_MEMBERS_LOADING');
export const courseMembersSuccess = (members: readonly MemberRecord[], id: Id) =>
  make('SINGLE_COURSE_MEMBERS_SUCCESS', { members, id });
export const courseMembersFailure = (id: Id, errorCode: string) =>
  make('SINGLE_COURSE_MEMBERS_FAILURE', { id, errorCode });

export const courseDetailsRequested = (course: CourseReference) =>
  make('SINGLE_COURSE_DETAILS_REQUEST', { course });
export const courseDetailsLoading = ofId('SINGLE_COURSE_DETAILS_LOADING');
/**
 * The tree can be undefined, so the id goes along to tell which course was answered.
 */
export const courseDetailsSuccess = (courseTree: CourseTreeRecord | undefined, id: Id) =>
  make('SINGLE_COURSE_DETAILS_SUCCESS', { courseTree, id });
/**
 * The error code comes first here and the id second, the other way round than in
 * `singleCourseFailure`.
 */
export const courseDetailsFail = (errorCode: string, id: Id) =>
  make('SINGLE_COURSE_DETAILS_FAIL', { errorCode, id });

export const enrollRequested = ofId('SINGLE_COURSE_ENROLL_REQUEST');
export const enrollLoading = ofId('SINGLE_COURSE_ENROLL_LOADING');
export const enrollSuccess = (course: CourseRecord, lessons: readonly LessonRecord[]) =>
  make('SINGLE_COURSE_ENROLL_SUCCESS', { course, lessons });
/**
 * `message` is the text for the member, such as "All seats are taken.", and ends up in
 * `enrollErrorMessage`.
 */
export const enrollFailure = (id: Id, errorCode: string, message: string) =>
  make('SINGLE_COURSE_ENROLL_FAILURE', { id, errorCode, message });

export type Completion = 'complete' | 'incomplete';
/**
 * `action` in the payload is the wanted completion, not the type of the action.
 */
export const lessonCompleteRequested = (action: Completion, lessonId: Id, courseId: Id) =>
  make('LESSON_COMPLETE_REQUEST', { action, lessonId, courseId });
export const lessonCompleteLoading = ofId('LESSON_COMPLETE_REQUEST_LOADING');
/**
 * Without a next lesson the key is left out altogether, since spreading undefined adds nothing.
 * The course is given as an object that holds only its id.
 */
export const lessonCompleteSuccess = (lesson: LessonRecord, courseId: Id, nextLesson?: LessonRecord) =>
  make('LESSON_COMPLETE_REQUEST_SUCCESS', {
    lesson,
    course: { id: courseId },
    ...(nextLesson && { nextLesson }),
  });
/**
 * Names no lesson: the state of the single lesson has one `completeErrorCode`.
 */
export const lessonCompleteFailure = (errorCode: string) =>
  make('LESSON_COMPLETE_REQUEST_FAILURE', { errorCode });

export const singleLessonRequested = (lesson: LessonReference, courseId?: Id) =>
  make('SINGLE_LESSON_LOAD_REQUEST', { lesson, courseId });
export const singleLessonLoading = (id: Id, courseId?: Id) =>
  make('SINGLE_LESSON_LOAD_LOADING', { id, courseId });
/**
 * The course may be undefined, but the topics have to be a list, empty if there are none.
 */
export const singleLessonSuccess = (
  lesson: LessonRecord,
  course: CourseRecord | undefined,
  topics: readonly LearnTopicRecord[],
) => make('SINGLE_LESSON_LOAD_SUCCESS', { lesson, course, topics });
export const singleLessonFailure = (errorCode: string, id: Id) =>
  make('SINGLE_LESSON_LOAD_FAILURE', { errorCode, id });
/**
 * Takes the id of the lesson, not of its film. Until it is dispatched, completing a lesson whose
 * film must be watched can be refused.
 */
export const lessonVideoWatched = ofId('VIDEO_WATCHED');

/** Rows of a course section, open or closed. */
export const toggleSection = ofId('TOGGLE_SECTION');
/**
 * Brings the ids of several sections in one action, where `toggleSection` takes a single one.
 */
export const expandAll = (ids: readonly Id[]) => make('EXPAND_ALL', { ids });
