/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { FeatureManager } from '@/config/features';
import { secrets } from '@/platform/secrets';
import { Features, featureStatusesChanged } from '@/store/site/features';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { categories, courses, items, tags } from '../../../site/features/tutor/names';
import { login } from '../auth/signIn';
import {
  completeCourseRequest,
  courseWishlist,
  enrollCourseRequest,
  loadCourseRating,
  loadSingleTutorCourse,
  requestCoursesByCategory,
  requestCoursesByTag,
  resetCourseRequest,
  tutorPostCourseReviewRequest,
  tutorRequestCourses,
} from './data/courseActions';
import {
  courseQnAAnswerPostRequest,
  courseQnAAnswersRequest,
  courseQnAPostRequest,
  courseQnAQuestionsRequest,
  singleLessonCompleteRequest,
  tutorCourseGradeRequest,
  tutorLessonCommentsPostRequest,
  tutorMarkNotificationReadRequest,
  tutorNotificationsRequest,
} from './data/studyActions';
import {
  getCourseById,
  getCourses,
  getCoursesByCategory,
  getCoursesByTag,
  getCourseTree,
} from './data/tutorSelectors';
import { getTutor, persistorTransform } from './data/tutorSlice';
import { register } from './register';

// Both flags are set before register() is called. The promises are dropped with void, so nothing
// here waits for them to settle.
void FeatureManager.setIsLearnDashEnabled(false);
void FeatureManager.setIsTutorLMSEnabled(true);
register();

type Site = Awaited<ReturnType<typeof startSite>>;
/**
 * One site serves all the tests, whereas the member's store is made anew for each: what a test
 * changes on either must not reach the next.
 */
let site: Site;
let maya: MemberStore;

/**
 * Functions, not values: maya is replaced before each test and her state changes with her actions,
 * so a result read earlier would be stale.
 */
const state = () => maya.store.getState();
const tutor = () => getTutor(state());
const listed = 'TUTOR_COURSES_REQUEST_SUCCESS';
const idsOf = (list: readonly { id?: number }[]) => list.map(({ id }) => id);

beforeAll(async () => {
  site = await startSite({ preset: 'tutor' });
});
beforeEach(async () => {
  await site.control.reset({ preset: 'tutor' });
  maya = await createMemberStore(site.url, 'maya');
  // Only a site with such courses hands out keys for them.
  maya.store.dispatch(featureStatusesChanged([[Features.TUTOR_LMS, true]]));
  await maya.store.dispatch(login({ username: 'maya', password: 'maya-pw' }))?.request;
});

test('the list grows page by page, in one order, narrowed as asked; an overtaken page is nobody’s', async () => {
  const order = 'course_title_az';
  // The third argument true begins the list anew; the call after it leaves it out and adds the
  // next page. The 20 titles come from both.
  await maya.ask(tutorRequestCourses(order, null, true), listed);
  await maya.ask(tutorRequestCourses(order), listed);
  const titles = getCourses(state(), order).map(({ title }) => title?.rendered ?? '');
  expect(titles.length).toBe(20);
  // toSorted makes a copy. Sorting titles in place would compare the list with itself and pass in
  // whatever order the courses came.
  expect(titles).toEqual(titles.toSorted((one, other) => (one < other ? -1 : 1)));

  const narrowed = { category: [categories.boats], price: ['paid'], level: [] };
  await maya.ask(tutorRequestCourses(order, narrowed, true), listed);
  expect(idsOf(getCourses(state(), order))).toEqual([courses.radio]);
  expect(tutor().courses[order].isLastPage).toBe(true);

  await site.control.fault({
    match: { path: 'fenwix-app/tutor/v1/courses', query: { search: 's' } },
    times: 1,
    delay: 400,
  });
  // Sent without waiting: the site holds this answer back for 400 ms, so that the search for soup
  // below can finish first.
  maya.store.dispatch(tutorRequestCourses(order, null, true, 's'));
  await waitFor(async () => expect(await site.control.unused()).toEqual([])); // it is on its way
  await maya.ask(tutorRequestCourses(order, null, true, 'soup'), listed);
  // 600 ms outlast the delay of 400. Without this wait the expectation would be checked before the
  // late answer had a chance to overwrite the list.
  await new Promise(resolve => setTimeout(resolve, 600));
  expect(idsOf(getCourses(state(), order))).toEqual([courses.soup]);
});

