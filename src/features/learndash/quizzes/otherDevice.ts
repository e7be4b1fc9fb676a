import { fromPhp, isEqual } from '@/common/records';
import type { QuizQuestionRecord, QuizResumeRecord } from '@/records/learndash';

import { type QuestionStates, restoreAnswers, valueToSave } from './savedAnswers';
import type { QuestionState } from './types';

/** What the site has taken of an attempt: by the question's id, beside where the member stood. */
export type SavedAttempt = Readonly<Record<string, unknown>>;

const isSame = (one: unknown, other: unknown) => String(one || '') === String(other || '');

/** `known`: as this device saw it last. Sites may keep the next question of an earlier save. */
export function isSavedElsewhere(
  now: Partial<QuizResumeRecord>,
  known: Partial<QuizResumeRecord>,
  saved: SavedAttempt,
  questions: readonly QuizQuestionRecord[],
): boolean {
  const { lastQuestion, nextQuestion } = fromPhp(now.main);
  const order = fromPhp(now.items).randomOrder ?? [];
  if ((lastQuestion === undefined && nextQuestion === undefined) || isEqual(now, known)) return false;
  const isOrdered = order.every((id, at) => isSame(id, questions[at]?.id));
  const isHere =
    isSame(lastQuestion, saved.lastQuestion) &&
    (saved.nextQuestion === undefined || isSame(nextQuestion, saved.nextQuestion));
  return !isHere || !isOrdered;
}

interface Here {
  questions: readonly QuizQuestionRecord[];
  states: QuestionStates;
  saved: SavedAttempt;
}

interface Merged {
  question: QuizQuestionRecord;
  own?: QuestionState; // else the site's counts
  isNewer: boolean; // than what the site has
  isNews: boolean; // answered on the other device
}

/** What was answered here since the last save stands, everything else is as the site has it. Both may be in another order. */
export function mergeAttempts(theirs: readonly QuizQuestionRecord[], here: Here): readonly Merged[] {
  const restored = restoreAnswers(theirs);
  return theirs.map((question): Merged => {
    const before = here.questions.find(({ id }) => id === question.id);
    const own = before && here.states.get(before.index);
    const their = restored.get(question.index);
    if (!before || !own) return { question, isNewer: false, isNews: their !== undefined };
    const value = valueToSave(before, own.questionInternalState);
    const { value: saved } = (here.saved[question.id] ?? {}) as { value?: unknown };
    // Both may have saved in the same moment: then the site has lost the earlier one's answers.
    const isNewer = !isEqual(value, their && saved) && (own.questionCompleted || saved !== undefined);
    const isNews =
      !isNewer && their !== undefined && !isEqual(valueToSave(question, their.questionInternalState), value);
    // Places of an answer count in the order of options it was given in.
    return isNews
      ? { question, isNewer, isNews }
      : { question: { ...before, index: question.index }, own, isNewer, isNews };
  });
}
