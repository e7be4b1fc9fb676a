/**
 * @jest-environment ./site/testing/environment.ts
 */

import { Map } from 'immutable';

import { getApi } from '@/api/getApi';
import type { QuizOption, QuizQuestionRecord, QuizResumeRecord } from '@/records/learndash';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { register } from '../register';
import {
  chooseOptions,
  placeItem,
  ratePoint,
  sortOptions,
  untouched,
  writeGaps,
  writeText,
} from './answers/answerStates';
import { noteTries } from './attemptOnSite';
import { attemptToSave, nameSave, orderToSave, resumeAttempt, setReviewEntry, toReview } from './autosave';
import { keepAnswers, withAnswersLeft } from './leftAnswers';
import { mergeAttempts, whereIs } from './otherDevice';
import { canCompleteParent } from './parentCompletion';
import { questionToViewModel } from './questions';
import * as quiz from './quizActions';
import { percentOf, percentTexts } from './results/score';
import { restoreAnswers, valueToSave } from './savedAnswers';
import { faultsOf } from './screen/quizForm';
import type { QuestionState } from './types';

register();

/** As the site may send them: in another order than their positions. */
const options: QuizOption[] = [
  { title: 'c', value: 'vc', pos: 2 },
  { title: 'a', value: 'va', pos: 0 },
  { title: 'b', value: 'vb', pos: 1 },
];
/**
 * Gives question 71 at index 1 with the shared options; `fields` is spread last and wins over
 * these. The options array is the same object in many questions, so a test must not change it in
 * place.
 */
const question = (fields: Partial<QuizQuestionRecord>): QuizQuestionRecord => ({
  id: 71,
  index: 1,
  question_type: 'single',
  options,
  ...fields,
});
const rows: QuizOption[] = [
  { title: 'one', pos: 0 },
  { title: 'two', pos: 1 },
];
/**
 * One entry with two scales of two points each, so that a rating of one can leave the other open.
 */
const scales = question({
  question_type: 'assessment_answer',
  options: [
    [
      { type: 'radio', value: ['1', '2'] },
      { type: 'radio', value: ['1', '2'] },
    ],
  ],
});
/**
 * The rows are in `options`, the items to be placed on them in `options_1`.
 */
const matrix = question({ question_type: 'matrix_sort_answer', options: rows, options_1: options });
const view = (record: QuizQuestionRecord) => questionToViewModel(record, 5);
const write = {
  single: question({}),
  multiple: question({ question_type: 'multiple' }),
  sort: question({ question_type: 'sort_answer' }),
};

// Each row holds a question and the state that an input leaves behind. Saving and restoring it
// must give the same state and the same answer to send, even where a gap is null, a gap's text is
// `{___}`, or only one of two places is filled.
test.each<[name: string, question: QuizQuestionRecord, written: QuestionState]>([
  ['a choice', write.single, chooseOptions(view(write.single), [0], false)],
  ['several choices', write.multiple, chooseOptions(view(write.multiple), [1, 2], true)],
  [
    'a text with signs that phones set',
    question({ question_type: 'free_answer' }),
    writeText('“it’s” – so…'),
  ],
  ['a text with gaps left out', question({ question_type: 'cloze_answer' }), writeGaps(['x', null, '{___}'])],
  [
    'an order',
    write.sort,
    sortOptions(view(write.sort), [options[2], options[0], options[1]] as QuizOption[]),
  ],
  ['a row of two', matrix, placeItem(undefined, options[2] as QuizOption, 2, 1)],
  ['one of two scales', scales, ratePoint(undefined, 1, 0)],
])('%s comes back as it was written', (_name, record, written) => {
  // Goes through JSON text as it would on the way to the site: undefined fields vanish and holes
  // in arrays become null, so a state that depended on either would not come back.
  const value: unknown = JSON.parse(JSON.stringify(valueToSave(record, written.questionInternalState)));
  const restored = restoreAnswers([{ ...record, resume_data: { value } }]).get(1);
  expect(restored?.questionCompleted).toBe(true);
  expect({ ...restored?.questionInternalState }).toEqual(written.questionInternalState);
  // What is sent: null stands for a gap without a text, a hole for nothing.
  expect(JSON.stringify(restored?.apiAnswer)).toBe(JSON.stringify(written.apiAnswer));
});

