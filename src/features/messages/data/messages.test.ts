/**
 * @jest-environment ./site/testing/environment.ts
 */

import { socialGroupRequestSuccess } from '@/kits/groups/groupActions';
import {
  actionThreadRequested,
  deleteThreadRequested,
  messagesRenewalRequested,
  messagesRequested,
  messagesSearchClose,
  messagesSearchOpen,
  messagesSetThread,
  newMessageRequest,
  threadRecipientsRequest,
  threadRequested,
} from '@/kits/messages/messageActions';
import { getNavigationService } from '@/navigation/service';
import { registerLateReducers } from '@/store/lateReducers';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { register } from '../register';
import { getIds, getMessageById, getMessages, getSearchBackup } from './messageSelectors';
import { persistorTransform } from './messagesSlice';

// Without the live connection: its events would bring answers of their own, sooner or later than those asked for here.
registerLateReducers(() => import('../live/lateSlices'));
register();

const [maya, ben, harbour] = [3, 4, 100_001];
const [withBen, withTomas, ofHarbour, withKurt] = [1_000_001, 1_000_005, 1_000_003, 1_000_009];
const page = (refresh: boolean, filter = 'all') => messagesRequested(filter, null, refresh);
const idsOf = ({ store }: MemberStore, filter = 'all') => getIds(store.getState(), filter).toArray();

async function signIn(name = 'maya') {
  const site = await startSite();
  const member = await createMemberStore(site.url, name);
  const state = () => member.store.getState();
  const known = (id: number) => getMessageById(state())(String(id));
  return { ...member, site, state, known };
}

test('conversations load page by page, with the archive apart', async () => {
  const member = await signIn();
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)[0]).toBe(withBen);
  expect(member.state().messages).toMatchObject({
    archiveCount: 3,
    all: { count: 42, lastLoadedPage: 1, isLastPage: false, loadingState: 'idle' },
  });
  const kept = persistorTransform.beforeWrite(member.state().messages);
  expect(persistorTransform.afterRead(kept as object).archiveCount).toBe(3);
  for (const count of [40, 42]) {
    await member.ask(page(false), 'MESSAGES_FETCH_SUCCESS');
    expect(new Set(idsOf(member)).size).toBe(count);
  }
  expect(member.state().messages.all.isLastPage).toBe(true);

  // Coming back renews the rows, and leaves the list as long as it is.
  await member.site.control.row({ table: 'groups', id: harbour, change: { name: 'Quay Life' } });
  await member.ask(messagesRenewalRequested('all'), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)).toHaveLength(42);
  expect(member.known(ofHarbour)?.group_name).toBe('Quay Life');
  member.store.dispatch(socialGroupRequestSuccess({ id: harbour, name: 'Pier Life' }));
  expect(member.known(ofHarbour)?.group_name).toBe('Pier Life');

  await member.ask(page(true, 'archive'), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member, 'archive')).toHaveLength(3);
});

test('what is done to a conversation is kept by the site', async () => {
  const member = await signIn();
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  const act = (...action: Parameters<typeof actionThreadRequested>) =>
    member.ask(actionThreadRequested(...action), 'ACTION_THREAD_SUCCESS');
  await act(withBen, 'unread', 0);
  await act(withTomas, 'hide_thread', 1);
  expect(idsOf(member)).not.toContain(withTomas);
  expect(member.state().messages.archiveCount).toBe(4);
  await act(withKurt, 'delete_messages');
  expect(member.known(withKurt)).toMatchObject({ deletedMyMessages: true, messages_count: 2 });
  // Sites refuse a second try after a lost answer: they show the conversation to nobody any more.
  const match = { method: 'DELETE', path: 'fenwix/v1/messages/:id' };
  await member.site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await member.ask(deleteThreadRequested(withBen), 'DELETE_THREAD_FAIL');
  const refusal = { status: 403, code: 'bp_rest_authorization_required' };
  await member.site.control.fault({ match, times: 1, answer: refusal });
  await member.ask(deleteThreadRequested(withBen), 'DELETE_THREAD_SUCCESS');

  const again = await createMemberStore(member.site.url, 'maya');
  await again.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(again)).not.toContain(withTomas);
  expect(idsOf(again)).not.toContain(withBen);
  await member.ask(deleteThreadRequested(ofHarbour), 'DELETE_THREAD_FAIL');
  expect(member.state().thread.deleteThread.error).toBe('You may not delete this conversation.');
});

