/*
 * Checks the rules for quizzes and assignments as plain functions, without drawing a screen. Small
 * builders fill in the fields that a record must have, and the question fixtures at the top are
 * shared by several tests, so a change to one of them moves the expected results of others. The
 * tables put the name of a case first and the expected result last, except the one for the
 * assignment bar, which ends in two results.
 */
import type { MpQuestionRecord, MpQuizRecord } from '@/records/memberpress';

import { assignmentBar, charactersLeft, scoreText } from './assignment/assignmentBar';
import { isAccepted } from './assignment/pickWork';
import {
  answersLeft,
  attemptForm,
  hasIntroduction,
  isBelowMark,
  outcomeOf,
  retakesOf,
  shuffled,
  storedAnswers,
} from './quiz/attempt';
import {
  type AnswerValue,
  blankAnswers,
  blankLines,
  correction,
  objectionTo,
  putAt,
  verdictOn,
} from './quiz/questions';

/**
 * The id is 7 unless fields brings another, which is why results that are kept by question are
 * read at [7] further down.
 */
const ask = (type: MpQuestionRecord['type'], fields: Partial<MpQuestionRecord> = {}): MpQuestionRecord => ({
  id: 7,
  type,
  text: 'Why?',
  ...fields,
});
const required = true;
const blanks = ask('fill-blank', { required, answer: ['A [red] sky []', 'at [night]'] });
/**
 * The answers repeat "2" on purpose: two prompts may share a match, and the choices offered must
 * still name it once.
 */
const matches = ask('match-matrix', { required, options: ['a', 'b', 'c'], answer: ['1', '2', '2'] });
const sorting = ask('sort-values', { required, options: ['one', 'two', 'three'] });
/**
 * Answers are positions in options, so '0' and '2' stand for "a" and "c".
 */
const several = ask('multiple-answer', { options: ['a', 'b', 'c'], answer: ['0', '2'] });
const single = ask('multiple-choice', { options: ['a', 'b', 'c'], answer: '2' });
const essay = ask('essay', { required, settings: { min: 10, max: 12 } });

// An essay that was emptied again passes because only undefined counts as untouched, and the
// length limits skip an empty text. "short" has 5 characters where 10 are the least. For matches
// and blanks the filled entries are counted: ['1', '', '2'] has 2 of 3. A blank that wants nothing
// still has to hold something, as "x" does here.
test.each<[string, MpQuestionRecord, AnswerValue | undefined, string | undefined]>([
  ['an untouched essay', essay, undefined, 'forceQuestionAnswerMessage'],
  ['one that was emptied again', essay, '', undefined],
  ['too short', essay, 'short', 'essayErrorMessageMin'],
  ['too long', essay, 'much longer than that', 'essayErrorMessageMax'],
  ['no limits', ask('essay', { settings: [] }), 'x', undefined],
  ['an empty line, though nobody asked for it', ask('short-answer'), undefined, 'forceQuestionAnswerMessage'],
  ['two of three matches', matches, ['1', '', '2'], 'forceQuestionAnswerMessage'],
  ['all matches', matches, ['1', '2', '2'], undefined],
  ['a blank left open', blanks, ['red', '', 'night'], 'forceQuestionAnswerMessage'],
  ['all blanks', blanks, ['red', 'x', 'night'], undefined],
  ['rows nobody moved', sorting, undefined, 'forceQuestionAnswerMessage'],
  ['a choice nobody has to make', single, undefined, undefined],
])('may a member go on? %s', (_, question, value, key) =>
  expect(objectionTo(question, value)?.[0]).toBe(key && `quiz:${key}`),
);

test('blanks are counted over all lines, and one may want nothing', () => {
  expect(blankLines(blanks)).toEqual([
    ['A ', { number: 0, answer: 'red' }, ' sky ', { number: 1, answer: '' }],
    ['at ', { number: 2, answer: 'night' }],
  ]);
  expect(blankAnswers(blanks)).toEqual(['red', '', 'night']);
  // Brackets make a blank only within one line. The break splits "[a" from "blank]", and both
  // halves stay text.
  expect(blankLines(ask('fill-blank', { answer: 'Not [a\nblank]' }))).toEqual([['Not [a'], ['blank]']]);
});