test('what the site has lost or garbled is no answer', () => {
  // In turn: no resume data, an empty list in its place, a text for a choice, a list for a text,
  // an upload with an empty link, and a type that isn't known. None of them may pass as an answer.
  const broken = [
    question({}),
    question({ resume_data: [] }),
    question({ resume_data: { value: 'x' } }),
    question({ question_type: 'free_answer', resume_data: { value: [1] } }),
    question({ question_type: 'essay', gradedType: 'upload', resume_data: { value: '' } }),
    question({ question_type: 'riddle' as 'essay', resume_data: { value: 'x' } }),
  ];
  // The records get the indexes 1 to 6, because restored answers are kept by index and would
  // otherwise share one key.
  expect(restoreAnswers(broken.map((each, at) => ({ ...each, index: at + 1 }))).size).toBe(0);
});

/**
 * Ids 71 to 73 stand at indexes 1 to 3, so code that mixes up id and index fails here.
 */
const three = [71, 72, 73].map((id, at) => question({ id, index: at + 1 }));
const answered = chooseOptions(view(write.single), [0], false);
/**
 * A question that has a state but no choice yet, which must not count as answered.
 */
const empty = untouched({ selectedIndexes: [] });

// Card 0 is the introduction and cards 1 to 3 are the questions. An open question is shown again,
// so card 2 leads back to 2, while an attempt left at card 3 with everything answered also goes on
// at 2.
test.each([
  { name: 'the introduction', card: 0, states: { 1: answered }, back: 1 },
  { name: 'an open question', card: 2, states: { 1: answered, 2: empty }, back: 2 },
  { name: 'an answered question', card: 3, states: { 1: answered, 2: answered, 3: answered }, back: 2 },
])('an attempt left at $name goes on at card $back', ({ card, states, back }) => {
  // Entry 1 counts from 0 and so belongs to the second question. The place before it gets `{ skip:
  // true }`, which leaves no hole in the list.
  const reviewBox = setReviewEntry([], 1, toReview);
  const record = attemptToSave({
    questions: three,
    states: Map(Object.entries(states).map(([index, state]) => [Number(index), state])),
    card,
    reviewBox,
  });
  const main = record as QuizResumeRecord['main'];
  const resumed = resumeAttempt({ main }, three);
  // Where there is nothing to resume, the attempt counts as beginning at card 1, and the review
  // box isn't compared.
  expect(resumed?.card ?? 1).toBe(back);
  if (resumed) expect([resumed.reviewBox, resumed.marked]).toEqual([[{ skip: true }, { review: true }], [1]]);
});

test.each([
  [[], [{ save: 'a' }, {}, {}]],
  [setReviewEntry([], 1, toReview), [{ skip: true, save: 'a' }, toReview, {}]],
])('the review box %j is saved with an entry per question, and goes on as it was', (reviewBox, saved) => {
  // The save's name goes into the first entry, and the list is filled up to three: an empty box
  // becomes `[{ save: 'a' }, {}, {}]`.
  const main = nameSave({ reviewBox, nextQuestion: 72 }, 'a', 3) as QuizResumeRecord['main'];
  expect(main?.reviewBox).toEqual(saved);
  // `toMatchObject` allows additional fields such as `save` but wants lists of equal length, so
  // the entries that only filled up the box must be gone again.
  expect(resumeAttempt({ main }, three)?.reviewBox).toMatchObject(reviewBox);
});

