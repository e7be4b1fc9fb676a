import { List } from 'immutable';

import { getLocalizedDateFormatter } from '@/common/dates';
import { initLanguage } from '@/config/languages/i18n';
import {
  deleteThreadSuccess,
  messagesSuccess,
  newMessageFail,
  newMessageLoading,
  newMessageSuccess,
} from '@/kits/messages/messageActions';
import type { MessageParams, Thread, ThreadMessage } from '@/kits/messages/records';

import { threadLiveMessageAfterAjaxReceived } from './liveActions';
import { placeOf, withLiveMessage } from './liveMerge';
import { messageBodyOf } from './messageBody';
import { momentCalendarFormat } from './messageDates';
import { messages as messagesReducer } from './messagesSlice';
import { excerptOf, getMessageCountForMedia, getMessageTextForMedia } from './previewTexts';
import { thread as threadReducer } from './threadSlice';
import { messageToViewModel } from './threadViewModel';

const [maya, ben, lea] = [3, 4, 10];

beforeAll(() => initLanguage());

const person = (id: number, name: string) => ({ [id]: { user_id: id, name } });
const aThread = (fields: Partial<Thread> = {}): Thread => ({
  id: 7,
  recipients: { ...person(maya, 'Maya'), ...person(ben, 'Ben &amp; Co') },
  recipients_count: 2,
  last_sender_id: ben,
  messages: [],
  ...fields,
});
const model = (fields: Partial<Thread>) =>
  messageToViewModel(aThread(fields), {
    currentUserId: maya,
    language: 'en',
    disableGroupAvatarUpload: true,
  });

const ofThree = {
  recipients: { ...aThread().recipients, ...person(lea, 'Léa') },
  recipients_count: 3,
};
test.each<[string, Partial<Thread>, string, string]>([
  ['the other one of two', {}, 'Ben & Co', ''],
  ['the member', { last_sender_id: maya }, 'Ben & Co', 'You: '],
  ['one of several', { ...ofThree, last_sender_id: lea }, 'Ben & Co, Léa', 'Léa: '],
  ['somebody who has left', { last_sender_id: 99 }, 'Ben & Co', ''],
  ['a live message', { liveMessage: { sender_id: maya } as Thread['liveMessage'] }, 'Ben & Co', 'You: '],
  ['a group', { is_group_thread: true, group_name: 'Rowing &amp; Sculling' }, 'Rowing & Sculling', ''],
])('title and prefix when %s wrote last', (_, fields, title, prefix) =>
  expect(model(fields)).toMatchObject({ title, lastSenderNameDisplay: prefix }),
);

const photos = (count: number) => ({ bp_media_ids: Array.from({ length: count }, (_, id) => ({ id })) });
test.each<[string, Partial<ThreadMessage>, Partial<Thread>, string, number]>([
  ['photos of the other', photos(3), {}, 'sentPhoto', 3],
  ['photos in a larger circle', photos(1), ofThree, 'sentPhotoByUser', 1],
  ['one’s own', { ...photos(2), sender_id: maya }, {}, 'sentPhotoByUser', 2],
  ['a GIF', { media_gif: { preview_url: 'a.png' }, bp_media_ids: [] }, {}, 'sentGif', 0],
  ['nothing known', { media_gif: [] }, {}, 'sentMessage', 0],
])('a message without words: %s', (_, message, fields, key, count) => {
  const item = model({ ...fields, messages: [{ id: 1, sender_id: ben, ...message }] });
  expect([getMessageTextForMedia(item), getMessageCountForMedia(item)]).toEqual([key, count]);
});

test('after a live photo without words the row doesn’t repeat what somebody else wrote before', () => {
  const photo = { id: 2, sender_id: ben, media: [{ id: 5 }] };
  const liveMessage = { ...photo, hash: 9, excerpt: '', video: null, document: null, gif: null };
  const item = model({ excerpt: { rendered: 'See you' }, liveMessage, messages: [photo] });
  expect(excerptOf(item, false)).toEqual({ start: '', text: expect.stringMatching(/photo/i) });
});

test('the row shows the last words in one line, with emojis that the site sends as pictures', () => {
  const smile = '<img src="https://s.w.org/1f600.png" alt="😀" class="wp-smiley" />';
  const rendered = `No &amp; yes ${smile}\nSee you`;
  expect(excerptOf(model({ excerpt: { rendered } }), false).text).toBe('No & yes 😀 See you');
});

test('dates of messages', () => {
  jest.useFakeTimers({ now: new Date('2026-06-10T15:00:00') }); // all by the phone's own clock
  const format = getLocalizedDateFormatter('en');
  const read = (date: string) => format(new Date(date), 'calendar', momentCalendarFormat(format));
  expect(read('2026-06-10T14:57:00')).toBe('Now');
  expect(read('2026-06-10T15:02:00')).toBe('Now');
  expect(read('2026-06-10T14:40:00')).toBe('2:40 PM');
  expect(read('2026-06-09T12:00:00')).toBe('Yesterday');
  expect(read('2026-06-06T12:00:00')).toBe('Saturday');
  expect(read('2026-04-01T12:00:00')).toBe('Apr 01');
  expect(read('2024-04-01T12:00:00')).toBe('Apr 1, 2024');
  jest.useRealTimers();
});

