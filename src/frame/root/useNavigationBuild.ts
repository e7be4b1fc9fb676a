import type { InitialState } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';

import { isEqual } from '@/common/records';
import { onRouteChange } from '@/navigation/routeChanges';
import { getDepth, type NavigationService } from '@/navigation/service';
import { motion } from '@/platform/motion';
import type { MenuRecord } from '@/records/settings';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { actionsAddToHeader, menuSettingsAddToMore, normalizeMenuForComparison } from '@/store/site/menu';
import type { RootState } from '@/store/state';

import { type BuiltNavigation, buildNavigation } from './buildNavigation';
import { selectContainerValues } from './containerValues';
import { placeIn } from './placeIn';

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

const isSameMenu = ({ menu: one }: Inputs, { menu: other }: Inputs): boolean =>
  one === other || shapeOf(one) === shapeOf(other);

/** Whether the member has the same doors open as before, with perhaps another menu, or other words at closed ones. */
const isSameAccess = (one: Inputs, other: Inputs): boolean => {
  const doorsOf = ({ accessControls, ...inputs }: Inputs) => ({
    ...inputs,
    menu: undefined,
    app: accessControls?.app,
  });
  return isEqual(doorsOf(one), doorsOf(other));
};

const isSameNavigation = (one: Inputs, other: Inputs): boolean =>
  isSameMenu(one, other) && isSameAccess(one, other) && isEqual(one.accessControls, other.accessControls);

/**
 * Whether something is open above the tabs. A new menu waits for its end: an administrator who renames an entry would
 * else close every member's form, quiz and film.
 */
function useIsBusy(service: NavigationService, isAsked: boolean): boolean {
  const [, setCount] = useState(0);
  useEffect(() => {
    if (!isAsked) return undefined;
    // A screen that is closing has gone by then.
    return onRouteChange(() => motion.afterInteractions(() => setCount(count => count + 1)));
  }, [isAsked]);
  if (!isAsked) return false;
  const root = service.getNavigator()?.getRootState();
  const side = root?.routes[root.index ?? root.routes.length - 1]; // signed in or out: guests may have come from there
  return getDepth(side?.state) > 0;
}

/** The tree of navigators for what the site and the member are now, and where in it somebody goes on. */
export function useNavigationBuild(
  service: NavigationService,
): BuiltNavigation & { initialState?: InitialState } {
  const { getState, dispatch } = useAppStore();
  const isSiteChanging = useAppSelector(state => state.auth.siteIsGoingToChange);
  const selected = useAppSelector(selectInputs, isSameNavigation);
  const [{ inputs, keepsPlace }, setInputs] = useState({ inputs: selected, keepsPlace: false });
  const isNewMenu = inputs !== selected && isSameAccess(inputs, selected);
  const isBusy = useIsBusy(service, isNewMenu);
  // With the site the whole store is about to go: a new tree would live for a moment only.
  if (!isSiteChanging && inputs !== selected && !isBusy)
    setInputs({ inputs: selected, keepsPlace: isNewMenu || (selected.isLoggedIn && !inputs.isLoggedIn) });
  const built = useMemo(() => {
    const navigation = buildNavigation(selectContainerValues(getState()));
    const isInside = keepsPlace && navigation.initialRouteName === 'noAuth';
    const initialState = isInside
      ? placeIn(service.getNavigator()?.getRootState(), navigation.menu)
      : undefined;
    return { ...navigation, initialState };
    // oxlint-disable-next-line react/exhaustive-deps -- `inputs` stands for the values that are worth a new tree
  }, [getState, inputs, keepsPlace, service]);
  useEffect(() => {
    dispatch(actionsAddToHeader(built.menu.headerActions));
    if (built.menu.moreItem) dispatch(menuSettingsAddToMore(built.menu.moreSections));
  }, [built, dispatch]);
  return built;
}
