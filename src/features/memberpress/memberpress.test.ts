/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { toForm } from '@/api/form';
import { FeatureManager } from '@/config/features';
import { register as registerGroups } from '@/features/groups/register';
import { register as registerPurchases } from '@/features/purchases/register';
import type { MpQuizRecord } from '@/records/memberpress';
import { Features, featureStatusesChanged } from '@/store/site/features';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { mpCourses } from '../../../site/features/memberpress/names';
import {
  courseGroupsRequest,
  courseTreeRequest,
  fetchSingleCourse,
  quizGradeRequest,
  startCourseRequest,
} from './data/courseActions';
import {
  mpSettingSuccess,
  requestCourses,
  requestGroupCourses,
  requestProfileCourses,
} from './data/listActions';
import { persistorTransform } from './data/mplms';
import { getCourseTree, getGroups } from './data/selectors';
import {
  singleAssignmentCompleteRequest,
  singleLessonCompleteRequest,
  singleQuizRequest,
  submitQuizRequest,
} from './data/studyActions';
import { register } from './register';

// These calls run as the module loads, so the features are switched on and registered before
// `beforeEach` makes the first store.
void FeatureManager.setIsLearnDashEnabled(false);
void FeatureManager.setIsMemberPressEnabled(true);
registerGroups();
registerPurchases();
register();

type Site = Awaited<ReturnType<typeof startSite>>;
/**
 * One site serves all tests here and is reset before each, while the store is made anew, so
 * neither courses nor progress leak from one test into the next.
 */
let site: Site;
let maya: MemberStore;

/**
 * Functions rather than values, because the state has to be read afresh after each action.
 */
const state = () => maya.store.getState();
const mplms = () => state().mplms;
/**
 * The cache is keyed by strings. A course that was not fetched or started gives undefined.
 */
const course = (id: number) => mplms().coursesCache.byId.get(String(id));
const listed = 'MP_LMS_COURSES_REQUEST_SUCCESS';

beforeAll(async () => {
  site = await startSite({ preset: 'memberpress' });
});
beforeEach(async () => {
  await site.control.reset({ preset: 'memberpress' });
  maya = await createMemberStore(site.url, 'maya');
});

test('the list grows page by page; a refresh makes an older answer nobody’s', async () => {
  await maya.ask(requestCourses('all', null, true), listed);
  // `count` is the total on the site, not the number loaded: 12 are known of while the first page
  // is not yet the last.
  expect(mplms().courses.all).toMatchObject({ lastLoadedPage: 1, isLastPage: false, count: 12 });
  // The site's wishes come late: the pages would no longer fit together.
  maya.store.dispatch(mpSettingSuccess({ 'courses-per-page': '12', 'courses-sort-order': 'publish-date' }));
  // The second page has to continue the first although the settings now ask for 12 per page and
  // another order. Had the new size been used, page two would start after the twelfth course and
  // find nothing.
  await maya.ask(requestCourses('all', null, false), listed);
  expect(mplms().courses.all.ids.size).toBe(12);
  expect(mplms().courses.all.isLastPage).toBe(true);

  const path = 'mp/v1/courses';
  // Only the first search is held back, by 400 ms. The second is sent after 100 ms and answered
  // first, so the older answer arrives when it is no longer wanted.
  await site.control.fault({ match: { path, query: { search: 'k' } }, times: 1, delay: 400 });
  maya.store.dispatch(requestCourses('all', null, true, 'k'));
  await new Promise(resolve => setTimeout(resolve, 100)); // it is on its way
  await maya.ask(requestCourses('all', null, true, 'knots'), listed);
  // 600 ms is longer than what remains of the delay. Without this wait the test would pass before
  // the late answer had a chance to overwrite the list.
  await new Promise(resolve => setTimeout(resolve, 600));
  expect(mplms().courses.all.ids.toArray()).toEqual([mpCourses.knots]);
});

test('courses of members and groups are those that their records name, and no others', async () => {
  const mine = [mpCourses.firstAid, mpCourses.knots];
  await maya.ask(
    requestProfileCourses(3, mine, 'my-courses', true),
    'MP_LMS_PROFILE_COURSES_REQUEST_SUCCESS',
  );
  // Ids are kept by member, under a string key. They are sorted before the comparison, so `mine`
  // has to be in ascending order.
  const { ids, count } = mplms().profileCourses['my-courses'];
  expect([ids.get('3')?.sort().toArray(), count]).toEqual([mine, 2]);
  // A group that names no courses must end up with an empty list, not with the courses of the
  // whole site.
  await maya.ask(requestGroupCourses(7, [], 'all', true), 'MP_LMS_GROUP_COURSES_REQUEST_SUCCESS');
  expect(mplms().groupCourses.all.ids.get('7')?.size).toBe(0);
});

test('whatever is completed moves the course and its plan', async () => {
  const id = mpCourses.firstAid;
  await maya.ask(fetchSingleCourse(id), 'MP_LMS_FETCH_SINGLE_COURSE_SUCCESS');
  await maya.ask(courseTreeRequest(id), 'MP_LMS_FETCH_COURSE_TREE_SUCCESS');
  expect(course(id)?.score).toBe('33%');
  // The first item of the second section, which the test expects to find completed after the
  // reload.
  const lesson = getCourseTree(state(), id)[1]?.lessons?.[0];
  const done = singleLessonCompleteRequest(lesson?.id ?? 0, id);
  // What is awaited is not the answer to the completion but the reload of the curriculum that
  // follows from it.
  const tree = await maya.ask(done, 'MP_LMS_FETCH_COURSE_TREE_SUCCESS');
  expect(tree).toMatchObject({ id });
  expect(getCourseTree(state(), id)[1]?.lessons?.[0]?.completed).toBe(true);
  // The course is fetched again by an epic of its own, which may finish after the curriculum,
  // hence the waiting. The scores fit 3 of 9 and 4 of 9 items.
  await waitFor(() => expect(course(id)?.score).toBe('44%'));

  await maya.ask(courseGroupsRequest(id), 'MP_LMS_FETCH_COURSE_GROUPS_SUCCESS');
  expect(getGroups(state(), id).map(({ name }) => name)).toContain('Boat Shed');
  await maya.ask(quizGradeRequest(id, true), 'MP_LMS_QUIZ_GRADE_SUCCESS');
  expect(mplms().gradebook.quizzess.data.get(String(id))).toMatchObject({ lastPageLoaded: true });
});

