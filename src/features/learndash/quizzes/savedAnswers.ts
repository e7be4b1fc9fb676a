/*
 * Converts quiz answers between the form the site stores and the form the inputs work with.
 * valueToSave picks the part of a draft to store; restoreAnswers later reads it back through a
 * restorer chosen by question type. Each restorer rebuilds two things: the state that the input
 * displays and the answer that is submitted. A saved value of the wrong shape gives undefined, and
 * that question starts unanswered. The two directions have to stay in step for every type.
 */
import { Map } from 'immutable';

import { fromPhp } from '@/common/records';
import type { QuizQuestionRecord } from '@/records/learndash';

import { optionsOf, slotOf } from './answers/answerStates';
import { removeSmartPunctuation } from './smartPunctuation';
import type { AnswerDraft, AnswerValue, QuestionState } from './types';

export type QuestionStates = Map<number, QuestionState>; // by the question's index

type Restored = Pick<QuestionState, 'apiAnswer' | 'questionInternalState'>;
type Question = Pick<QuizQuestionRecord, 'question_type' | 'gradedType' | 'options' | 'options_1'>;

/** A PHP site writes lists with gaps as records, and records whose keys run from 0 as lists. */
const entriesOf = (value: unknown): [place: number, entry: unknown][] | undefined =>
  value !== null && typeof value === 'object'
    ? Object.entries(value).map(([place, entry]) => [Number(place), entry])
    : undefined;

/**
 * Lists the accepted forms one by one, because a plain truth test would also take the strings
 * "false" and "0" as ticks.
 */
const isChosen = (value: unknown) => value === true || value === 'true' || value === 1 || value === '1';

/** By each option's own position, so that an order made anew keeps the ticks where they belong. */
function restoreChoice(question: Question, saved: unknown): Restored | undefined {
  const marks = entriesOf(saved);
  if (!marks) return undefined;
  const chosen = new Set(marks.filter(([, mark]) => isChosen(mark)).map(([slot]) => slot));
  const options = optionsOf(question);
  // Translates from slots to places on screen. If the options now stand in the slots 2, 0, 1 and
  // slot 0 was ticked, the second option is selected, and selectedIndexes is [1].
  const selectedIndexes = options.flatMap((option, place) =>
    chosen.has(slotOf(option, place)) ? [place] : [],
  );
  const apiAnswer: AnswerValue[] = [];
  // A single choice submits the value of the chosen option, or an empty list if none was ticked. A
  // multiple choice submits one boolean per slot, so unticked options count too.
  if (question.question_type === 'single') {
    const [first] = selectedIndexes;
    if (first !== undefined) apiAnswer.push(options[first]?.value);
  } else
    for (const [place, option] of options.entries())
      apiAnswer[slotOf(option, place)] = selectedIndexes.includes(place);
  return { apiAnswer, questionInternalState: { selectedIndexes } };
}

function restoreOrder(question: Question, saved: unknown): Restored | undefined {
  // Each saved entry is the place of an option, in the order the member chose: [2, 0, 1] submits
  // the values of the third, first and second option.
  const order = entriesOf(saved)?.map(([, place]) => Number(place));
  if (!order) return undefined;
  const options = optionsOf(question);
  return { apiAnswer: order.map(place => options[place]?.value), questionInternalState: { order } };
}

function restoreMatrix(question: Question, saved: unknown): Restored | undefined {
  // Empty rows have to go before the conversion: Number(null) and Number('') are both 0 and would
  // pick the first item for a row left open.
  const rows = entriesOf(saved)?.filter(([, place]) => place !== null && place !== '');
  if (!rows) return undefined;
  const answerIndexes = Object.fromEntries(rows.map(([row, place]) => [row, Number(place)]));
  const apiAnswer: AnswerValue[] = [];
  // The input's state is keyed by row on screen, the submitted answer by slot. A row without a
  // choice stays undefined in the answer.
  for (const [row, option] of optionsOf(question).entries()) {
    const place = answerIndexes[row];
    apiAnswer[slotOf(option, row)] = place === undefined ? undefined : question.options_1?.[place]?.value;
  }
  return { apiAnswer, questionInternalState: { answerIndexes } };
}

