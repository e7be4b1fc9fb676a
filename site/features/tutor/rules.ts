/*
 * Tells how far a member is in a course, and guards joining, completing and starting over. The
 * lookups find one member's rows; isDone, resultOf and progressOf derive a state from them, so
 * progress is counted afresh each time and not stored. Completion is the exception: it is a flag
 * on the enrolment, which complete sets and reset clears.
 */
import { refuse } from '../../core/manners';
import type { Ask, Site } from '../../core/types';
import { may } from '../members/rules';
import { hasBought } from '../purchases/rules';
import type { TutorAttemptRow, TutorCourseRow, TutorItemRow, TutorSubmissionRow } from './rows';

/**
 * Without a member the id is undefined and no row matches, so a visitor counts as not enrolled.
 */
export const enrolmentOf = (site: Site, member: number | undefined, course: number) =>
  site.db.tutorEnrolments.by('course', course).find(row => row.member === member);

/** The newest first. */
export const attemptsOf = (site: Site, member: number | undefined, quiz: number): TutorAttemptRow[] =>
  site.db.tutorAttempts
    .by('quiz', quiz)
    .filter(row => row.member === member)
    .toReversed();

export const submissionOf = (
  site: Site,
  member: number | undefined,
  assignment: number,
): TutorSubmissionRow | undefined =>
  site.db.tutorSubmissions.by('assignment', assignment).find(row => row.member === member);

export const scoreOf = ({ earned }: TutorAttemptRow, { quiz }: TutorItemRow): number => {
  const total = (quiz?.questions ?? []).reduce(
    (sum, { question }) => sum + Number(question.question_mark),
    0,
  );
  // A percentage: 8 of 13 marks give about 61.5. A quiz without marks scores 0 rather than
  // dividing by zero.
  return total ? (100 * earned) / total : 0;
};

export function isDone(site: Site, member: number | undefined, item: TutorItemRow): boolean {
  // An ended attempt is enough, passed or not. An assignment counts once it is sent, a lesson once
  // it has a row in tutorDone.
  if (item.type === 'tutor_quiz') return attemptsOf(site, member, item.id).some(({ ended }) => ended !== '');
  if (item.type === 'tutor_assignments') return submissionOf(site, member, item.id)?.isSent ?? false;
  return site.db.tutorDone.by('item', item.id).some(row => row.member === member);
}

export function resultOf(site: Site, member: number | undefined, item: TutorItemRow): string {
  if (item.type === 'tutor_quiz') {
    // The attempts come newest first, so this is the latest one that has ended; one under way is
    // passed over.
    const last = attemptsOf(site, member, item.id).find(({ ended }) => ended !== '');
    if (!last) return '';
    // Asked before the score, since texts that nobody has read have earned nothing yet.
    if (last.isPending) return 'pending';
    return scoreOf(last, item) > (item.quiz?.passing ?? 0) ? 'pass' : 'fail';
  }
  const submission = submissionOf(site, member, item.id);
  if (!submission?.isSent) return '';
  // Compared with undefined, because 0 is a real mark.
  if (submission.mark === undefined) return 'pending';
  return submission.mark >= (item.task?.passing ?? 0) ? 'pass' : 'fail';
}

export function progressOf(site: Site, member: number | undefined, course: number) {
  const steps = site.db.tutorItems.by('course', course);
  const done = steps.filter(item => isDone(site, member, item)).length;
  // Two of three items give 67; a course without items stays at 0 percent.
  return {
    completed_percent: steps.length ? Math.round((100 * done) / steps.length) : 0,
    completed_count: done,
    total_count: steps.length,
  };
}

export const isClosed = (row: TutorCourseRow, { me }: Ask) => row.isForCorner && !may(me, 'corner');

/**
 * The earlier course must be marked as completed; having all its items done is not enough. enrol
 * does not ask for this, only complete does.
 */
const prerequisites = ({ site, me }: Ask, { after }: TutorCourseRow) =>
  after === undefined || (enrolmentOf(site, me?.id, after)?.isCompleted ?? false);

export function enrol(ask: Ask, row: TutorCourseRow): void {
  const { site, me } = ask;
  const member = me?.id ?? 0;
  if (isClosed(row, ask)) refuse(403, 'tutor_course_denied', 'This course is for others.');
  if (row.isFull) refuse(400, 'tutor_course_full', 'All places in this course are taken.');
  if (row.entry === 'paid' && !hasBought(ask, 'tutor-lms-course', row.id))
    refuse(402, 'tutor_course_not_bought', 'This course has to be bought first.');
  // Joining again is no error and adds no second row.
  if (enrolmentOf(site, member, row.id)) return;
  const date = site.now().toISOString().slice(0, 19);
  site.db.tutorEnrolments.add({ member, course: row.id, date, isCompleted: false });
}

/** Completing is the member's wish: every item must be done, and the course before this one. */
export function complete(ask: Ask, row: TutorCourseRow): void {
  const { site, me } = ask;
  const enrolment = enrolmentOf(site, me?.id, row.id);
  // The return lets TypeScript know that enrolment exists for the change below.
  if (!enrolment) return refuse(403, 'tutor_not_enrolled', 'Join the course first.');
  if (!prerequisites(ask, row))
    refuse(400, 'tutor_prerequisite', 'Complete the course before this one first.');
  // A course without items passes, as some finds nothing open in an empty list.
  if (site.db.tutorItems.by('course', row.id).some(item => !isDone(site, me?.id, item)))
    refuse(400, 'tutor_course_incomplete', 'Some items of this course are still open.');
  site.db.tutorEnrolments.change(enrolment.id, { isCompleted: true });
}

/** Everything that the member has done in the course is gone; only the place stays. */
export function reset({ site, me }: Ask, course: number): void {
  const { db } = site;
  const member = me?.id;
  for (const { id } of db.tutorItems.by('course', course)) {
    for (const row of db.tutorDone.by('item', id)) if (row.member === member) db.tutorDone.remove(row.id);
    // All attempts go, ended or not, so the count against the quiz's limit begins at zero again.
    for (const row of attemptsOf(site, member, id)) db.tutorAttempts.remove(row.id);
    const submission = submissionOf(site, member, id);
    if (submission) db.tutorSubmissions.remove(submission.id);
  }
  // With the flag cleared, a course that names this one in after can't be completed until this one
  // is completed again.
  const enrolment = enrolmentOf(site, member, course);
  if (enrolment) db.tutorEnrolments.change(enrolment.id, { isCompleted: false });
}
