/**
 * @jest-environment ./site/testing/environment.ts
 */

import { initLanguage, t } from '@/config/languages/i18n';
import type { ActivityRecord } from '@/records/activity';

import { type PostName, posts } from '../../../site/features/activity/names';
import type { ActivityWithComments } from './records';
import { activityToViewModel, getButtonLabel, getLimitedReactedCounts } from './viewModel';

/**
 * These stand in for the dispatching actions and for navigation, so the tests can read the
 * arguments that the view models pass on.
 */
const activityReplyRequest = jest.fn();
const activityUpdateRequest = jest.fn();
const toUserBasedOnSettings = jest.fn();
/**
 * One converter serves the whole file, so its memory lasts from test to test. It knows no other
 * members, and posts by the member 3 count as own.
 */
const toModel = activityToViewModel({
  config: { language: 'en' },
  t,
  actions: { activityReplyRequest, activityUpdateRequest },
  currentUser: { id: 3 },
  toUserBasedOnSettings,
});
/**
 * Lets a test give only the fields it is about; the converter fills in the rest.
 */
const make = (record: object) => toModel(record as ActivityWithComments);

let feed: ActivityWithComments[];
beforeAll(async () => {
  // The texts must be loaded before any test compares a label or a relative date.
  await initLanguage();
  const site = await startSite();
  // Posts are looked up by id in this single page, so it has to be large enough to hold each named
  // one. Embedding brings the topic that topicObject is read from.
  const path = 'fenwix/v1/activity?per_page=100&_embed=true&context=edit';
  feed = (await site.control.as('maya').get(path)) as ActivityWithComments[];
});
// Later tests compare the complete lists of calls, which calls left from an earlier test would
// spoil.
beforeEach(() => jest.clearAllMocks());

/**
 * Matches a list by its length alone, whatever its entries are.
 */
const count = (size: number) => ({ length: size });

// Each row names only the fields that its kind of post is about, as toMatchObject ignores the
// others.
test.each<[PostName, object]>([
  ['short', { isMine: false, isGroupPost: false, isSchedulePost: false, pollId: 0, fx_topic: {} }],
  ['pinned', { is_pinned: true, postTitle: 'Regatta weekend: who does what', featuredImage: { id: 0 } }],
  ['edited', { is_edited: true, isMine: true, can_edit: true, can_mute: true, is_muted: false }],
  ['photos7', { media: count(7), videos: [] }],
  ['videos5', { media: [], videos: count(5) }],
  ['documents6', { documents: count(6) }],
  ['gif', { gif: { preview_url: expect.any(String) } }],
  ['pollOpen', { pollId: expect.any(Number) }],
  ['group', { isGroupPost: true, activityData: { groupName: expect.any(String) } }],
  [
    'discussion',
    { isDiscussionActivity: true, canQuickReply: true, topicObject: { id: expect.any(Number) } },
  ],
  ['reply', { isDiscussionActivity: true, canQuickReply: false }],
  ['topic', { fx_topic: { name: expect.any(String) } }],
  ['blogPost', { isBlogPost: true, feature_media: { thumb: expect.stringContaining('http') } }],
  ['blogNoPicture', { isBlogPost: true, feature_media: null }],
  [
    'closed',
    { is_comment_closed: true, can_comment: false, comment_closed_notice: expect.stringMatching(/./) },
  ],
  ['deletedAuthor', { user: { name: 'Deleted member' }, isMine: false }],
  ['reactions25', { favoriteCount: 25, reactedNames: expect.stringContaining('others') }],
])('%s', (name, shown) => {
  const record = feed.find(({ id }) => id === posts[name]);
  expect(make(record!)).toMatchObject(shown);
});

// Input that isn't a proper record still gives a drawable view model. Counts are cut to whole
// numbers, so '12.5' becomes 12 and 'many' becomes 0. An author missing from the embedded members
// is built from the name in the record; if that is missing too, the embedded member is taken, even
// with another id.
test.each<[string, unknown, object]>([
  ['none at all', null, { id: undefined, user: { id: 0, name: '' }, content: '', children: [] }],
  ['bare id of a comment', 12, { content: '', dateRecorded: '' }],
  [
    'lists that are none',
    { id: 1, bp_media_ids: {}, fx_poll: '', comments: null },
    { media: [], pollId: 0, children: [] },
  ],
  [
    'counts as texts',
    { favorite_count: '12.5', comment_count: 'many' },
    { favoriteCount: 12, commentCount: 0 },
  ],
  [
    'empty records of PHP',
    { activity_data: [], fx_topic: [], media_gif: [] },
    { fx_topic: {}, gif: {}, featuredImage: { position: 'center' } },
  ],
  [
    'nothing in place of texts',
    { title: null, content: null, reacted_names: null, reacted_id: null },
    { action: '', raw: '', reactedNames: '', reactionId: 0 },
  ],
  ['a date that is none', { date: 'soon' }, { dateRecorded: 'soon' }],
  [
    'an author who is not among the members sent',
    { user_id: 5, name: 'Ann &amp; Bo', _embedded: { user: [{ id: 6 }] } },
    { user: { id: 5, name: 'Ann & Bo', avatar_urls: { full: '', thumb: '' } } },
  ],
  [
    'an author without a name',
    { user_id: 5, _embedded: { user: [{ id: 6, profile_name: 'Cy' }] } },
    { user: { id: 6, name: 'Cy' } },
  ],
])('a damaged record: %s', (_, record, shown) => {
  // The converter is called directly because some rows aren't objects, which make doesn't accept.
  expect(toModel(record as ActivityWithComments)).toMatchObject(shown);
});

