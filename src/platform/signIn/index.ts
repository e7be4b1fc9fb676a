/*
 * Signs members in on phones, through the kits of Google, Facebook and Apple or on a provider's
 * page in the browser. `oauth` makes a proof, shows the page, checks the address that comes back
 * against that proof, and exchanges the code unless told not to. `twitter` lends the same browser
 * and random texts to `signInWithSecret`, which makes the steps of the older protocol. No proof is
 * kept between calls, so each attempt stands for itself.
 */
import type * as AppleKit from '@invertase/react-native-apple-authentication';
import type * as GoogleKit from '@react-native-google-signin/google-signin';
import Constants from 'expo-constants';
import { CryptoDigestAlgorithm, CryptoEncoding, digest, digestStringAsync } from 'expo-crypto';
import * as WebBrowser from 'expo-web-browser';
import { Platform } from 'react-native';
import type * as FacebookKit from 'react-native-fbsdk-next';

import { PlatformError } from '../errors';
import { http } from '../http';
import { attempt, optionalKit, quietly } from '../kit';
import { random } from '../random';
import type { KitRecord } from '../types';
import { authorisationAddress, exchangeCode, type Proof, readReturn } from './authorisation';
import { signInWithSecret } from './signedRequests';
import type { AppleSignIn, FacebookLogin, GoogleSignIn, OAuth, TwitterSignIn } from './types';

/**
 * The `require` stands in a function, so that importing this module does not load the kit by
 * itself. The imports of the kits above are of types only and leave no code behind.
 */
const googleKit = optionalKit(
  'Google sign-in',
  () => require('@react-native-google-signin/google-signin') as typeof GoogleKit,
  'GoogleSignin',
);

export const google: GoogleSignIn = {
  // Asked at each reading, not once when the module loads.
  get available() {
    return googleKit.available;
  },
  hasPlayServices: offerUpdate =>
    googleKit.call(({ GoogleSignin }) =>
      GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: offerUpdate }),
    ),
  // Copies the read-only list, as the kit's type wants one that may be changed. Without scopes the
  // field is left out instead of being passed as undefined.
  configure: ({ scopes, ...options }) =>
    googleKit.tell(({ GoogleSignin }) =>
      GoogleSignin.configure({ ...options, ...(scopes && { scopes: [...scopes] }) }),
    ),
  signIn: () =>
    googleKit.call(async ({ GoogleSignin }) => {
      const { data } = await GoogleSignin.signIn();
      // A member who backs out leaves `data` null; the result is then an object without that
      // field.
      return data ? { data: { ...data } } : {};
    }),
  tokens: () => googleKit.call(({ GoogleSignin }) => GoogleSignin.getTokens()),
  isSignedIn: () => googleKit.call(({ GoogleSignin }) => GoogleSignin.hasPreviousSignIn()),
  signOut: () =>
    googleKit.call(async ({ GoogleSignin }) => {
      await GoogleSignin.signOut();
    }),
};

const facebookKit = optionalKit(
  'Facebook login',
  () => require('react-native-fbsdk-next') as typeof FacebookKit,
  'LoginManager',
);

/** The kit gives its tokens as instances of classes. */
const toRecord = (token: object): KitRecord => Object.fromEntries(Object.entries(token));

export const facebook: FacebookLogin = {
  get available() {
    return facebookKit.available;
  },
  initialise: appId =>
    facebookKit.tell(({ Settings }) => {
      Settings.setAppID(appId);
      Settings.initializeSDK();
    }),
  logIn: (permissions, tracking) =>
    facebookKit.call(async ({ LoginManager }) => {
      const { isCancelled } = await LoginManager.logInWithPermissions([...permissions], tracking);
      return { isCancelled };
    }),
  authenticationToken: () =>
    facebookKit.call(async ({ AuthenticationToken }) => {
      const token = await AuthenticationToken.getAuthenticationTokenIOS();
      // A missing token goes on as null, since `toRecord` would throw on it.
      return token && toRecord(token);
    }),
  accessToken: () =>
    facebookKit.call(async ({ AccessToken }) => {
      const token = await AccessToken.getCurrentAccessToken();
      return token && toRecord(token);
    }),
  logOut: () => facebookKit.tell(({ LoginManager }) => LoginManager.logOut()),
};

const appleKit = optionalKit(
  'Apple sign-in',
  () => require('@invertase/react-native-apple-authentication') as typeof AppleKit,
  'appleAuth',
);
const isIos = Platform.OS === 'ios';

