/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { StorageManager } from '@/config/storage';
import { register as registerBlog } from '@/features/blog/register';
import { newDocumentRequest } from '@/features/documents/data/documentActions';
import { register as registerDocuments } from '@/features/documents/register';
import { newTopic } from '@/features/forums/forum/newTopicActions';
import { subscribeForum } from '@/features/forums/lists/forumActions';
import { register as registerForums } from '@/features/forums/register';
import { newReply } from '@/features/forums/topic/singleTopicActions';
import { groupUpdateRequested } from '@/features/groups/manage/manageActions';
import { register as registerGroups } from '@/features/groups/register';
import { register as registerLearnDash } from '@/features/learndash/register';
import { assignmentUploadRequested } from '@/features/learndash/study/data/assignmentActions';
import { courseComment } from '@/features/learndash/study/data/commentActions';
import { createAlbumRequest } from '@/features/media/albums/albumActions';
import { register as registerMedia } from '@/features/media/register';
import { addRepeater } from '@/features/members/fields/fieldActions';
import { register as registerMessages } from '@/features/messages/register';
import { pollOptionAddRequested } from '@/features/polls/pollActions';
import { blogComment } from '@/kits/comments/commentActions';
import { createTopicRequest } from '@/kits/groups/topics/groupTopicActions';
import { messagesSetThread, newMessageRequest, threadRequested } from '@/kits/messages/messageActions';
import {
  activityFavoriteRequest,
  activityFetchRequest,
  activityReplyRequest,
  newActivityRequest,
} from '@/kits/posts/actions';
import { getActivityByIdWithComments } from '@/kits/posts/selectors';
import type { ActivityCommentsRecord } from '@/records/activity';
import type { CommentRecord } from '@/records/blog';
import type { Audience } from '@/records/common';
import type { ForumRecord, ReplyRecord } from '@/records/forums';
import type { AnyAction } from '@/store/actions';
import { noteSeen } from '@/store/sending/seen';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { posts } from '../../site/features/activity/names';
import { courses, lessonId } from '../../site/features/learndash/names';

// Runs while the module loads, so the parts are in place before beforeEach creates the first
// member store.
for (const register of [
  registerBlog,
  registerDocuments,
  registerForums,
  registerGroups,
  registerLearnDash,
  registerMedia,
  registerMessages,
])
  register();

// Sites word all of this anew.
const text = 'It\'s 3x4 m - really... Who has the "long" ladder :) 😀 ❤️ www.ladders.org';
const name = 'Ben\'s ladders - and "more"...';
/**
 * Ids of records that the test site holds after each reset. Ben and Maya are members 4 and 3.
 */
const [ropes, boats, article, ben, maya] = [800_001, 700_001, 1_300_001, 4, 3];
const talk = 1_000_001; // with Ben
const oven = lessonId(courses.bread, 3);
const [choir, repairs, evenings, jobs] = [100_003, 700_005, 300_002, 5];
/**
 * Two receivers, so that a twin further down can address the same group with only one of them.
 */
const toGroup = { group_id: choir, users: 'individual', users_list: [4, 8] };
/**
 * The assignment_id of 0 is only a place to fill: beforeEach writes the id of a freshly made row
 * into it. Whatever uses it has to read it when the request is built, not when the table is.
 */
const work = { lesson_topic_id: lessonId(courses.bread, 2), assignment_id: 0, isAssignmentComments: true };
const discussion = { id: 0, action: 'newForum', title: 'Ladder', content: text, forumId: boats };

/**
 * The request is a function, so each attempt gets an action of its own, built from the values of
 * that moment. The path is the pattern under which the site logs the call; the tests put
 * fenwix/v1/ before it unless it names another root.
 */
type Row = [name: string, path: string, request: () => AnyAction, success: string, failure: string];
/**
 * Order and names both matter. The first nine rows, from post to album, are picked by position for
 * the next test, and the twins find their row by its name. A new row belongs after the album
 * unless it should run there too.
 */
