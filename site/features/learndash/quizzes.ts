/*
 * Runs the quizzes: it starts them, checks single answers, keeps what is under way, marks what is
 * handed in, and serves leaderboards, links and earlier attempts. Starting gives a signed-in
 * member one open attempt per quiz, which holds the order of questions and the start time.
 * Checking and handing in read that order to match answers to questions, and handing in replaces
 * the open attempt with a finished one. Visitors have no stored attempt. Questions have two
 * numbers: an id from their written place, and an index from 1 for the place where they were
 * shown.
 */
import type {
  LeaderboardRecord,
  QuizAttemptRecord,
  QuizQuestionRecord,
  QuizRecord,
  QuizResultRecord,
  QuizResumeRecord,
  QuizVerdictRecord,
} from '@/records/learndash';

import { stamp } from '../../core/clock';
import { ids, list, number, refuse, sorted, text } from '../../core/manners';
import { sitePage } from '../../core/pages';
import { randomOf } from '../../core/random';
import type { Ask, Feature, Links, Routes, Site } from '../../core/types';
import { firstGenerated, members } from '../members/names';
import { quizzes } from './names';
import { isDone, lockOf, setDone } from './progress';
import { judge, questionRecord, sentOf } from './quizMarks';
import { sheetOf } from './quizSheets';
import type { QuizRow } from './rows';

/**
 * A row for each time a quiz is handed in, so a member can have several for one quiz. Result and
 * score can differ: with points of 1, 2 and 1 and just the double one right, the score is 1 of 3
 * but the result 50.
 */
interface AttemptRow {
  id: number;
  member: number;
  quiz: number;
  date: string;
  result: number; // percent of the points
  score: number; // right answers
  count: number;
  points: number;
  possible: number;
}

/** An attempt under way, as the app last told of it. */
interface OpenAttemptRow {
  id: number;
  member: number;
  quiz: number;
  /**
   * Has no time zone in it; secondsSince() adds the Z and so reads it as UTC.
   */
  started: string;
  order: number[]; // questions; empty: as they are written
  /**
   * Missing until the app has told of a position; quizDetails() offers to resume only when it is
   * there.
   */
  main?: Exclude<QuizResumeRecord['main'], undefined>;
  /**
   * The keys are question ids, not shown numbers, so the answers still fit when the order changes.
   */
  values: Readonly<Record<string, unknown>>; // by question
}

/**
 * Holds the name itself rather than the member's id, so an entry keeps the name it was made with.
 */
interface LeaderRow {
  id: number;
  quiz: number;
  name: string;
  date: string;
  point: number;
  result: number;
}

declare module '../../core/types' {
  interface Tables {
    quizAttempts: AttemptRow;
    openAttempts: OpenAttemptRow;
    quizLeaders: LeaderRow;
  }
}

export const firstQuizIds: Feature['firstIds'] = {
  quizAttempts: 2_200_001,
  openAttempts: 2_300_001,
  quizLeaders: 2_400_001,
};

/** For an answer that was under way when the time was over. */
const grace = 60; // seconds

/**
 * Quiz 17 has the questions 1701, 1702 and so on; placeOf() turns 1702 back into place 1. This
 * holds up to 99 questions.
 */
const questionId = (quiz: number, place: number) => quiz * 100 + place + 1;

const openAttemptOf = ({ site, me }: Ask, quiz: number) =>
  me && site.db.openAttempts.by('quiz', quiz).find(({ member }) => member === me.id);

/** What the screen of a quiz needs beside its name. */
export function quizDetails(row: QuizRow, ask: Ask): Partial<QuizRecord> {
  const { site } = ask;
  const sheet = sheetOf(row.id);
  const open = openAttemptOf(ask, row.id);
  // Needed for menu_order, which counts from 1 within the course. indexOf compares by identity, so
  // a copied row would come out as 0.
  const siblings = site.db.quizzes.by('course', row.course);
  const at = (html: string) => html.replaceAll('="/', `="${site.url}/`);
  return {
    content: { rendered: at(sheet.text) },
    menu_order: siblings.indexOf(row) + 1,
    mode: sheet.mode,
    settings: sheet.settings,
    form: sheet.form ?? false,
    materials: at(sheet.materials ?? ''),
    quiz_resume_activity: open?.main
      ? {
          data: {
            items: { randomQuestions: open.order.length > 0, randomOrder: open.order },
            main: open.main,
          },
        }
      : { data: [] },
  };
}

/**
 * The gate for starting, checking, keeping, handing in and uploading: they call it before they
 * touch anything, so a locked quiz ends in a 403 with nothing changed.
 */
