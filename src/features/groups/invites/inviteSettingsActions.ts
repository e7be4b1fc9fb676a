/*
 * Builds the actions for reading and saving the settings on who may invite the member to groups.
 * Each of the two has a request, loading, success and failure action. All types share the prefix
 * that the epics of these settings pass on, so the names here and that prefix have to change
 * together.
 */
import type { FormAnswerRecord, FormFieldRecord } from '@/api/records/common';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './inviteSettingsActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Who may invite the member to groups. The account settings keep the form. */
export const requestGroupInviteSettings = () => make('GROUP_INVITE_SETTINGS_FETCH_REQUEST', {});
export const groupInviteSettingsLoading = () => make('GROUP_INVITE_SETTINGS_FETCH_LOADING', {});
/**
 * Reading brings a list of form fields, whereas saving takes a record of booleans by field name.
 */
export const groupInviteSettingsFetchSuccess = (response: readonly FormFieldRecord[]) =>
  make('GROUP_INVITE_SETTINGS_FETCH_SUCCESS', { response });
export const groupInviteSettingsFetchFailure = (errorMessage: string) =>
  make('GROUP_INVITE_SETTINGS_FETCH_FAILURE', { errorMessage });

export const updateGroupInviteSettings = (params: { fields: Readonly<Record<string, boolean>> }) =>
  make('GROUP_INVITE_SETTINGS_UPDATE_REQUEST', { params });
/**
 * Kept apart from the loading action of the fetch, so that saving can be told from reading.
 */
export const groupInviteSettingsUpdateLoading = () => make('GROUP_INVITE_SETTINGS_UPDATE_LOADING', {});
export const groupInviteSettingsUpdateSuccess = (response: FormAnswerRecord) =>
  make('GROUP_INVITE_SETTINGS_UPDATE_SUCCESS', { response });
export const groupInviteSettingsUpdateFailure = (errorMessage: string) =>
  make('GROUP_INVITE_SETTINGS_UPDATE_FAILURE', { errorMessage });
