import { randomize } from '@/common/randomize';
import { fromPhp, type Id } from '@/common/records';
import { stripHTMLTags, titleTrim } from '@/common/text';
import type { Outcome } from '@/kits/courses/outcomes';
import type { FormBody, FormField } from '@/platform/http/types';
import type { MpQuestionRecord, MpQuizRecord } from '@/records/memberpress';

import type { QuizErrors } from '../../data/studyActions';
import { readAnswer } from '../../data/unserializePhp';
import { type AnswerValue, correctAnswer, listOf, textOf, toAnswer } from './questions';

/** By question. */
export type QuizData = Readonly<Record<string, AnswerValue | undefined>>;

/** The answers that the site has kept; empty ones are none. */
export const storedAnswers = (answers: MpQuizRecord['answers'] = []): QuizData =>
  Object.fromEntries(
    answers.flatMap(({ question_id: id, answer }) => (answer ? [[id, toAnswer(readAnswer(answer))]] : [])),
  );

/**
 * The answers that were left unsent. `tries` stands beside them: how often the quiz had been handed in. Once another device
 * has done so again, they belong to no attempt any more.
 */
export function answersLeft(left: QuizData | undefined, triesNow: string): QuizData | undefined {
  const { tries = triesNow, ...answers } = left ?? {};
  return left && tries === triesNow ? answers : undefined;
}

/** Never in the right order: nobody would move a row then, and that counts as no answer. */
function disordered(right: readonly string[]): readonly string[] {
  const rows = randomize([...right]);
  const isRight = rows.every((row, at) => row === right[at]);
  return isRight ? [...rows.slice(1), ...rows.slice(0, 1)] : rows;
}

/** What members find in an order that gives nothing away: rows to sort, and matches to choose from. */
export const shuffled = (
  questions: readonly MpQuestionRecord[],
): Readonly<Record<string, readonly string[]>> =>
  Object.fromEntries(
    questions.flatMap(question => {
      const { id, type } = question;
      const right = listOf(correctAnswer(question));
      if (type === 'sort-values') return [[id, disordered(right)]];
      return type === 'match-matrix' ? [[id, randomize([...new Set(right)])]] : [];
    }),
  );

const severalValues = ['match-matrix', 'multiple-answer', 'sort-values', 'fill-blank'];

interface Attempt {
  userId: number | undefined;
  courseId: Id;
  attemptId?: number; // of the attempt before, when it is taken again
  questions: readonly MpQuestionRecord[];
  quizData: QuizData;
}

/** The form in which the site takes an attempt. */
export function attemptForm({ userId, courseId, attemptId, questions, quizData }: Attempt): FormBody {
  const field = (name: string, value: unknown): FormField => ({ name, value: String(value ?? '') });
  return {
    form: [
      field('user_id', userId),
      field('course_id', courseId),
      ...(attemptId ? [field('attempt_id', attemptId)] : []),
      ...questions.flatMap(({ id, type }) => {
        const name = `mpcs_quiz_question_${id}`;
        return severalValues.includes(type)
          ? listOf(quizData[id]).map(entry => field(`${name}[]`, entry))
          : [field(name, textOf(quizData[id]))];
      }),
    ],
  };
}

/** What came of an attempt that was handed in. */
export function outcomeOf(
  handIn: Outcome<{ errors: QuizErrors }> | undefined,
): 'taken' | 'closed' | 'refused' {
  const { state, errors } = handIn ?? {};
  if (state === 'done') return 'taken';
  const isClosed = typeof errors === 'object' && 'show_results' in errors && errors.show_results;
  return isClosed ? 'closed' : 'refused';
}

/** Whether the score lies below the one that is asked for. */
export function isBelowMark(quiz: MpQuizRecord): boolean {
  const { score, passing_score: mark, passing_score_unit: unit } = quiz;
  if (!score || mark === undefined || mark === '') return false;
  if (unit === 'percent') return Number.parseFloat(String(mark)) > Number.parseFloat(score.replace('%', ''));
  const { points_awarded: points } = fromPhp(quiz.attempt);
  return unit === 'points' && Number(points) < Number.parseInt(String(mark), 10);
}

/** How often a quiz has been taken anew, out of how often it may be; nothing when that is over. */
export function retakesOf(quiz: MpQuizRecord): { taken: number; limit: number } | undefined {
  const attempts = Number(fromPhp(quiz.attempt).attempts) || 0;
  const limit = Number(quiz.retake_limit) || 0;
  const taken = attempts - 1;
  return String(quiz.allow_retakes) === '1' && attempts > 0 && taken < limit ? { taken, limit } : undefined;
}

const media = /<(img|iframe|video|audio|embed|object)\b/i;

/** Whether there is something to read before the first question. */
export const hasIntroduction = ({
  content_native: blocks,
  thumbnail_url: picture,
  content = '',
}: MpQuizRecord) =>
  Boolean(blocks?.length) ||
  Boolean(picture) ||
  media.test(content) ||
  titleTrim(stripHTMLTags(content)) !== '';
