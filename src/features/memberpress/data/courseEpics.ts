/*
 * Asks the site for a course, its tree, its groups and its grades, and sends the answers on as
 * actions. An epic here returns an exchange of loading action, request, success and failure, which
 * `createMpEpic` runs with the headers and the member filled in. The paged epics first read from
 * the state how far a list has come; the reducers in `coursePages` store the page number that the
 * success action brings, and the next request counts on from it.
 */
import { normalize } from 'normalizr';

import type { ApiResponse } from '@/api/request';
import { getCountFromHeaders, type Id, parseIntSafe } from '@/common/records';
import type { NormalizedGroups } from '@/kits/groups/groupActions';
import type { MpGradeRecord } from '@/records/memberpress';
import { pageAfter } from '@/store/listState';
import { groups as groupsSchema } from '@/store/schemas';

import { completions } from './completions';
import * as act from './courseActions';
import { createMpEpic, type MpContext, tellingOfMissingPlugin } from './createMpEpic';

/**
 * Shared by the first load and the load after a completion, so both fill the same state.
 */
const courseExchange = (id: Id, { api, headers, member }: MpContext) => ({
  loading: act.singleCourseLoading(id),
  request: api.mpFetchSingleCourse(id, { _embed: true, ...member }, headers),
  success: ({ data }: Awaited<ReturnType<typeof api.mpFetchSingleCourse>['promise']>) =>
    act.singleCourseSuccess(id, data),
  failure: (message: string) => act.singleCourseFailure(id, message),
});

const treeExchange = (id: Id, { api, headers, member }: MpContext) => ({
  loading: act.courseTreeLoading(id),
  request: api.mpFetchCourseTree(id, member, headers),
  success: ({ data }: Awaited<ReturnType<typeof api.mpFetchCourseTree>['promise']>) =>
    act.courseTreeSuccess(id, data),
  failure: (message: string) => act.courseTreeFailure(id, message),
});

/**
 * Just the failure is replaced: on a 404 it also tells of the missing plugin. The reload after a
 * completion keeps the plain failure and stays silent about it.
 */
export const mpFetchSingleCourse = createMpEpic('MP_LMS_FETCH_SINGLE_COURSE_REQUEST', ({ id }, context) => {
  const exchange = courseExchange(id, context);
  return {
    ...exchange,
    failure: (message, error) => tellingOfMissingPlugin(context.t, exchange.failure(message), error),
  };
});

export const mpFetchCourseTree = createMpEpic('MP_LMS_FETCH_COURSE_TREE_REQUEST', ({ id }, context) =>
  treeExchange(id, context),
);

/**
 * A completion carries `courseId` where a request carries `id`, so it needs an epic of its own for
 * the same exchange.
 */
export const mpReFetchCourseTreeForCompleteAction = createMpEpic(completions, ({ courseId }, context) =>
  treeExchange(courseId, context),
);
export const mpReFetchSingleCourseForCompleteAction = createMpEpic(completions, ({ courseId }, context) =>
  courseExchange(courseId, context),
);

export const mpStartCourse = createMpEpic(
  'MP_LMS_START_COURSE_REQUEST',
  ({ id }, { api, member, headers }) => ({
    loading: act.startCourseLoading(id),
    request: api.mpStartCourse(id, member, headers),
    // The answer's body isn't used: the id is enough for `coursesCache` to mark the course as
    // started.
    success: () => act.startCourseSuccess(id),
    failure: message => act.startCourseFailure(id, message),
  }),
);

export const mpCompleteCourse = createMpEpic(
  'MP_LMS_COMPLETE_COURSE_REQUEST',
  ({ id }, { api, member, headers }) => ({
    loading: act.completeCourseLoading(id),
    request: api.mpCompleteCourse(id, member, headers),
    success: () => act.completeCourseSuccess(id),
    failure: message => act.completeCourseFailure(id, message),
  }),
);

/**
 * Serves both as the size asked for and as the test for the last page, so the two can't drift
 * apart.
 */
const groupsPerPage = 10;

