/*
 * Runs persistence from end to end: a real store is built by `getPersistor`, changed by actions,
 * and built again from what the first one left in storage. Each call of `open` stands for a start
 * of the app. Ordinary writes wait for a timer, so tests run the fake timers before they look at
 * the storage or start again, and most pause the earlier persistor so that it stops writing to the
 * storage they share. Changes to the configuration go through the shared `reduxApi`, and the
 * storage and the list of changers are emptied after each test.
 */
import { List, Map, Set } from 'immutable';

import { StorageManager } from '@/config/storage';
import { getExternalCodeSetup } from '@/hooks/registry';
import { platformTest } from '@/platform/testing/observe';

import type { AnyAction } from '../actions';
import { combineSlices } from '../combineSlices';
import { configureStore } from '../configureStore';
import type { Dependencies } from '../epic';
import { dropKeptContent } from '../keptContent';
import { createListReducers } from '../listReducers';
import { withResetStateOnLogout } from '../reducerHelpers';
import { registerReducers } from '../reducerMap';
import { register } from '../site/register';
import { settingsLoadingSuccess } from '../site/settings';
import type { RootState } from '../state';
import { getPersistor } from './getPersistor';
import { createListTransform, registerPersistorTransforms } from './transforms';
import type { Persistor } from './writer';

const { reduxApi } = getExternalCodeSetup();
/**
 * Page 3 and the last-page flag are there to be lost: a restored list is expected at page 0 with
 * the flag false, while ids and count stay.
 */
const loaded = { type: 'DONE', filter: 'all', page: 3, isLastPage: true, count: 2, ids: [5, 7] };

/** A reducer that takes over what the actions of its type carry. */
const keeper =
  (type: string, initial: object) =>
  (state = initial, action: AnyAction) =>
    action.type === type ? { ...state, ...(action.with as object) } : state;

// The slices bear names that the app knows, since the name decides whether a slice is kept, split
// into parts as a cache or saved first on a full phone. The reducers are small stand-alone ones
// that tests steer through the fields of their actions.
beforeAll(() => {
  register();
  // Looks at the fields and not at the type, as `byId` below does with `records`: one DONE action
  // can fill the list and the cache together.
  const ids = (state = List(), action: AnyAction) => (action.ids ? List(action.ids as number[]) : state);
  const all = combineSlices({ ids, ...createListReducers('all', [], [], ['DONE'], []) });
  type Cache = { byId: Map<string, unknown>; loading: Set<string> };
  const cache = combineSlices<Cache>({
    byId: (state = Map(), { records }) => (records ? state.merge(records as Record<string, unknown>) : state),
    loading: (state = Set()) => state,
  });
  registerReducers({
    auth: withResetStateOnLogout(keeper('SIGN_IN', { isLoggedIn: false })),
    activities: combineSlices({ all }),
    activitiesCache: cache,
    blockLoadableDataCache: keeper('BLOCK', {}),
    user: keeper('LOOK', { isViewingAsUserId: null }),
    bookmarks: keeper('MARK', {}),
  });
  registerPersistorTransforms({ activities: createListTransform(['all']) });
});
beforeEach(() => {
  platformTest.reset();
  jest.useFakeTimers();
});
/**
 * Filled by `open`. The cleanup takes the entries out with `splice(0)`, so a persistor isn't
 * paused again after a later test.
 */
const opened: Persistor[] = [];
afterEach(async () => {
  for (const persistor of opened.splice(0)) persistor.pause(); // else it writes when a later test leaves the app
  jest.useRealTimers();
  reduxApi.persitorConfigChangers = [];
  await StorageManager.clear();
});

/**
 * `given` are slices that win over stored ones; with `shouldRestore` false nothing stored is
 * taken. Several stores may be open at once over the same storage, as some tests below want.
 */
