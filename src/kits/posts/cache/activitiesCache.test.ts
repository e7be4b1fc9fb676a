import { Map } from 'immutable';

import type { ActivityRecord } from '@/records/activity';
import type { AnyAction } from '@/store/actions';

import {
  activityCommentRequestSuccess,
  activityFavoriteFail,
  activityFavoriteLoading,
  activityFetchRequestSuccess,
  activityPinSuccess,
  activityReplySuccess,
  activityUpdateFailure,
  activityUpdateLoading,
  activityUpdateRequestSuccess,
  deleteActivitySuccess,
  type FavoriteAction,
} from '../actions';
import { normalizeActivities } from '../normalized';
import type { CachedActivity } from '../records';
import { getActivityByIdWithComments } from '../selectors';
import { activitiesCache, type ActivitiesCacheState } from './activitiesCache';

const post = (id: number, fields: Partial<CachedActivity> = {}) =>
  ({ id, component: 'activity', type: 'activity_update', ...fields }) as CachedActivity;
const holding = (...records: CachedActivity[]): ActivitiesCacheState => ({
  byId: Map(records.map(record => [String(record.id), record])),
});
const after = (state: ActivitiesCacheState, ...actions: object[]) =>
  actions.reduce<ActivitiesCacheState>((now, action) => activitiesCache(now, action as AnyAction), state);
const records = ({ byId }: ActivitiesCacheState) => byId.toObject();

test.each<[FavoriteAction, Partial<CachedActivity>, object]>([
  ['favorite', { favorite_count: '3', favorited: false }, { favorite_count: '4', favorited: true }],
  [
    'reaction',
    { favorite_count: 2, reacted_id: 1, reacted_counts: [{ id: 1, count: 2 }] },
    {
      favorite_count: '3',
      reacted_id: 2,
      reacted_counts: [
        { id: 1, count: 1 },
        { id: 2, count: 1 },
      ],
    },
  ],
  [
    'unreaction',
    { favorite_count: '1', reacted_id: 2, reacted_counts: [{ id: 2, count: 1 }] },
    { favorite_count: '0', reacted_id: null, reacted_counts: [] },
  ],
])('%s, and back', (action, given, shown) => {
  const state = holding(post(5, given));
  const loading = after(state, activityFavoriteLoading(5, action, 2));
  expect(records(loading)).toMatchObject({ 5: shown });
  expect(records(after(loading, activityFavoriteFail(5, 'no', action, 2)))).toMatchObject({ 5: given });
  expect(after(state, activityFavoriteLoading(6, action, 2))).toBe(state);
});

test('an edit shows at once; a refused one goes back without touching what came meanwhile', () => {
  const state = holding(
    post(5, { content: { rendered: '<p>Old</p>' }, favorite_count: '3', favorited: false }),
  );
  const updates = { content: '<p>New</p>', privacy: 'friends' as const, medias: [] };
  const editing = after(
    state,
    activityUpdateLoading({ id: 5 }, updates),
    activityFavoriteLoading(5, 'favorite'),
  );
  expect(records(editing)).toMatchObject({ 5: { content: { rendered: '<p>New</p>' }, privacy: 'friends' } });
  const refused = after(editing, activityUpdateFailure('no', { id: 5 }));
  expect(records(refused)).toMatchObject({ 5: { content: { rendered: '<p>Old</p>' }, favorited: true } });
  expect(refused.byId.get('5')?.privacy).toBeUndefined();
  const saved = after(editing, activityUpdateRequestSuccess(post(5, { is_edited: true }) as ActivityRecord));
  expect(records(after(saved, activityUpdateFailure('no', { id: 5 })))).toMatchObject({
    5: { is_edited: true, privacy: 'friends' },
  });
});

test('feeds and groups have a pinned post each', () => {
  const state = holding(
    post(1, { is_pinned: true }),
    post(2),
    post(3, { is_pinned: true, component: 'groups' }),
  );
  const pinned = (filter: string, id: number) =>
    after(state, activityPinSuccess(id, 'Done', 'pin', filter))
      .byId.filter(({ is_pinned }) => is_pinned)
      .keySeq()
      .toArray();
  expect(pinned('all', 2)).toEqual(['2', '3']);
  expect(pinned('groups', 2)).toEqual(['1', '2']);
  expect(pinned('friends', 2)).toEqual(['1', '2', '3']);
});