const rows: Row[] = [
  [
    'post',
    'activity',
    () => newActivityRequest({ content: text }),
    'ACTIVITY_NEW_SUCCESS',
    'ACTIVITY_NEW_FAIL',
  ],
  [
    'reply',
    'activity/:id/comment',
    () => activityReplyRequest(posts.photos1, posts.photos1, text),
    'ACTIVITY_REPLY_SUCCESS',
    'ACTIVITY_REPLY_FAIL',
  ],
  ['discussion', 'topics', () => newTopic(discussion), 'NEW_TOPIC_SUCCESS', 'NEW_TOPIC_FAILURE'],
  [
    'forum reply',
    'reply',
    () => newReply({ topicId: ropes, replyTo: 0, content: text, subscribe: false }),
    'NEW_REPLY_SUCCESS',
    'NEW_REPLY_FAILURE',
  ],
  [
    'blog comment',
    'wp/v2/comments',
    () => blogComment({ content: text, parent: 0, post: article }),
    'BLOG_COMMENT_SUCCESS',
    'BLOG_COMMENT_FAILURE',
  ],
  [
    'conversation',
    'messages',
    () => newMessageRequest({ recipients: [ben], message: text }, null, false, true),
    'MESSAGE_NEW_SUCCESS',
    'MESSAGE_NEW_FAIL',
  ],
  [
    'group',
    'groups',
    () => groupUpdateRequested('create', { name, description: text }),
    'GROUP_UPDATE_SUCCESS',
    'GROUP_UPDATE_FAILURE',
  ],
  [
    'folder',
    'document/folder',
    () => newDocumentRequest('folder', { title: name, privacy: 'public' }),
    'DOCUMENT_NEW_SUCCESS',
    'DOCUMENT_NEW_FAIL',
  ],
  [
    'album',
    'media/albums',
    () => createAlbumRequest('all', true, maya, [], name, 'public'),
    'CREATE_ALBUM_REQUEST_SUCCESS',
    'PROFILE_PHOTOS_ALBUM_REQUEST_FAILURE',
  ],
  [
    'file for a lesson',
    'fenwix-app/learndash/v1/assignments/:id/upload',
    () => assignmentUploadRequested({ uri: 'blob:f', name: 'My oven.png' }, oven, () => undefined),
    'ASSIGNMENT_UPLOAD_SUCCESS',
    'ASSIGNMENT_UPLOAD_FAILURE',
  ],
  [
    'comment on handed-in work',
    'fenwix-app/learndash/v1/assignments/:id/comments/:comment',
    () => courseComment({ content: text, parent: 0, post: work.assignment_id, ...work }),
    'COURSE_COMMENT_SUCCESS',
    'COURSE_COMMENT_FAILURE',
  ],
  ...(['open', 'private'] as const).map((type): Row => [
    `message to members of a group (${type})`,
    'messages/group',
    () => newMessageRequest({ ...toGroup, message: text, type }, null, false, true),
    'MESSAGE_NEW_SUCCESS',
    'MESSAGE_NEW_FAIL',
  ]),
  [
    'answer of a poll',
    'poll/:id/options',
    () =>
      pollOptionAddRequested({
        pollId: evenings,
        newOption: { option_title: 'Sage & mint', option_order: 9 },
      }),
    'POLL_OPTION_ADD_SUCCESS',
    'POLL_OPTION_ADD_FAILED',
  ],
  [
    'topic of a group',
    'fx-topics',
    () =>
      createTopicRequest(choir, {
        title: 'Songs & scores',
        item_type: 'groups',
        item_id: choir,
        permission_type: 'members',
      }),
    'GROUP_CREATE_TOPIC_SUCCESS',
    'GROUP_CREATE_TOPIC_FAILURE',
  ],
  [
    'entry of a profile',
    'xprofile/repeater/:id',
    () => addRepeater(jobs, maya),
    'ADD_REPEATER_SUCCESS',
    'ADD_REPEATER_FAILURE',
  ],
  [
    'like',
    'activity/:id/favorite',
    () => activityFavoriteRequest(posts.short, 'favorite'),
    'ACTIVITY_FAVORITE_SUCCESS',
    'ACTIVITY_FAVORITE_FAIL',
  ],
  [
    'subscription to a forum',
    'forums/subscribe/:id',
    () => subscribeForum({ id: repairs } as ForumRecord),
    'FORUM_SUBSCRIBE_SUCCESS',
    'FORUM_SUBSCRIBE_FAILURE',
  ],
];

