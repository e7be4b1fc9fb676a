/*
 * Checks the feature's rules as plain functions, without a site or a store: reading PHP lists,
 * moving through the curriculum, choosing the course's main action, and wording grades and files.
 * Most cases are tables of input and expected result. The small curriculum defined midway is
 * shared by several tests, so changing it shifts the expected neighbours and counts.
 */
import { randomize } from '@/common/randomize';
import { initI18n } from '@/config/languages/i18n';
import { device } from '@/platform/device';
import type { MpCurriculumItem } from '@/records/memberpress';
import { noNavigation } from '@/testing/navigation';

import { courseAction } from './course/courseAction';
import { tabKeys } from './course/courseTabKeys';
import { isAccessible, pressOn } from './course/curriculumRules';
import { gradeText, readGrade } from './course/grades';
import { resourceLists, sizeText } from './course/resourceLists';
import {
  getCurriculumPrevNextObject,
  getSectionsPregress,
  handleCurriculumItemClick,
} from './data/curriculum';
import { apiTypeToMimeType, convertBytesToMB } from './data/fileTypes';
import { readAnswer, unserializePhp } from './data/unserializePhp';
import { mpAssignmentVM, mpCourseToWidgetItemVM } from './data/viewModels';

/**
 * Deep enough that a parser calling itself for each level would risk running out of stack.
 */
const deep = 20_000;

beforeAll(() => initI18n('en'));

// PHP counts string lengths in UTF-8 bytes: é takes 2, the anchor 3, the sunflower 4, so counting
// characters would lose the place. Entries keep the order in which they were written, whatever
// their keys. Broken input yields what could be read instead of throwing, and a claimed count of a
// billion must not be believed.
test.each([
  ['a list', 'a:2:{i:0;s:5:"north";i:1;s:4:"west";}', ['north', 'west']],
  ['keys don’t sort', 'a:2:{i:3;s:1:"b";i:1;s:1:"a";}', ['b', 'a']],
  ['numbers and lists in lists', 'a:2:{i:0;i:-7;s:1:"k";a:1:{i:0;s:1:"x";}}', [-7, ['x']]],
  ['lengths in bytes', 'a:2:{i:0;s:2:"é";i:1;s:3:"⚓";}', ['é', '⚓']],
  ['four bytes', 'a:2:{i:0;s:4:"🌻";i:1;s:1:"a";}', ['🌻', 'a']],
  ['an empty list', 'a:0:{}', []],
  ['an unknown kind', 'a:1:{i:0;b:1;}', [undefined]],
  ['nothing', '', undefined],
  ['a count of a billion', 'a:1000000000:{i:0;s:1:"a";', ['a']],
  ['a length below nothing', 's:-5:"abc";', ''],
  ['a body that ends early', 's:90:"abc', 'abc'],
])('PHP’s lists: %s', (_, text, value) => expect(unserializePhp(text)).toEqual(value));

// The text opens 20,000 lists and closes none. The loop steps into the first entry until it meets
// something that is no list, which counts the levels without recursion.
test('lists in lists may lie as deep as they like', () => {
  let value = unserializePhp('a:1:{i:0;'.repeat(deep));
  let depth = 0;
  for (; Array.isArray(value); value = value[0]) depth++;
  expect(depth).toBe(deep);
});

// Members may type text that begins like a serialized list. Only a real list is unpacked; other
// text comes back unchanged, and a missing answer stays undefined.
test('an answer that only looks like a list stays as it was written', () => {
  expect(readAnswer('use a:{color:red}')).toBe('use a:{color:red}');
  expect(readAnswer('a:1:{i:0;s:3:"tea";}')).toEqual(['tea']);
  expect(readAnswer(undefined)).toBeUndefined();
});

/**
 * By default an unfinished lesson. The cast lets a test pass a type that the app doesn't know.
 */
const item = (id: number, completed = false, type = 'lesson') => ({
  id,
  title: `Item ${id}`,
  type: type as MpCurriculumItem['type'],
  completed,
});
/**
 * Item 1 is done, 2 and 3 are open. The middle section has no lessons at all, so stepping from 2
 * to 3 has to pass over it.
 */
const sections = [
  { id: 1, title: 'A', lessons: [item(1, true), item(2)] },
  { id: 2, title: 'B' },
  { id: 3, title: 'C', lessons: [item(3)] },
];