test('settings that failed to come are asked for with the courses', async () => {
  const asked = tutorRequestCourses('course_title_az', null, true);
  const match = { path: 'fenwix-app/tutor/v1/settings' };
  // Fails once only, so the second ask gets the real settings. That they come at all shows that a
  // failed load isn't taken for a finished one.
  await site.control.fault({ match, times: 1, answer: { status: 500, code: 'x', message: 'Down' } });
  await maya.ask(asked, 'SAVE_TUTOR_SETTINGS_FAILED');
  await maya.ask(asked, 'SAVE_TUTOR_SETTINGS');
});

test('widgets get their courses in a batch, without the plugin’s keys', async () => {
  const requests = [{ method: 'GET', path: '/fenwix-app/tutor/v1/courses' }];
  // Goes straight to the site as maya, past her store. The expected 200 is that of the request
  // inside the batch, not of the batch itself.
  const answer = await site.control.as('maya').post('fenwix-app/v1/batch', { requests });
  expect(answer).toMatchObject({ responses: [{ status: 200 }] });
});

test('courses of a tag and of a category have lists of their own', async () => {
  const { handicraft } = tags;
  await maya.ask(
    requestCoursesByTag('all', null, true, undefined, String(handicraft)),
    'TUTOR_COURSES_BY_TAG_SUCCESS',
  );
  // The request was given the tag as text and the selector takes it as a number; for the category
  // below it is the other way round. Both forms must lead to the same list.
  expect(idsOf(getCoursesByTag(state(), 'all', handicraft))).toContain(courses.lanterns);
  await maya.ask(
    requestCoursesByCategory('all', { order: 'oldest_first' }, true, 'old ferry', categories.boats),
    'TUTOR_COURSES_BY_CATEGORY_SUCCESS',
  );
  expect(idsOf(getCoursesByCategory(state(), 'all', String(categories.boats)))).toEqual([courses.ferry]);
});

test('a member joins, studies, is held back from completing, and begins anew', async () => {
  const id = String(courses.dinghy);
  await maya.ask(loadSingleTutorCourse(id), 'TUTOR_SINGLE_COURSE_SUCCESS');
  expect(getCourseById(state())(id)?.has_enrolled).toBe(false);
  await maya.ask(enrollCourseRequest(id), 'TUTOR_SINGLE_COURSE_SUCCESS');
  expect(getCourseById(state())(id)?.has_enrolled).toBe(true);
  await maya.ask(loadSingleTutorCourse(id), 'TUTOR_SAVE_SINGLE_COURSE_TREE');

  const { prenext } = getCourseTree(id, state());
  await maya.ask(singleLessonCompleteRequest(prenext[0]?.id ?? 0), 'TUTOR_SAVE_SINGLE_COURSE_TREE');
  expect(getCourseTree(id, state()).prenext[0]?.completed).toBe(true);
  // Only the first item has been completed, so the course is refused; completing must go back to
  // false, or the course would stay marked as busy.
  await maya.ask(completeCourseRequest(id), 'TUTOR_COURSE_COMPLETE_FAILURE');
  expect(tutor().singleCourse).toMatchObject({
    completing: false,
    errorMessage: 'Some items of this course are still open.',
  });
  await maya.ask(resetCourseRequest(id), 'TUTOR_SAVE_SINGLE_COURSE_TREE');
  expect(getCourseTree(id, state()).prenext[0]?.completed).toBe(false);
});

test('whoever joins while the course still loads is shown as joined', async () => {
  const id = String(courses.dinghy);
  await site.control.fault({
    match: { path: 'fenwix-app/tutor/v1/courses/:id' },
    times: 1,
    delay: 300,
    change: { has_enrolled: false }, // as it was when it was asked
  });
  // The order matters: this load takes the one delayed answer, which says has_enrolled false, and
  // the joining then overtakes it.
  maya.store.dispatch(loadSingleTutorCourse(id));
  await maya.ask(enrollCourseRequest(id), 'TUTOR_SINGLE_COURSE_SUCCESS');
  // Long enough for the answer held back 300 ms to arrive; it must not undo the joining.
  await new Promise(resolve => setTimeout(resolve, 500));
  expect(getCourseById(state())(id)?.has_enrolled).toBe(true);
});