const open = async (given: object = {}, shouldRestore = true) => {
  const build = (state: Partial<RootState>) =>
    configureStore(state, getExternalCodeSetup(), {} as Dependencies);
  const { store, persistor } = await getPersistor(build, given, shouldRestore, getExternalCodeSetup());
  if (persistor) opened.push(persistor);
  const send = (type: string, fields?: object) => store.dispatch({ type, ...fields });
  return { store, persistor, send, stateOf: () => store.getState() as unknown as Record<string, never> };
};
const signIn = { with: { isLoggedIn: true, token: 'secret' } };

// Covers the forms that need care on the way through JSON: a set in a map in a list, a cache in
// parts, and a list that returns without its page.
test('what is kept comes back with the next start', async () => {
  const first = await open();
  first.send('SIGN_IN', signIn);
  first.send('DONE', { ...loaded, records: { 5: { id: 5 }, 7: { id: 7 } } });
  first.send('BLOCK', { with: { 12: List([Map({ seen: Set([1]) })]) } });
  first.send('MARK', { with: { blogs: Set([3]) } });
  first.store.dispatch(settingsLoadingSuccess({ languages: {}, rtl_enabled: true }));
  jest.runAllTimers();
  first.persistor.pause();

  const { activities, activitiesCache, blockLoadableDataCache, bookmarks, auth, settings } = (
    await open()
  ).stateOf();
  expect(auth).toMatchObject({ isLoggedIn: true });
  expect(settings).toMatchObject({ settings: { rtl_enabled: true }, restoredState: true, loading: 'idle' });
  expect(activities).toEqual({
    all: {
      ids: List([5, 7]),
      count: 2,
      lastLoadedPage: 0,
      isLastPage: false,
      loadingState: 'idle',
      errorMessage: null,
      question: {},
    },
  });
  expect(activitiesCache).toEqual({
    byId: Map(Object.entries({ 5: { id: 5 }, 7: { id: 7 } })),
    loading: Set(),
  });
  expect(blockLoadableDataCache).toEqual({ 12: List([Map({ seen: Set([1]) })]) });
  expect(bookmarks).toEqual({ blogs: Set([3]) });
  // Reads the raw browser storage, past `StorageManager`: the token mustn't be readable there,
  // though `getItem` gives it back in a later test.
  expect(Object.values(window.localStorage).join()).not.toContain('secret');
});

describe('a start that restores nothing', () => {
  const keep = async () => {
    const { send, persistor } = await open();
    send('SIGN_IN', signIn);
    send('DONE', { ...loaded, records: { 5: { id: 5 } } });
    jest.runAllTimers();
    persistor.pause();
  };

  type Start = () => ReturnType<typeof open>;
  // The last column tells whether record 5 outlives the start. Another version or a start without
  // restoring drops all that was kept, while a damaged or given `auth` concerns that slice alone.
  test.each<[what: string, prepare: () => unknown, open: Start, keepsOthers: boolean]>([
    ['with another version of what is kept', () => StorageManager.setItem('PERSIST_KEY', 'v4'), open, false],
    ['when told so', () => undefined, () => open({}, false), false],
    ['of a slice that is damaged', () => StorageManager.setItem('v5/auth', '{"isLogg'), open, true],
    ['of a slice that is given', () => undefined, () => open({ auth: { isLoggedIn: false } }), true],
  ])('%s', async (_what, prepare, start, keepsOthers) => {
    await keep();
    await prepare();
    const { persistor, stateOf } = await start();
    expect(stateOf().auth).toEqual({ isLoggedIn: false });
    // Whatever marker was found, the start has to leave its own key, or the following start would
    // refuse what this one writes.
    expect(await StorageManager.getItem('PERSIST_KEY')).toBe('v5');
    jest.runAllTimers();
    persistor.pause();
    // Opens once more because the first start could merely have ignored the old sign-in. Had its
    // entry stayed in storage, it would come back here.
    const next = (await open()).stateOf();
    expect(next.auth).toEqual({ isLoggedIn: false });
    expect(next.activitiesCache).toMatchObject({ byId: Map(keepsOthers ? { 5: { id: 5 } } : {}) });
  });
});