test('what was answered here since the last save stands beside what came from another device', () => {
  const text = (id: number, index: number, value?: string) =>
    question({ id, index, question_type: 'free_answer', resume_data: value ? { value } : [] });
  // `states` goes by index, `saved` by question id. Question 71 has changed since its save, 72 is
  // as it was saved, 73 has no answer, and 74 is as saved but will be missing on the other side.
  const here = {
    questions: [text(71, 1), text(72, 2), text(73, 3), text(74, 4)],
    states: Map([
      [1, writeText('changed here')],
      [2, writeText('old')],
      [3, untouched({ input: null })],
      [4, writeText('saved over')],
    ]),
    saved: { 71: { value: 'old' }, 72: { value: 'old' }, 74: { value: 'saved over' } },
  };
  // The other device has the questions in another order: 71 is at index 2 there and at 1 here.
  // Matching by index would give answers to the wrong questions.
  const theirs = [text(73, 1, 'from there'), text(71, 2, 'old'), text(72, 3, 'changed there'), text(74, 4)];
  const merged = mergeAttempts(theirs, here);
  // The result follows the order of `theirs`. An own answer stands where it changed after the save
  // (71) or where the other side has none (74); 72 is unchanged here, so the other device's text
  // counts as news.
  expect(
    merged.map(({ question: { id, index }, own, ...is }) => [
      id,
      index,
      own?.apiAnswer,
      is.isNews,
      is.isNewer,
    ]),
  ).toEqual([
    [73, 1, undefined, true, false],
    [71, 2, ['changed here'], false, true],
    [72, 3, undefined, true, false],
    [74, 4, ['saved over'], false, true],
  ]);
});

// An attempt goes on here if the site has one of the places sent from this phone. The last
// question alone doesn't decide: at 72 the name 'b' is ours and 'c' is not. Another order of the
// questions also means elsewhere, even when the place fits.
test.each([
  { name: 'unchanged', main: { lastQuestion: 71, nextQuestion: 72 }, where: 'here' },
  { name: 'never saved', main: undefined, where: 'unsaved' },
  { name: 'as sent last, when that answer got lost', main: { lastQuestion: 72 }, save: 'b', where: 'here' },
  { name: 'further on', main: { lastQuestion: 73 }, where: 'elsewhere' },
  { name: 'corrected at the same question', main: { lastQuestion: 72 }, save: 'c', where: 'elsewhere' },
  { name: 'in another order', main: { lastQuestion: 71, nextQuestion: 72 }, order: [73], where: 'elsewhere' },
])('an attempt that the site has $name goes on: $where', ({ main, save, order = [], where }) => {
  // The earlier place counts as well as the last one sent, since the site may not have received
  // the last.
  const places = [
    { lastQuestion: 71, nextQuestion: 72, save: 'a' },
    { lastQuestion: 72, nextQuestion: undefined, save: 'b' },
  ];
  // A missing `main` stays undefined and gives 'unsaved'. Otherwise the name sits in the first
  // review entry, where `nameSave` puts it.
  const now = { main: main && { ...main, reviewBox: [{ save }] }, items: { randomOrder: order } };
  expect(whereIs(now, { questions: three, places })).toBe(where);
});

// Fractions are cut, not rounded: 2 of 3 is 66.666… and gives '66' and '.66'. In floating point
// `57 / 100 * 100` falls just short of 57, so careless cutting would show 56.99. A total of 0 has
// to give 0 instead of NaN.
test.each([
  [2, 3, '66', '.66'],
  [1, 8, '12', '.5'],
  [57, 100, '57', ''],
  [0, 0, '0', ''],
])('%i of %i is %s%s percent', (correct, total, whole, fraction) => {
  expect(percentTexts({ correct, total })).toEqual([whole, fraction]);
  // One digit means a difference below 0.05, so an uncut 66.667 still agrees with 66.66.
  expect(percentOf({ correct, total })).toBeCloseTo(Number(whole + fraction), 1);
});

test('a form names what is missing and which addresses are none', () => {
  const form = [1, 2, 3].map(id => ({ id, type: 'email', fieldname: '', required: id === 1 }));
  // Field 1 is required and missing, so it is named in both lists. Field 2 is filled in but no
  // address. Field 3 is empty and optional, which is no fault.
  expect(faultsOf({ 1: undefined, 2: 'ann@', 3: '' }, form)).toEqual({
    invalidFields: ['1'],
    invalidEmails: ['1', '2'],
  });
  // Without any values there are no faults either, although field 1 is required.
  expect(faultsOf(null, form)).toEqual({ invalidFields: [], invalidEmails: [] });
});

