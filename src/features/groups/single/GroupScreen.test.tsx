/**
 * @jest-environment ./site/testing/environment.ts
 */

import { CommonActions, StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { initI18n } from '@/config/languages/i18n';
import { createMemberStore } from '@/testing/memberStore';
import { renderStack } from '@/testing/renderStack';

import { groupDeleteRequested } from '../manage/manageActions';
import { register as registerGroups } from '../register';
import { SocialGroupsSingleScreen } from './GroupScreen';
import { register } from './register';

// Both registrations run once as the module loads, before any test creates its store.
registerGroups();
register();

/**
 * Prepares a site, its settings and a signed-in store, in that order, so the settings are in place
 * before the store is made. Rendering is left to `show`, which lets a test plant a fault on the
 * site before the screen sends its first request.
 */
async function open(params: object, platform?: object) {
  await initI18n();
  const site = await startSite();
  if (platform) await site.control.settings({ settings: { _embedded: { fx_settings: [{ platform }] } } });
  const { store } = await createMemberStore(site.url, 'nia');
  const show = () => renderStack(store, { GroupsSingleScreen: SocialGroupsSingleScreen }, params);
  return { site, store, show };
}

test('a group of which a link knows only the id can be asked for again, and stays closed to strangers', async () => {
  const { site, show } = await open({ group: { id: 100_002 } });
  // `times: 1` spends the fault on the first request, so the one behind 'Try again' gets the
  // site's real answer.
  await site.control.fault({ match: { path: 'fenwix/v1/groups/:id' }, times: 1, answer: { status: 500 } });
  show();
  fireEvent.click(await screen.findByText('Try again'));
  expect(await screen.findByText(/^This group is private/)).toBeTruthy();
  expect(screen.queryByText('Members')).toBeNull();
});

test('a site without posts has groups that end with what they do offer', async () => {
  // Both topic settings are on while the active components leave out activity. A missing topic
  // chip is therefore due to the missing posts, not to the settings.
  const { site, show } = await open(
    { group: { id: 100_001 } },
    {
      'bp-active-components': ['groups', 'members'],
      fx_enable_activity_topics: true,
      fx_enable_group_topics: true,
    },
  );
  show();
  expect(await screen.findByText('Members')).toBeTruthy();
  expect(screen.queryByText('All topics')).toBeNull();
  expect(screen.queryByText(/^Share what/)).toBeNull();
  // Hiding the posts isn't enough: the site's log must show that they weren't requested either.
  expect(await site.control.log({ match: { path: 'fenwix/v1/activity' } })).toHaveLength(0);
});

test('links lead from one group to another, and to a topic of the same', async () => {
  const { show } = await open({ group: { id: 100_002 } });
  const { container } = show();
  await screen.findByText(/^This group is private/);
  const follow = (params: object) =>
    act(() => container.dispatch(CommonActions.navigate('GroupsSingleScreen', params)));
  const group = { id: 100_001 };
  follow({ group });
  expect(await screen.findByText('All topics')).toBeTruthy();
  expect(screen.getAllByRole('heading', { name: 'Harbour Life' })).not.toHaveLength(0);
  // The group id stays 100_001, so the screen isn't remounted; the topic has to be picked up from
  // the changed params.
  follow({ group, topic: { topic_id: 7, name: 'Ferries' } });
  expect(await screen.findByText('Ferries')).toBeTruthy();
  expect(screen.queryByText('All topics')).toBeNull();
});

test('who is let in or sent away meanwhile finds the group so; one that is ended takes its screen along', async () => {
  const boatShed = 100_002;
  const { site, store, show } = await open({ group: { id: 100_001 } });
  const { container } = show();
  await screen.findByText('All topics');
  // A push lays a second group screen over the first, and `back` takes it off again. Each visit
  // thus mounts the Boat Shed screen anew.
  const visit = () =>
    act(() => container.dispatch(StackActions.push('GroupsSingleScreen', { group: { id: boatShed } })));
  const back = () => act(() => container.dispatch(CommonActions.goBack()));
  // This writes straight into the site's table. The app isn't told, so it can learn of the new
  // membership only by asking again.
  const join = () =>
    site.control.row({ table: 'groups', id: boatShed, change: { members: [4, 7], admins: [4, 7] } });
  const role = () => screen.queryByText('Organizer');
  visit();
  await screen.findAllByRole('heading', { name: 'Boat Shed' });
  expect(role()).toBeNull();
  back();
  await join();
  visit();
  // The record kept from the earlier visit may be drawn first, so the role is waited for rather
  // than expected at once.
  await waitFor(() => expect(role()).not.toBeNull());
  await site.control.as('ben').delete(`fenwix/v1/groups/${boatShed}/members/7`);
  back();
  visit();
  // The same holds the other way round: the kept record still names an organizer until the fresh
  // answer replaces it.
  await waitFor(() => expect(role()).toBeNull());

  await join();
  // `void` drops what dispatch returns, because a promise handed back would turn `act` into an
  // asynchronous call.
  act(() => void store.dispatch(groupDeleteRequested(boatShed, false)));
  // Boat Shed was pushed on top of the first group, at index 1. Index 0 means that its screen has
  // left the stack and the first group is in front again.
  await waitFor(() => expect(container.getState()).toMatchObject({ index: 0 }));
});
