import { fromPhp } from '@/common/records';
import type { TextKey } from '@/common/text';
import type { MpQuestionRecord } from '@/records/memberpress';

import type { PhpValue } from '../../data/unserializePhp';

/** A text, or several by position: a place without an answer is empty. */
export type AnswerValue = string | readonly string[];

type Question = MpQuestionRecord;

export const listOf = (value: AnswerValue | undefined): readonly string[] =>
  Array.isArray(value) ? (value as readonly string[]) : [];
export const textOf = (value: AnswerValue | undefined): string => (typeof value === 'string' ? value : '');

/** What the site has kept, as an answer given here. */
export const toAnswer = (stored: PhpValue): AnswerValue =>
  Array.isArray(stored) ? stored.map(entry => String(entry ?? '')) : String(stored ?? '');

/** The list with another entry at one place. */
export const putAt = (list: readonly string[], place: number, entry: string): string[] =>
  Array.from({ length: Math.max(list.length, place + 1) }, (_, at) =>
    at === place ? entry : (list[at] ?? ''),
  );

const templateOf = ({ answer = '' }: Question): string => [answer].flat().join('\n');

export interface Blank {
  number: number; // from 0, counted over all lines
  answer: string; // empty: it wants nothing
}

/** The texts of a question with blanks by line, and the blanks between them: each pair of brackets, also an empty one. */
export function blankLines(question: Question): (string | Blank)[][] {
  let blanks = 0;
  const read = (part: string) =>
    /^\[[^\]]*\]$/.test(part) ? { number: blanks++, answer: part.slice(1, -1) } : part;
  return templateOf(question)
    .split('\n')
    .map(line =>
      line
        .split(/(\[[^\]]*\])/)
        .filter(Boolean)
        .map(read),
    );
}

/** What belongs into each blank. */
export const blankAnswers = (question: Question): string[] =>
  blankLines(question).flatMap(parts =>
    parts.flatMap(part => (typeof part === 'string' ? [] : [part.answer])),
  );

export const isTrue = (value: AnswerValue | undefined): boolean => value === 'True';

/** The right answer in the form in which members give theirs; none where a person has to judge. */
export function correctAnswer(question: Question): AnswerValue | undefined {
  const { type, options = [], answer = [] } = question;
  switch (type) {
    case 'fill-blank':
      return blankAnswers(question);
    case 'true-false':
      return String(answer) === '1' ? 'True' : 'False';
    case 'sort-values':
      return options;
    case 'match-matrix':
      return [answer].flat();
    case 'multiple-answer':
      return [answer].flat().flatMap(position => options[Number(position)] ?? []);
    case 'multiple-choice':
      return options[Number(answer)];
    default:
      return undefined;
  }
}

const areEqual = (one: readonly string[], other: readonly string[]) =>
  one.length === other.length && one.every((entry, at) => entry === other[at]);

function isRight(question: Question, given: AnswerValue | undefined): boolean {
  const right = correctAnswer(question);
  if (question.type === 'true-false') return isTrue(given) === isTrue(right);
  if (typeof right === 'string') return given === right;
  const [wanted, answers] = [listOf(right), listOf(given)];
  if (question.type === 'match-matrix') return wanted.every((match, at) => match === answers[at]);
  return question.type === 'multiple-answer'
    ? areEqual([...wanted].sort(), [...answers].sort())
    : areEqual(wanted, answers);
}

/** The lines that tell a member what would have been right; none below a right answer. */
export function correction(question: Question, given: AnswerValue | undefined): readonly string[] {
  const right = correctAnswer(question);
  if (right === undefined) return [];
  if (question.type === 'fill-blank')
    return listOf(right).flatMap((answer, at) => (answer ? [`${at + 1}. ${answer}`] : []));
  if (isRight(question, given)) return [];
  if (question.type === 'match-matrix')
    return (question.options ?? []).flatMap((prompt, at) =>
      listOf(right)[at] === listOf(given)[at] ? [] : [`${prompt} - ${listOf(right)[at] ?? ''}`],
    );
  return typeof right === 'string' ? [right] : right;
}

export type Verdict = 'right' | 'wrong' | undefined;

/** How a choice looks once the quiz has been graded. */
export function verdictOn(
  question: Question,
  option: string,
  given: AnswerValue | undefined,
  showAnswers: boolean,
): Verdict {
  const right = correctAnswer(question);
  switch (question.type) {
    case 'true-false':
      // No answer counts as "False".
      if (isTrue(option) !== isTrue(given)) return undefined;
      return option === right ? 'right' : 'wrong';
    case 'multiple-answer':
      if (!listOf(given).includes(option)) return undefined;
      return listOf(right).includes(option) ? 'right' : 'wrong';
    case 'multiple-choice':
      if (option === right && (showAnswers || option === given)) return 'right';
      return option === given ? 'wrong' : undefined;
    default:
      return option === given ? 'right' : undefined;
  }
}

export function essayLimits({ settings }: Question) {
  const { min, max } = fromPhp(settings);
  return { min: Number(min) || 0, max: Number(max) || 0 }; // 0: any
}

type Objection = readonly [key: TextKey, values: Record<string, unknown>];

/** What keeps a member from going on. */
export function objectionTo(question: Question, value: AnswerValue | undefined): Objection | undefined {
  const { type, text, required } = question;
  const unanswered: Objection = ['quiz:forceQuestionAnswerMessage', { question: text }];
  const filled = listOf(value).filter(Boolean).length;
  if (type === 'essay' && textOf(value) !== '') {
    const { length } = textOf(value);
    const { min, max } = essayLimits(question);
    if (max > 0 && length > max) return ['quiz:essayErrorMessageMax', { min: max }];
    if (length < min) return ['quiz:essayErrorMessageMin', { min }];
  }
  if (type === 'short-answer') return textOf(value) === '' ? unanswered : undefined;
  if (!required) return undefined;
  if (value === undefined) return unanswered;
  if (type === 'match-matrix')
    return filled === listOf(correctAnswer(question)).length ? undefined : unanswered;
  if (type === 'fill-blank') return filled === blankAnswers(question).length ? undefined : unanswered;
  return undefined;
}
