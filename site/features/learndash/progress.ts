/*
 * Answers what a member has done, which courses are theirs and why something stays closed. stepsOf
 * is the base: it flattens a course into an ordered list, from which progressOf counts, setDone
 * finds what a quiz may complete and lockOf finds what must come first. refusalOf judges the whole
 * course, and lockOf asks it before it looks at a single step. The state lies in two tables,
 * doneSteps and enrolments, written here by setDone and enrol.
 */
import { stamp } from '../../core/clock';
import type { Ask, Site } from '../../core/types';
import { isStaff, may } from '../members/rules';
import { hasBought } from '../purchases/rules';
import type { CourseRow, LearnTopicRow, LessonRow, QuizRow } from './rows';

/**
 * The position in the list and `place` are two different orders: the first is how steps are met,
 * the second how they get finished. parent is the nearest holder, and for a lesson or a quiz at
 * the end that is the course.
 */
export interface StepOfCourse {
  id: number;
  type: 'lesson' | 'topic' | 'quiz';
  parent: number;
  above: number[]; // the topic and the lesson that hold it
  place: number; // when a member who leaves out nothing has done it
}

/** In the order in which a member comes across them: a lesson stands before what it holds. */
export function stepsOf({ db }: Site, course: number): StepOfCourse[] {
  const row = db.courses.must(course);
  const steps: StepOfCourse[] = [];
  let done = 0;
  // Puts the step into the list at once but leaves its place open. The returned function sets it
  // later, when everything the step holds has been added.
  const add = (type: StepOfCourse['type'], id: number, parent: number, above: number[]) => {
    const step = { id, type, parent, above, place: 0 };
    steps.push(step);
    return () => {
      step.place = ++done;
    };
  };
  const addQuizzes = (quizzes: readonly QuizRow[], parent: number, above: number[]) => {
    for (const { id } of quizzes) add('quiz', id, parent, above)();
  };
  for (const lesson of row.sections.flatMap(({ lessons }) => lessons)) {
    // A lesson L with a topic T that has quiz Q, and with a quiz R of its own, is listed as L, T,
    // Q, R. The places are Q 1, T 2, R 3, L 4, since a holder is finished after its contents.
    // Calling endLesson earlier would break that.
    const endLesson = add('lesson', lesson, course, []);
    for (const { id } of db.learnTopics.by('lesson', lesson)) {
      const endTopic = add('topic', id, lesson, [lesson]);
      addQuizzes(db.quizzes.by('topic', id), id, [id, lesson]);
      endTopic();
    }
    addQuizzes(
      db.quizzes.by('lesson', lesson).filter(({ topic }) => topic === 0),
      lesson,
      [lesson],
    );
    endLesson();
  }
  addQuizzes(
    db.quizzes.by('course', course).filter(({ lesson }) => lesson === 0),
    course,
    [],
  );
  return steps;
}

/**
 * Guests have no id and so have done nothing.
 */
export const isDone = (site: Site, member: number | undefined, step: number): boolean =>
  member !== undefined && site.db.doneSteps.by('step', step).some(row => row.member === member);

export function progressOf(site: Site, member: number | undefined, course: number) {
  const steps = stepsOf(site, course);
  const done = steps.filter(({ id }) => isDone(site, member, id)).length;
  // isCompleted compares the counts because the percentage is rounded: 199 of 200 steps already
  // show as 100. One step of three gives 33. A course without steps is at 0 and can't be
  // completed.
  return {
    percent: steps.length === 0 ? 0 : Math.round((100 * done) / steps.length),
    isCompleted: steps.length > 0 && done === steps.length,
  };
}

/** Marks a lesson, topic or quiz as done, or as not done. A passed quiz may end what it hangs on. */
export function setDone(site: Site, member: number, step: number, isNowDone = true): void {
  // Repeating a call changes nothing: a step already done keeps its first date, and one not done
  // has nothing to remove.
  const known = site.db.doneSteps.by('step', step).find(row => row.member === member);
  if (known && !isNowDone) site.db.doneSteps.remove(known.id);
  if (!known && isNowDone) site.db.doneSteps.add({ member, step, date: stamp(site.now()) });
  const quiz = site.db.quizzes.get(step);
  // A quiz of a topic also names its lesson, so the topic is asked first. At the end of a course
  // both are 0, and nothing more follows.
  const holder = quiz && (quiz.topic || quiz.lesson);
  if (!holder || !isNowDone) return;
  // Holds everything under the topic or lesson, the quiz included. The holder is marked only when
  // all of it is done. The inner call then stops, because a holder is no quiz: finishing a topic
  // this way doesn't finish its lesson.
  const within = stepsOf(site, quiz.course).filter(({ above }) => above.includes(holder));
  if (within.every(({ id }) => isDone(site, member, id))) setDone(site, member, holder);
}

