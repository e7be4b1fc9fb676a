import type { QuizQuestionRecord } from '@/api/records/learndash';
import { fromPhp, type Id } from '@/common/records';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { type QuestionStates, valueToSave } from './savedAnswers';

type Answers = Readonly<Record<string, unknown>>; // by the question's id, as the site would save them

const useLeft = createUnsent<Answers>({ name: 'course quizzes', lasting: answers => answers });

/** Places in a list whose order the site makes anew with each start. */
const isShuffled = ({ question_type: type }: QuizQuestionRecord) =>
  type === 'sort_answer' || type === 'matrix_sort_answer';

export function answersOf(questions: readonly QuizQuestionRecord[], states: QuestionStates): Answers {
  return Object.fromEntries(
    questions.flatMap(question => {
      const state = states.get(question.index);
      const isAnswered = state?.questionCompleted && state.apiAnswer.length > 0 && !isShuffled(question);
      return isAnswered ? [[question.id, valueToSave(question, state.questionInternalState)]] : [];
    }),
  );
}

/** Whoever leaves by mistake, or whose phone ends the app, finds the answers again: many sites save none. */
export function useAnswersLeft(
  quizId: Id,
  questions: readonly QuizQuestionRecord[],
  states: QuestionStates | undefined,
  isSavedBySite: boolean,
) {
  const left = useLeft(String(quizId));
  useKeptOnLeaving(left, () => {
    if (isSavedBySite) return undefined;
    return states?.size ? answersOf(questions, states) : left.read(); // none: the attempt hasn't begun
  });
  return left.forget;
}

/** What is handed in stays until the site has taken it: the screen may close, and the session or the app may end. */
export function keepAnswers(state: RootState, quizId: Id): void {
  const { questions, questionsState } = state.singleQuizQuestions ?? {};
  const states = questionsState?.get(String(quizId));
  if (states?.size)
    useLeft.get(state, String(quizId)).keep(answersOf(questions?.get(String(quizId)) ?? [], states));
}
export const forgetAnswers = (state: RootState, quizId: Id): void =>
  useLeft.get(state, String(quizId)).forget();

/** The questions of a new start, with what was answered before. What the site has saved counts for more. */
export function withAnswersLeft(
  state: RootState,
  quizId: Id,
  questions: readonly QuizQuestionRecord[],
): readonly QuizQuestionRecord[] {
  const answers = useLeft.get(state, String(quizId)).read();
  const isSaved = questions.some(({ resume_data: saved }) => fromPhp(saved).value !== undefined);
  if (!answers || isSaved) return questions;
  return questions.map(question =>
    answers[question.id] === undefined
      ? question
      : { ...question, resume_data: { value: answers[question.id] } },
  );
}
