/*
 * Runs the sign-in flows against scripted kits and checks what reaches the site, how cancels and
 * other faults come out, and which addresses the OAuth requests carry. Further tests cover
 * Google's sign-out around each visit, shared with the accounts of the other page, and the
 * conditions under which a provider is offered. Each test scripts the phone first, then runs the
 * flow; the reset afterwards keeps answers from leaking into the next test.
 */
import type { BuildConfig } from '@/config/build/types';
import { device } from '@/platform/device';
import type { OAuthRequest } from '@/platform/signIn/types';

import { accounts } from './accounts';
import { flows } from './flows';
import { isProviderEnabled, type SocialProvider } from './providers';

/**
 * Holds settings for every provider, so each flow runs on the same build. The dots in bundleid and
 * the custom tenant matter to the test of the addresses below.
 */
const build = {
  server_url: 'https://harbour.example',
  bundleid: 'org.example.harbour',
  social_login: {
    google_web_id: 'web',
    google_android_id: 'android',
    facebook_id: '1',
    twitter_key: 'key',
    twitter_secret: 'secret',
    linkedin_id: 'id',
    linkedin_secret: 'secret',
    sign_in_with_apple_enabled: true,
    microsoft_client_id: 'id',
    microsoft_client_secret: 'secret',
    microsoft_tenant: 'custom_tenant',
    microsoft_custom_tenant_value: 'harbour',
  },
} as unknown as BuildConfig;

const phone = window.platformTest!;
afterEach(() => phone.reset());

test.each<[SocialProvider, () => void, object]>([
  [
    'google',
    () => {
      // An empty user is enough: the flow only asks whether data is there, then fetches the
      // tokens.
      phone.answer('google', 'signIn', { data: { user: {} } });
      phone.answer('google', 'tokens', { idToken: 'i', accessToken: 'a' });
    },
    { access_token: 'a', idToken: 'i' },
  ],
  [
    'facebook',
    () => {
      phone.answer('facebook', 'logIn', { isCancelled: false });
      phone.answer('facebook', 'accessToken', { accessToken: 'a', userID: 'u' });
    },
    { access_token: 'a', userID: 'u' },
  ],
  [
    'twitter',
    () => phone.answer('oauth', 'authorise', { accessToken: 'a', scopes: [] }),
    { access_token: 'a', scopes: [] },
  ],
  [
    'linkedin',
    () => phone.answer('oauth', 'authorise', { authorizationCode: 'c' }),
    { authorizationCode: 'c' },
  ],
  [
    'microsoft',
    () => phone.answer('oauth', 'authorise', { authorizationCode: 'c' }),
    { authorizationCode: 'c' },
  ],
  [
    'apple',
    () => phone.answer('apple', 'signIn', { id_token: 'i', code: 'c' }),
    { access_token: 'i', code: 'c' },
  ],
])('%s: the site gets what the provider gave', async (provider, prepare, given) => {
  prepare();
  // toMatchObject allows further fields, as the flows pass on more than the ones named here.
  await expect(flows[provider](build)).resolves.toMatchObject({ service: provider, ...given });
});

test('on iPhones Apple gives the name apart', async () => {
  // The Apple row in the table above expects the Android form, so this test switches the system
  // first.
  phone.answer('device', 'os', 'ios');
  phone.answer('apple', 'signIn', { identityToken: 'i', user: 'u', fullName: { givenName: 'Ada' } });
  // Without this the flow would end with not_authorised, since iPhones are asked whether the
  // account is still valid.
  phone.answer('apple', 'isAuthorised', true);
  expect(device.os).toBe('ios');
  await expect(flows.apple(build)).resolves.toEqual({
    service: 'apple',
    token: 'i',
    user: { name: { firstName: 'Ada', lastName: undefined } },
  });
});