/**
 * One site serves the whole file, while the member's store is made anew for each test.
 */
let site: Awaited<ReturnType<typeof startSite>>;
let member: MemberStore;
beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined); // jsdom reports lost connections itself
  // jsdom can't open the address of a picked file.
  window.fetch = () => Promise.resolve({ blob: () => Promise.resolve(new Blob(['file'])) } as Response);
  site = await startSite();
});
// The site is reset first, then the phone's notes of what was sent are dropped, and only then the
// store is created. Notes left from an earlier test could make a first attempt look like a second
// one.
beforeEach(async () => {
  await site.control.reset();
  const { storage } = StorageManager;
  storage.keys().forEach(key => key.startsWith('sent,') && storage.remove(key)); // the new site has none of it
  member = await createMemberStore(site.url, 'maya');
  // As the lesson's screen does it: what has been handed in before is no second try.
  const list = { type: 'ASSIGNMENT_REQUEST', lesson_topic_id: oven, refresh: true };
  // Runs before the row below is added, so the list in the store is that of the lesson from the
  // reset site.
  await member.ask(list, 'ASSIGNMENT_REQUEST_SUCCESS');
  const given = {
    member: maya,
    step: work.lesson_topic_id,
    name: 'a.png',
    path: '/a.png',
    isApproved: false,
  };
  // The row is written straight into the site's table, so no upload request is logged for it.
  work.assignment_id = (await site.control.row({ table: 'assignments', change: given })).id;
  await member.ask(activityFetchRequest({ id: posts.pollMany }), 'ACTIVITY_FETCH_SUCCESS');
});

// WordPress itself refuses the same comment twice.
const written = rows.slice(0, 9).filter(([, path]) => !path.startsWith('wp/'));
// The same thing is sent three times: once with success, once cut off before it reached the site,
// once more. All three calls have to be in the log. Were the first item taken for the arrival of
// the second, the last attempt would send nothing and the log would hold two.
test.each(written)(
  'a %s that never got out is no earlier one',
  async (_name, path, request, success, failure) => {
    // One prefix is enough here, since none of the eight rows left has a path with a root of its
    // own.
    const match = { method: 'POST', path: `fenwix/v1/${path}` };
    await member.ask(request(), success);
    await site.control.fault({ match, times: 1, answer: { cut: 'before' } });
    await member.ask(request(), failure);
    await member.ask(request(), success);
    expect(await site.control.log({ match })).toHaveLength(3);
  },
);

