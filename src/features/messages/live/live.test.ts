/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { setOnMessageChangeListener } from '@/api/getApi';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import {
  messagesCountChange,
  messagesRequested,
  messagesSetThread,
  newMessageRequest,
  threadRequested,
} from '@/kits/messages/messageActions';
import { generateHash } from '@/kits/messages/messageHash';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { getNavigationService } from '@/navigation/service';
import type { ThreadRecord } from '@/records/messages';
import { createMemberStore } from '@/testing/memberStore';

import { getIds, getMessageById } from '../data/messageSelectors';
import { register as registerMessages } from '../register';
import { register } from './register';
import {
  getCurrentUserThreadHashById,
  getLiveMessagesByThreadId,
  getTypingListByThreadId,
} from './state/liveMessages';
import { toEvents } from './threads/chunks';

// Both calls run once, before a test creates its store through signIn.
register();
registerMessages();

/**
 * The channel name is built from the first id, so isListening and say concern that conversation
 * alone. The second one only lends its photos to the first test.
 */
const [withBen, withPhotos] = [1_000_001, 1_000_008];
const channel = `private-fx-message-thread-${withBen}`;

/** Maya, who has her list and listens to its conversations. */
async function signIn() {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  const state = () => member.store.getState();
  // This asks the site which channels Maya's sockets hold, so it is true only once the
  // subscription has arrived there, not when the client has merely asked for it.
  const isListening = async () =>
    (await site.control.sockets()).some(
      ({ member: name, channels }) => name === 'maya' && channels.includes(channel),
    );
  const listening = () => waitFor(async () => expect(await isListening()).toBe(true), { timeout: 5000 });
  // The list comes first because its conversations are what she listens to. Waiting for the
  // channel before returning keeps a test from sending an event that nobody hears yet.
  await member.ask(messagesRequested('all', null, true), 'MESSAGES_FETCH_SUCCESS');
  await listening();
  const ben = site.control.as('ben');
  // Two ways to reach Maya: write posts a message as Ben, which the site stores, while say puts a
  // bare event on the channel, with whatever content the test wants to claim.
  const write = (message: string) =>
    ben.post('fenwix/v1/messages', { id: withBen, message, hash: String(Date.now()) });
  const say = (event: string, data: object) => site.control.live({ channel, event, data });
  // Gives the last three texts, oldest first. An entry without content of its own falls back to
  // the rendered message, which may carry markup; tests that compare whole texts strip the tags.
  const texts = () =>
    state()
      .thread.currentMessages.data.toArray()
      .map(({ content, message }) => content ?? message?.rendered ?? '')
      .slice(-3);
  return { ...member, site, state, listening, write, say, texts };
}

