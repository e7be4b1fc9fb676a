/*
 * Checks the pure logic of the courses feature without rendering a screen: from a raw record to
 * its view model, from a course tree to neighbouring steps and counts, and from a course's state
 * to its button and card. It also covers the lesson cache, the cookies for watched films and the
 * cut of long lesson lists. Tables of rows override a few fields of shared fixtures, so a change
 * to a fixture reaches many rows at once. The one tree serves the checks of navigation, counting,
 * status and cookies, and its ids have to keep matching across them.
 */
import { Map, Set } from 'immutable';

import type { CourseRecord, CourseTreeRecord, LessonRecord, TreeLesson, TreeQuiz } from '@/records/learndash';
import type { RootState } from '@/store/state';

import { courseToViewModel } from './courseViewModel';
import { singleLessonRequested } from './data/courseActions';
import { type CourseStep, getSingleNav, makeLookUpTable } from './data/courseTree';
import { singleLesson } from './data/singleLesson';
import {
  getCourseAssociatedCookie,
  getLessonCompletionCookie,
  getTopicCompletionCookie,
} from './data/watchedCookies';
import { actionOf, statusOf } from './header/courseState';
import { offerOf } from './header/CourseStatus';
import { countsOf, isTreeCompleted } from './screen/courseScreenModel';
import { firstLessons, isOpenItem, stepsOf } from './tree/rows';

/**
 * The title carries an HTML entity, which the first row below expects back as a plain ampersand.
 * The spread is shallow, so a row that overrides a nested object has to give it whole.
 */
const aCourse = (fields: Partial<CourseRecord> = {}): CourseRecord => ({
  id: 1,
  title: { rendered: 'Knots &amp; Ropes' },
  ...fields,
});
/**
 * With both flags set, the rows below expect canEnroll to be true even though can_enroll is false,
 * and to be false once the contents table is hidden.
 */
const mine = { has_course_access: true, has_content_access: true };
/**
 * The message reaches the view model by way of this exact code: the row with the code 'no' has a
 * message too, yet expects null.
 */
const prerequisite = { code: 'learndash_json_course_prerequities', message: 'First the knots.' };

// A record without progression gives 0, and the string '37.5' becomes the number 37.5. The mere
// presence of _embedded, even empty, marks a full object. PHP encodes an empty array as [], so an
// absent record can arrive as a list, which must not be read as an error or a picture.
test.each<[string, Partial<CourseRecord>, object]>([
  ['of a list', {}, { isFullObject: false, title: 'Knots & Ropes', hasAccess: false, progression: 0 }],
  ['in full', { _embedded: {}, progression: '37.5' }, { isFullObject: true, progression: 37.5 }],
  ['that is open', { ...mine, can_enroll: false }, { canEnroll: true }],
  ['that hides its contents', { ...mine, hide_content_table: true }, { canEnroll: false }],
  [
    'that wants another first',
    { error_message: prerequisite },
    { incompletePrerequisiteMessage: 'First the knots.' },
  ],
  [
    'that is refused',
    { error_message: { code: 'no', message: 'No.' } },
    { incompletePrerequisiteMessage: null },
  ],
  [
    'with PHP’s empty records',
    { error_message: [], certificate: [], featured_media: [] },
    { featuredUrl: '' },
  ],
])('a course %s', (_name, fields, shown) => {
  expect(courseToViewModel(aCourse(fields))).toMatchObject(shown);
});

const quiz = (id: number, fields: Partial<TreeQuiz> = {}): TreeQuiz => ({
  id,
  title: `Quiz ${id}`,
  has_content_access: true,
  can_take_again: true,
  ...fields,
});
/**
 * Steps start uncompleted and name their parent by id. Parent 9 stands for the course, the same id
 * under which the cookie test stores the tree.
 */
const step = (id: number, type: 'lesson' | 'topic' | 'quiz', parent: number) => ({
  id,
  type,
  parent,
  completed: false,
});
/**
 * The prenext list is the flat order in which steps are walked; lessons and quiz hold the nested
 * details under the same ids. Lesson 5 lacks content access and quiz 6 can't be taken again, which
 * makes them 'disabled' as next steps for a member.
 */
const tree: CourseTreeRecord = {
  prenext: [
    step(1, 'lesson', 9),
    step(2, 'topic', 1),
    step(3, 'quiz', 2),
    step(4, 'lesson', 9),
    step(5, 'lesson', 9),
    step(6, 'quiz', 9),
  ],
  lessons: [
    {
      id: 1,
      title: 'One',
      has_content_access: true,
      topics: [{ id: 2, title: 'Two', has_content_access: true, completed: true, quiz: [quiz(3)] }],
    },
    { id: 4, title: 'Four', has_content_access: true },
    { id: 5, title: 'Five', has_content_access: false },
  ],
  quiz: [quiz(6, { can_take_again: false })],
};

