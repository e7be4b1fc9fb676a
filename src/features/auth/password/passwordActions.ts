/*
 * Builds the actions for two separate requests, asking for the e-mail and setting the new
 * password. For each, the requested action starts the epic, which answers with in-process and then
 * success or failure; exit returns the slice to its start.
 */
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './passwordActions';

/**
 * Registers the payload of each creator below. The module imports itself for types alone, which
 * leaves no import at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

export interface NewPassword {
  password: string;
  confirm_password: string;
  key?: string; // both from the link in the e-mail
  login?: string;
}

export const forgotRequested = (data: { email: string }) => make('FORGOT_REQUESTED', { data });
export const forgotInProcess = () => make('FORGOT_IN_PROCESS', {});
export const forgotSuccess = () => make('FORGOT_SUCCESS', {});
export const forgotFailure = (errorMessage = '') => make('FORGOT_FAILURE', { errorMessage });
export const forgotExit = () => make('FORGOT_EXIT', {});

export const resetPasswordRequested = (data: NewPassword) => make('RESET_PASSWORD_REQUESTED', { data });
export const resetPasswordInProcess = () => make('RESET_PASSWORD_IN_PROCESS', {});
export const resetPasswordSuccess = () => make('RESET_PASSWORD_SUCCESS', {});
/**
 * Carries the code besides the message, since the reset screen chooses its reaction by it.
 */
export const resetPasswordFailure = (errorMessage = '', errorCode = '') =>
  make('RESET_PASSWORD_FAILURE', { errorMessage, errorCode });
export const resetPasswordExit = () => make('RESET_PASSWORD_EXIT', {});
