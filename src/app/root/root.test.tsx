/**
 * @jest-environment ./site/testing/environment.ts
 */

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';

import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import { viewAsSwitchSuccess } from '@/features/members/viewAs/viewAsActions';
import { toggleLocalAuth } from '@/kits/session/lockSlice';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { PlatformRoot } from '@/platform/dialogs';
import { platformTest } from '@/platform/testing/observe';
import type { AppStore } from '@/store/configureStore';
import { changeMultiSiteSite, globalStore } from '@/store/rebuild';
import { appInitialisationRequested } from '@/store/site/appInitialisation';
import { storedText, writerOf } from '@/store/storedTexts';

import { signIn } from '../testing/startApp';
import { MultiSiteRootWrapper } from './MultiSiteRootWrapper';

/**
 * Read at each drawing, so a test can break the app and mend it again. The name has to begin with
 * "mock", or Jest won't let the hoisted factory below refer to it.
 */
let mockFault: Error | undefined;
jest.mock('@/frame/root/AppWithNavigationState', () => ({
  AppWithNavigationState() {
    if (mockFault) throw mockFault;
    return 'The app';
  },
}));

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;

const batch = { path: 'fenwix-app/v1/batch' };
const refusal = { status: 500, message: 'Try later' };
const failed = 'This build couldn’t start';
/**
 * Testing Library waits one second by default, which is short for a whole start with its repeated
 * tries.
 */
const patient = { timeout: 20_000 };

beforeAll(async () => {
  site = await startSite();
  // The root takes its address from the build's configuration, so this has to happen before
  // anything is rendered.
  Object.assign(buildConfig, { server_url: site.url });
});
beforeEach(async () => {
  await StorageManager.clear();
  await site.control.reset();
});

const open = () =>
  render(
    <PlatformRoot>
      <MultiSiteRootWrapper />
    </PlatformRoot>,
  );
/**
 * The same label can stand on the screen and again on what has opened over it; the last one in the
 * document is pressed.
 */
const press = (name: string) =>
  fireEvent.click(screen.getAllByRole('button', { name }).at(-1) as HTMLElement);

test('a start that has failed can be tried again, and opens the app once the site is well', async () => {
  // The fault is limited to three answers and never cleared by the test: the second try succeeds
  // because the refusals have run out.
  await site.control.fault({ match: batch, times: 3, answer: refusal });
  open();
  await screen.findByText(failed, {}, patient);
  expect(screen.queryByText('The app')).toBeNull();
  press('Try again');
  await screen.findByText('The app', {}, patient);
  expect(screen.queryByText(failed)).toBeNull();
});

// Without a limit each try gets the same answer. The 401 and the 403 differ in form, yet lead to
// the same words.
test.each([
  [{ status: 404, html: true }, /its app plugin and its permalinks/],
  [{ status: 403, html: true }, /doesn’t let the app in/],
  [{ status: 401, message: 'Members only.' }, /doesn’t let the app in/],
] as const)('a start that ends with %j says what is wrong', async (answer, words) => {
  await site.control.fault({ match: batch, answer });
  open();
  await screen.findByText(words, {}, patient);
});

test('an app that can’t be drawn says so; another try begins with what the site sends, and the same member', async () => {
  // React logs what is thrown while drawing; the spy keeps this expected error out of the output.
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  mockFault = new Error('No such label');
  open();
  await screen.findByText(failed, {}, patient);
  // Mended before the button is pressed, else the next drawing would throw again.
  mockFault = undefined;
  // The slice object itself is kept, and toBe below compares identity: even an equal copy of the
  // sign-in would fail.
  const signIn = globalStore?.getState().auth;
  // Holding the answer makes the time in between visible: the menu must be empty before the site
  // has sent a new one.
  await site.control.fault({ match: batch, times: 1, hold: 'answer' });
  press('Try again');
  await waitFor(() => expect(globalStore?.getState().menuSettings.menu.tabbar ?? []).toEqual([]));
  await site.control.clear();
  await screen.findByText('The app', {}, patient);
  expect(globalStore?.getState().auth).toBe(signIn);
  expect(screen.queryByText(failed)).toBeNull();
  logged.mockRestore();
});

