import type { ComponentType } from 'react';

import type { Id } from '@/common/records';
import { type AnyCourseRecord, getCourseById } from '@/kits/courses/coursesMap';
import { useAppSelector } from '@/store/hooks';

/** Hands over the site's record of a course as soon as the app knows it. */
export function withCourseFromCache<P extends object>(
  Component: ComponentType<P & { courseId: Id; course?: AnyCourseRecord }>,
): ComponentType<P & { courseId: Id }> {
  return function WithCourseFromCache(props: P & { courseId: Id }) {
    return <Component {...props} course={useAppSelector(state => getCourseById(state, props.courseId))} />;
  };
}
