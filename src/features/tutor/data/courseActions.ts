/*
 * Creates the actions for courses and what belongs to them: settings, categories, tags, enrolment,
 * progress, announcements, reviews, wishlist and resources. Most subjects follow one pattern: a
 * request sets an epic to work, which sends a loading action and then a success or a failure.
 * Lists of courses are normalised on the way into their success action. The payload types known to
 * the store are derived from the creators exported here, so a changed creator changes its action's
 * type as well.
 */
import { normalize, type NormalizedSchema } from 'normalizr';

import type { Id } from '@/common/records';
import type { CategoryRecord } from '@/records/blog';
import type {
  TutorAnnouncementRecord,
  TutorContentRecord,
  TutorCourseRecord,
  TutorFile,
  TutorReviewsRecord,
  TutorSettingsRecord,
} from '@/records/tutor';
import { failureOf, ofId, plain, responseOf } from '@/store/creatorForms';
import { make, type PayloadsOf } from '@/store/creators';
import { createListAnswers, listRequestOf, ownedListRequestOf } from '@/store/listActions';
import { tutorCourses } from '@/store/schemas';

import type * as creators from './courseActions';

/**
 * `result` holds the ids in the order of the list, `entities.courses` the records by id. It has no
 * `courses` when the list was empty.
 */
export type NormalizedTutorCourses = NormalizedSchema<
  { courses?: Record<string, TutorCourseRecord> },
  number[]
>;
export type CourseTree = TutorContentRecord['topics'];

/** What the member has narrowed a list of courses to. */
export interface CourseSubFilters {
  category?: readonly Id[];
  tag?: readonly Id[];
  type?: readonly string[];
  level?: readonly string[];
  price?: readonly string[];
  order?: string; // of the lists that have one order only
}

/** The member's keys; `secret` holds them ready for the header. */
export interface TutorAuth {
  key?: string;
  secret?: string;
}

/**
 * What the form sends for one review. Without `reviewId` there is no earlier review to look up
 * before sending.
 */
export interface CourseReviewParams {
  rating: number;
  review: string;
  course_id: Id;
  reviewId?: Id; // of the member's earlier review
}

/** Some refusals of a review tell more than their message. */
export type ReviewError = string | { details: string };

/**
 * Adds this module's actions to the store's type by declaration merging. The module imports itself
 * as a type only, so nothing circular is left at run time. `SAVE_TUTOR_COURSES_SECRETS` is written
 * out because no creator here makes it.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    SAVE_TUTOR_COURSES_SECRETS: { data: TutorAuth };
  }
}

const normalized = (courses: readonly TutorCourseRecord[]) =>
  normalize(courses, tutorCourses) as NormalizedTutorCourses;
const ownedRequest = ownedListRequestOf<CourseSubFilters | null>();
/**
 * Makes the loading, success and failure creators of a list, all sharing the same normalisation.
 */
const answers = createListAnswers(normalized);

/**
 * As long as the stored settings are empty, each request for courses or for a single course makes
 * the epic ask for them again.
 */
export const tutorSettingSuccess = (data: TutorSettingsRecord) => make('SAVE_TUTOR_SETTINGS', { data });
export const tutorSettingFailed = (errorMessage: string) =>
  make('SAVE_TUTOR_SETTINGS_FAILED', { errorMessage });

export const tutorRequestCourses = listRequestOf<CourseSubFilters | null>()('TUTOR_COURSES_REQUEST');
export const {
  loading: tutorCoursesLoading,
  success: tutorCoursesSuccess,
  failure: tutorCoursesFail,
} = answers('TUTOR_COURSES_REQUEST');

/**
 * `categoryId` names the list's owner, in the request and in its answers alike. The tag lists do
 * the same with `tagId`.
 */
export const requestCoursesByCategory = ownedRequest('TUTOR_COURSES_BY_CATEGORY_REQUEST', 'categoryId');
export const {
  loading: coursesByCategoryLoading,
  success: coursesByCategorySuccess,
  failure: coursesByCategoryFail,
} = answers('TUTOR_COURSES_BY_CATEGORY', 'categoryId');

export const requestCoursesByTag = ownedRequest('TUTOR_COURSES_BY_TAG_REQUEST', 'tagId');
export const {
  loading: coursesByTagLoading,
  success: coursesByTagSuccess,
  failure: coursesByTagFail,
} = answers('TUTOR_COURSES_BY_TAG', 'tagId');

export const fetchCategory = (refresh?: boolean) => make('TUTOR_CATEGORY_REQUEST', { refresh });
/**
 * The page number and `isLastPage` travel with the records, as does `refresh` from the request.
 * Tags use the same shape.
 */
export const fetchCategorySuccess = (
  data: readonly CategoryRecord[],
  lastLoadedPage: number,
  refresh: boolean | undefined,
  isLastPage: boolean,
) => make('TUTOR_CATEGORY_SUCCESS', { data, lastLoadedPage, refresh, isLastPage });
export const fetchCategoryFailure = (errorMessage: string) =>
  make('TUTOR_CATEGORY_FAILURE', { errorMessage });

export const fetchTag = (refresh?: boolean) => make('TUTOR_TAG_REQUEST', { refresh });
export const fetchTagSuccess = (
  data: readonly CategoryRecord[],
  lastLoadedPage: number,
  refresh: boolean | undefined,
  isLastPage: boolean,
) => make('TUTOR_TAG_SUCCESS', { data, lastLoadedPage, refresh, isLastPage });
export const fetchTagFailure = (errorMessage: string) => make('TUTOR_TAG_FAILURE', { errorMessage });

/**
 * Two epics respond to this request, one for the course and one for its content. Both send the
 * loading action, and both report trouble through `singleTutorCourseFail`.
 */