const quizOf = (ask: Ask): QuizRow => {
  const row = ask.site.db.quizzes.must(ask.params.id);
  const lock = lockOf(ask, row);
  if (lock) refuse(403, lock.code, lock.message);
  return row;
};

/**
 * An order sent along wins if it has as many ids as the quiz has questions and all of them belong
 * to it; a list of three for four questions is ignored. Otherwise the written order holds or, with
 * _questionRandom, one drawn from the name. As start() puts the start time into that name, a later
 * start draws anew.
 */
function orderOf(quiz: number, wanted: readonly number[], name: string): number[] {
  const { questions, settings } = sheetOf(quiz);
  const written = questions.map((_, place) => questionId(quiz, place));
  if (wanted.length === written.length && wanted.every(id => written.includes(id))) return [...wanted];
  if (!settings._questionRandom) return written;
  const random = randomOf(name);
  return written
    .map(id => ({ id, at: random() }))
    .sort((one, other) => one.at - other.at)
    .map(({ id }) => id);
}

/**
 * An id from elsewhere can give a place that has no question, so callers have to expect undefined.
 */
const placeOf = (id: number) => (id % 100) - 1;

function start(ask: Ask): QuizQuestionRecord[] {
  const { site, me, body } = ask;
  const { id: quiz } = quizOf(ask);
  const { questions } = sheetOf(quiz);
  const open = openAttemptOf(ask, quiz);
  const started = stamp(site.now());
  const order = orderOf(quiz, ids(body.random_order), `${quiz} ${started}`);
  // Starting again renews time and order but leaves the kept answers alone, so they can go out
  // with the questions below.
  if (open) site.db.openAttempts.change(open.id, { started, order });
  else if (me) site.db.openAttempts.add({ member: me.id, quiz, started, order, values: {} });
  // The index is the place in the order, even if an id before it was dropped. inOrder() counts the
  // same way, and the numbers have to agree for answers to find their question.
  return order.flatMap((id, position) => {
    const question = questions[placeOf(id)];
    if (!question) return [];
    // Compared with undefined and not for truth, so that a kept false, 0 or empty text still comes
    // back.
    const saved = open?.values[id];
    return [
      {
        ...questionRecord(question, id, position + 1),
        ...(saved !== undefined && { resume_data: { value: saved } }),
      },
    ];
  });
}

/** The questions as the member got them, each by its number. */
const inOrder = (ask: Ask, quiz: number) => {
  const order = openAttemptOf(ask, quiz)?.order ?? orderOf(quiz, [], '');
  return order.flatMap((id, position) => {
    const question = sheetOf(quiz).questions[placeOf(id)];
    return question ? [{ question, id, index: position + 1 }] : [];
  });
};

function check(ask: Ask): QuizVerdictRecord {
  const { id: quiz } = quizOf(ask);
  // Just the first entry counts: its key is the shown number and its value the answer. An empty
  // answer leaves nothing to look up and ends in the 400 below.
  const [sent] = Object.entries(sentOf(ask.body.answer));
  const asked = inOrder(ask, quiz).find(each => String(each.index) === sent?.[0]);
  if (!asked) return refuse(400, 'learndash_json_question_invalid', 'This question is no longer here.');
  return judge(asked.question, asked.id, sent?.[1]);
}

/** The app tells of the order once, then of where the member stands and what they have answered. */
function keep(ask: Ask) {
  const { site, me, body } = ask;
  const { id: quiz } = quizOf(ask);
  const open = openAttemptOf(ask, quiz);
  // No error for visitors or before a start; the app is merely told that nothing was kept.
  if (!me || !open) return { saved: false };
  // The five named keys tell of position and order; whatever else is in the results is taken as an
  // answer under its question id.
  const { reviewBox, lastQuestion, nextQuestion, randomOrder, randomQuestions, ...answers } = sentOf(
    body.results,
  );
  const box = list(reviewBox) as NonNullable<NonNullable<OpenAttemptRow['main']>['reviewBox']>;
  // A message about the order ends here, so the position and the answers kept so far stay
  // untouched.
  if (randomQuestions) {
    site.db.openAttempts.change(open.id, { order: ids(randomOrder) });
    return { saved: true };
  }
  // Both parts are built from this message alone, with nothing merged in from before, so the app
  // has to send all answers each time. A last question of 0 is kept as null.
  site.db.openAttempts.change(open.id, {
    main: {
      reviewBox: box,
      lastQuestion: number(lastQuestion) || null,
      ...(nextQuestion !== undefined && { nextQuestion: number(nextQuestion) }),
    },
    values: Object.fromEntries(Object.entries(answers).map(([id, entry]) => [id, sentOf(entry).value])),
  });
  return { saved: true };
}

