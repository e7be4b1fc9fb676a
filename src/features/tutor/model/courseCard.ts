import type { CardCourse } from '@/kits/courses/cards/types';
import type { TutorCourseRecord } from '@/records/tutor';

import { tutorCourseToWidgetItemVM } from './courseViewModel';

/** A course as the widgets of app pages draw it. */
export function courseToCard(record: TutorCourseRecord): CardCourse {
  // Empty for a record without an id, hence the fallbacks below. The author's id goes through
  // `Number`: "42" becomes 42, while a missing author gives NaN, which `||` turns into undefined,
  // just as it does 0.
  const course = tutorCourseToWidgetItemVM(record);
  return {
    id: course.id ?? '',
    title: course.title ?? '',
    featuredUrl: course.featuredUrl ?? '',
    hasAccess: course.hasEnrolled,
    progression: course.progression?.completed_percent ?? 0,
    completed: course.completed,
    canEnroll: !course.hasEnrolled,
    purchasable: course.isPurchasable,
    isClosed: course.isCourseFull,
    authorId: Number(course.author?.id) || undefined,
    modifiedDate: course.modifiedDate,
    fx_access: course.fx_access,
  };
}
