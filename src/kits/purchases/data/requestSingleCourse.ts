/*
 * Builds the action that reloads one course, and leaves dispatching it to the caller.
 */
import { FeatureManager } from '@/config/features';

import type { SoldCourse } from './courses';

/** Asks the build's course system for a course anew. */
export function requestSingleCourse(course: SoldCourse) {
  const { id } = course;
  // With both systems enabled, Tutor LMS wins by coming first.
  if (FeatureManager.getIsTutorLMSEnabled()) return { type: 'TUTOR_SINGLE_COURSE_REQUEST', id };
  if (FeatureManager.getIsMemberPressEnabled()) return { type: 'MP_LMS_FETCH_SINGLE_COURSE_REQUEST', id };
  return { type: 'SINGLE_COURSE_LOAD_REQUEST', course };
}
