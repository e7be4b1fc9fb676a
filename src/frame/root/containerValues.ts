import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import { isFeatureEnabled } from '@/store/site/features';
import {
  shouldEnforceVersionControl,
  shouldLockApp,
  showMoreScreenInHeader,
  showTabBarOnAllScreens,
} from '@/store/site/settings';
import type { RootState } from '@/store/state';

type WithFeatures = { signup?: { shouldShowRegisterProducts?: boolean }; firebase?: object };

const read = (state: RootState & WithFeatures) => ({
  online: state.network.online,
  config: state.config,
  sites: state.sites,
  auth: state.auth,
  isMaintenanceModeOn: state.maintenanceMode.isMaintenanceModeOn,
  user: state.user.userObject,
  settings: state.settings.settings,
  platform: device.os,
  isLoggedIn: state.auth.isLoggedIn,
  menuSettings: state.menuSettings,
  firebase: state.firebase,
  isFeatureEnabled: isFeatureEnabled(state),
  shouldLockApp: shouldLockApp(state),
  shouldEnforceVersionControl: shouldEnforceVersionControl(state),
  showTabBarOnAllScreens: showTabBarOnAllScreens(state),
  showMoreScreenInHeader: showMoreScreenInHeader(state),
  shouldShowRegisterProducts: state.signup?.shouldShowRegisterProducts ?? false,
});

/** What the navigators are made of, under the names that customers' code knows. */
export type ContainerValues = ReturnType<typeof read>;

/** A customer's code may add values, and has the last word on the app's own. */
export const selectContainerValues = (state: RootState): ContainerValues => ({
  ...read(state),
  ...getExternalCodeSetup().navigationApi.mapStateToProps(state),
});
