import type { Thunk } from '@/store/epic';

import { type CourseReference, singleCourseRequested } from './courseActions';

/** Asks for a course, unless another screen waits for its answer already. */
export const askForCourse =
  (course: CourseReference): Thunk =>
  (dispatch, getState) => {
    const isLoading = getState().singleCourse?.loading.has(String(course.id));
    if (!isLoading) dispatch(singleCourseRequested(course));
  };
