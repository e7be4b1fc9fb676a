/**
 * @jest-environment ./site/testing/environment.ts
 */

import { patiently } from '@/api/patience';
import { platformTest } from '@/platform/testing/observe';
import { makeAction } from '@/store/actions';
import { getListState } from '@/store/listState';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { activitiesDetailsRequest, activitiesRequested } from '../actions';
import {
  getActivities,
  getActivityFilters,
  getActivityIds,
  getFilterLabels,
  getPinnedPost,
  getPrivacyOptions,
} from '../selectors';
import { activities, persistorTransform } from './activitiesSlice';

/**
 * startSite is a global and not imported, so its type is taken from the function itself.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let maya: MemberStore;

const path = 'fenwix/v1/activity';
/**
 * Loading settles on success and failure alike, so a test of a failing page gets the action back
 * instead of waiting for a success.
 */
const done = ['ACTIVITIES_FETCH_SUCCESS', 'ACTIVITIES_FETCH_FAIL'];
const load = (...request: Parameters<typeof activitiesRequested>) =>
  maya.ask(activitiesRequested(...request), ...done);
/**
 * Reads a feed through the selectors, as a screen would. Here size is the number of posts loaded,
 * while count is the total that the list state reports.
 */
const list = (filter: string) => {
  const state = maya.store.getState();
  const { getLoadingState, getLastLoadedPage, getIsLastPage, getErrorMessage, getCount } = getListState(
    state,
    'activities',
  );
  return {
    size: getActivityIds(state, filter).size,
    count: getCount(filter),
    loadingState: getLoadingState(filter),
    page: getLastLoadedPage(filter),
    isLastPage: getIsLastPage(filter),
    error: getErrorMessage(filter),
  };
};
/**
 * The parameters of the logged GET requests; being read from the address, they are all strings.
 */
const queries = async () => {
  const log = await site.control.log({ match: { path, method: 'GET' } });
  return log.map(({ url }) => Object.fromEntries(new URL(url, site.url).searchParams));
};

beforeAll(async () => {
  site = await startSite();
});
// One site serves all tests, so its data and faults are reset before each, and only then is the
// member's store made.
beforeEach(async () => {
  await site.control.reset();
  maya = await createMemberStore(site.url, 'maya');
});

test('a feed comes page by page to its end, no post twice, and a refresh starts it anew', async () => {
  await load('all');
  expect(list('all')).toMatchObject({ size: 10, page: 1, isLastPage: false, loadingState: 'idle' });
  expect(getPinnedPost(maya.store.getState(), 'all')?.id).toBe(
    getActivityIds(maya.store.getState(), 'all').first(),
  );

  // The new post moves the others down by one, so the next page begins with a post that is already
  // loaded.
  await site.control.as('ben').post(path, { content: 'Pushes the others down' });
  while (!list('all').isLastPage) await load('all');
  const { size, count } = list('all');
  // The new post stands before the pages already fetched, so it is counted but not loaded.
  expect(size).toBe(count - 1); // all but the new one
  expect(getActivityIds(maya.store.getState(), 'all').toSet().size).toBe(size);
  expect(getActivities(maya.store.getState(), 'all')).toHaveLength(size);

  // Of the next two requests just one reaches the site: the list is at its end, so there is no
  // further page to ask for, and the refresh makes the one call.
  const asked = (await queries()).length;
  maya.store.dispatch(activitiesRequested('all'));
  await load('all', undefined, true);
  expect((await queries()).length).toBe(asked + 1);
  expect(list('all')).toMatchObject({ size: 10, page: 1, isLastPage: false });
});

test('posts that others delete leave no gap, and go at the next renewal, which waits unseen for the connection', async () => {
  const ids = () => getActivityIds(maya.store.getState(), 'all');
  const remove = (at: number) => site.control.as('tomas').delete(`${path}/${ids().get(at)}`);
  await load('all');
  // Two of the ten loaded posts go, so two later ones move up into the first page.
  await remove(1);
  await remove(2);
  await load('all');
  // The first 20 posts that are left, and the two deleted ones, which stay in the list until it is
  // renewed.
  expect(ids().size).toBe(22);
  // The id is noted before the post is deleted, to look for it after the renewal.
  const gone = ids().get(3);
  await remove(3);
  await site.control.fault({ match: { path }, times: 3, answer: { status: 502 } });
  patiently(() => maya.store.dispatch(activitiesRequested('all', undefined, true)), 'further on');
  await site.control.wait({ match: { path, method: 'GET' }, count: 6 });
  await new Promise(resolve => setTimeout(resolve, 250)); // the answers are on their way
  // The renewal has failed by now, yet the list shows neither an error nor a loading state and
  // keeps its posts.
  expect(list('all')).toMatchObject({ size: 22, page: 2, loadingState: 'idle', error: null });
  // Losing the network and getting it back is what sets the waiting renewal going again.
  platformTest.raise('network', { connected: false, type: 'none' });
  platformTest.raise('network', { connected: true, type: 'wifi' });
  // The action itself does nothing; it is sent so that ask can wait for the end of the renewal.
  await maya.ask({ type: 'NOTHING' }, ...done);
  // Three full pages of ten, without the deleted posts.
  expect(list('all')).toMatchObject({ size: 30, page: 3 });
  expect(ids()).not.toContain(gone);
});

