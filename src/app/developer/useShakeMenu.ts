/*
 * Builds the list of actions offered on a shake and shows it in a choice dialog. The first hook
 * works out the items from the configuration, the kind of build and the store; the second takes
 * such a list and listens for shakes while it isn't empty. The listener reads items and tint from
 * a ref, so it can stay in place while they change.
 */
import { useEffect, useRef } from 'react';

import { isTestApp } from '@/config/build/predicates';
import { FX_SIGNATURE_ORANGE_COLOR } from '@/config/theme/fixedColors';
import { getExternalCodeSetup } from '@/hooks/registry';
import { dialogs } from '@/platform/dialogs';
import { shake } from '@/platform/shaking';
import { makeAction } from '@/store/actions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { useTheme } from '@/store/useTheme';

import { getDevSessionManager } from './session/DevSessionManager';

export interface MenuItem {
  title: string;
  onPress?(): void;
}

/** What a phone that is shaken offers to whoever builds or previews the app. */
export function useShakeMenuItems(hasSession: boolean, switchApp?: () => void): readonly MenuItem[] {
  const dispatch = useAppDispatch();
  const hasAccess = useAppSelector(state => isFeatureEnabled(state)(Features.DEV_ACCESS));
  const { appInitialisationApi, configApi, shakeManagerApi } = getExternalCodeSetup();
  const open = (route: 'DevelopmentSiteScreen' | 'DevelopmentSessionScreen') => () =>
    void dispatch(makeAction('NAVIGATE_TO_ROUTE', { route }));

  // The hooks above have to run before this return, since React needs the same hooks in the same
  // order at each render.
  if (appInitialisationApi.sandboxEnabled) return [];
  const items: MenuItem[] = [];
  // Switching apps shuts out the entries of a test app, even when both would apply.
  if (configApi.appSwitchEnabled) items.push({ title: 'Switch App', onPress: switchApp });
  else if (isTestApp()) {
    items.push({ title: 'Switch Connected Site', onPress: open('DevelopmentSiteScreen') });
    if (hasAccess) items.push({ title: 'Development Session', onPress: open('DevelopmentSessionScreen') });
    if (hasAccess && hasSession) {
      const { reload, end } = getDevSessionManager();
      items.push({ title: 'Reload', onPress: () => void reload() });
      items.push({ title: 'End Session', onPress: () => void end() });
    }
  }
  return [...items, ...shakeManagerApi.menuItems];
}

/** Opens the menu when the phone is shaken; without items nobody listens. */
export function useShakeMenu(items: readonly MenuItem[]) {
  const { colors } = useTheme();
  const tintColor = getExternalCodeSetup().configApi.appSwitchEnabled
    ? FX_SIGNATURE_ORANGE_COLOR
    : colors.primaryColor;
  // isOpen lives here too, so it outlasts renders and a second shake can't open another dialog
  // over the first.
  const menu = useRef({ items, tintColor, isOpen: false });
  useEffect(() => {
    Object.assign(menu.current, { items, tintColor });
  }, [items, tintColor]);

  // The effect depends on this boolean, not on the list, which useShakeMenuItems makes anew at
  // each render.
  const hasItems = items.length > 0;
  useEffect(() => {
    if (!hasItems) return undefined;
    const { current } = menu;
    shake.onShake(async () => {
      if (current.isOpen) return;
      current.isOpen = true;
      // Kept for as long as the dialog is open, so the chosen index still fits if the items change
      // meanwhile.
      const { items: shown } = current;
      const options = [...shown.map(({ title }) => title), 'Cancel'];
      const chosen = await dialogs.choose({
        options,
        cancelIndex: shown.length,
        tintColor: current.tintColor,
      });
      current.isOpen = false;
      // With two items Cancel has index 2, where the list holds nothing, so nothing runs.
      requestAnimationFrame(() => shown[chosen]?.onPress?.());
    });
    return shake.removeAll;
  }, [hasItems]);
}