export const enrolmentOf = ({ db }: Site, member: number | undefined, course: number) =>
  db.enrolments.by('course', course).find(row => row.member === member);

export function enrol(site: Site, member: number, course: number): void {
  if (!enrolmentOf(site, member, course)) site.db.enrolments.add({ member, course, date: stamp(site.now()) });
}

/** Joined, or bought. */
export const isMine = (ask: Ask, { id }: Pick<CourseRow, 'id'>): boolean =>
  enrolmentOf(ask.site, ask.me?.id, id) !== undefined || hasBought(ask, 'learndash-course', id);

/**
 * Says only whether the member has the course, not whether they may go on; prerequisites, points
 * and the corner are checked in refusalOf. Open courses are the one case that includes guests.
 */
export const hasCourse = (ask: Ask, row: CourseRow): boolean =>
  row.entry === 'open' || isStaff(ask.me) || ask.me?.id === row.author || isMine(ask, row);

/** Other presets have another course system, or none. */
const isUsed = ({ preset }: Site) => !['bare', 'tutor', 'memberpress'].includes(preset);

export const coursesOfMember = (site: Site, member: number): number[] =>
  isUsed(site) ? site.db.enrolments.by('member', member).map(({ course }) => course) : [];

export const coursesOfGroup = (site: Site, group: number): number[] =>
  isUsed(site) ? site.db.courses.by('group', group).map(({ id }) => id) : [];

export interface Refused {
  code: string;
  message: string;
}

/** Why a member can't join, or can't go on. */
export function refusalOf(ask: Ask, row: CourseRow): Refused | undefined {
  const { site, me } = ask;
  // The order decides which reason is shown. The checks before hasCourse also stop members who
  // have joined or bought; those after it concern only people without the course.
  if (row.isForCorner && !may(me, 'corner'))
    return { code: 'learndash_json_course_denied', message: 'This course is for regulars of the corner.' };
  if (row.after !== undefined && !progressOf(site, me?.id, row.after).isCompleted)
    return {
      code: 'learndash_json_course_prerequities', // the plugin's own spelling
      message: `To take this course, you need to complete the following first: ${site.db.courses.must(row.after).title}`,
    };
  // Exactly enough is enough: with 3000 asked, 2999 points are refused and 3000 pass. Guests count
  // as 0. Staff skip this check, but not the prerequisite above.
  if (row.points > (me?.points ?? 0) && !isStaff(me))
    return {
      code: 'learndash_json_course_points_access',
      message: `To take this course you need at least ${row.points} points. You currently have ${me?.points ?? 0}.`,
    };
  if (hasCourse(ask, row)) return undefined;
  if (row.isFull) return { code: 'learndash_json_course_seats', message: 'All seats are taken.' };
  const message = 'You don’t have access to this course.';
  return { code: 'learndash_json_course_not_enrolled', message };
}

type AnyStep = LessonRow | LearnTopicRow | QuizRow;

/** Why a lesson, topic or quiz stays closed to the member. */
export function lockOf(ask: Ask, step: AnyStep): Refused | undefined {
  const { site, me } = ask;
  const course = site.db.courses.must(step.course);
  const refusal = refusalOf(ask, course);
  // A sample lesson opens here at once, without a look at its date or the order of steps. For
  // somebody whom the course doesn't refuse, it follows the same rules as other lessons.
  if (refusal) return 'isSample' in step && step.isSample ? undefined : refusal;
  // Compares stamps as text, so both must have the same format. This comes before the exception
  // for staff, who therefore wait for the date as well.
  if ('opens' in step && step.opens > stamp(site.now()))
    return {
      code: 'learndash_json_lesson_not_available',
      message: `Available on ${step.opens.slice(0, 10)}.`,
    };
  if (!course.isInOrder || isStaff(me)) return undefined;
  const steps = stepsOf(site, course.id);
  const own = steps.findIndex(({ id }) => id === step.id);
  const { above = [] } = steps[own] ?? {};
  // Everything listed earlier must be done, except the topic and lesson that hold this step. They
  // stand before it but are finished after it, so waiting for them would lock both sides for good.
  // For "With One Hand" that means the first lesson and "With Both Hands", but not The Bowline
  // itself.
  const isWaiting = steps.slice(0, own).some(({ id }) => !above.includes(id) && !isDone(site, me?.id, id));
  return isWaiting
    ? {
        code: 'learndash_json_lesson_previous_not_completed',
        message: 'Please go back and complete what comes before.',
      }
    : undefined;
}
