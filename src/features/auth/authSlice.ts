/*
 * Reduces the actions of signing in, renewing tokens and signing out to one auth state, and shapes
 * that state for storage. A successful answer is parsed into a session, or ends signed out with an
 * error if it can't be parsed. Signing out takes two steps, a request and then its success or
 * failure. What is read back from storage is marked as restored until a sign-in begins or the
 * state is reset.
 */
import { toTokenRecord } from '@/kits/session/tokens';
import type { TokenRecord } from '@/records/auth';
import { type AnyAction, isAction } from '@/store/actions';

export interface AuthState {
  isLoggedIn: boolean;
  /**
   * The token record without its two tokens, which have fields of their own below.
   */
  user: Omit<TokenRecord, 'access_token' | 'refresh_token'> | null;
  token: string | null;
  refreshToken: string | null;
  service: string; // "email" or the provider that made the session
  isFetching: boolean;
  isWithProvider: boolean; // what is being fetched, or was last
  isLoggingOut: boolean;
  refreshingToken: boolean;
  errorCode: string | null;
  errorMessage: string;
  restoredState: boolean;
  cameFromLogout: boolean; // until the next sign-in or start: links to the sign-in are ignored
  wasEnded: boolean; // the last session, without the member's doing
  siteIsGoingToChange: boolean;
}

declare module '@/store/state' {
  interface RootState {
    auth: AuthState;
  }
}

const initialState: AuthState = {
  isLoggedIn: false,
  user: null,
  token: '',
  refreshToken: '',
  service: '',
  isFetching: false,
  isWithProvider: false,
  isLoggingOut: false,
  refreshingToken: false,
  errorCode: '',
  errorMessage: '',
  restoredState: false,
  cameFromLogout: false,
  wasEnded: false,
  siteIsGoingToChange: false,
};

/**
 * Spread over a state, this ends the session but leaves service, isLoggingOut, refreshingToken,
 * cameFromLogout and wasEnded as they were. The error fields aren't in it either, so each user of
 * it sets them.
 */
const signedOut = {
  isLoggedIn: false,
  isFetching: false,
  user: null,
  token: null,
  refreshToken: null,
  restoredState: false,
  siteIsGoingToChange: false,
} as const;

function withSession(
  state: AuthState,
  body: unknown,
  service: string | undefined,
  siteIsGoingToChange: boolean | undefined,
): AuthState {
  // The parsing may throw on an unusable body. Catching that here keeps the reducer from throwing
  // and turns a bad answer into a failed sign-in that carries the error's message.
  try {
    const { access_token: token, refresh_token: refreshToken, ...user } = toTokenRecord(body);
    return {
      ...state,
      isLoggedIn: true,
      isFetching: false,
      token,
      refreshToken,
      user,
      service: service ?? '',
      siteIsGoingToChange: siteIsGoingToChange ?? false,
      errorCode: '',
      errorMessage: '',
      restoredState: false,
      cameFromLogout: false,
      wasEnded: false,
    };
  } catch (error) {
    return {
      ...state,
      ...signedOut,
      errorCode: 'default',
      errorMessage: (error as Error).message,
      cameFromLogout: false,
    };
  }
}

/**
 * The first matching branch returns. An action that matches none gets the same state object back,
 * so subscribers see no change.
 */
export function auth(state: AuthState = initialState, action: AnyAction): AuthState {
  if (isAction(action, 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS'))
    return withSession(state, action.response?.data, action.service, action.siteIsGoingToChange);
  if (isAction(action, 'SIGNUP_VERIFICATION_SUCCESS'))
    return action.isProductPageVisible
      ? state // Signing in comes after the purchase.
      : withSession(state, (action.data as { data?: unknown } | undefined)?.data, undefined, false);
  if (isAction(action, 'SIGNUP_FIELDS_SOCIAL_LOGIN'))
    return { ...state, ...signedOut, errorCode: null, errorMessage: '' };
  if (isAction(action, 'LOGIN_FAILURE', 'SOCIALLOGIN_FAILURE'))
    return { ...state, ...signedOut, errorCode: action.code ?? null, errorMessage: action.message ?? '' };
  // isOver tells that the session ended without the member's doing. It is kept in wasEnded, which
  // outlives LOGOUT_SUCCESS and decides in beforeWrite whether the sign-out is stored as pending.
  if (isAction(action, 'LOGOUT_REQUEST'))
    return { ...state, isLoggingOut: true, wasEnded: action.isOver ?? false, errorCode: null };
  if (isAction(action, 'LOGOUT_FAILURE')) {
    // A token that is no longer valid leaves no session to end, so this failure counts as signed
    // out. After other failures the member stays signed in and the error is shown in the state.
    if (action.code === 'invalid_auth_token') return initialState;
    const { code: errorCode, message: errorMessage = '' } = action;
    return { ...state, errorCode, errorMessage, isLoggingOut: false, refreshingToken: false };
  }
  // Only the tokens are replaced; the user, the service and isLoggedIn stay, so a renewal doesn't
  // look like a new sign-in.
  if (isAction(action, 'VALIDATE_TOKEN_SUCCESS')) {
    const { response } = action;
    if (!response) return state;
    return {
      ...state,
      token: response.access_token,
      refreshToken: response.refresh_token,
      refreshingToken: false,
    };
  }
  if (isAction(action, 'LOGIN_REQUEST', 'SOCIALLOGIN_IN_PROCESS'))
    return {
      ...state,
      isFetching: true,
      isWithProvider: isAction(action, 'SOCIALLOGIN_IN_PROCESS'),
      errorCode: '',
      errorMessage: '',
      restoredState: false,
      siteIsGoingToChange: false,
    };
  // Also the exit of a sign-in with a provider, whose answer nobody waits for. The usual one goes on: its begin ends a sign-up.
  if (isAction(action, 'SIGNUP_EXIT'))
    return state.isFetching && state.isWithProvider ? { ...state, isFetching: false } : state;
  // Everything is reset, so wasEnded has to be carried over from the old state for the reason of
  // the sign-out to survive it.
  if (isAction(action, 'LOGOUT_SUCCESS'))
    return { ...initialState, cameFromLogout: true, wasEnded: state.wasEnded };
  if (isAction(action, 'CHANGE_URL')) return initialState;
  if (isAction(action, 'VALIDATE_TOKEN_LOADING')) return { ...state, refreshingToken: true };
  if (isAction(action, 'VALIDATE_TOKEN_FAILURE')) return { ...state, refreshingToken: false };
  // Returns the same object when the flag is already false, which spares subscribers an update.
  if (isAction(action, 'APP_INITIALISATION_IN_PROGRESS'))
    return state.siteIsGoingToChange ? { ...state, siteIsGoingToChange: false } : state;
  return state;
}

type Kept = Pick<AuthState, 'isLoggedIn' | 'user' | 'token' | 'refreshToken' | 'service' | 'isLoggingOut'>;

/**
 * If the app stops during a sign-out that the member asked for, isLoggingOut is stored as true.
 * With wasEnded set it is stored as false, and the next start has nothing to carry out.
 */
export const authTransform = {
  beforeWrite: ({ isLoggedIn, user, token, refreshToken, service, ...state }: AuthState): Kept => ({
    isLoggedIn,
    user,
    token,
    refreshToken,
    service,
    isLoggingOut: state.isLoggingOut && !state.wasEnded, // the next start carries out what the member has asked for
  }),
  // The initial state fills the fields that aren't stored, so errors and the fetching flags start
  // afresh. The stored fields come after it and win.
  afterRead: (stored: Kept): AuthState => ({ ...initialState, ...stored, restoredState: true }),
};
