/*
 * Holds what the quizzes ask: for a quiz id its text, mode, settings, pass mark and questions,
 * with the right answers written into them. It is plain data, read through sheetOf(), which falls
 * back to a small common sheet. Several sheets cut their questions out of one list by place or
 * kind and so share the same objects. The place of a question in its sheet matters beyond the
 * display, because quizzes.ts derives the question's id from it.
 */
import type { QuizRecord, QuizSettingsRecord } from '@/records/learndash';

import { quizzes } from './names';

/**
 * The part that all kinds have in common. What is left out gets its default when it is read: an
 * empty text for hint, category and message, and one point.
 */
interface Asked {
  /**
   * Goes out as it is written, in title.rendered, so a literal angle bracket has to be written as
   * an entity.
   */
  title: string; // HTML
  hint?: string;
  /**
   * Questions with the same category are counted together in the result, so the spelling has to
   * match exactly; those without one are left out of that list.
   */
  category?: string;
  /**
   * Given in full or not at all: a cloze question worth 2 with one of its two gaps wrong brings 0.
   */
  points?: number; // 1 unless said otherwise
  /**
   * Goes with the verdict whether the answer was right or wrong, so it has to read well in both
   * cases.
   */
  message?: string; // with the verdict
}

/** Right answers stand where the kind of question puts them; texts are compared without capitals. */
export type SheetQuestion = Asked &
  (
    | { kind: 'free_answer'; accepts: string[] }
    | { kind: 'cloze_answer'; text: string; gaps: string[][] }
    | { kind: 'single' | 'multiple'; options: [title: string, isRight?: true][] }
    | { kind: 'sort_answer'; inOrder: string[] }
    | { kind: 'matrix_sort_answer'; pairs: [criterion: string, item: string][] }
    | { kind: 'assessment_answer'; scales: { before: string; points: string[]; after: string }[] }
    | { kind: 'essay'; isUpload: boolean }
  );

/**
 * Completes the row of a quiz, which has its title, slug and place in the course; the two meet by
 * the quiz id. Missing optional parts are filled in by quizDetails(): no form becomes false, no
 * materials an empty text.
 */
export interface QuizSheet {
  /**
   * Links and pictures are written from the root and in double quotes, as in src="/wp-content",
   * because quizDetails() looks for exactly that pattern to put the site's address in front.
   */
  text: string; // HTML
  /**
   * The record's type without null and undefined, so a sheet has to name a mode.
   */
  mode: NonNullable<QuizRecord['mode']>;
  /**
   * Passed on to the client as it stands. Two settings also act in quizzes.ts: _timeLimit, in
   * seconds, when a quiz is handed in, and _questionRandom when the order is made. The others
   * leave the marking alone.
   */
  settings: QuizSettingsRecord;
  /**
   * Compared with the share of points, not of questions, and reaching it is enough. In the harbour
   * quiz the questions bring 1, 2 and 1 points: both single-point ones right give 50 and miss the
   * mark of 60, while the double one and another give 75.
   */
  passMark: number; // percent
  form?: QuizRecord['form'];
  materials?: string;
  /**
   * The certificate goes out with a result that passes, not with any other.
   */
  hasCertificate?: boolean;
  /**
   * The id of a question is the quiz id times 100 plus its place from 1, so a sheet has room for
   * 99. Putting one in the middle moves the ids of all after it, and the order and answers kept in
   * an open attempt would then point at other questions.
   */
  questions: SheetQuestion[];
}

/**
 * Takes the name without size and ending: rope-5 becomes rope-5-900x600.jpg. The path starts at
 * the root so that quizDetails() can complete it.
 */
const picture = (name: string) =>
  `<img src="/wp-content/uploads/photo/${name}-900x600.jpg" width="900" height="600" alt="">`;

/**
 * The order matters to other sheets: slice(1, 3) takes the multiple choice and the free answer,
 * slice(0, 3) the single choice as well. Leaving out the two essays keeps seven questions worth 12
 * points of the 14. A new question belongs at the end, or those sheets change with it; an edit to
 * one shows in each sheet that uses it.
 */