test('a search finds on the phone at once, on the site what is missing, and leaves no trace', async () => {
  const member = await signIn();
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  const before = idsOf(member);
  member.store.dispatch(messagesSearchOpen(before, 'all'));
  const search = (term: string) => messagesRequested('all', null, true, term, true);
  await member.ask(search('MARIGOLD'), 'MESSAGES_FETCH_LOADING');
  // The word stands in an older message, which only the site knows.
  expect(idsOf(member)).toEqual([]);
  await member.ask(search('plank is'), 'MESSAGES_FETCH_LOADING');
  expect(idsOf(member)).toEqual([withBen]);
  await member.ask(search('.*'), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)).toEqual([]);
  await member.ask(search('Kurt'), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)).toContain(withKurt);

  // A new conversation shows once the search is closed.
  const found = idsOf(member);
  await member.site.control
    .as('greta')
    .post('fenwix/v1/messages', { recipients: [maya, ben], message: 'Hi' });
  await member.ask(page(true), 'MESSAGES_SEARCH_OPENED');
  expect(idsOf(member)).toEqual(found);
  const behind = getSearchBackup(member.state(), 'all')?.toArray() ?? [];
  expect(before).not.toContain(behind[0]);
  expect(behind.slice(1)).toEqual(before.slice(0, -1));

  // The archive, opened meanwhile, has a search of its own.
  await member.ask(page(true, 'archive'), 'MESSAGES_FETCH_SUCCESS');
  const archived = idsOf(member, 'archive');
  member.store.dispatch(messagesSearchOpen(archived, 'archive'));
  await member.ask(messagesRequested('archive', null, true, 'zzz', true), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member, 'archive')).toEqual([]);
  member.store.dispatch(messagesSearchClose(archived, 'archive'));
  expect(idsOf(member, 'archive')).toEqual(archived);
  expect(getSearchBackup(member.state(), 'all')?.toArray()).toEqual(behind);

  // An answer that comes after the search was closed is nobody's.
  await member.ask(search('o'), 'MESSAGES_FETCH_LOADING');
  member.store.dispatch(messagesSearchClose(behind, 'all'));
  await member.ask(page(true, 'archive'), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)).toEqual(behind);
  expect(member.state().messages.all).toMatchObject({ loadingState: 'idle', isLastPage: false });
});

test('a conversation is read back to its beginning, answered, and read by the other', async () => {
  const member = await signIn();
  const { state } = member;
  await member.ask(messagesSetThread(withBen, true), 'ACTION_THREAD_SUCCESS');
  expect(member.known(withBen)?.unread_count).toBe(0);
  await member.ask(threadRequested(withBen), 'THREAD_SUCCESS');
  const { id = 0, date_sent: date } = state().thread.currentMessages.data.first() ?? {};
  await member.site.control.row({ table: 'messages', id: Number(id) - 1, change: { date } }); // of the same second
  for (const count of [19, 25]) {
    await member.ask(threadRequested(withBen, 'threadId', false), 'THREAD_SUCCESS');
    expect(state().thread.currentMessages.data.size).toBe(count);
  }
  expect(state().thread.currentMessages.isLastTimestamp).toBe(true);
  const message = 'On my way!';
  const colleague = member.site.control.as('ben');
  await colleague.post('fenwix/v1/messages', { id: withBen, message: 'Coming?' }); // not live
  await member.ask(newMessageRequest({ id: withBen, message, recipients: [ben] }), 'MESSAGE_NEW_SUCCESS');
  const written = state().thread.currentMessages.data.map(each => each.message?.rendered);
  expect(written.takeLast(2).toArray()).toEqual(['<p>Coming?</p>', `<p>${message}</p>`]);

  // What is new joins what was read; only a deletion begins anew.
  await colleague.post('fenwix/v1/messages', { id: withBen, message: 'Good!' });
  await member.ask(threadRequested(withBen), 'THREAD_SUCCESS');
  expect(state().thread.currentMessages.data.size).toBe(28);
  await colleague.post(`fenwix/v1/messages/action/${withBen}`, { action: 'delete_messages' });
  await member.ask(threadRequested(withBen), 'THREAD_SUCCESS');
  expect(state().thread.currentMessages).toMatchObject({ isLastTimestamp: false, data: { size: 10 } });

  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  await member.ask(newMessageRequest({ id: withTomas, message }), 'MESSAGE_NEW_SUCCESS');
  expect(idsOf(member)[0]).toBe(withTomas);

  const other = await createMemberStore(member.site.url, 'ben');
  await other.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  expect(getMessages(other.store.getState(), 'all')[0]).toMatchObject({ id: withBen, unread_count: 1 });
});

