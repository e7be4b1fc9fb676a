import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { accountSettingsTabsFetchRequest } from './accountSettingsActions';

/** The settings that the site offers the member. After a failure it asks again with each visit, and once online. */
export function useAccountTabs() {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const online = useAppSelector(state => state.network.online);
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const { data: tabs, loading: isLoading, error } = useAppSelector(state => state.accountSettings.tabs);
  const load = () => void dispatch(accountSettingsTabsFetchRequest());
  const isUnasked = !tabs && !isLoading && error === null; // also after a change of the language
  const loadMissing = useEffectEvent(() => {
    if (isLoggedIn && !tabs && !isLoading) load();
  });
  useEffect(() => {
    if (isFocused) loadMissing();
  }, [isFocused, online, isLoggedIn, isUnasked]);
  const hasFailed = isLoggedIn && !tabs && !isLoading && error !== null;
  return { tabs, isWaiting: isLoggedIn && !tabs && !hasFailed, hasFailed, load };
}
