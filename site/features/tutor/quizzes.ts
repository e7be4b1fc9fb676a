/*
 * Serves a quiz, opens and ends a member's attempts at it, and marks what was sent. start adds an
 * attempt row or goes on with the one under way; finish has marked compare the answers with the
 * right ones and stores the outcome; result explains a stored attempt question by question. The
 * state lives in the attempt rows, where an empty end means under way. Reading, starting and
 * finishing all reply through quizOf, so the caller sees the new state at once.
 */
import type {
  TutorAttemptRecord,
  TutorAttemptResultRecord,
  TutorQuizQuestion,
  TutorQuizRecord,
} from '@/records/tutor';

import { stamp } from '../../core/clock';
import { list, number, plainText, refuse, text } from '../../core/manners';
import type { Ask, Routes } from '../../core/types';
import type { QuizSheet, TutorAttemptRow, TutorItemRow } from './rows';
import { attemptsOf, enrolmentOf } from './rules';

/**
 * Used for an item without a quiz, so that the code below gets zeros and empty lists instead of
 * undefined. The object is shared and must not be written to.
 */
const noSheet: QuizSheet = {
  minutes: 0,
  passing: 0,
  attempts: 0,
  feedback: 'retry',
  questions: [],
  solutions: {},
};
export const sheetOf = ({ quiz }: TutorItemRow): QuizSheet => quiz ?? noSheet;

const marksOf = ({ questions }: QuizSheet) =>
  questions.reduce((sum, { question }) => sum + Number(question.question_mark), 0);

const isText = ({ question }: TutorQuizQuestion) =>
  ['short_answer', 'open_ended'].includes(question.question_type);

/**
 * Order counts here. The lengths are compared first because every walks only through one: an empty
 * list would otherwise equal any other.
 */
const same = (one: readonly unknown[], other: readonly unknown[]) =>
  one.length === other.length &&
  one.every((each, index) => plainText(text(each)) === plainText(text(other[index])));

/** What a right answer would have sent. */
function rightAnswer({ question, answers }: TutorQuizQuestion, sheet: QuizSheet): unknown[] {
  // Gap and picture texts come from the solutions; for matching and ordering the stored order of
  // the answers is the right one; the rest go by the is_correct flag. Question 103 of the long
  // quiz gives 1031, 1032 and 1034, since 1033 is the hair dryer.
  switch (question.question_type) {
    case 'fill_in_the_blank':
    case 'image_answering':
      return sheet.solutions[question.question_id] ?? [];
    case 'matching':
    case 'image_matching':
    case 'ordering':
      return answers.map(({ answer_id: id }) => id);
    default:
      return answers.flatMap(({ answer_id: id, is_correct: isRight }) => (isRight === '1' ? [id] : []));
  }
}

/** All that can be marked without reading. */
export const rightAnswers = (sheet: QuizSheet): Record<number, unknown> =>
  Object.fromEntries(
    sheet.questions
      .filter(question => !isText(question))
      .map(question => [question.question.question_id, rightAnswer(question, sheet)]),
  );

/** The values of one question, whichever form they came in. */
function givenTo(value: unknown): unknown[] {
  // The value may be an object with answers, an object with answer_id, or the bare value. Strings
  // and arrays have neither field and reach list as they are.
  const record = value as { answers?: unknown; answer_id?: unknown } | undefined;
  return list(record?.answers ?? record?.answer_id ?? value);
}

const compare = (one: string, other: string) => one.localeCompare(other);

const isRight = (question: TutorQuizQuestion, value: unknown, sheet: QuizSheet): boolean => {
  const given = givenTo(value);
  const right = rightAnswer(question, sheet);
  // Ticks may come in any order, so both sides are sorted: 1034, 1031, 1032 is as good as 1031,
  // 1032, 1034. For other kinds the order is part of the answer.
  return question.question.question_type === 'multiple_choice'
    ? same(given.map(text).toSorted(compare), right.map(text).toSorted(compare))
    : same(given, right);
};

/**
 * The status follows from two fields: no end means started, an end with isPending means review, an
 * end alone means finished. Until the end, incorrect_answer stays 0 instead of counting questions
 * not yet answered.
 */
const attemptOf = (row: TutorAttemptRow, sheet: QuizSheet): TutorAttemptRecord => ({
  attempt_id: row.id,
  quiz_id: row.quiz,
  attempt_status: row.ended ? (row.isPending ? 'review_required' : 'attempt_ended') : 'attempt_started',
  attempt_started_at: row.started.replace('T', ' '),
  attempt_ended_at: row.ended ? row.ended.replace('T', ' ') : null,
  total_questions: String(sheet.questions.length),
  total_answered_questions: String(Object.keys(row.given).length),
  total_marks: marksOf(sheet).toFixed(2),
  earned_marks: row.earned.toFixed(2),
  correct_answer: row.right,
  incorrect_answer: row.ended ? sheet.questions.length - row.right : 0,
});

