/**
 * @jest-environment ./site/testing/environment.ts
 */

import { platformTest } from '@/platform/testing/observe';
import { createMemberStore } from '@/testing/memberStore';
import { pickedFile } from '@/testing/pickedFile';

import { lessonCompleteRequested, singleLessonRequested } from '../courses/data/courseActions';
import { requestSingleTopic, topicCompleteRequested } from '../courses/data/topicActions';
import { register } from '../register';
import { isKindAllowed, isSizeAllowed } from './assignments/pickFile';
import { assignmentRequested, assignmentUploadRequested, deleteAssignment } from './data/assignmentActions';
import { getAssignments } from './data/assignments';
import { courseComment, courseSingleCommentsRequested, deleteCourseComment } from './data/commentActions';
import { getCourseSingleComments } from './data/courseComments';
import { lessonStep, topicStep, videoRules } from './rules';

// Runs while the module loads, before any test below creates its store.
register();

/**
 * The ids have to exist on the test site: a course, two of its lessons, and a topic that the tests
 * open under the kneading lesson.
 */
const bread = 1_700_002;
const [kneading, oven] = [1_800_202, 1_800_203];
const waiting = 1_900_202;

/**
 * The facts each row starts from: an open course with a video address, nothing watched and no
 * steps done. A row names only what differs.
 */
const video = { isWatched: false, areStepsDone: false, isCourseOpen: true, videoUrl: 'clip.mp4' };
test.each([
  ['no wishes at all', {}, 'showComplete isUnlocked'],
  ['before', { video: { shown: 'BEFORE' } }, 'showVideo showComplete completeDisabled'],
  ['before, watched', { video: { shown: 'BEFORE' }, isWatched: true }, 'showVideo showComplete isUnlocked'],
  ['after, steps open', { video: { shown: 'AFTER' } }, 'completeDisabled isUnlocked'],
  [
    'after, steps done',
    { video: { shown: 'AFTER' }, areStepsDone: true },
    'showVideo completeDisabled isUnlocked',
  ],
  ['unknown course', { isCourseOpen: false }, 'showComplete completeDisabled isUnlocked'],
  ['settings without a video', { video: undefined }, 'completeDisabled'],
] as const)('the page around a video: %s', (_name, facts, expected) => {
  // The row is spread last, so it overrides the defaults. That holds for an explicit undefined
  // too: the last row really removes the video settings, while the first row keeps the empty wish.
  const rules = videoRules({ ...video, video: { shown: '' }, ...facts });
  // Turns the rules into the names of those that are true, in the order videoRules returns its
  // keys. The expected strings depend on that order, so reordering the keys there fails these
  // rows.
  expect(Object.entries(rules).flatMap(([name, is]) => (is ? name : []))).toEqual(expected.split(' '));
});

/**
 * Shared by lessons and topics: nothing running, nothing completed, no undo, no time left to wait
 * for.
 */
const open = { isCompleting: false, isCompleted: false, mayUndo: false, isTimeLeft: false };
test('what has to be done before a lesson or topic is complete, in this order', () => {
  const lesson = { ...open, areQuizzesDone: true, topics: [{ completed: true }] };
  expect(lessonStep(lesson)).toBe('complete');
  // Everything is open here at once, and the quizzes are named first. The next case has the
  // quizzes done and names the time ahead of the topics.
  expect(lessonStep({ ...lesson, areQuizzesDone: false, isTimeLeft: true, topics: [{}] })).toBe('quizzes');
  expect(lessonStep({ ...lesson, isTimeLeft: true, topics: [{}] })).toBe('time');
  // A lesson whose topics are undefined counts as having topics to do, not as having none.
  expect(lessonStep({ ...lesson, topics: undefined })).toBe('topics');
  // A completed lesson offers the way back only because mayUndo is set as well; the last topic
  // case shows completion without it.
  expect(lessonStep({ ...lesson, isCompleted: true, mayUndo: true })).toBe('incomplete');
  const topic = { ...open, quizzes: [{ completed: false }] };
  expect(topicStep(topic)).toBe('quizzes');
  // For a topic the time comes before the quizzes, the reverse of the lesson: the quiz is still
  // open here, yet the answer is the time.
  expect(topicStep({ ...topic, isTimeLeft: true })).toBe('time');
  // Quizzes that are null hold nothing back, unlike the undefined topics of a lesson above.
  expect(topicStep({ ...topic, quizzes: null })).toBe('complete');
  expect(topicStep({ ...topic, isCompleted: true })).toBe('nothing');
});

test('files are taken by kind and size', () => {
  const settings = { file_extensions: ['jpg'], file_size_limit: '2' };
  // Listing jpg also lets jpeg through. A kind that isn't listed is refused, and so is a name
  // without an extension.
  expect(['a.jpeg', 'a.png', 'a'].map(name => isKindAllowed(name, settings))).toEqual([true, false, false]);
  // The limit arrives as text. With '2' the last size taken is 2,102,394, a little above 2 × 1024
  // × 1024 = 2,097,152, and one more is refused. An unknown size passes.
  expect([2_102_394, 2_102_395, undefined].map(size => isSizeAllowed(size, settings))).toEqual([
    true,
    false,
    true,
  ]);
});

