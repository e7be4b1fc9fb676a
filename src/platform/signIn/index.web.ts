/*
 * Plays the providers in the browser: a sign-in asks for an address in a dialog and gives it back
 * as the token, without calling a provider. `askWho` keeps the last answer in `account`, which the
 * providers share. The token methods of Google and Facebook read it from there, so they have to
 * follow a sign-in, while Apple, OAuth and X return it directly.
 */
import { dialogs } from '../dialogs';
import { PlatformError } from '../errors';
import { observe } from '../testing/observe';
import type { AppleSignIn, FacebookLogin, GoogleSignIn, OAuth, TwitterSignIn } from './types';

/** Stands for the provider's own page. The address that is typed there serves as the token too. */
let account = '';
async function askWho(provider: string): Promise<string> {
  const typed = await dialogs.prompt({
    title: `Your ${provider} account`,
    initial: 'maya@harbour.example',
    ok: 'Continue',
    cancel: 'Cancel',
  });
  // Cancelling and a blank answer both leave an empty text, which the callers take for backing
  // out. An earlier account is forgotten then, too.
  account = typed?.trim() ?? '';
  return account;
}

export const google: GoogleSignIn = observe(
  'google',
  {
    available: true,
    hasPlayServices: async () => true,
    configure() {},
    async signIn() {
      const email = await askWho('Google');
      return email ? { data: { user: { id: email, name: email, email } } } : {};
    },
    tokens: async () => ({ idToken: account, accessToken: account }),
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
    // Tells only whether somebody was named; the two methods below give the address itself.
    logIn: async () => ({ isCancelled: !(await askWho('Facebook')) }),
    authenticationToken: async () => ({ authenticationToken: account }),
    accessToken: async () => ({ accessToken: account }),
    logOut() {},
  },
  { logIn: true, authenticationToken: true, accessToken: true },
);

export const apple: AppleSignIn = observe(
  'apple',
  {
    available: true,
    configure() {},
    async signIn() {
      const email = await askWho('Apple');
      // The code that `AppleSignIn` names for backing out; `oauth` and `twitter` use another.
      if (!email) throw new PlatformError('ERR_CANCELED', 'The member backed out');
      // Apple's kit calls the token `identityToken` on iPhones and `id_token` on Android, so both
      // names are filled.
      return { user: email, identityToken: email, id_token: email };
    },
    isAuthorised: async () => true,
  },
  { signIn: true, isAuthorised: true },
);

export const oauth: OAuth = observe(
  'oauth',
  {
    available: true,
    warmUp: async () => {},
    async authorise({ endpoints, skipCodeExchange }) {
      const email = await askWho(new URL(endpoints.authorization).hostname);
      if (!email) throw new PlatformError('authentication_failed', 'The member backed out');
      return skipCodeExchange ? { authorizationCode: email } : { accessToken: email };
    },
  },
  { warmUp: true, authorise: true },
);

export const twitter: TwitterSignIn = observe(
  'twitter',
  {
    available: true,
    async logIn() {
      const email = await askWho('X');
      if (!email) throw new PlatformError('authentication_failed', 'The member backed out');
      return { authToken: email, authTokenSecret: email };
    },
  },
  { logIn: true },
);