export const loadSingleTutorCourse = ofId('TUTOR_SINGLE_COURSE_REQUEST');
export const singleTutorCourseLoading = ofId('TUTOR_SINGLE_COURSE_LOADING');
export const singleTutorCourseSuccess = (id: Id, course: TutorCourseRecord) =>
  make('TUTOR_SINGLE_COURSE_SUCCESS', { id, course });
export const singleTutorCourseFail = failureOf('TUTOR_SINGLE_COURSE_FAILURE');
/**
 * The success of the content request. The epic passes an empty list when the answer has no topics.
 */
export const saveTutorCourseTree = (id: Id, courseTree: CourseTree) =>
  make('TUTOR_SAVE_SINGLE_COURSE_TREE', { id, courseTree });
export const tutorCourseLeaveScreen = plain('TUTOR_SINGLE_COURSE_LEAVE');

/**
 * Success makes the epics load both the course and its content again, since joining may open more
 * of it.
 */
export const enrollCourseRequest = ofId('TUTOR_COURSE_ENROLL_REQUEST');
export const enrollCourseLoading = ofId('TUTOR_COURSE_ENROLL_LOADING');
export const enrollCourseSuccess = responseOf<unknown>()('TUTOR_COURSE_ENROLL_SUCCESS');
/**
 * Carries no id, unlike the failures of completing and resetting.
 */
export const enrollCourseFail = (errorMessage: string) =>
  make('TUTOR_COURSE_ENROLL_FAILURE', { errorMessage });

/**
 * Success loads the course again, but not its content.
 */
export const completeCourseRequest = ofId('TUTOR_COURSE_COMPLETE_REQUEST');
export const completeCourseLoading = ofId('TUTOR_COURSE_COMPLETE_LOADING');
export const completeCourseSuccess = responseOf<unknown>()('TUTOR_COURSE_COMPLETE_SUCCESS');
export const completeCourseFailure = failureOf('TUTOR_COURSE_COMPLETE_FAILURE');

/**
 * Success is followed by a fresh `loadSingleTutorCourse` request, which brings course and content
 * up to date.
 */
export const resetCourseRequest = ofId('TUTOR_COURSE_RESET_REQUEST');
export const resetCourseLoading = ofId('TUTOR_COURSE_RESET_LOADING');
export const resetCourseSuccess = ofId('TUTOR_COURSE_RESET_SUCCESS');
export const resetCourseFailure = failureOf('TUTOR_COURSE_RESET_FAILURE');

/**
 * The epics match the type's text, so a type can only be changed together with them.
 */
export const loadCourseAnnouncement = (id: Id, refresh?: boolean) =>
  make('TUTOR_COURSE_ANNCOUNCEMENT_REQUEST', { id, refresh });
export const courseAnnouncementLoading = (id: Id, refresh?: boolean) =>
  make('TUTOR_COURSE_ANNCOUNCEMENT_LOADING', { id, refresh });
export const courseAnnouncementSuccess = responseOf<readonly TutorAnnouncementRecord[]>()(
  'TUTOR_COURSE_ANNCOUNCEMENT_SUCCESS',
);
export const courseAnnouncementFailure = failureOf('TUTOR_COURSE_ANNCOUNCEMENT_FAILURE');

export const courseWishlist = ofId('TUTOR_COURSE_WISHLIST_REQUEST');
/**
 * `wishListed` is what the site reported after the change, not what was asked for. The epic sends
 * the id as text here.
 */
export const courseWishlistSuccess = (id: Id, wishListed: boolean) =>
  make('TUTOR_COURSE_WISHLIST_SUCCESS', { id, wishListed });
export const courseWishlistFailure = failureOf('TUTOR_COURSE_WISHLIST_FAILURE');

/**
 * Sent when the reviews are opened or about to be edited, and again by the epic after a review was
 * posted.
 */
export const loadCourseRating = ofId('TUTOR_COURSE_RATING_REQUEST');
export const courseRatingLoading = (id: Id, refresh?: boolean) =>
  make('TUTOR_COURSE_RATING_LOADING', { id, refresh });
export const courseRatingSuccess = responseOf<TutorReviewsRecord['data']>()('TUTOR_COURSE_RATING_SUCCESS');
export const courseRatingFailure = failureOf('TUTOR_COURSE_RATING_FAILURE');

/** Stars and words go out together: what the member has left `untouched` goes along as it is by now. */
export const tutorPostCourseReviewRequest = (
  params: CourseReviewParams,
  untouched?: readonly (keyof CourseReviewParams)[],
) => make('TUTOR_COURSE_RATING_POST_REQUEST', { params, untouched });
export const tutorPostCourseReviewLoading = ofId('TUTOR_COURSE_RATING_POST_LOADING');
export const coursePostReviewSuccess = ofId('TUTOR_COURSE_RATING_POST_SUCCESS');
/**
 * The error is either a plain message or an object with details, so a reader has to tell the two
 * apart.
 */
export const tutorPostCourseReviewFailure = (id: Id, errorMessage: ReviewError) =>
  make('TUTOR_COURSE_RATING_POST_FAILURE', { id, errorMessage });

/**
 * `ResourcesTab` sends this, and reads the outcome from the `resources` of the course.
 */
export const courseResourcesRequest = ofId('TUTOR_COURSE_RESOURCES_REQUEST');
export const courseResourcesLoading = ofId('TUTOR_COURSE_RESOURCES_LOADING');
export const courseResourcesSuccess = responseOf<readonly TutorFile[]>()('TUTOR_COURSE_RESOURCES_SUCCESS');
export const courseResourcesFailure = failureOf('TUTOR_COURSE_RESOURCES_FAILURE');
