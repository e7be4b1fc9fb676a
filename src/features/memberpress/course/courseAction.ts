/*
 * Picks the next step for a course from access, progress and certificate; lack of access outweighs
 * everything else.
 */
import type { MpCourseViewModel } from '../data/viewModels';

type Course = Pick<MpCourseViewModel, 'hasAccess' | 'isCourseStarted' | 'certificateUrl' | 'hasCertificate'>;

/** The one thing to do with a course now. */
export function courseAction(course: Course, { completed, total }: { completed: number; total: number }) {
  if (!course.hasAccess) return 'buy';
  // A course without items counts as 0 instead of dividing by zero; 3 of 8 gives 38, so
  // 'continue'.
  const percent = total > 0 ? Math.round((completed / total) * 100) : 0;
  if (percent >= 100) return course.certificateUrl && course.hasCertificate ? 'certificate' : 'completed';
  return percent > 0 || course.isCourseStarted ? 'continue' : 'start';
}
