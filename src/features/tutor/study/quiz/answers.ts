import { randomize } from '@/common/randomize';
import type { Id } from '@/common/records';
import type { FormBody, FormField } from '@/platform/http/types';
import type { TutorQuizQuestion } from '@/records/tutor';

export interface PictureAnswer {
  id: Id;
  value: string;
}

/** By position: a place without an entry was never touched, an emptied text is an entry. */
type Places<T> = readonly (T | undefined)[];
export type AnswerValue = Id | Places<Id> | Places<PictureAnswer>;

/** What the member has answered so far, by question. */
export type QuizData = Readonly<Record<string, AnswerValue | undefined>>;

export type Answer = TutorQuizQuestion['answers'][number];

export const keyOf = ({ question }: TutorQuizQuestion) => String(question.question_id);

const dash = '{dash}';
export const isBlank = (part: string) => part === dash;

/** The parts of a sentence with blanks, each blank a part of its own. */
export const getBlanks = (text = '', onlyBlanks = false): string[] =>
  text.split(/(\{dash\})/).filter(part => part !== '' && (!onlyBlanks || isBlank(part)));

const shuffledWhenAsked = ['single_choice', 'multiple_choice', 'matching', 'image_matching'];

/** The answers as this member finds them. */
function arrangeAnswers({ question, answers }: TutorQuizQuestion): readonly Answer[] {
  const { question_type: type, question_settings: settings } = question;
  const isShuffled =
    type === 'ordering' || (shuffledWhenAsked.includes(type) && settings?.randomize_question === '1');
  return isShuffled ? randomize([...answers]) : answers;
}

export type Arranged = Readonly<Record<string, readonly Answer[]>>;

export const arrangeQuiz = (questions: readonly TutorQuizQuestion[]): Arranged =>
  Object.fromEntries(questions.map(each => [keyOf(each), arrangeAnswers(each)]));

/** Things to put in order are answered from the start, with the order in which they are found. */
export const firstAnswers = (questions: readonly TutorQuizQuestion[], arranged: Arranged): QuizData =>
  Object.fromEntries(
    questions
      .filter(({ question }) => question.question_type === 'ordering')
      .map(each => [keyOf(each), (arranged[keyOf(each)] ?? []).map(({ answer_id: id }) => id)]),
  );

export const idsIn = (value: AnswerValue | undefined): Places<Id> =>
  Array.isArray(value) ? (value as Places<Id>) : [];

export const picturesIn = (value: AnswerValue | undefined): Places<PictureAnswer> =>
  Array.isArray(value) ? (value as Places<PictureAnswer>) : [];

/** Storage writes nothing as `null`. */
export const fromStorage = (stored: QuizData = {}): QuizData =>
  Object.fromEntries(
    Object.entries(stored).map(([key, value]) => [
      key,
      Array.isArray(value) ? (value as unknown[]).map(entry => entry ?? undefined) : value,
    ]),
  ) as QuizData;

/** The list with another entry at one place; places before it may stay without. */
export const putAt = <T>(places: Places<T>, index: number, entry: T): Places<T> =>
  Array.from({ length: Math.max(places.length, index + 1) }, (_, at) => (at === index ? entry : places[at]));

const filled = (value: AnswerValue | undefined) => idsIn(value).filter(entry => entry !== undefined);

export function questionHasAnswer(entry: TutorQuizQuestion, quizData: QuizData): boolean {
  const value = quizData[keyOf(entry)];
  switch (entry.question.question_type) {
    case 'fill_in_the_blank':
      return getBlanks(entry.answers[0]?.answer_title, true).length === filled(value).length;
    case 'multiple_choice':
      return filled(value).length > 0;
    case 'matching':
    case 'image_matching':
    case 'image_answering':
      return entry.answers.length === filled(value).length;
    default:
      return Boolean(value);
  }
}

/** The values of a question's fields, each with what stands behind the question's own name. */
function valuesOf({ question, answers }: TutorQuizQuestion, value: AnswerValue | undefined): [string, Id][] {
  switch (question.question_type) {
    case 'multiple_choice':
    case 'fill_in_the_blank':
      return filled(value).flatMap(entry => (entry ? [['[]', entry]] : []));
    case 'matching':
    case 'image_matching':
    case 'ordering':
      return filled(value).flatMap(entry => (entry ? [['[answers][]', entry]] : []));
    case 'image_answering': {
      const texts = picturesIn(value);
      return answers.map(({ answer_id: id }) => [
        `[answer_id][${id}]`,
        texts.find(entry => entry?.id === id)?.value ?? '',
      ]);
    }
    default:
      return [['', (value as Id | undefined) ?? '']];
  }
}

/** The form in which the site takes an attempt, finished or given up. */
export function attemptForm(
  attemptId: Id,
  questions: readonly TutorQuizQuestion[],
  quizData: QuizData,
  isAbandoned = false,
): FormBody {
  const field = (name: string, value: Id): FormField => ({ name, value: String(value) });
  const attempt = `attempt[${attemptId}]`;
  return {
    form: [
      field('attempt_id', attemptId),
      ...(isAbandoned ? [field('action', 'tutor_quiz_abandon')] : []),
      ...questions.flatMap(each => {
        const key = keyOf(each);
        return [
          field(`${attempt}[quiz_question_ids][]`, key),
          ...valuesOf(each, quizData[key]).map(([name, value]) =>
            field(`${attempt}[quiz_question][${key}]${name}`, value),
          ),
        ];
      }),
    ],
  };
}