const allKinds: SheetQuestion[] = [
  {
    kind: 'single',
    title: 'Which knot makes a loop that <em>doesn’t slip</em>?',
    hint: 'It holds a ship and still comes undone with two fingers.',
    category: 'Loops',
    message: 'The bowline: the rabbit comes out of the hole, round the tree and back down.',
    options: [['Clove hitch'], ['Bowline', true], ['Reef knot'], ['Slip knot']],
  },
  {
    kind: 'multiple',
    title: '<p>Which of these join <strong>two ropes</strong>?</p>',
    category: 'Bends',
    points: 2,
    message: 'A bend joins ropes; a hitch ties a rope to something.',
    options: [['Sheet bend', true], ['Cleat hitch'], ['Double fisherman’s', true], ['Anchor hitch']],
  },
  {
    kind: 'free_answer',
    title: 'What is the end called that you tie with?',
    category: 'Words',
    hint: 'The other one stands still.',
    accepts: ['working end', 'the working end', 'running end'],
  },
  {
    kind: 'cloze_answer',
    title: 'Fill in what the old skipper mumbled.',
    category: 'Words',
    points: 2,
    text: '<p>The {___} comes out of the hole, round the {___} and back down.</p>',
    gaps: [['rabbit', 'hare'], ['tree']],
  },
  {
    kind: 'sort_answer',
    title: 'Bring the steps of a cleat hitch into order.',
    category: 'Hitches',
    points: 2,
    message: 'In that order, or you will be up at three in the morning.',
    inOrder: [
      'Once round the base',
      'A figure of eight',
      'Another figure of eight',
      'The last turn under itself',
    ],
  },
  {
    kind: 'matrix_sort_answer',
    title: 'Which knot for which job?',
    category: 'Hitches',
    points: 3,
    pairs: [
      ['Tying up to a ring', 'Round turn and two half hitches'],
      ['Making a loop', 'Bowline'],
      ['Reefing a sail', 'Reef knot'],
    ],
  },
  {
    kind: 'assessment_answer',
    title: 'How sure do you feel?',
    scales: [
      { before: 'On the quay: not at all', points: ['1', '2', '3', '4', '5'], after: 'very' },
      { before: 'At sea: not at all', points: ['1', '2', '3', '4', '5'], after: 'very' },
    ],
  },
  {
    kind: 'essay',
    title: 'Tell us about a knot that let you down.',
    isUpload: false,
    hint: 'Two sentences are plenty.',
  },
  { kind: 'essay', title: 'Show us a knot you tied today.', isUpload: true },
];

