/**
 * @jest-environment ./site/testing/environment.ts
 */

import { waitFor } from '@testing-library/react';

import { getApi } from '@/api/getApi';
import {
  logoutRequest,
  logoutSuccess,
  signupRequested,
  socialLoginExit,
  socialLoginRequested,
} from '@/kits/session/sessionActions';
import { dialogs } from '@/platform/dialogs';
import { makeAction } from '@/store/actions';
import { Features, featureStatusesChanged } from '@/store/site/features';
import { changeNetworkStatus } from '@/store/site/network';
import { validateTokenSuccess } from '@/store/site/settings';
import { storedText, writerOf } from '@/store/storedTexts';
import { type AuthStore, createAuthStore } from '@/testing/authStore';

import { login } from './signIn';
import { logout } from './signOut';

/**
 * Derived from what `startSite` resolves to, so the table of faults further down can take its
 * types from `control.fault`.
 */
type Site = Awaited<ReturnType<typeof startSite>>;
let site: Site;
/**
 * Replaced before each test, while `site` serves the whole run; the helpers below therefore read
 * `app` when called and never keep it.
 */
let app: AuthStore;

/**
 * Matches one route of the token service, for faults and for the log alike: `path('login')` gives
 * `{ path: 'fenwix-app/auth/v2/jwt/login' }`.
 */
const path = (name: string) => ({ path: `fenwix-app/auth/v2/jwt/${name}` });
const maya = { username: 'maya', password: 'maya-pw' };
/**
 * `login` returns nothing when offline or in a network of sites; `Promise.resolve` then gives a
 * promise of undefined. A refused sign-in resolves to false and doesn't reject.
 */
const signIn = (credentials: Parameters<typeof login>[0] = maya) =>
  Promise.resolve(app.dispatch(login(credentials))?.request);
const signOut = () => app.dispatch(logout()).request;
/**
 * Gives no promise to wait for: tests have to watch the store or the news for the outcome.
 */
const checkToken = () => app.dispatch(makeAction('VALIDATE_TOKEN', {}));
/**
 * Counts what really reached the site, which the store's actions alone couldn't prove.
 */
const asked = async (name: string) => (await site.control.log({ match: path(name) })).length;

const pause = () => new Promise(resolve => setTimeout(resolve, 250));
/** Lets the answer come that the site has held back. */
const release = async (name: string) => {
  // The first pause lets the request arrive and be held, the second lets its answer reach the
  // store. Without the second, a test that expects no change would pass before the answer came.
  await pause();
  await site.control.release({ name });
  await pause();
};

beforeAll(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => undefined); // jsdom reports lost connections itself
  site = await startSite();
});
beforeEach(async () => {
  // The counts from `asked` and faults such as `times: 1` hold for a single test, so the site is
  // reset before the new store is made.
  await site.control.reset();
  app = await createAuthStore(site.url);
});
afterEach(() => app.end());

test('a sign-in brings menu, settings and member, and announces itself last', async () => {
  expect(await signIn()).toBe(true);
  // `news()` hands out the action types since it was last read. The order is that of
  // `loginProcess`: menu, settings, then the session, so that whoever reacts to `LOGIN_SUCCESS`
  // finds the rest in place.
  expect(app.news()).toEqual([
    'LOGIN_REQUEST',
    'MENU_SCREEN_LOADING_SUCCESS',
    'SETTINGS_LOADING_SUCCESS',
    'LOGIN_SUCCESS',
  ]);
  const { isLoggedIn, service, user, token } = app.auth();
  expect({ isLoggedIn, service }).toEqual({ isLoggedIn: true, service: 'email' });
  // The tokens have their own place in the state; the member's record must not carry a second
  // copy.
  expect(user).not.toHaveProperty('access_token');
  const { userObject } = app.getState().user;
  expect(userObject?.id).toBe(user?.user_id);
  expect(userObject).not.toHaveProperty('platform_user');
  // Asks the site directly with the new token, which proves that the token works and that the
  // stored name is the site's.
  const me = await getApi(app.getState().config).getUser(user?.user_id ?? 0, '1', '1', token);
  expect(me.name).toBe(userObject?.name);
});

