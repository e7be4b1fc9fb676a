import { Set } from 'immutable';

import type { MpSectionsRecord } from '@/api/records/memberpress';
import type { Id } from '@/common/records';
import { type AnyAction, isAction } from '@/store/actions';

import { type LoadFlags, nowLoaded, nowLoading, notLoaded } from './loadFlags';

export interface SingleCourseState extends LoadFlags {
  courseTree: Readonly<Record<string, MpSectionsRecord>>;
  courseTreeLoading: Set<string>;
  courseTreeLoaded: Set<string>;
  errorMessage?: string;
  isEnrolling?: Id; // the course that is being started
  completing?: Id;
}

const initial: SingleCourseState = {
  courseTree: {},
  loading: Set(),
  loaded: Set(),
  courseTreeLoading: Set(),
  courseTreeLoaded: Set(),
};

export function singleCourse(state: SingleCourseState = initial, action: AnyAction): SingleCourseState {
  const { courseTreeLoading, courseTreeLoaded } = state;
  if (isAction(action, 'MP_LMS_SINGLE_COURSE_LEAVE')) return { ...state, errorMessage: undefined };

  if (isAction(action, 'MP_LMS_FETCH_COURSE_TREE_LOADING'))
    return { ...state, courseTreeLoading: courseTreeLoading.add(String(action.id)) };
  if (isAction(action, 'MP_LMS_FETCH_COURSE_TREE_SUCCESS')) {
    const id = String(action.id);
    return {
      ...state,
      courseTree: { ...state.courseTree, [id]: action.data },
      courseTreeLoading: courseTreeLoading.delete(id),
      courseTreeLoaded: courseTreeLoaded.add(id),
    };
  }
  if (isAction(action, 'MP_LMS_FETCH_COURSE_TREE_FAILURE')) {
    const { id, errorMessage } = action;
    return { ...state, errorMessage, courseTreeLoading: courseTreeLoading.delete(String(id)) };
  }

  if (isAction(action, 'MP_LMS_FETCH_SINGLE_COURSE_LOADING'))
    return { ...state, ...nowLoading(state, action.id), errorMessage: undefined };
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_COURSE_SUCCESS'))
    return { ...state, ...nowLoaded(state, action.id) };
  if (isAction(action, 'MP_LMS_FETCH_SINGLE_COURSE_FAILURE'))
    return { ...state, ...notLoaded(state, action.id), errorMessage: action.errorMessage };

  if (isAction(action, 'MP_LMS_START_COURSE_LOADING'))
    return { ...state, errorMessage: undefined, isEnrolling: action.id };
  if (isAction(action, 'MP_LMS_START_COURSE_SUCCESS')) return { ...state, isEnrolling: undefined };
  if (isAction(action, 'MP_LMS_START_COURSE_FAILURE'))
    return { ...state, isEnrolling: undefined, errorMessage: action.errorCode };

  if (isAction(action, 'MP_LMS_COMPLETE_COURSE_LOADING'))
    return { ...state, errorMessage: undefined, completing: action.id };
  if (isAction(action, 'MP_LMS_COMPLETE_COURSE_SUCCESS')) return { ...state, completing: undefined };
  if (isAction(action, 'MP_LMS_COMPLETE_COURSE_FAILURE'))
    return { ...state, completing: undefined, errorMessage: action.errorCode };
  return state;
}