test('what each feed asks for', async () => {
  // Each load ends before the next begins, so the log has the queries in this order.
  await load('all', { topic_id: 290_001 }, true);
  await load('just-me');
  await load('friends', undefined, true, 'boat');
  const usual = { _embed: 'true', context: 'edit', page: '1', per_page: '10' };
  expect(await queries()).toEqual([
    { ...usual, topic_id: '290001' },
    { ...usual, scope: 'just-me', user_id: '3' },
    { ...usual, scope: 'friends', search: 'boat' },
  ]);
});

test('a search ends the page that is under way', async () => {
  // Holds back the first answer for page 1 alone, so the search that follows is answered before
  // it.
  await site.control.fault({ match: { path, query: { page: '1' } }, times: 1, delay: 150 });
  maya.store.dispatch(activitiesRequested('all', undefined, true));
  expect(list('all').loadingState).toBe('refreshing');
  expect(await load('all', undefined, true, 'regatta')).toMatchObject({ searchTerm: 'regatta' });
  const found = list('all');
  // Fewer than a full page shows that these are the search's own results.
  expect(found.size).toBeLessThan(10);
  // Longer than the 150 ms delay, so the late answer would have arrived and must not have changed
  // the list.
  await new Promise(resolve => setTimeout(resolve, 250));
  expect(list('all')).toEqual(found);
});

test('a page that fails leaves what is there, and the next request forgets the failure', async () => {
  await load('all');
  await site.control.fault({
    match: { path },
    times: 1,
    answer: { status: 500, code: 'broken', message: 'Try later' },
  });
  await load('all');
  expect(list('all')).toMatchObject({ size: 10, page: 1, loadingState: 'idle', error: 'Try later' });
  // An empty record in place of a list of posts has to count as a failure too.
  await site.control.fault({ match: { path }, times: 1, answer: { empty: 'record' } });
  expect(await load('all')).toMatchObject({ type: 'ACTIVITIES_FETCH_FAIL' });
  await load('all');
  // The failed attempts didn't use up a page number: page 2 is asked for again, which brings 10 +
  // 10 posts.
  expect(list('all')).toMatchObject({ size: 20, page: 2, error: null });
});

test('links of the site in loaded posts are resolved', async () => {
  const url = `${site.url}/groups/boat-shed/`;
  await site.control.as('ben').post(path, { content: `Have a look at ${url} tonight` });
  // Waits for the resolving of links, which loading the feed starts by itself.
  await maya.ask(activitiesRequested('all'), 'BULK_RESOURCES_SUCCESS');
  expect(maya.store.getState().urls.byUrl.toJS()).toMatchObject({ [url]: { action: 'open_groups' } });
});

test('tabs and privacy come from the site; a failure keeps the tabs', async () => {
  const state = () => maya.store.getState();
  // Until the site has answered, there is one tab.
  expect(getFilterLabels(state())).toEqual({ all: 'All Members' });
  await maya.ask(activitiesDetailsRequest(), 'ACTIVITIES_DETAILS_SUCCESS');
  const tabs = ['all', 'friends', 'favorites', 'groups', 'mentions', 'following'];
  expect(getActivityFilters(state())).toEqual(tabs);
  expect(Object.keys(getPrivacyOptions(state()))).toEqual(['public', 'loggedin', 'friends', 'onlyme']);
  await site.control.fault({ match: { path: `${path}/details` }, times: 1, answer: { status: 500 } });
  await maya.ask(activitiesDetailsRequest(), 'ACTIVITIES_DETAILS_FAIL');
  expect(getActivityFilters(state())).toEqual(tabs);
  // The tabs outlive the failure, but loaded is false again, so the details still count as not
  // fetched.
  expect(state().activities.details).toMatchObject({ loading: false, loaded: false });
});

test('after a restart the posts are there and the paging starts anew; a sign-out leaves nothing', async () => {
  await load('all');
  await maya.ask(activitiesDetailsRequest(), 'ACTIVITIES_DETAILS_SUCCESS');
  const before = maya.store.getState().activities;
  // The state goes through JSON text, so that whatever JSON can't hold would show up as a
  // difference below.
  const written = JSON.stringify(persistorTransform.beforeWrite(before));
  const stored = persistorTransform.afterRead(JSON.parse(written));
  // The reducer gets the restored state with an action of no special meaning, which shows what it
  // makes of it at start.
  const after = activities(stored as unknown as typeof before, makeAction('STARTED'));
  // The total and the posts survive, but the last loaded page is 0, so the next request begins
  // with page 1.
  expect(after.all).toMatchObject({ count: 49, lastLoadedPage: 0, loadingState: 'idle', isLastPage: false });
  expect(getActivityIds({ activities: after }, 'all')).toEqual(getActivityIds({ activities: before }, 'all'));
  // Of the details only the tabs are kept; the privacy options have to be fetched again.
  expect(after.details).toEqual({
    filters: before.details.filters,
    privacy: {},
    loading: false,
    loaded: false,
    errorMessage: null,
  });

  maya.store.dispatch(makeAction('LOGOUT_SUCCESS', {}));
  // Signing out has to empty the lists, the pinned posts and the separate cache of post records,
  // so nothing of one member is left for the next.
  const { activities: feed, activitiesCache } = maya.store.getState();
  expect(getActivityIds({ activities: feed }, 'all').size).toBe(0);
  expect(feed.pin.pinnedPosts).toEqual({});
  expect(activitiesCache.byId.size).toBe(0);
});