// Each row holds a name, the credentials, a fault or undefined, and the message to show. Without a
// fault the site itself refuses the credentials. In the last row the sign-in succeeds and the
// batch after it fails; the tags in its message must be gone when it is shown.
test.each([
  [
    'wrong password',
    { username: 'maya', password: 'no' },
    undefined,
    'Error: The password you entered for “maya” is incorrect.',
  ],
  [
    'unknown account',
    { username: 'nobody', password: 'no' },
    undefined,
    'Error: The username “nobody” is not registered on this site.',
  ],
  [
    'a page in place of an answer',
    maya,
    { match: path('login'), times: 1, answer: { html: true as const } },
    'Something went wrong. Please try again.',
  ],
  [
    'a broken page',
    maya,
    { match: path('login'), times: 1, answer: { html: true as const, status: 502 } },
    'Something went wrong. Please try again.',
  ],
  [
    'no connection',
    maya,
    { match: path('login'), times: 1, answer: { cut: 'before' as const } },
    'No connection to the site. Please try again later.',
  ],
  [
    'the menu is refused',
    maya,
    {
      match: { path: 'fenwix-app/core/v1/menu/*' },
      times: 1,
      answer: { status: 500, code: 'broken', message: '<b>No menu</b> today' },
    },
    'No menu today',
  ],
])('refused: %s', async (name, credentials, fault, message) => {
  if (fault) await site.control.fault(fault);
  // False and not a rejection: `failureProcess` has already turned the error into state.
  expect(await signIn(credentials)).toBe(false);
  const { isLoggedIn, isFetching, token, errorCode, errorMessage } = app.auth();
  expect({ isLoggedIn, isFetching, token, errorMessage }).toEqual({
    isLoggedIn: false,
    isFetching: false,
    token: null,
    errorMessage: message,
  });
  // The code differs from row to row, so only its presence is checked.
  expect(errorCode).toBeTruthy();
  // Only the row about the menu gets as far as `loginProcess`, which reports the settings as
  // failed before it throws. The others fail at the first request and leave no such action.
  const isMenu = name.includes('menu');
  expect(app.news()).toEqual([
    'LOGIN_REQUEST',
    ...(isMenu ? ['SETTINGS_LOADING_ERROR'] : []),
    'LOGIN_FAILURE',
  ]);
});

test('a second press sends nothing, nor does a phone without connection', async () => {
  const first = signIn();
  // Resolves at once through `noRequest`, without waiting for the first sign-in; that one is
  // awaited separately.
  await signIn();
  await first;
  expect(await asked('login')).toBe(1);

  app.dispatch(changeNetworkStatus(false));
  // Empties the news, so that the empty list expected below speaks of the offline press alone.
  app.news();
  const alert = jest.spyOn(dialogs, 'alert').mockImplementation(() => undefined);
  // Undefined, because `login` leaves before `loginRequest` and before it asks for an API.
  expect(app.dispatch(login(maya))).toBeUndefined();
  expect(alert).toHaveBeenCalledWith('No Connection', 'Kindly go online to log in.');
  expect(app.news()).toEqual([]);
  alert.mockRestore();
});

describe('in a network of sites', () => {
  beforeEach(async () => {
    await site.control.reset({ preset: 'network' });
    // With this feature on, `login` takes its network path and returns nothing, so the tests below
    // wait for the store and not for a request.
    app.dispatch(featureStatusesChanged([[Features.MULTISITE, true]]));
    app.news();
  });

  test('the first of the member’s sites answers', async () => {
    app.dispatch(login(maya));
    await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
    expect(app.news()).toEqual([
      'LOGIN_REQUEST',
      'SITES_LOADING_SUCCESS',
      'MENU_SCREEN_LOADING_SUCCESS',
      'SETTINGS_LOADING_SUCCESS',
      'LOGIN_SUCCESS',
    ]);
  });

  test('a member without a site stays outside', async () => {
    // An empty list leaves `login` without a first site: it reports `no_sites` before it stores
    // the sites. The empty batch log below shows that no member data was asked for.
    await site.control.fault({
      match: { path: 'fenwix-app/v1/network/sites' },
      answer: { empty: 'list' },
    });
    app.dispatch(login(maya));
    await waitFor(() => expect(app.auth().errorCode).toBe('no_sites'));
    expect(app.news()).toEqual(['LOGIN_REQUEST', 'LOGIN_FAILURE']);
    expect(await site.control.log({ match: { path: 'fenwix-app/v1/batch' } })).toEqual([]);
  });
});

