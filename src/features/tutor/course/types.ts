import type { ScreenNavigation } from '@/navigation/types';

import type { TutorCourseViewModel } from '../model/courseViewModel';

export type CourseNavigation = ScreenNavigation & { isFocused(): boolean; goBack(): void };

/** What each tab of a course is given. */
export interface CourseTabProps {
  courseVM: TutorCourseViewModel;
  courseId: string;
  navigation: CourseNavigation;
}
