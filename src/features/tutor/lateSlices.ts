/*
 * Bundles what the app takes from the tutor feature: its reducer and persistence transform, both
 * under `tutorLMS`, and `connect`, which registers toasts and courses.
 */
import type { Map } from 'immutable';

import { registerCourseCards, registerCoursesMap } from '@/kits/courses/coursesMap';
import type { TutorCourseRecord } from '@/records/tutor';
import { registerToasts } from '@/ui/toasts/toastTable';

import { getTutor, persistorTransform, tutorLMS } from './data/tutorSlice';
import { courseToCard } from './model/courseCard';
import { toasts } from './toasts';

export const reducers = { tutorLMS };

export const persistorTransforms = { tutorLMS: persistorTransform };

export function connect() {
  registerToasts(toasts);
  // Hands over a function of the state, so the map is read at the time of the call.
  registerCoursesMap('tutor', state => getTutor(state).coursesCache.byId as Map<string, TutorCourseRecord>);
  registerCourseCards('tutor', courseToCard);
}
