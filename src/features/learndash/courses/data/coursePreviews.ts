import type { CourseCategoryRecord } from '@/records/learndash';
import type { RootState } from '@/store/state';

import { getLearnDashCourses } from './courseSelectors';

export const previewCount = 3; // courses of each category

/** The first courses of each category; without a refresh only those that aren't known yet. */
export function selectCoursesIdsToLoad(
  refresh: boolean | undefined,
  categories: readonly CourseCategoryRecord[],
  state: RootState,
): number[] {
  const known = getLearnDashCourses(state);
  return categories
    .flatMap(({ courses }) => courses.slice(0, previewCount))
    .filter(id => refresh || !known.has(String(id)));
}
