/*
 * Connects three store actions with the site's account settings: loading the tabs, loading the
 * form of notification preferences and saving it. Each epic is a table for createEpic, which names
 * the action that starts it, the call to the api and the actions that report loading, success and
 * failure.
 */
import { errorToAction } from '@/common/errors';
import { createEpic } from '@/store/createEpic';
import { on } from '@/store/requests';

import {
  accountSettingsTabsFetchFailure,
  accountSettingsTabsFetchLoading,
  accountSettingsTabsFetchSuccess,
  notificationPreferencesFetchFailure,
  notificationPreferencesFetchSuccess,
  notificationPreferencesLoading,
  notificationPreferencesUpdateFailure,
  notificationPreferencesUpdateLoading,
  notificationPreferencesUpdateSuccess,
} from './accountSettingsActions';
import { AccountSettingsTabs } from './accountSettingsSlice';

export const loadAccountSettings = createEpic({
  trigger: on('ACCOUNT_SETTINGS_TABS_FETCH_REQUEST'),
  loadingActionBuilder: accountSettingsTabsFetchLoading,
  requestPromiseBuilder: (_action, _state, api) => api.getAccountSettingsTabs(),
  successActionBuilder: (_action, tabs) => accountSettingsTabsFetchSuccess(tabs),
  errorActionBuilder: error => errorToAction(error, accountSettingsTabsFetchFailure),
});

export const loadNotificationPreferences = createEpic({
  trigger: on('NOTIFICATION_PREFERENCES_FETCH_REQUEST'),
  loadingActionBuilder: notificationPreferencesLoading,
  requestPromiseBuilder: (_action, _state, api) =>
    api.getAccountSettings(AccountSettingsTabs.notificationPreferences),
  successActionBuilder: (_action, form) => notificationPreferencesFetchSuccess(form),
  errorActionBuilder: error => errorToAction(error, notificationPreferencesFetchFailure),
});

export const updateNotificationPreferences = createEpic({
  trigger: on('NOTIFICATION_PREFERENCES_UPDATE_REQUEST'),
  loadingActionBuilder: notificationPreferencesUpdateLoading,
  // Only params of the action are sent, to the same tab that loadNotificationPreferences reads.
  requestPromiseBuilder: ({ params }, _state, api) =>
    api.updateAccountSettings(AccountSettingsTabs.notificationPreferences, params),
  successActionBuilder(_action, answer) {
    // The site refuses with a friendly status, and a sentence for each field.
    const messages = Object.values(answer.error ?? {});
    // An answer with { a: 'Too long', b: 'Required' } as its error gives a failure with the two
    // sentences on separate lines. No error, or an empty object, counts as saved.
    return messages.length > 0
      ? notificationPreferencesUpdateFailure(messages.join('\n'))
      : notificationPreferencesUpdateSuccess(answer);
  },
  // Calls that fail outright end in the same failure action as refused fields, so a listener needs
  // to handle one only.
  errorActionBuilder: error => errorToAction(error, notificationPreferencesUpdateFailure),
});
