/*
 * Turns the parts of a batch answer, in place, into the records that the matching client methods
 * would give. A part's path picks the method's name from the table, and readAnswer converts the
 * body under that name. RestClient.request runs this before its validator, which therefore sees
 * the converted parts.
 */
import type { BatchAnswerRecord, BatchRequestBody } from '@/records/common';
import { readAnswer } from '@/records/readRecord';

import type { ClientMethods } from './clientMethods';
import { unreadable } from './validators';

/** By what the parts of a batch ask for: the endpoint that answers the same alone. */
const endpoints: readonly [path: RegExp, endpoint: keyof ClientMethods][] = [
  [/^\/fenwix-app\/core\/v1\/settings\//, 'loadSettings'],
  [/^\/fenwix-app\/core\/v1\/menu\//, 'getAppMenu'],
  [/^\/fenwix-app\/core\/v1\/notification\/settings$/, 'getNotificationSubscriptions'],
  [/^\/fenwix-app\/v1\/notifications$/, 'fetchNotificationsDepricated'],
  [/^\/fenwix-app\/learndash\/v1\/courses$/, 'getCourses'],
  [/^\/fenwix-app\/tutor\/v1\/courses$/, 'getTutorCourses'],
  [/^\/fenwix\/v1\/activity$/, 'fetchActivities'],
  [/^\/fenwix\/v1\/forums$/, 'fetchForums'],
  [/^\/fenwix\/v1\/groups$/, 'fetchSocialGroups'],
  [/^\/fenwix\/v1\/members$/, 'fetchMembers'],
  [/^\/fenwix\/v1\/members\/me\/permissions$/, 'getMemberPermissions'],
  [/^\/fenwix\/v1\/pusher\/data$/, 'getPusherSettings'],
  [/^\/fenwix\/v1\/topics$/, 'fetchTopics'],
  [/^\/mp\/v1\/courses$/, 'mpFetchCourse'],
  [/^\/wp\/v2\/pages$/, 'getPageData'],
  [/^\/wp\/v2\/posts$/, 'getBlogs'],
  [/^\/wp\/v2\/users\/\d+$/, 'getUser'],
];

export const isBatch = (path: string) => path.endsWith('/fenwix-app/v1/batch');

/** The parts of a batch become what their types say, like answers of their own; one that can't is refused alone. */
export function readBatch({ requests }: BatchRequestBody, answer: unknown) {
  // An empty answer or one without a list of responses is left as it came.
  const { responses } = (answer ?? {}) as Partial<BatchAnswerRecord>;
  if (!Array.isArray(responses)) return;
  responses.forEach((response, at) => {
    // Answers belong to requests by position. The query is cut off because most patterns end with
    // the path: '/fenwix/v1/members?page=2' becomes '/fenwix/v1/members'.
    const path = requests[at]?.path.split('?')[0] ?? '';
    const endpoint = endpoints.find(([pattern]) => pattern.test(path))?.[1];
    if (!endpoint || response?.status !== 200) return;
    const body = readAnswer(endpoint, response.body);
    // The status changes too, so that a reader of this part takes it for failed, while its
    // neighbours stay as they are.
    if (body === undefined) Object.assign(response, { status: 500, body: unreadable });
    else response.body = body;
  });
}
