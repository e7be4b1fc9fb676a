/**
 * @jest-environment ./site/testing/environment.ts
 */

import { StorageManager } from '@/config/storage';
import { appInitialisationRequested } from '@/store/site/appInitialisation';
import { changeNetworkStatus } from '@/store/site/network';
import { setAppLanguage } from '@/store/site/settings';
import { changeAppSite, NEW_SITE_CONFIG_KEY } from '@/store/site/sites';

import { endApps, seenTypes, signIn, startActions, startApp, until } from '../testing/startApp';

/**
 * The type is taken from startSite itself, a global of the test environment, so that it follows
 * whatever that function resolves to.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
/**
 * Number of the last log entry that requests() has read. Each call moves it on, so two calls in a
 * row never report the same entry twice.
 */
let last = 0;

/**
 * Matches the request that bundles several others. A fault on it hits the bundle as a whole,
 * unlike a fault on the path of a single request within it.
 */
const batch = { path: 'fenwix-app/v1/batch' };
const refusal = { status: 500, code: 'broken', message: 'Try later' };

beforeAll(async () => {
  site = await startSite();
});
// The apps end first: one still running could write its state into the storage that has just been
// cleared, and the next test would then begin as a later start instead of a first one.
beforeEach(async () => {
  endApps();
  await StorageManager.clear();
  await site.control.reset();
  last = 0;
});
afterAll(endApps);

/** What the site has been asked since the last look; of a batch, what it asks for. */
async function requests() {
  // Reading has a side effect: what is fetched here counts as seen. Tests that need the member or
  // the route ask the log directly and leave the mark where it is.
  const log = await site.control.log({ after: last });
  // An empty log keeps the old mark.
  last = log.at(-1)?.n ?? last;
  return log
    .filter(({ inBatch, method }) => !inBatch && method !== 'OPTIONS')
    .map(({ url, body }) => {
      // A body without a list of requests, or no body at all, leaves this undefined, and the entry
      // is then named by its own address.
      const { requests: asked } = (body ?? {}) as { requests?: { path: string }[] };
      // Cuts everything up to the version, a number at the end and the query:
      // “fenwix/v1/members/7?page=2” becomes “members”. A number in the middle stays, as it is
      // followed by more of the path.
      const short = (path: string) => path.replace(/^.*\/v\d+\/|(\/\d+)?(\?.*)?$/g, '');
      return asked ? `batch: ${asked.map(({ path }) => short(path)).join(', ')}` : short(url);
    });
}

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

/** The app has been used and closed. */
async function startedBefore(name?: string) {
  // The store made here writes the state that the next startApp finds. That call empties the list
  // of seen actions, so nothing from this first run counts for a later until().
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FINISHED', 2);
  if (name) {
    await signIn(store, name);
    await until('PERMISSIONS_REQUEST_SUCCESS');
  }
  // Leaves time for what still follows the awaited actions, so that it is part of the state to be
  // written.
  await wait(200);
  window.dispatchEvent(new Event('pagehide')); // the state is written
  await wait(50);
  endApps();
  // The window outlives the closed app, so it is shown again before the next one starts in it.
  window.dispatchEvent(new Event('pageshow'));
  // The result is dropped on purpose: the call moves the mark past this run, and the test sees
  // just the requests of the start that follows.
  await requests();
}

/**
 * The two steps that close each round of applying settings. A first start goes through them twice,
 * a later one with unchanged settings once.
 */
const applied = ['FEATURES_STATUS_CHANGED', 'APP_INITIALISATION_FINISHED'];

test('a first start waits for one answer, and applies once more what the new settings name', async () => {
  await startApp(site.url);
  // The second finish belongs to the round after the pages have come; waiting for one would
  // compare an unfinished list.
  await until('APP_INITIALISATION_FINISHED', 2);
  expect(startActions()).toEqual([
    'APP_INITIALISATION_REQUESTED',
    'APP_INITIALISATION_IN_PROGRESS',
    'SETTINGS_LOADING_SUCCESS',
    'MENU_SCREEN_LOADING_SUCCESS',
    'APP_INITIALISATION_DATA_LOADED',
    'CHANGE_CONFIG',
    ...applied,
    'APP_INITIALISATION_DATA_LOADED',
    ...applied,
  ]);
  expect(await requests()).toEqual(['batch: settings, menu', 'batch: pages']);
});