describe('with a provider’s account', () => {
  const google = { service: 'google', idToken: 'secret-of-google' };

  test('the secret travels in the body, and the session remembers the provider', async () => {
    app.dispatch(socialLoginRequested(google));
    // The second press shows up in the news as an action, but no second `SOCIALLOGIN_IN_PROCESS`
    // follows it.
    app.dispatch(socialLoginRequested(google));
    await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
    expect(app.auth().service).toBe('google');
    expect(app.news()).toEqual([
      'SOCIALLOGIN_REQUESTED',
      'SOCIALLOGIN_IN_PROCESS',
      'SOCIALLOGIN_REQUESTED',
      'SETTINGS_LOADING_SUCCESS',
      'SOCIALLOGIN_SUCCESS',
    ]);
    const log = await site.control.log({ match: { path: 'fx-social-login/v1/google/get_user' } });
    // Checks two things at once: a second request would add an entry to the list, and a secret in
    // the address would turn the entry to true.
    expect(log.map(({ url }) => url.includes('secret'))).toEqual([false]);
  });

  test('signs out there, too, also after a restart of the app', async () => {
    const phone = window.platformTest;
    phone?.reset();
    // `leaveProvider` signs out of Google only if the kit says that somebody is signed in there.
    phone?.answer('google', 'isSignedIn', true);
    app.dispatch(socialLoginRequested(google));
    await waitFor(() => expect(app.auth().isLoggedIn).toBe(true));
    expect(await signOut()).toBe(true);
    const calls = phone?.calls('google').map(({ name }) => name);
    expect(calls).toEqual(['isSignedIn', 'configure', 'signOut']); // the kit refuses before it is configured
    phone?.reset();
  });

  test('a site that wants to know more leads on to the sign-up', async () => {
    const request = signIn({ ...google, email: 'new@harbour.example', isSocial: true });
    // Undefined stands for neither success nor refusal: the sign-up carries on from here, so no
    // `LOGIN_FAILURE` and no error message may appear.
    expect(await request).toBeUndefined();
    expect(app.news()).toEqual(['LOGIN_REQUEST', 'SIGNUP_FIELDS_SOCIAL_LOGIN']);
    expect(app.auth()).toMatchObject({ isFetching: false, isLoggedIn: false, errorMessage: '' });
  });

  test('whoever leaves can sign in again at once', async () => {
    await site.control.fault({ match: { path: 'fx-social-login/*' }, times: 1, hold: 'google' });
    app.dispatch(socialLoginRequested(google));
    expect(app.auth().isFetching).toBe(true);
    // Gives the request time to reach the site, so that the member leaves while it is held there
    // and not before it was sent.
    await pause();
    app.dispatch(socialLoginExit());
    await waitFor(() => expect(app.auth().isFetching).toBe(false));
    // The answer to the abandoned attempt comes before the new sign-in; the service at the end
    // must be that of the new one.
    await release('google');
    expect(await signIn()).toBe(true);
    expect(app.auth().service).toBe('email');
  });
});

test('a sign-in ends a sign-up that still runs, and goes on itself', async () => {
  await site.control.fault({ match: { path: 'fenwix-app/v1/signup' }, times: 1, hold: 'signup' });
  // Both requests are held, so the test alone decides when each ends, and the states in between
  // can be observed.
  await site.control.fault({ match: path('login'), times: 1, hold: 'login' });
  app.dispatch(signupRequested({ form: [] }));
  await waitFor(() => expect(app.getState().signup.isFetching).toBe(true));
  await pause();
  // The wrong password makes the sign-in end in a refusal, hence false at the end.
  const request = signIn({ username: 'maya', password: 'no' });
  await waitFor(() => expect(app.getState().signup.isFetching).toBe(false));
  expect(app.auth().isFetching).toBe(true); // the form waits for its refusal
  await release('login');
  await release('signup');
  expect(await request).toBe(false);
});

