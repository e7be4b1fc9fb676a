/*
 * Loads the list of settings that the site offers, and loads and saves the notification
 * preferences. The list goes through its own epic, from loading action to success or failure. The
 * preferences use the shared form epics, whose prefix must match the one given to their reducer.
 */
import { errorToAction } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import { loadFormEpic, saveFormEpic } from '../form/formEpics';
import {
  accountSettingsTabsFetchFailure,
  accountSettingsTabsFetchLoading,
  accountSettingsTabsFetchSuccess,
} from './accountSettingsActions';
import { AccountSettingsTabs } from './accountSettingsSlice';

export const loadAccountSettings = createEpic({
  trigger: on('ACCOUNT_SETTINGS_TABS_FETCH_REQUEST'),
  loadingActionBuilder: accountSettingsTabsFetchLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettingsTabs(),
  successActionBuilder: (_action, tabs) => accountSettingsTabsFetchSuccess(tabs),
  errorActionBuilder: error => errorToAction(error, accountSettingsTabsFetchFailure),
});

/**
 * Loading and saving must ask for the same settings, so both take the name from this constant.
 */
const tab = AccountSettingsTabs.notificationPreferences;
export const loadNotificationPreferences = loadFormEpic('NOTIFICATION_PREFERENCES', tab);
export const updateNotificationPreferences = saveFormEpic('NOTIFICATION_PREFERENCES', tab, [
  'NotificationPreferencesScreen',
  'SettingsPushScreen',
  'NotificationSettingsScreen',
]);
