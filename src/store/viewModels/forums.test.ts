/*
 * Checks the converters for forums, discussions and replies with records that hold just the fields
 * a case needs. The tables compare part of a model with toMatchObject, so unlisted fields may be
 * anything. The other tests call the model's functions and look at what reached the handlers. The
 * hook registry is the real one and is shared, so the test that changes its filter puts the former
 * one back.
 */
import type { Translate } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ForumRecord, ReplyRecord, TopicRecord } from '@/records/forums';

import { forumToViewModel, replyToViewModel, topicToViewModel } from './forums';

/**
 * Answers with the key and the count, so 'forums:replies 12' shows both which text was asked for
 * and that the string '12' was parsed.
 */
const t = ((key: string, { count }: { count: number }) => `${key} ${count}`) as Translate;
/**
 * The two names and the two picture sizes differ on purpose: forums show 'Ann', discussions and
 * replies 'Ann B.', and 's' or 'l' tells which size was chosen.
 */
const ann = { id: 5, name: 'Ann', profile_name: 'Ann B.', avatar_urls: { thumb: 's', full: 'l' } };
const _embedded = { user: [ann] };

test.each<[what: string, forum: Partial<ForumRecord>, expected: object]>([
  ['no pictures', { featured_media: [] }, { coverImage: '', coverImageThumbnail: '' }],
  ['one picture', { featured_media: { full: 'f' } }, { coverImage: 'f', coverImageThumbnail: '' }],
  ['counts', { total_reply_count: '12' }, { replyCount: 'forums:replies 12', topicCount: 'forums:topics 0' }],
  ['a count that is none', { total_topic_count: 'many' }, { topicCount: 'forums:topics NaN' }],
  ['an author', { _embedded }, { author: { name: 'Ann', avatar: 's' } }],
  ['text', { content: { rendered: ' <p>“Hi”</p><script>x</script>' } }, { content: '<p>"Hi"</p>' }],
])('forum with %s', (_what, forum, expected) =>
  expect(forumToViewModel(forum, { t })).toMatchObject(expected),
);

test('what a forum does', () => {
  // One list for all handlers, so that the order of the calls is checked along with their
  // arguments.
  const calls: unknown[] = [];
  const note = (name: string) => (subject: unknown) => calls.push([name, subject]);
  const options = {
    t,
    largeAuthorAvatar: true,
    forumActions: {
      subscribeForum: note('follow'),
      unsubscribeForum: note('leave'),
      navigateToForum: note('open'),
    },
    // The tab is left out of the log; the models pass undefined for it.
    toUserBasedOnSettings: (_tab: string | undefined, member: object) => calls.push(['profile', member]),
  };
  // The sub-forum has an id of its own, so opening it must log 4 and not its parent's 3.
  const forum = { id: 3, _embedded, sub_forums: [{ id: 4, title: 'Tea', count: { topic: 2, reply: 0 } }] };
  // Differs from `forum` by the subscribed state alone, which must turn the same `subscribe` call
  // into 'leave'.
  const followed = { ...forum, action_states: { subscribed: true } };
  const model = forumToViewModel(forum, options);
  model.subscribe();
  forumToViewModel(followed, options).subscribe();
  model.toSingle();
  model.navigateToProfile();
  model.subForums[0]?.onClick();
  expect(calls).toEqual([
    ['follow', forum],
    ['leave', followed],
    ['open', 3],
    ['profile', ann],
    ['open', 4],
  ]);
  // 'l' is the full size, chosen because the options set `largeAuthorAvatar`.
  expect(model.author.avatar).toBe('l');
  expect(model.subForums[0]).toMatchObject({ title: 'Tea', topicCount: 2, replyCount: 0 });
});

test.each<[what: string, topic: Partial<TopicRecord>, expected: object]>([
  [
    'counts',
    { total_reply_count: '12', voice_count: 'x' },
    { replyCount: 'topics:replies 12', voiceCount: 'topics:voices 0' },
  ],
  ['an author', { _embedded }, { author: { id: 5, name: 'Ann B.', avatar: 's' } }],
  ['nothing', {}, { author: { id: '', name: '', avatar: '' }, canReply: false, mediaItems: [], date: '' }],
])('discussion with %s', (_what, topic, expected) =>
  expect(topicToViewModel(topic, { t })).toMatchObject(expected),
);

test('a discussion does only what its screen can', () => {
  const navigateToForum = jest.fn();
  // Neither `topicActions` nor `toUserBasedOnSettings` is given, so their functions must be
  // missing from the model, not merely idle.
  const bare = topicToViewModel({ id: 1 }, { t, navigateToForum });
  expect(bare).not.toHaveProperty('subscribe');
  expect(bare).not.toHaveProperty('toSingle');
  expect(bare).not.toHaveProperty('navigateToProfile');
  // This function exists in any case, but without a `forum_id` it has nowhere to go.
  bare.navigateToForum();
  expect(navigateToForum).not.toHaveBeenCalled();
  topicToViewModel({ id: 1, forum_id: 3 }, { t, navigateToForum }).navigateToForum();
  expect(navigateToForum).toHaveBeenCalledWith(3);
  // The hash is made from the whole record, so one changed field is enough to change it.
  expect(bare.hash).not.toBe(topicToViewModel({ id: 1, is_closed: true }, { t }).hash);
});

test("a customer's code has the last word on discussions", () => {
  const { topicsApi } = getExternalCodeSetup();
  // Kept so that the last line can restore it; otherwise the '#9' titles would leak into later
  // tests.
  const before = topicsApi.topicToViewModelFilter;
  topicsApi.setTopicToViewModelFilter((model, topic) => ({ ...model, title: `#${topic.id} ${model.title}` }));
  expect(topicToViewModel({ id: 9, title: { rendered: 'Tea' } }, { t }).title).toBe('#9 Tea');
  topicsApi.setTopicToViewModelFilter(before);
});

test('replies, also of members who are gone', () => {
  const navigateToTopic = jest.fn();
  const toUserBasedOnSettings = jest.fn();
  // There is no `_embedded` user, and the preview holds markup that this converter must leave as
  // it came.
  const reply: Partial<ReplyRecord> = { id: 8, parent: 2, preview_data: ' <script>x</script>' };
  const orphan = replyToViewModel(reply, { replyActions: { navigateToTopic }, toUserBasedOnSettings });
  orphan.navigateToProfile();
  orphan.toSingle();
  expect(toUserBasedOnSettings).not.toHaveBeenCalled();
  // The reply's parent comes first, then the reply's own id.
  expect(navigateToTopic).toHaveBeenCalledWith(2, 8);
  expect(orphan).toMatchObject({ author: { fullname: '' }, preview: reply.preview_data });
  expect(replyToViewModel({ ...reply, _embedded }).author.fullname).toBe('Ann B.');
});