const secondsSince = (site: Site, date: string) =>
  Math.max(0, Math.round((site.now().getTime() - Date.parse(`${date}Z`)) / 1000));

/**
 * The mean over the attempts of all members, not rounded, and 0 while there are none. hand() asks
 * for it after adding the new attempt, which is therefore included.
 */
const averageOf = (site: Site, quiz: number) => {
  const results = site.db.quizAttempts.by('quiz', quiz).map(({ result }) => result);
  return results.length === 0 ? 0 : results.reduce((sum, each) => sum + each, 0) / results.length;
};

function hand(ask: Ask): QuizResultRecord {
  const { site, me, body } = ask;
  const row = quizOf(ask);
  const sheet = sheetOf(row.id);
  const open = openAttemptOf(ask, row.id);
  // Without an open attempt there is no start to count from, so the time is 0.
  const time = open ? secondsSince(site, open.started) : 0;
  const limit = sheet.settings._timeLimit;
  // With a limit of 300 seconds, 360 still pass and 361 are refused. The refusal comes before
  // anything is written, so the attempt stays open until it is started anew.
  if (limit && time > limit + grace)
    refuse(400, 'learndash_json_quiz_time_over', 'The time is over. Please start anew.');

  const sent = sentOf(body.answer);
  // Goes through all questions and not just the answers sent, so one left out is judged with
  // undefined and still adds to the possible points.
  const judged = inOrder(ask, row.id).map(({ question, id, index }) => ({
    index,
    category: question.category ?? '',
    points: question.points ?? 1,
    verdict: judge(question, id, sent[index]),
  }));
  const possible = judged.reduce((sum, { points }) => sum + points, 0);
  const awarded = judged.reduce((sum, { points, verdict }) => sum + (verdict.isCorrect ? points : 0), 0);
  // Percent with two decimals: 1 of 3 points is 3333.33, rounded to 3333 and divided to 33.33. The
  // check for 0 keeps a quiz without points from giving NaN.
  const result = possible === 0 ? 0 : Math.round((10_000 * awarded) / possible) / 100;
  const isPassed = result >= sheet.passMark;
  // Has to come after the judging, since inOrder() reads the order from this row.
  if (open) site.db.openAttempts.remove(open.id);
  if (me) {
    site.db.quizAttempts.add({
      member: me.id,
      quiz: row.id,
      date: stamp(site.now()),
      result,
      score: judged.filter(({ verdict }) => verdict.isCorrect).length,
      count: judged.length,
      points: awarded,
      possible,
    });
    // The first pass marks the quiz as done; failing it later does not take that back.
    if (isPassed && !isDone(site, me.id, row.id)) setDone(site, me.id, row.id);
  }
  const categories = [...new Set(judged.map(({ category }) => category).filter(name => name !== ''))];
  const filename = `Certificate ${row.title}.pdf`;
  return {
    answers: Object.fromEntries(judged.map(({ index, verdict }) => [index, verdict])),
    result,
    average_result: averageOf(site, row.id),
    is_pass: isPassed,
    passing_percentage: sheet.passMark,
    time,
    awarded_points: awarded,
    possible_points: possible,
    message: isPassed
      ? '<p>Well done. The harbour master lifts his cap.</p>'
      : '<p>Not quite yet. Have a look at the lessons and come back.</p>',
    cats: categories.map(name => {
      // Counts questions, not points: of a free answer worth 1 and a cloze worth 2 in one
      // category, the cloze alone gives 50. The names come from the judged questions themselves,
      // so the list is not empty and the division holds.
      const own = judged.filter(({ category }) => category === name);
      const right = own.filter(({ verdict }) => verdict.isCorrect);
      return { name, result: Math.round((100 * right.length) / own.length) };
    }),
    ...(sheet.hasCertificate &&
      isPassed && {
        certificate: {
          link: `${site.url}/wp-content/uploads/members-only/file/${encodeURIComponent(filename)}`,
          filename,
        },
      }),
  };
}

function upload(ask: Ask) {
  const { site, me, files } = ask;
  quizOf(ask);
  // The file is kept under member 0 for a visitor. No answer is noted here; the essay is judged by
  // the text sent in its first slot.
  const file = files.attachment ?? refuse(400, 'learndash_json_upload_missing', 'Please choose a file.');
  const { path } = site.uploads.keep('document', me?.id ?? 0, file);
  return { filelink: `${site.url}${path}`, filename: file.name };
}

const leaders = ({ site, params }: Ask): LeaderboardRecord[] =>
  sorted(site.db.quizLeaders.by('quiz', number(params.id)), ({ result }) => result, 'desc').map(
    ({ name, date, point, result }) => ({ name, date, point, result }),
  );

/**
 * Newest first. A quiz that is gone leaves its attempt in the list with an empty title.
 */
