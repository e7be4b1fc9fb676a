/*
 * Checks the rules that turn site records into what the tutor screens show, from defaults and
 * buttons to progress, neighbours, addresses and colours. The tests call plain functions directly,
 * with no rendering and no store. Two small builders supply the records, and a translator that
 * echoes its key keeps the expectations free of any language. No test changes shared data, so they
 * can run in any order.
 */
import type { Id } from '@/common/records';
import type { Translate } from '@/common/text';
import type { TutorSettingsRecord } from '@/records/tutor';

import { courseButtons, firstUnfinished, openItemsMessage, progressOf } from './course/courseSteps';
import { courseTabs } from './course/CourseTabs';
import { courseFacts } from './course/facts';
import { gradeColor } from './course/tabs/GradebookTab';
import { courseQuery } from './data/courseQuery';
import type { CourseItem } from './data/tutorSelectors';
import { getNextPrevObject } from './model/courseItems';
import { getVideoUrl } from './model/courseVideo';
import { type TutorCourseViewModel, tutorCourseToWidgetItemVM } from './model/courseViewModel';
import { assignmentToWidgetItemVM } from './model/studyViewModels';

/**
 * An id is given because an empty record converts to an empty object, which the cast would pass
 * off as a full view model.
 */
const courseOf = (fields: object = {}) =>
  tutorCourseToWidgetItemVM({ id: 5, ...fields }) as TutorCourseViewModel;
/**
 * The given fields are spread last and win over the defaults. Completion fields have no default,
 * so an item made without them is one whose state is unknown.
 */
const item = (id: number, type: CourseItem['type'], fields: Partial<CourseItem> = {}): CourseItem => ({
  id,
  type,
  title: '',
  topicId: 1,
  ...fields,
});
/**
 * Appends the values in the order they are passed, so a single value of 1 under 'course:hours'
 * gives 'course:hours 1'. Expected texts with two numbers therefore depend on that order too.
 */
const t = ((key: string, values?: object) => [key, ...Object.values(values ?? {})].join(' ')) as Translate;

test('what a site leaves out has a value of its own', () => {
  expect(courseOf()).toMatchObject({ id: '5', isPublic: true, material: [], tags: [], featuredUrl: '' });
  // The material is an object whose keys are out of order. JavaScript lists integer keys in
  // ascending order, so 2, 0, 1 still comes out as a, b, c. The empty tabs list goes the other way
  // and must become an object.
  const sent = { is_public: false, additional_info: { material: { 2: 'c', 0: 'a', 1: 'b' } }, tabs: [] };
  expect(courseOf(sent)).toMatchObject({ isPublic: false, material: ['a', 'b', 'c'], tabs: {} });
  expect(tutorCourseToWidgetItemVM({})).toEqual({});
  const assignment = { id: 3, title: { rendered: 'Sew' } };
  // The id of 0 is falsy, which is how the assignment screen tells that nothing has been handed
  // in.
  expect(assignmentToWidgetItemVM({ ...assignment, is_submitting: 0 })).toMatchObject({
    startedSubmitting: false,
    submitInfo: { id: 0 },
  });
  // With is_submitting left out and a submit_info present, the submission counts as begun and
  // takes its id from comment_ID.
  expect(assignmentToWidgetItemVM({ ...assignment, submit_info: { comment_ID: 31 } })).toMatchObject({
    startedSubmitting: true,
    submitInfo: { id: 31 },
  });
});

// Each row holds a name, fields of the course record, changes to the usual situation, and the
// expected actions in button order. A row states only how it differs from a closed, unjoined
// course that has content and is not for sale.
test.each([
  ['closed, not joined', {}, {}, ['enroll']],
  ['open, not joined', { is_public: true }, {}, ['start']],
  ['for sale', {}, { possibleToBuy: true }, ['buy']],
  ['for sale, but full', { course_full: true }, { possibleToBuy: true }, ['enroll']],
  ['joined, content still unknown', { has_enrolled: true }, { hasCourseContent: false }, []],
  ['joined', { has_enrolled: true }, {}, ['continue', 'complete']],
  [
    'done, to take again',
    { buttons: { show_retake_course_btn: true }, certificate_url: 'x' },
    { isDone: true },
    ['retake', 'certificate'],
  ],
  ['done, without more', {}, { isDone: true }, []],
])('%s', (_name, fields, { isDone, ...situation }: Record<string, boolean>, expected) => {
  // isDone is split off so that it never reaches courseButtons as part of the situation. Where a
  // row lacks it, done is undefined, and spreading undefined adds nothing.
  const done = isDone && { has_enrolled: true, completed: true, has_content_access: true };
  const course = courseOf({ is_public: false, ...fields, ...done });
  const buttons = courseButtons(course, {
    hasCourseContent: true,
    showCourseRetake: true,
    possibleToBuy: false,
    percent: 0,
    ...situation,
  });
  expect(buttons.map(({ action }) => action)).toEqual(expected);
});