test('deleting: only a comment lowers the count of its root', () => {
  const state = holding(
    post(1, { comment_count: 5, comments: [7, { id: 8 } as ActivityRecord] }),
    post(7, { type: 'activity_comment' }),
    post(9),
  );
  const remove = (id: number, previous?: object, deleted = true) =>
    after(state, deleteActivitySuccess(id, 1, { deleted, previous } as never));
  const comment = { id: 7, type: 'activity_comment', primary_item_id: 1, comment_count: '2' };
  expect(records(remove(7, comment))).toEqual({
    1: expect.objectContaining({ comment_count: 2, comments: [{ id: 8 }] }),
    9: expect.anything(),
  });
  expect(remove(9, { id: 9, type: 'activity_update', primary_item_id: 1 }).byId.get('1')).toBe(
    state.byId.get('1'),
  );
  expect(remove(7, comment, false)).toBe(state);
  expect(remove(7)).toBe(state);
});

test('deleting an answer to a comment lowers the counts of both it hangs from', () => {
  const state = holding(
    post(1, { comment_count: 14, comments: [7] }),
    post(7, { comment_count: '12', comments: [8, 9], secondary_item_id: 1 }),
    post(8, { comment_count: 1, secondary_item_id: 7 }),
  );
  const previous = { id: 8, type: 'activity_comment', primary_item_id: 1, comment_count: 1 };
  expect(records(after(state, deleteActivitySuccess(8, 7, { deleted: true, previous })))).toMatchObject({
    1: { comment_count: 12, comments: [7] },
    7: { comment_count: 10, comments: [9] },
  });
});

test('a post that comes anew keeps its comments until their first page is there', () => {
  const comments = (state: ActivitiesCacheState) => state.byId.get('5')?.comments;
  const opened = after(
    holding(post(5, { comments: [6, 7] })),
    activityFetchRequestSuccess(post(5) as ActivityRecord),
  );
  expect(comments(opened)).toEqual([6, 7]);
  const page = { comments: [post(7), post(8)] as ActivityRecord[], level_comment_count: 3 };
  const loaded = after(opened, activityCommentRequestSuccess({ id: 5 }, page));
  expect(comments(loaded)).toEqual([7, 8]);
  const more = { comments: [post(8), post(9)] as ActivityRecord[], level_comment_count: 3 };
  expect(comments(after(loaded, activityCommentRequestSuccess({ id: 5 }, more)))).toEqual([7, 8, 9]);
});

test('a feed that answers while a post is open leaves it its comments', () => {
  const open = holding(post(5, { comments: [6, 7], isThereAnyMoreComments: true }));
  const response = normalizeActivities([post(5, { favorite_count: 9 }) as ActivityRecord]);
  expect(records(after(open, { type: 'ACTIVITIES_FETCH_SUCCESS', response }))).toEqual({
    5: post(5, { favorite_count: 9, comments: [6, 7], isThereAnyMoreComments: true }),
  });
});

test('a reply brings the whole thread; an empty one changes nothing', () => {
  const state = holding(post(1, { comments: [7] }));
  const inner = post(8, { secondary_item_id: 7 }) as ActivityRecord;
  const outer = { ...post(7, { secondary_item_id: 1 }), comments: [inner] } as ActivityRecord;
  const answered = after(state, activityReplySuccess(1, outer, [outer], { 7: outer, 8: inner }));
  const thread = getActivityByIdWithComments({ activitiesCache: answered })('1');
  expect(thread).toMatchObject({
    comment_count: 2,
    hideLoadMore: true,
    comments: [{ id: 7, comments: [{ id: 8 }] }],
  });
  expect(after(state, activityReplySuccess(1, undefined, [], {}))).toBe(state);
});

test('comments that are missing or stand above themselves are left out', () => {
  const state = holding(post(1, { comments: [2, 3] }), post(2, { comments: [1, 2] }));
  expect(getActivityByIdWithComments({ activitiesCache: state })('1')).toMatchObject({
    comments: [{ id: 2, comments: [] }],
  });
});

