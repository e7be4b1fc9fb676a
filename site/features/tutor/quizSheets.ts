/*
 * Builds the two sample quizzes that courses are seeded with. Short hand-written questions become
 * the records a quiz is served in, and the solutions of gap and picture questions are kept beside
 * them by question id. sheet sets the shared id counter, toQuestion takes one id from it per
 * question, and the answer ids are derived from that. The ids are therefore the same on each
 * build, whatever was built before.
 */
import type { TutorQuizQuestion } from '@/records/tutor';

import type { Site } from '../../core/types';
import { photoOf } from '../pages/blocks';
import type { QuizSheet } from './rows';

/**
 * A bare string is a choice not marked as right. Matching and ordering questions mark none at all:
 * there the order of the list is the solution.
 */
type Choice = string | { text?: string; picture?: string; isRight?: boolean; solution?: string };

interface Question {
  type: string;
  title: string;
  about?: string;
  mark?: number;
  isRequired?: boolean;
  choices: Choice[];
}

const right = (text: string): Choice => ({ text, isRight: true });

/**
 * True stands first in both cases, so for question 101 True is answer 1011 and False 1012,
 * whichever is right.
 */
const yesNo = (title: string, isTrue: boolean): Question => ({
  type: 'true_false',
  title,
  choices: isTrue ? [right('True'), 'False'] : ['True', right('False')],
});

/** One of every kind. */
const everyKind: Question[] = [
  { ...yesNo('Linen sails grow stronger when they are wet.', true), isRequired: true },
  {
    type: 'single_choice',
    title: 'Which needle do you take for heavy canvas?',
    about: '<p>Think of the <strong>palm</strong>, not only of the cloth.</p>',
    choices: ['Number 19', right('Number 14'), 'A darning needle'],
  },
  {
    type: 'multiple_choice',
    title: 'What belongs into a mending bag?',
    mark: 2,
    choices: [right('Beeswax'), right('A sailmaker’s palm'), 'A hair dryer', right('Waxed thread')],
  },
  {
    type: 'fill_in_the_blank',
    title: 'Complete the rule.',
    choices: [
      { text: 'A patch is {dash} than the hole, and its corners are {dash}.', solution: 'bigger|round' },
    ],
  },
  { type: 'short_answer', title: 'What is the edge of a sail along the mast called?', choices: [] },
  {
    type: 'open_ended',
    title: 'How would you save a torn sail at sea?',
    about: '<p>Three sentences are enough.</p>',
    mark: 3,
    choices: [],
  },
  {
    type: 'matching',
    title: 'Which stitch is for what?',
    choices: ['Flat stitch: seams', 'Herringbone: tears', 'Round stitch: ropes'],
  },
  {
    type: 'image_matching',
    title: 'Name the pictures.',
    choices: [
      { text: 'A calm morning', picture: 'calm-morning' },
      { text: 'A rising storm', picture: 'rising-storm' },
    ],
  },
  {
    type: 'image_answering',
    title: 'What do you see?',
    choices: [
      { picture: 'harbour-light', solution: 'lighthouse' },
      { picture: 'old-ferry', solution: 'ferry' },
    ],
  },
  {
    type: 'ordering',
    title: 'Put the work in its order.',
    choices: ['Dry the sail', 'Cut the patch', 'Pin it', 'Sew it'],
  },
];

const short: Question[] = [
  yesNo('Cold water runs over a burn for twenty minutes.', true),
  {
    type: 'single_choice',
    title: 'Whom do you call first?',
    choices: [right('Emergency services'), 'The harbour choir', 'Your aunt'],
  },
  yesNo('A swimmer with cramps should be left alone.', false),
];

/** Question ids follow each other from here; so do the ids of their answers. */
let nextId = 0;

function toQuestion(site: Site, question: Question): { record: TutorQuizQuestion; solution: string[] } {
  const photo = photoOf(site);
  const id = nextId++;
  // Each question has room for ten answer ids: the choices of 102 get 1021, 1022 and 1023. An
  // eleventh choice would take the first id of the next question.
  const answers = question.choices.map((choice, index) => {
    const { text = '', picture, isRight = false } = typeof choice === 'string' ? { text: choice } : choice;
    return {
      answer_id: id * 10 + index + 1,
      answer_title: text,
      answer_view_format: picture ? (text ? 'text_image' : 'image') : 'text',
      ...(picture && { image_data: { image_url: photo(picture, '600x400') } }),
      is_correct: isRight ? '1' : '0',
    } satisfies TutorQuizQuestion['answers'][number];
  });
  // The mark is stored as a string, so whoever adds marks up has to convert it. The solution
  // 'bigger|round' becomes two entries, one for each gap, in their order.
  return {
    record: {
      question: {
        question_id: id,
        question_type: question.type,
        question_title: question.title,
        question_description: question.about ?? '',
        question_mark: String(question.mark ?? 1),
        show_question_mark: '1',
        answer_required: question.isRequired ?? false,
        question_settings: { randomize_question: '0', has_multiple_correct_answer: '1' },
      },
      answers,
    },
    solution: question.choices.flatMap(choice =>
      typeof choice === 'object' && choice.solution ? choice.solution.split('|') : [],
    ),
  };
}

function sheet(site: Site, firstId: number, questions: Question[], rules: Partial<QuizSheet>): QuizSheet {
  // This must come before the map, which draws ids in list order: from 101, the ten long questions
  // get 101 to 110.
  nextId = firstId;
  const made = questions.map(question => toQuestion(site, question));
  // rules may replace the four defaults but not questions or solutions, which are set after it.
  return {
    minutes: 0,
    passing: 60,
    attempts: 0,
    feedback: 'retry',
    ...rules,
    questions: made.map(({ record }) => record),
    solutions: Object.fromEntries(
      made.map(({ record, solution }) => [record.question.question_id, solution]),
    ),
  };
}

export const longQuiz = (site: Site) => sheet(site, 101, everyKind, { minutes: 20, attempts: 5 });
/**
 * Starting at 201 keeps these ids clear of the long quiz. Sheets built twice share their ids, so a
 * question id is unique only within one quiz.
 */
export const shortQuiz = (site: Site) => sheet(site, 201, short, { feedback: 'reveal', attempts: 10 });
