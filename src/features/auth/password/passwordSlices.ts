/*
 * Keeps the state of the two password requests, one reducer for each. Every report of progress is
 * built from the empty record, so a new attempt carries nothing over from the last one. Leaving
 * the screen, changing the site's address or signing out restores the empty record itself.
 */
import { type AnyAction, isAction } from '@/store/actions';

export interface ForgotState {
  errorMessage: string | null;
  isFetching: boolean;
}

export interface ResetPasswordState extends ForgotState {
  errorCode: string | null;
  success: boolean;
}

declare module '@/store/state' {
  interface RootState {
    forgot: ForgotState;
    resetPassword: ResetPasswordState;
  }
}

/** While the slice holds this very record, nothing has been asked. */
export const nothingAsked: ForgotState = { errorMessage: null, isFetching: false };
const noReset: ResetPasswordState = { ...nothingAsked, errorCode: null, success: false };

/**
 * These end both requests, whichever screen is open.
 */
const endsAll = (action: AnyAction) => isAction(action, 'CHANGE_URL', 'LOGOUT_SUCCESS');

export function forgot(state: ForgotState = nothingAsked, action: AnyAction): ForgotState {
  if (isAction(action, 'FORGOT_IN_PROCESS')) return { ...nothingAsked, isFetching: true };
  // The copy matters: returning nothingAsked itself would make the forgot screen take the success
  // for an abandoned request and stay silent.
  if (isAction(action, 'FORGOT_SUCCESS')) return { ...nothingAsked };
  if (isAction(action, 'FORGOT_FAILURE')) return { ...nothingAsked, errorMessage: action.errorMessage };
  return isAction(action, 'FORGOT_EXIT') || endsAll(action) ? nothingAsked : state;
}

/**
 * Success needs a flag of its own here, which lets the screen tell a finished reset from an
 * emptied slice without comparing records.
 */
export function resetPassword(state: ResetPasswordState = noReset, action: AnyAction): ResetPasswordState {
  if (isAction(action, 'RESET_PASSWORD_IN_PROCESS')) return { ...noReset, isFetching: true };
  if (isAction(action, 'RESET_PASSWORD_SUCCESS')) return { ...noReset, success: true };
  if (isAction(action, 'RESET_PASSWORD_FAILURE')) {
    const { errorMessage, errorCode } = action;
    return { ...noReset, errorMessage, errorCode };
  }
  return isAction(action, 'RESET_PASSWORD_EXIT') || endsAll(action) ? noReset : state;
}