/**
 * These ids have to exist on the site that `startSite` brings up.
 */
const [firstAid, harbour, welcome] = [2_000_901, 2_000_102, 2_001_001];
const [firstAidCourse, knots, harbourLesson] = [1_700_009, 1_700_001, 1_800_102];

/**
 * Gives an empty list until a start has stored questions, so a lookup finds nothing instead of
 * throwing.
 */
const questionsOf = ({ store }: MemberStore, id: number) =>
  store.getState().singleQuizQuestions?.questions.get(String(id)) ?? [];
const startOf = (id: number, course: number, order: readonly number[] = []) =>
  quiz.quizStartRequested({
    id,
    form: null,
    random_order: order,
    quizAssociatedIds: { course_id: course },
    quizAssociatedCookie: null,
  });
const complete = (id: number, course: number, answers: quiz.QuizAnswers) =>
  quiz.quizCompleteRequested({
    quizId: id,
    answers,
    spentSeconds: 5,
    form: null,
    quizAssociatedIds: { course_id: course },
    course: { id: course },
  });

test('an attempt in an order of its own is saved, goes on, and is handed in once', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  // A function rather than a value, as the store's state is replaced with each change and a record
  // read once would go stale.
  const record = () => maya.store.getState().singleQuiz?.cache.get(String(firstAid));
  const load = () =>
    maya.ask(quiz.quizLoadRequested({ id: firstAid }, firstAidCourse), 'SINGLE_QUIZ_LOAD_SUCCESS');
  await load();
  await maya.ask(startOf(firstAid, firstAidCourse), 'QUIZ_START_SUCCESS');
  const questions = questionsOf(maya, firstAid);
  // Noted before anything is saved, to be compared with the order after the second start.
  const ids = questions.map(({ id }) => id);

  await maya.ask(
    quiz.quizSaveRequested(firstAid, firstAidCourse, orderToSave(questions, [])),
    'QUIZ_SAVE_REQUEST_SUCCESS',
  );
  const text = questions.find(({ question_type: type }) => type === 'free_answer')?.index ?? 0;
  // The card equals the question's index, because the introduction takes card 0.
  const attempt = attemptToSave({
    questions,
    states: Map([[text, writeText('112')]]),
    card: text,
    reviewBox: [],
  });
  await new Promise(resolve => setTimeout(resolve, 1000)); // saves closer to each other are dropped
  await maya.ask(quiz.quizSaveRequested(firstAid, firstAidCourse, attempt), 'QUIZ_SAVE_REQUEST_SUCCESS');

  // The saved attempt reaches the cache only by loading the quiz again; the order for the next
  // start is then read from the site's record, not from what this phone remembers.
  await load();
  const items = record()?.quiz_resume_activity as { data: QuizResumeRecord };
  const order = (items.data.items as { randomOrder: number[] }).randomOrder;
  await maya.ask(startOf(firstAid, firstAidCourse, order), 'QUIZ_START_SUCCESS');
  expect(questionsOf(maya, firstAid).map(({ id }) => id)).toEqual(ids);
  // The reset names a different id, so the states of this quiz have to survive it.
  maya.store.dispatch(quiz.quizReset(firstAid + 1)); // another quiz has ended on a screen above
  const states = maya.store.getState().singleQuizQuestions?.questionsState.get(String(firstAid));
  expect(states?.map(({ apiAnswer }) => apiAnswer).toJS()).toEqual({ [text]: ['112'] });

  const handIn = complete(firstAid, firstAidCourse, { [text]: ['112'] });
  const done = maya.ask(handIn, 'QUIZ_COMPLETE_REQUEST_SUCCESS');
  // The same request within a second: `withoutRepeats` drops it, which is why one hand-in is
  // counted at the end.
  maya.store.dispatch(handIn);
  maya.store.dispatch(quiz.quizScreenLeft(firstAid, firstAidCourse, 5, false)); // a look at another screen
  await done;
  const result = maya.store.getState().singleQuiz?.completed.get(String(firstAid));
  // The one answer given is right, but it isn't enough to pass.
  expect([result?.answers[text]?.isCorrect, result?.is_pass]).toEqual([true, false]);
  expect(record()?.quiz_resume_activity).toBeUndefined();
  // Handing in goes to `save`, whereas the saves of a running attempt go to `cookies`, so the two
  // saves above aren't counted.
  const sent = await site.control.log({ match: { path: 'fenwix-app/learndash/v1/quiz/:id/save' } });
  expect(sent).toHaveLength(1);
});

