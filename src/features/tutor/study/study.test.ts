/*
 * Table-driven tests of the pure functions behind quizzes and assignments: the form an attempt is
 * sent in, time left, marks, verdicts and deadlines. Small builders make records that are complete
 * apart from what a row changes, so each row shows just the values that decide its result. Hooks
 * and screens aren't run here. Tests that depend on a language need the texts loaded beforehand,
 * and the one that switches language goes back to English for those after it.
 */
import type { Translate } from '@/common/text';
import { changeLanguage, initI18n } from '@/config/languages/i18n';
import type { TutorAttemptRecord, TutorQuizQuestion } from '@/records/tutor';

import { type Assignment, formatDeadline, nextStep, verdictOf } from './assignment/assignmentFacts';
import { durationText } from './durationText';
import { type AnswerValue, attemptForm, getBlanks, questionHasAnswer } from './quiz/answers';
import {
  attemptsText,
  earnedShare,
  exactMarks,
  getStatus,
  hasExplanation,
  mayRetake,
  mayStart,
  passingMarks,
  type Quiz,
} from './quiz/marks';
import { begunElsewhere, timeText, timeToSeconds } from './quiz/time';

/**
 * The question id is fixed at 7, which is why the answers are stored under 7 and the field names
 * expected below contain it. Answer ids count from 1, so with two titles the ids are 1 and 2.
 */
const question = (type: string, titles: readonly string[] = []): TutorQuizQuestion => ({
  question: { question_id: 7, question_type: type, question_title: 'Sails' },
  answers: titles.map((answer_title, at) => ({ answer_id: at + 1, answer_title })),
});

/**
 * Two blanks, so two places have to be filled. An emptied text still is an entry: [undefined, '']
 * fills one place and isn't enough, while [undefined, '', undefined, 'rope'] fills two, though
 * only 'rope' is sent.
 */
const sentence = 'A {dash} holds a {dash}.';
const two = ['one', 'two'];
const picture = (id: number, value: string) => ({ id, value });

// What stands behind the question's own name in the form, and the value.
test.each<[string, readonly string[], AnswerValue | undefined, boolean, string[]]>([
  ['true_false', two, undefined, false, ['=']],
  ['single_choice', two, 2, true, ['=2']],
  ['short_answer', [], '', false, ['=']],
  ['open_ended', [], 'a = b', true, ['=a = b']],
  ['a new kind', [], undefined, false, ['=']],
  ['multiple_choice', two, [], false, []],
  ['multiple_choice', two, [2, 1], true, ['[]=2', '[]=1']],
  ['fill_in_the_blank', [], undefined, true, []],
  ['fill_in_the_blank', [sentence], [undefined, ''], false, []],
  ['fill_in_the_blank', [sentence], [undefined, '', undefined, 'rope'], true, ['[]=rope']],
  ['matching', two, [undefined, 1], false, ['[answers][]=1']],
  ['image_matching', two, [1, 1], true, ['[answers][]=1', '[answers][]=1']],
  ['ordering', two, [2, 1], true, ['[answers][]=2', '[answers][]=1']],
  ['image_answering', two, undefined, false, ['[answer_id][1]=', '[answer_id][2]=']],
  [
    'image_answering',
    two,
    [undefined, picture(2, 'ferry')],
    false,
    ['[answer_id][1]=', '[answer_id][2]=ferry'],
  ],
])('%s of %j answered with %j', (type, titles, value, hasAnswer, fields) => {
  const asked = question(type, titles);
  const quizData = { 7: value };
  expect(questionHasAnswer(asked, quizData)).toBe(hasAnswer);
  // Given up on purpose, so that the action field is expected in every row, between the attempt's
  // id and the question's fields.
  const { form } = attemptForm(5, [asked], quizData, true);
  expect(form.map(field => `${field.name}=${'value' in field ? field.value : ''}`)).toEqual([
    'attempt_id=5',
    'action=tutor_quiz_abandon',
    'attempt[5][quiz_question_ids][]=7',
    ...fields.map(field => `attempt[5][quiz_question][7]${field}`),
  ]);
});

test('a sentence falls into words and blanks', () => {
  expect(getBlanks(sentence)).toEqual(['A ', '{dash}', ' holds a ', '{dash}', '.']);
  expect(getBlanks(sentence, true)).toHaveLength(2);
  expect(getBlanks(undefined)).toEqual([]);
});