function restoreScales(_question: Question, saved: unknown): Restored | undefined {
  const scales = entriesOf(saved);
  if (!scales) return undefined;
  const selectedItems: Record<number, readonly number[]> = {};
  const apiAnswer: AnswerValue[] = [];
  for (const [scale, points] of scales) {
    // Takes the first point of a scale. Points count from 0 in the state and from 1 in the answer,
    // so a saved [3] is selected as 3 and submitted as 4.
    const [, point] = entriesOf(points)?.[0] ?? [];
    if (point === undefined) continue;
    selectedItems[scale] = [Number(point)];
    apiAnswer[scale] = Number(point) + 1;
  }
  return { apiAnswer, questionInternalState: { selectedItems } };
}

/**
 * The input gets the text back as it was typed; just the submitted answer has its smart
 * punctuation removed.
 */
const restoreText = (_question: Question, saved: unknown): Restored | undefined =>
  typeof saved === 'string'
    ? { apiAnswer: [removeSmartPunctuation(saved)], questionInternalState: { input: saved } }
    : undefined;

function restoreGaps(_question: Question, saved: unknown): Restored | undefined {
  // Anything but a string becomes null instead of being dropped, so that later gaps keep their
  // places.
  const inputs = entriesOf(saved)?.map(([, text]) => (typeof text === 'string' ? text : null));
  return (
    inputs && {
      apiAnswer: inputs.map(text => text && removeSmartPunctuation(text)),
      questionInternalState: { inputs },
    }
  );
}

/** An uploaded file isn't saved with the attempt: without a value the member has to send it again. */
function restoreEssay(question: Question, saved: unknown): Restored | undefined {
  if (question.gradedType !== 'upload') return restoreText(question, saved);
  return typeof saved === 'string' && saved !== ''
    ? { apiAnswer: [saved], questionInternalState: { input: saved } }
    : undefined;
}

/**
 * Typed over every question type, so a new type doesn't compile until it has a restorer.
 */
const restorers: Readonly<
  Record<QuizQuestionRecord['question_type'], (question: Question, saved: unknown) => Restored | undefined>
> = {
  free_answer: restoreText,
  cloze_answer: restoreGaps,
  single: restoreChoice,
  multiple: restoreChoice,
  sort_answer: restoreOrder,
  matrix_sort_answer: restoreMatrix,
  assessment_answer: restoreScales,
  essay: restoreEssay,
};

/** The answers of a saved attempt, as its inputs would have written them. */
export function restoreAnswers(questions: readonly QuizQuestionRecord[]): QuestionStates {
  // Questions without a usable saved value add no entry, so a lookup in the map gives undefined
  // for them. The optional call covers a type from the site that has no restorer.
  const restored = questions.flatMap((question): [number, QuestionState][] => {
    const { value } = fromPhp(question.resume_data);
    const state =
      value === undefined || value === null
        ? undefined
        : restorers[question.question_type]?.(question, value);
    return state ? [[question.index || 0, { ...state, questionSkiped: false, questionCompleted: true }]] : [];
  });
  return Map(restored);
}

/** What the site keeps of an answer, so that a later start can restore it. */
export function valueToSave(question: Question, draft: AnswerDraft): unknown {
  // Returns the input's state, not the submitted answer, because that is what the restorers
  // expect. An unlisted type gives undefined.
  switch (question.question_type) {
    case 'free_answer':
    case 'essay':
      return draft.input;
    case 'cloze_answer':
      return draft.inputs;
    case 'single':
    case 'multiple': {
      // Written by slot, the reverse of restoreChoice: with slots 2, 0, 1 and selectedIndexes [1],
      // the result is [true, false, false]. A draft without a selection gives false for each
      // option.
      const marks: boolean[] = [];
      for (const [place, option] of optionsOf(question).entries())
        marks[slotOf(option, place)] = draft.selectedIndexes?.includes(place) ?? false;
      return marks;
    }
    case 'sort_answer':
      return draft.order;
    case 'matrix_sort_answer':
      return draft.answerIndexes;
    case 'assessment_answer':
      return draft.selectedItems;
    default:
      return undefined;
  }
}