test('answers that are refused once their quiz is closed are there at the next start', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const begin = async () => {
    await maya.ask(startOf(firstAid, firstAidCourse), 'QUIZ_START_SUCCESS');
    return maya.store.getState().singleQuizQuestions?.questionsState.get(String(firstAid));
  };
  expect((await begin())?.size).toBe(0);
  const text = questionsOf(maya, firstAid).find(each => each.question_type === 'free_answer')?.index ?? 0;
  maya.store.dispatch(quiz.quizAnswerStateChanged(firstAid, text, writeText('112')));
  const match = { path: 'fenwix-app/learndash/v1/quiz/:id/save' };
  // The refusal takes 100 ms, which leaves time to close the screen while the hand-in is still on
  // its way.
  await site.control.fault({ match, times: 1, delay: 100, answer: { status: 403 } });
  const handIn = complete(firstAid, firstAidCourse, { [text]: ['112'] });
  const refused = maya.ask(handIn, 'QUIZ_COMPLETE_REQUEST_FAILURE');
  // Must follow the hand-in at once. A save would end here, but the hand-in has to run on and
  // report its failure.
  maya.store.dispatch(quiz.quizScreenLeft(firstAid, firstAidCourse, 5, true));
  await refused;
  const answers = (await begin())?.toList().map(({ apiAnswer }) => apiAnswer); // the site has shuffled the questions
  expect(answers?.toJS()).toEqual([['112']]);

  await new Promise(resolve => setTimeout(resolve, 1000)); // a second one that follows sooner is dropped
  await maya.ask(handIn, 'QUIZ_COMPLETE_REQUEST_SUCCESS');
  // The success has made the phone forget the attempt, so the next one begins without answers.
  expect((await begin())?.size).toBe(0);
});

test('what no save has reached is there at the next start, unless the site has got another answer since', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  // Looks the text question up anew after each start, as its index may have changed; `write` has
  // to use the index from the latest start.
  const begin = async () => {
    await maya.ask(startOf(firstAid, firstAidCourse), 'QUIZ_START_SUCCESS');
    const text = questionsOf(maya, firstAid).find(each => each.question_type === 'free_answer');
    const states = maya.store.getState().singleQuizQuestions?.questionsState.get(String(firstAid));
    return {
      id: text?.id ?? 0,
      index: text?.index ?? 0,
      answer: states?.get(text?.index ?? 0)?.apiAnswer[0],
    };
  };
  const { index, id } = await begin();
  const write = (at: number, words: string) =>
    maya.store.dispatch(quiz.quizAnswerStateChanged(firstAid, at, writeText(words)));
  // Keeps the answers directly, without a hand-in and without a save reaching the site.
  const leave = () => keepAnswers(maya.store.getState(), firstAid);
  write(index, 'first');
  leave();
  const second = await begin();
  expect(second.answer).toBe('first');
  leave(); // still unsaved
  const third = await begin();
  expect(third.answer).toBe('first');
  write(third.index, 'second');
  leave();
  // A save as another phone would send it, keyed by question id. It comes after 'second' was kept
  // here, and the site's newer answer has to win.
  await site.control.as('maya').post(`fenwix-app/learndash/v1/quiz/${firstAid}/cookies`, {
    results: { [id]: { value: 'from the other phone' }, reviewBox: [], lastQuestion: id },
  });
  const last = await begin();
  expect(last.answer).toBe('from the other phone');

  const choice = questionsOf(maya, firstAid).find(each => each.question_type === 'single');
  // Borrows the finished state of a text and swaps in the inner state of a choice, so the question
  // counts as answered.
  const chosen = { ...writeText('x'), questionInternalState: { selectedIndexes: [0] } };
  maya.store.dispatch(quiz.quizAnswerStateChanged(firstAid, choice?.index ?? 0, chosen));
  leave();
  await site.control.as('maya').post(`fenwix-app/learndash/v1/quiz/${firstAid}/save`, { answer: {} });
  await begin();
  const states = maya.store.getState().singleQuizQuestions?.questionsState.get(String(firstAid));
  expect(states?.size).toBe(0); // handed in there: this is a new attempt
});

