/*
 * Creates the actions that carry a course's data, its groups and its grades from the requests to
 * the reducers. A request action starts an epic in `courseEpics`, which answers with the loading
 * action and then with success or failure. The reducers in `coursePages` and `coursesCache` read
 * the payloads by field name, so a renamed field has to change there as well.
 */
import type { Id } from '@/common/records';
import type { NormalizedGroups } from '@/kits/groups/groupActions';
import type { MpCourseRecord, MpGradeRecord, MpSectionsRecord } from '@/records/memberpress';
import { answerOf, failureOf, ofId } from '@/store/creatorForms';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './courseActions';

/**
 * The module imports its own types to add the payloads of its exported creators to the store's
 * actions. A new exported creator is thereby known to `isAction` without another list to keep. The
 * import is of types alone, so no cycle exists at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const fetchSingleCourse = ofId('MP_LMS_FETCH_SINGLE_COURSE_REQUEST');
export const singleCourseLoading = ofId('MP_LMS_FETCH_SINGLE_COURSE_LOADING');
export const singleCourseSuccess = (id: Id, course: MpCourseRecord) =>
  make('MP_LMS_FETCH_SINGLE_COURSE_SUCCESS', { id, course });
export const singleCourseFailure = failureOf('MP_LMS_FETCH_SINGLE_COURSE_FAILURE');
export const singleCourseLeave = ofId('MP_LMS_SINGLE_COURSE_LEAVE');

export const courseTreeRequest = ofId('MP_LMS_FETCH_COURSE_TREE_REQUEST');
export const courseTreeLoading = ofId('MP_LMS_FETCH_COURSE_TREE_LOADING');
export const courseTreeSuccess = answerOf<MpSectionsRecord>()('MP_LMS_FETCH_COURSE_TREE_SUCCESS');
export const courseTreeFailure = failureOf('MP_LMS_FETCH_COURSE_TREE_FAILURE');

export const startCourseRequest = ofId('MP_LMS_START_COURSE_REQUEST');
export const startCourseLoading = ofId('MP_LMS_START_COURSE_LOADING');
export const startCourseSuccess = ofId('MP_LMS_START_COURSE_SUCCESS');
/**
 * The epics fill `errorCode` with the message worked out from the error, here and in the other
 * failures that have this field.
 */
export const startCourseFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_START_COURSE_FAILURE', { id, errorCode });

export const completeCourseRequest = ofId('MP_LMS_COMPLETE_COURSE_REQUEST');
export const completeCourseLoading = ofId('MP_LMS_COMPLETE_COURSE_LOADING');
export const completeCourseSuccess = ofId('MP_LMS_COMPLETE_COURSE_SUCCESS');
export const completeCourseFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_COMPLETE_COURSE_FAILURE', { id, errorCode });

/**
 * Without `refresh` the request goes on after the last page loaded; with it, the list starts again
 * from page 1.
 */
export const courseGroupsRequest = (id: Id, refresh = false) =>
  make('MP_LMS_FETCH_COURSE_GROUPS_REQUEST', { id, refresh });
export const courseGroupsLoading = ofId('MP_LMS_FETCH_COURSE_GROUPS_LOADING');
/**
 * `refresh` comes back with the answer because the reducer needs it to choose between replacing
 * the list and adding to it.
 */
export const courseGroupsSuccess = (
  id: Id,
  response: NormalizedGroups,
  page: number,
  isLastPage: boolean,
  refresh: boolean,
  count: number,
) => make('MP_LMS_FETCH_COURSE_GROUPS_SUCCESS', { id, response, page, isLastPage, refresh, count });
export const courseGroupsFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_FETCH_COURSE_GROUPS_FAILURE', { id, errorCode });

/**
 * The type parameter keeps the literal action type, so quiz and assignment answers stay distinct
 * although their payload is the same.
 */
const createGradesSuccess =
  <T extends string>(type: T) =>
  (
    id: Id,
    response: readonly MpGradeRecord[],
    page: number,
    isLastPage: boolean,
    refresh: boolean,
    totalPage: number,
  ) =>
    make(type, { id, response, page, isLastPage, refresh, totalPage });

export const quizGradeRequest = (id: Id, refresh = false) =>
  make('MP_LMS_QUIZ_GRADE_REQUEST', { id, refresh });
export const quizGradeLoading = ofId('MP_LMS_QUIZ_GRADE_LOADING');
export const quizGradeSuccess = createGradesSuccess('MP_LMS_QUIZ_GRADE_SUCCESS');
export const quizGradeFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_QUIZ_GRADE_FAILURE', { id, errorCode });

export const assignmentGradeRequest = (id: Id, refresh = false) =>
  make('MP_LMS_ASSIGNMENT_GRADE_REQUEST', { id, refresh });
export const assignmentGradeLoading = ofId('MP_LMS_ASSIGNMENT_GRADE_LOADING');
export const assignmentGradeSuccess = createGradesSuccess('MP_LMS_ASSIGNMENT_GRADE_SUCCESS');
export const assignmentGradeFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_ASSIGNMENT_GRADE_FAILURE', { id, errorCode });
