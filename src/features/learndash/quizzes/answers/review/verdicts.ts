/*
 * Turns the site's verdict on an answer into what the review components draw: texts, rows and
 * marks. sentItems holds what the member gave, possibleItems what was expected and
 * sentItemsCorrect the judgement, and the helpers at the top read all three by place. Most
 * question types take their marks from sentItemsCorrect through isRightAt; choices compare with
 * possibleItems instead.
 */
import type { QuizOption, QuizVerdictRecord } from '@/records/learndash';

import type { QuestionViewModel } from '../../types';
import { assessmentItems, clozeTexts, fillGaps, optionsOf, slotOf, withScales } from '../answerStates';

type Verdict = QuizVerdictRecord | undefined;

/**
 * Both are false when marks are disabled; they are never both true.
 */
interface Marked {
  isRight: boolean;
  isWrong: boolean;
}

/** A PHP site writes lists with gaps as records. */
const entryAt = (list: unknown, place: number): unknown =>
  typeof list === 'object' && list !== null ? (list as Record<number, unknown>)[place] : undefined;
/**
 * Anything but a string or number counts as no text, so a missing entry reads as ''.
 */
const textAt = (list: unknown, place: number): string => {
  const entry = entryAt(list, place);
  return typeof entry === 'string' || typeof entry === 'number' ? String(entry) : '';
};

/**
 * A single true covers all places; otherwise each place needs its own true.
 */
const isRightAt = (answer: Verdict, place: number): boolean =>
  answer?.sentItemsCorrect === true || entryAt(answer?.sentItemsCorrect, place) === true;

/**
 * With marks on, a place without a verdict counts as wrong.
 */
const markOf = (answer: Verdict, place: number, hasMarks: boolean): Marked => {
  const isRight = isRightAt(answer, place);
  return { isRight: hasMarks && isRight, isWrong: hasMarks && !isRight };
};

/** What the member wrote, and what would have been right. */
export const writtenAnswer = (answer: Verdict) => ({
  text: textAt(answer?.sentItems, 0),
  isRight: isRightAt(answer, 0),
  expected: textAt(answer?.possibleItems, 0),
});

/** Right options are marked whether the member chose them or not. */
export function judgedOptions(
  question: QuestionViewModel,
  answer: Verdict,
  isMultiple: boolean,
  hasMarks: boolean,
) {
  const sent = answer?.sentItems;
  // Without a stored answer there are no rows at all, not even unselected ones.
  if (!sent) return [];
  return optionsOf(question).map((option, place) => {
    const slot = slotOf(option, place);
    const mark = entryAt(sent, slot);
    // Multiple choice stores a mark in each slot, as true or 'true'. Single choice stores the
    // chosen value at place 0, compared as text, so 2 matches '2'.
    const selected = isMultiple ? mark === true || mark === 'true' : textAt(sent, 0) === String(option.value);
    const solution = entryAt(answer.possibleItems, slot);
    const isRight = isMultiple ? Boolean(Number(solution)) : Number(solution) === 1;
    // In single choice a chosen option is wrong only if its solution is really 0; with no solution
    // it is left unmarked. In multiple choice a missing solution counts as not right.
    const isWrong = selected && (isMultiple ? !isRight : solution !== undefined && Number(solution) === 0);
    return { ...option, selected, isRight: hasMarks && isRight, isWrong: hasMarks && isWrong };
  });
}

export const sortedRows = (question: QuestionViewModel, answer: Verdict, hasMarks: boolean) =>
  Object.values(answer?.sentItems ?? []).flatMap((value, place): (QuizOption & Marked)[] => {
    // A value that fits no option is dropped, but place still counts it, so later rows keep their
    // own verdicts.
    const option = optionsOf(question).find(each => each.value === value);
    return option ? [{ ...option, ...markOf(answer, place, hasMarks) }] : [];
  });

export const matrixRows = (question: QuestionViewModel, answer: Verdict, hasMarks: boolean) =>
  optionsOf(question).map((row, place) => ({
    title: row.title,
    placed: question.matrixValues.find(({ value }) => value === entryAt(answer?.sentItems, place))?.title,
    ...markOf(answer, place, hasMarks),
  }));

/**
 * Stored points count from 1: '3' gives 2, and an empty entry gives 0 - 1 = -1, meaning none. The
 * place in sentItems is the scale's number, not the item's index.
 */
export const ratedItems = (question: QuestionViewModel, answer: Verdict) =>
  withScales(assessmentItems(question)).map(({ item, scale }) => ({
    item,
    chosen: item.type === 'radio' ? Number(textAt(answer?.sentItems, scale) || 0) - 1 : -1,
  }));

interface GapLook {
  encode(text: string): string;
  colorOf(isRight: boolean): string;
}

/** The text with what the member wrote into its gaps, and behind wrong ones what belongs there. */
export const filledText = (question: QuestionViewModel, answer: Verdict, { encode, colorOf }: GapLook) =>
  fillGaps(clozeTexts(question), gap => {
    const isRight = isRightAt(answer, gap);
    // Both words are encoded before they enter the markup, so a typed < shows as a character. An
    // empty gap is drawn as underscores.
    const written = encode(textAt(answer?.sentItems, gap)) || '_____';
    const expected = isRight ? '' : ` <span>(${encode(textAt(answer?.possibleItems, gap))})</span>`;
    return `<span style="font-weight: 500; color: ${colorOf(isRight)}">${written}</span>${expected}`;
  });
