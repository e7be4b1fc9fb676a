/*
 * Holds the fields the sign-up form asks for, in two sets: the usual form in `data`, and what one
 * provider's account still lacks in `requiredFields`. A successful fetch replaces `data`, while a
 * social login fills the second set along with its message and prefilled values. Leaving the
 * sign-up empties the second set again and keeps `data`. useSignup.ts reads a non-empty message as
 * the sign that the second set counts.
 */
import type { SignupFieldRecord } from '@/records/auth';
import { type AnyAction, isAction } from '@/store/actions';

export interface SignupFieldsState {
  data: readonly SignupFieldRecord[];
  /** What a provider's account still lacks; with a message of the site the form asks for these alone. */
  requiredFields: readonly SignupFieldRecord[];
  prefillData: Readonly<Record<string, string>>;
  requiredFieldsMesssage: string; // HTML
  loaded: boolean;
  loading: boolean;
  error: string | null;
}

declare module '@/store/state' {
  interface RootState {
    signupFields: SignupFieldsState;
  }
}

/** The site's own field for the terms, for which the app has a box. */
export const LEGAL_AGREEMENT_KEY = 'legal_agreement';

const field = (id: string, type: string, label: string, description = ''): SignupFieldRecord => ({
  id,
  type,
  label,
  description,
  required: true,
  options: '',
  member_type: [],
});

const nothingLacking = { requiredFields: [], prefillData: {}, requiredFieldsMesssage: '' } as const;

/**
 * These five fields stand in until a fetch succeeds, so the form has something to show while
 * loading and after a failure.
 */
const initialState: SignupFieldsState = {
  ...nothingLacking,
  data: [
    field('signup_email', 'email', 'Email'),
    field('signup_password', 'password', 'Password'),
    field('field_1', 'textbox', 'First Name', 'First Name'),
    field('field_2', 'textbox', 'Last Name', 'Last Name'),
    field('field_3', 'textbox', 'Nickname', 'Nickname'),
  ],
  loaded: false,
  loading: false,
  error: null,
};

const ready = { loaded: true, loading: false, error: null } as const;

export function signupFields(state: SignupFieldsState = initialState, action: AnyAction): SignupFieldsState {
  if (isAction(action, 'SIGNUP_FIELDS_FETCH_LOADING')) return { ...state, loading: true };
  if (isAction(action, 'SIGNUP_FIELDS_FETCH_SUCCESS')) return { ...state, ...ready, data: action.response };
  // `loaded` isn't touched, so after a failed first fetch the form asks again the next time it
  // opens.
  if (isAction(action, 'SIGNUP_FIELDS_FETCH_FAILURE'))
    return { ...state, loading: false, error: action.errorMessage };
  if (isAction(action, 'SIGNUP_FIELDS_SOCIAL_LOGIN'))
    return {
      ...state,
      ...ready,
      requiredFields: action.response,
      prefillData: action.prefillData,
      requiredFieldsMesssage: action.errorMessage ?? '',
    };
  return isAction(action, 'SIGNUP_EXIT') ? { ...state, ...ready, ...nothingLacking } : state;
}