// Blanks are listed even when they were right, with numbers from 1, and the gap from 1 to 3 is the
// blank that wants nothing. Several choices are compared after sorting, so their order doesn't
// matter, but one too few brings up the whole right answer. For matches only the prompts that
// differ are named.
test.each<[string, MpQuestionRecord, AnswerValue | undefined, readonly string[]]>([
  ['blanks, always, but none that wants nothing', blanks, ['red', '', 'night'], ['1. red', '3. night']],
  ['only the wrong matches', matches, ['1', '1', '2'], ['b - 2']],
  ['right in another order', several, ['c', 'a'], []],
  ['one too few', several, ['a'], ['a', 'c']],
  ['rows out of place', sorting, ['two', 'one', 'three'], ['one', 'two', 'three']],
  ['no answer is "False"', ask('true-false', { answer: '0' }), undefined, []],
  ['a wrong "False"', ask('true-false', { answer: '1' }), 'False', ['True']],
  ['a wrong choice', single, 'a', ['c']],
  ['nothing to judge', ask('likert-scale', { options: ['a'] }), 'a', []],
])('what a member is told: %s', (_, question, given, lines) =>
  expect(correction(question, given)).toEqual(lines),
);

test('the right choice shows only where answers may be seen', () => {
  const look = (showAnswers: boolean) =>
    single.options?.map(option => verdictOn(single, option, 'a', showAnswers));
  // The right choice is "c" and the member took "a". Without showAnswers "c" stays unmarked, so
  // that the review doesn't give it away.
  expect(look(false)).toEqual(['wrong', undefined, undefined]);
  expect(look(true)).toEqual(['wrong', undefined, 'right']);
  // With several answers showAnswers changes nothing: "a" would have been right, but only what the
  // member chose gets a verdict.
  expect(several.options?.map(option => verdictOn(several, option, ['b', 'c'], true))).toEqual([
    undefined,
    'wrong',
    'right',
  ]);
});

test('the form keeps the order of questions and answers, and the place of blanks', () => {
  const questions = [
    { ...sorting, id: 1 },
    { ...blanks, id: 2 },
    { ...essay, id: 3 },
    { ...several, id: 4 },
  ];
  // Questions 1 and 3 are left unanswered. The untouched rows of 1 send no field at all, while the
  // essay sends an empty one. putAt fills the places before "night" with empty texts, and these
  // must be sent, or "night" would arrive as the first blank.
  const quizData = { 2: putAt([], 2, 'night'), 4: ['c', 'a'] };
  const { form } = attemptForm({ userId: 3, courseId: 9, attemptId: 5, questions, quizData });
  expect(form.map(field => ('value' in field ? [field.name, field.value] : field))).toEqual([
    ['user_id', '3'],
    ['course_id', '9'],
    ['attempt_id', '5'],
    ['mpcs_quiz_question_2[]', ''],
    ['mpcs_quiz_question_2[]', ''],
    ['mpcs_quiz_question_2[]', 'night'],
    ['mpcs_quiz_question_3', ''],
    ['mpcs_quiz_question_4[]', 'c'],
    ['mpcs_quiz_question_4[]', 'a'],
  ]);
});

test('answers come back from the site as they were given', () => {
  // One serialized list with an empty place, one plain text that merely resembles a serialized
  // value, and one empty answer, which is dropped.
  const answers = [
    { question_id: 1, answer: 'a:2:{i:0;s:1:"c";i:1;s:0:"";}' },
    { question_id: 2, answer: 'use a:{color:red}' },
    { question_id: 3, answer: '' },
  ];
  expect(storedAnswers(answers)).toEqual({ 1: ['c', ''], 2: 'use a:{color:red}' });
  // Sorted first, because the order is random; what counts is that "2" comes up once.
  expect([...(shuffled([matches])[7] ?? [])].sort()).toEqual(['1', '2']);
  const rows: typeof matches = { ...matches, type: 'sort-values', options: ['a', 'b'] };
  // With two rows the only order that isn't right is the reverse. It is drawn repeatedly because a
  // single shuffle could hit it by chance.
  for (let time = 0; time < 20; time++) expect(shuffled([rows])[7]).toEqual(['b', 'a']); // there is work to do
});

test('answers that were left unsent come back until another device has handed the quiz in', () => {
  const left = { 1: 'a', tries: '1' };
  expect([answersLeft(left, '1'), answersLeft(left, '2')]).toEqual([{ 1: 'a' }, undefined]);
  // Without tries there is nothing to compare, so the answers are kept whatever the count is now.
  expect(answersLeft({ 1: 'kept by an earlier version' }, '2')).toEqual({ 1: 'kept by an earlier version' });
});

