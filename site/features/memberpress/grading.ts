/*
 * Grades quizzes, decides whether handed-in work passes, and lists what a submitted form lacks.
 * rightAnswer turns the stored key into the words a member would send; where it gives undefined,
 * the question drops out of both the possible and the earned points. percentOf sets points and
 * bonus against what is possible, and isPassed holds the result against the quiz's mark.
 */
import type { MpQuestionRecord } from '@/records/memberpress';

import { list, text } from '../../core/manners';
import type { Fields } from '../../core/types';
import type { MpItemRow, MpWorkRow } from './rows';

type Given = string | readonly string[] | undefined;

/**
 * matchAll throws without the g flag. It works on a copy of the pattern, so no position carries
 * over between calls.
 */
const blanks = /\[([^\]]+)\]/g;
const plain = (value: unknown) => text(value).trim().toLowerCase();
const areSame = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length && one.every((each, index) => plain(each) === plain(other[index]));

/** The right answer in the form in which members give theirs; none where a person has to judge. */
function rightAnswer({ type, options = [], answer }: MpQuestionRecord): Given {
  switch (type) {
    case 'multiple-choice':
      // Keys are positions counted from zero, so '1' picks the second option. A position without
      // an option gives undefined and leaves the question ungraded.
      return options[Number(answer)];
    case 'multiple-answer':
      return list(answer).map(position => options[Number(position)] ?? '');
    case 'true-false':
      return text(answer) === '1' ? 'True' : 'False';
    case 'sort-values':
      return options;
    case 'match-matrix':
      return list(answer).map(text);
    case 'fill-blank':
      // 'Thirty [compressions], then two [breaths].' gives compressions and breaths, in the order
      // of the gaps.
      return Array.from(list(answer).join('\n').matchAll(blanks), ([, word = '']) => word);
    default:
      return undefined;
  }
}

function isRight(question: MpQuestionRecord, given: Given): boolean {
  const right = rightAnswer(question);
  if (typeof right === 'string') return plain(given) === plain(right);
  // Only multiple-answer is sorted before comparing, because the order of ticks means nothing
  // there. The other lists must match place by place.
  const [wanted, answers] = [[...(right ?? [])], list(given)];
  return question.type === 'multiple-answer'
    ? areSame(wanted.sort(), answers.map(text).sort())
    : areSame(wanted, answers);
}

const graded = ({ quiz }: MpItemRow) =>
  (quiz?.questions ?? []).filter(each => rightAnswer(each) !== undefined);

/** What there is to earn. */
export const possiblePoints = (item: MpItemRow): number => item.assignment?.points ?? graded(item).length;

export const pointsFor = (item: MpItemRow, answers: MpWorkRow['answers']): number =>
  graded(item).filter(question => isRight(question, answers[question.id])).length;

export function percentOf(item: MpItemRow, { points = 0, bonus }: MpWorkRow): number {
  const possible = possiblePoints(item);
  // With nothing to earn the result is 100, which also avoids dividing by zero. 8 points and 1
  // bonus out of 10 give 90, and a bonus can lift the result above 100.
  return possible === 0 ? 100 : Math.round(((points + bonus) / possible) * 100);
}

/** A quiz below its mark stays open, everything else counts once it is handed in. */
export const isPassed = (item: MpItemRow, work: MpWorkRow | undefined): boolean =>
  work !== undefined && (!item.quiz || percentOf(item, work) >= item.quiz.passing);

export const fieldOf = ({ id }: MpQuestionRecord): string => `mpcs_quiz_question_${id}`;

/** What the form lacks, with a sentence for each question. */
export function faultsIn({ quiz }: MpItemRow, form: Fields): { id: number; message: string }[] {
  return (quiz?.questions ?? []).flatMap(question => {
    const { id, type, required, settings } = question;
    const given = form[fieldOf(question)];
    // A list without entries counts as empty too, since every holds for it.
    const isEmpty = Array.isArray(given) ? given.every(each => text(each) === '') : text(given) === '';
    if (required && isEmpty) return [{ id, message: 'Please answer this question.' }];
    const least = type === 'essay' && settings && !Array.isArray(settings) ? Number(settings.min ?? 0) : 0;
    // An optional essay left empty is not held to the least length.
    return !isEmpty && text(given).length < least
      ? [{ id, message: `Please write at least ${least} characters.` }]
      : [];
  });
}

/** Lists are kept in PHP's own form, lengths in bytes. */
export const serialised = (value: string | readonly string[]): string =>
  typeof value === 'string'
    ? value
    : `a:${value.length}:{${value.map((each, key) => `i:${key};s:${Buffer.byteLength(each)}:"${each}";`).join('')}}`;
