/* oxlint-disable app/no-raw-colors -- the providers’ own */
import type { TextKey } from '@/common/text';
import * as build from '@/config/build/predicates';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import type { SocialLoginResult } from '@/kits/session/sessionActions';
import { facebook, google, twitter } from '@/platform/signIn';
import type { KitRecord } from '@/platform/types';
import { Features } from '@/store/site/features';

import {
  askApple,
  type Build,
  nameOf,
  rejectLoginProcess,
  toGoogleScopes,
  unlessCancelled,
  visitGoogle,
} from './kits';

/** Androids tell the name as the site wants it, iPhones by their own words. */
function fullNameOf(answer: KitRecord) {
  // On iPhones user can be a plain string; it has no name, so the lookup gives undefined and
  // nameOf takes over.
  const { name } = (answer.user ?? {}) as { name?: ReturnType<typeof nameOf> };
  const { firstName, lastName } = name ?? nameOf(answer);
  // Both names or neither: with only givenName 'Ada' the result is empty, and spreading it adds no
  // fields.
  return firstName && lastName ? { first_name: firstName, last_name: lastName } : {};
}

async function signInWithApple(record: Build): Promise<SocialLoginResult> {
  const answer = await askApple(record);
  // iPhones give identityToken, Androids id_token; whichever is there becomes the token.
  return { service: 'apple', token: answer.identityToken ?? answer.id_token, ...fullNameOf(answer) };
}

/**
 * Turns the kit's authentication_failed into CANCELED; errors with other codes go on to the caller
 * as they are.
 */
const signInWithTwitter = ({ social_login: ids }: Build) =>
  unlessCancelled(['authentication_failed'], async (): Promise<SocialLoginResult> => {
    const answer = await twitter.logIn(ids?.twitter_key ?? '', ids?.twitter_secret ?? '');
    const { authToken: token, authTokenSecret: secret } = answer;
    // The site gets the token and its secret as a pair, so an answer that lacks either counts as
    // cancelled. That error already has the code CANCELED and passes through unlessCancelled
    // unchanged.
    return token && secret ? { service: 'twitter', token, token_secret: secret } : rejectLoginProcess();
  });

async function signInWithFacebook({ social_login: ids }: Build): Promise<SocialLoginResult> {
  // The kit has to know the app id before logIn is called.
  facebook.initialise(ids?.facebook_id ?? '');
  try {
    const { isCancelled } = await facebook.logIn(['email'], 'enabled');
    // rejectLoginProcess throws, so after a cancel no token is asked for, yet the finally block
    // still logs out.
    const token = isCancelled ? rejectLoginProcess() : await facebook.accessToken();
    return { service: 'facebook', token: token?.accessToken };
  } finally {
    facebook.logOut(); // the phone's next member may have another account
  }
}

async function signInWithGoogle({ social_login: ids }: Build): Promise<SocialLoginResult> {
  // Play services and the configuration come first, since signIn relies on both. A fault in the
  // check is passed on before any account is touched.
  await google.hasPlayServices(true);
  google.configure({
    scopes: toGoogleScopes('plus.login', 'plus.me', 'plus.profile.emails.read'),
    webClientId: ids?.google_web_id,
    offlineAccess: false,
  });
  // visitGoogle signs out before and after the run, so the tokens must be fetched inside it, while
  // the member is still signed in.
  return visitGoogle(() =>
    unlessCancelled(['-5', '-1'], async () => {
      // No data means that the member chose no account. This ends as CANCELED, just as the kit's
      // codes -5 and -1 do.
      const { data } = await google.signIn();
      const token = data ? (await google.tokens()).accessToken : rejectLoginProcess();
      return { service: 'google', token };
    }),
  );
}

/**
 * What a page needs to offer one provider: its look, the two conditions for showing it, and the
 * sign-in itself.
 */
interface Account {
  label: TextKey;
  color: string; // the provider's own
  style: keyof GlobalStyles;
  feature: string; // by which the site switches it
  /**
   * Tells whether the app was built with what the provider needs, apart from the site's own switch
   * in feature.
   */
  isInBuild(record: Build): boolean;
  signIn(record: Build): Promise<SocialLoginResult>;
}

export type AccountProvider = 'apple' | 'twitter' | 'facebook' | 'google';

/** Accounts from elsewhere, for sites that lead with them. */
export const accounts: Readonly<Record<AccountProvider, Account>> = {
  apple: {
    label: 'login:loginApple',
    color: '#000000',
    style: 'appleLoginButton',
    feature: Features.APPLE_LOGIN,
    isInBuild: build.isSignInWithAppleEnabled,
    signIn: signInWithApple,
  },
  twitter: {
    label: 'login:loginTwitter',
    color: '#59adec',
    style: 'twitterLoginButton',
    feature: Features.TWITTER_LOGIN,
    isInBuild: build.isTwitterLoginEnabled,
    signIn: signInWithTwitter,
  },
  facebook: {
    label: 'login:loginFacebook',
    color: '#3b5a96',
    style: 'facebookLoginButton',
    feature: Features.FACEBOOK_LOGIN,
    isInBuild: build.isFacebookLoginEnabled,
    signIn: signInWithFacebook,
  },
  google: {
    label: 'login:loginGoogle',
    color: '#4184f3',
    style: 'googleLoginButton',
    feature: Features.GOOGLE_LOGIN,
    isInBuild: build.isGoogleLoginEnabled,
    signIn: signInWithGoogle,
  },
};

/**
 * Looks at own keys only, so a name such as 'toString', which every object inherits, is refused.
 * After a true result the name can index accounts.
 */
export const isAccountProvider = (name: string): name is AccountProvider => Object.hasOwn(accounts, name);
