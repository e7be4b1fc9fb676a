/*
 * Signs a member in with one of six providers and shapes the answer into the fields that the site
 * expects for it. Google, Facebook and Apple go through their kits, the other three through an
 * OAuth page whose redirect leads by the site back to the app. Each flow takes its ids from the
 * build and rejects with CANCELED when the member backs out; other errors keep their codes. The
 * flows table at the end is how callers choose one by provider.
 */
import type { SocialLoginResult } from '@/kits/session/sessionActions';
import { device } from '@/platform/device';
import { PlatformError } from '@/platform/errors';
import { apple, facebook, google, oauth } from '@/platform/signIn';
import type { OAuthRequest } from '@/platform/signIn/types';

import {
  askApple,
  type Build,
  nameOf,
  rejectLoginProcess,
  toGoogleScopes,
  unlessCancelled,
  visitGoogle,
} from './kits';
import type { SocialProvider } from './providers';

type Flow = (build: Build) => Promise<SocialLoginResult>;

/**
 * The kit is checked and configured before visitGoogle starts. unlessCancelled encloses all of it,
 * so a -5 from any step becomes CANCELED.
 */
export const googleAuth: Flow = ({ social_login: ids = {} }) =>
  unlessCancelled(['-5'], async () => {
    await google.hasPlayServices(true);
    google.configure({
      offlineAccess: false,
      iosClientId: ids.google_ios_id,
      scopes: toGoogleScopes('plus.login', 'plus.me'),
    });
    return visitGoogle(async () => {
      const { data } = await google.signIn();
      if (!data) return rejectLoginProcess();
      const tokens = await google.tokens();
      // The named fields come after the spread, so a field of the same name in the kit's answer
      // can't replace them.
      return { ...tokens, service: 'google', access_token: tokens.accessToken };
    });
  });

export const facebookAuth: Flow = async ({ social_login: ids = {} }) => {
  facebook.initialise(ids.facebook_id ?? '');
  try {
    const { isCancelled } = await facebook.logIn(['public_profile', 'email'], 'enabled');
    if (isCancelled) return rejectLoginProcess();
    // Only iPhones are asked for an authentication token. If there is none, the access token is
    // fetched as on Android.
    const ofIos = device.os === 'ios' ? await facebook.authenticationToken() : null;
    const token = ofIos ?? (await facebook.accessToken());
    if (!token) throw new PlatformError('no_token', 'Facebook gave no token');
    // access_token carries whichever kind was found, the authentication token first, while the
    // spread keeps the kit's own fields such as userID.
    return { ...token, service: 'facebook', access_token: token.authenticationToken ?? token.accessToken };
  } finally {
    facebook.logOut(); // the phone's next member may have another account
  }
};

/**
 * Makes org.example.harbour into orgexampleharbour, the scheme by which the site's redirect opens
 * the app.
 */
const schemeOf = ({ bundleid }: Build) => bundleid.replaceAll('.', '');

/** The site knows these addresses as they stand: nothing in them is encoded. */
const toLoginPage = (build: Build, service: SocialProvider) =>
  `${build.server_url}/wp-login.php?fx_app_redirect_schema=${schemeOf(build)}://oauth/redirect&fx_social_login=${service}`;

/**
 * The browser-based flows all go through here, so a cancel has the same two codes for each of
 * them.
 */
const authorise = (request: OAuthRequest) =>
  unlessCancelled(['authentication_failed', 'authentication_error'], () => oauth.authorise(request));

export const twitterAuth: Flow = async build => {
  // Goes without forSite: the answer already holds an access token, which is renamed to the field
  // the site reads.
  const { accessToken, ...rest } = await authorise({
    clientId: build.social_login?.twitter_key ?? '',
    clientSecret: build.social_login?.twitter_secret,
    redirectUrl: toLoginPage(build, 'twitter'),
    scopes: ['users.read', 'tweet.read'],
    issuer: 'https://api.twitter.com',
    endpoints: {
      authorization: 'https://twitter.com/i/oauth2/authorize',
      token: 'https://api.twitter.com/2/oauth2/token',
      revocation: 'https://api.twitter.com/2/oauth2/revoke',
    },
  });
  return { ...rest, service: 'twitter', access_token: accessToken };
};

/** The site exchanges the code by itself. */
const forSite = { usePKCE: false, skipCodeExchange: true };

/**
 * The result carries an authorizationCode rather than a token, because forSite skips the exchange.
 * service is set last, so the answer can't override it.
 */
export const linkedInAuth: Flow = async build => ({
  ...(await authorise({
    ...forSite,
    clientId: build.social_login?.linkedin_id ?? '',
    clientSecret: build.social_login?.linkedin_secret,
    redirectUrl: toLoginPage(build, 'linkedin'),
    scopes: ['openid', 'profile', 'email'],
    prompt: 'login',
    endpoints: {
      authorization: 'https://www.linkedin.com/oauth/v2/authorization',
      token: 'https://www.linkedin.com/oauth/v2/accessToken',
      endSession: 'https://www.linkedin.com/m/logout',
    },
  })),
  service: 'linkedin',
});

export const microsoftAuth: Flow = async build => {
  const { social_login: ids = {} } = build;
  // With 'custom_tenant' and the value 'harbour', host ends in /harbour/oauth2/v2.0; for other
  // settings it ends in /common/oauth2/v2.0.
  const tenant = ids.microsoft_tenant === 'custom_tenant' ? ids.microsoft_custom_tenant_value : 'common';
  const host = `https://login.microsoftonline.com/${tenant}/oauth2/v2.0`;
  // Awaited before the request, so that the browser is ready when the page is to open.
  await oauth.warmUp();
  const result = await authorise({
    ...forSite,
    clientId: ids.microsoft_client_id ?? '',
    redirectUrl: `${build.server_url}/wp-json/fx-social-login/v1/microsoft/redirect_uri?fx_app_redirect_schema=${schemeOf(build)}&fx_social_login=microsoft`,
    scopes: ['openid', 'profile', 'User.Read'],
    prompt: 'select_account',
    endpoints: { authorization: `${host}/authorize`, token: `${host}/token` },
  });
  return { ...result, service: 'microsoft' };
};

export const appleAuth: Flow = async build => {
  const result = await askApple(build);
  // Androids pass on the whole answer, including the code, with id_token as the access token. The
  // check below is for iPhones.
  if (device.os === 'android') return { ...result, service: 'apple', access_token: result.id_token };
  // Asks Apple by the user id whether the account still allows this app; a token alone isn't
  // enough to go on.
  if (!(await apple.isAuthorised(String(result.user))))
    throw new PlatformError('not_authorised', 'Apple no longer lets this account sign in here');
  // nameOf leaves the parts undefined that Apple didn't tell, so the site may get a first name
  // without a last one.
  return { service: 'apple', token: result.identityToken, user: { name: nameOf(result) } };
};

/**
 * Typed over all providers, so one without a flow doesn't compile.
 */
export const flows: Readonly<Record<SocialProvider, Flow>> = {
  google: googleAuth,
  facebook: facebookAuth,
  twitter: twitterAuth,
  linkedin: linkedInAuth,
  apple: appleAuth,
  microsoft: microsoftAuth,
};
