/**
 * @jest-environment ./site/testing/environment.ts
 */
import { register as registerBlog } from '@/features/blog/register';
import { newDocumentRequest } from '@/features/documents/data/documentActions';
import { register as registerDocuments } from '@/features/documents/register';
import { newTopic } from '@/features/forums/forum/newTopicActions';
import { register as registerForums } from '@/features/forums/register';
import { newReply } from '@/features/forums/topic/singleTopicActions';
import { groupUpdateRequested } from '@/features/groups/manage/manageActions';
import { register as registerGroups } from '@/features/groups/register';
import { register as registerLearnDash } from '@/features/learndash/register';
import { assignmentUploadRequested } from '@/features/learndash/study/data/assignmentActions';
import { createAlbumRequest } from '@/features/media/albums/albumActions';
import { register as registerMedia } from '@/features/media/register';
import { register as registerMessages } from '@/features/messages/register';
import { blogComment } from '@/kits/comments/commentActions';
import { newMessageRequest } from '@/kits/messages/messageActions';
import { activityReplyRequest, newActivityRequest } from '@/kits/posts/actions';
import type { AnyAction } from '@/store/actions';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { posts } from '../../site/features/activity/names';
import { courses, lessonId } from '../../site/features/learndash/names';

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

const text = 'Who has the long ladder?';
const [ropes, boats, article, ben, maya] = [800_001, 700_001, 1_300_001, 4, 3];
const oven = lessonId(courses.bread, 3);
const discussion = { id: 0, action: 'newForum', title: 'Ladder', content: text, forumId: boats };

type Row = [name: string, path: string, request: () => AnyAction, success: string, failure: string];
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
    () => groupUpdateRequested('create', { name: 'Ladders', description: text }),
    'GROUP_UPDATE_SUCCESS',
    'GROUP_UPDATE_FAILURE',
  ],
  [
    'folder',
    'document/folder',
    () => newDocumentRequest('folder', { title: 'Ladders', privacy: 'public' }),
    'DOCUMENT_NEW_SUCCESS',
    'DOCUMENT_NEW_FAIL',
  ],
  [
    'album',
    'media/albums',
    () => createAlbumRequest('all', true, maya, [], 'Ladders', 'public'),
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
];

let site: Awaited<ReturnType<typeof startSite>>;
let member: MemberStore;
beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined); // jsdom reports lost connections itself
  // jsdom can't open the address of a picked file.
  window.fetch = () => Promise.resolve({ blob: () => Promise.resolve(new Blob(['file'])) } as Response);
  site = await startSite();
});
beforeEach(async () => {
  await site.control.reset();
  member = await createMemberStore(site.url, 'maya');
  // As the lesson's screen does it: what has been handed in before is no second try.
  const list = { type: 'ASSIGNMENT_REQUEST', lesson_topic_id: oven, refresh: true };
  await member.ask(list, 'ASSIGNMENT_REQUEST_SUCCESS');
});

test.each(rows)(
  'a %s whose answer was lost isn’t made twice',
  async (_name, path, request, success, failure) => {
    const match = { method: 'POST', path: /^(wp|fenwix-app)\//.test(path) ? path : `fenwix/v1/${path}` };
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
    await member.ask(request(), failure);
    await member.ask(request(), success);
    expect(await site.control.log({ match })).toHaveLength(1);
    if (path.startsWith('wp/')) return; // WordPress itself refuses the same comment twice
    await member.ask(request(), success); // meant to be said once more
    expect(await site.control.log({ match })).toHaveLength(2);
  },
);
