/*
 * Joins the reducers for MemberPress courses into one slice of the store and adds the reducer for
 * the site's course settings. The parts that belong to one member's study go through a wrapper
 * that is given CHANGE_URL as the action to reset on; lists, filter choices, settings and cache
 * stay outside it. For storage the slice is narrowed to the data of the settings.
 */
import type { CategoryRecord } from '@/records/blog';
import type { MpAuthorRecord, MpSettingsRecord } from '@/records/memberpress';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { reducersWithResetStateOnActionsProvided } from '@/store/reducerHelpers';

import {
  allCourses,
  type CategoryCourses,
  type CourseList,
  coursesByCategory,
  groupCourses,
  type OwnedCourses,
  profileCourses,
} from './courseLists';
import { gradebook, type GradebookState, groups, type GroupsState } from './coursePages';
import { coursesCache, type MpCoursesCache } from './coursesCache';
import { author, categories, type ChoiceList, type CourseDetails, details } from './filterDetails';
import { singleCourse, type SingleCourseState } from './singleCourse';
import {
  quiz,
  type QuizState,
  singleAssignment,
  type SingleAssignmentState,
  singleLesson,
  type SingleLessonState,
} from './studyItems';

/** What the site says about its courses as a whole; its data is kept over restarts. */
interface MpSettingsState {
  loading?: boolean;
  errorMessage?: string | null;
  data?: MpSettingsRecord;
}

export interface MplmsState {
  author: ChoiceList<MpAuthorRecord>;
  quiz: QuizState;
  gradebook: GradebookState;
  courses: { all: CourseList; details: CourseDetails };
  groupCourses: { all: OwnedCourses };
  /**
   * The key is the list's filter: the epic looks up the next page by slice and filter, so requests
   * for this list have to carry 'my-courses'.
   */
  profileCourses: { 'my-courses': OwnedCourses };
  groups: GroupsState;
  settings: MpSettingsState;
  categories: ChoiceList<CategoryRecord>;
  coursesCache: MpCoursesCache;
  singleCourse: SingleCourseState;
  singleLesson: SingleLessonState;
  singleAssignment: SingleAssignmentState;
  coursesByCategory: { all: CategoryCourses };
}

declare module '@/store/state' {
  interface RootState {
    mplms: MplmsState;
  }
}

const noSettings: MpSettingsState = {};

function settings(state: MpSettingsState = noSettings, action: AnyAction): MpSettingsState {
  if (isAction(action, 'SAVE_MP_SETTINGS_LOADING')) return { ...state, loading: true, errorMessage: null };
  if (isAction(action, 'SAVE_MP_SETTINGS_SUCCESS'))
    return { ...state, loading: false, data: action.response };
  // Data from an earlier load stays when a later one fails, so the last known settings remain in
  // use.
  if (isAction(action, 'SAVE_MP_SETTINGS_FAILED', 'SAVE_MP_DEV_TOOLS_ERROR'))
    return { ...state, loading: false, errorMessage: action.errorCode };
  return state;
}

/** What a member has done and handed in. */
const ofOneMember = reducersWithResetStateOnActionsProvided('CHANGE_URL')({
  quiz,
  gradebook,
  groups,
  singleCourse,
  singleLesson,
  singleAssignment,
});

export const mplms = combineSlices<MplmsState>({
  ...ofOneMember,
  author,
  courses: combineSlices<MplmsState['courses']>({ all: allCourses, details }),
  groupCourses,
  profileCourses,
  settings,
  categories,
  coursesCache,
  coursesByCategory,
});

/** Everything about MemberPress courses. */

interface Kept {
  settings?: Pick<MpSettingsState, 'data'>;
}

/**
 * Leaving out loading and errorMessage keeps a restart from beginning with a load that isn't
 * running or with an old error. Reading allows for storage without settings: `kept` is then
 * undefined, and so is data.
 */
export const persistorTransform = {
  beforeWrite: ({ settings: { data } }: MplmsState): Kept => ({ settings: { data } }),
  afterRead: ({ settings: kept }: Kept): Kept => ({ settings: { data: kept?.data } }),
};
