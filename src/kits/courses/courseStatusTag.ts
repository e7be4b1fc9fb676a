/*
 * Picks the text and colour of a course's status tag by testing its state in a fixed order:
 * completed, in progress, ready to start, then what joining takes.
 */
import type { Translate } from '@/common/text';
import type { ThemeColors } from '@/config/theme/globalStyle';

import type { LearnDashLabels } from './labels';

interface TaggedCourse {
  hasAccess?: unknown;
  completed?: unknown;
  progression?: number;
  isCourseStarted?: unknown; // of other course systems
  canEnroll?: unknown;
  purchasable?: unknown;
  isClosed?: unknown;
}

/** How far the member is with a course, or what joining it takes; null says nothing. */
export function getCourseStatusTag(
  course: TaggedCourse,
  colors: ThemeColors,
  t: Translate,
  labels: LearnDashLabels | undefined,
  isLoggedIn: boolean | undefined,
): { text: string; color: string } | null {
  if (isLoggedIn && course.hasAccess) {
    if (course.completed) return { text: t('course:completed'), color: colors.coursesLabelCompleted };
    // A progression of 0 isn't progress, so such a course counts as begun only through
    // isCourseStarted.
    if (course.progression || course.isCourseStarted)
      return { text: t('course:inProgress'), color: colors.coursesLabelProgress };
    return {
      text: t('course:startCourseButton', { label: labels?.course }),
      color: colors.coursesLabelStart,
    };
  }
  // Guests come here even with hasAccess set. A missing progression isn't 0 and gives no tag, just
  // as 30 does.
  if (!course.canEnroll || course.progression !== 0) return null;
  return course.purchasable || course.isClosed
    ? { text: t('course:notEnrolled'), color: colors.coursesLabelNotEnrolled }
    : { text: t('course:free'), color: colors.coursesLabelFree };
}
