import { useCallback } from 'react';

import { FeatureManager } from '@/config/features';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isPlatformDisabled } from '@/store/site/settingsChange';

import { navigateToProfile, type ProfileOpener } from './profileAction';
import type { NavigationTarget } from './types';

/** Without the community, in the build or on the site, nobody has a profile to open. */
export const useHasProfiles = (): boolean =>
  useAppSelector(
    ({ settings }) => FeatureManager.getIsPlatformEnabled() && !isPlatformDisabled(settings.settings),
  );

/** Opens the profiles of members who are named on this screen. */
export function useToUserBasedOnSettings(navigation: NavigationTarget): ProfileOpener {
  const dispatch = useAppDispatch();
  return useCallback(
    (tab, member, params, skipCache) =>
      dispatch(navigateToProfile(navigation, tab, member, params, skipCache)),
    [dispatch, navigation],
  );
}