test('what was just written stays where a cache still answers from before', async () => {
  const member = await signIn();
  const asMaya = member.site.control.as('maya');
  const path = 'fenwix/v1/messages';
  await member.ask(messagesSetThread(withTomas), 'MESSAGE_SET_THREAD');
  await member.ask(threadRequested(withTomas), 'THREAD_SUCCESS');
  const [list, thread] = [await asMaya.get(`${path}?per_page=20`), await asMaya.get(`${path}/${withTomas}`)];
  await member.ask(newMessageRequest({ id: withTomas, message: 'Fresh' }), 'MESSAGE_NEW_SUCCESS');
  await member.site.control.fault({ match: { path, method: 'GET' }, answer: { body: list } });
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)[0]).toBe(withTomas);
  await member.site.control.fault({
    match: { path: `${path}/:id`, method: 'GET' },
    times: 1, // another address isn't cached
    answer: { body: thread },
  });
  await member.ask(threadRequested(withTomas), 'THREAD_SUCCESS');
  const last = () => member.state().thread.currentMessages.data.last()?.message?.rendered;
  const known = member.known(withTomas)?.messages.at(-1)?.message?.rendered;
  expect([last(), known]).toEqual(['<p>Fresh</p>', '<p>Fresh</p>']);

  await member.site.control.clear();
  await member.site.control.fault({ match: { path: `${path}/:id` }, change: { messages: [] } });
  await member.ask(threadRequested(withTomas), 'THREAD_SUCCESS');
  expect(last()).toBeUndefined(); // emptied elsewhere
});

test('a conversation that is archived on another device leaves, however new its last words are', async () => {
  const member = await signIn();
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  await member.ask(messagesSetThread(withTomas), 'MESSAGE_SET_THREAD');
  await member.ask(newMessageRequest({ id: withTomas, message: 'Fresh' }), 'MESSAGE_NEW_SUCCESS');
  const path = `fenwix/v1/messages/action/${withTomas}`;
  await member.site.control.as('maya').post(path, { action: 'hide_thread', value: 1 });
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  expect(idsOf(member)).not.toContain(withTomas);
});

test('messages that are deleted on another device leave, the newest, too', async () => {
  const member = await signIn();
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  await member.ask(messagesSetThread(withTomas), 'MESSAGE_SET_THREAD');
  await member.ask(newMessageRequest({ id: withTomas, message: 'Fresh' }), 'MESSAGE_NEW_SUCCESS');
  const path = `fenwix/v1/messages/action/${withTomas}`;
  await member.site.control.as('maya').post(path, { action: 'delete_messages', value: 1 });
  const isKnown = () => JSON.stringify(member.known(withTomas)).includes('Fresh');
  await member.ask(page(true), 'MESSAGES_FETCH_SUCCESS');
  expect(isKnown()).toBe(false);
  await member.ask(threadRequested(withTomas), 'THREAD_SUCCESS');
  const shown = member.state().thread.currentMessages.data.toArray();
  expect(shown).not.toHaveLength(0);
  expect(JSON.stringify(shown)).not.toContain('Fresh');
});