test('an attempt that was handed in on another device leaves nothing in the next, though no answer was saved', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  const { store } = maya;
  const begin = async () => {
    await maya.ask(startOf(firstAid, firstAidCourse), 'QUIZ_START_SUCCESS');
    // Awaited so that the tries are noted before any answers are written and kept.
    await store.dispatch(noteTries(firstAid));
    return questionsOf(maya, firstAid).find(each => each.question_type === 'free_answer')?.index ?? 0;
  };
  const answers = () => store.getState().singleQuizQuestions?.questionsState.get(String(firstAid))?.size;
  const write = (index: number) =>
    store.dispatch(quiz.quizAnswerStateChanged(firstAid, index, writeText('112')));
  write(await begin());
  keepAnswers(store.getState(), firstAid);
  await begin();
  expect(answers()).toBe(1);
  // The start has brought the answer back; keeping it again gives the next start something to
  // judge.
  keepAnswers(store.getState(), firstAid);
  // A hand-in from elsewhere. No answer was ever saved on the site, so the number of tries is what
  // can show that the kept answer belongs to a finished attempt.
  await site.control.as('maya').post(`fenwix-app/learndash/v1/quiz/${firstAid}/save`, { answer: {} });
  await begin();
  expect(answers()).toBe(0);
});

test('an order stays as it was when the site shuffles the options anew, saved or not', async () => {
  const site = await startSite();
  const maya = await createMemberStore(site.url, 'maya');
  await maya.ask(startOf(firstAid, firstAidCourse), 'QUIZ_START_SUCCESS');
  const questions = questionsOf(maya, firstAid);
  const sorting = questions.find(each => each.question_type === 'sort_answer') ?? question({});
  const [first, ...others] = sorting.options as QuizOption[];
  // Moves the first option to the end: a, b, c becomes b, c, a.
  const sorted = sortOptions(view(sorting), [...others, first as QuizOption]);
  maya.store.dispatch(quiz.quizAnswerStateChanged(firstAid, sorting.index, sorted));
  // Plays a next start without asking the site: it keeps the answers, lays them over a question as
  // the site might send it, and reads the answer back.
  const atNextStart = (resume_data: QuizQuestionRecord['resume_data']) => {
    const state = maya.store.getState();
    keepAnswers(state, firstAid);
    // Shown as c, b, a, which differs both from the first display and from the chosen order.
    // `toReversed` returns a copy, so `others` stays as it was.
    const shuffled = { ...sorting, options: [...others.toReversed(), first as QuizOption], resume_data };
    return restoreAnswers(withAnswersLeft(state, firstAid, [shuffled])).get(sorting.index)?.apiAnswer;
  };
  // Nothing is saved yet, so the order comes from what the phone kept.
  expect(atNextStart([])).toEqual(sorted.apiAnswer);
  const states = Map([[sorting.index, sorted]]);
  const attempt = attemptToSave({ questions, states, card: 1, reviewBox: [] });
  await maya.ask(quiz.quizSaveRequested(firstAid, firstAidCourse, attempt), 'QUIZ_SAVE_REQUEST_SUCCESS');
  // Now the site returns the saved order as well, and the two together must not disturb it.
  expect(atNextStart({ value: sorted.questionInternalState.order })).toEqual(sorted.apiAnswer);
});

