/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { endSession } from '@/api/session';
import { getUTCDateTime } from '@/common/dates';
import {
  messagesRequested,
  messagesSetThread,
  newMessageRequest,
  threadRequested,
} from '@/kits/messages/messageActions';
import type { ThreadMessage } from '@/kits/messages/records';
import type { ThreadRecord } from '@/records/messages';
import { createMemberStore } from '@/testing/memberStore';

import { threadLiveMessageRemoveAjaxFailed } from '../data/liveActions';
import { register as registerLive } from '../live/register';
import { getLiveMessagesByThreadId } from '../live/state/liveMessages';
import { register } from '../register';
import { messageRows } from './messageRows';

registerLive();
register();

const withBen = 1_000_001;
const message = (id: number, day: string, hash?: number): ThreadMessage => ({ id, hash, date_sent: day });
const dayOf = ({ date_sent: day = '' }: ThreadMessage) => day;
const [old, young] = [message(1, '2030-05-01'), message(2, '2030-05-03', 200)];

test.each([
  {
    name: 'the day stands above its first message',
    live: [],
    isWhole: true,
    rows: ['2 2030-05-03', '1 2030-05-01'],
  },
  { name: 'what is older may belong to the same day', live: [], isWhole: false, rows: ['2 2030-05-03', '1'] },
  {
    name: 'live messages are the newest, also from a phone whose clock is slow',
    live: [message(300, '2030-05-03', 300), message(100, '2030-05-03', 100)],
    isWhole: false,
    rows: ['100', '300', '2 2030-05-03', '1'],
  },
  {
    name: 'what the site has not taken stands where it was written',
    live: [{ ...message(100, '2030-05-03', 100), ajaxFailed: true }],
    isWhole: false,
    rows: ['2', '100 2030-05-03', '1'],
  },
  {
    name: 'a stored one takes the place of its live copy',
    live: [message(200, '2030-05-03', 200)],
    isWhole: false,
    rows: ['2 2030-05-03', '1'],
  },
])('$name', ({ live, isWhole, rows }) => {
  const shown = messageRows({ stored: [old, young], live, isWhole, dayOf });
  expect(shown.map(row => [row.message.id, row.day].filter(Boolean).join(' '))).toEqual(rows);
});

test('messages of the same member stand closer, but for the first of a day and those below a notice', () => {
  const by = (sender: number, id: number, day = '2030-05-01') => ({ ...message(id, day), sender_id: sender });
  const joined = { ...by(2, 5), group_member_action_type: 'joined' };
  const stored = [by(1, 1), by(1, 2), by(2, 3), by(2, 4), joined, by(2, 6), by(2, 7, '2030-05-02')];
  const rows = messageRows({ stored, live: [], isWhole: true, dayOf });
  expect(rows.filter(row => row.isContinued).map(row => row.message.id)).toEqual([5, 4, 2]);
});

test('a reply shows at once, and stays until the site has it', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const waiting = () => [...(getLiveMessagesByThreadId(store.getState(), withBen)?.values() ?? [])];
  const stored = () => store.getState().thread.currentMessages.data;
  store.dispatch(messagesSetThread(withBen));
  await ask(threadRequested(withBen), 'THREAD_SUCCESS');

  const params = { id: withBen, message: '<p>On my way!</p>', recipients: [4] };
  await site.control.fault({
    match: { method: 'POST', path: 'fenwix/v1/messages' },
    answer: { status: 500 },
    times: 1,
  });
  const refused = ask(newMessageRequest(params, 1000), 'LIVE_MESSAGE_AJAX_FAILED');
  expect(waiting()).toMatchObject([{ content: params.message, sender_id: 3 }]);
  await refused;
  expect(waiting()).toMatchObject([{ ajaxFailed: true, params }]);
  await ask(threadRequested(withBen), 'THREAD_SUCCESS');
  expect(waiting()).toHaveLength(1);

  const again = ask(newMessageRequest(params, 1000, true), 'MESSAGE_NEW_SUCCESS');
  expect(waiting()).toMatchObject([{ loading: true }]);
  await again;
  expect(waiting()).toEqual([]);
  expect(stored().last()).toMatchObject({ hash: 1000, message: { rendered: params.message } });
});

test('a reply whose answer was lost gives way to the stored one, and never to the same words from before', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const waiting = () => getLiveMessagesByThreadId(store.getState(), withBen)?.size;
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  const inbox = () => ask(messagesRequested('all', null, true), 'MESSAGES_FETCH_SUCCESS');
  let hash = Date.now();
  const say = (message: string) => newMessageRequest({ id: withBen, message }, ++hash);
  const lose = async (message: string, done: boolean) => {
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done });
    await ask(say(message), 'LIVE_MESSAGE_AJAX_FAILED');
    await inbox();
  };

  await lose('Aye', true);
  expect(waiting()).toBe(0);
  await ask(say('Aye'), 'MESSAGE_NEW_SUCCESS'); // on purpose
  expect(await site.control.log({ match })).toHaveLength(2);
  await lose('Aye', false);
  expect(waiting()).toBe(1);

  await site.control.as('maya').post(match.path, { id: withBen, message: 'Nay' }); // on the website
  await inbox();
  await lose('Nay', false);
  expect(waiting()).toBe(2);
});

