/*
 * Pins down what the reducer helpers, the hash functions and the badge counters return, with small
 * hand-made states and no store. Many cases check identity with toBe and not just equal content,
 * because an unchanged map or record must come back as the same object. The reset cases run a
 * reducer that logs action types, so its result shows both the state it started from and the
 * action it then handled.
 */
import { List, Map } from 'immutable';

import type { AnyAction } from './actions';
import { type BadgePayload, updatedBadgeNumbers, updatedMessageBadgeNumbers } from './badges';
import { hashFunction, transformState } from './hash';
import {
  composeFns,
  entitiesFromCache,
  getUpdatedObject,
  reducersWithResetStateOnLogout,
  reducersWithResetStateWithSettings,
  removeId,
  removeIds,
  storeRecords,
  withResetStateOnActionsProvided,
} from './reducerHelpers';

describe('resets', () => {
  const log = (state: string[] = ['start'], { type }: AnyAction) => [...state, type];
  type Slices = { slice: typeof log };
  // Composition runs from the last to the first, so the logout wrapper sits inside the settings
  // wrapper. Each passes undefined on its own action, and the reducer's default, ['start'], takes
  // over.
  const { slice } = composeFns(
    reducersWithResetStateWithSettings<Slices>,
    reducersWithResetStateOnLogout<Slices>,
  )({ slice: log });

  test.each<[what: string, action: AnyAction, isReset: boolean]>([
    ['signing out', { type: 'LOGOUT_SUCCESS' }, true],
    ['new settings', { type: 'SETTINGS_LOADING_SUCCESS' }, false],
    ['settings that switch much', { type: 'SETTINGS_LOADING_SUCCESS', shouldResetState: true }, true],
  ])('%s', (_what, action, isReset) =>
    // The reducer still sees the action that reset it.
    expect(slice(['old'], action)).toEqual([isReset ? 'start' : 'old', action.type]),
  );

  // With a reset state given, the reducer's own default is not used: 'given' stands where 'start'
  // would.
  test('to a given state', () =>
    expect(withResetStateOnActionsProvided(['A'], log, ['given'])(['old'], { type: 'A' })).toEqual([
      'given',
      'A',
    ]));
});

test('ids by owner and their records', () => {
  const lists = Map([['4', List([1, 2, 3])]]);
  expect(removeId(lists, 4, 2).get('4')).toEqual(List([1, 3]));
  // An owner without a list leaves the map untouched, whereas removeIds below creates an empty
  // list for it.
  expect(removeId(lists, 9, 2)).toBe(lists);
  expect(removeIds(lists, 9, [2]).get('9')).toEqual(List());
  // The order follows the ids, not the cache, and 2 is skipped because it has no record.
  expect(entitiesFromCache(List([3, 2, 1]), Map(Object.entries({ 1: 'one', 3: 'three' })))).toEqual([
    'three',
    'one',
  ]);
});

test('a record that comes again unchanged stays the same object, alone or joined with the known one', () => {
  const known = Map<string, { name: string; tags?: string[] }>({ 1: { name: 'Maya', tags: ['sails'] } });
  expect(storeRecords(known, { 1: { name: 'Maya', tags: ['sails'] } })).toBe(known);
  // The sent record lacks tags; the join takes them from the known one, so the result is equal and
  // nothing is set.
  expect(storeRecords(known, { 1: { name: 'Maya' } }, (sent, before) => ({ ...before, ...sent }))).toBe(
    known,
  );
  // Without a join the sent record replaces the known one whole, so Maya's tags are gone.
  const next = storeRecords(known, { 1: { name: 'Maya' }, 2: { name: 'Ben' } });
  expect(next.toObject()).toEqual({ 1: { name: 'Maya' }, 2: { name: 'Ben' } });
});

test('a value at a dotted path', () => {
  const record = { styles: { colors: { bodyBg: 'white' } } };
  expect(getUpdatedObject(record, 'styles.colors.bodyBg', 'black')).toEqual({
    styles: { colors: { bodyBg: 'black' } },
  });
  expect(getUpdatedObject(record, 'settings.platform', 1)).toEqual({ ...record, settings: { platform: 1 } });
  expect(record).toEqual({ styles: { colors: { bodyBg: 'white' } } });
  // An unsafe name anywhere in the path returns the record itself, before anything is copied.
  expect(getUpdatedObject(record, '__proto__.polluted', true)).toBe(record);
  expect({}).not.toHaveProperty('polluted');
});

// Values of the reference implementation.
test.each([
  ['', 'b623e53d'],
  ['a', 'ef4233c'],
  ['id3819', '458e'],
  ['Grüße aus dem Hafen, und noch ein paar Zeichen mehr: 1234567890', 'f0d0e3b5'],
  [{ a: 1, b: 2 }, '54196df8'],
  [{ b: 2, a: 1 }, 'ee4eece9'],
])('hash of %j', (value, hash) => expect(hashFunction(value)).toBe(hash));

// The expected hash is that of { a: 1, b: 2 } in the table above, so 'old' had no part in it. Key
// order counts: b before a gives another hash.
test('the hash of a record leaves its own out', () =>
  expect(transformState({ hash: 'old', a: 1, b: 2 })).toEqual({ a: 1, b: 2, hash: '54196df8' }));

describe('unread counts', () => {
  const before = { 1: { value: 3 } };
  const change = (payload: BadgePayload) => updatedBadgeNumbers({ badgeNumbers: before }, payload, 1);

  // The site id may stand beside data or within it, as number or text. Without a count, or with
  // '0', site 1 goes from 3 to 4.
  test.each<[what: string, payload: BadgePayload, after: object]>([
    ['the site tells', { site_id: 1, data: { badge_count: '5' } }, { 1: { value: 5 } }],
    ['it tells nothing', { site_id: '1' }, { 1: { value: 4 } }],
    ['it tells 0', { data: { site_id: '1', badge_count: '0' } }, { 1: { value: 4 } }],
    ['a site without a count', { site_id: 2 }, { ...before, 2: { value: 0 } }],
    ['a message of the app itself', { site_id: 1, isLocal: true }, before],
    ['no site', { data: { badge_count: '5' } }, before],
  ])('%s', (_what, payload, after) => expect(change(payload)).toEqual(after));

  test('of private messages', () => {
    const message = { site_id: 2, data: { component_name: 'messages' } };
    expect(updatedMessageBadgeNumbers(before, message, 1)).toEqual({ ...before, 2: { value: 1 } });
    expect(updatedMessageBadgeNumbers(before, { site_id: 1, data: { component_name: 'groups' } }, 1)).toBe(
      before,
    );
  });
});
