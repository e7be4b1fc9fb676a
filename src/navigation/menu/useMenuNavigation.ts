/*
 * Gives screens and headers a callback that opens a menu item by route name. `useMenuNavigation`
 * finds the navigation target and its link functions and passes both to `useMenuPress`. That one
 * gathers store state, sharing settings and the sign-in sheet into a single object and calls the
 * customer's `navigationHandler` with it or, where there is none, `defaultNavigateTo`.
 */
import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext } from 'react';

import { orOwn } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { MenuItemRecord } from '@/records/settings';
import { useAppStore } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { getAppSharing } from '@/store/site/settings';

import { type Linking, useLinking } from '../links/useLinking';
import { useAuthModal } from '../modalContext';
import { getNavigationService } from '../service';
import { useToUserBasedOnSettings } from '../toUserBasedOnSettings';
import type { NavigationTarget } from '../types';
import { defaultNavigateTo } from './menuPress';

export type MenuNavigation = (routeName: string, menuItem: MenuItemRecord) => void;

/** Opens menu items for a screen that follows links by itself; the preference is the member's for web pages. */
export function useMenuPress(
  navigation: NavigationTarget,
  { attemptDeepLink, urlRequiresLogin }: Linking,
  userLinkHandlingPreference = '',
): MenuNavigation {
  const store = useAppStore();
  const { showModal, hideModal } = useAuthModal();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  return useCallback(
    (routeName, menuItem) => {
      // Read at the press and not while rendering, so a sign-in or a changed feature since the
      // last render counts, and the callback needn't change with the state.
      const state = store.getState();
      const hasFeature = isFeatureEnabled(state);
      // Looked up at the press too, so the closure holds no handler from an earlier render.
      const { navigationHandler } = getExternalCodeSetup().moreScreenApi;
      orOwn(
        navigationHandler ?? defaultNavigateTo,
        defaultNavigateTo,
        'anything',
      )({
        navigation,
        routeName,
        menuItem,
        userId: state.user.userObject?.id,
        toUserBasedOnSettings,
        isFeatureEnabled: hasFeature,
        attemptDeepLink: attemptDeepLink(false),
        urlRequiresLogin,
        userLinkHandlingPreference,
        authModal: { showModal, hideModal },
        isLoggedIn: state.auth.isLoggedIn,
        shareAppEnabled: hasFeature(Features.SHAREAPPLINK),
        appSharing: getAppSharing(state),
      });
    },
    [
      store,
      navigation,
      showModal,
      hideModal,
      toUserBasedOnSettings,
      attemptDeepLink,
      urlRequiresLogin,
      userLinkHandlingPreference,
    ],
  );
}

/** Headers also stand on sheets, outside of every navigator. */
export const useTarget = (): NavigationTarget =>
  (useContext(NavigationContext) as NavigationTarget | undefined) ?? getNavigationService();

/** Opens the menu items of a header. */
export function useMenuNavigation(): MenuNavigation {
  // The same target goes to the links and to the press, so whatever a header opens acts on one
  // navigation object. The link preference is left at its default.
  const navigation = useTarget();
  return useMenuPress(navigation, useLinking(navigation));
}
