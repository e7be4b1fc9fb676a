import { registerCourseCards, registerCoursesMap } from '@/kits/courses/coursesMap';

import { mplms, persistorTransform } from './data/mplms';
import { mpCourseToWidgetItemVM } from './data/viewModels';

export const reducers = { mplms };

export const persistorTransforms = { mplms: persistorTransform };

export function connect() {
  registerCoursesMap('memberPress', ({ mplms }) => mplms.coursesCache?.byId);
  registerCourseCards('memberPress', mpCourseToWidgetItemVM);
}