// No timer runs before the second start, so `auth` can only come from the write that
// `getPersistor` awaits before it returns.
test('a member who moves to another site is still signed in when the app ends at once', async () => {
  const { persistor } = await open({ auth: { isLoggedIn: true } }, false);
  persistor.pause();
  expect((await open()).stateOf().auth).toEqual({ isLoggedIn: true });
});

test('what is stored in another form begins anew alone; what a screen may fail from can be dropped', async () => {
  // This start leaves the marker `v5`; without it the next one would ignore the entries put in by
  // hand.
  await open();
  await StorageManager.setItem('v5/auth', '"maya"');
  await StorageManager.setItem('v5/blockLoadableDataCache', '[5]');
  // Part 23 is where id 7 belongs: the character code of '7' is 55, and 55 % 32 = 23. The null
  // beside it must not reach the restored map.
  await StorageManager.setItem('v5/activitiesCache/23', '{"byId":{"5":null,"7":{"id":7}}}');
  const { store, persistor, stateOf } = await open();
  expect(stateOf()).toMatchObject({ auth: { isLoggedIn: false }, blockLoadableDataCache: {} });
  expect(stateOf().activitiesCache).toMatchObject({ byId: Map({ 7: { id: 7 } }) });

  store.dispatch({ type: 'SIGN_IN', ...signIn });
  // Sign-in and content part ways here: the member stays signed in at the next start, but the
  // cached records are gone.
  dropKeptContent(store.dispatch);
  jest.runAllTimers();
  persistor.pause();
  const next = (await open()).stateOf();
  expect(next).toMatchObject({ auth: { isLoggedIn: true }, activitiesCache: { byId: Map() } });
});

