import { CommonActions, NavigationRouteContext } from '@react-navigation/native';
import { use } from 'react';

import type { LinkNavigation } from './types';

/**
 * Closes this one screen, from under whatever lies above it by now. The screen below stays when it is asked for twice,
 * as it happens: a screen that closes is drawn again, with a new `navigation`.
 */
export function leaveScreen(navigation: LinkNavigation, source: string | undefined) {
  const { key: target } = (navigation.getState?.() ?? {}) as { key?: string };
  navigation.dispatch({ ...CommonActions.goBack(), source, target });
}

/** For a form that closes when the site has what was sent: the member may have opened something else meanwhile. */
export function useLeaveScreen(navigation: LinkNavigation): () => void {
  const key = use(NavigationRouteContext)?.key;
  return () => leaveScreen(navigation, key);
}
