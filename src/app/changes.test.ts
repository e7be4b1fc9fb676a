/**
 * @jest-environment ./site/testing/environment.ts
 */

import { FeatureManager } from '@/config/features';
import { login } from '@/features/auth/signIn';
import { register as registerMemberPress } from '@/features/memberpress/register';
import { register as registerTutor } from '@/features/tutor/register';
import type { AnyAction } from '@/store/actions';
import { createTestStore } from '@/testing/createTestStore';

import { registerFeatures } from './features';

// Runs while the module loads, so before any test creates a store. A type that nothing handles
// would never end in a failure: its change would wait five seconds and be listed as taken, as if
// the app had believed the site. So whatever handles the types in `changes` has to be registered
// here.
registerFeatures();
// Tutor and MemberPress each have a switch besides their registration. The module goes on without
// waiting for what these two calls return.
void FeatureManager.setIsTutorLMSEnabled(true);
void FeatureManager.setIsMemberPressEnabled(true);
registerTutor();
registerMemberPress();

/**
 * One number for records of many kinds: 1 is a document in one change, a course or a notification
 * in another.
 */
const id = 1;
/**
 * The new photos name upload 1 in `uploadIds`, so the four removals of an upload name 2. With 1, a
 * removal could meet an upload that an earlier change has already put to use.
 */
const unsent = 2; // an upload that no other request names: those may be in use
/**
 * MEDIA_UPLOAD_REQUESTED has this record as its whole payload, so the `type` of the picture is
 * overwritten by the type of the action there. The kind of the picture can then still be read from
 * `mimeType`.
 */
const file = { path: 'blob:f', uri: 'blob:f', name: 'f.png', mimeType: 'image/png', type: 'image/png' };
const form = { form: [] };
const groupId = 100001;
const courseId = 1;
/**
 * The same record is used to create, update and delete a poll, so it has a `pollId` even for the
 * creation.
 */
const poll = { question: 'Tea?', options: [], pollId: 1 };
/**
 * A report of content takes it as it is, a report of a member spreads it and adds `user_report`.
 */
const report = { item_id: 1, item_type: 'activity', report_category: '1', note: '' };