// One day less 3661 seconds leaves 82739, which is 22 hours, 58 minutes and 59 seconds. An unknown
// unit counts as seconds but is written in the form for minutes, and a fraction loses its decimals
// before it is multiplied: 0.5 minutes become 0.
test.each([
  [90, 'minutes', 0, '90m 00 s'],
  ['36', 'hours', 0, '36h 00m 00 s'],
  [2, 'weeks', 0, '14d 00h 00m 00 s'],
  [1, 'days', 3661, '00d 22h 58m 59 s'],
  [45, 'seconds', 0, '45s'],
  [30, 'moons', 0, '00m 30 s'],
  [0.5, 'minutes', 0, '00m 00 s'],
])('of %s %s, %d seconds later, %s are left', (time, type, passed, text) => {
  expect(timeText(timeToSeconds(time, type) - passed, type)).toBe(text);
});

const attempt = (change: Partial<TutorAttemptRecord> = {}): TutorAttemptRecord => ({
  attempt_id: 1,
  quiz_id: 2,
  attempt_status: 'attempt_ended',
  attempt_started_at: '2026-12-01 10:00:00',
  attempt_ended_at: '2026-12-01 10:10:00',
  total_questions: 4,
  total_marks: '10.00',
  earned_marks: '7.50',
  ...change,
});

// The first row has a site two hours ahead of UTC: a start at 12:00 there is 10:00 UTC, five
// minutes before now. In the second the enrolment says three hours, so 65 minutes seem to have
// passed, and dropping the whole hour leaves 5. A start 30 seconds in the future wraps round to
// 59.5 minutes, beyond the limit, and so counts as now.
test.each([
  ['in the zone of the enrolment', 20, '12:00:00', '10:05:00', 5],
  ['when summer time has changed since', 20, '13:00:00', '10:05:00', 5],
  ['by a clock that is a little ahead of the phone’s', 20, '12:00:00', '09:59:30', 0],
  ['when its time seems to be over', 4, '12:00:00', '10:05:00', 0],
  ['on a site that tells no zone', 20, undefined, '10:05:00', 0],
])('an attempt begun on another phone, %s', (_what, limit, joined, time, minutes) => {
  const quiz: Quiz = {
    settings: { time_limit: { time_value: limit, time_type: 'minutes' } },
    activity: { quiz_attempts: [attempt({ attempt_started_at: '2026-12-01 12:00:00' })] },
  };
  const now = Date.parse(`2026-12-01T${time}Z`);
  // A missing time has to leave the whole field undefined, not a text with "undefined" in it.
  const enrolment = { post_date: joined && `2026-06-01 ${joined}`, post_date_gmt: '2026-06-01 10:00:00' };
  expect((now - begunElsewhere(quiz, enrolment, now)) / 60_000).toBe(minutes);
});

// The share has to reach the grade, so 8 of 10 passes at 80 and 7.9 doesn't. 57 of 100 against 57
// holds only because the share is rounded to 12 digits first. Nothing of nothing is NaN, which
// reaches no grade. Waiting for a review comes before the marks, even full ones.
test.each([
  [{ earned_marks: 8 }, 'quiz:pass'],
  [{ earned_marks: 7.9 }, 'quiz:fail'],
  [{ earned_marks: 57, total_marks: 100 }, 'quiz:pass', '57'],
  [{ earned_marks: 0, total_marks: 0 }, 'quiz:fail'],
  [{ attempt_status: 'review_required' as const, earned_marks: 10 }, 'quiz:pending'],
  [{ attempt_ended_at: null }, undefined],
])('an attempt with %j: %s', (change, status, grade = '80') => {
  expect(getStatus(attempt(change), { settings: { passing_grade: grade } })?.status).toBe(status);
});

// Runs before the first test of the file, also before those that stand above it.
beforeAll(() => initI18n('en'));

test.each([
  ['en', ['20 minutes', '1 day', '3 moons']],
  ['de', ['20 Minuten', '1 Tag', '3 moons']],
  ['ar', ['20 دقيقة', 'يوم واحد', '3 moons']],
])('times in %s', async (language, texts) => {
  await changeLanguage(language);
  const times = [durationText(20, 'Minutes'), durationText('1', 'days'), durationText(3, 'moons')];
  // Back to English before the comparison, so that a failing row doesn't leave its language to the
  // tests that follow.
  await changeLanguage('en');
  expect(times).toEqual(texts);
});