/**
 * Loads a quiz and returns the record carried by the success action. The cast is not checked at
 * run time.
 */
const quizOf = async (id: number) => {
  const { data } = await maya.ask(singleQuizRequest(id), 'MP_LMS_SINGLE_QUIZ_SUCCESS');
  return data as MpQuizRecord;
};

test('a quiz is refused question by question, then taken; lost answers are no success', async () => {
  const id = mpCourses.knots;
  await maya.ask(startCourseRequest(id), 'MP_LMS_START_COURSE_SUCCESS');
  // The course itself was not fetched in this test, so starting it leaves a record with this one
  // flag and nothing else.
  expect(course(id)).toEqual({ has_course_started: true });
  await maya.ask(courseTreeRequest(id), 'MP_LMS_FETCH_COURSE_TREE_SUCCESS');
  const quizId = getCourseTree(state(), id)[1]?.lessons?.[0]?.id ?? 0;
  const [order, text] = (await quizOf(quizId)).questions;
  const refused = 'MP_LMS_SINGLE_QUIZ_SUBMIT_FAILURE';
  // The form names the member but answers nothing, so the refusal has to list both questions, in
  // their order.
  await maya.ask(submitQuizRequest(quizId, id, toForm({ user_id: 3 }), 0), refused);
  expect(mplms().quiz.errors).toEqual([
    { id: order?.id, message: 'Please answer this question.' },
    { id: text?.id, message: 'Please answer this question.' },
  ]);

  // The ordering question takes a list, hence the `[]` in its key; the text question takes a
  // single value. The options are sent in the order in which they came, which this site counts as
  // right.
  const form = toForm({
    user_id: 3,
    [`mpcs_quiz_question_${order?.id}[]`]: order?.options,
    [`mpcs_quiz_question_${text?.id}`]: 'Sheet bend',
  });
  // The fault strikes once: a 502 with an HTML body has to end as a failure that leaves errors
  // behind, and the next submission gets a proper answer.
  const path = 'mp/v1/quizzes/:id/complete';
  await site.control.fault({ match: { path }, times: 1, answer: { status: 502, body: '<html>Bad gateway' } });
  await maya.ask(submitQuizRequest(quizId, id, form, 0), refused);
  expect(mplms().quiz.errors).not.toEqual({});

  // The very same form now succeeds. Success also has to clear the errors of the failed try and
  // the mark that a submission is under way.
  await maya.ask(submitQuizRequest(quizId, id, form, 0), 'MP_LMS_SINGLE_QUIZ_SUBMIT_SUCCESS');
  expect(mplms().quiz).toMatchObject({ errors: {}, completing: undefined });
  expect(mplms().quiz.quizzes.get(String(quizId))).toMatchObject({ completed: true, score: '100%' });
});

test('work that the site doesn’t take is a failure in its words; a lost answer doesn’t hand it in twice', async () => {
  const id = mpCourses.firstAid;
  await maya.ask(courseTreeRequest(id), 'MP_LMS_FETCH_COURSE_TREE_SUCCESS');
  // The assignment is the first item of the third section. If the curriculum lacked it, the id
  // would be 0 and the requests below would fail.
  const assignment = getCourseTree(state(), id)[2]?.lessons?.[0]?.id ?? 0;
  const failed = 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_FAILURE';
  // Empty work is refused, and the site's own sentence has to reach the state unchanged.
  await maya.ask(singleAssignmentCompleteRequest(assignment, id, {}), failed);
  expect(mplms().singleAssignment.errorMessage).toBe('There is nothing to hand in yet.');

  const match = { path: 'mp/v1/assignments/:id/complete' };
  const handIn = () => singleAssignmentCompleteRequest(assignment, id, { essayContent: 'Call for help.' });
  // The answer is cut off once, so the app sees a failure. Handing in the same work again must
  // then end in success instead of a refusal.
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await maya.ask(handIn(), failed);
  await maya.ask(handIn(), 'MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST_SUCCESS');
});

test('a locked course comes with what opens it; a site without the plugin is told of', async () => {
  // Purchases have to be on before the course is fetched, since its arrival is what sets off the
  // loading of products.
  maya.store.dispatch(featureStatusesChanged([[Features.IN_APP_PURCHASES, true]]));
  await maya.ask(fetchSingleCourse(mpCourses.sails), 'IN_APP_PURCHASES_PRODUCT_LOADED');
  expect(course(mpCourses.sails)?._embedded?.iap_products?.[0]?.[0]?.product_name).toBe('Sail Trim for Two');
  // This fetch ends in the error of the settings instead of a course, with a message that mentions
  // the plugin.
  await maya.ask(fetchSingleCourse(4), 'SAVE_MP_DEV_TOOLS_ERROR');
  expect(mplms().settings.errorMessage).toMatch(/plugin/);
  // Of the whole slice only the settings are written to storage; courses, quizzes and grades are
  // left out.
  expect(Object.keys(persistorTransform.beforeWrite(mplms()))).toEqual(['settings']);
});
