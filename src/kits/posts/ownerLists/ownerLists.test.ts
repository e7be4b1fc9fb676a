/**
 * @jest-environment ./site/testing/environment.ts
 */

import { getListState, getNestedListState } from '@/store/listState';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { groups } from '../../../../site/features/groups/names';
import {
  activityUpdateRequest,
  deleteActivityRequest,
  newActivityRequest,
  profileActivitiesBlur,
} from '../actions';
import { getPinnedPost } from '../selectors';
import { groupActivitiesRequested } from './groupActions';
import { getActivities as getGroupActivities } from './groupActivities';
import { profileActivitiesRequested } from './profileActions';
import { getActivities, getActivityIds } from './profileActivities';
import { scheduleActivitiesBlur, scheduleActivitiesRequested } from './scheduleActions';
import { getActivities as getScheduled, getActivityIds as getScheduledIds } from './scheduleActivities';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let ben: MemberStore;

const path = 'fenwix/v1/activity';
const state = () => ben.store.getState();
const lastQuery = async () => {
  const log = await site.control.log({ match: { path, method: 'GET' } });
  return Object.fromEntries(new URL(log.at(-1)?.url ?? '', site.url).searchParams);
};

beforeAll(async () => {
  site = await startSite();
});
beforeEach(async () => {
  await site.control.reset();
  ben = await createMemberStore(site.url, 'ben');
});

test("members' posts: a list each, the screen's end empties them", async () => {
  const load = (userId: number) => profileActivitiesRequested('just-me', undefined, true, undefined, userId);
  const list = (userId: number) => getNestedListState(state(), 'profileActivities', userId);
  await ben.ask(load(3), 'PROFILE_ACTIVITIES_FETCH_SUCCESS');
  await ben.ask(load(1), 'PROFILE_ACTIVITIES_FETCH_SUCCESS');
  expect(await lastQuery()).toMatchObject({ user_id: '1', per_page: '10', page: '1', context: 'edit' });
  expect(list(3).getLastLoadedPage('just-me')).toBe(1);
  const posts = getActivities(state(), 'just-me', 1);
  expect(posts.length).toBeGreaterThan(0);
  expect(posts.every(({ user_id }) => user_id === 1)).toBe(true);
  ben.store.dispatch(profileActivitiesBlur());
  expect(getActivityIds(state(), 'just-me', 1).size).toBe(0);
});

test("a group's posts never ask for a scope; a deleted one goes", async () => {
  const load = groupActivitiesRequested('groups', undefined, true, '', groups.boatShed);
  await ben.ask(load, 'GROUP_ACTIVITIES_FETCH_SUCCESS');
  expect(await lastQuery()).toEqual({
    _embed: 'true',
    per_page: '10',
    page: '1',
    search: '',
    component: 'groups',
    primary_id: String(groups.boatShed),
    context: 'edit',
  });
  const ids = () => getGroupActivities(state(), 'groups', groups.boatShed).map(({ id }) => id);
  const [first] = ids();
  expect(first).toBeDefined();
  expect(getPinnedPost(state(), 'groups')).toBeUndefined();
  await ben.ask(deleteActivityRequest(first!), 'ACTIVITY_DELETE_SUCCESS');
  expect(ids()).not.toContain(first);
});

test('scheduled posts come in the order of their time; a published one leaves', async () => {
  await ben.ask(scheduleActivitiesRequested('scheduled', true), 'SCHEDULE_ACTIVITIES_FETCH_SUCCESS');
  const [first, ...others] = getScheduled(state());
  expect(others).toHaveLength(2);
  expect(first!.date < others[0]!.date).toBe(true);
  await site.control.fault({
    match: { path: `${path}/:id`, method: 'PATCH' },
    times: 1,
    change: { activity_status: 'published' },
  });
  await ben.ask(activityUpdateRequest({ id: first!.id }, { privacy: 'friends' }), 'ACTIVITY_UPDATE_SUCCESS');
  expect(getScheduled(state())).toEqual(others);
  await ben.ask(deleteActivityRequest(others[0]!.id), 'ACTIVITY_DELETE_SUCCESS');
  expect(getScheduledIds(state()).toArray()).toEqual([others[1]!.id]);
  const lastPage = () => getListState(state(), 'scheduleActivities').getLastLoadedPage('scheduled');
  expect(lastPage()).toBe(1);
  await ben.ask(newActivityRequest({ content: 'One more' }), 'ACTIVITY_NEW_SUCCESS');
  expect(lastPage()).toBe(0); // an open list loads anew
  ben.store.dispatch(scheduleActivitiesBlur());
  expect(getScheduled(state())).toEqual([]);
});
