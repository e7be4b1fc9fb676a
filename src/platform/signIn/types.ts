import type { KitRecord } from '../types';

/** A member who backs out gives no data, or the code "-5". */
export interface GoogleSignIn {
  readonly available: boolean;
  hasPlayServices(offerUpdate: boolean): Promise<boolean>;
  configure(options: {
    scopes?: readonly string[];
    offlineAccess?: boolean;
    webClientId?: string;
    iosClientId?: string;
  }): void;
  signIn(): Promise<{ data?: KitRecord & { user: KitRecord } }>;
  tokens(): Promise<{ idToken: string; accessToken: string }>;
  isSignedIn(): Promise<boolean>;
  signOut(): Promise<void>;
}

export interface FacebookLogin {
  readonly available: boolean;
  initialise(appId: string): void;
  logIn(permissions: readonly string[], tracking: 'enabled' | 'limited'): Promise<{ isCancelled: boolean }>;
  authenticationToken(): Promise<KitRecord | null>; // iOS
  accessToken(): Promise<KitRecord | null>;
  logOut(): void;
}

/** A member who backs out gives the code "ERR_CANCELED" or 1001, on Android "EUNSPECIFIED" or the message "E_SIGNIN_CANCELLED_ERROR". */
export interface AppleSignIn {
  readonly available: boolean;
  configure(options: {
    clientId: string;
    redirectUri: string;
    responseType: 'all';
    scope: 'all';
    nonce: string;
    state: string;
  }): void; // Android
  signIn(): Promise<KitRecord>;
  isAuthorised(user: string): Promise<boolean>; // iOS
}

export interface OAuthRequest {
  clientId: string;
  clientSecret?: string;
  redirectUrl: string;
  scopes: readonly string[];
  prompt?: 'login' | 'select_account'; // asks for the account, whoever is signed in with the provider in the browser
  issuer?: string;
  usePKCE?: boolean;
  skipCodeExchange?: boolean;
  endpoints: { authorization: string; token: string; revocation?: string; endSession?: string };
}

/** Signing in on the provider's page. A member who closes it gives the code "authentication_failed". */
export interface OAuth {
  readonly available: boolean;
  warmUp(): Promise<void>;
  authorise(request: OAuthRequest): Promise<KitRecord>;
}

/** X with a token and its secret. A member who backs out gives the code "authentication_failed". */
export interface TwitterSignIn {
  readonly available: boolean;
  logIn(key: string, secret: string): Promise<{ authToken?: string; authTokenSecret?: string }>;
}
