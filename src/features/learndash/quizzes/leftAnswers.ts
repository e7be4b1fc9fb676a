import { shallowEqual } from 'react-redux';

import { isEqual, type Id } from '@/common/records';
import type { QuizOption, QuizQuestionRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { createUnsent, shortOnes, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { optionsOf } from './answers/answerStates';
import { type QuestionStates, restoreAnswers, valueToSave } from './savedAnswers';
import type { QuestionState, QuizFormValues } from './types';

interface LeftAnswer {
  value: unknown; // as the site would save it, but for orders: those are kept as the options' values
  before?: unknown; // what the site had then
  besides?: readonly number[]; // questions of the attempt whose answers the site had
  tries?: number; // handed in before the attempt began
}

type Answers = Readonly<Record<string, LeftAnswer>>; // by the question's id

interface LeftForm {
  written: QuizFormValues;
  tries?: number; // as above
}

const useLeft = createUnsent<Answers>({
  name: 'answers of quizzes',
  lasting: answers => answers,
  inShort: shortOnes,
});
const useLeftForm = createUnsent<LeftForm>({
  name: 'forms of quizzes',
  lasting: form => form,
  inShort: ({ written, ...form }) => ({ ...form, written: shortOnes(written) }),
});

const leftOf = (state: RootState, quizId: Id) => ({
  answers: useLeft.get(state, String(quizId)),
  form: useLeftForm.get(state, String(quizId)),
});

const attemptOf = ({ singleQuizQuestions: attempts }: RootState, quizId: Id) => ({
  questions: attempts?.questions.get(String(quizId)),
  states: attempts?.questionsState.get(String(quizId)),
  saved: attempts?.saved.get(String(quizId)),
  tries: attempts?.tries.get(String(quizId)),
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
function answersLeft({ questions = [], states, saved, tries }: Attempt): Answers | undefined {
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
      isSaved && !order ? [] : [[id, { value, before, besides, tries }]],
    ),
  );
}

/** Whoever leaves by mistake, or whose phone ends the app, finds the answers again. */
export function useAnswersLeft(quizId: Id): void {
  const left = useLeft(String(quizId));
  const attempt = useAppSelector(state => attemptOf(state, quizId), shallowEqual);
  useKeptOnLeaving(left, () => answersLeft(attempt) ?? left.read()); // none: the attempt hasn't begun
}

/** The same for the form. `readWritten`: nothing while it hasn't been shown. */
export function useFormLeft(quizId: Id, readWritten: () => QuizFormValues | null) {
  const left = useLeftForm(String(quizId));
  const tries = useAppSelector(state => attemptOf(state, quizId).tries);
  useKeptOnLeaving(left, () => {
    const written = readWritten();
    if (!written) return left.read();
    return Object.keys(written).length > 0 ? { written, tries } : undefined;
  });
  return () => left.read()?.written;
}

/** What is handed in stays until the site has taken it: the screen may close, and the session or the app may end. */
export function keepAnswers(state: RootState, quizId: Id): void {
  const answers = answersLeft(attemptOf(state, quizId));
  if (answers) leftOf(state, quizId).answers.keep(answers);
}

export function forgetAttempt(state: RootState, quizId: Id): void {
  const { answers, form } = leftOf(state, quizId);
  answers.forget();
  form.forget();
}

export function hasLeftSomething(state: RootState, quizId: Id): boolean {
  const { answers, form } = leftOf(state, quizId);
  return answers.read() !== undefined || form.read() !== undefined;
}

const valuesOf = (questions: readonly QuizQuestionRecord[], states: QuestionStates) =>
  new Map(
    questions.map(question => {
      const state = states.get(question.index);
      return [question.id, state && valueToSave(question, state.questionInternalState)];
    }),
  );

/**
 * The questions of a new start, with what was answered before. Where the site has got another answer since, that counts.
 * What was begun before another device handed the quiz in belongs to no new attempt: by now it was handed in more often, or
 * the site lacks answers that it had. `tries`: how often, as far as the site has told in time.
 */
export function withAnswersLeft(
  state: RootState,
  quizId: Id,
  questions: readonly QuizQuestionRecord[],
  tries = 0,
): readonly QuizQuestionRecord[] {
  const left = leftOf(state, quizId);
  const answers = left.answers.read() ?? {};
  const values = valuesOf(questions, restoreAnswers(questions));
  const isOver = ({ besides = [], tries: before = tries }: Partial<LeftAnswer> = {}) =>
    tries > before || besides.some(id => values.get(id) === undefined);
  if ([...Object.values(answers), left.form.read()].some(isOver)) {
    forgetAttempt(state, quizId);
    return questions;
  }
  return questions.map(question => {
    const answer = answers[question.id];
    const isNewest = answer && isEqual(answer.before, values.get(question.id));
    const value = isNewest ? placesOf(question, answer.value) : undefined;
    return value === undefined ? question : { ...question, resume_data: { value } };
  });
}
