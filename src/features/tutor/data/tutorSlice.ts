import { Map } from 'immutable';

import type { TutorSettingsRecord } from '@/records/tutor';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { RootState } from '@/store/state';

import { assignment, type AssignmentState } from './assignment';
import type { TutorAuth } from './courseActions';
import {
  courses,
  coursesByCategory,
  coursesByTag,
  type CoursesState,
  type OwnedCourses,
} from './courseLists';
import {
  announcements,
  type AnnouncementsState,
  gradebook,
  type GradebookState,
  reviews,
  type ReviewsState,
} from './coursePages';
import { coursesCache, type CoursesCacheState } from './coursesCache';
import { lessons, type LessonsState } from './lessons';
import { type NotificationList, notifications } from './notifications';
import { qna, type QnaState } from './qna';
import { quizzes, type QuizzesState } from './quizzes';
import { singleCourse, type SingleCourseState } from './singleCourse';
import { keepKeys, nobody, readKeys } from './tutorKeys';

export interface TutorState {
  auth: TutorAuth;
  settings: TutorSettingsRecord;
  coursesCache: CoursesCacheState;
  courses: CoursesState;
  coursesByTag: { all: OwnedCourses };
  coursesByCategory: { all: OwnedCourses };
  singleCourse: SingleCourseState;
  qna: QnaState;
  quizzes: QuizzesState;
  lessons: LessonsState;
  reviews: ReviewsState;
  gradebook: GradebookState;
  assignment: AssignmentState;
  announcements: AnnouncementsState;
  notifications: { ids: NotificationList };
}

declare module '@/store/state' {
  interface RootState {
    tutorLMS?: TutorState;
  }
}

/** Who has just signed in has keys before the rest of this state is there, or was ever kept. */
function auth(state: TutorAuth = readKeys(), action: AnyAction): TutorAuth {
  if (isAction(action, 'SAVE_TUTOR_COURSES_SECRETS')) return action.data;
  // The keys of one site are no other site's business.
  const isOver = isAction(action, 'LOGOUT_SUCCESS', 'CHANGE_URL');
  return isOver ? nobody : state;
}

const noSettings: TutorSettingsRecord = {};

function settings(state: TutorSettingsRecord = noSettings, action: AnyAction): TutorSettingsRecord {
  if (isAction(action, 'SAVE_TUTOR_SETTINGS')) return action.data;
  return isAction(action, 'LOGOUT_SUCCESS') ? noSettings : state;
}

export const tutorLMS = combineSlices<TutorState>({
  auth,
  settings,
  coursesCache,
  courses,
  coursesByTag,
  coursesByCategory,
  singleCourse,
  qna,
  quizzes,
  lessons,
  reviews,
  gradebook,
  assignment,
  announcements,
  notifications,
});

const empty = tutorLMS(undefined, { type: '' });

/** Everything the app knows of the site's courses. A build without them has none of it. */
export const getTutor = (state: RootState): TutorState => state.tutorLMS ?? empty;

type Kept = Pick<TutorState, 'coursesCache'>;

/** Courses are kept with the rest of the state, the member's keys where the phone keeps its secrets. */
export const persistorTransform = {
  beforeWrite({ auth: keys, coursesCache: cache }: TutorState): Kept {
    keepKeys(keys);
    return { coursesCache: cache };
  },
  afterRead: ({ coursesCache: cache }: Partial<Kept>): Pick<TutorState, 'auth' | 'coursesCache'> => ({
    auth: readKeys(),
    coursesCache: cache ?? { byId: Map() },
  }),
};
