import type { Id } from '@/common/records';
import type { FilePart } from '@/platform/http/types';
import type {
  TutorAssignmentRecord,
  TutorAttemptResultRecord,
  TutorCommentRecord,
  TutorGradebookRecord,
  TutorLessonRecord,
  TutorNotificationRecord,
  TutorQuestionRecord,
  TutorQuizRecord,
} from '@/records/tutor';
import { answerOf, failureOf, ofId, plain, responseOf } from '@/store/creatorForms';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './studyActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

const quizAnswer = answerOf<TutorQuizRecord>();
const assignmentAnswer = answerOf<TutorAssignmentRecord>();
const question = answerOf<TutorQuestionRecord>();
const questions = answerOf<readonly TutorQuestionRecord[]>();

export const singleLessonRequest = ofId('TUTOR_SINGLE_LESSON_REQUEST');
export const singleLessonLoading = ofId('TUTOR_SINGLE_LESSON_LOADING');
export const singleLessonSuccess = answerOf<TutorLessonRecord>()('TUTOR_SINGLE_LESSON_SUCCESS');
export const singleLessonFailure = failureOf('TUTOR_SINGLE_LESSON_FAILURE');

export const singleLessonCompleteRequest = ofId('TUTOR_SINGLE_LESSON_COMPLETE_REQUEST');
export const singleLessonCompleteLoading = ofId('TUTOR_SINGLE_LESSON_COMPLETE_LOADING');
export const singleLessonCompleteSuccess = answerOf<{ course?: Id }>()(
  'TUTOR_SINGLE_LESSON_COMPLETE_SUCCESS',
);
export const singleLessonCompleteFailure = failureOf('TUTOR_SINGLE_LESSON_COMPLETE_FAILURE');

export const tutorLessonCommentsRequest = ofId('TUTOR_LESSON_COMMENTS_REQUEST');
export const tutorLessonCommentsLoading = ofId('TUTOR_LESSON_COMMENTS_LOADING');
export const tutorLessonCommentsSuccess = answerOf<readonly TutorCommentRecord[]>()(
  'TUTOR_LESSON_COMMENTS_SUCCESS',
);
export const tutorLessonCommentsFailure = failureOf('TUTOR_LESSON_COMMENTS_FAILURE');

/** A comment on the lesson, or an answer to another comment. */
export const tutorLessonCommentsPostRequest = (id: Id, content: string, replyId?: Id) =>
  make('TUTOR_LESSON_COMMENTS_POST_REQUEST', { id, content, replyId });
export const tutorLessonCommentsPostLoading = ofId('TUTOR_LESSON_COMMENTS_POST_LOADING');
export const tutorLessonCommentsPostSuccess = (id: Id, data: TutorCommentRecord, replyId?: Id) =>
  make('TUTOR_LESSON_COMMENTS_POST_SUCCESS', { id, data, replyId });
export const tutorLessonCommentsPostFailure = failureOf('TUTOR_LESSON_COMMENTS_POST_FAILURE');

export const tutorCourseGradeRequest = ofId('TUTOR_COURSE_GRADE_REQUEST');
export const tutorCourseGradeLoading = ofId('TUTOR_COURSE_GRADE_LOADING');
export const tutorCourseGradeSuccess = answerOf<TutorGradebookRecord>()('TUTOR_COURSE_GRADE_SUCCESS');
export const tutorCourseGradeFailure = failureOf('TUTOR_COURSE_GRADE_FAILURE');

export const courseQnAPostRequest = ({
  text,
  courseId,
  questionId,
}: {
  text: string;
  courseId: Id;
  questionId?: Id;
}) => make('TUTOR_COURSE_QnA_POST_REQUEST', { text, courseId, questionId });
export const courseQnAPostLoading = ofId('TUTOR_COURSE_QnA_POST_LOADING');
export const courseQnAPostSuccess = question('TUTOR_COURSE_QnA_POST_SUCCESS');
export const courseQnAPostFailure = failureOf('TUTOR_COURSE_QnA_POST_FAILURE');