test.each([
  ['the usual form', () => flows.google(build)],
  ['the page of accounts', () => accounts.google.signIn(build)],
])('Google asks each member who they are: %s', async (_name, signIn) => {
  // Plays the account that the kit remembers, and starts out filled, as on a phone where someone
  // is still signed in.
  let kept = 'of an earlier version';
  let next = 'maya';
  phone.answer('google', 'signIn', async () => {
    // Takes the next member only if nobody is remembered. Without the sign-out before the visit,
    // the first result would hold 'of an earlier version' instead of 'maya'.
    kept ||= next;
    return { data: { user: {} } };
  });
  // Reads the account at the moment of the call, so tokens fetched after the sign-out would come
  // back empty.
  phone.answer('google', 'tokens', async () => ({ idToken: kept, accessToken: kept }));
  phone.answer('google', 'signOut', async () => {
    kept = '';
  });
  expect(Object.values(await signIn())).toContain('maya');
  expect(kept).toBe(''); // whatever the site says to it, and however the session ends
  next = 'ben';
  // 'ben' gets in only because the first visit ended with a sign-out.
  expect(Object.values(await signIn())).toContain('ben');
});

// The kits tell of a cancel in different ways: an answer without data, a flag, a code, the number
// 1001, which is compared as text, or only a message.
test.each<[SocialProvider, () => void]>([
  ['google', () => phone.answer('google', 'signIn', {})],
  ['google', () => phone.fail('google', 'signIn', '-5')],
  ['facebook', () => phone.answer('facebook', 'logIn', { isCancelled: true })],
  ['twitter', () => phone.fail('oauth', 'authorise', 'authentication_failed')],
  ['apple', () => phone.fail('apple', 'signIn', 1001)],
  ['apple', () => phone.fail('apple', 'signIn', 'x', 'E_SIGNIN_CANCELLED_ERROR')],
])('%s: a member who backs out is no failure', async (provider, prepare) => {
  prepare();
  await expect(flows[provider](build)).rejects.toMatchObject({ code: 'CANCELED' });
});

test('another fault is told as it is', async () => {
  // This code isn't among those that count as a cancel, so it must arrive unchanged.
  phone.fail('oauth', 'authorise', 'state_mismatch');
  await expect(flows.linkedin(build)).rejects.toMatchObject({ code: 'state_mismatch' });
});

test('the way back leads by the site to the app', async () => {
  const asked: OAuthRequest[] = [];
  // Keeps each request and answers with an empty object, as only the addresses are of interest
  // here.
  phone.answer('oauth', 'authorise', async request => {
    asked.push(request);
    return {};
  });
  await flows.twitter(build);
  await flows.microsoft(build);
  // org.example.harbour loses its dots and becomes the scheme orgexampleharbour. The custom
  // tenant's value, harbour, stands in the token address where 'common' would be otherwise.
  expect(asked).toMatchObject([
    {
      redirectUrl:
        'https://harbour.example/wp-login.php?fx_app_redirect_schema=orgexampleharbour://oauth/redirect&fx_social_login=twitter',
    },
    {
      redirectUrl:
        'https://harbour.example/wp-json/fx-social-login/v1/microsoft/redirect_uri?fx_app_redirect_schema=orgexampleharbour&fx_social_login=microsoft',
      endpoints: { token: 'https://login.microsoftonline.com/harbour/oauth2/v2.0/token' },
    },
  ]);
});

test('a provider needs the site’s word and the build’s', () => {
  const ofSite = { enabled_providers: ['google'] };
  expect(isProviderEnabled('google', ofSite, build)).toBe(true);
  expect(isProviderEnabled('facebook', ofSite, build)).toBe(false);
  // The site's word is there, but the web id alone doesn't make Google part of the build.
  expect(isProviderEnabled('google', ofSite, { social_login: { google_web_id: 'web' } })).toBe(false);
  // With the settings complete, a phone without the kit still rules the provider out.
  phone.answer('google', 'available', false);
  expect(isProviderEnabled('google', ofSite, build)).toBe(false);
});
