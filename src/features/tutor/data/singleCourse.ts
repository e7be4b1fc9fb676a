import { Set } from 'immutable';

import type { CourseTree } from './courseActions';
import { createMemberReducer } from './tableReducer';

export interface SingleCourseState {
  courseTree: Readonly<Record<string, CourseTree>>;
  loading: Set<string>;
  loaded: Set<string>; // since the start, or since the member came
  isEnrolling: string | null;
  completing: boolean;
  reset: boolean; // under way
  errorMessage: string | null;
}

const initial: SingleCourseState = {
  courseTree: {},
  loading: Set(),
  loaded: Set(),
  isEnrolling: null,
  completing: false,
  reset: false,
  errorMessage: null,
};

const calm = () => ({ errorMessage: null });

export const singleCourse = createMemberReducer(initial, {
  TUTOR_SINGLE_COURSE_LEAVE: calm,
  TUTOR_SINGLE_COURSE_REQUEST: calm,
  TUTOR_COURSE_ENROLL_REQUEST: calm,
  TUTOR_COURSE_WISHLIST_REQUEST: calm,
  TUTOR_COURSE_WISHLIST_FAILURE: ({ errorMessage }) => ({ errorMessage }),
  TUTOR_SAVE_SINGLE_COURSE_TREE: ({ id, courseTree: topics }, { courseTree }) => ({
    courseTree: { ...courseTree, [String(id)]: topics },
  }),
  TUTOR_SINGLE_COURSE_LOADING: ({ id }, { loading }) => ({ loading: loading.add(String(id)) }),
  TUTOR_SINGLE_COURSE_SUCCESS: ({ id }, { loading, loaded }) => ({
    loaded: loaded.add(String(id)),
    loading: loading.delete(String(id)),
  }),
  TUTOR_SINGLE_COURSE_FAILURE: ({ id, errorMessage }, { loading }) => ({
    errorMessage,
    loading: loading.delete(String(id)),
  }),
  TUTOR_COURSE_ENROLL_LOADING: ({ id }) => ({ isEnrolling: String(id) }),
  TUTOR_COURSE_ENROLL_SUCCESS: () => ({ isEnrolling: null }),
  TUTOR_COURSE_ENROLL_FAILURE: ({ errorMessage }) => ({ isEnrolling: null, errorMessage }),
  TUTOR_COURSE_COMPLETE_LOADING: () => ({ completing: true, errorMessage: null }),
  TUTOR_COURSE_COMPLETE_SUCCESS: () => ({ completing: false }),
  TUTOR_COURSE_COMPLETE_FAILURE: ({ errorMessage }) => ({ completing: false, errorMessage }),
  TUTOR_COURSE_RESET_LOADING: () => ({ reset: true, errorMessage: null }),
  TUTOR_COURSE_RESET_SUCCESS: () => ({ reset: false }),
  TUTOR_COURSE_RESET_FAILURE: ({ errorMessage }) => ({ reset: false, errorMessage }),
});