describe('the tokens', () => {
  // Only the middle of the three parts carries data: base64 of a JSON with `exp` in seconds, while
  // `Date.now()` counts milliseconds. At 1700000000500, `token(60)` gets 1700000000 + 60 =
  // 1700000060; `token(-60)` ended a minute ago.
  const token = (seconds: number) =>
    `x.${btoa(JSON.stringify({ exp: Math.floor(Date.now() / 1000) + seconds }))}.x`;
  const good = token(60);
  const old = token(-60);
  const hold = () => site.control.fault({ match: path('access-token'), times: 1, hold: 'tokens' });

  beforeEach(async () => {
    await signIn();
    app.news();
  });

  test('are renewed while the refresh token lives, one request at a time', async () => {
    const before = app.auth();
    await site.control.clock({ forward: 60 });
    checkToken();
    // Two checks in a row must share one renewal, as the count of one request at the end confirms.
    checkToken();
    await waitFor(() => expect(app.auth().token).not.toBe(before.token));
    expect(app.auth()).toMatchObject({ isLoggedIn: true, refreshingToken: false });
    expect(app.auth().refreshToken).not.toBe(before.refreshToken);
    expect(await asked('access-token')).toBe(1);
  });

  test('of a phone whose clock is 40 days ahead are renewed all the same', async () => {
    await signOut();
    // The phone's clock can't be moved here, so the site's goes back by 40 days, 3456000 seconds.
    // Signing in again afterwards gives tokens dated by that clock, which look long expired to the
    // phone.
    await site.control.clock({ forward: -40 * 24 * 60 * 60 });
    await signIn();
    const before = app.auth();
    await site.control.clock({ forward: 60 });
    checkToken();
    await waitFor(() => expect(app.auth().token).not.toBe(before.token));
    expect(app.auth()).toMatchObject({ isLoggedIn: true, refreshingToken: false });
  });

  // The columns are access token, refresh token, whether the member stays in, and how many
  // renewals are asked for. A valid access token needs no question even beside an expired refresh
  // token; an unreadable one ends the session without a question.
  test.each([
    ['only the refresh token has expired', good, old, true, 0],
    ['both have expired', old, old, false, 1],
    ['the access token is no token', 'nonsense', good, false, 0],
    ['one never says when it ends', old, `x.${btoa('{}')}.x`, false, 1],
  ])('%s: still signed in? %#', async (_case, access, refresh, staysIn, questions) => {
    // Puts the pair into the store as a finished renewal would, so the next check judges exactly
    // these tokens.
    app.dispatch(validateTokenSuccess({ access_token: access, refresh_token: refresh }));
    app.news();
    checkToken();
    await waitFor(() => expect(app.auth()).toMatchObject({ isLoggedIn: staysIn, isLoggingOut: false }));
    expect(await asked('access-token')).toBe(questions);
    // A session that ends here also goes through the site's sign-out; one that stays must not
    // touch it.
    expect(await asked('logout')).toBe(staysIn ? 0 : 1);
  });

  test('the site no longer takes the refresh token: signed out', async () => {
    // The token looks valid on the phone, and only the site knows better. `wasEnded` is set along
    // with the sign-out.
    await site.control.tokens({ member: 'maya', revoke: true });
    checkToken();
    await waitFor(() => expect(app.auth()).toMatchObject({ isLoggedIn: false, wasEnded: true }));
  });

  // None of these answers says that the session is over, so each must leave the member signed in.
  // The fault strikes once, and the second check meets a working site.
  test.each<[string, NonNullable<Parameters<Site['control']['fault']>[0]>['answer']]>([
    ['a lost connection', { cut: 'before' }],
    ['a page in place of an answer', { html: true }],
    ['a firewall’s page', { html: true, status: 403 }],
    ['an answer without tokens', { empty: 'record' }],
    ['an answer of long ago', { body: { access_token: old, refresh_token: old } }],
    ['too many requests', { status: 429 }],
    ['a broken site', { status: 503 }],
  ])('%s signs nobody out, and the next check renews', async (_case, answer) => {
    await site.control.fault({ match: path('access-token'), times: 1, answer });
    checkToken();
    await waitFor(() => expect(app.news()).toContain('VALIDATE_TOKEN_FAILURE'));
    // `refreshingToken` has to be false again, or the next check would take the renewal for one
    // still running.
    expect(app.auth()).toMatchObject({ isLoggedIn: true, isLoggingOut: false, refreshingToken: false });
    checkToken();
    await waitFor(() => expect(app.news()).toContain('VALIDATE_TOKEN_SUCCESS'));
  });

  test('that arrive after a sign-out are dropped, also when the member is back by then', async () => {
    await hold();
    checkToken();
    // The renewal is still held at the site while the member leaves and returns; its tokens belong
    // to the old session and must not replace `current`.
    await signOut();
    await signIn({ username: 'maya', password: 'maya-pw' });
    const { token: current } = app.auth();
    await release('tokens');
    expect(app.auth()).toMatchObject({ isLoggedIn: true, token: current, refreshingToken: false });
  });

  test('outlive the change to another member’s view', async () => {
    const { token: before } = app.auth();
    await hold();
    await site.control.clock({ forward: 60 });
    checkToken();
    // Changes whose view is shown, not the session, so unlike after a sign-out the held renewal
    // must still be taken over.
    app.dispatch(makeAction('VIEW_AS_SWITCH_SUCCESS', { user: { id: 7, name: 'Ben' } }));
    await release('tokens');
    await waitFor(() => expect(app.auth().token).not.toBe(before));
    expect(app.auth().refreshingToken).toBe(false);
  });
});

