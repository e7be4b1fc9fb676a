/*
 * Gathers what a menu screen needs, namely navigation, link handling, settings and the user, and
 * passes it on as props. One hook collects it all and the wrapper spreads the result.
 */
import { type ComponentType, useState } from 'react';

import { useLinking } from '@/navigation/links/useLinking';
import { useMenuPress, useTarget } from '@/navigation/menu/useMenuNavigation';
import { useAppSelector } from '@/store/hooks';
import { isFeatureEnabled } from '@/store/site/features';
import { getAppSharing } from '@/store/site/settings';

/**
 * The order matters: the target feeds `useLinking`, and both feed `useMenuPress`. `linking` is
 * spread first, so the names listed after it win.
 */
function useMenuProps() {
  const navigation = useTarget();
  const linking = useLinking(navigation);
  // Kept in the wrapper, so a choice made by the screen reaches `navigateTo` on the next render
  // and is lost on unmounting.
  const [userLinkHandlingPreference, setUserLinkHandlingPreference] = useState('');
  return {
    ...linking,
    navigation,
    navigateTo: useMenuPress(navigation, linking, userLinkHandlingPreference),
    userLinkHandlingPreference,
    setUserLinkHandlingPreference,
    settings: useAppSelector(state => state.settings.settings),
    user: useAppSelector(state => state.user.userObject),
    appSharing: useAppSelector(getAppSharing),
    isFeatureEnabled: useAppSelector(isFeatureEnabled),
    isLoggedIn: useAppSelector(state => state.auth.isLoggedIn),
  };
}

/** For components of a customer's code; the app's own call the hooks. */
export function withMenuNavigation<P extends object>(
  Screen: ComponentType<P & ReturnType<typeof useMenuProps>>,
): ComponentType<P> {
  // The hook's values override the caller's props of the same name.
  return function WithMenuNavigation(props: P) {
    return <Screen {...props} {...useMenuProps()} />;
  };
}
