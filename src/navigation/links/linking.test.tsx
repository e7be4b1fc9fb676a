/**
 * @jest-environment ./site/testing/environment.ts
 */

import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { buildConfig } from '@/config/build/buildConfig';
import { platformTest } from '@/platform/testing/observe';
import type { AccessRecord } from '@/records/common';
import { makeAction } from '@/store/actions';
import type { AppStore } from '@/store/configureStore';
import { settingsLoadingSuccess } from '@/store/site/settings';
import { createTestStore } from '@/testing/createTestStore';
import { createMemberStore } from '@/testing/memberStore';
import { noNavigation } from '@/testing/navigation';

import { getNavigationService } from '../service';
import type { ScreenNavigation } from '../types';
import { bulkRecourcesByUrlSuccess } from './siteLinkActions';
import { useLinking } from './useLinking';
import { useOutsideLinks } from './useOutsideLinks';

type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
let store: AppStore;
let opened: string[];

const service = getNavigationService();
const request = { method: 'POST', path: 'fenwix-app/core/v1/bulk-url-details' } as const;
/**
 * `waitFor` gives up after one second by default, too early for answers that come from a running
 * site.
 */
const patient = { timeout: 20_000 };

beforeAll(async () => {
  site = await startSite();
  // Changes the shared object in place, so modules that have already imported it see the test
  // site's address as well.
  Object.assign(buildConfig, { server_url: site.url });
});
beforeEach(async () => {
  store = await createTestStore(site.url);
  opened = [];
  service.setNavigator({
    // Keeps just the screen names, in the order of opening. The closure reads the variable
    // `opened`, so it follows the new array of each test.
    dispatch: ({ payload }) => opened.push((payload as { name: string }).name),
    getRootState: () => undefined,
    isFocused: () => true,
  });
});
afterEach(() => store.end());

/**
 * Reads `store` when it renders, so a test that wants another store has to assign it before
 * `renderHook`.
 */
const inApp = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
/**
 * The site is shared by all tests here, so they compare with a count taken beforehand instead of
 * with zero.
 */
const requests = async () => (await site.control.log({ match: request })).length;

function openScreen() {
  const { result } = renderHook(() => useLinking(service), { wrapper: inApp });
  return {
    result,
    // Takes the handler of the latest render. `void` drops its promise, so a press may return
    // before the site has answered, and the tests wait for the screen.
    press: (url: string, access?: AccessRecord) =>
      act(async () => void result.current.attemptDeepLink()(null, url, access)),
  };
}

test('a link is looked up once, and again when what the reader may see has changed', async () => {
  const { press } = openScreen();
  const url = `${site.url}/groups/`;
  const before = await requests();
  // The delay keeps the first lookup open long enough for the unrelated result below to arrive
  // before it.
  await site.control.fault({ match: request, times: 1, delay: 300 });
  // The leading space is deliberate: the next press goes without it, and the single request shows
  // that both count as the same address.
  await press(` ${url}`);
  // An empty result for other links must not be taken for the answer to this one.
  act(() => void store.dispatch(bulkRecourcesByUrlSuccess([]))); // of a list's links, asked about before
  await waitFor(() => expect(opened).toEqual(['GroupsScreen']), patient);
  await press(url);
  await waitFor(() => expect(opened).toHaveLength(2), patient);
  expect(await requests()).toBe(before + 1);
  // Other access makes the earlier answer stale, so this press costs the second request.
  await press(url, { can_access: false });
  await waitFor(() => expect(opened).toHaveLength(3), patient);
  expect(await requests()).toBe(before + 2);
});

test('what had gone is looked up again', async () => {
  const { press } = openScreen();
  const url = `${site.url}/forums/discussion/nowhere/`;
  const before = await requests();
  await press(url);
  await waitFor(() => expect(opened).toEqual(['ContentUnavailableScreen']), patient);
  await press(url);
  await waitFor(() => expect(opened).toHaveLength(2), patient);
  // Two presses make two requests: unlike a link that opened its screen, a gone one isn't answered
  // from what is already known.
  expect(await requests()).toBe(before + 2);
});

test('a link that the site can’t explain opens as a page; the last of several presses counts', async () => {
  // Two failures, one for each of the presses below.
  await site.control.fault({ match: request, times: 2, answer: { status: 500, message: 'Later' } });
  // With this choice the page opens in the app straight away; without one, `openExternal` would
  // ask the member in a dialog and no screen would open.
  store.dispatch(
    settingsLoadingSuccess({ languages: {}, compatibility: { open_link_in: 'in_app_browser' } }),
  );
  const { press } = openScreen();
  await press(`${site.url}/groups/`);
  await press(`${site.url}/forums/`);
  await waitFor(() => expect(opened).toEqual(['PageScreen']), patient);
});

test('a link doesn’t open any more once the reader has gone elsewhere', async () => {
  await site.control.fault({ match: request, times: 1, delay: 300 });
  // Replaced by the listener that the hook registers; calling it plays the reader's leaving.
  let leave = () => {};
  const navigation: ScreenNavigation = {
    ...noNavigation,
    // Whatever screen the link leads to, opening it through this navigation would leave the same
    // trace, "late".
    dispatch: () => opened.push('late'),
    addListener(_event, listener) {
      leave = listener;
      return () => undefined;
    },
  };
  const { result } = renderHook(() => useLinking(navigation), { wrapper: inApp });
  await act(async () => {
    const answer = result.current.attemptDeepLink()(null, `${site.url}/groups/`);
    // Comes after the lookup has begun and before its answer, which is held back for 300 ms.
    leave();
    await answer;
  });
  // This target is no navigation service, so `navigationAdapter` goes through all its waits, 100 +
  // 200 + 300 = 600 ms, before it dispatches. Checking sooner would pass even if the link still
  // opened.
  await new Promise(resolve => setTimeout(resolve, 700)); // what opens waits for navigators up to 600 ms
  expect(opened).toEqual([]);
});