// The index counts through all sections: items 1, 2 and 3 are at 0, 1 and 2. An id may come as a
// string. An unknown one gives -1, and its next item is then the one at index 0.
test.each([
  { current: '2', prev: 1, next: 3, index: 1 },
  { current: 3, prev: 2, next: undefined, index: 2 },
  { current: 99, prev: undefined, next: 1, index: -1 },
])('neighbours of $current in the curriculum', ({ current, prev, next, index }) => {
  const found = getCurriculumPrevNextObject(sections, current);
  expect([found.prev?.id, found.next?.id, found.currentItemIndex]).toEqual([prev, next, index]);
  expect(found.nextAvailable).toBe(next !== undefined);
  // The same in all three cases: the first unfinished item, wherever the member is now.
  expect(found.linearCompleteItem?.id).toBe(2);
});

// Being done changes the screen for a quiz but not for an assignment. An unknown type leads
// nowhere.
test.each([
  ['lesson', false, 'LessonSingleScreen', 'lessonId'],
  ['quiz', false, 'QuizSingleScreen', 'quizId'],
  ['quiz', true, 'QuizResults', 'quizId'],
  ['assignment', true, 'AssignmentSingleScreen', 'assignmentId'],
  ['webinar', false, undefined, ''],
] as const)('a %s, done: %s, opens %s', (type, completed, name, field) => {
  const dispatch = jest.fn<void, [{ payload?: object }]>();
  // 8 is the course and 5 the item, which also serves, as a string, as the key of the route. For
  // the unknown type the list of dispatched actions has to be empty.
  handleCurriculumItemClick({ ...noNavigation, dispatch }, 8)(item(5, completed, type));
  const params = { courseId: 8, [field]: 5, screenTitle: 'Item 5' };
  expect(dispatch.mock.calls.map(([action]) => action.payload)).toEqual(
    name ? [{ name, params, key: '5' }] : [],
  );
});

/**
 * A member with access to a course taken in order, whose next item is 2; the rows below change one
 * condition at a time.
 */
const standing = { hasAccess: true, isOrdered: true, isAdmin: false, nextId: 2 };
// The two functions differ for administrators: a later item counts as not accessible, yet a press
// opens it. Lack of access outweighs the order, so even the next item is refused.
test.each([
  ['the next item', item(2), {}, true, 'open'],
  ['a finished one', item(1, true), {}, true, 'open'],
  ['a later one', item(3), {}, false, 'locked'],
  ['a later one, in any order', item(3), { isOrdered: false }, true, 'open'],
  ['a later one, for administrators', item(3), { isAdmin: true }, false, 'open'],
  ['any, without access', item(2), { hasAccess: false }, false, 'noAccess'],
] as const)('%s of the curriculum', (_, which, more, accessible, outcome) => {
  expect(isAccessible(which, { ...standing, ...more })).toBe(accessible);
  expect(pressOn(which, { ...standing, ...more })).toBe(outcome);
});

// The choice rests on the rounded percentage: 1 of 300 is 0.33 and counts as 0, while 199 of 200
// is 99.5 and counts as 100. A started course says continue even at 0, and without access the
// offer to buy comes first, even with everything done.
test.each([
  [{ hasAccess: false }, 5, 5, 'buy'],
  [{}, 0, 0, 'start'],
  [{}, 1, 300, 'start'], // rounds to nothing
  [{ isCourseStarted: true }, 0, 4, 'continue'],
  [{}, 199, 200, 'certificate'], // rounds to all
  [{ certificateUrl: '' }, 4, 4, 'completed'],
  [{ hasCertificate: false }, 4, 4, 'completed'],
])('course %j with %i of %i items done: %s', (more, completed, total, action) => {
  const course = { hasAccess: true, isCourseStarted: false, certificateUrl: 'c', hasCertificate: true };
  expect(courseAction({ ...course, ...more }, { completed, total })).toBe(action);
});

// With both flags on the curriculum leads and grades are included; with both off the info leads
// and grades are missing.
test('tabs: first what there is to do, or what it is about', () => {
  expect(tabKeys(true, true)).toEqual(['curriculum', 'resources', 'grades', 'info']);
  expect(tabKeys(false, false)).toEqual(['info', 'curriculum', 'resources']);
});

/**
 * The bonus is a string, so it has to be turned into a number: 8 + 2 gives 10, whereas joining
 * them would give 82.
 */