test('a file that was handed in with an answer is there at the next start', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  const start = () => ben.ask(startOf(welcome, 1_700_010), 'QUIZ_START_SUCCESS');
  await start();
  const index = questionsOf(ben, welcome).find(({ gradedType }) => gradedType === 'upload')?.index ?? 0;
  const link = `${site.url}/knot.png`;
  const draft = { uploadResult: { filelink: link, filename: 'knot.png' } };
  // `writeText` supplies the answer to send, a list with the link; the inner state is replaced by
  // that of an upload, from which the file has to be restored.
  const state = { ...writeText(link), questionInternalState: draft };
  ben.store.dispatch(quiz.quizAnswerStateChanged(welcome, index, state));
  keepAnswers(ben.store.getState(), welcome);
  await start();
  const states = ben.store.getState().singleQuizQuestions?.questionsState.get(String(welcome));
  expect(states?.get(index)?.apiAnswer).toEqual([link]);
});

test('answers keep their places on the way to the site', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  await ben.ask(startOf(welcome, 1_700_010), 'QUIZ_START_SUCCESS');
  const ofType = (type: string) => questionsOf(ben, welcome).find(each => each.question_type === type);
  const check = async (type: string, answer: readonly unknown[]) => {
    const index = ofType(type)?.index ?? 0;
    const api = getApi(ben.store.getState().config);
    const { data } = await api.checkAnswer(welcome, index, answer, undefined, 1_700_010).promise;
    return data;
  };
  // The open gap has to travel as null. If it were left out, 'tree' would move into the first gap
  // and be marked wrong.
  expect(await check('cloze_answer', [null, 'tree'])).toMatchObject({
    isCorrect: false,
    sentItems: ['', 'tree'],
    sentItemsCorrect: [false, true],
  });
  const items = ofType('matrix_sort_answer')?.options_1 ?? [];
  const bowline = items.find(({ title }) => title === 'Bowline')?.value;
  // Index 0 stays a hole, which JSON turns into null, so the item remains on the second row. The
  // third row isn't sent at all and comes back as not correct.
  const placed: unknown[] = [];
  placed[1] = bowline;
  expect(await check('matrix_sort_answer', placed)).toMatchObject({ sentItemsCorrect: [false, true, false] });
});

test('a passed quiz lets its lesson be completed at once, and shows in the plan', async () => {
  const site = await startSite();
  const lea = await createMemberStore(site.url, 'lea');
  await lea.ask(startOf(harbour, knots), 'QUIZ_START_SUCCESS');
  const [first, second, third] = questionsOf(lea, harbour);
  // Gives one flag per option in the order shown, true for the titles named, which is how several
  // choices are sent.
  const right = (record: QuizQuestionRecord | undefined, ...titles: string[]) =>
    ((record?.options ?? []) as QuizOption[]).map(({ title }) => titles.includes(title));
  const loop = ((first?.options ?? []) as QuizOption[]).find(({ title }) => title === 'Bowline')?.value;
  // Each type has its own form: the value of the chosen option, a flag per option, and the text
  // itself.
  const answers = { 1: [loop], 2: right(second, 'Sheet bend', 'Double fisherman’s'), 3: ['working end'] };
  // The keys 1 to 3 above only fit if the questions come in the order of their indexes.
  expect(third?.index).toBe(3);
  // Waits for the course instead of the hand-in's own success, so the test also fails if the
  // course isn't loaded again afterwards.
  await lea.ask(complete(harbour, knots, answers), 'SINGLE_COURSE_DETAILS_SUCCESS');
  expect(lea.store.getState().singleQuiz?.completed.get(String(harbour))).toMatchObject({
    is_pass: true,
    result: 100,
  });

  const open = { id: harbour, completed: false };
  // The lesson still lists this quiz as open and its other quiz as done, so `isPassed` alone
  // decides between the two expectations.
  const lesson = { id: harbourLesson, completed: false, lessonQuizzes: [open, { id: 9, completed: true }] };
  const situation = { quizId: harbour, lookUpTable: undefined, topicVM: undefined, topics: [] };
  const lessonVM = lesson as unknown as Parameters<typeof canCompleteParent>[0]['lessonVM'];
  expect(canCompleteParent({ ...situation, lessonVM, isPassed: true })).toBe(true);
  expect(canCompleteParent({ ...situation, lessonVM, isPassed: false })).toBe(false);
});
