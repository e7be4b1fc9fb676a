/*
 * Builds the actions for the list of settings that the site offers and for the notification
 * preferences. The list has a full set of request, loading, success and failure, while the
 * preferences have only their two requests here. The creators' types are added to the store's
 * action payloads.
 */
import type { AccountTabRecord } from '@/records/account';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './accountSettingsActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Which settings the site offers a member. */
export const accountSettingsTabsFetchRequest = () => make('ACCOUNT_SETTINGS_TABS_FETCH_REQUEST', {});
export const accountSettingsTabsFetchLoading = () => make('ACCOUNT_SETTINGS_TABS_FETCH_LOADING', {});
export const accountSettingsTabsFetchSuccess = (response: readonly AccountTabRecord[]) =>
  make('ACCOUNT_SETTINGS_TABS_FETCH_SUCCESS', { response });
/**
 * The message ends up in the `error` of the tabs state, which tells a failed load from one not yet
 * asked for.
 */
export const accountSettingsTabsFetchFailure = (errorMessage: string) =>
  make('ACCOUNT_SETTINGS_TABS_FETCH_FAILURE', { errorMessage });

export const requestNotificationPreferences = () => make('NOTIFICATION_PREFERENCES_FETCH_REQUEST', {});

export const updateNotificationPreferences = (params: { fields: Readonly<Record<string, string>> }) =>
  make('NOTIFICATION_PREFERENCES_UPDATE_REQUEST', { params });
