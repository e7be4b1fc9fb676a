/**
 * @jest-environment ./site/testing/environment.ts
 */

import type { RunningSite } from '../server';
import { type Reply, request } from '../testing/request';

type Tokens = { access_token: string; refresh_token: string };

let site: RunningSite;
beforeAll(async () => {
  site = await startSite();
});
// One site serves all the tests here, and they move its clock, suspend a member and sign one up;
// the reset keeps a test from depending on the one before.
beforeEach(() => site.control.reset());

const post = (route: string, body: object, accessToken?: string) =>
  request(`${site.url}/wp-json/${route}`, {
    method: 'POST',
    body,
    headers: accessToken ? { accessToken } : {},
  });
const login = async (username: string, password = `${username}-pw`) =>
  post('fenwix-app/auth/v2/jwt/login', { username, password });
const tokens = async (username: string) => (await login(username)).body as Tokens;
const refresh = (refresh_token: string) => post('fenwix-app/auth/v2/jwt/access-token', { refresh_token });
/**
 * Every status but 200 reads as 'guest', so 'guest' says that the token doesn't open the member's
 * own record, not why.
 */
const whoIs = async (accessToken: string) => {
  const url = `${site.url}/wp-json/fenwix/v1/members/me`;
  const { status, body } = await request(url, { headers: { accessToken } });
  return status === 200 ? (body as { mention_name: string }).mention_name : 'guest';
};

// A row without a code is a login that must succeed. Its body is compared with user_id 3, so such
// rows must all be maya; the second one signs in by mail address, partly in capitals.
test.each([
  ['maya', 'maya-pw', 200, undefined],
  ['MAYA@harbour.example', 'maya-pw', 200, undefined],
  ['maya', 'wrong', 403, 'incorrect_password'],
  ['nobody', 'x', 403, 'invalid_username'],
  ['pavel', 'pavel-pw', 403, 'fxapp_auth_require_activation'],
  ['sven', 'sven-pw', 403, 'fxapp_rest_user_suspended'],
])('%s with %s: %i %s', async (name, password, status, code) => {
  expect(await login(name, password)).toMatchObject({ status, body: code ? { code } : { user_id: 3 } });
});

test('tokens expire, and a refresh token gives new ones more than once', async () => {
  const { access_token, refresh_token } = await tokens('maya');
  // 25 hours is past the 24 of an access token but well within the 30 days of a refresh token.
  await site.control.clock({ forward: 25 * 60 * 60 });
  expect(await whoIs(access_token)).toBe('guest');
  // Both requests carry the same refresh token at once: using it must not use it up, nor may one
  // answer spoil the tokens of the other.
  const [one, other] = await Promise.all([refresh(refresh_token), refresh(refresh_token)]);
  expect(await whoIs((one.body as Tokens).access_token)).toBe('maya');
  expect(await whoIs((other.body as Tokens).access_token)).toBe('maya');
  expect(await refresh(access_token)).toMatchObject({ status: 401, body: { code: 'invalid_auth_token' } });
  // Added to the 25 hours, this takes the clock 32 days and an hour past the login, beyond the
  // refresh token's 30 days.
  await site.control.clock({ forward: 31 * 24 * 60 * 60 });
  expect((await refresh(refresh_token)).status).toBe(401);
});

test('signing out ends the session alone; a second time counts as done already', async () => {
  // Two logins of one member make two sessions, which is what lets the tablet go on after the
  // phone has signed out.
  const [phone, tablet] = [await tokens('maya'), await tokens('maya')];
  const out = () => post('fenwix-app/auth/v2/jwt/logout', { refresh_token: phone.refresh_token });
  expect((await out()).status).toBe(200);
  expect(await out()).toMatchObject({ status: 401, body: { code: 'rest_not_logged_in' } });
  expect((await refresh(phone.refresh_token)).status).toBe(401);
  // The logout was sent the refresh token alone, but the access token holds the same session id
  // and ends with it.
  expect(await whoIs(phone.access_token)).toBe('guest');
  expect(await whoIs(tablet.access_token)).toBe('maya');
});

test('a suspended member is out everywhere', async () => {
  const { access_token, refresh_token } = await tokens('ben');
  // The tokens must be fetched before this change, since a suspended member cannot log in, as sven
  // shows above.
  await site.control.row({ table: 'members', id: 4, change: { isSuspended: true } });
  const code = 'fxapp_rest_user_suspended';
  expect(await post('fenwix/v1/activity', {}, access_token)).toMatchObject({ status: 403, body: { code } });
  expect((await refresh(refresh_token)).status).toBe(401);
});

test('only moderators see the site as somebody else, until it is restored', async () => {
  const change = (body: object, token: string) => post('fenwix-app/auth/v1/jwt/switch', body, token);
  const { access_token: admin } = await tokens('admin');
  const asNia = { action: 'switch', switch_user_id: '7' };
  expect((await change(asNia, (await tokens('maya')).access_token)).status).toBe(403);
  expect((await change(asNia, admin)).status).toBe(200);
  // The token is still the administrator's own. Who is viewed is kept on the site's side, so the
  // same token reads as nia until the restore.
  expect(await whoIs(admin)).toBe('nia');
  const { header }: Reply = await request(`${site.url}/wp-json/fenwix/v1/groups`, {
    headers: { accessToken: admin },
  });
  expect(header('fxapp-switched-user')).toBe('7');
  expect((await change({ action: 'restore' }, admin)).status).toBe(200);
  expect(await whoIs(admin)).toBe('admin');
  expect(await change({ action: 'restore' }, admin)).toMatchObject({
    body: { code: 'rest_fxapp_not_switched' },
  });
});

test('a new member signs up, gets a code and is in; a forgotten password is replaced by mail', async () => {
  const form = {
    signup_email: 'olga@example.org',
    signup_email_confirm: 'olga@example.org',
    signup_password: 'secret-1',
    signup_password_confirm: 'secret-1',
    field_1: 'Olga',
    field_3: 'maya',
    field_4: 'gardener',
  };
  // A refused signup still has status 200; the code and the message under the field tell it from a
  // success.
  expect(await post('fenwix-app/v1/signup', form)).toMatchObject({
    status: 200,
    body: { code: 'bp_rest_register_errors', message: { field_3: expect.stringContaining('exists') } },
  });
  const signup = await post('fenwix-app/v1/signup', { ...form, field_3: 'olga' });
  expect(signup.body).toMatchObject({ success: true, data: { user_email: 'olga@example.org' } });
  const [activation] = await site.control.mail();
  const verified = await post('fenwix-app/auth/v2/verify', {
    email: 'olga@example.org',
    code: activation?.code,
  });
  expect(await whoIs((verified.body as Tokens).access_token)).toBe('olga');

  await post('fenwix-app/auth/v1/forgot', { user_login: 'olga' });
  // The activation mail was sent earlier in this test, so the link is taken from the last mail.
  const link = new URL((await site.control.mail()).at(-1)?.link ?? '');
  const key = { key: link.searchParams.get('key'), login: 'olga' };
  // Called twice with one key: the first call replaces the password, the second must find the key
  // spent.
  const reset = () =>
    post('fenwix-app/auth/v1/reset-password', { ...key, password: 'secret-2', confirm_password: 'secret-2' });
  expect((await reset()).status).toBe(200);
  expect(await reset()).toMatchObject({ status: 400, body: { code: 'invalid_password_reset_key' } });
  expect((await login('olga', 'secret-1')).status).toBe(403);
  expect((await login('olga', 'secret-2')).status).toBe(200);
});