const attemptsOf = ({ site, me }: Ask): QuizAttemptRecord[] =>
  sorted(site.db.quizAttempts.by('member', me?.id ?? 0), ({ date }) => date, 'desc').map(row => ({
    quiz: { ID: row.quiz, post_title: site.db.quizzes.get(row.quiz)?.title ?? '' },
    Date: row.date,
    result: row.result,
    score: row.score,
    count: row.count,
    awarded_points: row.points,
    possible_points: row.possible,
  }));

export function quizRoutes(on: Routes): void {
  const learn = 'fenwix-app/learndash/v1/quiz';
  // Stands before the route with :id, whose pattern would fit this path as well.
  on.get(`${learn}/user_quizdata`, 'member', attemptsOf);
  on.get(`${learn}/:id`, 'anyone', ask => ask.site.show.quiz(ask.site.db.quizzes.must(ask.params.id), ask));
  on.post(`${learn}/:id/start`, 'anyone', start);
  on.post(`${learn}/:id/check`, 'anyone', check);
  on.post(`${learn}/:id/cookies`, 'anyone', keep);
  // Despite its path, save ends the attempt and marks it; what is still under way goes to cookies.
  on.post(`${learn}/:id/save`, 'anyone', hand);
  on.post(`${learn}/:id/upload`, 'anyone', upload);
  on.get(`${learn}/:id/leaderboard`, 'anyone', leaders);
  on.post(`${learn}/:id/leaderboard`, 'member', ask => {
    const { site, me, params, body } = ask;
    return site.db.quizLeaders.add({
      quiz: number(params.id),
      name: me?.name ?? '',
      date: stamp(site.now()),
      point: number(body.point),
      result: Number(text(body.result)) || 0,
    });
  });
}

/**
 * The slug of a quiz is looked for within the course of the address, so two courses may use the
 * same one.
 */
const bySlug = ({ site, params }: Ask): QuizRow =>
  site.db.courses
    .by('slug', params.slug ?? '')
    .flatMap(({ id }) => site.db.quizzes.by('course', id))
    .find(({ slug }) => slug === params.quiz) ??
  refuse(404, 'learndash_json_quiz_invalid_id', 'Invalid quiz ID.');

export function quizLinks(on: Links): void {
  on('/courses/:slug/quizzes/:quiz', {
    resolve: ask => {
      const row = bySlug(ask);
      const { course, lesson, topic } = row;
      // The ids of course, lesson and topic are spread last and so replace whatever the quiz
      // record has under these names.
      return {
        url: '',
        action: 'open_sfwd-quiz',
        namespace: 'fxapp_lms',
        item_id: row.id,
        _embedded: { quiz: [{ ...ask.site.show.quiz(row, ask), course, lesson, topic }] },
      };
    },
    page: ask => {
      const row = bySlug(ask);
      return sitePage(ask, row.title, quizDetails(row, ask).content?.rendered ?? '');
    },
  });
}

/** Others have taken the quizzes before. */
export function seedQuizzes(site: Site): void {
  const { db } = site;
  const attempt = (member: number, quiz: number, days: number, score: number) => {
    const { questions } = sheetOf(quiz);
    const possible = questions.reduce((sum, { points = 1 }) => sum + points, 0);
    // Which questions were right is not made up, so the points follow the share of right answers:
    // 2 of 3 in the harbour quiz is 2.67 of 4 points, rounded to 3, and the result is 75.
    const points = Math.round((possible * score) / questions.length);
    const result = Math.round((10_000 * points) / possible) / 100;
    const date = stamp(site.ago(`${days}d`));
    const given = { quiz, date, result };
    db.quizAttempts.add({ ...given, member, score, count: questions.length, points, possible });
    db.quizLeaders.add({ ...given, name: db.members.get(member)?.name ?? '', point: points });
  };
  // With four questions this is 25, below the pass mark of 75; the attempt a day later has all
  // four right.
  attempt(members.maya, quizzes.firstAid, 19, 1);
  attempt(members.maya, quizzes.firstAid, 18, 4);
  attempt(members.lea, quizzes.bends, 40, 2);
  attempt(members.lea, quizzes.harbour, 39, 3);
  attempt(members.lea, quizzes.knots, 38, 6);
  // The remainders keep the score within the number of questions: 1, 2, 3, 4, 1, 2 for the four
  // about bread and 1, 2, 3, 1, 2, 3 for the three of the harbour.
  for (let place = 0; place < 6; place++) {
    attempt(firstGenerated + place, quizzes.bread, 3 + place, 1 + (place % 4));
    attempt(firstGenerated + place, quizzes.harbour, 30 + place, 1 + (place % 3));
  }
}