test('a post gives the same view model until it, a comment or its age changes', () => {
  // Relative dates depend on the clock, so it is held at noon: a post of 09:00 is then 3 hours
  // old.
  jest.useFakeTimers({ now: new Date('2026-05-04T12:00:00Z') });
  const comment = { id: 2, date: '2026-05-04T11:00:00' };
  const post = { id: 1, date: '2026-05-04T09:00:00', comments: [comment] };
  const model = make(post);
  expect(model).toMatchObject({ dateRecorded: '3 hours ago', children: [{ dateRecorded: 'an hour ago' }] });
  // Checks identity, not equality: rows rely on getting the very same object.
  expect(make(post)).toBe(model);
  jest.setSystemTime(new Date('2026-05-04T13:00:00Z'));
  // The post is the same object, but an hour later its text differs, which is enough for a new
  // view model.
  expect(make(post)).toMatchObject({ dateRecorded: '4 hours ago' });
  // The changed comment is a new object inside a new post, as an immutable update of the store
  // would give.
  const next = make({ ...post, comments: [{ ...comment, favorited: true }] });
  expect(next.children[0]).toMatchObject({ isFavorite: true });
  jest.useRealTimers();
});

test('replies name the post at the root; edits hold what the composer gave', () => {
  const post = make({ id: 10 });
  const comment = make({ id: 25, type: 'activity_comment', primary_item_id: 10 });
  // A reply to the comment 25 names 25 as its target and the post 10 as its root; a reply to the
  // post itself names 10 twice.
  post.actions.reply(comment, 'Yes', [], [], [], null, null)();
  post.actions.reply(post, 'No')();
  // Only the ids, the text and the last argument are compared; those between are left out.
  expect(
    activityReplyRequest.mock.calls.map(([id, parent, text, ...rest]) => [id, parent, text, rest.at(-1)]),
  ).toEqual([
    [25, 10, 'Yes', 0],
    [10, 10, 'No', 0],
  ]);

  // The post has no poll, so the 7 is new and gets sent. The 3 makes it an edit in a group, and
  // the null at the end clears the topic to 0. Nothing is passed for the featured image, so its
  // key must be absent.
  post.actions.edit(post)(
    'New',
    [],
    [],
    [],
    '',
    null,
    { link_url: 'https://a.example' },
    3,
    'public',
    undefined,
    7,
    null,
  );
  // The poll 4 already belongs to this post and is handed in unchanged, so fx_poll_id isn't sent.
  // Without a group there is no component either.
  const withPoll = make({ id: 11, fx_poll: [{ id: 4 } as never] });
  withPoll.actions.edit(withPoll)(
    'New',
    [],
    [],
    [],
    '',
    { url: 'g', mp4: 'm' },
    null,
    null,
    'friends',
    '',
    4,
    9,
    'T',
    8,
  );
  const [first, second] = activityUpdateRequest.mock.calls.map(([, updates]) => updates as object);
  expect(first).toMatchObject({
    primary_item_id: 3,
    component: 'groups',
    link_url: 'https://a.example',
    media_gif: { url: '', mp4: '' },
    fx_poll_id: 7,
    fx_topic_id: 0,
  });
  expect(first).not.toHaveProperty('fx_activity_post_feature_image_id');
  expect(second).toMatchObject({
    media_gif: { url: 'g' },
    fx_topic_id: 9,
    fx_activity_post_feature_image_id: 8,
  });
  expect(second).not.toHaveProperty('fx_poll_id');
  expect(second).not.toHaveProperty('component');
});

test('small look-ups', () => {
  // A type without a label of its own and a missing type both end at 'View post'.
  const types: (ActivityRecord['type'] | undefined)[] = ['new_blog_sfwd-quiz', 'new_blog_post', undefined];
  expect(types.map(type => getButtonLabel(type, t))).toEqual(['View quiz', 'View post', 'View post']);
  // The ids 0 to 3 get the counts 2, 5, 5 and 1. The two fives keep their order because sorting is
  // stable, then comes the 2, and the limit of 3 drops the last.
  const counts = [2, 5, 5, 1].map((times, id) => ({ id, count: times }));
  expect(getLimitedReactedCounts(counts, 3).map(({ id }) => id)).toEqual([1, 2, 0]);
  expect(getLimitedReactedCounts(undefined, 3)).toEqual([]);
  make({ user_id: 5 }).authorClick();
  // Without an author the click does nothing, so one call is expected for the two clicks.
  make({}).authorClick();
  expect(toUserBasedOnSettings.mock.calls).toEqual([[undefined, { id: 5 }]]);
});
