import type { Hand } from '../hand';
import { expect, test } from './fixture';

const quizPath = 'fenwix-app/learndash/v1/quiz';
const ofQuiz = { path: `${quizPath}/:id`, method: 'GET' };

test('a quiz whose time ends is handed in without an answer, too, and stands among the results', async ({
  start,
  site,
}) => {
  const limitTime = (more = {}) =>
    site.control.fault({ match: ofQuiz, times: 50, change: { settings: { _timeLimit: 3, ...more } } });
  await limitTime();
  const { phone, member } = await start();
  await member.signIn('lea');
  const showResults = async () => {
    phone.links.arrive(`${site.url}/members/lea`);
    await member.press('Quiz Results');
    await member.read('Making Fast in the Harbour');
  };
  await showResults();
  expect(member.texts().join()).not.toContain('0 of 3 correct');
  phone.links.arrive(`${site.url}/courses/seven-knots/quizzes/making-fast-in-the-harbour/`);
  await member.press('Start Quiz');
  await member.read('0 of 3 questions answered correctly');
  await showResults();
  await member.read('0 of 3 correct');

  await test.step('one that began by itself may go on on another phone: the member is asked to press', async () => {
    await site.control.clear();
    await limitTime({ _autostart: true });
    phone.links.arrive(`${site.url}/courses/seven-knots/quizzes/which-bend-was-that/`);
    await member.read('Your time is up.');
    expect(await site.control.log({ match: { path: `${quizPath}/2000101/save` } })).toHaveLength(0);
    await member.press('Finish');
    await member.read('0 of 2 questions answered correctly');
  });
});

test('the form after a quiz’s questions is there again after a press on Back, and after the app’s end', async ({
  start,
  site,
}) => {
  const url = `${site.url}/courses/bread-from-the-harbour-oven/`;
  const openForm = async (member: Hand) => {
    await member.press('Is It Done Yet?');
    await member.press('Start Quiz');
    for (let question = 1; question < 4; question++) {
      await member.read(`Question ${question} of 4`);
      await member.press('Next');
    }
    await member.read('Question 4 of 4');
    await member.press('Summary');
    await member.press('Finish quiz');
  };
  const { phone, member } = await start();
  await member.signIn('lea');
  phone.links.arrive(url);
  await openForm(member);
  await member.type('How shall we call you?', 'Captain Fontaine');
  await member.press('Do you bake at home?');
  member.back();
  await openForm(member);
  await member.read('Captain Fontaine');
  await member.pause(4000); // what is begun is kept every few seconds

  const { member: later } = await start({ url });
  await openForm(later);
  await later.read('Captain Fontaine');
  await later.press('Finish');
  await later.read('of 4 questions answered correctly');
  const [sent] = await site.control.log({ match: { path: `${quizPath}/:id/save` } });
  expect(sent?.body).toMatchObject({ form: { 1: 'Captain Fontaine' } });
});

test('a quiz that another phone has begun goes on here, and begins anew only when the member wants it', async ({
  start,
  site,
}) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.links.arrive(`${site.url}/courses/first-aid-on-the-water/quizzes/what-comes-first/`);
  await member.read('Start Quiz');
  const other = site.control.as('maya');
  const quiz = `${quizPath}/2000901`;
  const begin = async () => {
    const questions = (await other.post(`${quiz}/start`, {})) as { id: number; question_type: string }[];
    const { id = 0 } = questions.find(question => question.question_type === 'free_answer') ?? {};
    const order = { randomQuestions: true, randomOrder: questions.map(question => question.id) };
    await other.post(`${quiz}/cookies`, { results: order });
    const results = { [id]: { value: 'from there' }, lastQuestion: id, nextQuestion: id, reviewBox: [] };
    await other.post(`${quiz}/cookies`, { results });
  };
  await begin();
  phone.device.go('back');
  phone.device.go('front');
  await member.read('Continue Quiz');
  await other.post(`${quiz}/save`, { answer: {} });
  await member.press('Continue Quiz');
  await member.hear('Handed in already');
  await member.read('Start Quiz');
  await begin();
  await member.press('Start Quiz');
  await member.hear('You have gone on with this on another device.');
  await member.read('from there');
});

test('who opens a quiz again on a slow line hears nothing of another device', async ({ start, site }) => {
  const untimed = { match: ofQuiz, change: { settings: { _timeLimit: 0 } } }; // else it goes on by itself
  await site.control.fault({ ...untimed, times: 50 });
  const { phone, member } = await start();
  await member.signIn('maya');
  const url = `${site.url}/courses/first-aid-on-the-water/`;
  const match = { path: `${quizPath}/:id/cookies` };
  phone.links.arrive(url);
  await member.press('What Comes First?');
  await member.press('Start Quiz');
  await member.press('Next');
  const [, saved] = await site.control.wait({ match, count: 2 }); // the order, then where the member stands
  expect(saved?.body).toMatchObject({ results: { reviewBox: [{}, {}, {}, {}] } }); // the website reads it, too
  member.back();
  await member.gone('of 4');
  await member.settled();
  await site.control.fault({ ...untimed, times: 1, hold: 'slow line' });
  await member.press('What Comes First?');
  await member.press('Start Quiz');
  await member.read('of 4'); // the questions are shuffled, and at some kinds it goes on one earlier
  expect([...phone.dialogs.toasts, ...member.texts()].join()).not.toContain('another device');
  await site.control.release({ name: 'slow line' });
});

test('where another phone has put the questions in another order, none is left out', async ({
  start,
  site,
}) => {
  const titles = [
    'Somebody fell into cold water',
    'What warms somebody',
    'Which number',
    'A cut in the hand',
  ];
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.links.arrive(`${site.url}/courses/first-aid-on-the-water/quizzes/what-comes-first/`);
  await member.press('Start Quiz');
  await member.press('Next');
  const match = { path: `${quizPath}/:id/cookies` };
  const [first] = await site.control.wait({ match, count: 2 }); // the order, then where the member stands
  const { results } = (first?.body ?? {}) as { results?: { randomOrder: number[] } };
  const [one, two, three, four] = results?.randomOrder ?? [];
  const order = { random_order: [one, three, four, two] };
  await site.control.as('maya').post(`${quizPath}/2000901/start`, order);
  phone.device.go('back');
  phone.device.go('front');
  await member.read(titles[(Number(three) % 100) - 1] ?? '');
  await member.read('Question 2 of 4');
});

test('a topic can be completed as soon as another phone has passed its quiz', async ({ start, site }) => {
  const { phone, member } = await start();
  await member.signIn('maya');
  phone.links.arrive(`${site.url}/courses/seven-knots/topics/two-ropes-become-one/`);
  await member.press('Mark Complete');
  await member.read('are still open');
  await member.press('OK');

  const other = site.control.as('maya');
  const answer = { 1: { 0: true, 2: true }, 2: { 0: 'working end' } };
  await other.post(`${quizPath}/2000101/save`, { answer });
  await other.post('fenwix-app/learndash/v1/topics/1900103/incomplete', {}); // some sites leave that to the member
  await member.press('Mark Complete');
  await member.read('Completed');
});
