import type { KitRecord } from '../types';

// cancelled: no data, or code "-5"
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

// the first: iOS
export interface FacebookLogin {
  readonly available: boolean;
  initialise(appId: string): void;
  logIn(permissions: readonly string[], tracking: 'enabled' | 'limited'): Promise<{ isCancelled: boolean }>;
  authenticationToken(): Promise<KitRecord | null>;
  accessToken(): Promise<KitRecord | null>;
  logOut(): void;
}

// the second: iOS
export interface AppleSignIn {
  // cancel codes of 10.111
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
  isAuthorised(user: string): Promise<boolean>;
}

export interface OAuthRequest {
  clientId: string;
  clientSecret?: string;
  redirectUrl: string;
  scopes: readonly string[];
  issuer?: string;
  usePKCE?: boolean;
  skipCodeExchange?: boolean;
  endpoints: { authorization: string; token: string; revocation?: string; endSession?: string };
}

// makes and checks `state`
export interface OAuth {
  readonly available: boolean;
  warmUp(): Promise<void>;
  authorise(request: OAuthRequest): Promise<KitRecord>;
}
