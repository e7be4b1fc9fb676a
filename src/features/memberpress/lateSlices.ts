/*
 * Provides the mplms reducer with its persistor transform, and registers toasts, the map of cached
 * courses and the course cards when connect() is called, the latter two under 'memberPress'.
 */
import { registerCourseCards, registerCoursesMap } from '@/kits/courses/coursesMap';
import { registerToasts } from '@/ui/toasts/toastTable';

import { mplms, persistorTransform } from './data/mplms';
import { mpCourseToWidgetItemVM } from './data/viewModels';
import { toasts } from './toasts';

export const reducers = { mplms };

export const persistorTransforms = { mplms: persistorTransform };

export function connect() {
  registerToasts(toasts);
  registerCoursesMap('memberPress', ({ mplms }) => mplms.coursesCache?.byId);
  registerCourseCards('memberPress', mpCourseToWidgetItemVM);
}