test('a waiting quiz counts as done for the member, but not for a strict site', () => {
  // The attempt has ended but its result is pending. It makes 1 of 3 done, 33 percent after
  // rounding, yet openItemsMessage still counts it, giving 2 quizzes and 1 assignment.
  const quiz = item(1, 'tutor_quiz', { attempt_ended: true, result: 'pending' });
  const open = item(2, 'tutor_quiz', { attempt_ended: false });
  const task = item(3, 'tutor_assignments', { completed: false });
  const silent = item(4, 'lesson');
  expect(progressOf([quiz, open, task])).toEqual({ done: 1, total: 3, percent: 33 });
  expect(openItemsMessage([quiz, open, task, silent], t)).toBe('course:quizAndAssignmentCompletionError 2 1');
  // An unfinished lesson takes precedence over the open assignment, and its message carries no
  // counts.
  expect(openItemsMessage([task, item(5, 'lesson', { completed: false })], t)).toBe(
    'course:lessonCompletionError',
  );
  // A lesson without a completion field raises no message, yet firstUnfinished still stops at it.
  expect(openItemsMessage([silent], t)).toBe('');
  expect(firstUnfinished([quiz, silent])).toBe(silent);
});

test('neighbours of an item', () => {
  // The ids are deliberately not ascending, so neighbours can come only from the position in
  // prenext.
  const prenext = [item(7, 'lesson'), item(12, 'lesson'), item(9, 'tutor_quiz')];
  const near = (id: Id) => {
    const { prevObject, nextObject } = getNextPrevObject({ id, courseTree: { topics: [], prenext } });
    return [prevObject?.id, nextObject?.id];
  };
  // The string '12' must find the number 12. An unknown id has no neighbours: a bare index of -1
  // plus 1 would wrongly name item 7 as the next.
  expect([near('12'), near(7), near(9), near(1)]).toEqual([
    [7, 9],
    [undefined, 12],
    [12, undefined],
    [undefined, undefined],
  ]);
});

// Embedded code may be an iframe, whose src is taken and its entities decoded, or a bare address,
// which is kept as it is. A source without its matching field gives an empty string, never
// undefined.
test.each([
  [{ source: 'youtube', source_youtube: 'https://y.example/1' }, 'https://y.example/1'],
  [
    { source: 'embedded', source_embedded: "<iframe width='1' src='https://v.example/?a=1&amp;b=2'>" },
    'https://v.example/?a=1&b=2',
  ],
  [{ source: 'embedded', source_embedded: 'https://v.example/3' }, 'https://v.example/3'],
  [
    {
      source: 'shortcode',
      video_shortcode_html: '<video><source type="x" src="https://v.example/4.mp4"></video>',
    },
    'https://v.example/4.mp4',
  ],
  [{ source: 'shortcode', video_shortcode_html: '<video></video>' }, ''],
  [{ source: 'html5' }, ''],
  [undefined, ''],
])('the address of a video: %j', (video, expected) => expect(getVideoUrl(video)).toBe(expected));

test('a query holds what is chosen; an empty search is sent, an absent one not', () => {
  // A filter with several values repeats its parameter once per value, while the empty price list
  // adds none.
  const subfilters = { level: ['beginner', 'expert'], price: [] };
  expect(courseQuery({ page: 2, order: 'newest_first', searchTerm: '', subfilters })).toBe(
    'page=2&per_page=10&course_order=newest_first&search=&tutor-course-filter-level[]=beginner&tutor-course-filter-level[]=expert',
  );
  expect(courseQuery({ page: 1, subfilters: { tag: [4] } })).toBe(
    'page=1&per_page=10&tutor-course-filter-tag[]=4',
  );
});

test('tabs as the site has them: known ones, in its order, under its names', () => {
  const tabs = { reviews: { title: 'Reviews' }, zoom: { title: 'Zoom' }, info: { title: 'Q&amp;A' } };
  expect(courseTabs(tabs).map(({ key, title }) => [key, title])).toEqual([
    ['reviews', 'Reviews'],
    ['info', 'Q&A'],
  ]);
});

test('facts that the site wants told', () => {
  const settings: TutorSettingsRecord = { enable_course_duration: 'on', enable_course_level: 'off' };
  // Hours come as a string and minutes as the number 0; zero minutes add nothing to the text. The
  // level is left out although the course has one, because its setting is off.
  const course = courseOf({
    level: 'Expert',
    duration: { hours: '1', minutes: 0 },
    has_course_certificate: true,
  });
  expect(courseFacts(course, settings, t, String).map(({ icon, title }) => [icon, title])).toEqual([
    ['clock', 'course:hours 1'],
    ['award', undefined],
  ]);
  // A duration may also arrive as an empty list, which must give no clock.
  const without = courseOf({ duration: [] });
  expect(courseFacts(without, settings, t, String)).toEqual([]);
});

test('the first colour of a grade’s settings', () => {
  // Two colours stand in the text and the earlier one wins. Without settings the result is
  // undefined, so a fallback is left to the caller.
  expect(gradeColor('a:2:{s:5:"color";s:7:"#14B550";s:2:"bg";s:7:"#ffffff";}')).toBe('#14B550');
  expect(gradeColor()).toBeUndefined();
});