test('guests are asked to sign in for their profile', async () => {
  const { result, press } = openScreen();
  const before = await requests();
  await press(`${site.url}/fxapp/profile/`);
  expect(result.current.urlRequiresLogin(`${site.url}/fxapp/profile/`, false)).toBe(true);
  // The unchanged count shows that the profile address is dealt with without asking the site.
  expect([opened, await requests()]).toEqual([[], before]);
});

test('links from outside: those of the site open its screens, e-mails lead to the sign-up', async () => {
  // The address the app was started with, which stays the answer for the second mount below.
  platformTest.answer('links', 'launchUrl', `${site.url}/groups/`);
  const first = renderHook(() => useOutsideLinks(service), { wrapper: inApp });
  await waitFor(() => expect(opened).toEqual(['GroupsScreen']), patient);
  first.unmount();

  // The root draws anew with another language, for one: the app has followed that link already.
  renderHook(() => useOutsideLinks(service), { wrapper: inApp });
  const scheme = `${buildConfig.package_name.replaceAll('.', '')}://`;
  act(() => platformTest.raise('url', `${scheme}activation/maya@site.test:1234`));
  act(() => platformTest.raise('url', `${scheme}activation/maya@site.test`));
  act(() => platformTest.raise('url', `${scheme}invitation`));
  // A lone `%` is no valid escape, and `decodeURIComponent` throws on it; the link has to open all
  // the same.
  act(() => platformTest.raise('url', `${site.url}/forums/?from=100%`));
  await waitFor(() => expect(opened).toContain('ForumsScreen'), patient);
  // `GroupsScreen` stands here once although the hook was mounted twice. Of the four addresses
  // raised, one of the app's own opens nothing.
  expect(opened).toEqual(['GroupsScreen', 'CodeVerificationScreen', 'SignupScreen', 'ForumsScreen']);
});

test('a link that comes while the app is drawn anew, as after a switch to other eyes, opens then', async () => {
  ({ store } = await createMemberStore(site.url, 'maya'));
  renderHook(() => useOutsideLinks(service), { wrapper: inApp }).unmount();
  // Raised while no hook is mounted, so the link has to be kept until the next one mounts.
  platformTest.raise('url', `${site.url}/groups/`);
  renderHook(() => useOutsideLinks(service), { wrapper: inApp });
  await waitFor(() => expect(opened).toEqual(['GroupsScreen']), patient);
});

test('a link that came when the session was over opens when its member is back, and for nobody else', async () => {
  // Holds one lookup per round, the one made before the logout. When maya is back, the link is
  // asked about a third time, and that request gets through.
  await site.control.fault({ match: request, times: 2, hold: 'links' });
  // Who signs in next, and what should have opened by then. Ben has to come first, as `opened`
  // isn't emptied between the rounds.
  for (const [next, goal] of [
    ['ben', []],
    ['maya', ['GroupsScreen']],
  ] as const) {
    ({ store } = await createMemberStore(site.url, 'maya'));
    const before = renderHook(() => useOutsideLinks(service), { wrapper: inApp });
    act(() => platformTest.raise('url', `${site.url}/groups/`));
    // True while a link waits for its answer, so the logout below surely falls into the lookup.
    await waitFor(() => expect(before.result.current).toBe(true));
    act(() => {
      store.dispatch(makeAction('LOGOUT_REQUEST', { isOver: true }));
      store.dispatch(makeAction('LOGOUT_SUCCESS', {}));
    });
    expect(before.result.current).toBe(false);
    before.unmount();
    ({ store } = await createMemberStore(site.url, next));
    const after = renderHook(() => useOutsideLinks(service), { wrapper: inApp });
    // For ben the expected list is empty and would match at once; the pause gives a wrongly kept
    // link the time to open.
    await act(() => new Promise(resolve => setTimeout(resolve, 700))); // what opens waits for navigators
    await waitFor(() => expect(opened).toEqual(goal), patient);
    after.unmount();
  }
  // The site outlives this test, so the held requests are let go.
  await site.control.release({ name: 'links' });
});

test('a link that the site is slow to explain leaves with the back key, and doesn’t open later', async () => {
  await site.control.fault({ match: request, delay: 1000 });
  const { result } = renderHook(() => useOutsideLinks(service), { wrapper: inApp });
  act(() => platformTest.raise('url', `${site.url}/groups/?slow`));
  await waitFor(() => expect(result.current).toBe(true));
  act(() => platformTest.raise('back', null));
  expect(result.current).toBe(false);
  // 1000 ms for the delayed answer and 700 ms to outlast the 600 ms of waits for a navigator.
  await new Promise(resolve => setTimeout(resolve, 1700)); // the answer, and what waits for navigators
  expect(opened).toEqual([]);
});

test('a link from outside says when the site can’t be asked about it', async () => {
  await site.control.fault({ match: request, times: 1, answer: { status: 503, message: 'Later' } });
  renderHook(() => useOutsideLinks(service), { wrapper: inApp });
  act(() => platformTest.raise('url', `${site.url}/groups/?cut`));
  const told = () => platformTest.calls('dialogs', 'toast').map(({ args }) => args[0]);
  await waitFor(() => expect(told()).toEqual(['We can’t reach the site at the moment.']));
  // A link pressed in the app opens as a page when the lookup fails; one from outside leaves just
  // the message.
  expect(opened).toEqual([]);
});
