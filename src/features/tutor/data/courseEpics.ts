/*
 * Answers the course actions by calling the site and sending the result back as actions. Each epic
 * reads the store when a request arrives, so address and headers are those of that moment. Loading
 * a course or its content drops an older request for the same course, while posted reviews and
 * wishes run side by side. Resetting and posting a review end with a follow-up request, which
 * reaches the loading epics as an ordinary action. Failures become actions too.
 */
import {
  catchError,
  concat,
  concatMap,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  takeUntil,
} from 'rxjs';

import { errorToAction } from '@/common/errors';
import { type Id, isSameId, withNewest } from '@/common/records';
import type { ErrorRecord } from '@/records/common';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import { on } from '@/store/requests';
import { changeOnce } from '@/store/sendOnce';
import { Features, isFeatureEnabled } from '@/store/site/features';

import * as actionsOf from './courseActions';
import { getTutorHeaders } from './tutorHeaders';
import { answered, type Api, createIdEpic, createTutorEpic, type Headers } from './tutorRequest';
import { getCourseById, getTutorSettings } from './tutorSelectors';

/** They bring filters and ratings. Asked whenever the app has been made ready; if they failed, with the courses. */
export const loadTutorSettings: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action =>
      isAction(action, 'TUTOR_COURSES_REQUEST', 'TUTOR_SINGLE_COURSE_REQUEST')
        ? Object.keys(getTutorSettings(store.getState())).length === 0
        : isAction(action, 'APP_INITIALISATION_FINISHED') &&
          isFeatureEnabled(store.getState())(Features.TUTOR_LMS),
    ),
    switchMap(() => {
      // A newer trigger drops the settings request still under way, so only the last answer is
      // stored.
      const state = store.getState();
      return answered(
        getApi(state.config).getTutorSettings(getTutorHeaders(state)),
        actionsOf.tutorSettingSuccess,
        actionsOf.tutorSettingFailed,
      );
    }),
  );

/**
 * Loads one thing for a course and turns both outcomes into actions.
 */
type Load = (id: Id, api: Api, headers: Headers) => Observable<AnyAction>;

/** Loads something of a course. Only the newest request counts: an older answer would undo what the member sees. */
const createCourseEpic =
  (courseOf: (action: AnyAction) => Id | undefined, load: Load): Epic =>
  (actions, store, { getApi }) => {
    // Actions that name no course give undefined and are left out here.
    const asked = actions.pipe(
      map(courseOf),
      filter(id => id !== undefined),
    );
    // Asking for course 7 and then 9 lets both load. Asking for 7 twice stops the first, because
    // `askedAnew` fires for the same id and ends the older stream, its answer included.
    return asked.pipe(
      mergeMap(id => {
        const state = store.getState();
        const askedAnew = asked.pipe(filter(next => isSameId(next, id)));
        return concat(
          of(actionsOf.singleTutorCourseLoading(id)),
          load(id, getApi(state.config), getTutorHeaders(state)),
        ).pipe(takeUntil(askedAnew));
      }),
    );
  };

/** Asked for, or changed by what the member has done. */
const changesOfCourse = [
  'TUTOR_SINGLE_COURSE_REQUEST',
  'TUTOR_COURSE_COMPLETE_SUCCESS',
  'TUTOR_COURSE_ENROLL_SUCCESS',
] as const;

/**
 * Enrolling or completing changes the course's record, so their success loads it again.
 */
export const loadSingleTutorCourse = createCourseEpic(
  action => (isAction(action, ...changesOfCourse) ? action.id : undefined),
  (id, api, headers) =>
    answered(
      api.getSingleTutorCourses(id, headers),
      course => actionsOf.singleTutorCourseSuccess(id, course),
      message => actionsOf.singleTutorCourseFail(id, message),
    ),
);

