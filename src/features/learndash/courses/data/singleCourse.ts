/*
 * Tracks the screen of a single course: its plan, what is loading, errors, enrolment and which
 * rows are open. The course record itself isn't here, only the note that it was loaded. Four
 * reducers share one state and run one after another, each dealing with its own action types and
 * returning the state as it is for others. Part of the state is written to storage and filled up
 * with starting values when read back.
 */
import { List, Map, Set } from 'immutable';

import type { CourseTreeRecord } from '@/records/learndash';
import { type AnyAction, isAction } from '@/store/actions';

/** Where the open course stands. Ids are texts. */
interface SingleCourseState {
  courseTree: Map<string, CourseTreeRecord>;
  /**
   * A set and not a flag, because the plans of several courses can be loading at once.
   */
  loadingDetails: Set<string>;
  errorDetailsCode: string | null;
  loading: Set<string>;
  loaded: Set<string>; // with their full record
  /**
   * Written by a failed load and by a failed enrolment alike; refusedId is set for the latter.
   */
  errorCode: string | null;
  enrollErrorMessage: string | null;
  refusedId: string | null; // the course that it is about
  isEnrolling: Set<string>;
  opened: List<string>; // rows of the section screen
  /**
   * Turned by EXPAND_ALL alone; opening or closing single rows leaves it as it is.
   */
  expanded: boolean; // all of them, by the last press
}

declare module '@/store/state' {
  interface RootState {
    singleCourse?: SingleCourseState;
  }
}

/**
 * Also gives the values for whatever a stored state lacks.
 */
const initialState: SingleCourseState = {
  courseTree: Map(),
  loadingDetails: Set(),
  errorDetailsCode: null,
  loading: Set(),
  loaded: Set(),
  errorCode: null,
  enrollErrorMessage: null,
  refusedId: null,
  isEnrolling: Set(),
  opened: List(),
  expanded: false,
};

function reduceDetails(state: SingleCourseState, action: AnyAction): SingleCourseState {
  if (isAction(action, 'SINGLE_COURSE_DETAILS_REQUEST')) return { ...state, errorDetailsCode: null };
  if (isAction(action, 'SINGLE_COURSE_DETAILS_LOADING'))
    return { ...state, loadingDetails: state.loadingDetails.add(String(action.id)) };
  if (isAction(action, 'SINGLE_COURSE_DETAILS_SUCCESS')) {
    // A success without a plan keeps the one already held but still ends the loading.
    const { courseTree: tree } = action;
    const id = String(action.id);
    return {
      ...state,
      courseTree: tree ? state.courseTree.set(id, tree) : state.courseTree,
      loadingDetails: state.loadingDetails.delete(id),
    };
  }
  // The plan from before stays, so there is still something to show after a failed renewal.
  if (isAction(action, 'SINGLE_COURSE_DETAILS_FAIL'))
    return {
      ...state,
      errorDetailsCode: action.errorCode,
      loadingDetails: state.loadingDetails.delete(String(action.id)),
    };
  return state;
}

function reduceEnrolment(state: SingleCourseState, action: AnyAction): SingleCourseState {
  // Marked at the request and not at a loading action, so the course counts as enrolling at once.
  // A failure takes the mark off here; a success does so in reduceRecord.
  if (isAction(action, 'SINGLE_COURSE_ENROLL_REQUEST'))
    return { ...state, enrollErrorMessage: null, isEnrolling: state.isEnrolling.add(String(action.id)) };
  if (isAction(action, 'SINGLE_COURSE_ENROLL_FAILURE'))
    return {
      ...state,
      errorCode: action.errorCode,
      enrollErrorMessage: action.message,
      refusedId: String(action.id),
      isEnrolling: state.isEnrolling.delete(String(action.id)),
    };
  return state;
}

function reduceRows(state: SingleCourseState, action: AnyAction): SingleCourseState {
  // Rows belong to the course on screen, so opening one begins with all of them closed.
  if (isAction(action, 'SINGLE_COURSE_OPENED')) return { ...state, opened: List(), expanded: false };
  if (isAction(action, 'TOGGLE_SECTION')) {
    const id = String(action.id);
    const { opened } = state;
    // With 5 and 7 open, a press on 7 leaves 5, and another press gives 5, 7 again. Ids are
    // compared as text, which is why the action's id is converted first.
    return {
      ...state,
      opened: opened.includes(id) ? opened.filter(other => other !== id) : opened.push(id),
    };
  }
  // The action decides which rows are open afterwards: closing them all takes an empty list of
  // ids. This reducer merely flips expanded.
  if (isAction(action, 'EXPAND_ALL'))
    return { ...state, opened: List(action.ids.map(String)), expanded: !state.expanded };
  return state;
}

function reduceRecord(state: SingleCourseState, action: AnyAction): SingleCourseState {
  if (isAction(action, 'SINGLE_COURSE_LOAD_REQUEST')) return { ...state, errorCode: null };
  if (isAction(action, 'SINGLE_COURSE_LOAD_LOADING'))
    return { ...state, loading: state.loading.add(String(action.id)) };
  // An enrolment brings the full record as well, so it counts as loaded too. Taking an id out of a
  // set that doesn't hold it changes nothing, so one branch serves both actions.
  if (isAction(action, 'SINGLE_COURSE_LOAD_SUCCESS', 'SINGLE_COURSE_ENROLL_SUCCESS')) {
    const id = String(action.course.id);
    return {
      ...state,
      loaded: state.loaded.add(id),
      loading: state.loading.delete(id),
      isEnrolling: state.isEnrolling.delete(id),
    };
  }
  if (isAction(action, 'SINGLE_COURSE_LOAD_FAILURE'))
    return { ...state, errorCode: action.errorCode, loading: state.loading.delete(String(action.id)) };
  return state;
}

/**
 * Each reducer gets the result of the one before. No action type is handled by two of them, so
 * their order doesn't matter; a type added to a second one would make it matter.
 */
export const singleCourse = (state: SingleCourseState = initialState, action: AnyAction) =>
  [reduceRecord, reduceDetails, reduceEnrolment, reduceRows].reduce(
    (now, reduce) => reduce(now, action),
    state,
  );

/** Course plans serve without a connection; everything else starts anew. */
export const singleCourseTransform = {
  // Loading and enrolling marks stay out of storage: the requests behind them end with the app,
  // and nothing would take the marks off later.
  beforeWrite: ({ courseTree, loaded }: SingleCourseState) => ({ courseTree, loaded }),
  // Stored fields go over the starting values, so a field missing from storage gets its default.
  afterRead: (stored: Partial<SingleCourseState>): SingleCourseState => ({ ...initialState, ...stored }),
};
