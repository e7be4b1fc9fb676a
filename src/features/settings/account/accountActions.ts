/*
 * Builds the actions for the login and privacy forms and for deleting the account. The module
 * imports its own type, from which `PayloadsOf` derives the payloads added to the store's
 * `ActionPayloads`. A new creator exported here is thus typed throughout the store, and the import
 * leaves nothing behind at run time.
 */
import type { Id } from '@/common/records';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './accountActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** New values of a form's fields by their names. */
export interface FormChanges {
  fields: Readonly<Record<string, unknown>>;
}

export const requestLoginInfo = () => make('LOGIN_INFO_FETCH_REQUEST', {});
/** `untouched` names the fields that the member has left alone. */
export const updateLoginInfo = (params: FormChanges, untouched: readonly string[] = []) =>
  make('LOGIN_INFO_UPDATE_REQUEST', { params, untouched });

export const requestPrivacySettings = () => make('PRIVACY_SETTINGS_FETCH_REQUEST', {});
export const updatePrivacySettings = (params: FormChanges) =>
  make('PRIVACY_SETTINGS_UPDATE_REQUEST', { params });

/**
 * Only this one starts the deletion; the three below report its progress to the reducer.
 */
export const deleteAccountRequest = (userId: Id) => make('DELETE_ACCOUNT_REQUEST', { userId });
export const deleteAccountLoading = () => make('DELETE_ACCOUNT_LOADING', {});
export const deleteAccountSuccess = () => make('DELETE_ACCOUNT_SUCCESS', {});
export const deleteAccountFailure = (errorMessage: string) =>
  make('DELETE_ACCOUNT_FAILURE', { errorMessage });