export const loadSingleTutorCourseContent = createCourseEpic(
  action => {
    // Some sites show the content only to those who have joined.
    if (isAction(action, 'TUTOR_SINGLE_COURSE_REQUEST', 'TUTOR_COURSE_ENROLL_SUCCESS')) return action.id;
    // A completed lesson names its course in the answer; undefined here means there is nothing to
    // load.
    return isAction(action, 'TUTOR_SINGLE_LESSON_COMPLETE_SUCCESS') ? action.data.course : undefined;
  },
  (id, api, headers) =>
    answered(
      api.getTutorCourseContent(id, headers),
      ({ topics = [] }) => actionsOf.saveTutorCourseTree(id, topics),
      message => actionsOf.singleTutorCourseFail(id, message),
    ),
);

/**
 * Only the topics are taken from the answer. The failure action has no place for an id, so the id
 * is dropped.
 */
export const enrollTutorCourse = createIdEpic(
  ['TUTOR_COURSE_ENROLL_REQUEST'],
  'enrollTutorCourse',
  actionsOf.enrollCourseLoading,
  (id, answer) => actionsOf.enrollCourseSuccess(id, (answer as { topics?: unknown }).topics),
  (_id, message) => actionsOf.enrollCourseFail(message),
);

export const completeTutorCourse = createIdEpic(
  ['TUTOR_COURSE_COMPLETE_REQUEST'],
  'completeTutorCourse',
  actionsOf.completeCourseLoading,
  actionsOf.completeCourseSuccess,
  actionsOf.completeCourseFailure,
);

/** The follow-up request comes after the news that it waits for. */
const thenLoad =
  (
    epic: Epic,
    type: 'TUTOR_COURSE_RESET_SUCCESS' | 'TUTOR_COURSE_RATING_POST_SUCCESS',
    load: (id: Id) => AnyAction,
  ): Epic =>
  (actions, store, dependencies) =>
    epic(actions, store, dependencies).pipe(
      concatMap(emitted => (isAction(emitted, type) ? [emitted, load(emitted.id)] : [emitted])),
    );

/**
 * The success goes out first, then the request, which both course epics above listen to.
 */
export const resetTutorCourse = thenLoad(
  createIdEpic(
    ['TUTOR_COURSE_RESET_REQUEST'],
    'resetTutorCourse',
    actionsOf.resetCourseLoading,
    actionsOf.resetCourseSuccess,
    actionsOf.resetCourseFailure,
  ),
  'TUTOR_COURSE_RESET_SUCCESS',
  actionsOf.loadSingleTutorCourse,
);

/**
 * Builds its own headers with `true` as second argument and leaves the ready ones unused. Reading
 * and posting ratings do the same.
 */
export const loadCourseAnnouncement = createTutorEpic(['TUTOR_COURSE_ANNCOUNCEMENT_REQUEST'], {
  call: (api, { id }, _headers, state) => api.getTutorCourseAnnouncement(id, getTutorHeaders(state, true)),
  loading: ({ id, refresh }) => actionsOf.courseAnnouncementLoading(id, refresh),
  success: ({ id }, { data }) => actionsOf.courseAnnouncementSuccess(id, data),
  failure: ({ id }, message) => actionsOf.courseAnnouncementFailure(id, message),
});

export const loadCourseRating = createTutorEpic(['TUTOR_COURSE_RATING_REQUEST'], {
  call: (api, { id }, _headers, state) => api.getCourseRating(id, getTutorHeaders(state, true)),
  loading: ({ id }) => actionsOf.courseRatingLoading(id),
  success: ({ id }, { data }) => actionsOf.courseRatingSuccess(id, data),
  failure: ({ id }, message) => actionsOf.courseRatingFailure(id, message),
});

/** The site says more in the details than in its message. */
const reviewError = (error: unknown): actionsOf.ReviewError => {
  // Anything may have been thrown, null included, hence the careful reading. Without details the
  // ordinary message is used.
  const details = (error as Partial<ErrorRecord> | null)?.data?.details;
  return details ? { details } : errorToAction(error, message => message);
};

