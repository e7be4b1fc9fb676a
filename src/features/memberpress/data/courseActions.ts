import type { MpCourseRecord, MpGradeRecord, MpSectionsRecord } from '@/api/records/memberpress';
import { make, type PayloadsOf } from '@/store/creators';

import type { NormalizedGroups } from '../../groups/data/groupActions';
import type * as creators from './courseActions';

type Id = number | string;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export const fetchSingleCourse = (id: Id) => make('MP_LMS_FETCH_SINGLE_COURSE_REQUEST', { id });
export const singleCourseLoading = (id: Id) => make('MP_LMS_FETCH_SINGLE_COURSE_LOADING', { id });
export const singleCourseSuccess = (id: Id, course: MpCourseRecord) =>
  make('MP_LMS_FETCH_SINGLE_COURSE_SUCCESS', { id, course });
export const singleCourseFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_FETCH_SINGLE_COURSE_FAILURE', { id, errorMessage });
export const singleCourseLeave = (id: Id) => make('MP_LMS_SINGLE_COURSE_LEAVE', { id });

export const courseTreeRequest = (id: Id) => make('MP_LMS_FETCH_COURSE_TREE_REQUEST', { id });
export const courseTreeLoading = (id: Id) => make('MP_LMS_FETCH_COURSE_TREE_LOADING', { id });
export const courseTreeSuccess = (id: Id, data: MpSectionsRecord) =>
  make('MP_LMS_FETCH_COURSE_TREE_SUCCESS', { id, data });
export const courseTreeFailure = (id: Id, errorMessage: string) =>
  make('MP_LMS_FETCH_COURSE_TREE_FAILURE', { id, errorMessage });

export const startCourseRequest = (id: Id) => make('MP_LMS_START_COURSE_REQUEST', { id });
export const startCourseLoading = (id: Id) => make('MP_LMS_START_COURSE_LOADING', { id });
export const startCourseSuccess = (id: Id) => make('MP_LMS_START_COURSE_SUCCESS', { id });
export const startCourseFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_START_COURSE_FAILURE', { id, errorCode });

export const completeCourseRequest = (id: Id) => make('MP_LMS_COMPLETE_COURSE_REQUEST', { id });
export const completeCourseLoading = (id: Id) => make('MP_LMS_COMPLETE_COURSE_LOADING', { id });
export const completeCourseSuccess = (id: Id) => make('MP_LMS_COMPLETE_COURSE_SUCCESS', { id });
export const completeCourseFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_COMPLETE_COURSE_FAILURE', { id, errorCode });

export const courseGroupsRequest = (id: Id, refresh = false) =>
  make('MP_LMS_FETCH_COURSE_GROUPS_REQUEST', { id, refresh });
export const courseGroupsLoading = (id: Id) => make('MP_LMS_FETCH_COURSE_GROUPS_LOADING', { id });
export const courseGroupsSuccess = (
  id: Id,
  response: NormalizedGroups,
  page: number,
  isLastPage: boolean,
  refresh: boolean,
  count: number,
) => make('MP_LMS_FETCH_COURSE_GROUPS_SUCCESS', { id, response, page, isLastPage, refresh, count });
export const courseGroupsFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_FETCH_COURSE_GROUPS_FAILURE', { id, errorCode });

const createGradesSuccess =
  <T extends string>(type: T) =>
  (
    id: Id,
    response: readonly MpGradeRecord[],
    page: number,
    isLastPage: boolean,
    refresh: boolean,
    totalPage: number,
  ) =>
    make(type, { id, response, page, isLastPage, refresh, totalPage });

export const quizGradeRequest = (id: Id, refresh = false) =>
  make('MP_LMS_QUIZ_GRADE_REQUEST', { id, refresh });
export const quizGradeLoading = (id: Id) => make('MP_LMS_QUIZ_GRADE_LOADING', { id });
export const quizGradeSuccess = createGradesSuccess('MP_LMS_QUIZ_GRADE_SUCCESS');
export const quizGradeFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_QUIZ_GRADE_FAILURE', { id, errorCode });

export const assignmentGradeRequest = (id: Id, refresh = false) =>
  make('MP_LMS_ASSIGNMENT_GRADE_REQUEST', { id, refresh });
export const assignmentGradeLoading = (id: Id) => make('MP_LMS_ASSIGNMENT_GRADE_LOADING', { id });
export const assignmentGradeSuccess = createGradesSuccess('MP_LMS_ASSIGNMENT_GRADE_SUCCESS');
export const assignmentGradeFailure = (id: Id, errorCode: string) =>
  make('MP_LMS_ASSIGNMENT_GRADE_FAILURE', { id, errorCode });
