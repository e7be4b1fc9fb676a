import type { InitialState } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';

import type { MenuRecord } from '@/api/records/settings';
import { isEqual } from '@/common/records';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { actionsAddToHeader, menuSettingsAddToMore, normalizeMenuForComparison } from '@/store/site/menu';
import type { RootState } from '@/store/state';

import type { NavigationService } from '../../service';
import { type BuiltNavigation, buildNavigation } from './buildNavigation';
import { selectContainerValues } from './containerValues';
import { guestPlace } from './guestPlace';

/** A change of any of these closes every screen and starts at the first route. */
function selectInputs(state: RootState) {
  const values = selectContainerValues(state);
  return {
    menu: values.menuSettings.menu,
    isLoggedIn: values.isLoggedIn,
    shouldEnforceVersionControl: values.shouldEnforceVersionControl,
    isMaintenanceModeOn: values.isMaintenanceModeOn,
    shouldLockApp: values.shouldLockApp,
    shouldShowRegisterProducts: values.shouldShowRegisterProducts,
    accessControls: values.settings.access_controls,
  };
}

type Inputs = ReturnType<typeof selectInputs>;

const shapes = new WeakMap<MenuRecord, string>();

/** What of a menu shapes the navigation, as text: this is compared at every change of the store. */
function shapeOf(menu: MenuRecord): string {
  const known = shapes.get(menu);
  if (known !== undefined) return known;
  const shape = JSON.stringify(normalizeMenuForComparison(menu));
  shapes.set(menu, shape);
  return shape;
}

const isSameNavigation = ({ menu, ...one }: Inputs, { menu: otherMenu, ...other }: Inputs): boolean =>
  (menu === otherMenu || shapeOf(menu) === shapeOf(otherMenu)) && isEqual(one, other);

/** The tree of navigators for what the site and the member are now, and where in it a guest goes on as member. */
export function useNavigationBuild(
  service: NavigationService,
): BuiltNavigation & { initialState?: InitialState } {
  const { getState, dispatch } = useAppStore();
  const isSiteChanging = useAppSelector(state => state.auth.siteIsGoingToChange);
  const selected = useAppSelector(selectInputs, isSameNavigation);
  const [{ inputs, hasSignedIn }, setInputs] = useState({ inputs: selected, hasSignedIn: false });
  // With the site the whole store is about to go: a new tree would live for a moment only.
  if (!isSiteChanging && inputs !== selected)
    setInputs({ inputs: selected, hasSignedIn: selected.isLoggedIn && !inputs.isLoggedIn });
  const built = useMemo(() => {
    const navigation = buildNavigation(selectContainerValues(getState()));
    const keepsPlace = hasSignedIn && navigation.initialRouteName === 'noAuth';
    const initialState = keepsPlace
      ? guestPlace(service.getNavigator()?.getRootState(), navigation.menu)
      : undefined;
    return { ...navigation, initialState };
    // oxlint-disable-next-line react/exhaustive-deps -- `inputs` stands for the values that are worth a new tree
  }, [getState, inputs, hasSignedIn, service]);
  useEffect(() => {
    dispatch(actionsAddToHeader(built.menu.headerActions));
    if (built.menu.moreItem) dispatch(menuSettingsAddToMore(built.menu.moreSections));
  }, [built, dispatch]);
  return built;
}