export const mpFetchCourseGroups = createMpEpic(
  'MP_LMS_FETCH_COURSE_GROUPS_REQUEST',
  ({ id, refresh }, { state, api, headers }) => {
    const known = state.mplms.groups.data.get(String(id));
    // A list that is complete asks for nothing more unless it is refreshed.
    if (!refresh && known?.lastPageLoaded) return undefined;
    // A course without stored groups counts as having loaded page 0.
    const page = refresh ? 1 : pageAfter(known ?? { lastLoadedPage: 0 });
    const query = {
      course_id: id,
      per_page: groupsPerPage,
      page,
      order: 'asc',
      orderby: 'last_activity',
    };
    return {
      loading: act.courseGroupsLoading(id),
      request: api.mpFetchCourseGroups(id, query, headers),
      // Normalizing leaves the ids in `result`, which is what the reducer lists. A page of 7
      // groups is short of 10 and ends the list; a full page of 10 leaves it open, even if nothing
      // follows.
      success: ({ data, headers: answered }) =>
        act.courseGroupsSuccess(
          id,
          normalize(data, groupsSchema) as NormalizedGroups,
          page,
          data.length < groupsPerPage,
          refresh,
          getCountFromHeaders(answered),
        ),
      failure: message => act.courseGroupsFailure(id, message),
    };
  },
);

const gradesPerPage = 15;

/**
 * What differs between the two kinds of grades. All five have to belong to the same kind: `list`
 * is where the paging is read, and `success` has to fill that very list, or the next page would be
 * counted from the wrong one.
 */
interface Grades {
  list: 'quizzess' | 'assignments';
  call: 'mpFetchQuizGrade' | 'mpFetchAssignmentGrade';
  loading: typeof act.quizGradeLoading | typeof act.assignmentGradeLoading;
  success: typeof act.quizGradeSuccess | typeof act.assignmentGradeSuccess;
  failure: typeof act.quizGradeFailure | typeof act.assignmentGradeFailure;
}

/** Grades of a member in a course; guests have none. */
const createGradesEpic = (
  type: 'MP_LMS_QUIZ_GRADE_REQUEST' | 'MP_LMS_ASSIGNMENT_GRADE_REQUEST',
  { list, call, loading, success, failure }: Grades,
) =>
  createMpEpic(type, ({ id, refresh }, { state, api, headers, member }) => {
    const known = state.mplms.gradebook[list].data.get(String(id));
    // Guests are turned away even on a refresh, while a complete list can still be refreshed.
    if (!state.auth.isLoggedIn || (!refresh && known?.lastPageLoaded)) return undefined;
    const page = refresh ? 1 : pageAfter(known ?? { lastLoadedPage: 0 });
    const query = {
      per_page: gradesPerPage,
      course_id: id,
      order_dir: 'asc',
      order: 'post_date',
      ...member,
      page,
    };
    return {
      loading: loading(id),
      request: api[call](id, query, headers),
      success({ data, headers: answered }: ApiResponse<MpGradeRecord[]>) {
        // Here the site's header tells the number of pages, unlike the groups, which go by the
        // length of the page. Page 2 of 2 is the last; with 0 pages, page 1 is already the last.
        const pages = parseIntSafe((answered as Record<string, unknown>)['x-wp-totalpages']);
        return success(id, data, page, page >= pages, refresh, pages);
      },
      failure: message => failure(id, message),
    };
  });

export const mpFetchQuizGrade = createGradesEpic('MP_LMS_QUIZ_GRADE_REQUEST', {
  list: 'quizzess',
  call: 'mpFetchQuizGrade',
  loading: act.quizGradeLoading,
  success: act.quizGradeSuccess,
  failure: act.quizGradeFailure,
});

export const mpFetchAssignmentGrade = createGradesEpic('MP_LMS_ASSIGNMENT_GRADE_REQUEST', {
  list: 'assignments',
  call: 'mpFetchAssignmentGrade',
  loading: act.assignmentGradeLoading,
  success: act.assignmentGradeSuccess,
  failure: act.assignmentGradeFailure,
});
