import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { initLanguage } from '@/config/languages/i18n';
import type { RootState } from '@/store/state';

import { newMessages } from './StoreToasts';
import { type ToastEntry, toastsStateSelector } from './toastTable';

beforeAll(() => initLanguage());

const failed: ToastEntry = { errorMessage: 'Closed for today', showDefaultMessage: false };
const lost: ToastEntry = { errorMessage: NO_INTERNET_ERROR_CODE, showDefaultMessage: false };
const noConnection = 'No connection to the site. Please try again later.';
const done: ToastEntry = { successMessage: 'blockUserSuccess' };

test.each<[string, ToastEntry, ToastEntry, { isOnline?: boolean }, string | undefined]>([
  ['the site’s words', {}, failed, {}, 'Closed for today'],
  [
    'a code in place of words',
    {},
    { ...failed, errorMessage: 'default' },
    {},
    'Something went wrong. Please try again.',
  ],
  ['an error goes before a success', {}, { ...done, ...failed }, {}, 'Closed for today'],
  ['… and hides it offline', {}, { ...done, ...failed }, { isOnline: false }, undefined],
  ['a success offline', {}, done, { isOnline: false }, 'Member blocked'],
  ['a success in the site’s words', {}, { successMessage: 'Well done!' }, {}, 'Well done!'],
  ['the same again', failed, { ...failed }, {}, undefined],
  ['a lost connection', {}, lost, {}, noConnection],
  ['… offline', {}, lost, { isOnline: false }, noConnection],
  ['… of something a screen loads', {}, { ...lost, isQuietOffline: true }, { isOnline: false }, undefined],
  ['our own words offline', {}, { errorMessage: 'pinActivityError' }, { isOnline: false }, noConnection],
  ['a warning', failed, { ...failed, warningMessage: 'Small picture' }, {}, 'Small picture'],
])('%s', (_case, before, now, { isOnline = true }, text) => {
  expect(newMessages([now], [before], isOnline).map(message => message.text)).toEqual(text ? [text] : []);
});

const entriesOf = (slices: object, online = true) =>
  toastsStateSelector({ network: { online }, ...slices } as unknown as RootState)
    .map(entry => entry.successMessage || entry.errorMessage || entry.warningMessage)
    .filter(Boolean);

test.each<[string, object, unknown[]]>([
  [
    'moved document',
    { documents: { updatePost: { success: true }, movingPath: 'a' } },
    ['moveDocumentSuccess'],
  ],
  ['renamed document', { documents: { updatePost: { success: true } } }, ['updateDocumentSuccess']],
  [
    'deleted post',
    { activities: { deleteState: { lastDeleted: { activity_status: 'published' } } } },
    ['activityDeleteSuccess'],
  ],
  ['refused edit of a post', { activities: { editPost: { error: 'Too late' } } }, ['Too late']],
  ['refused deletion of a post', { activities: { deleteState: { error: 'Not yours' } } }, ['Not yours']],
  ['subscribing begins', { forums: { subscribe: { loading: true } } }, ['subscribeForumSuccess']],
])('%s', (_case, slices, messages) => expect(entriesOf(slices)).toEqual(messages));

test('a subscription under way without a connection is no success', () => {
  expect(entriesOf({ forums: { subscribe: { loading: true } } }, false)).toEqual([]);
});

test('an old message isn’t said again when others come before it', () => {
  const subscriptionTypes = { data: [{ type: 'group' }, { type: 'forum' }] };
  const listOf = (accountSettings: object) =>
    toastsStateSelector({
      network: { online: true },
      blockUser: { blocking: { success: true } },
      accountSettings,
    } as unknown as RootState);
  const before = listOf({});
  expect(newMessages(listOf({ notificationSubscriptions: { subscriptionTypes } }), before, true)).toEqual([]);
});

test('the list stays the same while its slices do', () => {
  const state = { network: { online: true }, polls: { error: 'No' }, auth: {} } as unknown as RootState;
  const list = toastsStateSelector(state);
  expect(toastsStateSelector({ ...state, auth: {} } as unknown as RootState)).toBe(list);
});
