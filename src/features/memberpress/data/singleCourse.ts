/*
 * Keeps the state of opened courses: which are loading or loaded, the curriculum of each, and the
 * one being started or completed. A course and its curriculum load separately and have their own
 * sets, but they share one errorMessage. Ids become strings before they serve as keys, so 7 and
 * '7' mean the same course. When an item is completed, its entry in the stored curriculum is
 * marked as well.
 */
import { Set } from 'immutable';

import { type Id, isSameId } from '@/common/records';
import type { MpSectionsRecord } from '@/records/memberpress';
import { type AnyAction, isAction } from '@/store/actions';

import { completions } from './completions';
import { type LoadFlags, nowLoaded, nowLoading, notLoaded } from './loadFlags';

export interface SingleCourseState extends LoadFlags {
  courseTree: Readonly<Record<string, MpSectionsRecord>>;
  courseTreeLoading: Set<string>;
  courseTreeLoaded: Set<string>;
  /**
   * The latest failure of any kind overwrites the one before. Leaving the course, loading it,
   * starting it and completing it clear the message; loading the curriculum doesn't.
   */
  errorMessage?: string;
  isEnrolling?: Id; // the course that is being started
  /**
   * Like isEnrolling it holds a single id: a second request replaces the first, and success or
   * failure clears it without comparing ids.
   */
  completing?: Id;
}

const initial: SingleCourseState = {
  courseTree: {},
  loading: Set(),
  loaded: Set(),
  courseTreeLoading: Set(),
  courseTreeLoaded: Set(),
};

/** Opens what comes after a completed item, also when the curriculum can't be loaded anew. */
function withCompleted({ sections }: MpSectionsRecord, item: Id): MpSectionsRecord {
  // Sections and the matching lesson are copied, never changed in place, so that selectors notice
  // the difference. A section without lessons keeps its undefined.
  const marked = sections.map(section => ({
    ...section,
    lessons: section.lessons?.map(lesson =>
      isSameId(lesson.id, item) ? { ...lesson, completed: true } : lesson,
    ),
  }));
  return { sections: marked };
}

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
  // A curriculum loaded earlier stays in courseTree and courseTreeLoaded, so a failed reload still
  // leaves something to show.
  if (isAction(action, 'MP_LMS_FETCH_COURSE_TREE_FAILURE')) {
    const { id, errorMessage } = action;
    return { ...state, errorMessage, courseTreeLoading: courseTreeLoading.delete(String(id)) };
  }

  if (isAction(action, ...completions)) {
    const courseId = String(action.courseId);
    const tree = state.courseTree[courseId];
    // Actions carry the answer under different keys: a submitted quiz has `data`, a completed
    // lesson or assignment `response`.
    const answer: { completed?: boolean } | null = 'data' in action ? action.data : action.response;
    // For a lesson the success action is enough. Otherwise the answer itself must say so: a quiz
    // answered with completed: false leaves the curriculum as it was.
    const isCompleted =
      isAction(action, 'MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST_SUCCESS') || answer?.completed;
    // Without a loaded curriculum there is nothing to mark. Returning the same state object tells
    // subscribers that nothing changed.
    if (!tree || !isCompleted) return state;
    return { ...state, courseTree: { ...state.courseTree, [courseId]: withCompleted(tree, action.id) } };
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