test('the wish shows at once, and is taken back when the site doesn’t hear of it', async () => {
  const id = String(courses.sails);
  const isWished = () => getCourseById(state())(id)?.is_wishlisted;
  await maya.ask(loadSingleTutorCourse(id), 'TUTOR_SINGLE_COURSE_SUCCESS');
  // Not awaited yet, so the next line sees the store before the site has answered: the wish must
  // be there already.
  const answer = maya.ask(courseWishlist(id), 'TUTOR_COURSE_WISHLIST_SUCCESS');
  expect(isWished()).toBe(true);
  await answer;
  expect(isWished()).toBe(true);
  await site.control.fault({
    match: { path: 'wp/v2/users/:id' },
    times: 1,
    answer: { status: 500, code: 'x', message: 'Down' },
  });
  // Asking again would take the wish off. As the site fails, the course goes back to what it was,
  // which is true, and not to false.
  await maya.ask(courseWishlist(id), 'TUTOR_COURSE_WISHLIST_FAILURE');
  expect(isWished()).toBe(true);
  expect(tutor().singleCourse.errorMessage).toBe('Down');

  const { user_id: member } = state().auth.user ?? {};
  await site.control.as('maya').post(`wp/v2/users/${member}`, { wish_listed_courses: id }); // the other phone
  // Her store hasn't heard of the post above and still shows the wish, so this ask means taking it
  // off, and false must come out whatever the site held in between.
  await maya.ask(courseWishlist(id), 'TUTOR_COURSE_WISHLIST_SUCCESS');
  expect(isWished()).toBe(false);
});

test('a review waits for approval; a refused one says why', async () => {
  const review = { rating: 4, review: 'Sore fingers, whole sail', course_id: courses.sails };
  await maya.ask(tutorPostCourseReviewRequest(review), 'TUTOR_COURSE_RATING_SUCCESS');
  const { my_reviews: mine } = tutor().reviews.byId.get(courses.sails) ?? {};
  expect(mine).toMatchObject([{ comment_status: 'hold', rating: '4' }]);
  // Only the stars are new: the words are those that the member's other phone has saved.
  const starred = { ...review, rating: 2, review: 'Sore', reviewId: mine?.[0]?.comment_ID };
  // Fields named in the second argument stay as the site has them: the rating goes from 4 to 2,
  // while 'Sore' is not saved and the longer text remains.
  await maya.ask(tutorPostCourseReviewRequest(starred, ['review']), 'TUTOR_COURSE_RATING_SUCCESS');
  expect(tutor().reviews.byId.get(courses.sails)?.my_reviews).toMatchObject([
    { rating: '2', comment_content: review.review },
  ]);
  // Maya hasn't joined this course here: the joining of an earlier test went with the reset.
  const unknown = { ...review, course_id: courses.dinghy };
  await maya.ask(tutorPostCourseReviewRequest(unknown), 'TUTOR_COURSE_RATING_POST_FAILURE');
  expect(tutor().reviews).toMatchObject({
    postReviewLoading: false,
    error: { message: 'Only those who have joined can review a course.' },
  });
  await maya.ask(loadCourseRating(courses.ferry), 'TUTOR_COURSE_RATING_SUCCESS');
  expect(tutor().reviews.byId.get(courses.ferry)?.rating_count).toBe(0);
});