/**
 * Keeps null (no step there) apart from 'disabled' (a step that can't be entered), and cuts a
 * found step down to what the rows compare.
 */
const nameOf = (found: CourseStep | 'disabled' | null) =>
  found === null || found === 'disabled' ? found : [found.title, found.parentType, found.sameLevel];

// From topic 2 the walk goes back to lesson 1 and on to quiz 3, neither of them on its level.
// Lessons 4 and 5 share parent 9, hence sameLevel is true between them. Behind step 4 a guest gets
// null where a member gets 'disabled', and behind step 5 a guest gets quiz 6. Id 99 isn't in
// prenext, so both sides are null.
test.each([
  [1, false, null, ['Two', undefined, false]],
  [2, false, ['One', undefined, false], ['Quiz 3', 'topic', false]],
  [4, false, ['Quiz 3', 'topic', false], 'disabled'],
  [4, true, ['Quiz 3', 'topic', false], null],
  [5, false, ['Four', undefined, true], 'disabled'],
  [5, true, ['Four', undefined, true], ['Quiz 6', 'course', true]],
  [99, false, null, null],
])('beside step %s, for a guest: %s', (id, isGuest, before, after) => {
  const nav = getSingleNav({ id, courseTree: tree, isShowingOpenCourseForGuestUser: isGuest });
  expect([nameOf(nav.prevObject), nameOf(nav.nextObject)]).toEqual([before, after]);
});

// An absent tree isn't completed, but one with an empty prenext list is. The full tree stays
// uncompleted although topic 2 is marked as done among the lessons, because its steps in prenext
// are open.
test('what a plan holds is counted, and a row tells how much of it is done', () => {
  const none = { quizzes: [] };
  // The two quizzes are number 3, nested under topic 2, and number 6 at the end of the course.
  expect(countsOf(makeLookUpTable(tree), none)).toEqual({ lCount: 3, tCount: 1, qCount: 2 });
  expect(countsOf(undefined, none)).toEqual({ lCount: '', tCount: '', qCount: '' });
  expect([
    isTreeCompleted(undefined),
    isTreeCompleted(tree),
    isTreeCompleted({ ...tree, prenext: [] }),
  ]).toEqual([false, false, true]);
  const [lesson] = tree.lessons;
  // Lesson 1 has one topic, which is done: 1 of 1 makes 100. The quiz inside that topic adds
  // nothing to the count.
  expect(stepsOf(lesson ?? {})).toEqual({ count: 1, completedSteps: 1, percentage: 100 });
  // Without steps the percentage has to be 0, not the NaN of dividing zero by zero.
  expect(stepsOf({})).toEqual({ count: 0, completedSteps: 0, percentage: 0 });
  // An error_message that holds a message closes the item; PHP's empty list in its place leaves it
  // open.
  const closed = { id: 7, title: 'Seven', error_message: { message: 'Later' } };
  expect([isOpenItem(closed, true), isOpenItem({ ...closed, error_message: [] }, true)]).toEqual([
    false,
    true,
  ]);
});

const offered = { canEnroll: true, hasAccess: false, purchasable: false, isClosed: false, completed: false };
const whole = { ...offered, isFullObject: true, incompletePrerequisiteMessage: null };
const file = { available: true, link: 'https://site.example/a.pdf' };
// The boolean is possibleToBuy. Where it is true, 'buy' wins even over a refused enrolment; a
// purchasable course without it is 'locked'. A finished course has a button only if there is a
// certificate to open.
test.each<[string, Partial<Parameters<typeof actionOf>[0]>, boolean, string]>([
  ['from a list', { isFullObject: false }, false, 'nothing'],
  ['free to join', {}, false, 'enroll'],
  ['joined', { hasAccess: true }, false, 'continue'],
  ['done', { hasAccess: true, completed: true }, false, 'nothing'],
  ['done, with certificate', { hasAccess: true, completed: true, certificate: file }, false, 'certificate'],
  ['sold in the app', { purchasable: true }, true, 'buy'],
  ['sold elsewhere', { purchasable: true }, false, 'locked'],
  ['closed', { isClosed: true }, false, 'locked'],
  ['refused', { canEnroll: false }, false, 'denied'],
  ['refused, but sold', { canEnroll: false }, true, 'buy'],
])('the button of a course %s', (_name, fields, possibleToBuy, action) => {
  expect(actionOf({ ...whole, ...fields }, possibleToBuy)).toBe(action);
});