test.each<[string, ThreadMessage[], number]>([
  ['the newest', [{ id: 1 }, { id: 2, hash: '50' }], 2],
  ['sent again after others had written', [{ id: 1 }, { id: 2, hash: 200 }], 2],
  ['between two', [{ id: 1 }, { id: 12 }], 1],
  ['there already', [{ id: 1 }, { id: 9 }, { id: 2, hash: 200 }], -1],
  ['older than all', [{ id: 12 }], -1],
  ['nothing to stand beside', [], -1],
])('place of a live message that is %s', (_, messages, place) =>
  expect(placeOf(messages, { message: { id: 9 }, hash: '100' })).toBe(place),
);

test('a live message changes the row of its conversation once', () => {
  const ten = Array.from({ length: 10 }, (_, id): ThreadMessage => ({ id }));
  const before = aThread({ messages: ten, unread_count: 0 });
  const message = { id: 20, content: 'a &amp; b', excerpt: 'a &amp; b', unread_count: 1, sender_id: ben };
  const after = withLiveMessage(before, { message, hash: '100' });
  expect(after).toMatchObject({ unread_count: 1, liveMessage: { excerpt: 'a & b', media: null } });
  expect(after.messages.map(({ id }) => id)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 20]);
  expect(withLiveMessage(after, { message, hash: '100' })).toBe(after);
  const action = threadLiveMessageAfterAjaxReceived('7', { message, hash: '100' });
  const state = threadReducer(undefined, { type: '' });
  const open = { ...state, currentMessages: { ...state.currentMessages, threadId: 7, data: List(ten) } };
  expect(threadReducer(open, action).currentMessages.data.last()?.id).toBe(20);
  expect(threadReducer(state, action)).toBe(state);
});

const hash = Date.UTC(2026, 0, 2, 3, 4, 5);
const params: MessageParams = {
  message: 'Hi',
  recipients: [ben],
  medias: [{ upload_id: 5, upload: 'a.jpg' }],
  files: [],
  gif: null,
};
test.each<[string, MessageParams, boolean, object]>([
  ['new one', params, false, { recipients: [ben], sender_id: maya }],
  ['reply', { ...params, id: 7 }, false, { id: 7, sender_id: maya }],
  ['message to a group', { ...params, group_id: 8 }, false, { group_id: 8, recipients: [ben] }],
  [
    'live reply',
    { ...params, id: 7 },
    true,
    { id: 7, sender_id: maya, hash: `${hash}`, send_at: '2026-01-02T03:04:05' },
  ],
])('what is sent of a %s', (_, given, isLive, expected) =>
  expect(messageBodyOf({ params: given, hash, isLive, senderId: maya })).toEqual({
    message: 'Hi',
    bp_media_ids: [5],
    ...expected,
  }),
);

test('the inbox loads anew after a report; the archive counts what it holds', () => {
  const page = messagesSuccess([aThread({ is_hidden: true })], 1, true, true, 1, 2, 'all');
  const loaded = messagesReducer(undefined, page);
  const reported = messagesReducer(loaded, { type: 'REPORT_CONTENT_SUCCESS' });
  expect(reported.all).toMatchObject({ lastLoadedPage: 0, isLastPage: false });
  expect(reported.all.ids.size).toBe(0);
  const deleted = messagesReducer(loaded, deleteThreadSuccess(aThread({ is_hidden: true })));
  expect(deleted.archiveCount).toBe(1);
  expect(deleted.all.ids.size).toBe(0);
});

test('a message that begins a conversation has its own end, whatever else is sent meanwhile', () => {
  const [begun, reply] = [1, 2];
  const all = [
    newMessageLoading(begun, true),
    newMessageLoading(reply),
    newMessageSuccess(aThread({ id: 8 }), false, true, reply),
  ];
  const before = all.reduce<ReturnType<typeof threadReducer>>(
    threadReducer,
    threadReducer(undefined, { type: '' }),
  );
  expect(before.beginnings.get(begun)).toMatchObject({ loading: true });
  const taken = threadReducer(before, newMessageSuccess(aThread({ id: 9 }), true, true, begun));
  expect(taken.beginnings.toObject()).toMatchObject({
    [begun]: { loading: false, success: true, threadId: 9 },
  });
  expect(taken.currentId).toBe(null); // the member may be elsewhere by now
  const refused = threadReducer(before, newMessageFail('No', undefined, begun, {}, true));
  expect(refused.beginnings.get(begun)).toMatchObject({ loading: false, success: false });
});