/** What members can change, by the type of the action that asks for it. */
const changes = {
  FORGOT_REQUESTED: { data: { email: 'maya@example.com' } },
  RESET_PASSWORD_REQUESTED: { data: { password: 'a', confirm_password: 'a' } },
  SIGNUP_REQUESTED: { data: form },
  BLOG_COMMENT: { params: { content: 'Hi', parent: 0, post: 1 } },
  BLOG_COMMENT_DELETE: { id },
  DOCUMENT_NEW_REQUESTED: { dtype: 'document', params: {} },
  DOCUMENT_UPDATE_REQUEST: { document: { id, type: 'document' }, updates: { title: 'T' } },
  DOCUMENT_DELETE_REQUESTED: { id, dtype: 'document' },
  FORUM_SUBSCRIBE_REQUESTED: { forum: { id } },
  TOPIC_MERGE_REQUESTED: { args: { topicId: 1, destinationTopicId: 2 } },
  TOPIC_SPLIT_REQUESTED: { args: { topicId: 1, sourceReplyId: 2, splitOption: 'reply' } },
  TOPIC_MOVE_REQUESTED: { args: { sourceReplyId: 2 } },
  NEW_REPLY_REQUESTED: { args: { content: 'Hi', topicId: 1 } },
  NEW_TOPIC_REQUESTED: { args: { title: 'T', content: 'Hi', forumId: 1 } },
  SOCIAL_GROUP_JOIN_REQUEST: { id: groupId, action: 'join' },
  GROUP_INVITE_CREATE_REQUESTED: { groupId, message: '', memberIds: [2] },
  GROUP_INVITE_MODIFY_REQUESTED: { modifyAction: 'accept', parentId: groupId, groupInviteId: 1 },
  GROUP_UPDATE_REQUESTED: { tab: 'create', data: { name: 'G' } },
  GROUP_DELETE_REQUESTED: { groupId, forumDelete: false },
  DELETE_COVER_REQUESTED: { groupId },
  DELETE_PHOTO_REQUESTED: { groupId },
  GROUP_IMAGE_UPLOAD_REQUESTED: { path: 'blob:f', mediaType: 'uri', groupId },
  GROUP_COVER_UPLOAD_REQUESTED: { path: 'blob:f', mediaType: 'uri', groupId },
  GROUP_REQUEST_CREATE_REQUESTED: { groupId },
  GROUP_REQUEST_MODIFY_REQUESTED: { modifyAction: 'accept', groupId, groupRequestId: 1 },
  PROMOTING_REQUESTED: { groupId, memberId: 2, action: 'promote_mod' },
  SINGLE_COURSE_ENROLL_REQUEST: { id },
  LESSON_COMPLETE_REQUEST: { action: 'complete', lessonId: 1, courseId },
  QUIZ_START_REQUEST: { id, form: null, random_order: [], quizAssociatedIds: {}, quizAssociatedCookie: null },
  QUIZ_COMPLETE_REQUEST: { quizId: 1, answers: {}, form: null, quizAssociatedIds: {}, course: { id } },
  ASSIGNMENT_UPLOAD_REQUESTED: { assignment: file, lesson_topic_id: 1, uploadCallback: () => undefined },
  CREATE_ALBUM_REQUEST: { userId: 1, filter: 'all', upload_ids: [], title: 'A', privacy: 'public' },
  ALBUM_EDIT_REQUESTED: { albumId: 1, title: 'A' },
  GROUP_ALBUMS_DELETE_REQUEST: { albumId: 1 },
  MEDIA_UPDATE_REQUEST: { photo: { id, type: 'photo' }, updates: { content: '' } },
  PHOTO_NEW_REQUESTED: { mediaType: 'photo', params: { uploadIds: [1] } },
  PHOTO_SELECT_REQUESTED: { mediaType: 'photo', params: { uploadIds: [1] } },
  PHOTOS_DELETE_REQUEST: { photoIds: [1] },
  MP_LMS_START_COURSE_REQUEST: { id },
  MP_LMS_COMPLETE_COURSE_REQUEST: { id },
  MP_LMS_SINGLE_LESSON_START_REQUEST: { id },
  MP_LMS_SINGLE_LESSON_COMPLETE_REQUEST: { id, courseId },
  MP_LMS_SINGLE_ASSIGNMENT_START_REQUEST: { id },
  MP_LMS_SINGLE_ASSIGNMENT_COMPLETE_REQUEST: { id, courseId, data: { essayContent: 'Text' } },
  MP_LMS_SINGLE_ASSIGNMENT_SUBMISSION_DELETE_REQUEST: { id, submisstionId: 1 },
  MP_LMS_SINGLE_QUIZ_SUBMIT_REQUEST: { id, courseId, data: form },
  FRIEND_REQUEST_CREATE_REQUESTED: { friendId: 2 },
  FRIEND_REQUEST_MODIFY_REQUESTED: { friendRequestId: 1, friendId: 2, modifyAction: 'accept' },
  FRIEND_REMOVE_REQUESTED: { friendId: 2 },
  MEMBER_PROFILE_INFO_EDIT_REQUEST: { userId: 1, fields: form },
  EMAIL_INVITE_REVOKE_REQUEST: { id },
  MEMBER_FOLLOW_REQUEST: { userId: 2, action: 'follow' },
  PROFILE_IMAGE_UPLOAD_REQUESTED: { path: 'blob:f', mediaType: 'uri' },
  DELETE_PROFILE_PHOTO_REQUESTED: { userId: 1 },
  DELETE_THREAD_REQUESTED: { id },
  ACTION_THREAD_REQUESTED: { id, action: 'hide_thread', value: 1 },
  MESSAGE_NEW_REQUESTED: { params: { message: 'Hi', recipients: [2] }, hash: 1 },
  BLOCK_USER_REQUEST: { params: { item_id: 2, type: 'user' } },
  UNBLOCK_USER_REQUEST: { id },
  REPORT_CONTENT_REQUEST: { reportContentRequest: report },
  REPORT_USER_REQUEST: { params: { ...report, user_report: 1 } },
  NOTIFICATIONS_VIEW_REQUESTED: { filter: 'unread', refresh: true, markAllAsRead: true },
  NOTIFICATION_MARK: { filter: 'unread', id, action: 'read' },
  NOTIFICATION_DELETE: { filter: 'unread', id },
  NOTIFICATION_SUBSCRIPTIONS_UPDATE: { data: {} },
  NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED: { id, title: 'T', filter: 'forum' },
  NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED: { id, title: 'T', filter: 'forum' },
  POLL_CREATION_REQUESTED: { payload: poll },
  POLL_UPDATE_REQUESTED: { payload: poll },
  POLL_DELETION_REQUESTED: { payload: poll },
  POLL_OPTION_VOTE_UPDATE_REQUESTED: { payload: { pollId: 1, optionId: 1 } },
  POLL_OPTION_ADD_REQUESTED: { payload: { pollId: 1, newOption: { option_title: 'O', option_order: 1 } } },
  POLL_OPTION_DELETE_REQUESTED: { payload: { poll_id: 1, id } },
  APP_FEEDBACK_REQUEST: { params: form },
  DELETE_ACCOUNT_REQUEST: { userId: 1 },
  LOGIN_INFO_UPDATE_REQUEST: { params: {} },
  TUTOR_COURSE_ENROLL_REQUEST: { id },
  TUTOR_COURSE_COMPLETE_REQUEST: { id },
  TUTOR_COURSE_RESET_REQUEST: { id },
  TUTOR_COURSE_RATING_POST_REQUEST: { params: { course_id: 1, rating: 5, review: 'Good' } },
  TUTOR_COURSE_WISHLIST_REQUEST: { id },
  TUTOR_COURSE_QnA_POST_REQUEST: { text: 'Why?', courseId },
  TUTOR_COURSE_QnA_ANSWER_POST_REQUEST: { text: 'So', courseId, questionId: 1 },
  TUTOR_COURSE_NOTIFICATIONS_MARK_READ_REQUEST: { id },
  TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_REQUEST: {},
  TUTOR_SINGLE_LESSON_COMPLETE_REQUEST: { id },
  TUTOR_LESSON_COMMENTS_POST_REQUEST: { id, content: 'Hi' },
  TUTOR_QUIZ_START_REQUEST: { id },
  TUTOR_QUIZ_COMPLETE_REQUEST: { id, data: form },
  TUTOR_ASSIGNMENT_START_REQUEST: { id },
  TUTOR_ASSIGNMENT_SUBMIT_REQUEST: { id, submittingId: 1, content: 'Text', files: [] },
  TUTOR_ASSIGNMENT_ATTACHMENT_DELETE_REQUEST: { id, submittingId: 1, file: 'f', url: 'u' },
  MEDIA_UPLOAD_REQUESTED: file,
  VIDEO_UPLOAD_REQUESTED: { ...file, preview: '' },
  FEATURED_IMAGE_UPLOAD_REQUESTED: file,
  FILE_UPLOAD_REQUESTED: { document: file },
  MEDIA_REMOVED_REQUESTED: { item: { upload_id: unsent }, itemType: 'media', isNewPost: true },
  VIDEO_REMOVE_REQUESTED: { item: { upload_id: unsent }, itemType: 'media', isNewPost: true },
  FEATURED_IMAGE_REMOVED_REQUESTED: { item: { upload_id: unsent }, isNewPost: true },
  FILE_REMOVE_REQUESTED: { document: { id: unsent }, isNewPost: true },
  VIDEO_THUMB_REPLACE_REQUESTED: { ...file, videoId: 1, mediatype: 'file' },
  VIDEO_THUMB_DELETE_REQUESTED: { videoId: 1, attachmentId: 1 },
  GROUP_CREATE_TOPIC_REQUEST: { groupId, topicData: {} },
  GROUP_UPDATE_TOPIC_REQUEST: { groupId, topicId: 1, topicData: {} },
  GROUP_DELETE_TOPIC_REQUEST: { groupId, topicId: 1 },
  GROUP_REORDER_TOPICS_REQUEST: { groupId, topics: [] },
  ACTIVITY_NEW_REQUESTED: { params: { content: 'Hi' } },
  ACTIVITY_REPLY_REQUESTED: { id, parentId: 1, content: 'Hi' },
  ACTIVITY_UPDATE_REQUEST: { activity: { id }, updates: { content: 'Hi' } },
  ACTIVITY_FAVORITE_REQUESTED: { id, action: 'favorite' },
  ACTIVITY_PIN_REQUESTED: { id, action: 'pin', filter: 'all' },
  ACTIVITY_COMMENT_CLOSE_REQUESTED: { id, action: 'close' },
  ACTIVITY_NOTIFICATION_STATUS_REQUESTED: { id, action: 'mute' },
  ACTIVITY_DELETE_REQUESTED: { id },
};