// Having begun isn't enough for 'progress': the first row has begun but has no access, and still
// gets the offer.
test.each<[object, boolean, string]>([
  [{ purchasable: true }, true, 'offer'],
  [{ hasAccess: true }, true, 'progress'],
  [{}, false, 'offer'],
  [{ canEnroll: false, incompletePrerequisiteMessage: 'First the knots.' }, false, 'prerequisite'],
  [{ canEnroll: false }, false, 'nothing'],
])('the card of a course with %s, begun: %s', (fields, hasStarted, status) => {
  expect(statusOf({ ...whole, ...fields }, hasStarted, tree)).toBe(status);
});

// The setting may come as a boolean or as a string. '0' is a truthy string in JavaScript, so a
// bare truth test would show the pictures against the site's wish.
test.each([
  [true, true],
  ['1', true],
  ['0', false],
  [undefined, false],
])('pictures of members, where the site’s wish for them is %s: %s', (wish, isShown) => {
  const courseVM = { featuredUrl: '', members: [{ id: 5 }] };
  const props = { courseVM, labels: {}, t: String, lCount: 0, tCount: 0, qCount: 0 };
  const given = { ...props, learndashCourseParticipants: wish } as unknown as Parameters<typeof offerOf>[0];
  expect(offerOf(given).shouldShowParticipants).toBe(isShown);
});

test('a lesson that is kept on the phone stays whole when it is asked for by its id alone', () => {
  const kept = { id: 4, title: { rendered: 'Four' }, content: { rendered: 'Once round.' } };
  // An action type that the reducer doesn't handle yields its initial state. The cache key is the
  // string '4' while the request carries the number 4; an Immutable Map treats these as different
  // keys.
  const restored = { ...singleLesson(undefined, { type: '' }), cache: Map([['4', kept]]) };
  expect(singleLesson(restored, singleLessonRequested({ id: 4 }, 9)).cache.get('4')).toEqual(kept);
});

test('the site hears which films were watched', () => {
  const lesson = (id: number, fields: Partial<LessonRecord> = {}): LessonRecord => ({
    id,
    title: { rendered: '' },
    settings: { video: { cookie_key: `film${id}` } },
    ...fields,
  });
  // Immutable turns the keys of a plain object into strings, so the numeric ids passed to the
  // getters below have to be converted before the lookup.
  const state = {
    singleCourse: { courseTree: Map({ 9: tree }) },
    singleLesson: {
      cache: Map({
        1: lesson(1, { completed: true }),
        4: lesson(4, { duration: { cookie_key: 'time4' } }),
        5: lesson(5, { settings: {}, completed: true }),
      }),
      videoWatched: Set(['4']),
      topicsCache: Map({ 4: [lesson(21, { duration: { cookie_key: 'time21' } })] }),
    },
    singleLearnTopic: { topic: lesson(20), videoWatched: Set(['21']) }, // the one before
  } as unknown as RootState;
  const seen = '{"video_state":"complete"}';
  // Film 1 counts because its lesson is completed, film 4 because it is among the watched. Lesson
  // 5 is completed too, but has no cookie key to send.
  expect(getCourseAssociatedCookie(state, 9)).toBe(`film1=${seen};film4=${seen};`);
  // A lesson with a duration also sends its timer cookie, set to 0.
  expect(getLessonCompletionCookie(state, 4)).toBe(`film4=${seen}; time4=0;`);
  // Topic 21 has to come from the topics cached under lesson 4, since the topic slice still holds
  // topic 20.
  expect(getTopicCompletionCookie(state, 21, 4)).toBe(`film21=${seen}; time21=0;`);
  expect([getLessonCompletionCookie(state, 1), getCourseAssociatedCookie(state, 8)]).toEqual(['', '']);
});

test('of very many lessons the first ones show, in the order of their sections', () => {
  const ids = Array.from({ length: 30_000 }, (_, id) => id);
  // Reversed, so that the expected order can come from the sections alone. Searching this array
  // afresh for each id would take about 450 million comparisons.
  const lessons = ids.map(id => ({ id }) as TreeLesson).toReversed();
  // Id 99,999 belongs to no lesson and has to be skipped. Lesson 7 is listed in both sections and
  // shows in both.
  const sections = [{ section_title: 'A', lessons_list: [7, 99_999] }, { lessons_list: ids }];
  const shownOf = (most: number) => {
    const { shown, isWhole } = firstLessons(sections, lessons, most);
    return [shown.map(section => section.lessons.map(({ id }) => id)), isWhole];
  };
  expect(shownOf(1)).toEqual([[[7]], false]);
  // The limit runs across sections: lesson 7 uses one place, which leaves two for ids 0 and 1.
  expect(shownOf(3)).toEqual([[[7], [0, 1]], false]);
  // 1 + 30,000 places are just enough, and the skipped id doesn't keep the list from being whole.
  expect(shownOf(30_001)).toEqual([[[7], ids], true]);
});
