/**
 * @jest-environment ./site/testing/environment.ts
 */

import {
  fetchFriendRequests,
  friendRequestCreate,
  friendRequestModify,
  friendsRequested,
  removeFriend,
} from '@/kits/people/connectionActions';
import { membersRequested } from '@/kits/people/memberActions';
import { presencePath } from '@/kits/people/presence/presencePath';
import { getUserOnlineStatus } from '@/kits/people/presence/userPresence';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { navigateToProfile } from '@/navigation/profileAction';
import { dialogs } from '@/platform/dialogs';
import { makeAction } from '@/store/actions';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { getFriendRequests } from './connections/friendRequests';
import { viewAsSwitchRequest } from './viewAs/viewAsActions';

/**
 * These are the ids of the accounts that log in as 'maya' and 'nia'.
 */
const [maya, nia] = [3, 7];
/**
 * The cache is keyed by strings, so the numeric id is converted first. A member who isn't cached
 * gives undefined, which fails the comparisons below.
 */
const statusOf = ({ store }: MemberStore, id: number) =>
  getUsersMap(store.getState()).get(String(id))?.friendship_status;

// Two stores talk to one site, so what one member does can reach the other only through a fetch.
// The steps build on each other: without the request there is nothing to accept, and without the
// acceptance no connection to end.
test('a request to connect is sent, seen, accepted, and the connection ended', async () => {
  const site = await startSite();
  const sender = await createMemberStore(site.url, 'nia');
  const receiver = await createMemberStore(site.url, 'maya');
  // The directory is loaded first, so that the sender's cache can hold maya's record before its
  // status is read.
  await sender.ask(membersRequested('all', null, true), 'MEMBERS_FETCH_SUCCESS');
  await sender.ask(friendRequestCreate(maya), 'FRIEND_REQUEST_CREATE_SUCCESS');
  expect(statusOf(sender, maya)).toBe('pending');

  await receiver.ask(fetchFriendRequests('requests', maya, true), 'FRIEND_REQUESTS_FETCH_SUCCESS');
  // This is a function because the store's state is replaced on change; a list taken once would
  // still show the accepted request.
  const requests = () => getFriendRequests(receiver.store.getState(), 'requests');
  const request = requests().find(({ initiator_id: id }) => id === nia);
  expect(statusOf(receiver, nia)).toBe('awaiting_response');
  const waiting = () => receiver.store.getState().friendRequests.requests.count;
  // The count is taken before accepting, so the test asks only for a drop of one and doesn't
  // depend on how many requests the site starts with.
  const before = waiting();
  const accept = friendRequestModify(request?.id ?? 0, nia, 'accept');
  await receiver.ask(accept, 'FRIEND_REQUEST_MODIFY_SUCCESS');
  expect(statusOf(receiver, nia)).toBe('is_friend');
  expect(requests()).not.toContain(request);
  expect(waiting()).toBe(before - 1);

  // Friends are kept per profile under the profile's id as a string, here nia's. The list becomes
  // a plain array to be compared by value.
  const friends = ({ store }: MemberStore) =>
    store.getState().profileFriends.friends.ids.get(String(nia))?.toArray();
  await sender.ask(friendsRequested('friends', null, true, '', nia), 'FRIENDS_FETCH_SUCCESS');
  expect(friends(sender)).toEqual([maya]);
  await sender.ask(removeFriend(maya), 'FRIEND_REMOVE_SUCCESS');
  expect(friends(sender)).toEqual([]);
  // The connection is already gone, so a second removal has to fail, and must leave neither a
  // loading state nor a success behind.
  await sender.ask(removeFriend(maya), 'FRIEND_REMOVE_FAILURE');
  expect(sender.store.getState().friendRequests.remove).toMatchObject({ loading: false, success: false });
});

test('what the other one has settled a moment ago is no failure', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  await ask(fetchFriendRequests('requests', maya, true), 'FRIEND_REQUESTS_FETCH_SUCCESS');
  const requests = () => getFriendRequests(store.getState(), 'requests');
  const [request] = requests();
  const { id = 0, initiator_id: sender = 0 } = request ?? {};
  // The sender withdraws the request directly on the site. The receiver's store isn't told, so it
  // still lists a request that no longer exists.
  await site.control
    .as(getUsersMap(store.getState()).get(String(sender))?.user_nicename ?? '')
    .delete(`fenwix/v1/friends/${id}`);
  // The wait is for the other member's record instead of a modification success: the status
  // expected below is the one the site now gives, and the stale request has to leave the list
  // without an error.
  await ask(friendRequestModify(id, sender, 'accept'), 'GET_ANY_USER_SUCCESS');
  expect(requests()).not.toContain(request);
  expect(getUsersMap(store.getState()).get(String(sender))?.friendship_status).toBe('not_friends');
  expect(store.getState().friendRequests.modify).toMatchObject({ acceptLoading: false, acceptError: null });
});