describe('signing out', () => {
  test.each([
    ['goes with a sign-out that waits for no answer', false, undefined],
    ['waits for whom the site has signed out', true, 'Dear Ben'],
  ])('what was begun between members %s', async (_case, isOver, left) => {
    await signIn();
    // The key contains the writer, so it is made while the member is signed in; the same object is
    // read after the sign-out.
    const message = storedText(`messages,${writerOf(app.getState())},3`, true);
    message.keep('Dear Ben');
    // Dispatches the two actions without the `logout` thunk: no request is sent, and `isOver`
    // alone decides whether the text stays.
    app.dispatch(logoutRequest(isOver));
    app.dispatch(logoutSuccess());
    expect(message.read()).toBe(left);
  });

  // Undefined lets the site answer normally. A 401 counts as a sign-out like any other, an unknown
  // token ends the session without `cameFromLogout`, and a broken site leaves the member signed in
  // with the error code.
  test.each([
    ['the site agrees', undefined, { isLoggedIn: false, cameFromLogout: true }],
    [
      'it had ended before',
      { status: 401, code: 'rest_not_logged_in' },
      { isLoggedIn: false, cameFromLogout: true },
    ],
    [
      'the token is unknown',
      { status: 403, code: 'invalid_auth_token' },
      { isLoggedIn: false, cameFromLogout: false },
    ],
    [
      'the site is broken',
      { status: 500, code: 'broken', message: 'No.' },
      { isLoggedIn: true, errorCode: 'broken' },
    ],
  ])('%s', async (_case, answer, outcome) => {
    await signIn();
    document.cookie = 'wordpress_logged_in=maya';
    if (answer) await site.control.fault({ match: path('logout'), times: 1, answer });
    // The second call finds `isLoggingOut` set and gets `noRequest`, so the site is asked once.
    await Promise.all([signOut(), signOut()]);
    expect(app.auth()).toMatchObject({ ...outcome, isLoggingOut: false });
    expect(document.cookie.includes('maya')).toBe(outcome.isLoggedIn); // the site's pages would greet the next member
    expect(await asked('logout')).toBe(1);
  });

  test('a sign-in still under way doesn’t come through', async () => {
    await site.control.fault({ match: path('login'), times: 1, hold: 'login' });
    void signIn();
    // Comes while the sign-in is held at the site; the late answer must neither open a session nor
    // leave the form waiting.
    app.dispatch({ type: 'CHANGE_URL' });
    await release('login');
    expect(app.auth()).toMatchObject({ isLoggedIn: false, isFetching: false });
  });
});
