/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import type { ActivityRecord } from '@/records/activity';
import type { AnyAction } from '@/store/actions';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { posts, topics } from '../../../site/features/activity/names';
import { reactions } from '../../../site/features/activity/reactions';
import {
  activitiesRequested,
  activityAllTopicsRequest,
  activityCloseCommentRequest,
  activityCommentRequest,
  activityFavoriteRequest,
  activityFetchRequest,
  activityNotificationStatusRequest,
  activityPinRequest,
  deleteActivityRequest,
} from './actions';
import {
  getActivities,
  getActivityById,
  getActivityByIdWithComments,
  getActivityIds,
  getPinnedPost,
} from './selectors';
import { getActivityAllTopics, getAllTopicsListState } from './topics/activityTopics';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let member: MemberStore;

const path = 'fenwix/v1/activity';
const refuse = (what: string, times = 1) =>
  site.control.fault({
    match: { path: what },
    times,
    answer: { status: 403, code: 'rest_forbidden', message: 'Not you' },
  });
const state = () => member.store.getState();
const record = (id: number) => getActivityById(state())(String(id));

async function signIn(name: string) {
  member = await createMemberStore(site.url, name);
  await member.ask(activitiesRequested('all'), 'ACTIVITIES_FETCH_SUCCESS');
}

beforeAll(async () => {
  site = await startSite();
});
beforeEach(() => site.control.reset());

/** Which posts of the feed are other objects than before. */
function watch() {
  const before = getActivities(state(), 'all');
  return () => {
    const after = getActivities(state(), 'all');
    return after.filter(post => !before.includes(post)).map(({ id }) => id);
  };
}

