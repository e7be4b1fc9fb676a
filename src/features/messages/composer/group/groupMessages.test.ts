/**
 * @jest-environment ./site/testing/environment.ts
 */

import { messagesRequested, newMessageRequest } from '@/kits/messages/messageActions';
import { createMemberStore } from '@/testing/memberStore';

import { getMessages } from '../../data/messageSelectors';
import { register } from '../../register';
import {
  groupMessageSelectAllMembers,
  groupMessageSelectMember,
  groupMessageUnselectAllMembers,
} from './groupMessageActions';
import { getMembersToMessage } from './groupMessages';

// Runs while the module loads, ahead of both tests and the stores they create.
register();

const [harbour, boatShed] = [100_001, 100_002];
/**
 * Ben gets id 4 and Lea id 9, which are the keys expected below, as text.
 */
const [ben, lea] = [4, 9].map(id => ({ id, name: `Member ${id}` }));

test('members are chosen for each group apart', async () => {
  const site = await startSite();
  const { store } = await createMemberStore(site.url, 'maya');
  const chosen = (group: number) => [...getMembersToMessage(store.getState(), group).keys()];
  if (!ben || !lea) throw new Error('Two members are needed.');
  // Lea is toggled twice and so drops out again: the keys go from 9 to 9, 4 and then to 4.
  for (const member of [lea, ben, lea]) store.dispatch(groupMessageSelectMember(harbour, member));
  store.dispatch(groupMessageSelectAllMembers(boatShed, [lea, ben]));
  // The second group keeps 9 before 4, since the order is that of the list handed in, not of the
  // ids.
  expect([chosen(harbour), chosen(boatShed)]).toEqual([['4'], ['9', '4']]);
  store.dispatch(groupMessageUnselectAllMembers(boatShed));
  expect([chosen(harbour), chosen(boatShed)]).toEqual([['4'], []]);
});

test('a private message to several members of a group reaches each alone', async () => {
  const site = await startSite();
  const { ask } = await createMemberStore(site.url, 'maya');
  // A second session, as the result must be read from a receiver's side.
  const other = await createMemberStore(site.url, 'ben');
  const params = {
    group_id: harbour,
    type: 'private',
    users: 'individual',
    users_list: [4, 2],
    message: 'Hello',
  };
  await ask(newMessageRequest(params, null, false, true), 'MESSAGE_NEW_SUCCESS');
  await other.ask(messagesRequested('all', null, true), 'MESSAGES_FETCH_SUCCESS');
  const [newest] = getMessages(other.store.getState(), 'all');
  // The message names two members, yet this thread counts 2 people: the sender and one receiver. A
  // thread shared by all would count 3.
  expect(newest).toMatchObject({ recipients_count: 2 });
  expect(newest?.messages.at(-1)?.message?.rendered).toBe('<p>Hello</p>');
});