test('a message counts as unread until its conversation is open, and shows there at once', async () => {
  const { store, ask, state, site, write, say, texts } = await signIn();
  const badge = () => state().messages.badgeNumbers['1']?.value ?? 0;
  const before = badge();
  const mail = { id: withBen, message: 'Mine', hash: '1' };
  const sent = (await site.control.as('maya').post('fenwix/v1/messages', mail)) as ThreadRecord;
  // The answer holds the messages of the conversation, and the highest id among them belongs to
  // the one just sent. The action below needs it to speak of a message that the site really has.
  const id = Math.max(...sent.messages.map(message => Number(message.id)));
  const mine = { hash: '1', thread_id: withBen, message: { id, sender_id: 3 } };
  await ask(
    { type: 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE', payload: mine },
    'LIVE_MESSAGE_RECEIVED_AFTER_AJAX',
  );
  // Her own message must leave the badge as it was; only then does the rise by one after Ben's
  // message show that his alone was counted.
  expect(badge()).toBe(before);

  await write('First');
  await waitFor(() => expect(badge()).toBe(before + 1));
  const known = () => state().messagesCache.byId.get(String(withBen));
  await waitFor(() => expect(known()).toMatchObject({ unread_count: 4 })); // the badge has an answer of its own

  // From here the conversation is the current one and its messages are loaded, so the next text is
  // looked for in currentMessages and no longer in the badge.
  store.dispatch(messagesSetThread(withBen, true));
  await ask(threadRequested(withBen), 'THREAD_SUCCESS');
  await write('Second');
  await waitFor(() => expect(texts().at(-1)).toMatch('Second'));
  // This goes through the group endpoint but names member 3, Maya, as the single recipient. It has
  // to turn up in the conversation that is already open.
  const toGroup = {
    type: 'private',
    users: 'individual',
    group_id: 100_002,
    users_list: [3],
    message: 'Third',
  };
  await site.control.as('ben').post('fenwix/v1/messages/group', toGroup);
  await waitFor(() => expect(texts().at(-1)).toMatch('Third'));

  // The photos are borrowed from a stored message. The event below carries nothing but their ids,
  // so the titles found in the shown message must have been filled in from somewhere other than
  // the event.
  const photos = state().messagesCache.byId.get(String(withPhotos))?.messages.at(-1)?.bp_media_ids ?? [];
  const message = { id: 9_999_999, sender_id: 4, media: photos.map(({ id }) => ({ id })) };
  const hash = String(Date.now());
  await say('client-fx-pro-after-message-ajax-complete', { hash, thread_id: withBen, message });
  const last = () => state().thread.currentMessages.data.last();
  await waitFor(() => expect(last()?.media).toMatchObject(photos.map(({ id, title }) => ({ id, title }))));
  // With an empty list the comparison above would hold for a message without media and prove
  // nothing.
  expect(photos.length).toBeGreaterThan(0);
});

test('a list that was on its way takes nothing back that has come since', async () => {
  const { ask, state, site, write } = await signIn();
  const known = () => state().messagesCache.byId.get(String(withBen));
  const before = Number(known()?.unread_count);
  const match = { method: 'GET', path: 'fenwix/v1/messages', member: 'maya' };
  // One list request of Maya's is slowed to 30,000 bytes a second, which leaves time for a message
  // to overtake its answer.
  await site.control.fault({ match, times: 1, bytesPerSecond: 30_000 });
  // Not awaited yet. The request must have reached the site before Ben writes, and its answer must
  // come in after his message is known; awaiting it here would lose that overlap.
  const listed = ask(messagesRequested('all', null, true), 'MESSAGES_FETCH_SUCCESS');
  await site.control.wait({ match });
  await write('Quick');
  await waitFor(() => expect(known()).toMatchObject({ unread_count: before + 1 }));
  await listed;
  // The same count as before the list came in: the late answer may neither reset the unread number
  // nor put back the older excerpt or order.
  expect(known()).toMatchObject({ unread_count: before + 1 });
  expect(known()?.messages.at(-1)?.excerpt).toBe('Quick');
  expect(getIds(state(), 'all').first()).toBe(withBen);
});

test('a conversation from far below comes up with a new message', async () => {
  const { ask, state, site } = await signIn();
  const inbox = () => getIds(state(), 'all').toArray();
  const before = inbox();
  // Without the last argument the request adds older conversations to the list, and the last id
  // then belongs to one from far below. Its channel must be followed before the list is cut back.
  await ask(messagesRequested('all'), 'MESSAGES_FETCH_SUCCESS');
  const below = inbox().at(-1) ?? 0;
  await waitFor(
    async () =>
      expect((await site.control.sockets()).flatMap(({ channels }) => channels)).toContain(
        `private-fx-message-thread-${below}`,
      ),
    { timeout: 5000 },
  );
  // The last argument starts the list over, so it is again as it was at first. The test needs this
  // to show the conversation coming in from outside the list.
  await ask(messagesRequested('all', null, true), 'MESSAGES_FETCH_SUCCESS');
  expect(inbox()).toEqual(before);
  const { recipients, current_user: me } = getMessageById(state())(String(below)) ?? {};
  // Picks the first recipient who is not Maya, so that the message comes from somebody else. The
  // site's control takes a login, which is looked up by id in the next step.
  const [id = 0] = Object.keys(recipients ?? {})
    .map(Number)
    .filter(other => other !== me);
  const writer: { id: number; login?: string } = await site.control.row({ table: 'members', id });
  await site.control
    .as(writer.login ?? '')
    .post('fenwix/v1/messages', { id: below, message: 'Hi', hash: '9' });
  await waitFor(() => expect(inbox()[0]).toBe(below));
});

test('a new connection follows the first conversations alone, however far the member has read', async () => {
  const { ask, state, site } = await signIn();
  await ask(messagesRequested('all'), 'MESSAGES_FETCH_SUCCESS');
  const ids = getIds(state(), 'all').toArray();
  const match = { path: 'fenwix/v1/pusher/auth' };
  // Reads the followed conversations from the log of authorization requests. The number after the
  // last hyphen is the id: private-fx-message-thread-1000001 gives 1000001. A channel that ends in
  // a word gives NaN, which does not disturb the comparisons.
  const followed = async (after?: number) =>
    (await site.control.log({ match, after })).map(({ body }) =>
      Number(
        String((body as { channel_name: string }).channel_name)
          .split('-')
          .at(-1),
      ),
    );
  await waitFor(async () => expect(await followed()).toEqual(expect.arrayContaining(ids)));
  // Remembers the last log entry before the loss, so that the later calls see only the requests of
  // the new connection.
  const before = (await site.control.log()).at(-1)?.n;
  await site.control.drop();
  const renewed = () => expect(getIds(state(), 'all').size).toBe(20); // asked for after the channels
  await waitFor(renewed, { timeout: 5000 });
  expect(await followed(before)).toEqual(expect.arrayContaining(ids.slice(0, 20)));
  // The last id came with the second load. Its absence means something only because the shortened
  // list, awaited above, is requested after the channels.
  expect(await followed(before)).not.toContain(ids.at(-1));
});

test('a long message arrives in pieces; what makes no sense, or speaks for others, is left out', async () => {
  const { store, state, say } = await signIn();
  const live = () => [...(getLiveMessagesByThreadId(state(), withBen)?.values() ?? [])];
  store.dispatch(messagesSetThread(withBen));
  const event = 'client-fx-pro-before-message-ajax-send';
  // The three characters take 2, 3 and 4 bytes in UTF-8, so 3000 repeats make 27,000 bytes. Pieces
  // cut without regard to characters would not join to the same text.
  const message = { thread_id: withBen, hash: '5', id: 5, sender_id: 4, content: 'ä€😀'.repeat(3000) };
  // A final piece whose first half does not come. It must neither become a message nor stay behind
  // in the store, which the last check of this test looks at.
  await say(event, {
    message_chunk_id: 0.1,
    message_chunk_index: 1,
    message_total_chunk: 2,
    message_chunk_final: true,
  });
  // Sent on one conversation's channel but naming another, so it must be dropped.
  await say(event, { ...message, thread_id: 1_000_005 });
  const own = getMessageById(state())(String(withBen))?.current_user;
  const administrator = 1;
  // Makes sure that the id is known and differs from the administrator's; otherwise the loop would
  // try one sender twice.
  expect(own).toBeGreaterThan(administrator);
  for (const sender of [own, administrator])
    await say(event, { ...message, hash: String(sender), sender_id: sender });
  // Sent after the bad events, and its arrival is awaited before the good message goes out. The
  // entry it makes also has to vanish once that message is complete.
  await say('client-fx-pro-typing-start', { user_id: 4, username: 'Ben', thread_id: withBen });
  await waitFor(() => expect(getTypingListByThreadId(state(), withBen).size).toBe(1));
  const pieces = toEvents({ ...message, sender_is_you: true, ajaxFailed: true, params: { message: 'Mine' } });
  expect(pieces.length).toBeGreaterThan(3);
  for (const piece of pieces) await say(event, piece);
  await waitFor(() => expect(live()).toHaveLength(1));
  // The pieces claimed sender_is_you, a failed request and params. Such fields describe the
  // sender's own device, so the receiver works out the first itself and does not keep params.
  expect(live()[0]).toMatchObject({ content: message.content, sender_is_you: false });
  expect(live()[0]).not.toHaveProperty('params');
  expect(getTypingListByThreadId(state(), withBen).size).toBe(0);
  expect(state().liveMessages.chunks.beforeAjax.size).toBe(0);
});

test('in a larger conversation only what the site has stored stands under a member’s name', async () => {
  const { store, state, site } = await signIn();
  // Takes the first conversation with more than two recipients, where a channel has several
  // possible speakers. In the conversation with Ben there would be no third member to forge.
  const id =
    getIds(state(), 'all').find(each => (getMessageById(state())(String(each))?.recipients_count ?? 0) > 2) ??
    0;
  const thread = () => getMessageById(state())(String(id));
  let told = 0;
  setOnMessageChangeListener((count, url) => {
    told = count;
    store.dispatch(messagesCountChange(count, url, '1'));
  });
  // Two different members, neither of them Maya: one is only spoken for, the other really writes.
  const [victim = 0, speaker = 0] = Object.keys(thread()?.recipients ?? {})
    .map(Number)
    .filter(other => other !== thread()?.current_user);
  store.dispatch(messagesSetThread(id));
  const say = (event: string, data: object) =>
    site.control.live({
      channel: `private-fx-message-thread-${id}`,
      event,
      data: { thread_id: id, ...data },
    });
  const hash = String(Date.now());
  const forged = { id: 9_999_998, sender_id: victim, content: 'Forged', excerpt: 'Forged' };
  // Both events carry the same hash, as the two stages of one message do, so the forgery is tried
  // before and after the supposed storing.
  await say('client-fx-pro-before-message-ajax-send', { ...forged, hash });
  await say('client-fx-pro-after-message-ajax-complete', { hash, message: forged });
  const writer: { id: number; login?: string } = await site.control.row({ table: 'members', id: speaker });
  await site.control
    .as(writer.login ?? '')
    .post('fenwix/v1/messages', { id, message: 'Real', hash: String(Date.now() + 1) });
  // Waiting for the real message, which was sent after the forged ones, gives those time to do
  // harm before their absence is checked.
  await waitFor(() =>
    expect(thread()?.messages.at(-1)).toMatchObject({ sender_id: speaker, excerpt: 'Real' }),
  );
  expect(JSON.stringify([thread(), getLiveMessagesByThreadId(state(), id)])).not.toContain('Forged');
  expect(told).toBeGreaterThan(0);
  // The listener puts each count into the store and keeps the latest, so badge and listener must
  // agree at the end.
  expect(state().messages.badgeNumbers['1']?.value).toBe(told);
  // The listener is set for the whole module; left in place, it would feed later counts into this
  // test's store.
  setOnMessageChangeListener(null);
});

// One fixed wait of 3.5 seconds and another of up to 8 go beyond Jest's default limit of 5
// seconds, hence the longer one at the end.
test('what a member claims about all others counts only once the site says so', async () => {
  const { store, ask, site, state, listening, say, write, texts } = await signIn();
  const everybody = 'private-fx-pro-global';
  await waitFor(async () =>
    expect((await site.control.sockets()).flatMap(({ channels }) => channels)).toContain(everybody),
  );
  // Global events name a conversation by its hash and not by its id, so the claim must use the
  // hash to be understood at all.
  const hash = getCurrentUserThreadHashById(state(), withBen);
  const claim = (event: string, data: object) => site.control.live({ channel: everybody, event, data });
  await claim('client-fx-pro-message-thread-notify', { thread_id: hash, action: 'unsubscribe' });

  store.dispatch(messagesSetThread(withBen));
  await ask(threadRequested(withBen), 'THREAD_SUCCESS');
  // Another one says that the site has a message, which the site then refuses.
  await site.control.fault({
    match: { method: 'POST', path: 'fenwix/v1/messages', member: 'maya' },
    hold: 'answer',
    answer: { status: 500 },
    times: 1,
  });
  const sent = generateHash(new Date());
  // Not awaited, because the site holds its answer until the release below. Meanwhile the false
  // claim can arrive under the same hash.
  const refused = ask(newMessageRequest({ id: withBen, message: 'Mine' }, sent), 'MESSAGE_NEW_FAIL');
  const own = () => getLiveMessagesByThreadId(state(), withBen)?.get(String(sent));
  const message = { id: 9_999_997, sender_id: getMessageById(state())(String(withBen))?.current_user };
  await say('client-fx-pro-after-message-ajax-complete', { hash: String(sent), thread_id: withBen, message });
  // A real message after the claim: once it shows, the connection has plainly delivered what
  // followed the claim, and the held refusal may go out.
  await write('Heard');
  await waitFor(() => expect(texts().join()).toContain('Heard'));
  await site.control.release({ name: 'answer' });
  await refused;
  await new Promise(resolve => {
    setTimeout(resolve, 3500); // by then the claim has been looked into
  });
  // The message must still be there and count as failed. Had the claim been believed, it would
  // have passed for stored and Maya could have lost her text.
  expect(own()).toMatchObject({ content: 'Mine', ajaxFailed: true });

  // Here the site has it, and only its answer is lost.
  const lost = { method: 'POST', path: 'fenwix/v1/messages', member: 'maya' };
  await site.control.fault({ match: lost, answer: { status: 500 }, done: true, times: 1 });
  await ask(newMessageRequest({ id: withBen, message: 'Stored' }, sent + 1), 'MESSAGE_NEW_FAIL');
  await waitFor(() => expect(texts().join()).toContain('Stored'), { timeout: 8000 });
  // Only the refused message remains as a live one. The stored one, under sent + 1, has left
  // because the site's copy took its place.
  expect([...(getLiveMessagesByThreadId(state(), withBen)?.keys() ?? [])]).toEqual([String(sent)]);
  // The unsubscribe claim from the beginning had no effect either, since the site still names the
  // conversation.
  await listening();
}, 20_000);

test('after a loss of the connection nothing is missing and nothing there twice', async () => {
  const { store, ask, site, listening, write, texts, state } = await signIn();
  store.dispatch(messagesSetThread(withBen));
  await ask(threadRequested(withBen), 'THREAD_SUCCESS');
  // Many phones come back at the same moment: that a site is busy says nothing of the member's rights.
  await site.control.fault({
    match: { method: 'POST', path: 'fenwix/v1/pusher/auth', body: { channel_name: channel } },
    answer: { status: 429 },
    times: 1,
  });
  // The new connection must ask again for its channels, and this one is first told 429. The
  // authorizer repeats after 1000 ms, within the 5 seconds that listening allows.
  await site.control.drop();
  // Written before the channel is back, so no live event can be relied on to bring it.
  await write('Missed');
  store.dispatch(newMessageRequest({ id: withBen, message: 'Mine' }));
  await listening();
  await write('Heard');
  // Comparing exactly the last three texts finds gaps, wrong order and doubles alike: a second
  // Heard, for example, would push Missed out.
  await waitFor(
    () => expect(texts().map(text => text.replace(/<[^>]*>/g, ''))).toEqual(['Missed', 'Mine', 'Heard']),
    {
      timeout: 5000,
    },
  );
  expect(getLiveMessagesByThreadId(state(), withBen)?.size ?? 0).toBe(0);
  expect(isLiveMessagingEnabled(state())).toBe(true);

  // Sites write without a live event, too.
  const page = { key: 'page', name: 'MessagesCreatePostScreen' };
  // Pretends that another screen is in front, so the messages have to be filled in without relying
  // on the conversation's own route.
  const where = jest.spyOn(getNavigationService(), 'getCurrentRoute').mockReturnValue(page);
  await site.control.as('ben').post('fenwix/v1/messages', { id: withBen, message: 'Untold' });
  // The event for this message must bring in the untold one before it as well, in the right order.
  await write('Told');
  await waitFor(() =>
    expect(texts().map(text => text.replace(/<[^>]*>/g, ''))).toEqual(['Heard', 'Untold', 'Told']),
  );
  where.mockRestore();
});

test('a site that refuses a conversation ends live messaging, one that has deleted it does not', async () => {
  const { site, state, listening } = await signIn();
  const [, other = 0] = getIds(state(), 'all').toArray();
  const thread = await site.control.row({ table: 'threads', id: other });
  expect(thread.id).toBe(other);
  await site.control.row({ table: 'threads', id: other, change: { members: [] } });
  // After the drop the channels are asked for anew, including that of the conversation which now
  // has no members. Ben's must return and live messaging must stay on despite the answer for the
  // other.
  await site.control.drop();
  await listening();
  expect(isLiveMessagingEnabled(state())).toBe(true);
  await site.control.drop({ refuse: 50 });
  await waitFor(() => expect(isLiveMessagingEnabled(state())).toBe(false), { timeout: 5000 });
});

test('who has signed out hears nothing more', async () => {
  const { store, site, state, write } = await signIn();
  store.dispatch(logoutSuccess());
  // Her connection has to be gone before Ben writes; otherwise the empty state below could not be
  // told from a message still on its way.
  await waitFor(async () => expect(await site.control.sockets()).toEqual([]));
  await write('For Maya alone');
  // Signing out empties both the cached conversations and the map of hashes, and Ben's message
  // must not fill them again.
  expect(state().messagesCache.byId.size).toBe(0);
  expect(state().liveMessages.currentUserThreadIdsHashMap.size).toBe(0);
});