test('a later start shows what was kept before the site answers, and unchanged settings change nothing', async () => {
  await startedBefore('maya');
  // With the answers held back, the finish awaited below can come from nowhere but the storage.
  await site.control.fault({ match: batch, times: 1, hold: 'answers' });
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FINISHED');
  expect(store.getState().appInitialisation.isLoaded).toBe(true);
  await wait(100); // the request is on its way
  await site.control.release({ name: 'answers' });
  await until('PERMISSIONS_REQUEST_SUCCESS');
  await until('IAP_SYNCED');
  // There is one round of applying and no second CHANGE_CONFIG: the site's answer ends in
  // SETTINGS_LOADED_FROM_CACHE and leaves the open app as it is.
  expect(startActions()).toEqual([
    'APP_INITIALISATION_REQUESTED',
    'APP_INITIALISATION_DATA_LOADED_FROM_CACHE',
    'CHANGE_CONFIG',
    ...applied,
    'SETTINGS_LOADED_FROM_CACHE',
  ]);
  // Sorted, because these requests have no fixed order among themselves.
  expect((await requests()).toSorted()).toEqual([
    'batch: settings, menu, pages',
    'batch: users, members/me/permissions, notification/settings',
    'jwt/access-token',
    'order',
  ]);
});

test.each([
  ['both clocks', true],
  ['the site’s clock alone', false],
])(
  'by %s the access token has run out: it is renewed first, and the member stays one',
  async (_case, both) => {
    // Comes before the first run, so that the kept state already belongs to a private site.
    await site.control.reset({ preset: 'private' });
    // Set before signing in, since the token handed out there is the one that has to run out after
    // a second.
    if (both) await site.control.tokens({ access: 1 });
    await startedBefore('maya');
    // Either real time passes for both sides, or the site alone moves 25 hours ahead. In the
    // second case the app's own clock doesn't show that the token is over.
    if (both) await wait(1000);
    else await site.control.clock({ forward: 25 * 60 * 60 });
    // The renewed token gets a day, or it too would run out while the test is still looking.
    await site.control.tokens({ access: 24 * 60 * 60 });
    const renewal = { path: 'fenwix-app/auth/v2/jwt/access-token' };
    // The delay gives a settings request that doesn't wait for the renewal time to overtake it,
    // which would show in the log.
    await site.control.fault({ match: renewal, delay: 300 });
    const after = last;
    const store = await startApp(site.url);
    await until('PERMISSIONS_REQUEST_SUCCESS');
    const log = await site.control.log({ after });
    const settings = log.filter(({ route }) => route.includes('/settings/:app'));
    // When the app can tell by its own clock, it renews first and asks once, as maya. Otherwise
    // the first question counts as nobody's, and it is asked again after the renewal.
    expect(settings.map(({ member }) => member)).toEqual(both ? ['maya'] : [undefined, 'maya']);
    expect(store.getState().settings.settings.access_controls?.app?.can_access).not.toBe(false);
    // Several requests need the new token at the start, yet they have to share one renewal.
    expect(await site.control.log({ after, match: renewal })).toHaveLength(1);
  },
);

test('a kept app stays open while its site fails, and refreshes when the connection is back', async () => {
  await startedBefore('maya');
  // Without a number of times the refusal lasts until it is cleared, so repeated attempts fail as
  // well.
  await site.control.fault({ match: batch, answer: refusal });
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FAILED');
  // What the member may do stays as it was.
  expect(await until('PERMISSIONS_REQUEST_FAILURE')).toMatchObject({ error: 'no_connection' });
  // With something kept, the message goes to refreshError and the app stays loaded. Without it,
  // the same message would be in error and isLoaded false.
  expect(store.getState().appInitialisation).toMatchObject({ isLoaded: true, refreshError: 'Try later' });
  // The site has to be well before the connection is reported, as that report sets off the
  // refresh.
  await site.control.clear({});
  store.dispatch(changeNetworkStatus(true));
  await until('SETTINGS_LOADED_FROM_CACHE');
  expect(store.getState().appInitialisation).toMatchObject({ isLoaded: true, refreshError: null });
});

test('settings that have changed take effect while the app is open', async () => {
  await startedBefore();
  const primaryColor = '#123456';
  await site.control.settings({ settings: { branding: { styles: { colors: { primaryColor } } } } });
  const store = await startApp(site.url);
  // The first finish shows the kept settings, the second the changed ones; the colour is right
  // after the second.
  await until('APP_INITIALISATION_FINISHED', 2);
  expect(store.getState().config.styles.colors.primaryColor).toBe(primaryColor);
});

test('a site that fails is asked three times; the next start finds it well again', async () => {
  // Five refusals cover more than one start: three are used up by the first, and the two left over
  // meet the next, which gets past them by asking again.
  await site.control.fault({ match: batch, times: 5, answer: refusal });
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FAILED');
  expect(store.getState().appInitialisation).toMatchObject({ isLoaded: false, error: 'Try later' });
  expect(await requests()).toHaveLength(3);
  store.dispatch(appInitialisationRequested());
  await until('APP_INITIALISATION_FINISHED');
  expect(store.getState().appInitialisation.isLoaded).toBe(true);
});

