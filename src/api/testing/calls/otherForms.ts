/*
 * Adds example calls for branches that a single example per method can't reach, where a missing or
 * different argument changes the path, the body or its format. An `attachmentId` beats a file, so
 * the poster goes as JSON, and a file beats `essayContent`, which is then left out. The last rows
 * hold ids to one path segment: a slash becomes `%2F`, and `..` becomes `%252E%252E`, because URL
 * parsers read even `%2E%2E` as a step up.
 */
import type { ClientMethods } from '../../clientMethods';
import { type Call, picture, signed } from '../call';

/**
 * Ties the arguments to the method while a row is written: `Name` is inferred from the second
 * argument, so `args` must fit the parameters of just that method. The return type then widens
 * both, which lets rows for different methods share one array type and be run in one loop. At run
 * time it only packs the three values. Titles may repeat, as "signed out" and "a document" do, so
 * a row is told apart by title and name together. A row without `body`, such as the one marking
 * all notifications read, passes an empty record and expects none of it to be sent.
 */
const form = <Name extends keyof ClientMethods>(
  title: string,
  name: Name,
  call: Call<Parameters<ClientMethods[Name]>>,
): [title: string, name: keyof ClientMethods, call: Call] => [title, name, call];

/** What members send in another form when their arguments say so. */
export const otherForms = [
  form('by the app plugin', 'deleteAccount', {
    args: [true, 5, 'maya', 'maya@example.org'],
    sends: 'POST fenwix-app/core/v1/delete-account',
    body: { username: 'maya', user_email: 'maya@example.org' },
    checks: 'record',
  }),
  form('signed out', 'loadSettings', {
    args: ['42'],
    sends: 'GET fenwix-app/core/v1/settings/42?_embed=true',
    checks: 'record',
  }),
  form('without a member', 'getFenwixAppSites', {
    args: ['token', '42', '1.0'],
    sends: 'GET fenwix-app/v1/network/sites',
    headers: signed,
    checks: 'list',
  }),
  form('signed out', 'batchRequest', {
    args: [{ requests: [] }, '', { 'MEMBERPRESS-API-KEY': 'key' }],
    sends: 'POST fenwix-app/v1/batch',
    body: { requests: [] },
    headers: { 'memberpress-api-key': 'key' },
    checks: 'record',
  }),
  form('pin', 'pinActivity', {
    args: [11, 'pin'],
    sends: 'POST fenwix/v1/activity/11/pin',
    body: { remove_pin: false },
    checks: 'record',
  }),
  form('close', 'commentStatusActivity', {
    args: [11, 'close'],
    sends: 'POST fenwix/v1/activity/11/close-comments',
    body: { action: 'close' },
    checks: 'record',
  }),
  form('from the first', 'fetchActivityComments', {
    args: [11, 0, 12],
    sends: 'GET fenwix/v1/activity/11/comment?apply_limit=1&context=edit',
    gives: 'response',
  }),
  form('a new vote', 'updatePollOptionVote', {
    args: [{ pollId: 3, optionId: 5 }],
    sends: 'POST fenwix/v1/poll/3/options/5/vote',
  }),
  form("at the site's own endpoint", 'updateUserPresence', {
    args: [{ ids: [5] }],
    sends: 'POST fenwix/v1/members/presence',
    body: { ids: [5] },
  }),
  form('an earlier picture, whatever file there is', 'updateVideoPoster', {
    args: [{ videoId: 7, attachmentId: 9, file: { path: picture, name: 'p.png' } }],
    sends: 'POST fenwix/v1/video/7/poster',
    body: { attachment_id: 9 },
    checks: 'list',
  }),
  form('outside a group', 'deleteFeaturedImage', {
    args: [7],
    sends: 'DELETE fenwix/v1/activity/featured-image/upload/7',
    body: { id: 7 },
  }),
  form('a document', 'createDocument', {
    args: ['document', { document_ids: [7] }],
    sends: 'POST fenwix/v1/document/',
    body: { document_ids: [7] },
    checks: 'record',
  }),
  form('a folder', 'updateDocument', {
    args: [7, 'folder', { title: 'Tea' }],
    sends: 'PATCH fenwix/v1/document/folder/7?_embed=true',
    body: { title: 'Tea' },
    checks: 'record',
  }),
  form('a document', 'deleteDocument', {
    args: [7, 'document'],
    sends: 'DELETE fenwix/v1/document/7',
    checks: 'record',
  }),
  form('of a course itself', 'startQuiz', {
    args: [7, { form: null }, { course_id: 3 }, ''],
    sends: 'POST fenwix-app/learndash/v1/quiz/7/start?course=3',
    body: { form: null },
    checks: 'list',
  }),
  form('changed', 'postCourseReview', {
    args: [{ rating: 4, review: 'Good', course_id: 3, user_id: 5, reviewId: 9 }],
    sends: 'POST tutor/v1/reviews/9',
    body: { rating: 4, review: 'Good', course_id: 3, user_id: 5, reviewId: 9 },
    checks: 'record',
  }),
  form('a new thread', 'postTutorLessonComment', {
    args: [4, 'Nice'],
    sends: 'POST fenwix-app/tutor/v1/lessons/4/comments',
    body: ['id=4', 'content=Nice'],
  }),
  form('all', 'tutorMarkNotificationsRead', {
    args: [{}],
    sends: 'POST fenwix-app/tutor/v1/notifications/mark-all-read',
  }),
  form('a file', 'mpSingleAssignmentComplete', {
    args: [
      2,
      3,
      { file: { uri: picture, name: 'a.png', type: 'image/png' }, essayContent: 'Tea' },
      { 'MEMBERPRESS-API-KEY': 'key' },
    ],
    sends: 'POST mp/v1/assignments/3/complete',
    body: ['user_id=2', 'upload_file=a.png (image/png)'],
    gives: 'response',
  }),
  // Ids also come from links and push messages.
  form('an id that looks like a path', 'fetchActivityFull', {
    args: ['../users/1?x=#:'],
    sends: 'GET fenwix/v1/activity/..%2Fusers%2F1%3Fx%3D%23%3A',
    checks: 'record',
    gives: 'response',
  }),
  form('an id that leads upwards', 'fetchGroupMembersFull', {
    args: ['..', {}],
    sends: 'GET fenwix/v1/groups/%252E%252E/members',
    checks: 'list',
    gives: 'response',
  }),
];