test('whoever begins with clean data leaves nothing that was written to them on the phone', async () => {
  // Messages are forgotten only where push is on, so the build has to have it for this test.
  const everywhere = { is_enabled_android: true, is_enabled_ios: true };
  const push = { push_notifications: { ...everywhere, provider: 'firebase' }, firebase: everywhere };
  // The former values are taken before they are overwritten and put back at the end, since later
  // tests share the object.
  const { push_notifications, firebase } = buildConfig;
  Object.assign(buildConfig, push);
  await site.control.fault({ match: batch, answer: refusal });
  open();
  await screen.findByText(failed, {}, patient);
  press('Reset app data');
  await screen.findByRole('button', { name: 'Close' });
  // The first press opens a view with its own button of this name, the second presses that one,
  // and "Yes" confirms.
  press('Reset app data');
  fireEvent.click(await screen.findByRole('button', { name: 'Yes' }));
  // The token is renewed behind a lazy import that the reset doesn't wait for, so this call has to
  // be awaited. The notifications are cleared before that, so they can be checked at once.
  await waitFor(() => expect(platformTest.calls('messaging', 'deleteToken')).toHaveLength(1));
  expect(platformTest.calls('notifications', 'clearAll')).toHaveLength(1);
  Object.assign(buildConfig, { push_notifications, firebase });
});

test('a start that failed comes back with the connection', async () => {
  await site.control.fault({ match: batch, answer: refusal });
  open();
  await screen.findByText(failed, {}, patient);
  await site.control.clear();
  // The connection has to go before it can come back. Each change gets its own act, so that React
  // has dealt with the loss when the return arrives.
  act(() => platformTest.raise('network', { connected: false, type: 'none' }));
  act(() => platformTest.raise('network', { connected: true, type: 'wifi' }));
  await screen.findByText('The app', {}, patient);
  await waitFor(() => expect(screen.queryByText(failed)).toBeNull());
});

test('maintenance lasts through failed tries, and ends by itself', async () => {
  await site.control.maintenance({ on: true });
  open();
  await screen.findByText('We’ll be right back', {}, patient);
  await site.control.fault({ match: batch, answer: refusal });
  // Asks again by hand, this time with maintenance still on and the batch refused.
  act(() => void globalStore?.dispatch(appInitialisationRequested()));
  // Waiting for the error proves that the try has failed; only then does it mean something that
  // the maintenance screen still stands.
  await waitFor(
    () => expect(globalStore?.getState().appInitialisation.refreshError).toBe('Try later'),
    patient,
  );
  expect(screen.getByText('We’ll be right back')).toBeTruthy();
  expect(screen.queryByText(failed)).toBeNull();
  // The refusal goes first, or the request after the end of maintenance would fail as well.
  await site.control.clear();
  await site.control.maintenance({ on: false });
  act(() => void globalStore?.dispatch(appInitialisationRequested()));
  await screen.findByText('The app', {}, patient);
  expect(screen.queryByText(failed)).toBeNull();
});

test('to another site of the network go the phone’s lock and a look through other eyes; a sign-out there ends all', async () => {
  open();
  await screen.findByText('The app', {}, patient);
  // globalStore is replaced when the site changes, so the old store is held on to here.
  const before = globalStore as AppStore;
  await act(() => signIn(before, 'admin'));
  // Taken before the switch to Nia, as it is the admin who must turn up as restoreUser on the
  // other site.
  const own = before.getState().user.userObject;
  act(() => void before.dispatch(toggleLocalAuth()));
  act(() => void before.dispatch(viewAsSwitchSuccess({ id: 7, name: 'Nia' })));
  const { sites: sitesState, auth: authState } = before.getState();
  const selectedSite = { blog_id: 7, siteurl: site.outsideUrl, blogname: 'Island' };
  // Neither the lock nor the viewed member is passed here; both have to be carried over from the
  // store that is left.
  act(() => changeMultiSiteSite({ sitesState, authState, selectedSite }));
  await waitFor(() => expect(globalStore?.getState().sites.selectedSite).toEqual(selectedSite), patient);
  const look = { isViewingAsUserId: 7, userObject: { name: 'Nia' }, restoreUser: own };
  const there = globalStore as AppStore;
  expect(there.getState()).toMatchObject({ user: look, localAuthentication: { isEnabled: true } });

  const text = storedText(`messages,${writerOf(there.getState())},3`, true);
  text.keep('Dear Ben');
  act(() => void there.dispatch(logoutSuccess()));
  // Signing out on a site of the network builds yet another store. globalStore may be null in
  // between, so the wait is for one that is neither null nor the old one.
  await waitFor(() => expect([there, null]).not.toContain(globalStore), patient);
  // The lock went along to the other site, but doesn't outlast the sign-out.
  expect(globalStore?.getState().localAuthentication.isEnabled).toBe(false);
  expect(text.read()).toBeUndefined();
});
