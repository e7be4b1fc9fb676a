import { useEffect, useMemo, useState } from 'react';

import { isEqual } from '@/common/records';
import { globalStyle } from '@/config/theme/globalStyle';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { actionsAddToHeader, menuSettingsAddToMore, normalizeMenuForComparison } from '@/store/site/menu';
import {
  shouldEnforceVersionControl,
  shouldLockApp,
  showMoreScreenInHeader,
  showTabBarOnAllScreens,
} from '@/store/site/settings';
import type { RootState } from '@/store/state';

import { type BuiltNavigation, buildNavigation } from './buildNavigation';

type WithSignup = { signup?: { shouldShowRegisterProducts?: boolean } };

/** A change of any of these closes every screen and starts at the first route. */
const selectInputs = (state: RootState) => ({
  menu: state.menuSettings.menu,
  isLoggedIn: state.auth.isLoggedIn,
  isMaintenanceModeOn: state.maintenanceMode.isMaintenanceModeOn,
  shouldEnforceVersionControl: shouldEnforceVersionControl(state),
  shouldLockApp: shouldLockApp(state),
  shouldShowRegisterProducts: (state as WithSignup).signup?.shouldShowRegisterProducts ?? false,
  accessControls: state.settings.settings.access_controls,
});

type Inputs = ReturnType<typeof selectInputs>;

/** Fields of the menu that don't shape the navigation change nothing. */
const isSameNavigation = (one: Inputs, other: Inputs): boolean =>
  isEqual(
    { ...one, menu: normalizeMenuForComparison(one.menu) },
    { ...other, menu: normalizeMenuForComparison(other.menu) },
  );

const build = (state: RootState, { accessControls, ...inputs }: Inputs) =>
  buildNavigation({
    ...inputs,
    initialItem: state.menuSettings.initialItem,
    appAccess: accessControls?.app,
    hasToChooseSite: isFeatureEnabled(state)(Features.MULTISITE) && state.sites.selectedSite === null,
    hasSocialLogin: isFeatureEnabled(state)(Features.SOCIAL_LOGIN),
    user: state.user.userObject,
    config: state.config,
    settings: state.settings.settings,
    showTabBarOnAllScreens: showTabBarOnAllScreens(state),
    showMoreScreenInHeader: showMoreScreenInHeader(state),
    theme: globalStyle(state.config.styles),
  });

/** The tree of navigators for what the site and the member are now. */
export function useNavigationBuild(): BuiltNavigation {
  const { getState, dispatch } = useAppStore();
  const isSiteChanging = useAppSelector(state => state.auth.siteIsGoingToChange);
  const selected = useAppSelector(selectInputs, isSameNavigation);
  const [inputs, setInputs] = useState(selected);
  // With the site the whole store is about to go: a new tree would live for a moment only.
  if (!isSiteChanging && inputs !== selected) setInputs(selected);
  const built = useMemo(() => build(getState(), inputs), [getState, inputs]);
  useEffect(() => {
    dispatch(actionsAddToHeader(built.menu.headerActions));
    dispatch(menuSettingsAddToMore(built.menu.moreSections));
  }, [built, dispatch]);
  return built;
}
