import { shallowEqual } from 'react-redux';

import { isEqual, type Id } from '@/common/records';
import type { QuizOption, QuizQuestionRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { optionsOf } from './answers/answerStates';
import { type QuestionStates, restoreAnswers, valueToSave } from './savedAnswers';
import type { QuestionState } from './types';

interface LeftAnswer {
  value: unknown; // as the site would save it, but for orders: those are kept as the options' values
  before?: unknown; // what the site had then
  besides?: readonly number[]; // questions of the attempt whose answers the site had
}

type Answers = Readonly<Record<string, LeftAnswer>>; // by the question's id

const useLeft = createUnsent<Answers>({ name: 'answers of quizzes', lasting: answers => answers });

const attemptOf = ({ singleQuizQuestions: attempts }: RootState, quizId: Id) => ({
  questions: attempts?.questions.get(String(quizId)),
  states: attempts?.questionsState.get(String(quizId)),
  saved: attempts?.saved.get(String(quizId)),
});
type Attempt = ReturnType<typeof attemptOf>;

/** What members put in order. The site saves places in this list, and may shuffle it anew with each start. */
function shuffledIn(question: QuizQuestionRecord): readonly QuizOption[] | undefined {
  if (question.question_type === 'sort_answer') return optionsOf(question);
  return question.question_type === 'matrix_sort_answer' ? question.options_1 : undefined;
}

/** The places that the values have in this start's list; nothing when one is gone from it. */
function placesOf(question: QuizQuestionRecord, kept: unknown): unknown {
  const options = shuffledIn(question);
  if (!options || !Array.isArray(kept)) return kept;
  const places = kept.map((value: unknown) =>
    value === null || value === undefined ? null : options.findIndex(option => option.value === value),
  );
  return places.includes(-1) ? undefined : places;
}

/** The site keeps an uploaded file, but doesn't save its link with the attempt. */
const valueOf = (question: QuizQuestionRecord, { apiAnswer, questionInternalState }: QuestionState) =>
  valueToSave(question, questionInternalState) ??
  (question.gradedType === 'upload' ? apiAnswer[0] : undefined);

/** What was answered and hasn't reached the site: many save nothing, the others every few seconds, given a connection. */
function answersLeft({ questions = [], states, saved }: Attempt): Answers | undefined {
  if (!states?.size) return undefined;
  const given = questions.flatMap(question => {
    const state = states.get(question.index);
    if (!state?.questionCompleted || state.apiAnswer.length === 0) return [];
    const { value: before } = (saved?.[question.id] ?? {}) as { value?: unknown };
    const value = valueOf(question, state);
    const order = shuffledIn(question) && [...state.apiAnswer];
    return [{ id: question.id, value: order ?? value, before, isSaved: isEqual(value, before), order }];
  });
  const besides = given.flatMap(({ id, isSaved, before }) => (isSaved && before !== undefined ? [id] : []));
  return Object.fromEntries(
    given.flatMap(({ id, value, before, isSaved, order }) =>
      isSaved && !order ? [] : [[id, { value, before, besides }]],
    ),
  );
}

/** Whoever leaves by mistake, or whose phone ends the app, finds the answers again. */
export function useAnswersLeft(quizId: Id) {
  const left = useLeft(String(quizId));
  const attempt = useAppSelector(state => attemptOf(state, quizId), shallowEqual);
  useKeptOnLeaving(left, () => answersLeft(attempt) ?? left.read()); // none: the attempt hasn't begun
  return left.forget;
}

/** What is handed in stays until the site has taken it: the screen may close, and the session or the app may end. */
export function keepAnswers(state: RootState, quizId: Id): void {
  const answers = answersLeft(attemptOf(state, quizId));
  if (answers) useLeft.get(state, String(quizId)).keep(answers);
}
export const forgetAnswers = (state: RootState, quizId: Id): void =>
  useLeft.get(state, String(quizId)).forget();

const valuesOf = (questions: readonly QuizQuestionRecord[], states: QuestionStates) =>
  new Map(
    questions.map(question => {
      const state = states.get(question.index);
      return [question.id, state && valueToSave(question, state.questionInternalState)];
    }),
  );

/**
 * The questions of a new start, with what was answered before. Where the site has got another answer since, that counts.
 * What was begun before another device handed the quiz in belongs to no new attempt: that one lacks answers which the site
 * had.
 */
export function withAnswersLeft(
  state: RootState,
  quizId: Id,
  questions: readonly QuizQuestionRecord[],
): readonly QuizQuestionRecord[] {
  const left = useLeft.get(state, String(quizId));
  const answers = left.read();
  if (!answers) return questions;
  const values = valuesOf(questions, restoreAnswers(questions));
  const isOver = ({ besides = [] }: LeftAnswer) => besides.some(id => values.get(id) === undefined);
  if (Object.values(answers).some(isOver)) {
    left.forget();
    return questions;
  }
  return questions.map(question => {
    const answer = answers[question.id];
    const isNewest = answer && isEqual(answer.before, values.get(question.id));
    const value = isNewest ? placesOf(question, answer.value) : undefined;
    return value === undefined ? question : { ...question, resume_data: { value } };
  });
}
