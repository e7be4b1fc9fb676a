/*
 * Loads one course with its members, plan and lessons, and sends enrolments and lesson completions
 * to the site. Every epic here emits a loading action for its request first and then a success or
 * failure built from the answer. The epics also start one another through these actions: a loaded
 * course brings its members and its plan, and a completed lesson or an enrolment renews the plan.
 * Errors are handled inside the stream of the single request, so the outer stream goes on
 * listening for the next action.
 */
import { catchError, concat, filter, forkJoin, map, mergeMap, of } from 'rxjs';

import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { isSameId } from '@/common/records';
import type { CourseRecord, LessonRecord } from '@/records/learndash';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure, orFailureWithCode } from '@/store/orFailure';
import { newestOf, on } from '@/store/requests';

import { latestAnswer } from '../../latestAnswer';
import { requestsOf } from '../../ObservableRequestSelector';
import { tellIncomplete } from '../tellIncomplete';
import {
  courseDetailsFail,
  courseDetailsLoading,
  courseDetailsSuccess,
  courseMembersFailure,
  courseMembersLoading,
  courseMembersSuccess,
  enrollFailure,
  enrollLoading,
  enrollSuccess,
  lessonCompleteFailure,
  lessonCompleteLoading,
  lessonCompleteSuccess,
  singleCourseFailure,
  singleCourseLoading,
  singleCourseSuccess,
  singleLessonFailure,
  singleLessonLoading,
  singleLessonSuccess,
} from './courseActions';
import { getLearnDashCourse } from './courseSelectors';
import { getAllLessonIdsFromCourse } from './courseTree';
import {
  getCourseAssociatedCookie,
  getLessonAssociatedCookie,
  getLessonCompletionCookie,
} from './watchedCookies';

/**
 * A completed lesson makes the course itself load again when it brings no next lesson. That covers
 * both a lesson that names none and one whose next lesson couldn't be fetched, because
 * completeLesson reports undefined for either. Both action types carry a course, which the epic
 * relies on for the id.
 */
const isCourseWanted = (
  action: AnyAction,
): action is ActionOf<'SINGLE_COURSE_LOAD_REQUEST' | 'LESSON_COMPLETE_REQUEST_SUCCESS'> & AnyAction =>
  isAction(action, 'SINGLE_COURSE_LOAD_REQUEST') ||
  (isAction(action, 'LESSON_COMPLETE_REQUEST_SUCCESS') && !action.nextLesson);

export const loadSingleCourse: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(isCourseWanted),
    mergeMap(action => {
      const { id } = action.course;
      const state = store.getState();
      // Read before the request goes out, since the success action puts the new record in the
      // cache and the old value of completed would be gone.
      const before = getLearnDashCourse(state, id);
      return concat(
        of(singleCourseLoading(id)),
        requestsOf(state, dependencies)
          .getSingleCourse(id, { _embed: true })
          .pipe(
            map(course => {
              if (!course) return singleCourseFailure(id, NO_INTERNET_ERROR_CODE);
              const { completed } = course;
              // Cached false and answered true gives true; the same value on both sides gives
              // false. Without a cached copy any boolean counts as a change, and an answer without
              // a boolean doesn't.
              const hasChanged = typeof completed === 'boolean' && completed !== before?.completed;
              return singleCourseSuccess(course, hasChanged);
            }),
            orFailure(message => singleCourseFailure(id, message)),
          ),
      );
    }),
  );

/**
 * Sent as per_page, so one request asks for two members at most.
 */
const previewedMembers = 2;

/**
 * Listens to the loaded course and not to the enrolment, whose success therefore leaves the member
 * list as it was.
 */
export const loadSingleCourseMembers: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('SINGLE_COURSE_LOAD_SUCCESS')),
    mergeMap(({ course: { id } }) =>
      concat(
        of(courseMembersLoading(id)),
        requestsOf(store.getState(), dependencies)
          .getCourseMembers(id, { enroll_list: true, per_page: previewedMembers })
          .pipe(
            map(members => courseMembersSuccess(members, id)),
            orFailure(message => courseMembersFailure(id, message)),
          ),
      ),
    ),
  );

/** The plan of a course, anew after whatever may have opened or ended a part of it. */
export const coursesDetails: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(action =>
      isAction(
        action,
        'QUIZ_COMPLETE_REQUEST_SUCCESS',
        'SINGLE_TOPIC_COMPLETE_SUCCESS',
        'LESSON_COMPLETE_REQUEST_SUCCESS',
        'SINGLE_COURSE_DETAILS_REQUEST',
        'SINGLE_COURSE_LOAD_SUCCESS',
        'SINGLE_COURSE_ENROLL_SUCCESS',
      ),
    ),
    map(action => action.course.id),
    newestOf(String, id => {
      // State is read when the work for an id starts, so the cookie belongs to that moment and not
      // to the creation of the epic. The key is the id as text, which makes 12 and "12" the same
      // course. A completed lesson without a next one asks for the plan twice: at once, and again
      // when the reloaded course arrives.
      const state = store.getState();
      return concat(
        of(courseDetailsLoading(id)),
        requestsOf(state, dependencies)
          .getCourseDetails(id, getCourseAssociatedCookie(state, id))
          .pipe(
            map(tree =>
              tree ? courseDetailsSuccess(tree, id) : courseDetailsFail(NO_INTERNET_ERROR_CODE, id),
            ),
            orFailure(message => courseDetailsFail(message, id)),
          ),
      );
    }),
  );