test.each([
  { name: 'without anything kept the start fails', isKept: false, end: 'APP_INITIALISATION_FAILED' },
  { name: 'the kept app opens with its menu', isKept: true, end: 'APP_INITIALISATION_FINISHED' },
])('settings refused inside the batch: $name', async ({ isKept, end }) => {
  if (isKept) await startedBefore();
  // The batch itself succeeds and carries the refusal as one of its parts, so a check of the outer
  // status wouldn't notice it.
  await site.control.fault({ match: { path: 'fenwix-app/core/v1/settings/:app' }, answer: refusal });
  const store = await startApp(site.url);
  await until(end);
  // The kept app finishes before the site has answered; the pause lets the refusal arrive, so that
  // the checks below see its effect.
  await wait(200);
  const { settings, appInitialisation } = store.getState();
  // A refusal is an object too. Its code among the settings would mean that it had been stored in
  // their place.
  expect(settings.settings).not.toHaveProperty('code');
  expect(Boolean(settings.settings.branding)).toBe(isKept);
  expect(appInitialisation.isLoaded).toBe(isKept);
});

test('offline the kept app opens, and asks when the connection first comes; a new one says what it lacks', async () => {
  const store = await startApp(site.url, { isOffline: true });
  await until('APP_INITIALISATION_FAILED');
  expect(store.getState().appInitialisation.error).toEqual({
    errorType: 'noData',
    error: 'You have no offline content. Connect to the internet.',
  });
  await startedBefore();
  const kept = await startApp(site.url, { isOffline: true });
  await until('APP_INITIALISATION_FINISHED');
  expect(await requests()).toEqual([]);

  kept.dispatch(changeNetworkStatus(true));
  await until('APP_INITIALISATION_FINISHED', 2);
  // Losing and regaining the connection after a successful refresh must not ask again, so the list
  // below still holds one batch.
  for (const online of [false, true]) kept.dispatch(changeNetworkStatus(online));
  await wait(200);
  expect(await requests()).toEqual(['batch: settings, menu, pages']);
  expect(seenTypes()).not.toContain('APP_INITIALISATION_IN_PROGRESS'); // it would close the open screens
});

test('a session that the site has ended ends in the app, and the app stays open', async () => {
  await startedBefore('maya');
  await site.control.tokens({ revoke: true });
  const store = await startApp(site.url);
  await until('LOGOUT_SUCCESS');
  await until('APP_INITIALISATION_FINISHED', 2);
  const { auth, appInitialisation } = store.getState();
  // Ending the session clears the token as well as the flag, but doesn't take the app back to its
  // loading state.
  expect([auth.isLoggedIn, auth.token, appInitialisation.isLoaded]).toEqual([false, '', true]);
  await wait(200);
  expect((await requests()).join()).not.toContain('undefined'); // as the id of whom nobody is any more
});

test('a session that ends while the app loads anew: it opens for a guest', async () => {
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FINISHED', 2);
  await signIn(store, 'maya');
  await until('PERMISSIONS_REQUEST_SUCCESS');
  await site.control.tokens({ revoke: true });
  // Counted after signing in and right before the language changes. A fixed number could be met by
  // a finish that was already there, and until() would resolve too early.
  const finished = seenTypes().filter(type => type === 'APP_INITIALISATION_FINISHED').length;
  store.dispatch(setAppLanguage('en_US', true));
  await until('LOGOUT_SUCCESS');
  await until('APP_INITIALISATION_FINISHED', finished + 1);
  const { auth, appInitialisation } = store.getState();
  expect([auth.isLoggedIn, appInitialisation.isLoaded]).toEqual([false, true]);
});

test('a network whose list is refused is not asked without end', async () => {
  await site.control.settings({ preset: 'network' });
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FINISHED', 2);
  await signIn(store, 'maya');
  const path = 'fenwix-app/v1/network/sites';
  // The refusal has no limit, so every repeated question would meet it again.
  await site.control.fault({ match: { path }, answer: { status: 401, code: 'rest_not_logged_in' } });
  await requests();
  store.dispatch({ type: 'FETCH_SITES' });
  await until('SITES_LOADING_FAILURE');
  await wait(500);
  expect((await requests()).filter(request => request === 'sites').length).toBeLessThan(5);
});

test('another server learns nothing of the session, and its configuration is kept for the rebuild', async () => {
  const other = await startSite();
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FINISHED', 2);
  await signIn(store, 'maya');
  store.dispatch(changeAppSite({ serverUrl: other.url }));
  await until('CHANGE_SITE_SAVE_CONFIG');
  const log = await other.control.log();
  // Compares with a list of equal length made of empty strings, so one request with a token is
  // enough to fail.
  expect(log.map(({ headers }) => headers.accesstoken ?? '')).toEqual([...log].map(() => ''));
  // Also proves that the log isn't empty; the comparison above would hold for no requests at all.
  expect(log.map(({ route }) => route)).toContain('/wp-json/fenwix-app/core/v1/settings/:app');
  // A missing entry becomes an empty object, so the test fails at the comparison with a readable
  // difference.
  const kept = JSON.parse((await StorageManager.getItem(NEW_SITE_CONFIG_KEY)) ?? '{}') as object;
  expect(kept).toMatchObject({ server_url: other.url });
  expect(seenTypes()).not.toContain('CHANGE_SITE_FAILED');
});
