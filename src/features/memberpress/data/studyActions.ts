/*
 * Builds the actions for studying: loading, starting and completing lessons and assignments,
 * deleting a submission, and loading and submitting quizzes. A step begins with a request action,
 * is followed by one for loading and ends in success or failure. The creators hold no logic; they
 * fix the type string and the shape of the payload. Where an item is completed, the request and
 * the success also carry the course's id, by which the course reducer finds the curriculum to
 * mark.
 */
import type { Id } from '@/common/records';
import type { FilePart, FormBody } from '@/platform/http/types';
import type { MpAssignmentRecord, MpLessonRecord, MpQuizRecord } from '@/records/memberpress';
import { answerOf, failureOf, ofId, responseOf } from '@/store/creatorForms';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './studyActions';

/** What a member hands in. With a file the site gets the file alone. */
export interface Submission {
  file?: FilePart | null;
  upload_url?: string;
  essayContent?: string; // HTML
}

/** What the site has against an attempt: a list by question, or word that there is nothing left but its result. */
export type QuizErrors = readonly { id?: number; message: string }[] | { show_results?: boolean } | string;

declare module '@/store/actions' {
  // The interface adds nothing of its own, because the actions declared here all have a creator to
  // take the payload from.
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const fetchSingleLesson = ofId('MP_LMS_FETCH_SINGLE_LESSON_REQUEST');
export const singleLessonLoading = ofId('MP_LMS_FETCH_SINGLE_LESSON_LOADING');
/**
 * The first call names the record type and the second infers the action type from the string.
 * TypeScript can't infer one type argument while another is written out, so a single call would
 * lose the literal type.
 */
export const singleLessonSuccess = responseOf<MpLessonRecord>()('MP_LMS_FETCH_SINGLE_LESSON_SUCCESS');
export const singleLessonFailure = failureOf('MP_LMS_FETCH_SINGLE_LESSON_FAILURE');

export const singleLessonStartRequest = ofId('MP_LMS_SINGLE_LESSON_START_REQUEST');
export const singleLessonStartRequestLoading = ofId('MP_LMS_SINGLE_LESSON_START_REQUEST_LOADING');
/**
 * The record is partial: starting a lesson need not bring all of it, so a reader can't count on
 * any one field.
 */
export const singleLessonStartRequestSuccess = responseOf<Partial<MpLessonRecord>>()(
  'MP_LMS_SINGLE_LESSON_START_REQUEST_SUCCESS',
);
/**
 * The failure's type lacks the REQUEST that the loading and success types keep, so it can't be
 * derived from the request's type by adding an ending. The same goes for completing, and for
 * assignments.
 */
export const singleLessonStartRequestFailure = failureOf('MP_LMS_SINGLE_LESSON_START_FAILURE');

export const singleLessonCompleteRequest = (id: Id, courseId: Id) =>
  make('MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST', { id, courseId });
export const singleLessonCompleteRequestLoading = ofId('MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_LOADING');
/**
 * The course reducer marks the lesson in courseTree[courseId] as soon as this arrives, whatever
 * the response holds. A wrong courseId would leave the lesson unmarked in its own course.
 */
export const singleLessonCompleteRequestSuccess = (id: Id, courseId: Id, response: Partial<MpLessonRecord>) =>
  make('MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_SUCCESS', { id, courseId, response });
export const singleLessonCompleteRequestFailure = failureOf('MP_LMS_SINGLE_LESSON_COMPLETE_FAILURE');

export const fetchSingleAssignment = ofId('MP_LMS_FETCH_SINGLE_ASSIGNMENT_REQUEST');
export const singleAssignmentLoading = ofId('MP_LMS_FETCH_SINGLE_ASSIGNMENT_LOADING');
export const singleAssignmentSuccess = responseOf<MpAssignmentRecord>()(
  'MP_LMS_FETCH_SINGLE_ASSIGNMENT_SUCCESS',
);
export const singleAssignmentFailure = failureOf('MP_LMS_FETCH_SINGLE_ASSIGNMENT_FAILURE');
export const singleAssignmentLeaveScreen = ofId('MP_LMS_SINGLE_ASSIGNMENT_LEAVE_SCREEN');

export const singleAssignmentStartRequest = ofId('MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST');
export const singleAssignmentStartRequestLoading = ofId('MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_LOADING');
export const singleAssignmentStartRequestSuccess = responseOf<Partial<MpAssignmentRecord>>()(
  'MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_SUCCESS',
);
export const singleAssignmentStartRequestFailure = failureOf('MP_LMS_SINGLE_ASSIGNMENT_START_FAILURE');

/**
 * The submission's id may be left out here, whereas deleting a submission demands it.
 */
export const singleAssignmentCompleteRequest = (id: Id, courseId: Id, data: Submission, submisstionId?: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST', { id, courseId, data, submisstionId });
export const singleAssignmentCompleteRequestLoading = ofId(
  'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_LOADING',
);
/**
 * Handing in is not yet completing: the course reducer looks for `completed` in the response, and
 * a response without it leaves the curriculum unchanged.
 */
export const singleAssignmentCompleteRequestSuccess = (
  id: Id,
  courseId: Id,
  response: Partial<MpAssignmentRecord>,
) => make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_SUCCESS', { id, courseId, response });
/**
 * `isRefused` is false unless the caller says otherwise, so the payload holds a boolean in either
 * case.
 */
export const singleAssignmentCompleteRequestFailure = (id: Id, errorMessage: string, isRefused = false) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_FAILURE', { id, errorMessage, isRefused });

export const singleAssignmentDeleteRequest = (id: Id, submisstionId: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_REQUEST', { id, submisstionId });
/**
 * Loading and failure name the submission alone. Only the request and the success add the
 * assignment's id, so a reducer can't find the assignment from these two.
 */
export const singleAssignmentDeleteLoading = (submisstionId: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_LOADING', { submisstionId });
export const singleAssignmentDeleteSuccess = (id: Id, submisstionId: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_SUCCESS', { id, submisstionId });
export const singleAssignmentDeleteFailure = (submisstionId: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_FAILURE', { submisstionId, errorMessage });

export const singleQuizRequest = ofId('MP_LMS_SINGLE_QUIZ_REQUEST');
export const singleQuizLoading = ofId('MP_LMS_SINGLE_QUIZ_LOADING');
export const singleQuizSuccess = answerOf<MpQuizRecord>()('MP_LMS_SINGLE_QUIZ_SUCCESS');
export const singleQuizFailure = failureOf('MP_LMS_SINGLE_QUIZ_FAILURE');
export const singleQuizLeaveScreen = ofId('MP_LMS_SINGLE_QUIZ_LEAVE_SCREEN');

// Starting a quiz asks nothing of the site: these four are for customers' code.
export const startQuizRequest = ofId('MP_LMS_SINGLE_QUIZ_START_REQUEST');
export const startQuizLoading = ofId('MP_LMS_SINGLE_QUIZ_START_LOADING');
export const startQuizSuccess = ofId('MP_LMS_SINGLE_QUIZ_START_SUCCESS');
/**
 * The payload has an errorCode here, while a failed submission carries errorMessage; a handler for
 * both has to read different keys.
 */
export const startQuizFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_SINGLE_QUIZ_START_FAILURE', { id, errorCode });

/** `before`: how often the site had taken the quiz. */
export const submitQuizRequest = (id: Id, courseId: Id, data: FormBody, before: number) =>
  make('MP_LMS_SINGLE_QUIZ_SUBMIT_REQUEST', { id, courseId, data, before });
export const submitQuizLoading = ofId('MP_LMS_SINGLE_QUIZ_SUBMIT_LOADING');
/**
 * The answer lies under `data`, not under `response` as with lessons and assignments, and the
 * course reducer checks for either key. An attempt answered with completed: false is still a
 * success here, but doesn't mark the quiz.
 */
export const submitQuizSuccess = (id: Id, courseId: Id, data: Partial<MpQuizRecord>) =>
  make('MP_LMS_SINGLE_QUIZ_SUBMIT_SUCCESS', { id, courseId, data });
/**
 * `errors` stays undefined if there is only a message. Otherwise it has one of the three shapes of
 * QuizErrors, which must be told apart before reading, and in a list the id of a question may be
 * missing.
 */
export const submitQuizFailure = (id: Id, errorMessage: string, errors?: QuizErrors) =>
  make('MP_LMS_SINGLE_QUIZ_SUBMIT_FAILURE', { id, errorMessage, errors });
