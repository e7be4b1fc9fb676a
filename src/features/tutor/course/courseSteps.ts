/*
 * Holds the rules, free of any interface, for what a member can do next in a course. courseButtons
 * picks the steps from the course and its situation, whose percent matches what progressOf works
 * out from the items. firstUnfinished finds the item to go on with, and openItemsMessage words
 * what still stands in the way of completion.
 */
import type { TextKey, Translate } from '@/common/text';

import type { CourseItem } from '../data/tutorSelectors';
import type { TutorCourseViewModel } from '../model/courseViewModel';

type Action = 'enroll' | 'start' | 'continue' | 'complete' | 'retake' | 'certificate' | 'buy';

export interface CourseButton {
  action: Action;
  label: TextKey; // key of its text
  isSecondary?: boolean;
}

interface Situation {
  hasCourseContent: boolean;
  showCourseRetake: boolean;
  possibleToBuy: boolean;
  percent: number;
}

type Course = Pick<
  TutorCourseViewModel,
  'isPublic' | 'hasEnrolled' | 'completed' | 'hasAccess' | 'isCourseFull' | 'certificateUrl' | 'buttons'
>;

/** The one or two steps that come next for the member. */
export function courseButtons(course: Course, situation: Situation): CourseButton[] {
  const { hasCourseContent, showCourseRetake, possibleToBuy, percent } = situation;
  // Buying goes before the other steps, but a full course is not offered for sale and an enrolled
  // member is past this point.
  if (possibleToBuy && !course.isCourseFull && !course.hasEnrolled)
    return [{ action: 'buy', label: 'course:buyNow' }];
  // Returns in every case, so a completed course with access never shows the steps below; with
  // neither a retake nor a certificate the list is empty.
  if (course.completed && course.hasAccess) {
    const mayRetake = Boolean(course.buttons.show_retake_course_btn);
    return [
      ...(mayRetake && showCourseRetake ? [{ action: 'retake', label: 'course:retake' } as const] : []),
      ...(course.certificateUrl
        ? [{ action: 'certificate', label: 'course:view_certificate', isSecondary: mayRetake } as const]
        : []),
    ];
  }
  if (!course.hasEnrolled)
    return course.isPublic
      ? [{ action: 'start', label: 'course:start_learning' }]
      : [{ action: 'enroll', label: 'course:enroll_now' }];
  if (!hasCourseContent) return [];
  return [
    { action: 'continue', label: percent > 0 ? 'course:continue' : 'course:start_learning' },
    { action: 'complete', label: 'course:complete', isSecondary: true },
  ];
}

export function progressOf(items: readonly CourseItem[]) {
  const done = items.filter(item => item.completed === true || item.attempt_ended === true).length;
  const total = items.length;
  // One of three items done gives 33; the check on total keeps an empty course at 0 instead of
  // NaN.
  return { done, total, percent: total ? Math.round((100 * done) / total) : 0 };
}

/**
 * Quizzes are judged by attempt_ended, all other types by completed. A missing flag counts as
 * unfinished here, unlike in openItemsMessage.
 */
export const firstUnfinished = (items: readonly CourseItem[]): CourseItem | undefined =>
  items.find(item => !(item.type === 'tutor_quiz' ? item.attempt_ended : item.completed));

/** What a strict site wants done before the course is. Only what says that it is open counts. */
export function openItemsMessage(items: readonly CourseItem[], t: Translate): string {
  const countOf = (type: CourseItem['type'], isOpen: (item: CourseItem) => boolean) =>
    items.filter(item => item.type === type && isOpen(item)).length;
  const isIncomplete = ({ completed }: CourseItem) => completed === false;
  const assignmentCount = countOf('tutor_assignments', isIncomplete);
  // A quiz that awaits its result is still open, even if the attempt has ended.
  const quizCount = countOf(
    'tutor_quiz',
    ({ attempt_ended: hasEnded, result }) => hasEnded === false || result === 'pending',
  );
  // Open lessons hide the rest: with one lesson and two quizzes open, only the lesson message is
  // returned. An empty string means that nothing is open.
  if (countOf('lesson', isIncomplete) > 0) return t('course:lessonCompletionError');
  if (quizCount && assignmentCount)
    return t('course:quizAndAssignmentCompletionError', { quizCount, assignmentCount });
  if (quizCount) return t('course:quizCompletionError', { count: quizCount });
  return assignmentCount ? t('course:assignmentCompletionError', { count: assignmentCount }) : '';
}
