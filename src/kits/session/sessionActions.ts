/*
 * Declares the actions of signing in, signing out and signing up, with the payload of each, and
 * the functions that build them. Nothing is decided or requested here; the creators fill in
 * defaults and hand over to makeAction. The flows follow a common pattern: a request, a sign that
 * work is running, then success or failure. Sign-in by email and through a provider end in
 * separate actions that share one payload type.
 */
import type { SignupFieldRecord } from '@/records/auth';
import type { MemberRecord } from '@/records/members';
import { makeAction } from '@/store/actions';

import type { SignInAnswer } from './tokens';

/**
 * For actions whose name says it all; their creators pass an empty object.
 */
type Nothing = Record<never, never>;

/** What a provider's sign-in gave, with fields that the member typed. Goes to the site whole. */
export type SocialLoginResult = { service: string } & Record<string, unknown>;

/**
 * All fields are optional, so whoever reads a Session must cope with their absence, although both
 * creators below fill in response, user and service.
 */
interface Session {
  response?: SignInAnswer;
  user?: Partial<MemberRecord>;
  service?: string;
  siteIsGoingToChange?: boolean; // nobody loads data for the session yet
}

/**
 * Merged with the payloads that other slices declare. Renaming a key here breaks the creators
 * below and every isAction check on that name at compile time.
 */
declare module '@/store/actions' {
  interface ActionPayloads {
    LOGIN_REQUEST: Nothing;
    LOGIN_SUCCESS: Session;
    LOGIN_FAILURE: { code?: string; message?: string };
    /**
     * isOver tells a session that can't go on from a sign-out that the member asked for.
     */
    LOGOUT_REQUEST: { isOver?: boolean };
    LOGOUT_SUCCESS: { isHeard?: boolean };
    LOGOUT_FAILURE: { code: string; message?: string };
    VALIDATE_TOKEN: Nothing;
    VALIDATE_TOKEN_FAILURE: { error: unknown };
    SIGNUP_FIELDS_FETCH_REQUEST: Nothing;
    SIGNUP_FIELDS_FETCH_LOADING: Nothing;
    SIGNUP_FIELDS_FETCH_SUCCESS: { response: SignupFieldRecord[] };
    /**
     * Carries the fields to ask for, as a normal fetch does, plus what is already known for them
     * and, if there is one, the error to show.
     */
    SIGNUP_FIELDS_SOCIAL_LOGIN: {
      response: SignupFieldRecord[];
      prefillData: Record<string, string>;
      errorMessage?: string;
    };
    SIGNUP_FIELDS_FETCH_FAILURE: { errorMessage: string };
    SIGNUP_IN_PROCESS: Nothing;
    /**
     * Unknown on purpose of the type: it may be a plain code such as 'default' or whatever else
     * the caller passes, so check it before use.
     */
    SIGNUP_FAILURE: { errorCode: unknown };
    SIGNUP_REQUESTED: { data: unknown; isSocial: boolean; isSocialLoginWithRequiredFields: boolean };
    SIGNUP_VERIFICATION_REQUESTED: {
      data: unknown;
      signupEmail?: string;
      whenToBuyOnRegister?: string;
      isSocial: boolean;
      isSocialLoginWithRequiredFields: boolean;
    };
    SIGNUP_VERIFICATION_IN_PROCESS: Nothing;
    SIGNUP_SUCCESS: { user: unknown };
    SIGNUP_VERIFICATION_SUCCESS: {
      data: unknown;
      signupEmail?: string;
      isSocial: boolean;
      shouldShowRegisterProducts: boolean;
      isProductPageVisible: boolean;
    };
    SIGNUP_EXIT: Nothing;
    SOCIALLOGIN_IN_PROCESS: Nothing;
    SOCIALLOGIN_FAILURE: { code?: string; message?: string };
    SOCIALLOGIN_REQUESTED: { args: SocialLoginResult };
    SOCIALLOGIN_SUCCESS: Session;
  }
}

export const loginRequest = () => makeAction('LOGIN_REQUEST', {});
/**
 * The service is fixed to 'email' here; socialLoginSuccess takes it from its caller.
 */
export const loginSuccess = (
  response: SignInAnswer,
  user: Partial<MemberRecord>,
  siteIsGoingToChange = false,
) => makeAction('LOGIN_SUCCESS', { response, user, service: 'email', siteIsGoingToChange });
/**
 * Unlike the failures of sign-out and provider sign-in, this one has no default code: both values
 * may arrive undefined.
 */
export const loginFailure = (code?: string, message?: string) =>
  makeAction('LOGIN_FAILURE', { code, message });
/** `isOver`: the member hasn't asked for it; the session can't go on. */
export const logoutRequest = (isOver = false) => makeAction('LOGOUT_REQUEST', { isOver });
/**
 * The app-wide end of a session: every slice that belongs to a member starts anew. `isHeard`: the site has taken the
 * sign-out, and writes to this phone no more.
 */
