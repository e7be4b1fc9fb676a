import { fromPhp } from '@/common/records';
import { useAppSelector } from '@/store/hooks';

/** What the site calls its courses. */
export function useCourseLabels(): { course: string; courses: string } {
  const labels = useAppSelector(state => state.settings.settings.learndash?.labels);
  const { course, courses } = fromPhp<Record<string, string>>(labels);
  return { course: course || 'Course', courses: courses || 'Courses' };
}