// With done the site carries out the request and only its answer is lost. The member sees a
// failure and tries again; that try has to end in success without a second POST, so the log stays
// at one.
test.each(rows)(
  'a %s whose answer was lost isn’t made twice',
  async (_name, path, request, success, failure) => {
    // The pattern wp/v2/comments stays as it is, while activity becomes fenwix/v1/activity.
    const match = { method: 'POST', path: /^(wp|fenwix-app)\//.test(path) ? path : `fenwix/v1/${path}` };
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
    await member.ask(request(), failure);
    await member.ask(request(), success);
    expect(await site.control.log({ match })).toHaveLength(1);
    // This ends the rows for blog comments and for comments on handed-in work. The reply to a post
    // goes on, as its path ends in comment without an s.
    if (path.includes('comments')) return; // WordPress itself refuses the same comment twice
    if (/favorite$|subscribe/.test(path)) return; // said twice it still stands once
    // The success before has settled the lost attempt. The same words now count as a new item and
    // bring the log to two.
    await member.ask(request(), success); // meant to be said once more
    expect(await site.control.log({ match })).toHaveLength(2);
  },
);

/**
 * Filled in by the test with the ids of what Ben wrote. The twins read them only when their
 * request is built, so the zeros are never sent as long as Ben's posts succeed.
 */
const answered = { reply: 0, 'forum reply': 0, 'blog comment': 0 }; // what Ben has asked there
const toBen = { recipients: [ben], message: text };
/**
 * The name has to be that of a row above, from which the test takes path, success and failure.
 */
type Twin = [name: string, earlier: () => AnyAction, request: () => AnyAction];
/**
 * In the first six pairs the earlier request differs from the second in its place or its
 * receivers, with the same text. The private pair sends one and the same request twice.
 */
const twins: Twin[] = [
  [
    'post',
    () => newActivityRequest({ content: text, component: 'groups', primary_item_id: choir }),
    () => newActivityRequest({ content: text }),
  ],
  [
    'reply',
    () => activityReplyRequest(posts.photos1, posts.photos1, text),
    () => activityReplyRequest(answered.reply, posts.photos1, text),
  ],
  [
    'forum reply',
    () => newReply({ topicId: ropes, replyTo: 0, content: text, subscribe: false }),
    () => newReply({ topicId: ropes, replyTo: answered['forum reply'], content: text, subscribe: false }),
  ],
  [
    'blog comment',
    () => blogComment({ content: text, parent: 0, post: article }),
    () => blogComment({ content: text, parent: answered['blog comment'], post: article }),
  ],
  [
    'conversation',
    () => newMessageRequest({ ...toBen, recipients: [ben, 10] }, null, false, true),
    () => newMessageRequest(toBen, null, false, true),
  ],
  [
    'message to members of a group (open)',
    () => newMessageRequest({ ...toGroup, users_list: [4], message: text, type: 'open' }, null, false, true),
    () => newMessageRequest({ ...toGroup, message: text, type: 'open' }, null, false, true),
  ],
  [
    'message to members of a group (private)',
    () => newMessageRequest({ ...toGroup, message: text, type: 'private' }, null, false, true),
    () => newMessageRequest({ ...toGroup, message: text, type: 'private' }, null, false, true),
  ],
];

// An earlier item with the same text must not pass for the lost one. The first half loses a
// request on its way, so it has to be sent again; the second half loses only the answer, so it
// must not be.
test.each(twins)('a %s is another than the same words elsewhere', async (name, earlier, request) => {
  const asBen = site.control.as('ben');
  const thread = (await asBen.post(`fenwix/v1/activity/${posts.photos1}/comment`, {
    content: 'Tea?',
    parent_id: posts.photos1,
  })) as ActivityCommentsRecord;
  // The site answers with the whole thread, so Ben's comment is looked up by its text.
  answered.reply = thread.comments.find(({ content }) => content?.rendered.includes('Tea?'))?.id ?? 0;
  const asked = { parent: ropes, topic_id: ropes, content: 'Tea?' };
  answered['forum reply'] = ((await asBen.post('fenwix/v1/reply', asked)) as ReplyRecord).id;
  const comment = { post: article, content: 'Tea?' };
  answered['blog comment'] = ((await asBen.post('wp/v2/comments', comment)) as CommentRecord).id;
  const [, path = '', , success = '', failure = ''] = rows.find(([each]) => each === name) ?? [];
  const match = { method: 'POST', path: path.startsWith('wp/') ? path : `fenwix/v1/${path}` };
  // Ben's preparations go to some of the same paths. His reply to the photos, for one, would raise
  // that count from three to four.
  const isByMaya = ({ member: login }: { member?: string }) => login === 'maya';
  const countSent = async () => (await site.control.log({ match })).filter(isByMaya).length;

  await member.ask(earlier(), success);
  await site.control.fault({ match, times: 1, answer: { cut: 'before' } });
  await member.ask(request(), failure);
  await member.ask(request(), success);
  // The earlier one, the one cut off and its repetition.
  expect(await countSent()).toBe(3);
  if (path.startsWith('wp/')) return; // WordPress itself refuses the same comment twice
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await member.ask(request(), failure);
  await member.ask(request(), success);
  // Only the attempt with the lost answer adds a call; the try after it finds that one on the
  // site.
  expect(await countSent()).toBe(4);
});

test.each([0, -5, 5])(
  'what another phone sent before is no first try; the site is %d h ahead',
  async hours => {
    const match = { method: 'POST', path: 'fenwix/v1/activity' };
    const say = (end: string) => member.ask(newActivityRequest({ content: text }), end);
    // The other phone's post is made ten minutes before the attempts by the site's clock. For 5
    // hours the clock goes forward 17400 seconds here and 600 below, 18000 in all; for 0 it first
    // goes back 600 and then returns.
    await site.control.clock({ forward: hours * 3600 - 600 });
    // Sent past the member's store, so this phone has no note of it and can only meet it on the
    // site.
    await site.control.as('maya').post('fenwix/v1/activity', { content: text });
    await site.control.clock({ forward: 600 });
    await site.control.fault({ match, times: 1, answer: { cut: 'before' } });
    await say('ACTIVITY_NEW_FAIL');
    await say('ACTIVITY_NEW_SUCCESS');
    // The other phone's post, the one cut off and its repetition. Had the older post been taken
    // for the lost one, there would be two.
    expect(await site.control.log({ match })).toHaveLength(3);
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
    await say('ACTIVITY_NEW_FAIL');
    await say('ACTIVITY_NEW_SUCCESS');
    // This time the lost one did arrive, and it has to be recognised although the same text is
    // there from before, whatever the two clocks say.
    expect(await site.control.log({ match })).toHaveLength(4);
  },
);

test('a post for another day leaves the one that waits already as it is', async () => {
  const host = await createMemberStore(site.url, 'ben'); // only some may choose a time
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  const say = (day: number, end: string) =>
    host.ask(newActivityRequest({ content: text, date: `March ${day}, 2099 9:00 AM` }), end);
  await say(2, 'ACTIVITY_NEW_SUCCESS');
  StorageManager.storage.remove('sent'); // as after a while
  // The first round loses the request and the second only the answer. Each has a day of its own, 3
  // and 4, so the posts differ from the waiting one of day 2 in nothing but their date.
  for (const done of [false, true]) {
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done });
    await say(done ? 4 : 3, 'ACTIVITY_NEW_FAIL');
    await say(done ? 4 : 3, 'ACTIVITY_NEW_SUCCESS');
  }
  // One for day 2, two for day 3, where the first never arrived, and one for day 4, where it did.
  expect(await site.control.log({ match })).toHaveLength(4);
  // A PATCH would mean that a post already waiting had been changed to the new date instead of a
  // new one being made.
  expect(await site.control.log({ match: { method: 'PATCH' } })).toEqual([]);
});