/** In the order of the course. */
const sortedLessons = (course: CourseRecord, lessons: readonly LessonRecord[]): LessonRecord[] => {
  // The map gives each lesson by id, and the ids of the course then set the order. With course ids
  // 7, 5, 9 and lessons 5 and 7 the result is 7, 5: id 9 has no record and is skipped. A lesson
  // that the course doesn't list is dropped.
  const byId = new Map(lessons.map(lesson => [lesson.id, lesson]));
  return getAllLessonIdsFromCourse(course).flatMap(id => byId.get(id) ?? []);
};

export const enrollCourse: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('SINGLE_COURSE_ENROLL_REQUEST')),
    mergeMap(({ id }) => {
      const api = getApi(store.getState().config);
      // Lessons are asked for only when the course has sections. Both the empty case and a failed
      // request still emit an empty list, which matters because enrollSuccess is mapped from that
      // value and wouldn't go out without one.
      const loadLessons = (course: CourseRecord) =>
        course.lessons?.length
          ? asObservable(api.getLessonsOfCourse(id)).pipe(
              map(lessons => sortedLessons(course, lessons)),
              catchError(() => of([])), // the member has joined, whatever becomes of this list
            )
          : of([]);
      // The steps depend on their order: join, then read the course so that the record is one from
      // after joining, then its lessons. An error in either of the first two ends in
      // enrollFailure; an error in the lessons doesn't.
      return concat(
        of(enrollLoading(id)),
        asObservable(api.enrollCourse(id)).pipe(
          mergeMap(() => asObservable(api.getSingleCourse(id, { _embed: true }))),
          mergeMap(course => loadLessons(course).pipe(map(lessons => enrollSuccess(course, lessons)))),
          orFailureWithCode((code, message) => enrollFailure(id, code, message)),
        ),
      );
    }),
  );

export const completeLesson: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('LESSON_COMPLETE_REQUEST')),
    mergeMap(({ action, lessonId, courseId }) => {
      const state = store.getState();
      const requests = requestsOf(state, dependencies);
      // Becomes a Cookie header for the completion request; when there is none, no headers are
      // passed at all.
      const cookie = getLessonCompletionCookie(state, lessonId);
      // Emits exactly one value in every case, undefined included, so that lessonCompleteSuccess
      // is sent whether or not there is a next lesson to show.
      const loadNext = ({ next_lesson: next }: LessonRecord) =>
        next
          ? requests
              .getLesson(next, { _embed: true, course_id: courseId })
              .pipe(catchError(() => of(undefined))) // closed still: the lesson is completed all the same
          : of(undefined);
      return concat(
        of(lessonCompleteLoading(lessonId)),
        requests.completeLesson(lessonId, courseId, action, cookie ? { Cookie: cookie } : undefined).pipe(
          mergeMap(lesson =>
            loadNext(lesson).pipe(map(next => lessonCompleteSuccess(lesson, courseId, next))),
          ),
          orFailure(reason => {
            // Runs when the completion itself fails. A failed fetch of the next lesson doesn't get
            // here, as loadNext has already turned it into undefined. The state passed on is the
            // one read when the request came in.
            tellIncomplete('lesson', reason, state);
            return lessonCompleteFailure(reason);
          }),
        ),
      );
    }),
  );

/**
 * One request with this per_page is made for each load, so topics after the hundredth aren't asked
 * for here.
 */
const mostTopics = 100;

export const loadSingleLessonWithTopics: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('SINGLE_LESSON_LOAD_REQUEST')),
    mergeMap(({ lesson: { id }, courseId = '' }) => {
      const state = store.getState();
      const requests = requestsOf(state, dependencies);
      const cookie = getLessonAssociatedCookie(state, id);
      // The screen needs course, lesson and topics together: forkJoin emits once all three have
      // answered, and an error in one fails the whole load. The condition given to latestAnswer
      // matches the completion of this same lesson, which changes what these requests would
      // answer; completions of other lessons don't match. The requests sit in a function so that
      // they can be made anew.
      return concat(
        of(singleLessonLoading(id, courseId)),
        latestAnswer(
          actions,
          action => isAction(action, 'LESSON_COMPLETE_REQUEST_SUCCESS') && isSameId(action.lesson.id, id),
          () =>
            forkJoin([
              requests.getSingleCourse(courseId, { _embed: true }),
              requests.getLesson(id, { _embed: true, course_id: courseId }, cookie),
              requests.loadTopicsOfLesson(id, courseId, { _embed: true, per_page: mostTopics }),
            ]),
        ).pipe(
          map(([course, lesson, topics]) =>
            course
              ? singleLessonSuccess(lesson, course, topics)
              : singleLessonFailure(NO_INTERNET_ERROR_CODE, id),
          ),
          orFailure(message => singleLessonFailure(message, id)),
        ),
      );
    }),
  );
