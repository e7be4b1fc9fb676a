import { useCallback } from 'react';

import { useAppDispatch } from '@/store/hooks';

import { navigateToProfile, type ProfileOpener } from './profileAction';
import type { NavigationTarget } from './types';

/** Opens the profiles of members who are named on this screen. */
export function useToUserBasedOnSettings(navigation: NavigationTarget): ProfileOpener {
  const dispatch = useAppDispatch();
  return useCallback(
    (tab, member, params, skipCache) =>
      dispatch(navigateToProfile(navigation, tab, member, params, skipCache)),
    [dispatch, navigation],
  );
}
