/**
 * @jest-environment ./site/testing/environment.ts
 */

import { liveMessageThreadChannelSubscriptionFaild } from '@/features/messages/data/liveActions';
import { register as registerLive } from '@/features/messages/live/register';
import { register as registerMessages } from '@/features/messages/register';
import { blockUser, unblockUser } from '@/kits/people/blockActions';
import { userProfileTabRequest } from '@/kits/people/profile/profileActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { AppStore } from '@/store/configureStore';
import { createMemberStore } from '@/testing/memberStore';

import { register } from './register';

// Reducers and epics have to be registered before a test creates its store.
registerLive();
registerMessages();
register();

/**
 * The first id is the member who signs in and blocks, the second the one who gets blocked.
 */
const [nia, ben] = [7, 4];
/**
 * Reads the loaded tab from the store, not from the site. A tab that was not loaded gives an empty
 * list.
 */
const blocksOf = (store: AppStore) =>
  (store.getState().userProfile.tabCache.get(nia)?.cache.get('blocked_users')?.toArray() ?? []) as {
    id: number;
  }[];

test('a blocked member is listed until the block is lifted, and the conversations are asked for anew', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'nia');
  const blocks = () => blocksOf(store);
  store.dispatch(liveMessageThreadChannelSubscriptionFaild()); // a live connection tells by itself
  // The awaited type is that of the follow-up request, so this step also proves that blocking
  // leads to a refresh of the messages.
  await ask(blockUser({ item_id: ben, type: 'user' }), 'MESSAGES_FETCH_REQUESTED');
  expect(getUsersMap(store.getState()).get(String(ben))?.reported).toBe(true);
  const list = userProfileTabRequest({ id: nia }, 'blocked_users', true);
  await ask(list, 'USER_PROFILE_TAB_LOADING_SUCCESS');
  expect(blocks()).toHaveLength(1);

  // Lifting needs the id of the block itself, which is known only from the loaded list.
  const [block] = blocks();
  await ask(unblockUser(block?.id ?? 0, ben), 'MESSAGES_FETCH_REQUESTED');
  expect(blocks()).toEqual([]);
  // The action itself does nothing here; the step waits for the member, who is fetched because the
  // unblock above named a memberId.
  await ask({ type: 'NOTHING' }, 'GET_ANY_USER_SUCCESS');
  expect(getUsersMap(store.getState()).get(String(ben))?.reported).toBe(false);
  await ask(unblockUser(block?.id ?? 0), 'UNBLOCK_USER_SUCCESS'); // as good as lifted by another phone
  expect(store.getState().blockUser.unblocking).toMatchObject({ loading: false, success: true });
});

test('all who are blocked can still be found after some have been let go', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'nia');
  const { get, post } = site.control.as('nia');
  // Asks for 30 so that 25 who can be reported are left after the filter; 25 is more than the 20
  // that one load brings.
  const members = (await get('fenwix/v1/members?per_page=30')) as { id: number; can_report?: boolean }[];
  for (const { id } of members.filter(member => member.can_report).slice(0, 25))
    await post('fenwix/v1/moderation', { item_id: id, type: 'user' });
  const blocks = () => blocksOf(store);
  const load = (isRefresh: boolean) =>
    ask(userProfileTabRequest({ id: nia }, 'blocked_users', isRefresh), 'USER_PROFILE_TAB_LOADING_SUCCESS');
  await load(true);
  expect(blocks()).toHaveLength(20);
  // Lifting five leaves 15 in the store and 20 on the site. The five not yet loaded have moved up
  // into the first 20, so asking for a second page of 20 would miss them; the next load has to
  // bring 15 + 5 = 20.
  for (const { id } of blocks().slice(0, 5)) await ask(unblockUser(id), 'UNBLOCK_USER_SUCCESS');
  await load(false);
  expect(blocks()).toHaveLength(20);
});