export const apple: AppleSignIn = {
  get available() {
    // Stays false when the callback is not run. It is returned right after `tell`, so the callback
    // must not become asynchronous.
    let isSupported = false;
    appleKit.tell(kit => {
      isSupported = (isIos ? kit.appleAuth : kit.appleAuthAndroid).isSupported;
    });
    return isSupported;
  },
  // Response type and scope are set here from the kit's own constants; the caller's `responseType`
  // and `scope` are not read.
  configure: ({ clientId, redirectUri, nonce, state }) =>
    appleKit.tell(({ appleAuthAndroid }) =>
      appleAuthAndroid.configure({
        clientId,
        redirectUri,
        nonce,
        state,
        responseType: appleAuthAndroid.ResponseType.ALL,
        scope: appleAuthAndroid.Scope.ALL,
      }),
    ),
  signIn: () =>
    appleKit.call(async ({ appleAuth, appleAuthAndroid }) => {
      // The kit has separate objects for the two systems: on Android `configure` has set the
      // details beforehand, on iPhones they go with the request.
      if (!isIos) return { ...(await appleAuthAndroid.signIn()) };
      const { Operation, Scope } = appleAuth;
      return {
        ...(await appleAuth.performRequest({
          requestedOperation: Operation.LOGIN,
          requestedScopes: [Scope.FULL_NAME, Scope.EMAIL],
          nonceEnabled: false,
        })),
      };
    }),
  isAuthorised: user =>
    appleKit.call(
      async ({ appleAuth }) =>
        (await appleAuth.getCredentialStateForUser(user)) === appleAuth.State.AUTHORIZED,
    ),
};

/**
 * Makes base64 that can stand in an address unencoded: `a+b/c=` becomes `a-b_c`.
 */
const toUrlSafe = (base64: string) => base64.replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
/**
 * 32 bytes make 44 signs of base64, the last of them `=`, so 43 are left: the fewest that PKCE
 * allows for a verifier.
 */
const randomText = () => toUrlSafe(btoa(String.fromCharCode(...random.bytes(32))));

async function newProof(withVerifier: boolean): Promise<Proof> {
  const state = randomText();
  // Even without a verifier the state is needed, as `readReturn` compares it.
  if (!withVerifier) return { state };
  const verifier = randomText();
  const hashed = await digestStringAsync(CryptoDigestAlgorithm.SHA256, verifier, {
    encoding: CryptoEncoding.BASE64,
  });
  // The page's address carries the hash only. The verifier follows with the code, so whoever
  // catches the code alone cannot turn it into a token.
  return { state, verifier, challenge: toUrlSafe(hashed) };
}

/**
 * The scheme can be a text, a list or missing: `'a'` and `['a', 'b']` both give `a`, a missing one
 * gives undefined.
 */
const ownScheme = () => [Constants.expoConfig?.scheme ?? []].flat()[0];

/**
 * Opens a provider's page in the browser until an address of the app's own scheme is called. On iPhones the browser then
 * knows nobody: the phone's next member would get in with the account of the one before. Androids have no such session.
 */
async function showPage(address: string): Promise<string> {
  const result = await WebBrowser.openAuthSessionAsync(address, `${ownScheme()}://`, {
    preferEphemeralSession: true,
  });
  // Whatever else ends the session, such as cancelling or dismissing it, becomes one error code.
  if (result.type !== 'success')
    throw new PlatformError('authentication_failed', 'The member closed the browser');
  return result.url;
}

/**
 * The redirect address is one of the site's, which then sends the member back by the app's own scheme. Kits
 * for this protocol wait for the redirect address itself, so the few steps are made here.
 */
export const oauth: OAuth = {
  available: true,
  warmUp: async () => {
    // Only Androids can warm up the browser. The call is not awaited, so it holds up nobody.
    if (!isIos) quietly('Warming up the browser', () => WebBrowser.warmUpAsync());
  },
  authorise: request =>
    attempt(async () => {
      // A request that does not mention `usePKCE` gets a verifier; only `false` goes without.
      const proof = await newProof(request.usePKCE ?? true);
      const address = await showPage(authorisationAddress(request, proof));
      const authorised = readReturn(address, proof, request);
      // Without the exchange the caller gets the code together with its verifier, if there is one,
      // and needs both to fetch the tokens elsewhere.
      return request.skipCodeExchange ? authorised : exchangeCode(http, request, authorised);
    }),
};

export const twitter: TwitterSignIn = {
  available: true,
  logIn: (key, secret) =>
    attempt(() =>
      signInWithSecret({ key, secret }, `${ownScheme()}://oauth/redirect`, {
        http,
        // Gives bytes, not text: HMAC hashes the first digest once more, and that has to be its
        // raw form.
        sha1: bytes => digest(CryptoDigestAlgorithm.SHA1, bytes),
        nonce: randomText,
        showPage,
      }),
    ),
};