const photo = (id: number, fields: object = {}) => ({ id, activity_id: id + 100, ...fields });

test.each<[string, CachedActivity[], object, object]>([
  [
    'a photo changes within its post',
    [post(1, { bp_media_ids: [photo(4), photo(5)] })],
    { type: 'MEDIA_UPDATE_SUCCESS', photo: { id: 4, type: 'photo', activity_id: 1, title: 'New' } },
    { 1: post(1, { bp_media_ids: [{ id: 4, type: 'photo', activity_id: 1, title: 'New' }, photo(5)] }) },
  ],
  [
    'two of three photos go',
    [post(1, { bp_media_ids: [photo(4), photo(5), photo(6)] })],
    { type: 'PHOTOS_DELETE_SUCCESS', activityIds: [104, 105], parentActivityId: 1 },
    { 1: post(1, { bp_media_ids: [photo(6)], bp_videos: [] }) },
  ],
  [
    'the post goes with its last photo',
    [post(1, { bp_media_ids: [photo(4)] }), post(104)],
    { type: 'PHOTOS_DELETE_SUCCESS', activityIds: [104], parentActivityId: 1 },
    { 104: post(104) },
  ],
  [
    'photos bring their posts',
    [],
    {
      type: 'GLOBAL_PHOTOS_FETCH_SUCCESS',
      response: {
        entities: { photos: { 4: photo(4, { _embedded: { activity: [post(104)] } }), 5: photo(5) } },
      },
    },
    { 104: post(104) },
  ],
  [
    'a block of another kind brings none',
    [],
    {
      type: 'BLOCK_CONTENT_DATA_SUCCESS',
      block: { type: 'fxapp/members' },
      response: { entities: { activities: { 1: post(1) } } },
    },
    {},
  ],
  [
    'a member’s posts bear the name that their profile brings',
    [post(1, { user_id: 3, name: 'Maya', title: '<a>Maya</a> wrote to Maya' }), post(2, { user_id: 4 })],
    { type: 'GET_USER_SUCCESS', user: { id: 3, name: 'Ma$&', avatar_urls: { 96: 'wp' } } },
    {
      1: post(1, { user_id: 3, name: 'Ma$&', title: '<a>Ma$&</a> wrote to Maya' }),
      2: post(2, { user_id: 4 }),
    },
  ],
  [
    'whom the site keeps back stays without name',
    [post(1, { user_id: 6, name: 'Suspended member', _embedded: { user: [] } })],
    { type: 'GET_ANY_USER_SUCCESS', user: { id: 6, name: 'Sven' } },
    { 1: post(1, { user_id: 6, name: 'Suspended member', _embedded: { user: [] } }) },
  ],
  ...['avatar', 'cover'].map((action): [string, CachedActivity[], object, object] => [
    `a new ${action}`,
    [post(1, { user_id: 3, user_avatar: { thumb: 'old' } })],
    { type: 'PROFILE_IMAGE_UPLOAD_SUCCESS', userId: 3, action, media: { thumb: 'new' } },
    { 1: post(1, { user_id: 3, user_avatar: { thumb: action === 'cover' ? 'old' : 'new' } }) },
  ]),
  [
    'a reported comment is marked',
    [post(7, { can_report: true })],
    {
      type: 'REPORT_CONTENT_SUCCESS',
      response: {
        item_type: 'activity_comment',
        _embedded: { activity: [{ id: 7, can_report: false, reported: true }] },
      },
    },
    { 7: post(7, { can_report: false, reported: true }) },
  ],
  ...['media', 'forum_reply'].map((item_type): [string, CachedActivity[], object, object] => [
    `a hidden ${item_type} leaves the post of the same number alone`,
    [post(7)],
    { type: 'REPORT_CONTENT_SUCCESS', response: { item_type, item_id: 7, hide_sitewide: true } },
    { 7: post(7) },
  ]),
])('%s', (_, given, action, expected) => {
  expect(records(after(holding(...given), action))).toEqual(expected);
});
