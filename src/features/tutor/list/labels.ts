import { capitalizeString } from '@/common/text';
import { useAppSelector } from '@/store/hooks';
import { courseName } from '@/ui/filters/courseLabels';

import { getTutorSettings } from '../data/tutorSelectors';

/** What the site calls its courses, as their address has it. */
export function useCoursesLabel(): string {
  const { course_permalink_base: name } = useAppSelector(getTutorSettings);
  return courseName('courses', typeof name === 'string' ? capitalizeString(name) : undefined, 'Courses');
}
