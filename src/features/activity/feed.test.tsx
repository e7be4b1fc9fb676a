/**
 * @jest-environment ./site/testing/environment.ts
 */

import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { Text } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import { activityCommentLoading } from '@/kits/posts/actions';
import type { ActivityHeaderProps } from '@/kits/posts/components/header/ActivityHeader';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';
import { renderStack } from '@/testing/renderStack';

import { posts } from '../../../site/features/activity/names';
import { members } from '../../../site/features/members/names';
import { ActivitiesScreen } from './ActivitiesScreen';
import { ActivitySingleScreen } from './detail/ActivitySingleScreen';
import { ProfileActivities } from './ProfileActivities';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let member: MemberStore;

/**
 * Stands in for the detail page in open(), so that a navigation shows as plain text: the name of
 * the route and the id it was given.
 */
const Route = ({ route }: { route: { name: string; params?: { id?: number } } }) => (
  <Text>{`${route.name} ${route.params?.id}`}</Text>
);

/**
 * Each call signs in anew with a store of its own. Tests that need another screen than the feed
 * build their store and stack themselves.
 */
async function open(name: string) {
  member = await createMemberStore(site.url, name);
  renderStack(member.store, { ActivitiesScreen, ActivitySingleScreen: Route });
}

/** By their texts: finding things by their role takes seconds in a list of posts. */
const post = (text: RegExp) => screen.findByLabelText(text);

beforeAll(async () => {
  site = await startSite();
  // A test's browser has no heights by which the list would draw more than it begins with.
  getExternalCodeSetup().activitiesScreenApi.setActivitiesListProps(() => ({ initialNumToRender: 2 }));
});
// The header component sits in a registry that all tests here share; without the reset, the one
// from watchDrawing would still replace the header in the next test.
afterEach(() => getExternalCodeSetup().activitiesScreenApi.setActivityHeaderComponent(null));

/** Ids of the posts as they are drawn. */
function watchDrawing() {
  // The component below keeps hold of this very array, so a test empties it with length = 0; a new
  // array would receive nothing.
  const drawn: number[] = [];
  getExternalCodeSetup().activitiesScreenApi.setActivityHeaderComponent((({ item }: ActivityHeaderProps) => {
    drawn.push(item.id);
    return null;
  }) as never);
  return drawn;
}

test('a reaction shows at once, draws no other post, and goes again when the site refuses it', async () => {
  // Watching starts before the screen opens, so that the first drawing is recorded too.
  const drawn = watchDrawing();
  await open('maya');
  const short = await post(/fresh varnish/);
  // The state is on an element around the word, not on the word itself, and is read afresh at each
  // call.
  const isLiked = () =>
    within(short).getByText('Like').closest('[aria-pressed]')?.getAttribute('aria-pressed') === 'true';
  expect(isLiked()).toBe(false);
  // Lets the first drawings happen before the record is emptied, or they could be taken for an
  // effect of the tap.
  await waitFor(() => expect(drawn.length).toBeGreaterThan(1));

  drawn.length = 0;
  // The refusal waits 500 ms, which leaves time to see the reaction pressed before it is taken
  // back. An immediate 403 could undo it before the checks run.
  await site.control.fault({
    match: { path: 'fenwix/v1/activity/:id/favorite' },
    times: 1,
    delay: 500,
    answer: { status: 403, code: 'rest_forbidden', message: 'Not you' },
  });
  fireEvent.click(within(short).getByText('Like'));
  expect(isLiked()).toBe(true);
  // Compared as sets, because the post may be drawn more than once; what counts is that no other
  // id turns up.
  expect(new Set(drawn)).toEqual(new Set([posts.short]));
  await waitFor(() => expect(isLiked()).toBe(false));
});

test('the options of a post do what they say', async () => {
  await open('tomas');
  const short = await post(/fresh varnish/);
  // Checked before the tap, so that the label found afterwards must come from pinning.
  expect(within(short).queryByLabelText('Pinned')).toBeNull();
  fireEvent.click(within(short).getByLabelText('Options'));
  fireEvent.click(await screen.findByText('Pin to feed'));
  expect(await within(short).findByLabelText('Pinned')).toBeTruthy();

  fireEvent.click(within(short).getByText('Comment'));
  expect(await screen.findByText(`ActivitySingleScreen ${posts.short}`)).toBeTruthy();
});

test.each([
  ['mentions', /Launch day/],
  ['what-no-app-knows', /skipper’s exam/], // what she has written
])('a link to a member’s posts, "%s", shows those', async (tab, text) => {
  const { store } = await createMemberStore(site.url, 'maya');
  renderStack(store, { ProfileActivities }, { user: { id: members.maya }, tab });
  expect(await post(text)).toBeTruthy();
});

test('while a thread loads on, the post above it is not drawn anew', async () => {
  const drawn = watchDrawing();
  const { store } = await createMemberStore(site.url, 'maya');
  const id = posts.comments25;
  renderStack(store, { ActivitySingleScreen }, { id });
  // Ten comments in the cache show that the first load has arrived; drawings caused by it must not
  // count below.
  await waitFor(() =>
    expect(store.getState().activitiesCache.byId.get(String(id))?.comments).toHaveLength(10),
  );
  // Proves that the watched header is in use on this screen, without which the empty list at the
  // end would mean nothing.
  expect(drawn).toContain(id);
  drawn.length = 0;
  // act applies the renders that the dispatch causes before the next line looks, and void keeps
  // the dispatch's result from being returned to act.
  act(() => void store.dispatch(activityCommentLoading({ id })));
  expect(drawn).toEqual([]);
});