test('a reply is known again where the site dates it by the phone’s clock, which is slow', async () => {
  const now = Date.now.bind(Date);
  jest.spyOn(Date, 'now').mockImplementation(() => now() - 120_000);
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
  await ask(newMessageRequest({ id: withBen, message: 'Aye' }), 'LIVE_MESSAGE_AJAX_FAILED');
  const { messages } = (await site.control.as('maya').get(`${match.path}/${withBen}`)) as ThreadRecord;
  const change = { date: getUTCDateTime(new Date(Date.now())) };
  await site.control.row({ table: 'messages', id: messages.at(-1)?.id ?? 0, change });
  await ask(messagesRequested('all', null, true), 'MESSAGES_FETCH_SUCCESS');
  expect(getLiveMessagesByThreadId(store.getState(), withBen)?.size).toBe(0);
  jest.restoreAllMocks();
});

/** So much is written there after it that the newest messages no longer reach back to it. */
async function talkOn({ control }: Awaited<ReturnType<typeof startSite>>) {
  for (let line = 1; line <= 25; line++) {
    const mail = { id: withBen, message: `Line ${line}` };
    const { messages } = (await control.as('ben').post('fenwix/v1/messages', mail)) as ThreadRecord;
    const date = getUTCDateTime(new Date(Date.now() + line * 1000));
    await control.row({ table: 'messages', id: messages.at(-1)?.id ?? 0, change: { date } });
  }
}

test('a reply whose answer was lost is known again above many others, and not sent twice', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  const waiting = () => getLiveMessagesByThreadId(store.getState(), withBen)?.size;
  const match = { method: 'POST', path: 'fenwix/v1/messages', member: 'maya' };
  const open = () => ask(threadRequested(withBen), 'THREAD_SUCCESS');
  store.dispatch(messagesSetThread(withBen));
  await open();
  const again = newMessageRequest({ id: withBen, message: 'Nay' }, Date.now(), true);
  await site.control.fault({ match, times: 2, answer: { cut: 'before' }, done: true });
  await ask(newMessageRequest({ id: withBen, message: 'Aye' }), 'LIVE_MESSAGE_AJAX_FAILED');
  await ask({ ...again, loading: false }, 'LIVE_MESSAGE_AJAX_FAILED');
  await talkOn(site);
  await open();
  await ask(again, 'MESSAGE_NEW_SUCCESS'); // while the first is still looked for
  expect(await site.control.log({ match })).toHaveLength(2);
  await waitFor(() => expect(waiting()).toBe(0));
  const shown = store.getState().thread.currentMessages.data.map(({ message }) => message?.rendered);
  expect(shown.toArray()).toEqual(Array.from({ length: 10 }, (_, at) => `<p>Line ${at + 16}</p>`));
});

test.each([
  ['waits in its conversation again', false, false],
  ['has arrived', true, false],
  ['has arrived, and others have written much since', true, true],
])('a reply that went out as the app ended %s', async (_outcome, done, isLively) => {
  const site = await startSite();
  const before = await createMemberStore(site.url, 'maya');
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  await site.control.fault({ match, times: 1, delay: 200, answer: { cut: 'before' }, done });
  const params = { id: withBen, message: '<p>Aye</p>' };
  before.store.dispatch(newMessageRequest(params));
  await site.control.wait({ match });
  endSession();
  if (isLively) await talkOn(site);

  const { store, ask } = await createMemberStore(site.url, 'maya');
  const waiting = () => [...(getLiveMessagesByThreadId(store.getState(), withBen)?.values() ?? [])];
  await ask(messagesRequested('all', null, true), 'LIVE_MESSAGE_RECEIVED_BEFORE_AJAX');
  await waitFor(() =>
    expect(waiting()).toMatchObject(done ? [] : [{ content: params.message, ajaxFailed: true, params }]),
  );
});

test('quick replies reach the site in the order in which they were written', async () => {
  const site = await startSite();
  const { store } = await createMemberStore(site.url, 'maya');
  const match = { method: 'POST', path: 'fenwix/v1/messages' };
  await site.control.fault({ match, delay: 300, times: 1 });
  const words = ['One', 'Two', 'Three'];
  words.forEach((text, index) =>
    store.dispatch(newMessageRequest({ id: withBen, message: text }, 1000 + index)),
  );
  const sent = await site.control.wait({ match, count: words.length });
  expect(sent.map(({ body }) => (body as { message: string }).message)).toEqual(words);
});

test('a message that wasn’t sent can be given up', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  await site.control.fault({
    match: { method: 'POST', path: 'fenwix/v1/messages' },
    answer: { status: 500 },
    times: 1,
  });
  await ask(newMessageRequest({ id: withBen, message: 'No' }, 1000), 'LIVE_MESSAGE_AJAX_FAILED');
  store.dispatch(threadLiveMessageRemoveAjaxFailed(withBen, '1000'));
  expect(getLiveMessagesByThreadId(store.getState(), withBen)?.size).toBe(0);
});