const work = { points_awarded: 8, bonus_points: '2', points_possible: 10, feedback: '<p>Good</p>' };
const submitted = { ...work, submission_date: '2026-12-01T10:00:00' };
// Permission comes as '1', '0' or a boolean, and '0' is truthy in JavaScript, so a bare truth test
// would allow a retake. Without an attempt there is nothing to retry, even where retakes are
// allowed. The space at the end of '10/10 ' belongs to the expected text.
test.each([
  [
    'a quiz',
    'quiz',
    { attempt: { ...work, finished_at: 'x', score: 80 }, allow_retakes: '1' },
    '10/10  (80)%',
    true,
  ],
  [
    'no retakes left',
    'quiz',
    { attempt: { ...work, finished_at: 'x' }, allow_retakes: '0' },
    '10/10 ',
    false,
  ],
  ['an assignment', 'assignment', { submission: submitted, allow_resubmission: '1' }, '10/10 ', true],
  ['nobody has looked', 'assignment', { submission: { submission_date: 'x' } }, '-', false],
  ['nothing handed in', 'quiz', { allow_retakes: true }, '-', false],
] as const)('grade of %s', (_, kind, record, text, mayRetry) => {
  const grade = readGrade({ id: 1, title: 'A', ...record });
  expect([gradeText(kind, grade), grade.mayRetry]).toEqual([text, mayRetry]);
  // Ungraded means handed in but without points; a quiz that was not taken doesn't count as such.
  expect(grade.isUngraded).toBe('submission' in record && !('points_awarded' in record.submission));
});

// 'gone' has no record and is dropped, a section that is absent gives an empty list, and the line
// break within the note is removed.
test('resources: known items in their order, the first text in one line', () => {
  const lists = resourceLists({
    sections: {
      downloads: { id: 'd', label: 'Files', items: ['gone', 'b', 'a'] },
      custom: { id: 'c', label: 'Notes', items: ['t', 'a'] },
    },
    items: { a: { label: 'A' }, b: { label: 'B' }, t: { content: '<p>\r\nHi</p>' } },
  });
  expect(lists.downloads.items.map(({ label }) => label)).toEqual(['B', 'A']);
  expect(lists.links.items).toEqual([]);
  expect(lists.customText).toBe('<p>Hi</p>');
  expect(resourceLists(undefined).customText).toBe('');
  // 2048 bytes are 2 × 1024. The kind is the part after the slash, in capitals.
  expect(sizeText({ filesize: 2048, filetype: 'application/pdf' })).toBe('2 KB PDF');
  expect(sizeText({ filesize: 2048, filetype: 'application/x-knots' })).toBe('2 KB X-KNOTS');
});

test('a course as screens read it', () => {
  // Rows call this before they know whether their record exists, so undefined has to yield usable
  // defaults.
  expect(mpCourseToWidgetItemVM(undefined)).toMatchObject({
    id: '',
    hasAccess: false,
    canEnroll: true,
    progression: 0,
  });
  // Products are kept by platform, so the key has to be that of the device under test.
  const sold = {
    id: 1,
    title: 'Sails',
    locked: true,
    score: '45%',
    fxapp_products: { [device.os]: { status: true } },
  };
  expect(mpCourseToWidgetItemVM(sold)).toMatchObject({
    hasAccess: false,
    canEnroll: true,
    purchasable: true,
    progression: 45,
  });
  // A locked course without a product can't be joined, and neither can one that is already open.
  expect(mpCourseToWidgetItemVM({ ...sold, fxapp_products: {} }).canEnroll).toBe(false);
  expect(mpCourseToWidgetItemVM({ ...sold, locked: false }).canEnroll).toBe(false);
  // The loading attribute goes, in either kind of quotes, but the space before it stays, hence the
  // two spaces in the expected markup.
  const html = `<img loading="lazy" src="a"><img loading='lazy'>`;
  expect(mpCourseToWidgetItemVM({ id: 1, content: html }).content).toBe('<img  src="a"><img >');
  // An empty array in place of a submission means that there is none.
  expect(mpAssignmentVM({ id: 3, submission: [] })).toMatchObject({ submisstionId: '', completed: false });
});

test('kinds and sizes of files', () => {
  expect(apiTypeToMimeType('images')).toEqual(['image/jpeg', 'image/jpeg', 'image/png', 'image/gif']);
  expect(apiTypeToMimeType('music')).toEqual([]);
  expect(convertBytesToMB(1_048_576)).toBe(1);
  // 1,600,000 / 1,048,576 is about 1.53. A negative number of decimals counts as none, so the
  // result is 2.
  expect(convertBytesToMB(1_600_000, -1)).toBe(2);
});

test('shuffling keeps every item, in the very same list', () => {
  const list = [1, 2, 3, 4, 5, 6, 7, 8];
  // `randomize` reorders the list it is given, so the rounds build on each other. That 20 shuffles
  // of eight items give a single order is practically impossible.
  const orders = new Set(Array.from({ length: 20 }, () => randomize(list).join()));
  expect(orders.size).toBeGreaterThan(1);
  expect([...list].sort((a, b) => a - b)).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);
  // The section without lessons adds nothing to the total.
  expect(getSectionsPregress(sections)).toEqual({ completed: 1, total: 3 });
});