export const courseQnAQuestionsRequest = (courseId: Id) =>
  make('TUTOR_COURSE_QnA_QUESTIONS_REQUEST', { courseId });
export const courseQnAQuestionsLoading = ofId('TUTOR_COURSE_QnA_QUESTIONS_LOADING');
export const courseQnAQuestionsSuccess = questions('TUTOR_COURSE_QnA_QUESTIONS_SUCCESS');
export const courseQnAQuestionsFailure = failureOf('TUTOR_COURSE_QnA_QUESTIONS_FAILURE');

// These four have always been sent with their letters turned around.
export const courseQnAAnswersRequest = (courseId: Id, questionId: Id) =>
  make('TUTOR_COURSE_QAN_ANSWER_REQUEST', { courseId, questionId });
export const courseQnAAnswersLoading = ofId('TUTOR_COURSE_QAN_ANSWER_LOADING');
export const courseQnAAnswersSuccess = questions('TUTOR_COURSE_QAN_ANSWER_SUCCESS');
export const courseQnAAnswersFailure = failureOf('TUTOR_COURSE_QAN_ANSWER_FAILURE');

export const courseQnAAnswerPostRequest = (text: string, courseId: Id, questionId: Id) =>
  make('TUTOR_COURSE_QnA_ANSWER_POST_REQUEST', { text, courseId, questionId });
export const courseQnAAnswerPostLoading = ofId('TUTOR_COURSE_QnA_ANSWER_POST_LOADING');
export const courseQnAAnswerPostSuccess = question('TUTOR_COURSE_QnA_ANSWER_POST_SUCCESS');
export const courseQnAAnswerPostFailure = failureOf('TUTOR_COURSE_QnA_ANSWER_POST_FAILURE');

export const assignmentRequest = ofId('TUTOR_ASSIGNMENT_REQUEST');
export const assignmentLoading = ofId('TUTOR_ASSIGNMENT_LOADING');
export const assignmentSuccess = assignmentAnswer('TUTOR_ASSIGNMENT_SUCCESS');
export const assignmentFailure = failureOf('TUTOR_ASSIGNMENT_FAILURE');

export const assignmentStartRequest = ofId('TUTOR_ASSIGNMENT_START_REQUEST');
export const assignmentStartLoading = ofId('TUTOR_ASSIGNMENT_START_LOADING');
export const assignmentStartSuccess = assignmentAnswer('TUTOR_ASSIGNMENT_START_SUCCESS');
export const assignmentStartFailure = failureOf('TUTOR_ASSIGNMENT_START_FAILURE');

export const assignmentSubmitRequest = (
  id: Id,
  submittingId: Id,
  content: string,
  files: readonly FilePart[],
  isNew?: boolean, // no change of an earlier submission
) => make('TUTOR_ASSIGNMENT_SUBMIT_REQUEST', { id, submittingId, content, files, isNew });
export const assignmentSubmitLoading = ofId('TUTOR_ASSIGNMENT_SUBMIT_LOADING');
export const assignmentSubmitSuccess = (id: Id, data: TutorAssignmentRecord, message?: string) =>
  make('TUTOR_ASSIGNMENT_SUBMIT_SUCCESS', { id, data, message });
export const assignmentSubmitFailure = failureOf('TUTOR_ASSIGNMENT_SUBMIT_FAILURE');

/** Deletions are known by the name of their file. */
export const tutorDeleteAttachmentRequest = (id: Id, submittingId: Id, file: string, url: string) =>
  make('TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_REQUEST', { id, submittingId, file, url });
export const tutorDeleteAttachmentLoading = (file: string) =>
  make('TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_LOADING', { file });
export const tutorDeleteAttachmentSuccess = (file: string, data: unknown, url: string, assignmentId: Id) =>
  make('TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_SUCCESS', { file, data, url, assignmentId });
export const tutorDeleteAttachmentFailure = (file: string, errorMessage: string) =>
  make('TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_FAILURE', { file, errorMessage });

export const quizDetailRequest = ofId('TUTOR_SINGLE_QUIZ_REQUEST');
export const quizDetailLoading = ofId('TUTOR_SINGLE_QUIZ_LOADING');
export const quizDetailSuccess = quizAnswer('TUTOR_SINGLE_QUIZ_SUCCESS');
export const quizDetailFailure = failureOf('TUTOR_SINGLE_QUIZ_FAILURE');