describe('writing', () => {
  // Gives the JSON as written, before any transform has read it back, and null where nothing is
  // stored.
  const stored = async (slice: string) =>
    JSON.parse((await StorageManager.getItem(`v5/${slice}`)) ?? 'null') as unknown;

  test('waits for a calm moment, and then takes only what has changed', async () => {
    const first = await open();
    first.send('DONE', loaded);
    jest.runAllTimers();
    first.persistor.pause();
    const setItem = jest.fn(() => Promise.resolve());
    const { getItem, keys } = StorageManager;
    // `removeItem` is the same mock, so a needless removal would show up among the calls too.
    // Reading still uses the real storage, which lets the second start find what the first one
    // kept.
    reduxApi.persitorConfigChangers = [
      config => ({ ...config, storage: { getItem, keys, setItem, removeItem: setItem } }),
    ];
    const { send } = await open();
    send('ELSE');
    jest.runAllTimers();
    // Five changes 900 ms apart keep the store busy for 4500 ms without a write. Only the last
    // state, with `at` 4, is then written, and once. `isLoggedIn` stays false, so this isn't a
    // sign-in, which would be written at once.
    for (let at = 0; at < 5; at++) {
      send('SIGN_IN', { with: { at } });
      jest.advanceTimersByTime(900);
    }
    expect(setItem).not.toHaveBeenCalled();
    jest.runAllTimers();
    expect(setItem.mock.calls).toEqual([['v5/auth', '{"isLoggedIn":false,"at":4}']]);
  });

  test('of a cache it takes the records beside the changed one, not all', async () => {
    const { send } = await open();
    const records = Object.fromEntries(Array.from({ length: 1000 }, (_, id) => [id, { id }]));
    send('DONE', { ...loaded, records });
    jest.runAllTimers();
    // Set up after the first big write, so that it counts only what the change of record 7 causes.
    const set = jest.spyOn(Storage.prototype, 'setItem');
    send('DONE', { ...loaded, records: { 7: { id: 7, liked: true } } });
    jest.runAllTimers();
    const written = set.mock.calls.map(([, text]) => text.length);
    set.mockRestore();
    expect(written.length).toBeLessThan(4);
    expect(Math.max(...written)).toBeLessThan(2000);
    const { activitiesCache } = (await open()).stateOf() as unknown as {
      activitiesCache: { byId: Map<string, unknown> };
    };
    const { byId } = activitiesCache;
    expect(byId.get('7')).toEqual({ id: 7, liked: true }); // old, but in the feed
    // A part keeps 16 records, those in shown lists first, then the highest ids. The list [5, 7]
    // gives 7 place 1 and unlisted ids place 2, so 7 stays, whereas 8 is unlisted and too old.
    // With 32 parts the most would be 32 × 16 = 512.
    expect([byId.has('999'), byId.has('850'), byId.has('8')]).toEqual([true, true, false]);
    expect(byId.size).toBeLessThan(512);
  });

  test('a cache that an earlier version let grow is cut at the next start', async () => {
    // 800 records are more than the 512 that all parts may hold, so `isOvergrown` is true and the
    // cache counts as not yet stored in today's form. It is then written whole, spread by `partOf`
    // and cut to 16 a part.
    const ids = Array.from({ length: 800 }, (_, at) => String(at * 32));
    await open();
    await StorageManager.setItem(
      'v5/activitiesCache/0',
      JSON.stringify({ byId: Object.fromEntries(ids.map(id => [id, { id }])) }),
    );
    const { send } = await open();
    send('ELSE', { records: { 7: { id: 7 } } });
    jest.runAllTimers();
    const { byId } = (await stored('activitiesCache/0')) as { byId: object };
    expect(Object.keys(byId).length).toBeLessThan(20);
  });

  // No timers run in this test. A changed sign-in is stored straight away, while a renewed token
  // waits until the app goes to the background.
  test('doesn’t wait when the member signs in or out, or leaves the app', async () => {
    const { send } = await open();
    send('SIGN_IN', signIn);
    expect(await stored('auth')).toMatchObject({ isLoggedIn: true });
    send('SIGN_IN', { with: { token: 'renewed' } });
    platformTest.raise('appState', 'background');
    expect(await stored('auth')).toMatchObject({ token: 'renewed' });
    send('LOGOUT_SUCCESS');
    expect(await stored('auth')).toEqual({ isLoggedIn: false });
  });

  test('on a full phone members stay signed in, and a sign-out leaves nothing behind', async () => {
    const { send } = await open();
    const phone = (room: string) => window.sessionStorage.setItem('platform-room', room);
    // Advances a fixed time, because running all timers wouldn't end while a failed write keeps
    // being tried again.
    const settled = () => jest.advanceTimersByTimeAsync(20_000); // ms; a full phone is tried again for ever
    send('SIGN_IN', signIn);
    await settled();
    phone('none');
    send('SIGN_IN', { with: { token: 'renewed' } });
    await settled();
    // Starts anew while there is still no room: the renewed token has to be found although
    // ordinary writes fail.
    expect((await open()).stateOf().auth).toMatchObject({ isLoggedIn: true, token: 'renewed' });
    platformTest.raise('appState', 'background');
    phone('some');
    platformTest.raise('appState', 'active');
    await settled();
    expect(await stored('auth')).toMatchObject({ token: 'renewed' });
    // The sign-out has to be stored without room as well, or the next start would find the earlier
    // sign-in.
    phone('none');
    send('LOGOUT_SUCCESS');
    await settled();
    expect(await stored('auth')).toEqual({ isLoggedIn: false });
    phone('some');
  });

  test('on a nearly full phone nobody finds what is another’s', async () => {
    const { getItem, removeItem, secureItem } = StorageManager;
    // Refuses by content instead of size: a text with 'long' in it doesn't fit, anything else
    // does. That lets one slice fail while its neighbours are written.
    const setItem = (key: string, text: string) =>
      text.includes('long') ? Promise.reject(new Error('full')) : StorageManager.setItem(key, text);
    reduxApi.persitorConfigChangers = [
      config => ({ ...config, storage: { getItem, removeItem, secureItem, setItem } }),
    ];
    const settled = () => jest.advanceTimersByTimeAsync(20_000); // ms
    const { send } = await open();
    send('SIGN_IN', { with: { isLoggedIn: true, user: { user_id: 1 } } });
    send('LOOK', { with: { isViewingAsUserId: 2, userObject: 'long' } });
    send('BLOCK', { with: { text: 'of Anna' } });
    await settled();
    // The look and the viewed member's content must come back together; content without the look
    // would pass for the moderator's own.
    const look = (await open()).stateOf();
    expect(look).toMatchObject({
      user: { isViewingAsUserId: 2 },
      blockLoadableDataCache: { text: 'of Anna' },
    });
    send('LOOK', { with: { isViewingAsUserId: null } });
    send('BLOCK', { with: { text: 'own, long' } });
    await settled();
    // The new text didn't fit, and the stored one belonged to the viewed member. The keeper
    // removes such an entry, so the slice starts empty and not with another's content.
    expect((await open()).stateOf().blockLoadableDataCache).toEqual({});
  });

  // At the first start the ordinary write of the marker fails. The keeper tries again after a
  // write that succeeds; without a marker the next start would drop the sign-in as written under
  // another key.
  test('who signs in once there is room stays signed in, though the very first start had none', async () => {
    window.sessionStorage.setItem('platform-room', 'none');
    const { send, persistor } = await open();
    window.sessionStorage.setItem('platform-room', 'some');
    send('SIGN_IN', signIn);
    await jest.runAllTimersAsync();
    persistor.pause();
    expect((await open()).stateOf().auth).toMatchObject(signIn.with);
  });

  test.each<
    [what: string, key: string, found: string, keep: (send: (type: string, fields: object) => void) => void]
  >([
    ['sign-in', 'v5/auth', 'secret', send => send('SIGN_IN', signIn)],
    ['long text', 'draft', 'long', () => StorageManager.storage.set('draft', 'long '.repeat(1000))],
  ])('a %s takes the place of what the site can send again', async (_what, key, found, keep) => {
    const { send } = await open();
    send('DONE', { ...loaded, records: { 5: { id: 5 } } });
    jest.runAllTimers();
    // Taken before the spy replaces it, so that the mock can still do a real write.
    const { setItem } = Storage.prototype;
    const set = jest.spyOn(Storage.prototype, 'setItem').mockImplementation(function (
      this: Storage,
      ...entry
    ) {
      // There is room only once no part of the cache is left, so the write succeeds only if the
      // cache is given up for it. That also holds for text stored past the persistor, as the draft
      // is.
      if (Object.keys(this).some(name => name.includes('activitiesCache'))) throw new Error('full');
      setItem.apply(this, entry);
    });
    keep(send);
    await jest.advanceTimersByTimeAsync(500);
    expect(Object.keys(window.localStorage).filter(name => name.endsWith(key))).toHaveLength(1);
    set.mockRestore();
    // With room again, leaving the app and coming back has the dropped cache written anew from the
    // store, which still holds record 5.
    for (const state of ['background', 'active'] as const) platformTest.raise('appState', state);
    await jest.advanceTimersByTimeAsync(500);
    expect(await StorageManager.getItem(key)).toContain(found);
    expect((await open()).stateOf().activitiesCache).toMatchObject({ byId: Map({ 5: { id: 5 } }) });
  });
});

test('a customer’s configuration that lacks something changes nothing', async () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  // Three changes are tried in turn: an empty configuration, a whitelist that is no array, and a
  // new key. The first two are refused with one logged error each and leave the configuration as
  // it was; the third takes effect, hence `ours/auth`.
  reduxApi.overidePersistorConfig({} as never);
  reduxApi.persitorConfigChangers = [
    config => ({ ...config, whitelist: 'auth' as never }),
    config => ({ ...config, key: 'ours' }),
  ];
  const { persistor } = await open({ auth: { isLoggedIn: true } });
  persistor.pause();
  expect(await StorageManager.getItem('ours/auth')).toContain('true');
  expect(logged).toHaveBeenCalledTimes(2);
  // The cleanup after each test resets only the list of changers, so this override has to be
  // undone here.
  reduxApi.customPersistorConfig = undefined;
  logged.mockRestore();
});