test('questions and their answers', async () => {
  const id = String(courses.sails);
  await maya.ask(courseQnAQuestionsRequest(id), 'TUTOR_COURSE_QnA_QUESTIONS_SUCCESS');
  await maya.ask(courseQnAPostRequest({ text: 'Which wax?', courseId: id }), 'TUTOR_COURSE_QnA_POST_SUCCESS');
  // New questions come first, so the one just posted is at 0 and the third is at 2, where its
  // count is read again below.
  const [newest, , oldest] = tutor().qna.questions.get(id) ?? [];
  expect(newest).toMatchObject({ question_content: 'Which wax?', answer_count: '0' });
  const question = oldest?.id ?? 0;
  await maya.ask(courseQnAAnswersRequest(id, question), 'TUTOR_COURSE_QAN_ANSWER_SUCCESS');
  await maya.ask(courseQnAAnswerPostRequest('Blue!', id, question), 'TUTOR_COURSE_QnA_ANSWER_POST_SUCCESS');
  expect(tutor().qna.answers.get(question)).toHaveLength(3);
  // The answer just posted is counted in. The count is now a number, though the new question's
  // came as the text '0'.
  expect(tutor().qna.questions.get(id)?.[2]?.answer_count).toBe(3);
});

test('a course without marks counts as loaded; updates are read one by one', async () => {
  await maya.ask(tutorCourseGradeRequest(courses.songs), 'TUTOR_COURSE_GRADE_FAILURE');
  await maya.ask(tutorCourseGradeRequest(courses.sails), 'TUTOR_COURSE_GRADE_SUCCESS');
  // The course whose request failed is listed too, in the order of asking.
  expect(tutor().gradebook.loaded.toArray()).toEqual([courses.songs, courses.sails]);
  expect(tutor().gradebook.byId.get(courses.sails)?.grades).toMatchObject([{ quiz_id: items.quiz }]);

  await maya.ask(tutorNotificationsRequest(), 'TUTOR_COURSE_NOTIFICATIONS_SUCCESS');
  const [first] = tutor().notifications.ids.list;
  await maya.ask(tutorMarkNotificationReadRequest(first?.ID), 'TUTOR_COURSE_NOTIFICATIONS_MARK_READ_SUCCESS');
  expect(tutor().notifications.ids.list.map(({ status }) => status)).toEqual(['READ', 'UNREAD', 'READ']);
});

test('the keys live among the phone’s secrets, courses with the rest, and both go with the member', async () => {
  expect(secrets.get('tutorLMS')).toContain('harbour-tutor'); // before any of the rest is kept
  await maya.ask(loadSingleTutorCourse(courses.soup), 'TUTOR_SINGLE_COURSE_SUCCESS');
  const kept = persistorTransform.beforeWrite(tutor());
  expect(JSON.stringify(kept)).not.toContain('harbour-tutor');
  // The keys aren't in what was kept, so afterRead has to bring them back from the secrets.
  const { auth, coursesCache } = persistorTransform.afterRead(kept);
  expect(auth).toEqual({ key: 'harbour-tutor', secret: btoa('harbour-tutor:harbour-tutor-secret') });
  expect(coursesCache.byId.has(String(courses.soup))).toBe(true);

  maya.store.dispatch({ type: 'LOGOUT_SUCCESS' });
  expect(tutor().coursesCache.byId.size).toBe(0);
  // Called for its effect on the secrets: writing a slice without keys removes those stored
  // before.
  persistorTransform.beforeWrite(tutor());
  expect(secrets.get('tutorLMS')).toBeNull();
});

test('another member’s comment in the same words is not the one whose answer was lost', async () => {
  const say = () => tutorLessonCommentsPostRequest(items.canvas, 'Thank you!');
  const [success, failure] = ['TUTOR_LESSON_COMMENTS_POST_SUCCESS', 'TUTOR_LESSON_COMMENTS_POST_FAILURE'];
  const match = { method: 'POST', path: 'fenwix-app/tutor/v1/lessons/:id/comments' };
  const date = new Date().toISOString().slice(0, 19);
  // Same lesson, same words and about the same time as Maya's comment, so just the member tells
  // the two apart.
  const byBen = { kind: 'comment', subject: items.canvas, parent: 0, member: 4, text: 'Thank you!', date };
  await site.control.row({ table: 'tutorTalk', change: byBen });
  // With done false the post is lost, so the second try must send it again; with done true the
  // site has the comment and only the answer is lost. Four tries are made, yet three posts are
  // expected.
  for (const done of [false, true]) {
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done });
    await maya.ask(say(), failure);
    await maya.ask(say(), success);
  }
  expect(await site.control.log({ match })).toHaveLength(3); // the first never got out, the third arrived
});
