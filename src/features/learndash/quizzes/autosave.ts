import { fromPhp, type Id, isSameId } from '@/common/records';
import type {
  QuizQuestionRecord,
  QuizResumeRecord,
  QuizReviewEntry,
  QuizVerdictRecord,
} from '@/records/learndash';

import { type QuestionStates, valueToSave } from './savedAnswers';

export type ReviewBox = readonly (QuizReviewEntry | null | undefined)[]; // by position, counted from 0

export const toReview: QuizReviewEntry = { review: true };

export function reviewEntryOf({ isCorrect }: Partial<QuizVerdictRecord>): QuizReviewEntry {
  if (isCorrect === undefined || isCorrect === null) return toReview;
  return isCorrect ? { solved: true, correct: true } : { solved: true, incorrect: true };
}

/** Questions that were passed over on the way to the last entry count as skipped. */
export function setReviewEntry(box: ReviewBox, position: number, entry: QuizReviewEntry): ReviewBox {
  const length = Math.max(box.length, position + 1);
  return Array.from({ length }, (_, at) => (at === position ? entry : (box[at] ?? { skip: true })));
}

interface Attempt {
  questions: readonly QuizQuestionRecord[];
  states: QuestionStates;
  card: number; // the one shown: 0 is the introduction, k the question of index k
  reviewBox: ReviewBox;
}

/** What the site has of an attempt: answers by the question's id, beside where the member stood. */
export type SavedAttempt = Readonly<Record<string, unknown>> & {
  readonly lastQuestion?: Id | null;
  readonly nextQuestion?: Id;
};

/** Where the member stands and what they have answered, as the site keeps it. */
export function attemptToSave({ questions, states, card, reviewBox }: Attempt): SavedAttempt {
  const record: Record<string, unknown> & { lastQuestion: Id | null; nextQuestion?: Id } = {
    reviewBox,
    lastQuestion: null,
  };
  for (const [index, { apiAnswer, questionInternalState }] of states) {
    const question = questions[index - 1];
    if (!question) continue;
    if (index === card - 1) record.lastQuestion = question.id;
    if (index === card && apiAnswer.length === 0) record.nextQuestion = question.id;
    if (apiAnswer.length > 0)
      record[question.id] = {
        index: index - 1,
        type: question.question_type,
        value: valueToSave(question, questionInternalState),
      };
  }
  return record;
}

/**
 * By its name a later look at the site tells this save from one that another device has made at the same question. The
 * website reads the list that holds it, too: each question has its entry there, if only a blank one.
 */
export function nameSave(attempt: SavedAttempt, name: string, questionCount: number): SavedAttempt {
  const box = attempt.reviewBox as ReviewBox; // the site gives its entries back as they were
  const [first, ...others] = Array.from({ length: questionCount }, (_, at) => box[at] ?? {});
  return { ...attempt, reviewBox: [{ ...first, save: name }, ...others] };
}

const isBlank = (entry: ReviewBox[number]) => Object.keys(entry ?? {}).every(key => key === 'save');

/** Where a saved attempt stands, and which save has left it there. */
export interface PlaceOnSite {
  lastQuestion: Id | null | undefined;
  nextQuestion: Id | undefined;
  save: string | undefined;
}

/** Nothing when nobody has saved it. */
export function placeOnSite(main: Partial<SavedAttempt>): PlaceOnSite | undefined {
  const { lastQuestion, nextQuestion, reviewBox } = main;
  if (lastQuestion === undefined && nextQuestion === undefined) return undefined;
  const [first] = Array.isArray(reviewBox) ? (reviewBox as ReviewBox) : [];
  return { lastQuestion, nextQuestion, save: first?.save };
}

/** Sent once when the site has shuffled the questions, so that a later start finds the same order. */
export const orderToSave = (questions: readonly QuizQuestionRecord[], reviewBox: ReviewBox) => ({
  randomQuestions: true,
  randomOrder: questions.map(({ id }) => id),
  reviewBox,
});

interface Resumed {
  card: number;
  reviewBox: ReviewBox;
  marked: readonly number[]; // positions to be looked at again
}

/** Where a saved attempt goes on; nothing when the site holds none. */
export function resumeAttempt(
  saved: Partial<QuizResumeRecord>,
  questions: readonly QuizQuestionRecord[],
): Resumed | undefined {
  const { lastQuestion, nextQuestion, reviewBox } = fromPhp(saved.main);
  const wanted = nextQuestion || lastQuestion;
  if (!wanted) return undefined;
  const box = Array.isArray(reviewBox) ? reviewBox : [];
  const position = questions.findIndex(({ id }) => isSameId(id, wanted));
  return {
    card: Math.max(position, 0) + 1,
    reviewBox: box.slice(0, box.findLastIndex(entry => !isBlank(entry)) + 1), // the rest may yet be skipped
    marked: box.flatMap((entry, at) => (entry?.review && !entry.solved && at < questions.length ? [at] : [])),
  };
}

export const isQuestionLocked = (saved: Partial<QuizResumeRecord>, position: number): boolean => {
  const { reviewBox } = fromPhp(saved.main);
  return Array.isArray(reviewBox) && reviewBox[position]?.item?.lockQuestion === true;
};
