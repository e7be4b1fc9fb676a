/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { groupJoinRequest, socialGroupTabRequest } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { groupMembersRequested } from '@/kits/groups/memberActions';
import { fetchGroupRequests, groupRequestModifyRequest } from '@/kits/groups/requestActions';
import { createMemberStore } from '@/testing/memberStore';

import { register as registerGroups } from '../register';
import { getMembers, sectionsOf } from './members/groupMembers';
import { groupPromote } from './members/promoteActions';
import { register } from './register';
import { getAdminTabs, getTabs } from './tabs/groupTabs';

// Both calls run before a store is created, because the tests wait for answers that need the epics
// added here.
registerGroups();
register();

/**
 * These are numbers, but the store's maps use strings as keys, hence String() in the lookups
 * below.
 */
const [harbour, boatShed] = [100_001, 100_002];
const [tomas, maya] = [2, 3];

test('members come page by page, organisers first, until one is sent away', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'tomas');
  const members = () => getMembers(store.getState(), 'all', harbour);
  // Resolves once the success action has come, so a second call without refresh asks for the
  // following page of the same list.
  const load = (refresh = false) =>
    ask(groupMembersRequested('all', undefined, refresh, '', harbour), 'GROUP_MEMBERS_FETCH_SUCCESS');
  await load();
  expect(members().size).toBe(15);
  await load();
  // The second page adds a single member to the first 15, and the three sections below account for
  // all 16: 1 + 2 + 13.
  expect(members().size).toBe(16);
  expect(sectionsOf(members()).map(({ title, data }) => [title, data.length])).toEqual([
    ['Organizer', 1],
    ['Moderator', 2],
    ['Member', 13],
  ]);
  // tomas is the one organiser, which the refused demotion at the end depends on.
  expect(members().first()?.id).toBe(tomas);

  await ask(groupPromote(harbour, maya, 'promote_mod'), 'PROMOTING_SUCCESS');
  await load(true);
  expect(members().find(({ id }) => id === maya)?.role).toBe('Moderator');
  // Awaited one by one, since the log is compared in this order.
  for (const change of ['demote_member', 'ban', 'unban'] as const)
    await ask(groupPromote(harbour, maya, change), 'PROMOTING_SUCCESS');
  const changes = await site.control.log({
    match: { method: 'POST', path: 'fenwix/v1/groups/:id/members/:id' },
  });
  // promoteEpic splits the action at the underscore: 'promote_mod' becomes action 'promote' with
  // role 'mod', while 'ban' has no second part and sends no role.
  expect(changes.map(({ body }) => body)).toEqual([
    { action: 'promote', role: 'mod' },
    { action: 'demote', role: 'member' },
    { action: 'ban' },
    { action: 'unban' },
  ]);
  await ask(groupPromote(harbour, maya, 'remove'), 'PROMOTING_SUCCESS');
  await ask(groupPromote(harbour, maya, 'remove'), 'PROMOTING_SUCCESS'); // the first answer may have got lost
  expect(members().some(({ id }) => id === maya)).toBe(false);
  // The count is 15, one less than the 16 listed above, although the removal was sent twice. The
  // record keeps it as a string.
  expect(getGroupsMap(store.getState()).get(String(harbour))?.members_count).toBe('15');

  await ask(groupPromote(harbour, tomas, 'demote_member'), 'PROMOTING_FAILURE');
  // The reason for the refusal reaches the store by way of errorToAction and groupPromoteFailure.
  expect(store.getState().singleGroup.updatingErrorCode).toBe('A group needs an organiser.');
});

test('an organiser lets somebody in, who then finds more in the group', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  await ben.ask(fetchGroupRequests(boatShed, true), 'GROUP_REQUESTS_FETCH_SUCCESS');
  // Read anew on each call, so the check after accepting sees the changed list.
  const requests = () => ben.store.getState().groupRequests.listState.get(String(boatShed))?.data;
  const request = requests()?.first();
  await ben.ask(
    groupRequestModifyRequest('accept', boatShed, request?.id ?? 0),
    'GROUP_REQUEST_MODIFY_SUCCESS',
  );
  expect(requests()).not.toContain(request);

  ben.store.dispatch(socialGroupTabRequest(boatShed));
  ben.store.dispatch(socialGroupTabRequest(harbour)); // that of one group leaves the other's alone
  // Both requests are under way at once, so the test polls until the tabs of each group are in.
  await waitFor(() => {
    expect(getAdminTabs(ben.store.getState(), boatShed)).toContain('membership-requests');
    expect(getTabs(ben.store.getState(), harbour)).not.toEqual([]);
  });

  const nia = await createMemberStore(site.url, 'nia');
  const tabs = () => getTabs(nia.store.getState(), harbour).map(({ id }) => id);
  await nia.ask(socialGroupTabRequest(harbour), 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS');
  expect(tabs()).not.toContain('invite');
  // Joining ends in a new tab request, whose answer replaces the stored tabs. That is how 'invite'
  // appears although the test doesn't ask for the tabs again.
  await nia.ask(groupJoinRequest(harbour, 'join_group'), 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS');
  expect(tabs()).toContain('invite');
});