test('each page of requests adds to their count where the site gives none', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  // Even ids are confirmed and odd ones still open, so half of a full page should not count as
  // waiting.
  const request = (id: number) => ({ id, initiator_id: nia, friend_id: maya, is_confirmed: id % 2 === 0 });
  // The answer has a body but no total, which makes the store count for itself.
  const answer = async (page: number, ids: readonly number[]) =>
    site.control.fault({
      match: { path: 'fenwix/v1/friends', query: { page: String(page) } },
      answer: { body: ids.map(request) },
    });
  // Gives consecutive ids: from(101, 9) runs from 101 to 109.
  const from = (first: number, count: number) => Array.from({ length: count }, (_, at) => first + at);
  await answer(1, from(1, 100));
  await answer(2, from(101, 9));
  const counts = [];
  // The refresh asks for page 1 and the second round for page 2. Ids 1 to 100 hold 50 odd ones;
  // 101 to 109 add 101, 103, 105, 107 and 109, which makes 55.
  for (const isRefresh of [true, false]) {
    await ask(fetchFriendRequests('requests', maya, isRefresh), 'FRIEND_REQUESTS_FETCH_SUCCESS');
    counts.push(store.getState().friendRequests.requests.count);
  }
  expect(counts).toEqual([50, 55]);
});

test.each(['cancel', 'reject'] as const)('%s ends no connection that was made meanwhile', async change => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  await member.ask(membersRequested('all', null, true), 'MEMBERS_FETCH_SUCCESS');
  const people = [
    { login: 'maya', id: maya },
    { login: 'nia', id: nia },
  ] as const;
  // The store is maya's in both cases. To cancel, she must have sent the request; to reject, she
  // must have received it, so the roles are swapped.
  const [sender, receiver] = change === 'cancel' ? people : ([people[1], people[0]] as const);
  const { id } = (await site.control
    .as(sender.login)
    .post('fenwix/v1/friends', { friend_id: receiver.id, initiator_id: sender.id })) as { id: number };
  // The receiver accepts on the site after maya's store has loaded the members, so her cancel or
  // reject starts from outdated knowledge. It has to settle as a friendship and not delete it.
  await site.control.as(receiver.login).put(`fenwix/v1/friends/${id}`);
  await member.ask(friendRequestModify(id, nia, change), 'FRIEND_REQUEST_SETTLED');
  expect(statusOf(member, nia)).toBe('is_friend');
});

test('a profile that can’t be loaded says why it doesn’t open', async () => {
  const site = await startSite();
  const { ask } = await createMemberStore(site.url, 'maya');
  // The toast is replaced by a mock, so nothing is shown and the message can be checked.
  const toast = jest.spyOn(dialogs, 'toast').mockReturnValue(undefined);
  const match = { path: 'fenwix/v1/members/:id' };
  await site.control.fault({ match, answer: { status: 500, message: 'The site is tired' } });
  await ask(navigateToProfile(undefined, undefined, { id: nia }), 'GET_ANY_USER_FAILURE');
  expect(toast).toHaveBeenCalledWith('The site is tired');
});

test('listed members show whether they are online', async () => {
  const site = await startSite();
  const ben = await createMemberStore(site.url, 'ben');
  expect(getUserOnlineStatus(ben.store.getState(), maya)).toBe(false);
  // The wait is for the presence update, not for the members' own success, because the online
  // status comes with that later action. Before it, maya counts as offline.
  await ben.ask(membersRequested('all', null, true), 'USER_PRESENCE_UPDATE');
  expect(getUserOnlineStatus(ben.store.getState(), maya)).toBe(true);
});

test.each([
  ['https://quay.test', 'https://quay.test/fast.php?online=1', '/fast.php?online=1'],
  ['https://quay.test/club/', 'https://quay.test/club/fast.php', '/fast.php'],
  ['https://quay.test/club', '/clubs/fast.php', '/clubs/fast.php'],
  ['https://quay.test', undefined, undefined],
])('the app of %s asks who is online at %s', (server, address, path) => {
  expect(presencePath(address, server)).toBe(path);
});

test('an administrator looks through the eyes of others, and comes back as oneself', async () => {
  const site = await startSite();
  const admin = await createMemberStore(site.url, 'admin');
  const user = () => admin.store.getState().user;
  // The administrator's record is kept from before the first switch, to compare with what is
  // stored for the way back.
  const own = user().userObject;
  const started = makeAction('APP_INITIALISATION_FINISHED', {});
  // The second switch goes from nia straight to maya. restoreUser must still be the administrator
  // then, not nia.
  for (const id of [nia, maya]) {
    await admin.ask(viewAsSwitchRequest({ id }), 'VIEW_AS_SWITCH_SUCCESS');
    expect(user()).toMatchObject({
      isViewingAsUserId: id,
      restoreUser: own,
      viewAsLoading: true,
      userObject: { loggedin_user_permissions: { is_admin: false } },
    });
    // viewAsLoading is still true when the switch succeeds, so the end of the app's start is
    // reported before the next step.
    admin.store.dispatch(started);
    if (id === nia) await admin.ask(friendRequestCreate(maya), 'FRIEND_REQUEST_CREATE_SUCCESS');
  }
  // Their own record, met on the way, means the way back.
  await admin.ask(viewAsSwitchRequest({ id: own?.id }), 'VIEW_AS_RESTORE_SUCCESS');
  expect(user()).toMatchObject({ isViewingAsUserId: null, restoreUser: null, userObject: own });
  admin.store.dispatch(started);
  // The site has ended the session by itself.
  const restore = makeAction('VIEW_AS_RESTORE_REQUEST', {});
  // Nobody is being viewed any more at this point, and asking for the way back must still end in
  // success.
  await admin.ask(restore, 'VIEW_AS_RESTORE_SUCCESS');
});
