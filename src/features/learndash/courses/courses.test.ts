/**
 * @jest-environment ./site/testing/environment.ts
 */

import { getUsersMap } from '@/kits/people/users/usersCache';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { register } from '../register';
import {
  enrollRequested,
  lessonCompleteRequested,
  lessonVideoWatched,
  requestCourseCategories,
  requestCourses,
  requestCoursesByCategory,
  requestGroupCourses,
  singleCourseRequested,
  singleLessonRequested,
} from './data/courseActions';
import { getCourseCategories, getLearnDashCourse } from './data/courseSelectors';
import { getPreNext } from './data/courseTree';

// Runs while the module loads, so before any test creates its store.
register();

/**
 * The other ids count on from this one: bread is 1_700_002, guild 1_700_005 and swimming
 * 1_700_008.
 */
const first = 1_700_001;
const [knots, bread, guild, swimming] = [first, first + 1, first + 4, first + 7];
const boats = 1_750_001;
const choir = 100_003;

/**
 * Keeps the order of the ids, so the tests check the sorting too. A missing list gives an empty
 * array, and an id without a course in the store gives undefined, which no expected title matches.
 */
const titles = ({ store }: MemberStore, ids: Iterable<number> | undefined) =>
  [...(ids ?? [])].map(id => getLearnDashCourse(store.getState(), id)?.title.rendered);
/**
 * The trees are kept under string keys, so a numeric id would find nothing.
 */
const plan = ({ store }: MemberStore, id: number) =>
  store.getState().singleCourse?.courseTree.get(String(id));

test('courses come page by page, with their authors; a search and the own courses replace them', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const load = (filter: string, refresh: boolean, term?: string) =>
    member.ask(
      requestCourses(filter, { orderby: 'title', order: 'asc' }, refresh, term),
      'COURSES_REQUEST_SUCCESS',
    );
  // With `refresh` the list starts anew. The first page knows of 17 courses and is not the last;
  // the second call, without `refresh`, adds the rest, so that 17 ids are there afterwards.
  await load('all', true);
  expect(member.store.getState().courses?.all).toMatchObject({ isLastPage: false, count: 17 });
  await load('all', false);
  const shown = (filter: 'all' | 'my-courses') =>
    titles(member, member.store.getState().courses?.[filter].ids);
  expect(shown('all')).toHaveLength(17);
  expect(shown('all').slice(0, 2)).toEqual(['A Garden in the Wind', 'Bread from the Harbour Oven']);
  // A search with `refresh` puts its two matches in place of the 17 courses instead of adding
  // them.
  await load('all', true, 'knots');
  expect(shown('all')).toEqual(['Engines for Those Who Know Their Knots', 'Seven Knots for Every Boat']);
  await load('my-courses', true);
  expect(shown('my-courses')).toHaveLength(4);
  // No step asks for a member by id, so this entry has to come as a side effect of the requests
  // above.
  expect(getUsersMap(member.store.getState()).has('4')).toBe(true);
});

test('categories come with their first courses; each category and group has its own list', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await member.ask(
    requestCourseCategories('all', { orderby: 'title', order: 'asc' }, true),
    'COURSE_CATEGORIES_REQUEST_SUCCESS',
  );
  const state = () => member.store.getState();
  expect(getCourseCategories(state(), 'all').map(({ name }) => name)).toEqual([
    'Boats',
    'Garden & Kitchen',
    'Music',
    'Safe at Sea',
  ]);
  // A function, because the state has to be read again after each answer.
  const inBoats = () => titles(member, state().coursesByCategory?.all.ids.get(String(boats)));
  expect(inBoats()).toHaveLength(3);
  await member.ask(
    requestCoursesByCategory('all', null, true, '', boats),
    'COURSES_BY_CATEGORY_REQUEST_SUCCESS',
  );
  // The three courses from before were the preview that came with the categories; the category's
  // own request has to go beyond them.
  expect(inBoats().length).toBeGreaterThan(3);
  await member.ask(requestGroupCourses('all', null, true, '', choir), 'GROUP_COURSES_REQUEST_SUCCESS');
  expect(titles(member, state().groupCourses?.all.ids.get(String(choir)))).toEqual(['Songs of the Quay']);
});

test('a member joins a course and gets its plan; a closed one refuses with the site’s words', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const course = (id: number) => getLearnDashCourse(member.store.getState(), id);
  await member.ask(singleCourseRequested({ id: bread }), 'SINGLE_COURSE_DETAILS_SUCCESS');
  // Checked before joining, so that the access seen afterwards can only come from the enrolment.
  expect(course(bread)).toMatchObject({ has_course_access: false, can_enroll: true });
  await member.ask(enrollRequested(bread), 'SINGLE_COURSE_ENROLL_SUCCESS');
  expect(course(bread)?.has_course_access).toBe(true);
  // A refusal has to leave `isEnrolling` empty as well, or the course would still count as being
  // joined.
  await member.ask(enrollRequested(guild), 'SINGLE_COURSE_ENROLL_FAILURE');
  expect(member.store.getState().singleCourse).toMatchObject({
    enrollErrorMessage: 'You don’t have access to this course.',
    isEnrolling: expect.objectContaining({ size: 0 }) as object,
  });
  await member.ask(enrollRequested(swimming), 'SINGLE_COURSE_ENROLL_FAILURE');
  expect(member.store.getState().singleCourse?.enrollErrorMessage).toBe('All seats are taken.');
});

test('a lesson with a film is completed once that was watched, and opens the next one', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'lea');
  const weather = first + 12;
  // Waits for the details and not just for the enrolment, since the next step reads the lesson ids
  // from the course tree.
  await member.ask(enrollRequested(weather), 'SINGLE_COURSE_DETAILS_SUCCESS');
  const [one = 0, two = 0] = plan(member, weather)?.lessons.map(({ id }) => id) ?? [];
  // Asks the store anew at each call: the next lesson is `disabled` until the first is completed,
  // and then comes as an object.
  const next = () => getPreNext(member.store.getState(), { courseId: weather, itemId: one }).nextObject;
  expect(next()).toBe('disabled');
  await member.ask(lessonCompleteRequested('complete', one, weather), 'SINGLE_COURSE_DETAILS_SUCCESS');
  expect(next()).toMatchObject({ id: two, type: 'lesson', sameLevel: true });

  // The last lesson of the knots has a film that Léa has to see again.
  const film = 1_800_106;
  await member.ask(singleLessonRequested({ id: film }, knots), 'SINGLE_LESSON_LOAD_SUCCESS');
  // The lesson is set back first, so that the completion below has something to do.
  await member.ask(lessonCompleteRequested('incomplete', film, knots), 'LESSON_COMPLETE_REQUEST_SUCCESS');
  // Refused, as the film has not been watched since. `completeErrorCode` holds the site's sentence
  // here, not a short code.
  await member.ask(lessonCompleteRequested('complete', film, knots), 'LESSON_COMPLETE_REQUEST_FAILURE');
  expect(member.store.getState().singleLesson?.completeErrorCode).toBe(
    'Please watch the video to its end first.',
  );
  // The same request that was refused above goes through once this has been dispatched.
  member.store.dispatch(lessonVideoWatched(film));
  await member.ask(lessonCompleteRequested('complete', film, knots), 'LESSON_COMPLETE_REQUEST_SUCCESS');
});
