/*
 * Holds a fixed set of quiz questions together with verdicts on answers to them. The entries are
 * written in a short form, with a plain title and the verdicts beside the question's own fields.
 * The map at the end splits each one into a question record and its verdicts, and numbers the
 * questions by their place.
 */
import type { QuizQuestionRecord, QuizVerdictRecord } from '@/records/learndash';

/** A question of each kind, with a right and a wrong answer where there is such a thing. */
export interface Sample {
  question: QuizQuestionRecord;
  /**
   * What sentItems holds depends on the kind: option values for single and sorting questions, a
   * boolean per option for multiple, texts for free answers and gaps, a number for the assessment.
   * Where sentItemsCorrect is a list, it runs parallel to sentItems. The sorting sample sends v0,
   * v2, v1, v3, so only the first and last places are right; in the matrix a null stands for a
   * place left open and counts as wrong.
   */
  verdicts: QuizVerdictRecord[];
}

/**
 * Values come from the position: options('Left', 'Right') gives v0 and v1. Moving a title
 * therefore changes what the sentItems of the verdicts point to. Both lists of the matrix question
 * use the same values, so v2 there belongs to v2 in the other list.
 */
const options = (...titles: string[]) => titles.map((title, pos) => ({ title, value: `v${pos}`, pos }));

/**
 * Leaves out what the map below fills in. The title is a plain string here and becomes an object
 * with a rendered field there.
 */
const samples: (Omit<QuizQuestionRecord, 'id' | 'index' | 'title'> & {
  title: string;
  verdicts: QuizVerdictRecord[];
})[] = [
  {
    question_type: 'single',
    title: 'Which side of a boat is <em>port</em>?',
    hint: 'Look towards the <b>bow</b>.',
    options: options('Left', '<strong>Right</strong>', 'Whichever is nearer to the harbour wall at the time'),
    verdicts: [
      {
        isCorrect: true,
        message: '<p>Port and left have four letters.</p>',
        sentItems: ['v0'],
        possibleItems: [1, 0, 0],
      },
      { isCorrect: false, sentItems: ['v1'], possibleItems: [1, 0, 0] },
    ],
  },
  {
    question_type: 'multiple',
    title: 'What belongs on board?',
    options: options('Life jackets', 'A bell', 'A piano', 'A chart'),
    verdicts: [{ isCorrect: false, sentItems: [true, false, true, false], possibleItems: [1, 0, 0, 1] }],
  },
  {
    question_type: 'free_answer',
    title: 'What is the front of a boat called?',
    verdicts: [
      { isCorrect: true, sentItems: ['bow'], sentItemsCorrect: true, possibleItems: ['bow'] },
      { isCorrect: false, sentItems: ['stern'], sentItemsCorrect: [false], possibleItems: ['bow'] },
    ],
  },
  {
    question_type: 'cloze_answer',
    title: 'Fill in the gaps.',
    options: [
      {
        title:
          '<p>The light on the port side is {___}, the one on the <strong>starboard side {___} at night</strong>. White shows at the {___}.</p><p>By day nobody needs them.</p>',
      },
    ],
    verdicts: [
      {
        isCorrect: false,
        sentItems: ['red', '', '<b>bow</b>'],
        sentItemsCorrect: [true, false, false],
        possibleItems: ['red', 'is green', 'stern'],
      },
    ],
  },
  {
    question_type: 'sort_answer',
    title: 'Put the steps in order.',
    options: options('Check the weather', 'Cast off', 'Hoist the sail', 'Set course'),
    verdicts: [
      {
        isCorrect: false,
        sentItems: ['v0', 'v2', 'v1', 'v3'],
        sentItemsCorrect: [true, false, false, true],
      },
    ],
  },
  {
    question_type: 'matrix_sort_answer',
    title: 'What is what?',
    hint: 'Two of them are ropes.',
    options: options(
      'Pulls the sail in',
      'Lifts the sail up',
      'Keeps the boat in its place',
      'Shows the way',
    ),
    options_1: options(
      'Sheet',
      'Halyard',
      'An anchor with its chain, or a good strong mooring line',
      'Compass',
    ),
    verdicts: [
      {
        isCorrect: false,
        sentItems: ['v0', 'v2', null, 'v3'],
        sentItemsCorrect: [true, false, false, true],
      },
    ],
  },
  {
    question_type: 'assessment_answer',
    title: 'How sure do you feel at the tiller?',
    options: [
      [
        { type: 'html', value: '<p>Not at all</p>' },
        { type: 'radio', value: ['1', '2', '3', '4', '5'] },
        { type: 'html', value: '<p>Completely</p>' },
      ],
    ],
    verdicts: [{ isCorrect: true, sentItems: [4] }],
  },
  {
    question_type: 'essay',
    gradedType: 'text',
    title: 'Describe your last trip.',
    verdicts: [{ isCorrect: true, sentItems: ['It rained.'], sentItemsCorrect: true }],
  },
  {
    question_type: 'essay',
    gradedType: 'upload',
    title: 'Hand in your log book.',
    verdicts: [{ isCorrect: true }],
  },
];

/**
 * Counts from 1, so the first entry gets id and index 1 and the ninth gets 9; an entry put in
 * between shifts all that follow. Taking the verdicts out first keeps the answers off the question
 * record.
 */
export const questions: readonly Sample[] = samples.map(({ title, verdicts, ...question }, at) => ({
  question: { ...question, id: at + 1, index: at + 1, title: { rendered: title } },
  verdicts,
}));
