import { PlatformError } from '../errors';
import { observe } from '../testing/observe';
import type { AppleSignIn, FacebookLogin, GoogleSignIn, OAuth } from './types';

// Without an answer set by a test the member backs out of every sign-in.

export const google: GoogleSignIn = observe(
  'google',
  {
    available: true,
    hasPlayServices: async () => true,
    configure() {},
    signIn: async () => ({}),
    tokens: async () => ({ idToken: '', accessToken: '' }),
    isSignedIn: async () => false,
    signOut: async () => {},
  },
  { hasPlayServices: true, signIn: true, tokens: true, isSignedIn: true, signOut: true },
);

export const facebook: FacebookLogin = observe(
  'facebook',
  {
    available: true,
    initialise() {},
    logIn: async () => ({ isCancelled: true }),
    authenticationToken: async () => null,
    accessToken: async () => null,
    logOut() {},
  },
  { logIn: true, authenticationToken: true, accessToken: true },
);

export const apple: AppleSignIn = observe(
  'apple',
  {
    available: true,
    configure() {},
    signIn: () => Promise.reject(new PlatformError('ERR_CANCELED', 'The member backed out')),
    isAuthorised: async () => true,
  },
  { signIn: true, isAuthorised: true },
);

export const oauth: OAuth = observe(
  'oauth',
  {
    available: true,
    warmUp: async () => {},
    authorise: () => Promise.reject(new PlatformError('authentication_failed', 'The member backed out')),
  },
  { warmUp: true, authorise: true },
);