/** What a quiz asks, and how; each shows another way that the site may set one up. */
const sheets: Readonly<Record<number, QuizSheet>> = {
  // Every kind of question, each judged at once.
  [quizzes.welcome]: {
    text: `<p>Nine short questions about ropes. The harbour master tells you at once what he thinks.</p>${picture('rope-5')}`,
    mode: 'Check',
    settings: { _autostart: false, _numberedAnswer: true, _showCategory: true, _showPoints: true },
    passMark: 50,
    questions: allKinds,
  },
  [quizzes.bends]: {
    text: '<p>Two ropes met. What held them together?</p>',
    mode: 'Check',
    settings: { _autostart: false },
    passMark: 50,
    questions: allKinds.slice(1, 3),
  },
  // A way back, the list of the best, the average.
  [quizzes.harbour]: {
    text: '<p>Wind from the west, a full quay and three questions.</p>',
    mode: 'Back Button',
    settings: {
      _autostart: false,
      _showAverageResult: true,
      _toplistActivated: true,
      _toplistData: { toplistDataShowLimit: 5, toplistDataShowIn: 1 },
    },
    passMark: 60,
    questions: allKinds.slice(0, 3),
  },
  // A form at the end, questions to come back to, a certificate.
  [quizzes.knots]: {
    text: '<p>The last quiz of the course. Who passes gets a certificate.</p>',
    mode: 'Normal',
    settings: {
      _autostart: false,
      _showReviewQuestion: true,
      _formActivated: true,
      _formShowPosition: 1,
      _showAverageResult: true,
    },
    passMark: 70,
    form: [
      { id: 1, type: 'text', fieldname: 'Name on the certificate', required: true, data: null },
      { id: 2, type: 'email', fieldname: 'Email', required: false, data: null },
    ],
    hasCertificate: true,
    questions: allKinds.filter(({ kind }) => kind !== 'essay'),
  },
  // A form at the end and a strip of numbers.
  [quizzes.bread]: {
    text: `<p>You can hear when a loaf is done. Can you also say why?</p>${picture('bread-2')}`,
    mode: 'Normal',
    settings: {
      _autostart: false,
      _showReviewQuestion: true,
      _formActivated: true,
      _formShowPosition: 1,
      _toplistActivated: true,
      _toplistData: { toplistDataShowLimit: 5, toplistDataShowIn: 1 },
    },
    passMark: 60,
    form: [
      { id: 1, type: 'text', fieldname: 'How shall we call you?', required: true, data: null },
      { id: 2, type: 'email', fieldname: 'Email', required: false, data: null },
      {
        id: 3,
        type: 'select',
        fieldname: 'Favourite flour',
        required: false,
        data: ['Wheat', 'Rye', 'Spelt'],
      },
      { id: 4, type: 'yesno', fieldname: 'Do you bake at home?', required: false, data: null },
      { id: 5, type: 'checkbox', fieldname: 'Tell me when the oven is lit', required: false, data: null },
    ],
    materials: '<p>The <a href="/wp-content/uploads/file/Baking Card.pdf">baking card</a> is allowed.</p>',
    questions: [
      {
        kind: 'single',
        title: 'What does a loaf sound like when it is done?',
        options: [['Dull'], ['Hollow', true], ['It hums']],
      },
      {
        kind: 'multiple',
        title: 'What goes into a plain dough?',
        options: [['Flour', true], ['Water', true], ['Salt', true], ['Sugar']],
      },
      { kind: 'free_answer', title: 'What does the dough need most?', accepts: ['time', 'patience'] },
      {
        kind: 'sort_answer',
        title: 'From bowl to table',
        inOrder: ['Mix', 'Rest', 'Shape', 'Bake', 'Cool'],
      },
    ],
  },
  // Against the clock, in an order of its own each time; what was answered is kept.
  [quizzes.firstAid]: {
    text: '<p>Five minutes, as out there. You can go on later where you stopped.</p>',
    mode: 'Normal',
    settings: {
      _autostart: false,
      _timeLimit: 300,
      _questionRandom: true,
      _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 3 },
    },
    passMark: 75,
    questions: [
      {
        kind: 'single',
        title: 'Somebody fell into cold water. What comes first?',
        options: [['Calling for help', true], ['Looking for a blanket'], ['Taking a picture']],
      },
      {
        kind: 'multiple',
        title: 'What warms somebody who is very cold?',
        options: [['Dry clothes', true], ['A warm drink', true], ['Schnapps'], ['Running']],
      },
      {
        kind: 'free_answer',
        title: 'Which number do you call in Europe?',
        accepts: ['112'],
        hint: 'Three digits.',
      },
      {
        kind: 'sort_answer',
        title: 'A cut in the hand',
        inOrder: ['Press on it', 'Hold it up', 'Bandage it'],
      },
    ],
  },
  // Forced to answer; nothing of the answers is shown.
  [quizzes.weather]: {
    text: '<p>Look up, then answer.</p>',
    mode: 'Check',
    settings: {
      _autostart: false,
      _forcingQuestionSolve: true,
      _hideAnswerMessageBox: true,
      _disabledAnswerMark: true,
      _hideResultPoints: true,
    },
    passMark: 50,
    questions: [
      {
        kind: 'single',
        title: 'High, thin and white as feathers. Rain tomorrow?',
        options: [['Likely', true], ['Never']],
      },
      { kind: 'single', title: 'And today?', options: [['No', true], ['Yes']] },
    ],
  },
};

/**
 * Stands in for any quiz without a sheet of its own. Both questions bring one point, so a single
 * right answer gives 50 and just passes.
 */
const plain: QuizSheet = {
  text: '<p>Two questions for the road.</p>',
  mode: 'Normal',
  settings: { _autostart: false },
  passMark: 50,
  questions: [
    {
      kind: 'single',
      title: 'What stands at the end of Quay Street?',
      options: [['The lighthouse'], ['The bakery', true], ['A palm tree']],
    },
    {
      kind: 'free_answer',
      title: 'What do you say to people you meet there?',
      accepts: ['hello', 'moin', 'hi'],
    },
  ],
};

/**
 * An unknown id is no error here, so whether the quiz exists has to be settled by looking up its
 * row. Callers get the shared object itself and must not change it.
 */
export const sheetOf = (quiz: number): QuizSheet => sheets[quiz] ?? plain;
