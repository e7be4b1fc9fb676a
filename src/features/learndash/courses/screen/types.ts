import type { Id } from '@/common/records';
import type { ActiveNavigation } from '@/frame/focus/withActiveCallBacks';
import type { LearnDashLabels } from '@/kits/courses/labels';
import type { ListScreenProps } from '@/kits/lists/types';
import type { CourseRecord, CourseTreeRecord } from '@/records/learndash';

import type { StepClicks } from '../tree/CourseSection';
import type { CourseScreenModel } from './courseScreenModel';

export interface CourseScreenProps {
  navigation: ListScreenProps['navigation'] & ActiveNavigation;
  route: ListScreenProps['route'] & {
    params: {
      id: Id;
      course?: CourseRecord;
      courseRouteName?: 'CoursesSingleScreen'; // where lessons lead back to
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    'learnDash/CoursesSingleScreen': {
      id: Id;
      course?: object;
      courseRouteName?: 'CoursesSingleScreen';
    };
  }
}

/** What the screen of a course knows of it. */
export interface BodyProps extends CourseScreenProps, StepClicks {
  courseObject: CourseRecord;
  courseVM: CourseScreenModel;
  courseTree: CourseTreeRecord | undefined;
  labels: LearnDashLabels;
  isShowingOpenCourseForGuestUser: boolean;
  placeHolders: boolean; // the whole record is on its way for the first time
  loading: boolean;
  isPlanLoading: boolean;
  loaded: boolean;
  hasFailed: boolean; // something of it didn't come, and nothing is on its way
  online: boolean;
  updateCourse(): void;
  enrollCourse(): void;
}

/** What customers' parts of the screen are given alike. */
export interface CourseParts extends StepClicks {
  courseVM: CourseScreenModel;
  courseTree: CourseTreeRecord | undefined;
  labels: LearnDashLabels;
  placeholders: boolean;
  loadingInProgress: Promise<void>;
  isShowingOpenCourseForGuestUser: boolean;
  possibleToBuy: boolean;
}
