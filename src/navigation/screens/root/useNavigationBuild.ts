import { useEffect, useMemo, useState } from 'react';

import type { MenuRecord } from '@/api/records/settings';
import { isEqual } from '@/common/records';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { actionsAddToHeader, menuSettingsAddToMore, normalizeMenuForComparison } from '@/store/site/menu';
import type { RootState } from '@/store/state';

import { type BuiltNavigation, buildNavigation } from './buildNavigation';
import { selectContainerValues } from './containerValues';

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

/** The tree of navigators for what the site and the member are now. */
export function useNavigationBuild(): BuiltNavigation {
  const { getState, dispatch } = useAppStore();
  const isSiteChanging = useAppSelector(state => state.auth.siteIsGoingToChange);
  const selected = useAppSelector(selectInputs, isSameNavigation);
  const [inputs, setInputs] = useState(selected);
  // With the site the whole store is about to go: a new tree would live for a moment only.
  if (!isSiteChanging && inputs !== selected) setInputs(selected);
  // oxlint-disable-next-line react/exhaustive-deps -- `inputs` stands for the values that are worth a new tree
  const built = useMemo(() => buildNavigation(selectContainerValues(getState())), [getState, inputs]);
  useEffect(() => {
    dispatch(actionsAddToHeader(built.menu.headerActions));
    if (built.menu.moreItem) dispatch(menuSettingsAddToMore(built.menu.moreSections));
  }, [built, dispatch]);
  return built;
}
