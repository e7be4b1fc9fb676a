/*
 * Builds the actions that take a quiz attempt from its load and start, through saves and the
 * hand-in, to leaving its screen. Loading, starting, handing in and saving share one pattern: a
 * screen asks with a request, and the epics answer with a loading action, then a success or a
 * failure. Ids and payloads travel unchanged, so reducers and epics see what the caller gave. The
 * payload types of the store are derived from these creators.
 */
import type { Id } from '@/common/records';
import type { QuizQuestionRecord, QuizRecord, QuizResultRecord } from '@/records/learndash';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './quizActions';
import type { AnswerValue, QuestionState, QuizFormValues } from './types';

/** What an attempt hangs on in its course. */
export interface QuizAssociatedIds {
  course_id?: Id;
  lesson_id?: Id;
  topic_id?: Id;
}

/** A quiz may be known by its id alone. */
export type QuizReference = Partial<Omit<QuizRecord, 'id'>> & { id: Id };

/** By the question's index. */
export type QuizAnswers = Readonly<Record<string, readonly AnswerValue[]>>;

/**
 * The module takes in its own type here, so exporting a creator is what makes its payload known to
 * the store; one that isn't exported adds nothing.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const quizLoadRequested = (quiz: QuizReference, courseId?: Id, lessonId?: Id, topicId?: Id) =>
  make('SINGLE_QUIZ_LOAD_REQUEST', { quiz, courseId, lessonId, topicId });
export const quizLoadLoading = (id: Id) => make('SINGLE_QUIZ_LOAD_LOADING', { id });
export const quizLoadSuccess = (quiz: QuizRecord) => make('SINGLE_QUIZ_LOAD_SUCCESS', { quiz });
export const quizLoadFailure = (errorCode: string, id: Id) =>
  make('SINGLE_QUIZ_LOAD_FAILURE', { errorCode, id });

/**
 * `random_order` is the order recorded by an earlier save, or an empty list when there is none to
 * go on with.
 */
type Start = {
  id: Id;
  form: QuizFormValues | null;
  random_order: readonly number[];
  quizAssociatedIds: QuizAssociatedIds;
  quizAssociatedCookie: string | null;
};

export const quizStartRequested = (start: Start) => make('QUIZ_START_REQUEST', start);
export const quizStartLoading = (id: Id) => make('QUIZ_START_LOADING', { id });

/** How the site had an attempt when it began here. */
interface Begun {
  questions: readonly QuizQuestionRecord[]; // without what only the phone had kept
  record: Partial<Pick<QuizRecord, 'quiz_resume_activity'>> | undefined;
  tries?: number; // handed in before, when that is known already
}

/**
 * `questions` may hold answers kept on the phone, while `onSite.questions` are the same ones as
 * the site sent them.
 */
export const quizStartSuccess = (id: Id, questions: readonly QuizQuestionRecord[], onSite: Begun) =>
  make('QUIZ_START_SUCCESS', { id, questions, onSite });
export const quizStartFailure = (errorCode: string, id: Id) => make('QUIZ_START_FAILURE', { errorCode, id });

export const quizTriesCounted = (quizId: Id, tries: number) => make('QUIZ_TRIES_COUNTED', { quizId, tries });

/**
 * The request takes its course from `quizAssociatedIds`; `course` isn't sent but handed on to the
 * success action.
 */
type Completion = {
  quizId: Id;
  answers: QuizAnswers;
  spentSeconds: number | undefined;
  form: QuizFormValues | null;
  quizAssociatedIds: QuizAssociatedIds;
  course: { id: Id };
};

export const quizCompleteRequested = (completion: Completion) => make('QUIZ_COMPLETE_REQUEST', completion);
export const quizCompleteLoading = (quizId: Id) => make('QUIZ_COMPLETE_REQUEST_LOADING', { quizId });
export const quizCompleteSuccess = (quizId: Id, results: QuizResultRecord, course: { id: Id }) =>
  make('QUIZ_COMPLETE_REQUEST_SUCCESS', { quizId, results, course });
export const quizCompleteFailure = (errorCode: string) =>
  make('QUIZ_COMPLETE_REQUEST_FAILURE', { errorCode });

export const quizSaveRequested = (quizId: Id, courseId: Id, data: object) =>
  make('QUIZ_SAVE_REQUEST', { quizId, courseId, data });
export const quizSaveLoading = (quizId: Id) => make('QUIZ_SAVE_REQUEST_LOADING', { quizId });
/**
 * `results` is the site's answer, `data` what was sent and has thereby arrived.
 */
export const quizSaveSuccess = (quizId: Id, results: object, data: object) =>
  make('QUIZ_SAVE_REQUEST_SUCCESS', { quizId, results, data });
export const quizSaveFailure = (errorCode: string) => make('QUIZ_SAVE_REQUEST_FAILURE', { errorCode });

/**
 * An index holds for one start only: the site may shuffle the questions, and the same question
 * then has another one.
 */
export const quizAnswerStateChanged = (
  quizId: Id,
  questionId: number, // the question's index
  questionState: QuestionState,
  courseId?: Id,
) => make('QUIZ_ANSWER_STATE_CHANGE', { quizId, questionId, questionState, courseId });

export const quizReset = (quizId: Id) => make('QUIZ_RESET', { quizId });

/** `time`: seconds spent on the attempt. `isClosed`: the screen has gone, it isn't merely hidden. */
export const quizScreenLeft = (quizId: Id, courseId: Id, time: number | undefined, isClosed: boolean) =>
  make('QUIZ_LEAVE_SCREEN', { quizId, courseId, time, isClosed });
