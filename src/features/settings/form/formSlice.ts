import type { FormAnswerRecord, FormFieldRecord } from '@/records/common';
import type { AnyAction } from '@/store/actions';

/** A form of the account settings: its fields as the site has them, and where loading and saving stand. */
export interface SettingsForm {
  loading: boolean;
  data: readonly FormFieldRecord[] | null;
  error: string | null;
  updateInProgress: boolean;
  updateSuccessMessage?: FormAnswerRecord['success']; // of forms that show one
  updateError: string | null;
}

export type FormPrefix =
  | 'LOGIN_INFO'
  | 'PRIVACY_SETTINGS'
  | 'GROUP_INVITE_SETTINGS'
  | 'NOTIFICATION_PREFERENCES';

interface Fetching<T> {
  loading: boolean;
  data: T | null;
  error: string | null;
}

/** The three steps of loading, for everything that is asked for whole. */
export function followFetch<S extends Fetching<unknown>>(state: S, action: AnyAction, prefix: string): S {
  switch (action.type) {
    case `${prefix}_FETCH_LOADING`:
      return { ...state, loading: true };
    case `${prefix}_FETCH_SUCCESS`:
      return { ...state, loading: false, error: null, data: action.response };
    case `${prefix}_FETCH_FAILURE`:
      return { ...state, loading: false, error: action.errorMessage };
    default:
      return state;
  }
}

/** `successOf` picks what a form says after saving; without it the form says nothing. */
export const createFormReducer = (
  prefix: FormPrefix,
  successOf?: (answer: FormAnswerRecord) => FormAnswerRecord['success'],
) => {
  const initialState: SettingsForm = {
    loading: false,
    data: null,
    error: null,
    updateInProgress: false,
    updateError: null,
    ...(successOf && { updateSuccessMessage: '' }),
  };
  return (state = initialState, action: AnyAction): SettingsForm => {
    switch (action.type) {
      case `${prefix}_UPDATE_LOADING`:
        return { ...state, updateInProgress: true };
      case `${prefix}_UPDATE_SUCCESS`: {
        const answer = action.response as FormAnswerRecord;
        return {
          ...state,
          updateInProgress: false,
          updateError: null,
          data: answer.data ?? state.data,
          ...(successOf && { updateSuccessMessage: successOf(answer) }),
        };
      }
      case `${prefix}_UPDATE_FAILURE`:
        return { ...state, updateInProgress: false, updateError: action.errorMessage as string };
      default:
        return followFetch(state, action, prefix);
    }
  };
};
