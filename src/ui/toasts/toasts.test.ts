/*
 * Checks which texts `newMessages` picks out of two states of an entry, and how
 * `toastsStateSelector` builds its list from the slices. The table works with bare entries; the
 * second part registers two slices and passes made-up states through the selector. The selector
 * keeps its last result in its module, so that carries over from one test to the next.
 */
import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { initLanguage } from '@/config/languages/i18n';
import type { RootState } from '@/store/state';

import { newMessages } from './StoreToasts';
import { registerToasts, type ToastEntry, toastsStateSelector } from './toastTable';

beforeAll(() => initLanguage());

const failed: ToastEntry = { errorMessage: 'Closed for today', showDefaultMessage: false };
const lost: ToastEntry = { errorMessage: NO_INTERNET_ERROR_CODE, showDefaultMessage: false };
const noConnection = 'No connection to the site. Please try again later.';
/**
 * A bare key, which the lookup completes with `toasts:` before it is found among the texts.
 */
const done: ToastEntry = { successMessage: 'blockUserSuccess' };

// Each row holds a name, the entry before, the entry now, the connection and the expected text.
// The entries have no `place`, so old and new match through the same undefined key. In the row
// that hides a success offline, the error is chosen first and yields no text; the success isn't
// tried in its stead.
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

describe('the list', () => {
  // `network` has to be there, as the selector reads it on each call.
  const state = (slices: object) => ({ network: { online: true }, ...slices }) as RootState;
  const refused = { subscribe: { error: 'No' } };
  beforeAll(() =>
    registerToasts({
      // One entry for each poll, with a message that is false: it takes up a place in the list but
      // says nothing.
      polls: ({ data }) => [...data.keys()].map(() => ({ successMessage: false })),
      forums: ({ subscribe }) => [{ errorMessage: subscribe.error }],
    }),
  );

  test('stays the same while its slices do', () => {
    const before = state({ forums: refused });
    const list = toastsStateSelector(before);
    // The identity counts here, not just equal contents: `auth` has no row, so its change mustn't
    // make a new list.
    expect(toastsStateSelector({ ...before, auth: {} } as RootState)).toBe(list);
  });

  test('doesn’t say an old message again when others come before it', () => {
    // The refusal moves from index 0 to 1 once a poll comes before it, but its place remains
    // `forums.0`. It is therefore compared with its old self and found unchanged.
    const before = toastsStateSelector(state({ polls: { data: new Map() }, forums: refused }));
    const after = toastsStateSelector(state({ polls: { data: new Map([[1, {}]]) }, forums: refused }));
    expect(after.length).toBeGreaterThan(before.length);
    expect(newMessages(after, before, true)).toEqual([]);
  });

  test('goes on without a slice that a customer’s code has changed', () => {
    // A string has no `keys()`, so the row for polls throws; it then counts as an empty list, and
    // the forums' entry is still told.
    const list = toastsStateSelector(state({ polls: { data: 'gone' }, forums: refused }));
    expect(list).toMatchObject([{ errorMessage: 'No' }]);
  });
});