function quizOf(item: TutorItemRow, { site, me }: Ask): TutorQuizRecord {
  const sheet = sheetOf(item);
  const attempts = attemptsOf(site, me?.id, item.id);
  // Time, passing grade and attempt limit appear twice or more, partly as numbers and partly as
  // strings. The copies come from the same sheet fields and have to stay equal.
  return {
    id: item.id,
    course: item.course,
    title: { rendered: item.title },
    content: { rendered: item.text },
    fx_access: { can_access: true },
    quiz_info: {
      total_questions: sheet.questions.length,
      quiz_time: { value: sheet.minutes, type: 'minutes' },
      passing_grade: sheet.passing,
    },
    settings: {
      attempts_allowed: String(sheet.attempts),
      passing_grade: String(sheet.passing),
      feedback_mode: sheet.feedback,
      quiz_auto_start: '0',
      time_limit: { time_value: String(sheet.minutes), time_type: 'minutes' },
      hide_quiz_time_display: '0',
      question_layout_view: 'question_pagination',
      hide_question_number_overview: '0',
      short_answer_characters_limit: '200',
      open_ended_answer_characters_limit: '500',
    },
    quiz_activity: {
      attempts_allowed: String(sheet.attempts),
      attempted_count: attempts.length,
      quiz_attempts: attempts.map(row => attemptOf(row, sheet)),
    },
    quiz_question_ans: sheet.questions,
  };
}

function start(ask: Ask) {
  const { site, me, params } = ask;
  const item = site.db.tutorItems.must(params.id);
  if (!enrolmentOf(site, me?.id, item.course)) refuse(403, 'tutor_not_enrolled', 'Join the course first.');
  const attempts = attemptsOf(site, me?.id, item.id);
  // attempts[0] is the newest. If it is still under way, nothing is added, so starting twice costs
  // no second attempt. Without any attempts the value is undefined, which also differs from the
  // empty string and leads to a new row.
  if (attempts[0]?.ended !== '') {
    const { attempts: most } = sheetOf(item);
    // Zero means no limit. With a limit of 5, the sixth start is refused.
    if (most > 0 && attempts.length >= most) refuse(400, 'tutor_no_attempts', 'You have no attempts left.');
    site.db.tutorAttempts.add({
      member: me?.id ?? 0,
      quiz: item.id,
      started: stamp(site.now()),
      ended: '',
      given: {},
      earned: 0,
      right: 0,
      isPending: false,
    });
  }
  return quizOf(item, ask);
}

/** Marks what can be marked; texts wait for somebody who reads them. */
export function marked(sheet: QuizSheet, given: Record<number, unknown>) {
  const right = sheet.questions.filter(question =>
    isRight(question, given[question.question.question_id], sheet),
  );
  // Texts are taken out again: they have no choices, so their right answer is an empty list, and a
  // blank reply could pass as correct.
  const marked = right.filter(question => !isText(question));
  return {
    given,
    right: marked.length,
    earned: marked.reduce((sum, { question }) => sum + Number(question.question_mark), 0),
    isPending: sheet.questions.some(
      question => isText(question) && givenTo(given[question.question.question_id]).length > 0,
    ),
  };
}

function finish(ask: Ask) {
  const { site, params, body } = ask;
  const item = site.db.tutorItems.must(params.id);
  const attempt = site.db.tutorAttempts.must(body.attempt_id);
  if (attempt.ended) refuse(400, 'tutor_attempt_over', 'This attempt has ended already.');
  const sent = (body.attempt as Record<number, { quiz_question?: Record<number, unknown> }> | undefined)?.[
    attempt.id
  ];
  // Blank answers are dropped, because attemptOf counts the keys of given as answered questions.
  const given = Object.fromEntries(
    Object.entries(sent?.quiz_question ?? {}).filter(([, value]) => givenTo(value).length > 0),
  );
  // Marks and end are written in one change, so that no attempt is ended but unmarked. The check
  // above then keeps it from being marked again.
  site.db.tutorAttempts.change(attempt.id, { ...marked(sheetOf(item), given), ended: stamp(site.now()) });
  return quizOf(item, ask);
}

const typeNames: Readonly<Record<string, string>> = {
  true_false: 'True/False',
  single_choice: 'Single Choice',
  multiple_choice: 'Multiple Choice',
  open_ended: 'Open Ended',
  fill_in_the_blank: 'Fill In The Blanks',
  short_answer: 'Short Answer',
  matching: 'Matching',
  image_matching: 'Image Matching',
  image_answering: 'Image Answering',
  ordering: 'Ordering',
};

function result({ site, me, params }: Ask): TutorAttemptResultRecord[] {
  const attempt = site.db.tutorAttempts.must(params.id);
  if (attempt.member !== me?.id) refuse(403, 'tutor_attempt_denied', 'This attempt is somebody else’s.');
  const sheet = sheetOf(site.db.tutorItems.must(attempt.quiz));
  return sheet.questions.map(question => {
    const { question_id: id, question_type: type, question_title: title } = question.question;
    // Turns answer ids into their titles. A value that matches no answer, such as the gap text
    // 'bigger', is shown as text, and so is the id of an answer with an empty title.
    const words = (values: readonly unknown[]) =>
      values
        .map(value => {
          const answer = question.answers.find(({ answer_id }) => answer_id === number(value));
          return `<p>${answer?.answer_title || text(value)}</p>`;
        })
        .join('');
    const value = attempt.given[id];
    return {
      type: { name: typeNames[type] ?? type },
      title,
      given_answer: words(givenTo(value)),
      correct_answer: words(rightAnswer(question, sheet)),
      result: isText(question) ? 'Pending' : isRight(question, value, sheet) ? 'Correct' : 'Incorrect',
      explanation: type === 'single_choice' ? '<p>Ask whoever has sewn the most.</p>' : '',
    };
  });
}

export function quizRoutes(on: Routes, base: string): void {
  on.get(`${base}/quiz/:id`, 'anyone', ask => quizOf(ask.site.db.tutorItems.must(ask.params.id), ask));
  on.post(`${base}/quiz/:id/start`, 'member', start);
  on.post(`${base}/quiz/:id/complete`, 'member', finish);
  on.get(`${base}/attempt/:id/result`, 'member', result);
}
