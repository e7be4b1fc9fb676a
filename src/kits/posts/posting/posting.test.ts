/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { loadDateLocale } from '@/common/dateLocales';
import { formatDate } from '@/common/dates';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { posts } from '../../../../site/features/activity/names';
import {
  activitiesRequested,
  activityFetchRequest,
  activityReplyRequest,
  activityUpdateRequest,
  deleteActivityRequest,
  newActivityRequest,
} from '../actions';
import { getActivityById, getActivityByIdWithComments, getActivityIds } from '../selectors';
import { readLongDate } from './longDate';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let ben: MemberStore;

const path = 'fenwix/v1/activity';
const refusal = { status: 403, code: 'rest_forbidden', message: 'Not you' };
const state = () => ben.store.getState();
const record = (id: number) => getActivityById(state())(String(id));
const lastBody = async () =>
  (await site.control.log({ match: { path: '*' } })).filter(({ method }) => method.startsWith('P')).at(-1)
    ?.body;

beforeAll(async () => {
  site = await startSite();
});
beforeEach(async () => {
  await site.control.reset();
  ben = await createMemberStore(site.url, 'ben');
  await ben.ask(activitiesRequested('all'), 'ACTIVITIES_FETCH_SUCCESS');
});

test('a new post goes on top, a scheduled one waits', async () => {
  const params = {
    content: 'Fresh',
    medias: [],
    gif: { url: '', mp4: '' },
    fx_poll_id: null,
    fx_topic_id: 0,
    privacy: 'public' as const,
  };
  ben.store.dispatch(newActivityRequest(params));
  expect(state().activities.changingList).toBe(true);
  const answer = await ben.ask(newActivityRequest(params), 'ACTIVITY_NEW_SUCCESS');
  expect(await lastBody()).toMatchObject({ content: 'Fresh', privacy: 'public' });
  const { id } = answer.data as { id: number };
  expect(getActivityIds(state(), 'all').first()).toBe(id);
  expect(state().activities).toMatchObject({ changingList: false, createPost: { success: true } });

  const date = new Date(2099, 4, 4, 21, 30);
  const text = formatDate('en', false, 'LLL', false, true)(date);
  await ben.ask(newActivityRequest({ content: 'Later', date: text }), 'ACTIVITY_NEW_SUCCESS');
  expect(getActivityIds(state(), 'all').first()).toBe(id);
  await ben.ask(newActivityRequest({ content: 'Never', date: 'some day' }), 'ACTIVITY_NEW_FAIL');
  expect(state().activities.createPost).toMatchObject({ error: expect.any(String), success: false });
});

test('a new post stays where a cache still gives the list from before, until it is deleted, here or elsewhere', async () => {
  const refresh = () => ben.ask(activitiesRequested('all', undefined, true), 'ACTIVITIES_FETCH_SUCCESS');
  const shown = () => getActivityIds(state(), 'all').toArray();
  const before = await site.control.as('ben').get(`${path}?per_page=10&context=edit&_embed=true`);
  const pinned = shown()[0];
  const { data } = await ben.ask(newActivityRequest({ content: 'Fresh' }), 'ACTIVITY_NEW_SUCCESS');
  const { id } = data as { id: number };
  await site.control.fault({ match: { path, method: 'GET' }, answer: { body: before } });
  await refresh();
  expect(shown().slice(0, 2)).toEqual([pinned, id]);
  await ben.ask(deleteActivityRequest(id), 'ACTIVITY_DELETE_SUCCESS');
  await refresh();
  expect(shown()).not.toContain(id);
  const again = await ben.ask(newActivityRequest({ content: 'Fresh again' }), 'ACTIVITY_NEW_SUCCESS');
  const second = (again.data as { id: number }).id;
  await refresh();
  expect(shown()).toContain(second);
  await site.control.as('ben').delete(`${path}/${second}`);
  await refresh();
  expect(shown()).not.toContain(second);
});

