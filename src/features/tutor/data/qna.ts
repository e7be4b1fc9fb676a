import { Map, Set } from 'immutable';

import { type Id, isSameId, parseIntSafe } from '@/common/records';
import type { TutorQuestionRecord } from '@/records/tutor';

import { createMemberReducer } from './tableReducer';

type Questions = readonly TutorQuestionRecord[];

/** Ids are kept as they came: 12 and "12" are two. */
export interface QnaState {
  questions: Map<Id, Questions>; // by course, the newest first
  answers: Map<Id, Questions>; // by question, the newest last
  loading: boolean;
  postLoading: boolean;
  loadingAnswers: Set<Id>;
  answersPosting: Set<Id>;
  errorMessage: string | null;
  postError: string | null; // of the last question or answer
}

const initial: QnaState = {
  questions: Map(),
  answers: Map(),
  loading: false,
  postLoading: false,
  loadingAnswers: Set(),
  answersPosting: Set(),
  errorMessage: null,
  postError: null,
};

const countOneMore = (questions: QnaState['questions'], answer: TutorQuestionRecord, questionId: Id) => {
  // The screen asks with the course's id as text, the site answers with its number.
  const course = [answer.course_id, String(answer.course_id)].find(id => questions.has(id));
  if (course === undefined) return questions;
  return questions.update(course, [], list =>
    list.map(question =>
      isSameId(question.id, questionId)
        ? { ...question, answer_count: parseIntSafe(question.answer_count) + 1 }
        : question,
    ),
  );
};

export const qna = createMemberReducer(initial, {
  TUTOR_COURSE_QnA_QUESTIONS_LOADING: () => ({ loading: true, errorMessage: null }),
  TUTOR_COURSE_QnA_QUESTIONS_SUCCESS: ({ id, data }, { questions }) => ({
    loading: false,
    questions: questions.set(id, data),
  }),
  TUTOR_COURSE_QnA_QUESTIONS_FAILURE: ({ errorMessage }) => ({ loading: false, errorMessage }),
  TUTOR_COURSE_QAN_ANSWER_LOADING: ({ id }, { loadingAnswers }) => ({
    errorMessage: null,
    loadingAnswers: loadingAnswers.add(id),
  }),
  TUTOR_COURSE_QAN_ANSWER_SUCCESS: ({ id, data }, { answers, loadingAnswers }) => ({
    answers: answers.set(id, data),
    loadingAnswers: loadingAnswers.delete(id),
  }),
  TUTOR_COURSE_QAN_ANSWER_FAILURE: ({ id, errorMessage }, { loadingAnswers }) => ({
    errorMessage,
    loadingAnswers: loadingAnswers.delete(id),
  }),
  TUTOR_COURSE_QnA_POST_LOADING: () => ({ errorMessage: null, postError: null, postLoading: true }),
  TUTOR_COURSE_QnA_POST_SUCCESS: ({ id, data }, { questions }) => ({
    postLoading: false,
    questions: questions.update(id, [], list => [data, ...list]),
  }),
  TUTOR_COURSE_QnA_POST_FAILURE: ({ errorMessage }) => ({
    postLoading: false,
    errorMessage,
    postError: errorMessage,
  }),
  TUTOR_COURSE_QnA_ANSWER_POST_LOADING: ({ id }, { answersPosting }) => ({
    errorMessage: null,
    postError: null,
    answersPosting: answersPosting.add(id),
  }),
  TUTOR_COURSE_QnA_ANSWER_POST_SUCCESS: ({ id, data }, { answers, answersPosting, questions }) => ({
    answersPosting: answersPosting.delete(id),
    answers: answers.update(id, [], list => [...list, data]),
    questions: countOneMore(questions, data, id),
  }),
  TUTOR_COURSE_QnA_ANSWER_POST_FAILURE: ({ id, errorMessage }, { answersPosting }) => ({
    errorMessage,
    postError: errorMessage,
    answersPosting: answersPosting.delete(id),
  }),
});
