import type { SignInAnswer } from '@/kits/session/tokens';
import type { FormBody } from '@/platform/http/types';
import { type AnyAction, isAction } from '@/store/actions';

/** The site's answer to the form. A refusal has a code, whatever its status. */
export interface SignupAnswer {
  success?: boolean;
  code?: string;
  message?: string | Readonly<Record<string, string>>;
  data?: { user_email?: string } | null;
}

export interface SignupState {
  errorCode: string | Readonly<Record<string, string>> | null; // a record has a text for each field
  isFetching: boolean;
  user: { data?: SignupAnswer } | null; // the last answer
  /** What the site has checked: the form, or the answer to a provider's account. Waits for the purchase. */
  signupData: FormBody | SignInAnswer | null;
  signupEmail: string | null; // the purchase is made for
  isSocial: boolean;
  shouldShowRegisterProducts: boolean;
}

declare module '@/store/state' {
  interface RootState {
    signup: SignupState;
  }
}

const initialState: SignupState = {
  errorCode: null,
  isFetching: false,
  user: null,
  signupData: null,
  signupEmail: null,
  isSocial: false,
  shouldShowRegisterProducts: false,
};

export function signup(state: SignupState = initialState, action: AnyAction): SignupState {
  const fresh = { ...initialState, signupEmail: state.signupEmail };
  if (isAction(action, 'SIGNUP_FAILURE'))
    return { ...fresh, errorCode: action.errorCode as SignupState['errorCode'] };
  if (isAction(action, 'SIGNUP_SUCCESS')) return { ...fresh, user: action.user as SignupState['user'] };
  if (isAction(action, 'SIGNUP_VERIFICATION_SUCCESS'))
    return {
      ...initialState,
      signupData: action.data as SignupState['signupData'],
      signupEmail: action.signupEmail ?? null,
      isSocial: action.isSocial,
      shouldShowRegisterProducts: action.shouldShowRegisterProducts,
    };
  if (isAction(action, 'SIGNUP_IN_PROCESS', 'SIGNUP_VERIFICATION_IN_PROCESS'))
    return { ...fresh, isFetching: true };
  if (isAction(action, 'SIGNUP_FIELDS_SOCIAL_LOGIN')) return fresh;
  if (isAction(action, 'PURCHASE_SUCCESS'))
    return state.shouldShowRegisterProducts ? { ...state, shouldShowRegisterProducts: false } : state;
  if (isAction(action, 'SIGNUP_EXIT')) {
    // nobody waits for the answer any more
    return state.isFetching ? { ...state, isFetching: false } : state;
  }
  if (isAction(action, 'CHANGE_URL', 'LOGOUT_SUCCESS', 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS'))
    return initialState;
  return state;
}
