import { type AnyAction, isAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';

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
}

declare module '@/store/state' {
  interface RootState {
    signup: SignupState;
  }
}

const initialState: SignupState = { errorCode: null, isFetching: false, user: null };

export function signup(state: SignupState = initialState, action: AnyAction): SignupState {
  if (isAction(action, 'SIGNUP_FAILURE'))
    return { ...initialState, errorCode: action.errorCode as SignupState['errorCode'] };
  if (isAction(action, 'SIGNUP_SUCCESS'))
    return { ...initialState, user: action.user as SignupState['user'] };
  switch (action.type) {
    case ActionTypes.SIGNUP_IN_PROCESS:
      return { ...initialState, isFetching: true };
    case ActionTypes.SIGNUP_EXIT: // nobody waits for the answer any more
      return state.isFetching ? { ...state, isFetching: false } : state;
    case ActionTypes.CHANGE_URL:
    case ActionTypes.LOGOUT:
    case ActionTypes.SIGNUP_FIELDS_SOCIAL_LOGIN:
    case ActionTypes.LOGIN_SUCCESS:
    case ActionTypes.SOCIALLOGIN_SUCCESS:
      return initialState;
    default:
      return state;
  }
}
