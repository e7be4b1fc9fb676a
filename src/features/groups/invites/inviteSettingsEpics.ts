/*
 * Sets up the shared form epics to load and save the group invitation settings, both for the same
 * account settings tab.
 */
import { AccountSettingsTabs } from '../../notifications/accountSettings/accountSettingsSlice';
import { loadFormEpic, saveFormEpic } from '../../notifications/accountSettings/formEpics';

const tab = AccountSettingsTabs.groupInvite;
export const loadGroupInviteSettings = loadFormEpic('GROUP_INVITE_SETTINGS', tab);
export const updateGroupInviteSettings = saveFormEpic('GROUP_INVITE_SETTINGS', tab);
