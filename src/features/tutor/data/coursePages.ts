/*
 * Three independent slices for what belongs to a single course: reviews, marks and announcements.
 * Each handler gets the action and the present state and returns just the fields that change.
 * Records are kept by course, but the loading and error fields exist once per slice, so they tell
 * about the latest request and not about a certain course.
 */
import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { TutorAnnouncementRecord, TutorGradebookRecord, TutorReviewsRecord } from '@/records/tutor';

import { createMemberReducer } from './tableReducer';

export interface ReviewsState {
  /**
   * The id is used as it comes, without String(). An Immutable map takes 5 and '5' for two keys,
   * so read with the same type the action carried.
   */
  byId: Map<Id, TutorReviewsRecord['data']>; // by course, as below
  loading: boolean;
  postReviewLoading: boolean;
  postReviewSuccess: boolean; // until the next review is sent
  error: string | { message: string } | null; // a record is shown to the member
}

export const reviews = createMemberReducer<ReviewsState>(
  { byId: Map(), loading: false, postReviewLoading: false, postReviewSuccess: false, error: null },
  {
    TUTOR_COURSE_RATING_REQUEST: () => ({ loading: true }),
    TUTOR_COURSE_RATING_SUCCESS: ({ id, response }, { byId }) => ({
      loading: false,
      byId: byId.set(id, response),
    }),
    TUTOR_COURSE_RATING_FAILURE: ({ errorMessage }) => ({ loading: false, error: errorMessage }),
    // Clears the success of an earlier review, so that `postReviewSuccess` can't be taken for the
    // answer to the one being sent.
    TUTOR_COURSE_RATING_POST_LOADING: () => ({
      postReviewLoading: true,
      postReviewSuccess: false,
      error: null,
    }),
    TUTOR_COURSE_RATING_POST_SUCCESS: () => ({ postReviewLoading: false, postReviewSuccess: true }),
    // The message comes as a string or as an object with `details`. Both are wrapped in a record,
    // which sets this error apart from the one that loading reviews leaves as it came.
    TUTOR_COURSE_RATING_POST_FAILURE: ({ errorMessage }) => ({
      postReviewLoading: false,
      error: { message: typeof errorMessage === 'string' ? errorMessage : errorMessage.details },
    }),
  },
);

export interface GradebookState {
  byId: Map<Id, TutorGradebookRecord>;
  /**
   * Courses whose question about marks is settled. An id that is here but not in `byId` is a
   * course without marks.
   */
  loaded: Set<Id>;
  loading: boolean;
  errorMessage: string | null;
}

/** The site's words for a course without marks. */
const noMarks = 'No Gradebook Data';

export const gradebook = createMemberReducer<GradebookState>(
  { byId: Map(), loaded: Set(), loading: false, errorMessage: null },
  {
    TUTOR_COURSE_GRADE_LOADING: () => ({ loading: true, errorMessage: '' }),
    TUTOR_COURSE_GRADE_SUCCESS: ({ id, data }, { byId, loaded }) => ({
      loading: false,
      loaded: loaded.add(id),
      byId: byId.set(id, data),
    }),
    // The answer that there are no marks arrives as a failure but settles the matter, so the
    // course counts as loaded. After another message it stays out of `loaded`. The comparison is
    // exact, so the constant must match the site's words letter for letter.
    TUTOR_COURSE_GRADE_FAILURE: ({ id, errorMessage }, { loaded }) => ({
      loading: false,
      errorMessage,
      loaded: errorMessage === noMarks ? loaded.add(id) : loaded,
    }),
  },
);

export interface AnnouncementsState {
  byId: Map<Id, readonly TutorAnnouncementRecord[]>;
  loading: boolean;
  errorMessage: string | null;
}

export const announcements = createMemberReducer<AnnouncementsState>(
  { byId: Map(), loading: false, errorMessage: null },
  {
    TUTOR_COURSE_ANNCOUNCEMENT_LOADING: () => ({ loading: true, errorMessage: null }),
    TUTOR_COURSE_ANNCOUNCEMENT_SUCCESS: ({ id, response }, { byId }) => ({
      loading: false,
      byId: byId.set(id, response),
    }),
    TUTOR_COURSE_ANNCOUNCEMENT_FAILURE: ({ errorMessage }) => ({ loading: false, errorMessage }),
  },
);