test('a reply brings the whole thread', async () => {
  const id = posts.deepComments;
  await ben.ask(activityFetchRequest({ id }), 'ACTIVITY_COMMENT_SUCCESS');
  const read = () => getActivityByIdWithComments(state())(String(id))!;
  const [comment] = read().comments!;
  await ben.ask(activityReplyRequest(comment!.id, id, 'Aye'), 'ACTIVITY_REPLY_SUCCESS');
  expect(await lastBody()).toEqual({ parent_id: comment!.id, content: 'Aye' });
  expect(read().comments?.[0]?.comments?.at(-1)?.content?.raw).toBe('Aye');
  await site.control.fault({ match: { path: `${path}/:id/comment` }, times: 1, answer: { empty: 'record' } });
  await ben.ask(activityReplyRequest(id, id, 'Aye'), 'ACTIVITY_REPLY_FAIL');
});

test('whoever goes on to another post loses no reply, and sees how the latest stands', async () => {
  const [first, second] = [posts.photos1, posts.short];
  await site.control.fault({ match: { path: `${path}/${first}/comment` }, times: 1, hold: 'first' });
  ben.store.dispatch(activityReplyRequest(first, first, 'Aye'));
  await site.control.fault({ match: { path: `${path}/${second}/comment` }, times: 1, answer: refusal });
  await ben.ask(activityReplyRequest(second, second, 'Nay'), 'ACTIVITY_REPLY_FAIL');
  await site.control.release({ name: 'first' });
  await waitFor(() => expect(record(first)?.hideLoadMore).toBe(true)); // the thread with the reply is there
  expect(state().activities.reply).toMatchObject({ success: false, error: 'Not you' });
});

test('an edit is seen at once and goes back when refused; one of a comment has its own address', async () => {
  const id = posts.photos1;
  const before = record(id);
  await site.control.fault({ match: { path: `${path}/:id` }, times: 1, answer: refusal });
  const edit = activityUpdateRequest({ id }, { content: 'Better', privacy: 'friends' });
  const refused = ben.ask(edit, 'ACTIVITY_UPDATE_FAILURE');
  expect(record(id)).toMatchObject({ content: { rendered: 'Better' }, privacy: 'friends' });
  await refused;
  expect(record(id)).toEqual(before);

  const comment = { id: 7, parentId: id, isEditComment: true };
  await ben.ask(activityUpdateRequest(comment, { content: 'x' }), 'ACTIVITY_UPDATE_FAILURE');
  const [last] = (await site.control.log({ match: { method: 'PATCH' } })).slice(-1);
  expect(last?.url).toContain(`${path}/${id}/comment/7`);
});

test('who corrects a waiting post leaves it the date that was set on another phone', async () => {
  const admin = site.control.as('admin');
  const waiting = { activity_status: 'scheduled', component: 'activity', type: 'activity_update' };
  const first = { ...waiting, content: 'Soup', date: '2099-05-04 19:30:00' };
  const { id } = (await admin.post(path, first)) as { id: number };
  await admin.patch(`${path}/${id}`, { ...waiting, date: '2099-06-04 19:30:00' });
  const member = await createMemberStore(site.url, 'admin');
  const shown = formatDate('en', false, 'LLL', false, false, true)('2099-05-04T19:30:00');
  const edit = activityUpdateRequest({ id, scheduleDate: shown }, { content: 'Soup!', date: shown });
  await member.ask(edit, 'ACTIVITY_UPDATE_SUCCESS');
  const now = await admin.get(`${path}/${id}?context=edit`);
  expect(now).toMatchObject({ date_gmt: '2099-06-04T19:30:00', activity_status: 'scheduled' });
});

test.each(['en', 'de', 'fr', 'ru', 'ko', 'pl', 'zh', 'ar'])(
  'dates written in %s are read again',
  async language => {
    await loadDateLocale(language);
    const write = formatDate(language, false, 'LLL', false, true);
    const dates = [new Date(2026, 11, 23, 21, 30), new Date(2027, 0, 12, 0, 12), new Date(2027, 4, 1, 12, 5)];
    expect(dates.map(date => readLongDate(write(date), language))).toEqual(dates);
    expect(readLongDate('some day', language)).toBeUndefined();
  },
);
