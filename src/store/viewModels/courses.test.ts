/*
 * Checks the view models of lessons, topics and quizzes against small partial records. The tables
 * name just the fields that matter to a case. Much of it is about values that come in several
 * forms, such as titles as text or rendered, and about what stands in for missing ones.
 */
import type { LearnTopicRecord, QuizRecord } from '@/records/learndash';

import { _topicToViewModel, learnTopicToViewModel, lessonToViewModel } from './courses';
import { quizToViewModel } from './quizzes';

/**
 * Access to the course but not to the content, so that a case shows which of the two a timer goes
 * by.
 */
const timed = { duration: { min: 60 }, has_course_access: true, has_content_access: false };
const blocks = [{ type: 'core/heading', render: '<h2>Tea</h2>' }];

// A title given as plain text stays as it is, entity and space included, while a rendered one is
// decoded and trimmed. Progress is the share of completed topics, one of three being 33.3 percent;
// a completed lesson has 100 with no topics or with bare ids, which can't tell whether they are
// done.
test.each<[what: string, lesson: Parameters<typeof lessonToViewModel>[0], expected: object]>([
  ['a plain title', { title: 'Tea &amp; Cake ' }, { title: 'Tea &amp; Cake ' }],
  ['a rendered title', { title: { rendered: 'Tea &amp; Cake ' } }, { title: 'Tea & Cake' }],
  [
    'one topic of three done',
    { topics: [{ completed: true }, {}, {}] },
    { progression: 100 / 3, topicsCount: 3 },
  ],
  ['no topics, done', { completed: true }, { progression: 100, topicsCount: 0 }],
  ['ids of topics, done', { completed: true, topics: [1, 2] }, { progression: 100, topicsCount: 2 }],
  ['time to stay', timed, { requireTimer: true, timerRequiredTime: 60 }],
  ['time to stay, done', { ...timed, completed: true }, { requireTimer: false }],
  ['no time to stay', { ...timed, duration: [] }, { requireTimer: false, timerRequiredTime: 0 }],
  ['no access', { ...timed, has_course_access: false }, { requireTimer: false }],
  [
    'blocks as text',
    { id: 4, content_native: JSON.stringify(blocks) },
    { contentNative: [{ ...blocks[0], generatedId: expect.stringMatching(/^pageId:lesson-4, /) as string }] },
  ],
  ['broken blocks', { content_native: '[{' }, { contentNative: [] }],
  ['no video', {}, { video: {}, videoUrl: undefined }],
  ["PHP's empty settings", { settings: [] }, { settings: { video: { shown: '', show_controls: true } } }],
])('lesson with %s', (_what, lesson, expected) => expect(lessonToViewModel(lesson)).toMatchObject(expected));

test('the screen of a topic asks for access to its content, a list for access to the course', () => {
  const topic: Partial<LearnTopicRecord> = { id: 2, lesson: 4, ...timed };
  // No timer here, for `has_content_access` is false, though the 60 seconds are still told. The
  // row below has one, since it goes by `has_course_access`; the two also name these fields
  // differently.
  expect(_topicToViewModel(topic)).toMatchObject({
    requiredTimer: false,
    duration: 60,
    video: undefined,
    quizzes: null,
  });
  const open = jest.fn();
  const row = learnTopicToViewModel(topic, open);
  expect(row).toMatchObject({
    requireTimer: true,
    requiredTime: 60,
    progression: 0,
    parent: { name: '', id: 4 },
  });
  row.onPress();
  // The callback gets the record, not the row made from it.
  expect(open).toHaveBeenCalledWith(topic);
});

/**
 * The order of the questions lies among the saved items, and `quizSavedAnswers` is expected to
 * hold all of `data`, these two fields included.
 */
const resumed = { data: { items: { randomQuestions: true, randomOrder: [3, 1] } } };

// Unlike a lesson's, a quiz's plain title is decoded and trimmed. A limit of 0 means no limit and
// becomes `undefined`, and an empty list as resume activity counts as nothing saved.
test.each<[what: string, quiz: Partial<QuizRecord>, expected: object]>([
  ['a plain title', { title: ' Tea &amp; Cake' }, { title: 'Tea & Cake' }],
  [
    'no time limit',
    { settings: { _timeLimit: 0 } },
    { timeLimit: undefined, titleHidden: null, showPoints: false },
  ],
  ['a time limit', { settings: { _timeLimit: 90, _showPoints: true } }, { timeLimit: 90, showPoints: true }],
  [
    'nothing saved',
    { quiz_resume_activity: [] },
    { quizSavedAnswers: {}, quizSavedQuestionRandom: false, quizSavedQuestionOrder: [] },
  ],
  [
    'saved answers',
    { quiz_resume_activity: resumed },
    { quizSavedAnswers: resumed.data, quizSavedQuestionRandom: true, quizSavedQuestionOrder: [3, 1] },
  ],
  [
    'saving',
    { settings: { _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 20 } } },
    { quizSaving: true, quizSavingTimeout: 20 },
  ],
])('quiz with %s', (_what, quiz, expected) => expect(quizToViewModel(quiz)).toMatchObject(expected));
