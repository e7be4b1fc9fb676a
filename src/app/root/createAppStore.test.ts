/**
 * @jest-environment ./site/testing/environment.ts
 */

import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import { logout } from '@/features/auth/signOut';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { storedText, writerOf } from '@/store/storedTexts';

import { endApps, seenTypes, signIn, startApp, until, writeState } from '../testing/startApp';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;

beforeAll(async () => {
  site = await startSite();
});
beforeEach(async () => {
  // The apps end before the storage is cleared, as one still running could write its state back
  // into it.
  endApps();
  await StorageManager.clear();
  await site.control.reset();
});
afterAll(endApps);

async function signedIn() {
  const store = await startApp(site.url);
  await until('APP_INITIALISATION_FINISHED', 2);
  await signIn(store, 'maya');
  return store;
}

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

test('a member who chooses a site of the network stays signed in there, also after a restart', async () => {
  const { auth, sites } = (await signedIn()).getState();
  const selectedSite = { blog_id: 7, siteurl: site.outsideUrl, blogname: 'Island' };
  // With multisiteState given, createAppStore restores nothing from storage: the sign-in comes
  // from the state handed over here.
  const chosen = await startApp(site.url, {
    site: { multisiteState: { sitesState: sites, authState: auth, selectedSite } },
  });
  // The chosen site becomes server_url, while the build's own address stays on as root_server_url.
  const ofIsland = { server_url: site.outsideUrl, root_server_url: site.url };
  expect(chosen.getState()).toMatchObject({
    config: ofIsland,
    auth: { isLoggedIn: true, token: auth.token },
  });
  writeState();
  await wait(100);
  // This start is handed no site, so both the choice and the sign-in must come from what was just
  // written.
  const restarted = await startApp(site.url);
  expect(restarted.getState()).toMatchObject({ config: ofIsland, auth: { isLoggedIn: true } });
  restarted.dispatch(logoutSuccess());
  expect(restarted.getState().config.server_url).toBe(site.url);
});

test.each([false, true])(
  'a sign-out that the app’s end cut short is carried out by the next start, offline: %p',
  async isOffline => {
    const store = await signedIn();
    // The place depends on who is signed in, so it is worked out before the sign-out.
    const place = `messages,${writerOf(store.getState())},3`;
    storedText(place, true).keep('Dear Ben');
    // The held answer keeps the sign-out under way until the app ends, so that isLoggingOut is
    // still set in what is kept.
    await site.control.fault({ match: { path: 'fenwix-app/auth/v2/jwt/logout' }, hold: 'logout' });
    void store.dispatch(logout());
    await wait(100);
    endApps();
    // An empty match applies to every request, so the next start gets no answer at all.
    if (isOffline) await site.control.fault({ match: {}, answer: { cut: 'before' } });
    const { auth, user } = (await startApp(site.url, { isOffline })).getState();
    expect([auth.isLoggedIn, auth.isLoggingOut, auth.token, user.userObject]).toEqual([
      false,
      false,
      '',
      null,
    ]);
    // The sign-out also takes the member's unsent text along, not just the token.
    expect(storedText(place, true).read()).toBeUndefined();
    await wait(100);
    // A further start shows that the completed sign-out was itself kept.
    expect((await startApp(site.url, { isOffline })).getState().auth.isLoggedIn).toBe(false);
  },
);

test('a store for another server begins signed out', async () => {
  const { config } = (await signedIn()).getState();
  writeState();
  await wait(100);
  // A configCache stands for a server just switched to, so the sign-in written above is not
  // restored.
  const configCache = { ...config, server_url: site.outsideUrl };
  const store = await startApp(site.url, { site: { serverUrl: site.outsideUrl, configCache } });
  const { auth, config: now } = store.getState();
  expect([auth.isLoggedIn, now.server_url]).toEqual([false, site.outsideUrl]);
});

describe('a site that publishes its address', () => {
  // The build's configuration is one shared object, so the flag is set back for the tests that
  // follow.
  beforeAll(() => Object.assign(buildConfig, { redirectUrlEnabled: true }));
  afterAll(() => Object.assign(buildConfig, { redirectUrlEnabled: false }));

  const file = { path: '/wp-content/uploads/norvel/build_config.json' };
  const names = (server_url: unknown) =>
    site.control.fault({ match: file, answer: { body: { server_url } } });

  test('takes the app along when it moves, and members sign in anew', async () => {
    await signedIn();
    writeState();
    await wait(100);
    // The first start stored site.url as the confirmed address. The file now names another one,
    // and that difference is what leads to changeUrl and the sign-out.
    await names(site.outsideUrl);
    const store = await startApp(site.url);
    const { auth, config } = store.getState();
    expect([auth.isLoggedIn, config.server_url]).toEqual([false, site.outsideUrl]);
    expect(await StorageManager.getItem('SERVER_URL')).toBe(site.outsideUrl);

    // Without an answer it is where it was.
    await site.control.fault({ match: file, answer: { status: 500 } });
    // The failed answer leaves the stored address to decide, and that is already the new one.
    const offline = await startApp(site.url);
    expect(offline.getState().config.server_url).toBe(site.outsideUrl);
  });

  test.each([[''], ['javascript:alert(1)'], ['/elsewhere'], [12]])(
    'stays when the file names %p',
    async to => {
      await names(to);
      const store = await startApp(site.url);
      expect(store.getState().config.server_url).toBe(site.url);
      expect(seenTypes()).not.toContain('LOGOUT_SUCCESS');
    },
  );
});
