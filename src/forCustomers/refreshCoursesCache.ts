import { catchError, EMPTY, filter, map, mergeMap } from 'rxjs';

import { refreshedCourses } from '@/features/learndash/courses/data/courseActions';
import { getLearnDashCourses } from '@/features/learndash/courses/data/courseSelectors';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';

/** A completed course can change others. Not among the app's own side effects: customers' code may add it. */
export const refreshCoursesCache: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('SINGLE_COURSE_LOAD_SUCCESS', ({ refreshCoursesBlocks }) => refreshCoursesBlocks)),
    mergeMap(() => {
      const state = store.getState();
      const include = [...getLearnDashCourses(state).keys()];
      return asObservable(getApi(state.config).getCourses({ include })).pipe(
        map(refreshedCourses),
        catchError(() => EMPTY),
      );
    }),
  );
