/*
 * Holds the questions of the sample quizzes with their keys, without ids. The form of a key
 * depends on the type: a position from zero for one choice, a list of positions for several, '1'
 * or '0' for true or false, and whole sentences with the words in brackets for gaps. sort-values
 * has no key, because its options are written in the right order. Short answers, scales and essays
 * have none either and earn no points, so the nine questions in everyKind are worth six.
 */
import type { MpQuestionRecord } from '@/records/memberpress';

/**
 * Ids are given out when a course is seeded, so one set could serve several quizzes without
 * sharing ids.
 */
type Question = Omit<MpQuestionRecord, 'id'>;

/** One question of each kind. */
export const everyKind: readonly Question[] = [
  {
    type: 'multiple-choice',
    text: 'Somebody has fallen into cold water. What comes first?',
    required: true,
    options: ['Jump in after them', 'Throw something that floats', 'Fetch a hot drink', 'Wait for the tide'],
    answer: '1',
    feedback: 'A rescuer in the water is a second casualty. Throw, then reach.',
  },
  {
    type: 'multiple-answer',
    text: 'Which of these belong into every boat’s first aid box?',
    required: true,
    options: ['Foil blanket', 'Scissors', 'Cooking oil', 'Elastic bandage'],
    answer: ['0', '1', '3'],
    feedback: 'Cooking oil never belongs on a burn.',
  },
  {
    type: 'true-false',
    text: 'A person with hypothermia should be rubbed warm.',
    required: true,
    answer: '0',
    feedback: 'Rubbing sends cold blood to the heart. Wrap them up and keep them still.',
  },
  {
    type: 'sort-values',
    text: 'Bring the steps of a rescue into order.',
    options: ['Shout for help', 'Throw the ring', 'Pull them to the ladder', 'Wrap them in foil'],
    feedback: 'The shout costs one second and brings ten hands.',
  },
  {
    type: 'match-matrix',
    text: 'What helps against what?',
    required: true,
    options: ['Burn', 'Sprain', 'Rope cut'],
    answer: ['Cool water', 'Ice and rest', 'Pressure'],
    feedback: 'Cool a burn with water from the tap, never with ice.',
  },
  {
    type: 'fill-blank',
    text: 'Complete the rule of thumb.',
    required: true,
    answer: ['Thirty [compressions], then two [breaths].', 'Change places every [two] minutes.'],
    feedback: 'Thirty to two, for everybody who is grown up.',
  },
  {
    type: 'short-answer',
    text: 'Which number do you call in an emergency at sea?',
    required: true,
  },
  {
    type: 'likert-scale',
    text: 'How sure would you feel if it happened tomorrow?',
    options: ['Not at all', 'A little', 'Fairly', 'Quite', 'Completely'],
    settings: { lowLabel: 'I would freeze', highLabel: 'I would know what to do' },
  },
  {
    type: 'essay',
    text: 'Describe a situation on the water in which you needed help, or gave it.',
    required: true,
    settings: { min: 20, max: 400 },
  },
];

/**
 * The seed answers these by position, the choice first and the statement second. 'A gale' is right
 * and 'False' is wrong, since '1' stands for True: one point of two. A change of order or key has
 * to be followed there.
 */
export const windQuestions: readonly Question[] = [
  {
    type: 'multiple-choice',
    text: 'The barometer falls quickly. What is on its way?',
    required: true,
    options: ['Fog', 'A gale', 'A calm week'],
    answer: '1',
    feedback: 'Quick fall, strong wind.',
  },
  {
    type: 'true-false',
    text: 'In the northern harbour the wind backs before rain.',
    required: true,
    answer: '1',
    feedback: 'Watch the flag on the office: it turns against the clock.',
  },
];

/**
 * Only the sorting question can be graded, so the whole quiz is worth one point.
 */
export const knotQuestions: readonly Question[] = [
  {
    type: 'sort-values',
    text: 'Tie a bowline: which step follows which?',
    required: true,
    options: ['Make a small loop', 'Up through the loop', 'Around the standing part', 'Back down the loop'],
  },
  {
    type: 'short-answer',
    text: 'Which knot holds two ropes of different thickness?',
    required: true,
  },
];