export const quizResultRequest = ofId('TUTOR_QUIZ_RESULT_REQUEST');
export const quizResultLoading = ofId('TUTOR_QUIZ_RESULT_LOADING');
export const quizResultSuccess = responseOf<TutorQuizRecord>()('TUTOR_QUIZ_RESULT_SUCCESS');
export const quizResultFailure = failureOf('TUTOR_QUIZ_RESULT_FAILURE');

export const tutorQuizStartRequest = ofId('TUTOR_QUIZ_START_REQUEST');
export const tutorQuizStartLoading = ofId('TUTOR_QUIZ_START_LOADING');
/** `wentOn`: the attempt had been under way. */
export const tutorQuizStartSuccess = (id: Id, data: TutorQuizRecord, wentOn: boolean) =>
  make('TUTOR_QUIZ_START_SUCCESS', { id, data, wentOn });
export const tutorQuizStartFailure = failureOf('TUTOR_QUIZ_START_FAILURE');

/** `data` is the form with the member's answers. */
export const tutorQuizCompleteRequest = answerOf<object>()('TUTOR_QUIZ_COMPLETE_REQUEST');
export const tutorQuizCompleteLoading = ofId('TUTOR_QUIZ_COMPLETE_LOADING');
/** `isLate`: another device had handed in the attempt before. */
export const tutorQuizCompleteSuccess = (id: Id, data: object, isLate: boolean) =>
  make('TUTOR_QUIZ_COMPLETE_SUCCESS', { id, data, isLate });
export const tutorQuizCompleteFailure = failureOf('TUTOR_QUIZ_COMPLETE_FAILURE');

export const tutorAttemptDetailsRequest = ofId('TUTOR_ATTEMPT_DETAILS_REQUEST');
export const tutorAttemptDetailsLoading = ofId('TUTOR_ATTEMPT_DETAILS_LOADING');
export const tutorAttemptDetailsSuccess = answerOf<readonly TutorAttemptResultRecord[]>()(
  'TUTOR_ATTEMPT_DETAILS_SUCCESS',
);
export const tutorAttemptDetailsFailure = failureOf('TUTOR_ATTEMPT_DETAILS_FAILURE');

export const tutorNotificationsRequest = plain('TUTOR_COURSE_NOTIFICATIONS_REQUEST');
export const tutorNotificationsLoading = plain('TUTOR_COURSE_NOTIFICATIONS_LOADING');
export const tutorNotificationsSuccess = (data: readonly TutorNotificationRecord[]) =>
  make('TUTOR_COURSE_NOTIFICATIONS_SUCCESS', { data });
export const tutorNotificationsFailure = (errorMessage: string) =>
  make('TUTOR_COURSE_NOTIFICATIONS_FAILURE', { errorMessage });

/** Without an id: all of them. */
export const tutorMarkNotificationReadRequest = (id?: Id) =>
  make('TUTOR_COURSE_NOTIFICATIONS_MARK_READ_REQUEST', { id });
export const tutorMarkNotificationReadLoading = (id?: Id) =>
  make('TUTOR_COURSE_NOTIFICATIONS_MARK_READ_LOADING', { id });
export const tutorMarkNotificationReadSuccess = (id?: Id) =>
  make('TUTOR_COURSE_NOTIFICATIONS_MARK_READ_SUCCESS', { id });
export const tutorMarkNotificationReadFailure = (id: Id | undefined, errorMessage: string) =>
  make('TUTOR_COURSE_NOTIFICATIONS_MARK_READ_FAILURE', { id, errorMessage });

export const tutorMarkNotificationUnReadRequest = plain('TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_REQUEST');
export const tutorMarkNotificationUnReadLoading = plain('TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_LOADING');
export const tutorMarkNotificationUnReadSuccess = plain('TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_SUCCESS');
export const tutorMarkNotificationUnReadFalure = (errorMessage: string) =>
  make('TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_FAILURE', { errorMessage });
