import { fromPhp } from '@/common/records';
import type { KeyIn } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';

/** A name that the site has left as it comes is said in the member's language. */
export const courseName = (key: KeyIn<'courseNames'>, name: string | undefined, usual: string): string =>
  !name || name === usual ? t(`courseNames:${key}`) : name;

/** What the site calls its courses. */
export function useCourseLabels(): { course: string; courses: string } {
  const labels = useAppSelector(state => state.settings.settings.learndash?.labels);
  const { course, courses } = fromPhp<Record<string, string>>(labels);
  return {
    course: courseName('course', course, 'Course'),
    courses: courseName('courses', courses, 'Courses'),
  };
}
