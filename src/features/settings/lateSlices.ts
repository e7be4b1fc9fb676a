/*
 * Gathers the settings reducers under the keys by which selectors find them, such as
 * state.accountSettings.
 */
import { accountSettings } from './account/accountSettingsSlice';
import { notificationSubscriptions } from './notifications/push/notificationSubscriptions';
import { privacySettings } from './privacySlice';

export const reducers = { accountSettings, notificationSubscriptions, privacySettings };