test('messages stay in the order in which they were written', async () => {
  const { ask, state } = await signIn();
  await ask(messagesSetThread(withBen), 'MESSAGE_SET_THREAD');
  await ask(threadRequested(withBen), 'THREAD_SUCCESS');
  const reply = newMessageRequest({ id: withBen, message: 'Aye', recipients: [ben] });
  for (let hash = reply.hash; hash < reply.hash + 12; hash++)
    await ask({ ...reply, hash }, 'MESSAGE_NEW_SUCCESS');
  await ask(threadRequested(withBen), 'THREAD_SUCCESS'); // brings the latest anew, without their hashes
  await ask({ ...reply, hash: reply.hash + 12 }, 'MESSAGE_NEW_SUCCESS');
  const ids = state().thread.currentMessages.data.map(({ id }) => Number(id));
  expect(ids).toEqual(ids.sort());
});

test('a message that nobody told of counts as read once the member sees it', async () => {
  const { ask, site, store } = await signIn();
  await ask(messagesSetThread(withBen, true), 'ACTION_THREAD_SUCCESS');
  await site.control.as('ben').post('fenwix/v1/messages', { id: withBen, message: 'Hello?' });
  const page = { key: 'page', name: 'MessagesCreatePostScreen' };
  const where = jest.spyOn(getNavigationService(), 'getCurrentRoute').mockReturnValue(page);
  await ask(threadRequested(withBen), 'ACTION_THREAD_SUCCESS');
  where.mockRestore();
  expect(await site.control.as('maya').get(`fenwix/v1/messages/${withBen}`)).toMatchObject({
    unread_count: 0,
  });
  expect(getMessageById(store.getState())(String(withBen))).toMatchObject({ unread_count: 0 });
});

test('answers that come late never show in the conversation that is open by then', async () => {
  const member = await signIn();
  const { state, ask, store, site } = member;
  store.dispatch(messagesSetThread(withBen));
  await site.control.fault({ match: { path: `fenwix/v1/messages/${withBen}` }, delay: 100, times: 1 });
  const late = ask(threadRequested(withBen), 'THREAD_SUCCESS');
  store.dispatch(messagesSetThread(withTomas));
  await late;
  expect(state().thread.currentMessages).toMatchObject({ loadingState: 'idle', threadId: withTomas });
  expect(state().thread.currentMessages.data.size).toBe(0);
  await site.control.fault({
    match: { path: `fenwix/v1/messages/${withBen}` },
    answer: { status: 500 },
    times: 1,
  });
  await ask(threadRequested(withBen), 'THREAD_FAIL');
  expect(state().thread.currentMessages).toMatchObject({ loadingState: 'idle', errorMessage: null });
  await ask(newMessageRequest({ id: withBen, message: 'Late' }), 'MESSAGE_NEW_SUCCESS');
  expect(state().thread).toMatchObject({ currentId: withTomas });
  expect(state().thread.currentMessages.data.size).toBe(0);
  await ask(threadRecipientsRequest(ofHarbour, true, 'all'), 'THREAD_RECIPIENTS_SUCCESS');
  expect(state().thread.currentRecipients.data.size).toBe(0);
});

test('a message to a member goes on where the two have left off', async () => {
  const { ask, state } = await signIn();
  await ask(threadRequested(ben, 'recipientId'), 'THREAD_SUCCESS');
  expect(state().thread.currentId).toBe(withBen);
  const nobody = await signIn('nia');
  await nobody.ask(threadRequested(maya, 'recipientId'), 'THREAD_SUCCESS');
  expect(nobody.state().thread.currentId).toBe(null);
  // Nia may write to connections only.
  await nobody.ask(
    newMessageRequest({ recipients: [maya], message: 'Hi' }, null, false, true),
    'MESSAGE_NEW_FAIL',
  );
  expect(nobody.state().thread.creatingMessage.error).toBe(
    'You have to be connected to write to each other.',
  );
});
