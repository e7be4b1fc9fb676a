import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

const screens = {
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

export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  registerEpics(
    lazyEpics(() => import('./account/accountEpics'), {
      loadLoginInfo: 'LOGIN_INFO_FETCH_REQUEST',
      updateLoginInfo: 'LOGIN_INFO_UPDATE_REQUEST',
      loadPrivacySettings: 'PRIVACY_SETTINGS_FETCH_REQUEST',
      updatePrivacySettings: 'PRIVACY_SETTINGS_UPDATE_REQUEST',
      deleteAccount: 'DELETE_ACCOUNT_REQUEST',
    }),
  );
}
