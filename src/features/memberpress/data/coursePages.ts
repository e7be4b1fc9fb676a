/*
 * Stores the groups and the grades of each course as they arrive page by page. A loading action
 * marks the course as waiting, success adds the page and a failure leaves the error. `courseEpics`
 * reads `lastLoadedPage` and `lastPageLoaded` back from here to decide whether to ask again and
 * for which page.
 */
import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { MpGradeRecord } from '@/records/memberpress';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';

import { type LoadFlags, nowLoaded, nowLoading, notLoaded } from './loadFlags';

interface Page {
  lastLoadedPage: number;
  lastPageLoaded: boolean;
}
export interface GroupsPage extends Page {
  list: readonly number[];
  count: number; // on the site
}
export interface GradesPage extends Page {
  list: readonly MpGradeRecord[];
  totalPage: number;
}

/** What belongs to a course and comes page by page. */
interface CoursePages<P> extends LoadFlags {
  /**
   * By the course's id as text; the epics look it up with `String(id)`, too.
   */
  data: Map<string, P>;
  errorCode?: string;
}
export type GroupsState = CoursePages<GroupsPage>;
export type GradesState = CoursePages<GradesPage>;
export interface GradebookState {
  quizzess: GradesState;
  assignments: GradesState;
}

/**
 * Both initial states can share these sets, as Immutable's sets don't change in place.
 */
const noFlags: LoadFlags = { loading: Set(), loaded: Set() };

/**
 * Replaces the whole entry of the course, so the caller hands over the joined list and not just
 * the new page.
 */
const withPage = <P>(state: CoursePages<P>, id: Id, page: P): CoursePages<P> => ({
  ...state,
  ...nowLoaded(state, id),
  data: state.data.set(String(id), page),
});

/**
 * Stored pages stay in place while more are loading. The error is one for all courses of this
 * state, so loading any course clears it.
 */
const waits = <P>(state: CoursePages<P>, id: Id): CoursePages<P> => ({
  ...state,
  ...nowLoading(state, id),
  errorCode: undefined,
});

/**
 * The data stays as it was, `lastLoadedPage` included: if page 3 fails after page 2, the next
 * request still counts on from 2.
 */
const fails = <P>(state: CoursePages<P>, id: Id, errorCode: string): CoursePages<P> => ({
  ...state,
  ...notLoaded(state, id),
  errorCode,
});

const noGroups: GroupsState = { ...noFlags, data: Map() };

export function groups(state: GroupsState = noGroups, action: AnyAction): GroupsState {
  if (isAction(action, 'MP_LMS_FETCH_COURSE_GROUPS_LOADING')) return waits(state, action.id);
  if (isAction(action, 'MP_LMS_FETCH_COURSE_GROUPS_SUCCESS')) {
    const { id, response, refresh, page, count, isLastPage } = action;
    // A refresh drops what was there. Otherwise 10 stored ids and a page of 4 make a list of 14.
    const before = refresh ? [] : (state.data.get(String(id))?.list ?? []);
    const list = [...before, ...response.result];
    return withPage(state, id, { list, lastLoadedPage: page, count, lastPageLoaded: isLastPage });
  }
  if (isAction(action, 'MP_LMS_FETCH_COURSE_GROUPS_FAILURE'))
    return fails(state, action.id, action.errorCode);
  return state;
}

/**
 * Mirrors the payload of `createGradesSuccess`. The cast below goes through `unknown`, so the
 * compiler won't notice if the two drift apart.
 */
interface GradesAnswer {
  id: Id;
  response: readonly MpGradeRecord[];
  refresh: boolean;
  page: number;
  totalPage: number;
  isLastPage: boolean;
}

const noGrades: GradesState = { ...noFlags, data: Map() };

/**
 * Makes the same reducer for quizzes and assignments; they differ just in the action types they
 * listen to.
 */
const gradesOf =
  (loading: string, success: string, failure: string) =>
  (state: GradesState = noGrades, action: AnyAction): GradesState => {
    // Read before the type is checked, so it may be undefined for foreign actions; those leave at
    // the third test without using it.
    const id = action.id as Id;
    if (action.type === loading) return waits(state, id);
    if (action.type === failure) return fails(state, id, String(action.errorCode));
    if (action.type !== success) return state;
    const { response, refresh, page, totalPage, isLastPage } = action as unknown as GradesAnswer;
    const before = refresh ? [] : (state.data.get(String(id))?.list ?? []);
    const list = [...before, ...response];
    return withPage(state, id, { list, lastLoadedPage: page, totalPage, lastPageLoaded: isLastPage });
  };

export const gradebook = combineSlices<GradebookState>({
  quizzess: gradesOf('MP_LMS_QUIZ_GRADE_LOADING', 'MP_LMS_QUIZ_GRADE_SUCCESS', 'MP_LMS_QUIZ_GRADE_FAILURE'),
  assignments: gradesOf(
    'MP_LMS_ASSIGNMENT_GRADE_LOADING',
    'MP_LMS_ASSIGNMENT_GRADE_SUCCESS',
    'MP_LMS_ASSIGNMENT_GRADE_FAILURE',
  ),
});
