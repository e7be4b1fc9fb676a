import type { MpAssignmentRecord, MpLessonRecord, MpQuizRecord } from '@/api/records/memberpress';
import type { FilePart, FormBody } from '@/platform/http/types';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './studyActions';

type Id = number | string;

/** What a member hands in. With a file the site gets the file alone. */
export interface Submission {
  file?: FilePart | null;
  upload_url?: string;
  essayContent?: string; // HTML
}

/** What the site has against an attempt: a list by question, or word that there is nothing left but its result. */
export type QuizErrors = readonly { id?: number; message: string }[] | { show_results?: boolean } | string;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const fetchSingleLesson = (id: Id) => make('MP_LMS_FETCH_SINGLE_LESSON_REQUEST', { id });
export const singleLessonLoading = (id: Id) => make('MP_LMS_FETCH_SINGLE_LESSON_LOADING', { id });
export const singleLessonSuccess = (id: Id, response: MpLessonRecord) =>
  make('MP_LMS_FETCH_SINGLE_LESSON_SUCCESS', { id, response });
export const singleLessonFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_FETCH_SINGLE_LESSON_FAILURE', { id, errorMessage });

export const singleLessonStartRequest = (id: Id) => make('MP_LMS_SINGLE_LESSON_START_REQUEST', { id });
export const singleLessonStartRequestLoading = (id: Id) =>
  make('MP_LMS_SINGLE_LESSON_START_REQUEST_LOADING', { id });
export const singleLessonStartRequestSuccess = (id: Id, response: Partial<MpLessonRecord>) =>
  make('MP_LMS_SINGLE_LESSON_START_REQUEST_SUCCESS', { id, response });
export const singleLessonStartRequestFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_LESSON_START_FAILURE', { id, errorMessage });

export const singleLessonCompleteRequest = (id: Id, courseId: Id) =>
  make('MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST', { id, courseId });
export const singleLessonCompleteRequestLoading = (id: Id) =>
  make('MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_LOADING', { id });
export const singleLessonCompleteRequestSuccess = (id: Id, courseId: Id, response: Partial<MpLessonRecord>) =>
  make('MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_SUCCESS', { id, courseId, response });
export const singleLessonCompleteRequestFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_LESSON_COMPLETE_FAILURE', { id, errorMessage });

export const fetchSingleAssignment = (id: Id) => make('MP_LMS_FETCH_SINGLE_ASSIGNMENT_REQUEST', { id });
export const singleAssignmentLoading = (id: Id) => make('MP_LMS_FETCH_SINGLE_ASSIGNMENT_LOADING', { id });
export const singleAssignmentSuccess = (id: Id, response: MpAssignmentRecord) =>
  make('MP_LMS_FETCH_SINGLE_ASSIGNMENT_SUCCESS', { id, response });
export const singleAssignmentFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_FETCH_SINGLE_ASSIGNMENT_FAILURE', { id, errorMessage });
export const singleAssignmentLeaveScreen = (id: Id) => make('MP_LMS_SINGLE_ASSIGNMENT_LEAVE_SCREEN', { id });

export const singleAssignmentStartRequest = (id: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST', { id });
export const singleAssignmentStartRequestLoading = (id: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_LOADING', { id });
export const singleAssignmentStartRequestSuccess = (id: Id, response: Partial<MpAssignmentRecord>) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST_SUCCESS', { id, response });
export const singleAssignmentStartRequestFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_START_FAILURE', { id, errorMessage });

export const singleAssignmentCompleteRequest = (id: Id, courseId: Id, data: Submission, submisstionId?: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST', { id, courseId, data, submisstionId });
export const singleAssignmentCompleteRequestLoading = (id: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_LOADING', { id });
export const singleAssignmentCompleteRequestSuccess = (
  id: Id,
  courseId: Id,
  response: Partial<MpAssignmentRecord>,
) => make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_SUCCESS', { id, courseId, response });
export const singleAssignmentCompleteRequestFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_FAILURE', { id, errorMessage });

export const singleAssignmentDeleteRequest = (id: Id, submisstionId: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_REQUEST', { id, submisstionId });
export const singleAssignmentDeleteLoading = (submisstionId: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_LOADING', { submisstionId });
export const singleAssignmentDeleteSuccess = (id: Id, submisstionId: Id) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_SUCCESS', { id, submisstionId });
export const singleAssignmentDeleteFailure = (submisstionId: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_FAILURE', { submisstionId, errorMessage });

export const singleQuizRequest = (id: Id) => make('MP_LMS_SINGLE_QUIZ_REQUEST', { id });
export const singleQuizLoading = (id: Id) => make('MP_LMS_SINGLE_QUIZ_LOADING', { id });
export const singleQuizSuccess = (id: Id, data: MpQuizRecord) =>
  make('MP_LMS_SINGLE_QUIZ_SUCCESS', { id, data });
export const singleQuizFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_SINGLE_QUIZ_FAILURE', { id, errorMessage });
export const singleQuizLeaveScreen = (id: Id) => make('MP_LMS_SINGLE_QUIZ_LEAVE_SCREEN', { id });

// Starting a quiz asks nothing of the site: these four are for customers' code.
export const startQuizRequest = (id: Id) => make('MP_LMS_SINGLE_QUIZ_START_REQUEST', { id });
export const startQuizLoading = (id: Id) => make('MP_LMS_SINGLE_QUIZ_START_LOADING', { id });
export const startQuizSuccess = (id: Id) => make('MP_LMS_SINGLE_QUIZ_START_SUCCESS', { id });
export const startQuizFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_SINGLE_QUIZ_START_FAILURE', { id, errorCode });

export const submitQuizRequest = (id: Id, courseId: Id, data: FormBody) =>
  make('MP_LMS_SINGLE_QUIZ_SUBMIT_REQUEST', { id, courseId, data });
export const submitQuizLoading = (id: Id) => make('MP_LMS_SINGLE_QUIZ_SUBMIT_LOADING', { id });
export const submitQuizSuccess = (id: Id, courseId: Id, data: Partial<MpQuizRecord>) =>
  make('MP_LMS_SINGLE_QUIZ_SUBMIT_SUCCESS', { id, courseId, data });
export const submitQuizFailure = (id: Id, errorMessage: string, errors?: QuizErrors) =>
  make('MP_LMS_SINGLE_QUIZ_SUBMIT_FAILURE', { id, errorMessage, errors });
