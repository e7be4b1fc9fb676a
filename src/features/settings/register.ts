/*
 * Makes the settings known to the app: their screens, reducers, toasts and epics. Nearly all of it
 * is given as functions that import the code when called, so registering loads little more than
 * the table of toasts. Screens are found by the keys of `screens`, epics by the action types
 * listed beside them.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { registerToasts } from '@/ui/toasts/toastTable';

import { toasts } from './toasts';

/**
 * The keys are the names to navigate to and needn't match the component: `SettingsPrivacyScreen`
 * opens `SettingPrivacyScreen`. The components are named exports, so each loader hands its own
 * over as `default`.
 */
const screens = {
  NotificationPreferencesScreen: lazyScreen(async () => ({
    default: (await import('./notifications/preferences/NotificationPreferencesScreen'))
      .NotificationPreferencesScreen,
  })),
  SettingsScreen: lazyScreen(async () => ({
    default: (await import('./list/SettingsScreen')).SettingsScreen,
  })),
  LoginInfoScreen: lazyScreen(async () => ({
    default: (await import('./form/LoginInfoScreen')).LoginInfoScreen,
  })),
  PrivacySettingsScreen: lazyScreen(async () => ({
    default: (await import('./form/PrivacySettingsScreen')).PrivacySettingsScreen,
  })),
  GroupInviteSettingsScreen: lazyScreen(async () => ({
    default: (await import('./form/GroupInviteSettingsScreen')).GroupInviteSettingsScreen,
  })),
  ExportDataScreen: lazyScreen(async () => ({
    default: (await import('./account/ExportDataScreen')).ExportDataScreen,
  })),
  SettingsLinkHandlingScreen: lazyScreen(async () => ({
    default: (await import('./SettingsLinkHandlingScreen')).SettingsLinkHandlingScreen,
  })),
  SettingsPrivacyScreen: lazyScreen(async () => ({
    default: (await import('./SettingPrivacyScreen')).SettingPrivacyScreen,
  })),
  SettingsAboutScreen: lazyScreen(async () => ({
    default: (await import('./SettingsAboutScreen')).SettingsAboutScreen,
  })),
};

/**
 * Has to run before the features are used; the tests call it before they create a store.
 */
export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  registerToasts(toasts);
  // A key is the name under which the module exports the epic, and the value says which actions
  // call for it. An epic that reacts to a further request needs that type here as well: following
  // a forum may be the first thing that calls for the subscription epics. The groups are spread
  // into one object, so names must differ across modules, or the later one would replace the
  // earlier; compare `loadNotificationSubscriptions` for push with
  // `loadNotificationSubscriptionTypes`.
  registerEpics({
    ...lazyEpics(() => import('./account/accountEpics'), {
      loadLoginInfo: 'LOGIN_INFO_FETCH_REQUEST',
      updateLoginInfo: 'LOGIN_INFO_UPDATE_REQUEST',
      loadPrivacySettings: 'PRIVACY_SETTINGS_FETCH_REQUEST',
      updatePrivacySettings: 'PRIVACY_SETTINGS_UPDATE_REQUEST',
      deleteAccount: 'DELETE_ACCOUNT_REQUEST',
    }),
    ...lazyEpics(() => import('./account/accountSettingsEpics'), {
      loadAccountSettings: 'ACCOUNT_SETTINGS_TABS_FETCH_REQUEST',
      loadNotificationPreferences: 'NOTIFICATION_PREFERENCES_FETCH_REQUEST',
      updateNotificationPreferences: 'NOTIFICATION_PREFERENCES_UPDATE_REQUEST',
    }),
    ...lazyEpics(() => import('./notifications/push/pushSettingsEpics'), {
      loadNotificationSubscriptions: 'NOTIFICATION_SUBSCRIPTIONS_REQUESTED',
      updateNotificationSubscriptions: 'NOTIFICATION_SUBSCRIPTIONS_UPDATE',
    }),
    ...lazyEpics(() => import('./notifications/subscriptions/subscriptionEpics'), {
      loadNotificationSubscriptionTypes: 'NOTIFICATION_SUBSCRIPTION_TYPES_REQUESTED',
      loadNotificationSubscriptionsList: 'NOTIFICATION_SUBSCRIPTIONS_BY_TYPE_REQUESTED',
      addNewNotificationSubscription: [
        'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED',
        'FORUM_SUBSCRIBE_REQUESTED',
      ],
      removeNotificationSubscription: [
        'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED',
        'FORUM_UNSUBSCRIBE_REQUESTED',
      ],
    }),
    ...lazyEpics(() => import('./form/inviteSettingsEpics'), {
      loadGroupInviteSettings: 'GROUP_INVITE_SETTINGS_FETCH_REQUEST',
      updateGroupInviteSettings: 'GROUP_INVITE_SETTINGS_UPDATE_REQUEST',
    }),
  });
}
