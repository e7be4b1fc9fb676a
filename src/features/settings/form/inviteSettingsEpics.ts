/*
 * Builds the load and save epics of the group invitation form, both tied to the same tab and
 * action prefix.
 */
import { AccountSettingsTabs } from '../account/accountSettingsSlice';
import { loadFormEpic, saveFormEpic } from './formEpics';

const tab = AccountSettingsTabs.groupInvite;
export const loadGroupInviteSettings = loadFormEpic('GROUP_INVITE_SETTINGS', tab);
export const updateGroupInviteSettings = saveFormEpic('GROUP_INVITE_SETTINGS', tab, [
  'GroupInviteSettingsScreen',
]);
