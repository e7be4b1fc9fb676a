/*
 * Turns the state of a course into string keys: statusOf picks one for the card, actionOf one for
 * the bottom bar. Both are pure, and their checks run from top to bottom with the first match
 * winning, so the order is part of the rule.
 */
import type { CourseTreeRecord } from '@/records/learndash';

import type { CourseScreenModel } from '../screen/courseScreenModel';

type Course = Pick<
  CourseScreenModel,
  'canEnroll' | 'hasAccess' | 'purchasable' | 'isClosed' | 'completed' | 'incompletePrerequisiteMessage'
> &
  Partial<Pick<CourseScreenModel, 'certificate' | 'isFullObject'>>;

/** What the card below the title tells. */
export function statusOf(course: Course, hasStarted: boolean, tree: CourseTreeRecord | undefined) {
  if (!course.canEnroll) return course.incompletePrerequisiteMessage ? 'prerequisite' : 'nothing';
  if (course.purchasable && !course.hasAccess) return 'offer';
  if (hasStarted) return 'progress';
  return tree ? 'offer' : 'waiting';
}

/** What the bar at the bottom offers. */
export function actionOf(course: Course, possibleToBuy: boolean) {
  const { completed, certificate, canEnroll, hasAccess } = course;
  // A missing certificate counts as an unavailable one, and an unset isFullObject as false; both
  // end in 'nothing'.
  if ((completed && !certificate?.available) || !course.isFullObject) return 'nothing';
  if (canEnroll && hasAccess) return completed ? 'certificate' : 'continue';
  // Stands before the canEnroll test: with canEnroll false and possibleToBuy true the answer is
  // 'buy', not 'denied'.
  if (possibleToBuy) return 'buy';
  if (!canEnroll) return 'denied';
  return course.purchasable || course.isClosed ? 'locked' : 'enroll';
}