/**
 * The 403 stands only inside the body. In its case the response itself has the status of success,
 * so the app has to read the body to learn that it was refused.
 */
const refusal = { code: 'closed', message: 'This is closed.', data: { status: 403 } };

/** Whose failures are called otherwise. */
const failures: Readonly<Record<string, string>> = {
  CREATE_ALBUM_REQUEST: 'PROFILE_PHOTOS_ALBUM',
  GROUP_ALBUMS_DELETE_REQUEST: 'GROUP_PHOTOS_ALBUM',
  NOTIFICATIONS_VIEW_REQUESTED: 'NOTIFICATIONS_LOADING',
  PHOTO_SELECT_REQUESTED: 'PHOTO_NEW',
};

/** Signs in, and gives a way to find out whether a change ends as a failure. One without any end doesn't. */
async function open(serverUrl: string) {
  // Does nothing until the first change is asked for, so what the store dispatches while it is
  // created and signed in counts for no change.
  let hear: (type: string) => void = () => undefined;
  // The listener looks `hear` up at each action instead of being handed the function once, since
  // `fails` puts in another one for each change.
  const store = await createTestStore(serverUrl, ({ type }) => hear(type));
  // The changes are a member's, so none is asked for until the sign-in has settled.
  await store.dispatch(login({ username: 'maya', password: 'maya-pw' }))?.request;
  // Resolves to true at the first action that tells of this change's failure, and to false after
  // five seconds without one. The store has a single `hear`: a second call before the first has
  // ended would take its listener away, so ask for one change at a time.
  const fails = (action: AnyAction) =>
    new Promise<boolean>(resolve => {
      // Cuts the ending off the request: FORGOT_REQUESTED gives FORGOT, and BLOG_COMMENT stays
      // whole. The optional D turns MEDIA_REMOVED_REQUESTED into MEDIA_REMOVE, which fits failures
      // named with or without that D. It also shortens FILE_UPLOAD_REQUESTED to FILE_UPLOA, which
      // does no harm because the name is only compared as a beginning. Types whose failure begins
      // otherwise need an entry in `failures`.
      const name = failures[action.type] ?? action.type.replace(/D?_REQUEST(ED)?$/, '');
      // A change that succeeds, or never ends, costs the full five seconds. The 120 seconds of a
      // case hold fewer than 24 such waits, so a longer list of taken changes shows up as a
      // timeout.
      const timer = setTimeout(() => resolve(false), 5000);
      hear = type => {
        // The beginning tells whose action it is, the ending that it failed: for FORGOT, a type
        // such as FORGOT_FAILED passes, while FORGOT_REQUESTED itself, which is heard too,
        // doesn't.
        if (!type.startsWith(name) || !/_FAIL(URE|ED)?$/.test(type)) return;
        clearTimeout(timer);
        resolve(true);
      };
      // Comes after `hear` is set, or a failure dispatched at once, within this call, would go
      // unheard.
      store.dispatch(action);
    });
  return { fails, end: store.end };
}