export const logoutSuccess = (isHeard = false) => makeAction('LOGOUT_SUCCESS', { isHeard });
/**
 * Defaults replace undefined only. A null or an empty string from the caller would go through as
 * it is.
 */
export const logoutFailure = (code = 'default', message?: string) =>
  makeAction('LOGOUT_FAILURE', { code, message });

/** The tokens stay as they are, and so does the session. */
export const validateTokenFailure = (error: unknown) => makeAction('VALIDATE_TOKEN_FAILURE', { error });

export const signupFieldsFetchRequest = () => makeAction('SIGNUP_FIELDS_FETCH_REQUEST', {});
/**
 * Separate from the request: one asks for the fields, the other says that they are being loaded.
 */
export const signupFieldsFetchLoading = () => makeAction('SIGNUP_FIELDS_FETCH_LOADING', {});
export const signupFieldsFetchSuccess = (response: SignupFieldRecord[]) =>
  makeAction('SIGNUP_FIELDS_FETCH_SUCCESS', { response });
/** A provider's account lacks what the site asks of its members. */
export const signupFieldsSocialLogin = (
  response: SignupFieldRecord[],
  prefillData: Record<string, string>,
  errorMessage?: string,
) => makeAction('SIGNUP_FIELDS_SOCIAL_LOGIN', { response, prefillData, errorMessage });
export const signupFieldsFetchFail = (errorMessage: string) =>
  makeAction('SIGNUP_FIELDS_FETCH_FAILURE', { errorMessage });

export const signupInProcess = () => makeAction('SIGNUP_IN_PROCESS', {});
export const signupFailure = (errorCode: unknown = 'default') => makeAction('SIGNUP_FAILURE', { errorCode });
/**
 * The flags are positional and both false by default, which describes a plain sign-up by form. The
 * second one is for a provider's account that had to supply missing fields.
 */
export const signupRequested = (data: unknown, isSocial = false, isSocialLoginWithRequiredFields = false) =>
  makeAction('SIGNUP_REQUESTED', { data, isSocial, isSocialLoginWithRequiredFields });
/**
 * Here isSocial is the fourth argument, after whenToBuyOnRegister; in signupVerificationSuccess it
 * is the third. Both lists have optional values in between, so count them when adding a call.
 */
export const signupVerificationRequested = (
  data: unknown,
  signupEmail?: string,
  whenToBuyOnRegister?: string,
  isSocial = false,
  isSocialLoginWithRequiredFields = false,
) =>
  makeAction('SIGNUP_VERIFICATION_REQUESTED', {
    data,
    signupEmail,
    whenToBuyOnRegister,
    isSocial,
    isSocialLoginWithRequiredFields,
  });
export const signupVerificationInProcess = () => makeAction('SIGNUP_VERIFICATION_IN_PROCESS', {});
export const signupSuccess = (user: unknown) => makeAction('SIGNUP_SUCCESS', { user });
/**
 * With the defaults, neither products nor a product page are announced:
 * signupVerificationSuccess(data, email) gives false for all three flags.
 */
export const signupVerificationSuccess = (
  data: unknown,
  signupEmail?: string,
  isSocial = false,
  shouldShowRegisterProducts = false,
  isProductPageVisible = false,
) =>
  makeAction('SIGNUP_VERIFICATION_SUCCESS', {
    data,
    signupEmail,
    isSocial,
    shouldShowRegisterProducts,
    isProductPageVisible,
  });
/**
 * Carries no reason, and its type is the one socialLoginExit sends, so a reducer can't tell the
 * two apart.
 */
export const signupExit = () => makeAction('SIGNUP_EXIT', {});

export const socialLoginInProcess = () => makeAction('SOCIALLOGIN_IN_PROCESS', {});
/**
 * Code and message fall back separately: a call with a code alone still gets the general message,
 * which is fixed English text and not translated here.
 */
export const socialLoginFailure = (code = 'default', message = 'Something went wrong') =>
  makeAction('SOCIALLOGIN_FAILURE', { code, message });
export const socialLoginRequested = (args: SocialLoginResult) =>
  makeAction('SOCIALLOGIN_REQUESTED', { args });
/**
 * The service is required and stands before siteIsGoingToChange, whereas loginSuccess takes that
 * flag as its third argument.
 */
export const socialLoginSuccess = (
  response: SignInAnswer,
  user: Partial<MemberRecord>,
  service: string,
  siteIsGoingToChange = false,
) => makeAction('SOCIALLOGIN_SUCCESS', { response, user, service, siteIsGoingToChange });
/** Ends a running registration too: both exits are one type. */
export const socialLoginExit = () => makeAction('SIGNUP_EXIT', {});
