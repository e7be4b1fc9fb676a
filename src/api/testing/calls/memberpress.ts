/*
 * Gives one example call for each MemberPress method, with the request expected from it. The key
 * goes in as an upper-case header and is expected in lower case, since Node lowers the names of
 * incoming headers.
 */
import { type Calls } from '../call';

/**
 * An empty `upload_url` must not be sent, and `essayContent` arrives as `text`. The user goes into
 * the body and the other ids into the path: 2, 3 and 17 become `user_id: 2` and
 * `assignments/3/submissions/17`. In the calls with `course_id`, the 8 shows only in the query.
 */
export const memberpressCalls = {
  getMpLmsSettings: {
    args: [{ 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'GET mp/v1/courses/settings',
    headers: { 'memberpress-api-key': 'key' },
  },
  mpFetchSingleCourse: {
    args: [8, { user_id: 5 }, { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'GET mp/v1/courses/8?user_id=5',
    headers: { 'memberpress-api-key': 'key' },
    gives: 'response',
  },
  mpFetchCourseGroups: {
    args: [8, { course_id: 8 }, { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'GET fenwix/v1/groups?course_id=8',
    headers: { 'memberpress-api-key': 'key' },
    gives: 'response',
  },
  mpSingleAssignmentComplete: {
    args: [2, 3, { essayContent: 'Tea', upload_url: '' }, { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'POST mp/v1/assignments/3/complete',
    body: { user_id: 2, text: 'Tea' },
    headers: { 'memberpress-api-key': 'key' },
    gives: 'response',
  },
  mpDeleteSingleAssignmentSubmisstionDelete: {
    args: [2, 3, 17, { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'DELETE mp/v1/assignments/3/submissions/17',
    body: { user_id: 2 },
    headers: { 'memberpress-api-key': 'key' },
    gives: 'response',
  },
  mpFetchQuizGrade: {
    args: [8, { course_id: 8 }, { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'GET mp/v1/quizzes?course_id=8',
    headers: { 'memberpress-api-key': 'key' },
    gives: 'response',
  },
  mpFetchAssignmentGrade: {
    args: [8, { course_id: 8 }, { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'GET mp/v1/assignments?course_id=8',
    headers: { 'memberpress-api-key': 'key' },
    gives: 'response',
  },
} satisfies Calls;