/**
 * One site serves all the cases, and each of them awaits it. Faults set by one case would
 * therefore reach the next if they weren't cleared.
 */
const site = startSite();
// Whatever address is asked for, the answer has nothing but `blob()`, so this serves only code
// that reads a file that way. It stays in place for all the cases.
beforeAll(() => {
  // jsdom can't open the address of a picked file.
  window.fetch = () => Promise.resolve({ blob: () => Promise.resolve(new Blob(['file'])) } as Response);
});

// Each row is one answer that must not pass for a success, and every change in `changes` gets it.
// The text fills the %s of the title; the object goes to `control.fault` as it stands. A new kind
// of wrong answer needs only a row here, a new kind of change only an entry in `changes`.
test.each([
  ['a page', { html: true }],
  ['an empty record', { empty: 'record' }],
  ['nothing', { empty: 'body' }],
  ['a refusal that has the status of success', { body: refusal }],
  ['“success: false”', { body: { success: false, data: { message: 'This is closed.' } } }],
  ['“deleted: false”', { body: { deleted: false, previous: { id } } }],
  ['what is wrong with a field', { body: { error: { name: 'This is closed.' }, data: [] } }],
  ['an error as PHP holds it', { body: { errors: { closed: ['This is closed.'] }, error_data: [] } }],
] as const)(
  'a site that answers a change with %s hasn’t made it',
  async (_what, answer) => {
    const { url, control } = await site;
    // Signs in before the faults are set, since a sign-in sent by one of the four methods would
    // get the wrong answer too.
    const member = await open(url);
    // GET isn't among them, so what a change reads on its way is still answered as usual and only
    // what it writes meets the wrong answer.
    for (const method of ['POST', 'PATCH', 'PUT', 'DELETE'])
      await control.fault({ match: { method }, answer });
    // Collects the types instead of stopping at the first, so that a failing case names each
    // change that believed the answer.
    const taken: string[] = [];
    // One after the other, as `fails` requires. `type` comes last in the action because some
    // payloads have a `type` of their own: the other way round, the upload of `file` would be
    // dispatched as 'image/png'.
    for (const [type, payload] of Object.entries(changes))
      if (!(await member.fails({ ...payload, type }))) taken.push(type);
    member.end();
    // Before the expectation, which throws when it isn't met and would leave the faults to the
    // next case.
    await control.clear();
    expect(taken).toEqual([]);
  },
  120_000,
);
