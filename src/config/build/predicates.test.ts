/*
 * Asks each predicate twice, with the device posing first as iOS and then as Android, and compares
 * the answers with the two expected in the table. The rows hold closures, so no predicate runs
 * before the device's answer is in place.
 */
import { platformTest } from '@/platform/testing/observe';

import * as is from './predicates';

afterEach(() => platformTest.reset());

/**
 * Both switches on, so rows built with signIn turn on the provider fields alone; the row with all
 * switched off leaves these out.
 */
const everywhere = { is_enabled_ios: true, is_enabled_android: true };
const signIn = (ids: object) => ({ social_login: { ...everywhere, ...ids } });

test.each<[what: string, ask: () => boolean, ios: boolean, android: boolean]>([
  ['no switch', () => is.isEnabledForPlatform(), false, false],
  ['a switch for one system', () => is.isEnabledForPlatform({ is_enabled_ios: true }), true, false],
  ['no provider', () => is.shouldUseSocialLogin(signIn({})), false, false],
  ['Apple alone', () => is.shouldUseSocialLogin(signIn({ sign_in_with_apple_enabled: true })), true, false],
  ['Facebook', () => is.shouldUseSocialLogin(signIn({ facebook_id: '1' })), true, true],
  [
    'Facebook, all switched off',
    () => is.shouldUseSocialLogin({ social_login: { facebook_id: '1' } }),
    false,
    false,
  ],
  [
    'Google without its web client',
    () => is.isGoogleLoginEnabled(signIn({ google_ios_id: '1', google_android_id: '1' })),
    false,
    false,
  ],
  [
    'Google with a client for one system',
    () => is.isGoogleLoginEnabled(signIn({ google_web_id: '1', google_android_id: '1' })),
    false,
    true,
  ],
  ['X without its secret', () => is.isTwitterLoginEnabled(signIn({ twitter_key: '1' })), false, false],
  [
    'Intercom without an app',
    () => is.isIntercomEnabled({ intercom: { ...everywhere, intercom_app_id: null } }),
    false,
    false,
  ],
])('%s', (_what, ask, ios, android) => {
  platformTest.answer('device', 'os', 'ios');
  expect(ask()).toBe(ios);
  // The predicates read device.os on every call, so the same closure can answer differently now.
  platformTest.answer('device', 'os', 'android');
  expect(ask()).toBe(android);
});