// Whole marks are cut, not rounded: 7.50 becomes 7. A passing mark of 75% of 15 is 11.25 with two
// decimals and 11.3 to three figures.
test('marks are written whole, with decimals or to three figures', () => {
  const quiz: Quiz = { settings: { passing_grade: 75 }, info: { passing_grade: 75 } };
  expect(earnedShare(attempt())).toBe('7 (75%)');
  expect(earnedShare(attempt({ earned_marks: 0, total_marks: 0 }))).toBe('0 (0%)');
  expect(passingMarks(attempt({ total_marks: 15 }), quiz)).toBe('11.25');
  expect(exactMarks(attempt({ total_marks: 15 }), quiz)).toEqual({
    passing: '11.3 (75%)',
    earned: '7.50 (50%)',
  });
  expect(exactMarks(attempt({ total_marks: 0 }), {})).toEqual({ passing: '-', earned: '-' });
});

test.each([
  ['0', 9, 'attempt_ended', true, true],
  ['2', 2, 'attempt_ended', false, false],
  ['2', 2, 'attempt_started', true, false],
  [3, 2, 'attempt_ended', true, true],
] as const)(
  'of %s attempts %d used, the latest %s: start %s, again %s',
  (allowed, used, status, start, again) => {
    // The limit is given twice because it is read in two places: the activity's decides whether
    // another attempt may begin, the settings' is the one written out. '0' means no limit.
    const quiz: Quiz = {
      settings: { feedback_mode: 'retry', attempts_allowed: allowed },
      activity: {
        attempts_allowed: allowed,
        attempted_count: used,
        quiz_attempts: [attempt({ attempt_status: status })],
      },
    };
    expect([mayStart(quiz), mayRetake(quiz)]).toEqual([start, again]);
    expect(attemptsText(quiz)).toBe(`${used}/${allowed === '0' ? '∞' : allowed}`);
  },
);

// Only the first bare p or span with a closing tag is looked into. A p with attributes is passed
// over, so the span behind it counts, and a single space is already content.
test.each([
  ['<p></p>', false],
  ['<p> </p>', true],
  ['only words', false],
  ['<p class="a"></p><span>Words</span>', true],
])('an explanation of %s: %s', (html, isOne) => {
  expect(hasExplanation(html)).toBe(isOne);
});

const task = (deadline: number | 'expired', value = 3): Assignment => ({
  settings: { time_duration: { value, time: 'days', deadline } },
});
/**
 * Gives back the key with its values behind it, so the deadlines can be checked without any
 * language.
 */
const t = ((key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ')) as Translate;

// 90,001 seconds are one day, one hour and one second, hence "1 1".
test.each([
  [task(90_001), 'assignment:timeLeft 1 1'],
  [task(-90_001), 'assignment:timeLeft 1 1'],
  [task('expired'), 'common:expired'],
  [task('expired', 0), 'assignment:noDeadline'],
])('the deadline of %j: %s', (assignment, text) => {
  expect(formatDeadline(assignment, t)).toBe(text);
});

// The number 0 still waits for a mark, the text '0' is a mark. '9' against '10' shows that they
// are compared as numbers: as texts, '9' would come after '10'.
test.each([
  [undefined, 'quiz:pending'],
  [0, 'quiz:pending'],
  ['0', 'quiz:fail'],
  ['9', 'quiz:fail'],
  ['10', 'quiz:pass'],
])('a mark of %j against 10: %s', (givenMark, status) => {
  const result = { givenMark } as Assignment['result'];
  expect(verdictOf({ result }, '10').status).toBe(status);
});

test.each([
  [false, undefined, false, 'start'],
  [true, undefined, false, 'continue'],
  [true, undefined, true, 'submit'],
  [true, '8', false, 'continue'],
  [false, '8', false, 'start'],
] as const)('begun %s, mark %j, editing %s: %s', (startedSubmitting, givenMark, isEditing, step) => {
  const result = { givenMark } as Assignment['result'];
  expect(nextStep({ startedSubmitting, result }, isEditing)).toBe(step);
});
