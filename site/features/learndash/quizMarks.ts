/*
 * Turns written quiz questions into the records a client is shown and judges the answers that come
 * back. Both ways share one code for an option, made of the question's id and the option's written
 * place. Options can therefore be shown mixed, while compare() finds the right one by building the
 * code again. Nothing is stored in between, so both calls have to be given the same question and
 * id.
 */
import type { AssessmentItem, QuizOption, QuizQuestionRecord, QuizVerdictRecord } from '@/records/learndash';

import { isTrue, plainText, text } from '../../core/manners';
import { randomOf } from '../../core/random';
import type { SheetQuestion } from './quizSheets';

/** An answer as it was sent: lists with gaps come as records. */
type Sent = Readonly<Record<string, unknown>>;
/**
 * Arrays pass too, as their indexes are read like keys. A bare string, a number or null becomes an
 * empty record, so reading a slot gives undefined instead of throwing.
 */
export const sentOf = (answer: unknown): Sent =>
  typeof answer === 'object' && answer !== null ? (answer as Sent) : {};

/**
 * The place counts from 0 in written order, not as shown: the third step of question 1704 is
 * 1704-2 wherever mixing puts it.
 */
const codeOf = (question: number, place: number) => `${question}-${place}`;

/** Mixed, the same way each time. */
function mixed<T>(items: readonly T[], name: string): T[] {
  // Items draw their sort key once, before sorting; a draw inside the comparison would contradict
  // itself from one pair to the next.
  const random = randomOf(name);
  return items
    .map(item => ({ item, at: random() }))
    .sort((one, other) => one.at - other.at)
    .map(({ item }) => item);
}

const coded = (id: number, titles: readonly string[]): QuizOption[] =>
  titles.map((title, pos) => ({ title, value: codeOf(id, pos), pos }));

function optionsOf(question: SheetQuestion, id: number): Pick<QuizQuestionRecord, 'options' | 'options_1'> {
  switch (question.kind) {
    case 'single':
    case 'multiple':
      return {
        options: coded(
          id,
          question.options.map(([title]) => title),
        ),
      };
    case 'sort_answer':
      // Coded before mixing, so the value still tells the right place, but pos is numbered again
      // to follow the order shown.
      return {
        options: mixed(coded(id, question.inOrder), `sort ${id}`).map((each, pos) => ({ ...each, pos })),
      };
    // The criteria stay as written; the items are mixed and carry the code of the row they belong
    // to.
    case 'matrix_sort_answer':
      return {
        options: question.pairs.map(([title], pos) => ({ title, pos })),
        options_1: mixed(
          coded(
            id,
            question.pairs.map(([, item]) => item),
          ),
          `matrix ${id}`,
        ),
      };
    case 'cloze_answer':
      return { options: [{ title: question.text }] };
    case 'assessment_answer': {
      // A scale becomes three entries in a row, so two scales give one flat list of six, which
      // then goes out as a single option.
      const items = question.scales.flatMap(({ before, points, after }): AssessmentItem[] => [
        { type: 'html', value: `<p>${before}</p>` },
        { type: 'radio', value: points },
        { type: 'html', value: `<p>${after}</p>` },
      ]);
      return { options: [items] };
    }
    default:
      return { options: [] };
  }
}

export function questionRecord(question: SheetQuestion, id: number, index: number): QuizQuestionRecord {
  const { title, hint = '', category = '', points = 1 } = question;
  return {
    id,
    index,
    question_type: question.kind,
    title: { rendered: title },
    hint,
    category,
    points,
    ...(question.kind === 'essay' && { gradedType: question.isUpload ? 'upload' : 'text' }),
    ...optionsOf(question, id),
  };
}

/**
 * One match is enough, and an empty list accepts nothing.
 */
const isAccepted = (sent: unknown, accepted: readonly string[]) =>
  accepted.some(each => plainText(each) === plainText(text(sent).trim()));

type Judged = Omit<QuizVerdictRecord, 'message' | 'isCorrect'>;

/** What was sent, which of it is right, and what would have been. */
function compare(question: SheetQuestion, id: number, sent: Sent): Judged {
  const bySlot = <T>(items: readonly T[], read: (item: T, slot: number) => unknown) => items.map(read);
  switch (question.kind) {
    case 'free_answer':
      return {
        sentItems: [text(sent[0])],
        sentItemsCorrect: [isAccepted(sent[0], question.accepts)],
        possibleItems: question.accepts.slice(0, 1),
      };
    case 'cloze_answer':
      return {
        sentItems: question.gaps.map((_, gap) => text(sent[gap])),
        sentItemsCorrect: question.gaps.map((accepted, gap) => isAccepted(sent[gap], accepted)),
        possibleItems: question.gaps.map(([first]) => first),
      };
    // There is a mark for each option, telling whether it was rightly chosen or rightly left. With
    // the second of four right and the first sent, the marks are false, false, true, true.
    case 'single':
      return {
        sentItems: [text(sent[0])],
        sentItemsCorrect: question.options.map(
          ([, isRight], pos) => (sent[0] === codeOf(id, pos)) === (isRight ?? false),
        ),
        possibleItems: bySlot(question.options, ([, isRight]) => (isRight ? 1 : 0)),
      };
    // Here the slots hold a yes or no for each option, not codes. A missed right option costs a
    // mark just as a wrong tick does.
    case 'multiple':
      return {
        sentItems: bySlot(question.options, (_, pos) => isTrue(sent[pos])),
        sentItemsCorrect: question.options.map(
          ([, isRight], pos) => isTrue(sent[pos]) === (isRight ?? false),
        ),
        possibleItems: bySlot(question.options, ([, isRight]) => (isRight ? 1 : 0)),
      };
    case 'sort_answer':
      return {
        sentItems: question.inOrder.map((_, place) => text(sent[place])),
        sentItemsCorrect: question.inOrder.map((_, place) => sent[place] === codeOf(id, place)),
        possibleItems: question.inOrder.map((_, place) => codeOf(id, place)),
      };
    case 'matrix_sort_answer':
      return {
        sentItems: question.pairs.map((_, row) => text(sent[row])),
        sentItemsCorrect: question.pairs.map((_, row) => sent[row] === codeOf(id, row)),
        possibleItems: question.pairs.map((_, row) => codeOf(id, row)),
      };
    case 'assessment_answer':
      return {
        sentItems: question.scales.map((_, scale) => text(sent[scale])),
        sentItemsCorrect: question.scales.map((_, scale) => text(sent[scale]) !== ''),
        possibleItems: [],
      };
    case 'essay':
      return {
        sentItems: [text(sent[0])],
        sentItemsCorrect: [text(sent[0]).trim() !== ''],
        possibleItems: [],
      };
  }
}

/** Essays count until somebody has read them. */
export function judge(question: SheetQuestion, id: number, answer: unknown): QuizVerdictRecord {
  // There is no half right: one false mark makes the whole answer wrong, while an empty list of
  // marks counts as right.
  const judged = compare(question, id, sentOf(answer));
  const marks = judged.sentItemsCorrect as boolean[];
  return { isCorrect: marks.every(Boolean), message: question.message ?? '', ...judged };
}