/**
 * Sends stars and words together without undoing a change made elsewhere. If the member changed
 * only the stars from 4 to 5, `untouched` is `['review']`: the text is read from the site first,
 * and goes out as it is there now.
 */
const postReview = (
  api: Api,
  headers: Headers,
  review: Parameters<Api['postCourseReview']>[0],
  untouched: readonly (keyof typeof review)[],
) => {
  // Both values are new, so there is nothing to read first.
  if (untouched.length === 0) return api.postCourseReview(review, headers);
  return api.getCourseRating(review.course_id, headers).then(({ data }) => {
    // The earlier review is looked up by its id. If it is not found, `newest` stays undefined and
    // the member's values are merged with an empty object.
    const now = [...data.my_reviews, ...data.reviews].find(({ comment_ID: id }) =>
      isSameId(id, review.reviewId),
    );
    const newest = now && { rating: Number(now.rating), review: now.comment_content };
    return api.postCourseReview(withNewest(review, newest ?? {}, untouched), headers);
  });
};

export const postCourseReview = thenLoad(
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on('TUTOR_COURSE_RATING_POST_REQUEST')),
      mergeMap(({ params, untouched = [] }) => {
        const state = store.getState();
        const { course_id: id } = params;
        const review = { ...params, user_id: getOwnId(state) ?? 0 };
        // The error is caught inside the inner stream. Caught further out, one refusal would end
        // the epic, and later reviews would go unanswered.
        return concat(
          of(actionsOf.tutorPostCourseReviewLoading(id)),
          asObservable(
            postReview(getApi(state.config), getTutorHeaders(state, true), review, untouched),
          ).pipe(
            map((): AnyAction => actionsOf.coursePostReviewSuccess(id)),
            catchError((error: unknown) =>
              of(actionsOf.tutorPostCourseReviewFailure(id, reviewError(error))),
            ),
          ),
        );
      }),
    ),
  'TUTOR_COURSE_RATING_POST_SUCCESS',
  actionsOf.loadCourseRating,
);

/** Puts the course on the member's list, or takes it off: the site knows which. */
export const courseWishlist: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('TUTOR_COURSE_WISHLIST_REQUEST')),
    mergeMap(({ id }) => {
      const state = store.getState();
      const { auth, config } = state;
      const courseId = String(id);
      const api = getApi(config);
      const headers = getTutorHeaders(state);
      const isWished = getCourseById(state)(id)?.is_wishlisted ?? false; // as the press has left it
      // The call names just the course, and the site turns its state round. The answer lists all
      // wished courses, compared as text because ids may be numbers.
      const turn = () =>
        api
          .updateUser(
            auth.token,
            { wish_listed_courses: courseId },
            getOwnId(state) ?? 0,
            config.app_id ?? '',
            '',
            headers,
          )
          .then(({ wish_listed_courses: wishes = [] }) => wishes.map(String).includes(courseId));
      // Say the member wants the course on the list, but another device has already put it there.
      // The first turn takes it off and reports false, which differs from `isWished`, so a second
      // turn puts it back.
      return answered(
        changeOnce({
          state,
          kind: 'wish',
          place: id,
          wanted: String(isWished),
          // Where the member's other device was quicker, the first press takes that back.
          send: () => turn().then(now => (now === isWished ? now : turn())),
          // Gives an answer only if the site already has the wanted state. `false` is a proper
          // answer when the course was to come off the list, so undefined has to stand for "not
          // there yet".
          look: () =>
            api
              .getSingleTutorCourses(id, headers)
              .then(({ is_wishlisted: now = false }) => (now === isWished ? now : undefined)),
        }),
        wished => actionsOf.courseWishlistSuccess(courseId, wished),
        message => actionsOf.courseWishlistFailure(courseId, message),
      );
    }),
  );