/**
 * Like a row, but the request takes the audience, so both attempts differ in that alone.
 */
type Addressed = [
  name: string,
  path: string,
  request: (privacy: Audience) => AnyAction,
  success: string,
  failure: string,
];
test.each<Addressed>([
  [
    'post',
    'activity',
    privacy => newActivityRequest({ content: text, privacy }),
    'ACTIVITY_NEW_SUCCESS',
    'ACTIVITY_NEW_FAIL',
  ],
  [
    'folder',
    'document/folder',
    privacy => newDocumentRequest('folder', { title: name, privacy }),
    'DOCUMENT_NEW_SUCCESS',
    'DOCUMENT_NEW_FAIL',
  ],
  [
    'album',
    'media/albums',
    privacy => createAlbumRequest('all', true, maya, [], name, privacy),
    'CREATE_ALBUM_REQUEST_SUCCESS',
    'PROFILE_PHOTOS_ALBUM_REQUEST_FAILURE',
  ],
])('a %s tried again for fewer people is theirs alone', async (_name, path, request, success, failure) => {
  const match = { method: 'POST', path: `fenwix/v1/${path}` };
  // The public version is on the site by now, though the member was told that it failed.
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await member.ask(request('public'), failure);
  const answer = await member.ask(request('onlyme'), success);
  // What counts is the audience in the final answer, not how many calls it took. The answer is
  // searched as text, so one check fits all three kinds, whatever their shape.
  expect(JSON.stringify(answer)).toContain('"privacy":"onlyme"');
});

