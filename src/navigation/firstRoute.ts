import type { SettingsRecord } from '@/records/settings';

export interface FirstRouteInputs {
  isMaintenanceModeOn: boolean;
  shouldEnforceVersionControl: boolean;
  isLoggedIn: boolean;
  shouldShowRegisterProducts: boolean;
  appAccess?: NonNullable<SettingsRecord['access_controls']>['app'];
  hasToChooseSite: boolean; // on a network, with none chosen
  shouldLockApp: boolean;
}

/** What a member who may not use the app sees instead. */
const restricted: Readonly<Record<string, string>> = {
  login_screen: 'Auth',
  app_page: 'noAuth',
  iap_products: 'AppLockScreen',
};

/** Where the app begins: the first that holds decides. */
export function getInitialSwitchRoute(inputs: FirstRouteInputs): string {
  if (inputs.isMaintenanceModeOn) return 'MaintenanceModeScreen';
  if (inputs.shouldEnforceVersionControl) return 'VersionControlScreen';
  if (!inputs.isLoggedIn) return 'Auth';
  if (inputs.shouldShowRegisterProducts) return 'AppLockScreen';
  const { can_access: mayEnter, restrict_action: action = '' } = inputs.appAccess ?? {};
  if (mayEnter === false && restricted[action]) return restricted[action];
  if (inputs.hasToChooseSite) return 'AuthSiteSelectionScreen';
  return inputs.shouldLockApp ? 'AppLockScreen' : 'noAuth';
}
