/*
 * Turns what the member does in an input into a new QuestionState. In it, apiAnswer holds the
 * values to send and questionInternalState what the input needs to draw itself again. The state
 * passed in is copied, not changed, so callers must store what they get back.
 */
import { prepareHtml } from '@/common/html';
import type { AssessmentItem, QuizOption } from '@/records/learndash';

import { removeSmartPunctuation } from '../smartPunctuation';
import type { AnswerDraft, AnswerValue, QuestionState, QuestionViewModel } from '../types';

type Question = Pick<QuestionViewModel, 'options' | 'matrixValues'>;

/**
 * Completed unless told otherwise, so a multiple choice with nothing ticked still counts as
 * answered.
 */
const stateOf = (
  apiAnswer: readonly AnswerValue[],
  questionInternalState: AnswerDraft,
  questionCompleted = true,
): QuestionState => ({ apiAnswer, questionCompleted, questionInternalState });

/** Before the member has answered. */
export const untouched = (draft: AnswerDraft, apiAnswer: readonly AnswerValue[] = []): QuestionState =>
  stateOf(apiAnswer, draft, false);

/** Of all questions but assessments. */
export const optionsOf = ({ options = [] }: Partial<Pick<Question, 'options'>>) =>
  options as readonly QuizOption[];

/**
 * Only a missing pos falls back to the place in the list; a pos of 0 stands.
 */
export const slotOf = ({ pos }: QuizOption, place: number): number => pos ?? place;

export function chooseOptions(
  question: Question,
  selectedIndexes: readonly number[],
  isMultiple: boolean,
): QuestionState {
  const options = optionsOf(question);
  const answer: AnswerValue[] = [];
  // Ticks are places in the list, but answers go to the options' slots: positions 0, 2, 3 with
  // places 2 and 0 ticked give true, a hole, false, true.
  if (isMultiple)
    for (const [place, option] of options.entries())
      answer[slotOf(option, place)] = selectedIndexes.includes(place);
  else for (const place of selectedIndexes.slice(0, 1)) answer.push(options[place]?.value);
  return stateOf(answer, { selectedIndexes });
}

export const writeText = (input: string): QuestionState =>
  stateOf([removeSmartPunctuation(input)], { input }, input !== '');

const gap = '{___}';

/** The texts between the gaps. */
export const clozeTexts = (question: Question): string[] =>
  prepareHtml(optionsOf(question)[0]?.title).split(gap);

/** Never replaces in the text itself: an answer may hold the sign of a gap. */
export const fillGaps = (texts: readonly string[], draw: (gap: number) => string): string =>
  texts.map((text, place) => (place === 0 ? text : draw(place - 1) + text)).join('');

export const writeGaps = (inputs: readonly (string | null | undefined)[]): QuestionState =>
  stateOf(
    inputs.map(text => text && removeSmartPunctuation(text)),
    { inputs },
    inputs.some(Boolean),
  );

/**
 * The draft's order refers to the question's own list: rows v2, v0 out of v0, v1, v2 give [2, 0].
 */
export function sortOptions(question: Question, rows: readonly QuizOption[]): QuestionState {
  const options = optionsOf(question);
  return stateOf(
    rows.map(({ value }) => value),
    { order: rows.map(({ value }) => options.findIndex(option => option.value === value)) },
  );
}

/** Each item lies on one row at most, and each row holds one. What else the question's state says stays. */
export function placeItem(state: QuestionState | undefined, item: QuizOption, place: number, row: number) {
  const apiAnswer = [...(state?.apiAnswer ?? [])];
  const answerIndexes: Record<number, number> = { ...state?.questionInternalState.answerIndexes };
  const before = apiAnswer.indexOf(item.value);
  // Clearing comes before writing, or an item dropped on its own row would vanish. The old row is
  // emptied rather than cut out, because the other rows must keep their indexes.
  if (before >= 0) {
    apiAnswer[before] = undefined;
    delete answerIndexes[before];
  }
  apiAnswer[row] = item.value;
  answerIndexes[row] = place;
  return { ...state, ...stateOf(apiAnswer, { answerIndexes }) };
}

export const assessmentItems = ({ options }: Pick<Question, 'options'>): readonly AssessmentItem[] =>
  (options as readonly AssessmentItem[][])[0] ?? [];

/** An item with its place among the scales, if it is one. */
export function withScales(items: readonly AssessmentItem[]): { item: AssessmentItem; scale: number }[] {
  // Only radio items count, so html, radio, radio get -1, 0, 1.
  let scales = 0;
  return items.map(item => ({ item, scale: item.type === 'radio' ? scales++ : -1 }));
}

export function ratePoint(state: QuestionState | undefined, scale: number, point: number): QuestionState {
  const apiAnswer = [...(state?.apiAnswer ?? [])];
  // Points count from 0 in the draft but from 1 in the answer: point 2 is sent as 3.
  apiAnswer[scale] = point + 1;
  return stateOf(apiAnswer, {
    selectedItems: { ...state?.questionInternalState.selectedItems, [scale]: [point] },
  });
}
