/*
 * Turns fields of the build record, or of a record with the same fields, into yes-or-no answers
 * about sign-in providers and services. The provider checks look only at ids and flags; the
 * platform switch is a separate question, which shouldUseSocialLogin asks first, so a filled-in id
 * isn't enough by itself. device.os is read at each call, and whatever isn't 'ios' counts as
 * Android.
 */
import { device } from '@/platform/device';

import { buildConfig } from './buildConfig';
import type { BuildConfig, PlatformSwitch, SocialLoginIds } from './types';

type WithIds = { social_login?: SocialLoginIds };

export const getReferer = () => buildConfig.server_url;
export const isTestApp = () => buildConfig.app_type === 'dev';

/** A switch of the build or of the site, for this kind of phone. */
export const isEnabledForPlatform = (record?: PlatformSwitch): boolean =>
  record?.[device.os === 'ios' ? 'is_enabled_ios' : 'is_enabled_android'] ?? false;

const isSet = (value: unknown) => typeof value === 'string' && value.length > 0;

export const isSocialLoginEnabled = ({ social_login }: WithIds) => isEnabledForPlatform(social_login);
export const isFacebookLoginEnabled = ({ social_login: ids }: WithIds) => isSet(ids?.facebook_id);
/**
 * The web client is needed on both systems, together with the phone's own: with only google_web_id
 * and google_android_id set, Android gets true and iOS false.
 */
export const isGoogleLoginEnabled = ({ social_login: ids }: WithIds) =>
  isSet(ids?.google_web_id) && isSet(device.os === 'ios' ? ids?.google_ios_id : ids?.google_android_id);
export const isTwitterLoginEnabled = ({ social_login: ids }: WithIds) =>
  isSet(ids?.twitter_key) && isSet(ids?.twitter_secret);
export const isLinkedInLoginEnabled = ({ social_login: ids }: WithIds) =>
  isSet(ids?.linkedin_id) && isSet(ids?.linkedin_secret);
export const isSignInWithAppleEnabled = ({ social_login: ids }: WithIds) =>
  ids?.sign_in_with_apple_enabled === true;
export const isMicrosoftLoginEnabled = ({ social_login: ids }: WithIds) =>
  isSet(ids?.microsoft_client_id) && isSet(ids?.microsoft_client_secret);

/**
 * A provider missing from this list doesn't make shouldUseSocialLogin true. Apple stays out
 * because its check doesn't look at the device.
 */
const providersOfBoth = [
  isFacebookLoginEnabled,
  isGoogleLoginEnabled,
  isTwitterLoginEnabled,
  isLinkedInLoginEnabled,
  isMicrosoftLoginEnabled,
];

/** Apple's own sign-in counts only on its phones. */
export const shouldUseSocialLogin = (record: WithIds): boolean =>
  isSocialLoginEnabled(record) &&
  (providersOfBoth.some(isOn => isOn(record)) || (device.os === 'ios' && isSignInWithAppleEnabled(record)));

export const isInAppPurchasesEnabled = (record: Pick<BuildConfig, 'in_app_purchases'>) =>
  isEnabledForPlatform(record.in_app_purchases);
export const isIntercomEnabled = ({ intercom }: Pick<BuildConfig, 'intercom'>) =>
  isEnabledForPlatform(intercom) && isSet(intercom?.intercom_app_id);