test('a message that was seen to have arrived can be said once more', async () => {
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  const say = () => newMessageRequest({ id: talk, recipients: [ben], message: 'Yes' });
  const open = () => member.ask(threadRequested(talk, 'threadId', true), 'THREAD_SUCCESS');
  member.store.dispatch(messagesSetThread(talk, false));
  // Loads the conversation as it is before the message, so the next loading is the one that brings
  // it into view.
  await open();
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await member.ask(say(), 'MESSAGE_NEW_FAIL');
  // Here the member sees the message that seemed to fail. Saying Yes again is then meant as a
  // second message, and it has to be sent.
  await open();
  await member.ask(say(), 'MESSAGE_NEW_SUCCESS');
  expect(await site.control.log({ match })).toHaveLength(2);
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await member.ask(say(), 'MESSAGE_NEW_FAIL');
  await member.ask(say(), 'MESSAGE_NEW_SUCCESS'); // the third is there, and nobody has seen it
  // The third was lost like the first, but the conversation wasn't loaded in between. The
  // repetition counts as another try and sends nothing.
  expect(await site.control.log({ match })).toHaveLength(3);
});

test('a comment that was seen to have arrived can be said once more', async () => {
  const match = { method: 'POST', path: 'fenwix/v1/activity/:id/comment' };
  const say = (end: string) => member.ask(activityReplyRequest(posts.photos1, posts.photos1, 'Thanks'), end);
  // Hands Maya's own comments from the stored thread to noteSeen and returns how many of them it
  // recognised as lost attempts. A thread that isn't in the store counts as empty.
  const look = () => {
    const state = member.store.getState();
    const thread = getActivityByIdWithComments(state)(String(posts.photos1))?.comments ?? [];
    const own = thread.flatMap(({ user_id: author, content, date }) =>
      author === maya ? [{ place: posts.photos1, text: content?.raw ?? '', date }] : [],
    );
    return noteSeen({ state, kind: 'reply' }, own).length;
  };
  const read = () => member.ask(activityFetchRequest({ id: posts.photos1 }), 'ACTIVITY_COMMENT_SUCCESS');
  await read();
  await say('ACTIVITY_REPLY_SUCCESS');
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await say('ACTIVITY_REPLY_FAIL');
  // The store still holds the thread without the second comment. The first has the same words, but
  // it was confirmed and must not settle the lost one.
  expect(look()).toBe(0); // the one there is the first
  await read();
  // After reading again both are in the thread, and exactly one is matched with the lost attempt.
  expect(look()).toBe(1);
  await say('ACTIVITY_REPLY_SUCCESS');
  // The confirmed one, the lost one and the one said after it was seen. Without noteSeen's match
  // the last would pass for a second try.
  expect(await site.control.log({ match })).toHaveLength(3);
});

test('a post whose corrected form went out after it is known to have arrived, and can be said once more', async () => {
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  const say = (content: string, end: string) => member.ask(newActivityRequest({ content }), end);
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await say('The jetty is paynted', 'ACTIVITY_NEW_FAIL');
  // Another text is another post, so this is sent although the first one did arrive.
  await say('The jetty is painted', 'ACTIVITY_NEW_SUCCESS');
  // The note of the unsettled attempt may go only after the success was reported, so the test
  // waits for it. Going on earlier, the old wording could still be taken for a second try.
  await waitFor(() => expect(StorageManager.storage.get('sending')).toBeNull());
  await say('The jetty is paynted', 'ACTIVITY_NEW_SUCCESS');
  // The lost one, the corrected one and the old wording once more.
  expect(await site.control.log({ match })).toHaveLength(3);
});

test('a second try waits while the site is too busy to say whether the first has arrived', async () => {
  const match = { method: 'POST', path: 'fenwix/v1/activity' };
  const busy = { status: 429, code: 'too_many_requests', message: 'Please wait.' };
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  // Reading the posts is how a second try learns whether the first has arrived, and this refuses
  // that question once.
  await site.control.fault({ match: { ...match, method: 'GET' }, times: 1, answer: busy });
  // The first attempt fails for its lost answer, the second because the site refuses the question,
  // and the third finds the post there. Only the first sends a POST: while it is unknown what
  // became of it, sending again could make the post twice.
  for (const end of ['ACTIVITY_NEW_FAIL', 'ACTIVITY_NEW_FAIL', 'ACTIVITY_NEW_SUCCESS'])
    await member.ask(newActivityRequest({ content: text }), end);
  expect(await site.control.log({ match })).toHaveLength(1);
});