// Only a record with a truthy show_results means closed. The text "Down" matters because the "in"
// operator throws on a string, so the type has to be checked first.
test.each([
  ['no attempts left', { show_results: true }, 'closed'],
  ['a gateway’s page', undefined, 'refused'],
  ['a text', 'Down', 'refused'],
  ['faults', [{ id: 1, message: 'No' }], 'refused'],
  ['an empty list', [], 'refused'],
  ['an empty record', {}, 'refused'],
])('an attempt that comes back with %s', (_, errors, outcome) =>
  expect(outcomeOf({ state: 'refused', errors })).toBe(outcome),
);

const quiz = (fields: Partial<MpQuizRecord>): MpQuizRecord => ({
  id: 1,
  title: '',
  questions: [],
  ...fields,
});
const percent = { passing_score: '60', passing_score_unit: 'percent' };
/**
 * The score has to be there although points decide: without one isBelowMark returns false before
 * it looks at them.
 */
const points = { passing_score: 5, passing_score_unit: 'points', score: '10%' };
const attempt = (awarded: number, attempts = 1) => ({
  id: 1,
  status: 'complete',
  points_awarded: awarded,
  attempts,
});

test.each([
  ['below the mark', { ...percent, score: '59.5%' }, true],
  ['at the mark', { ...percent, score: '60%' }, false],
  ['without a score', percent, false],
  ['points below', { ...points, attempt: attempt(4) }, true],
  ['points enough', { ...points, attempt: attempt(5) }, false],
])('a quiz %s', (_, fields, isBelow) => expect(isBelowMark(quiz(fields))).toBe(isBelow));

// The first attempt is no retake: 2 attempts make 1 taken of 2, and 3 use up the limit. With 0
// attempts taken would be -1, hence the separate check.
test.each([
  ['one left', '1' as const, 2, { taken: 1, limit: 2 }],
  ['none left', '1' as const, 3, undefined],
  ['not allowed', '0' as const, 2, undefined],
  ['never taken', '1' as const, 0, undefined],
])('retakes: %s', (_, allowed, attempts, left) =>
  expect(retakesOf(quiz({ allow_retakes: allowed, retake_limit: 2, attempt: attempt(0, attempts) }))).toEqual(
    left,
  ),
);

// The film has no text left once its tags are stripped, so it is found by its tag instead.
test.each([
  ['nothing but markup', { content: '<p> &nbsp;</p>\n' }, false],
  ['a film', { content: '<iframe src="x"></iframe>' }, true],
  ['a picture', { thumbnail_url: 'x.jpg' }, true],
])('an introduction of %s', (_, fields, isOne) => expect(hasIntroduction(quiz(fields))).toBe(isOne));

// Among these rows "overview" comes up only where the work is completed and nothing follows: as
// the way back if it may be handed in again, otherwise as the way onward.
test.each([
  // instructions, completed, again, next: back, onward
  [true, false, false, true, 'previous', 'start'],
  [true, true, false, true, 'previous', 'completed'], // never to be taken back
  [true, true, true, true, 'previous', 'start'],
  [true, true, true, false, 'overview', 'start'],
  [false, false, true, false, 'previous', 'complete'],
  [false, true, true, true, 'previous', 'resubmit'],
  [false, true, true, false, 'overview', 'resubmit'],
  [false, true, false, true, 'previous', 'completed'],
  [false, true, false, false, 'previous', 'overview'],
])('below an assignment: %s %s %s %s', (isReading, isCompleted, mayResubmit, hasNext, back, onward) =>
  expect(assignmentBar({ isReading, isCompleted, mayResubmit, hasNext })).toEqual({ back, onward }),
);

test('work: its length, its score, its kind', () => {
  // Markup isn't counted: "Ahoy" takes 4 of 10. Past the limit the result stops at 0, and an empty
  // limit gives undefined.
  expect(charactersLeft('<p>Ahoy</p>', '10')).toBe(6);
  expect(charactersLeft('<b>Ahoy</b>', 3)).toBe(0);
  expect(charactersLeft('Ahoy', '')).toBeUndefined();
  const submission = { points_awarded: '7', bonus_points: 1, points_possible: 10 };
  expect(scoreText({ score: '80%', score_summary: '8/10', submission })).toBe('8/10 (80%)');
  expect(scoreText({ score: '0%', score_summary: 'Pending', submission })).toBeUndefined();
  // The ending is matched whatever its case, and a name without one is refused.
  expect(['a.JPG', 'a.pdf', 'a'].map(name => isAccepted(name, ['images']))).toEqual([true, false, false]);
});