test('a topic is completed with the time that was spent; the lesson hears of it', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'lea');
  // The lesson is loaded before its topic, and the topic before it is completed, so each step
  // finds the earlier one in the store.
  await ask(singleLessonRequested({ id: kneading }, bread), 'SINGLE_LESSON_LOAD_SUCCESS');
  await ask(requestSingleTopic({ id: waiting, lesson: kneading }, bread), 'SINGLE_TOPIC_LOAD_SUCCESS');
  const answer = await ask(
    topicCompleteRequested('complete', waiting, kneading, bread),
    'SINGLE_TOPIC_COMPLETE_SUCCESS',
    'SINGLE_TOPIC_COMPLETE_FAILURE',
  );
  expect(answer).toMatchObject({ topic: { id: waiting, completed: true } });
  // The lesson's cached topics are read under its id as a string. Both have to be complete, which
  // shows that the change reached this list and not just the topic itself.
  const topics = store.getState().singleLesson?.topicsCache.get(String(kneading));
  expect(topics?.map(({ completed }) => completed)).toEqual([true, true]);
});

test('what keeps a lesson from being complete is told, whatever is open', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'lea');
  // No lesson is loaded beforehand in this test, so the reason has to be stored and shown without
  // one being open.
  await ask(lessonCompleteRequested('complete', kneading, bread), 'LESSON_COMPLETE_REQUEST_FAILURE');
  const reason = store.getState().singleLesson?.completeErrorCode;
  expect(reason).toEqual(expect.any(String));
  // The alert must carry the very reason that was stored, whatever its wording.
  expect(platformTest.calls('dialogs', 'alert')).toMatchObject([
    { args: ['This lesson can’t be completed yet', reason] },
  ]);
});

test('a member hands in a file, talks about it, and takes it back', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'lea');
  await ask(assignmentRequested(bread, oven, true), 'ASSIGNMENT_REQUEST_SUCCESS');
  // An empty list, not undefined: the request has been answered and there is nothing in it yet.
  expect(getAssignments(store.getState())).toEqual([]);
  const file = { uri: await pickedFile('oven.png'), name: 'oven.png' };
  await ask(
    assignmentUploadRequested(file, oven, () => undefined),
    'ASSIGNMENT_UPLOAD_SUCCESS',
  );
  // If the list were missing, handedIn would be undefined and the match below would fail. The
  // fallback to 0 further down therefore only satisfies the types.
  const [handedIn] = getAssignments(store.getState()) ?? [];
  expect(handedIn).toMatchObject({ title: { rendered: 'oven.png' }, lesson: oven });

  const id = handedIn?.id ?? 0;
  const place = { lesson_topic_id: oven, assignment_id: id, isAssignmentComments: true };
  // The post of these comments is the assignment, given as text, while place also names the lesson
  // it belongs to. A parent of 0 starts a new thread.
  const say = (content: string, parent: number) =>
    ask(courseComment({ content, parent, post: String(id), ...place }), 'COURSE_COMMENT_SUCCESS');
  await ask(courseSingleCommentsRequested(true, id, oven, true), 'COURSE_SINGLE_COMMENTS_SUCCESS');
  await say('Hot enough?', 0);
  // Read before the answer is sent, because the answer needs the question's id as its parent.
  const [question] = getCourseSingleComments(store.getState());
  await say('Nearly.', question?.id ?? 0);
  // The answer hangs under the question instead of standing beside it, yet the assignment counts
  // both, as the text '2'.
  expect(getCourseSingleComments(store.getState())[0]?.children).toHaveLength(1);
  expect(getAssignments(store.getState())?.[0]?.comments_count).toBe('2');
  // This comment belongs to the kneading lesson while the assignment's comments are the ones in
  // the store. It succeeds, but must not join them, so the top level still has one entry.
  const elsewhere = { lesson_topic_id: kneading, isAssignmentComments: false }; // sent from there, and late
  await ask(
    courseComment({ content: 'Dough!', parent: 0, post: kneading, ...elsewhere }),
    'COURSE_COMMENT_SUCCESS',
  );
  expect(getCourseSingleComments(store.getState())).toHaveLength(1);
  // Only the question is deleted. Its answer still counts, which takes the number from 2 to 1 and
  // not to 0.
  await ask(
    deleteCourseComment({ comment_id: question?.id ?? 0, ...place }),
    'COURSE_COMMENT_DELETE_SUCCESS',
  );
  expect(getAssignments(store.getState())?.[0]?.comments_count).toBe('1'); // the answer

  await ask(deleteAssignment(id, oven), 'ASSIGNMENT_DELETE_SUCCESS');
  expect(getAssignments(store.getState())).toEqual([]);
});