test('a like shows at once, for its post alone, and goes back when the site refuses', async () => {
  await signIn('maya');
  const id = posts.short;
  const { favorited, favorite_count } = record(id)!;
  const changed = watch();

  await refuse(`${path}/:id/favorite`);
  const answer = member.ask(activityFavoriteRequest(id, 'favorite'), 'ACTIVITY_FAVORITE_FAIL');
  expect(record(id)).toMatchObject({
    favorited: !favorited,
    favorite_count: String(Number(favorite_count) + 1),
  });
  expect(changed()).toEqual([id]);
  expect(state().activities.favorite.loading.has(id)).toBe(true);
  await answer;
  expect(record(id)).toMatchObject({ favorited, favorite_count });
  expect(state().activities.favorite).toMatchObject({ error: 'Not you', success: false });

  await member.ask(activityFavoriteRequest(id, 'favorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  expect(record(id)).toMatchObject({ favorited: true, reacted_names: expect.stringContaining('You') });
  expect(getActivityIds(state(), 'favorites').first()).toBe(id);

  const otherPhone = site.control.as('maya');
  const onSite = () => otherPhone.get(`${path}/${id}`);
  await otherPhone.post(`${path}/${id}/favorite`, {}); // takes it back
  await member.ask(activityFavoriteRequest(id, 'unfavorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  expect(await onSite()).toMatchObject({ favorited: false });
  await otherPhone.post(`${path}/${id}/favorite`, {});
  await member.ask(activityFavoriteRequest(id, 'favorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  expect(await onSite()).toMatchObject({ favorited: true });
});

test('where a site has plain likes, one stays whatever other devices and members do meanwhile', async () => {
  await site.control.reset({ preset: 'like' });
  await signIn('maya');
  const otherPhone = site.control.as('maya');
  const onSite = () => otherPhone.get(`${path}/${posts.short}`) as Promise<ActivityRecord>;
  const before = await onSite();
  const like = () =>
    member.ask(activityFavoriteRequest(posts.short, 'favorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  await otherPhone.post(`${path}/${posts.short}/favorite`, {});
  await site.control.as('ben').post(`${path}/${posts.short}/favorite`, {});
  await like();
  expect(await onSite()).toMatchObject({ favorited: true });

  await otherPhone.post(`${path}/${posts.short}/favorite`, {}); // takes it back
  await member.ask(activityFavoriteRequest(posts.short, 'unfavorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  expect(await onSite()).toMatchObject({ favorited: false });

  await site.control.fault({ match: { path: `${path}/:id`, method: 'GET' }, answer: { body: before } });
  await like();
  await site.control.clear();
  expect(await onSite()).toMatchObject({ favorited: true }); // a cache knew nothing of it
});

test('an open post that is asked for anew keeps what the member presses meanwhile', async () => {
  await signIn('maya');
  const id = posts.short;
  const ask = () => member.ask(activityFetchRequest({ id }), 'ACTIVITY_COMMENT_SUCCESS');
  await ask();
  const { favorited } = record(id)!;
  const match = { path: `${path}/:id`, method: 'GET' };
  const before = await site.control.as('maya').get(`${path}/${id}`);
  await site.control.fault({ match, times: 1, delay: 600, answer: { body: before } });
  const answer = ask();
  await member.ask(activityFavoriteRequest(id, 'favorite'), 'ACTIVITY_FAVORITE_SUCCESS');
  await answer;
  expect(record(id)?.favorited).toBe(!favorited);
});

test('an emotion is sent with its item; the answer has the last word', async () => {
  await signIn('maya');
  const id = posts.short;
  const react = activityFavoriteRequest(id, 'reaction', true, reactions.wow, 'activity');
  await member.ask(react, 'ACTIVITY_FAVORITE_SUCCESS');
  const [entry] = await site.control.log({ match: { path: `${path}/:id/favorite` } });
  expect(entry?.body).toEqual({ reaction_id: reactions.wow, item_type: 'activity', item_id: id });
  const seen = (await site.control.as('maya').get(`${path}/${id}`)) as object;
  expect(seen).toMatchObject({ favorite_count: record(id)?.favorite_count });
});

test('pinning lets the former post go; a refusal changes nothing', async () => {
  await signIn('tomas');
  const { short, pinned } = posts;
  const changed = watch();
  await refuse(`${path}/:id/pin`);
  await member.ask(activityPinRequest(short, 'pin', 'all'), 'ACTIVITY_PIN_FAIL');
  expect(changed()).toEqual([]);
  await member.ask(activityPinRequest(short, 'pin', 'all'), 'ACTIVITY_PIN_SUCCESS');
  expect(new Set(changed())).toEqual(new Set([short, pinned]));
  expect([record(short)?.is_pinned, record(pinned)?.is_pinned]).toEqual([true, false]);
  expect(getPinnedPost(state(), 'all')?.id).toBe(short);
  await member.ask(activityPinRequest(short, 'unpin', 'all'), 'ACTIVITY_PIN_SUCCESS');
  expect(record(short)?.is_pinned).toBe(false);
  expect(getPinnedPost(state(), 'all')).toBeUndefined();
});

test.each<[string, string, string, (is: boolean) => AnyAction, object, object]>([
  [
    'notifications',
    'notification',
    'ACTIVITY_NOTIFICATION_STATUS',
    is => activityNotificationStatusRequest(posts.edited, is ? 'mute' : 'unmute'),
    { is_receive_notification: false },
    { is_receive_notification: true },
  ],
  [
    'comments',
    'close-comments',
    'ACTIVITY_COMMENT_CLOSE',
    is => activityCloseCommentRequest(posts.short, is ? 'close' : 'open'),
    { is_comment_closed: true, comment_closed_notice: expect.any(String) },
    { is_comment_closed: false, comment_closed_notice: null },
  ],
])('%s are turned off and on', async (_, route, type, request, off, on) => {
  await signIn(route === 'notification' ? 'maya' : 'tomas');
  const id = route === 'notification' ? posts.edited : posts.short;
  await member.ask(activityFetchRequest({ id }), 'ACTIVITY_COMMENT_SUCCESS');
  await refuse(`${path}/:id/${route}`);
  const before = record(id);
  await member.ask(request(true), `${type}_FAIL`);
  expect(record(id)).toBe(before);
  await member.ask(request(true), `${type}_SUCCESS`);
  expect(record(id)).toMatchObject(off);
  await member.ask(request(false), `${type}_SUCCESS`);
  expect(record(id)).toMatchObject(on);
});

test('a deleted post leaves the feed and the cache, also as the pinned one', async () => {
  await signIn('tomas');
  await refuse(`${path}/:id`);
  await member.ask(deleteActivityRequest(posts.pinned), 'ACTIVITY_DELETE_FAIL');
  expect(getActivityIds(state(), 'all').first()).toBe(posts.pinned);
  await member.ask(deleteActivityRequest(posts.pinned), 'ACTIVITY_DELETE_SUCCESS');
  expect(getActivityIds(state(), 'all').includes(posts.pinned)).toBe(false);
  expect(record(posts.pinned)).toBeUndefined();
  expect(getPinnedPost(state(), 'all')).toBeUndefined();
  expect(state().activities.deleteState).toMatchObject({ lastDeleted: { id: posts.pinned }, error: null });
});

test('two posts deleted in a row both leave', async () => {
  await signIn('tomas');
  const { short, pinned } = posts;
  await site.control.fault({ match: { path: `${path}/${short}` }, times: 1, hold: 'short' });
  member.store.dispatch(deleteActivityRequest(short));
  await member.ask(deleteActivityRequest(pinned), 'ACTIVITY_DELETE_SUCCESS');
  await site.control.release({ name: 'short' });
  await waitFor(() => expect(getActivityIds(state(), 'all').includes(short)).toBe(false));
  expect(state().activities.deleteState.loading.size).toBe(0);
});

test('comments come page by page and in place; a deleted one lowers the count of its post', async () => {
  await signIn('tomas');
  const id = posts.comments25;
  const read = () => getActivityByIdWithComments(state())(String(id))!;
  const ofComments = { match: { path: `${path}/:id/comment` } };
  const answer = { status: 403, code: 'rest_forbidden' };
  await site.control.fault({ match: { path: `${path}/:id` }, times: 1, hold: 'post', answer });
  const loaded = member.ask(activityFetchRequest({ id }), 'ACTIVITY_COMMENT_SUCCESS');
  await site.control.wait(ofComments); // they don't wait for the post
  await site.control.release({ name: 'post' });
  await loaded;
  expect(await site.control.log(ofComments)).toHaveLength(1);
  expect(read().comments).toHaveLength(10);
  const last = read().comments!.at(-1)!;
  await member.ask(activityCommentRequest({ id }, last.date, last.id), 'ACTIVITY_COMMENT_SUCCESS');
  await member.ask(activityCommentRequest({ id }), 'ACTIVITY_COMMENT_SUCCESS'); // the first page once more
  expect(read()).toMatchObject({
    commentsLoading: false,
    isThereAnyMoreComments: true,
    level_comment_count: 25,
  });
  expect(new Set(read().comments!.map(comment => comment.id)).size).toBe(20);
  expect(read().comments).toHaveLength(20);
  expect(read()).toBe(read());

  const count = Number(read().comment_count);
  await member.ask(deleteActivityRequest(last.id, id), 'ACTIVITY_DELETE_SUCCESS');
  expect(read().comments).toHaveLength(19);
  expect(Number(read().comment_count)).toBe(count - 1 - Number(last.comment_count));
});

test('a thread that comes anew brings what is new in it, and leaves folded what nobody has opened', async () => {
  await signIn('maya');
  const id = posts.short;
  const say = async (content: string, parent_id?: number) => {
    const answer = await site.control.as('ben').post(`${path}/${id}/comment`, { content, parent_id });
    return (answer as { comments: ActivityRecord[] }).comments.at(-1)!.id;
  };
  const [opened, folded] = [await say('Who has the key?'), await say('Is it open?')];
  for (const comment of [opened, folded]) await say('I have', comment);
  await member.ask(activityFetchRequest({ id }), 'ACTIVITY_COMMENT_SUCCESS');
  await member.ask(activityCommentRequest({ id: opened }), 'ACTIVITY_COMMENT_SUCCESS');
  for (const comment of [opened, folded]) await say('Me too', comment);
  await say('Thanks');
  await member.ask(activityFetchRequest({ id }, true), 'ACTIVITY_FETCH_SUCCESS');
  const thread = getActivityByIdWithComments(state())(String(id))?.comments ?? [];
  expect(thread.slice(-3)).toMatchObject([
    { comments: [{}, { content: { raw: 'Me too' } }] },
    { comment_count: 2, comments: undefined },
    { content: { raw: 'Thanks' } },
  ]);
});

test('the topics of the feed', async () => {
  await signIn('maya');
  const all = activityAllTopicsRequest(true);
  await refuse('fenwix/v1/fx-topics');
  await member.ask(all, 'ACTIVITY_ALL_TOPICS_REQUEST_FAILURE');
  expect(getAllTopicsListState(state())).toMatchObject({ error: 'Not you', loadingState: 'idle' });
  await member.ask(all, 'ACTIVITY_ALL_TOPICS_REQUEST_SUCCESS');
  const options = getActivityAllTopics(state()).topic_id!;
  expect(options[0]).toMatchObject({ value: '', translatedLabel: 'activities:all_topics' });
  expect(options.map(({ value }) => value)).toContain(topics.events);
});
