import type { ScreenNavigation } from '@/navigation/types';

import type { MpCourseViewModel } from '../data/viewModels';

export type CourseNavigation = ScreenNavigation & { isFocused(): boolean; goBack(): void };

/** What each tab of a course is given. */
export interface CourseTabProps {
  courseVM: MpCourseViewModel;
  navigation: CourseNavigation;
  modalState: string;
  openModal(): void; // the screen steps back below a card
  closeModal(): void;
}
