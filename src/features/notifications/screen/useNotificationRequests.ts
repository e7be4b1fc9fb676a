import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { notificationsRequested } from '../list/notificationActions';
import { getIsLastPages, getLastLoadedPages, getLoading, getTabError } from '../list/notificationsSlice';

/** Decides when the notifications of the chosen tab are asked for, and tells where they stand. */
export function useNotificationRequests(filter: string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const state = useAppSelector(store => getLoading(store)(filter));
  const loaded = useAppSelector(store => getLastLoadedPages(store)(filter) > 0);
  const isLastPage = useAppSelector(store => getIsLastPages(store)(filter));
  const error = useAppSelector(store => getTabError(store)(filter));
  const online = useAppSelector(store => store.network.online);
  const [firstFilter] = useState(filter);
  const isIdle = state === 'idle';

  useEffect(() => {
    if (isFocused) dispatch(notificationsRequested(firstFilter, true));
  }, [dispatch, isFocused, firstFilter]);

  // A tab that was never loaded, or whose notifications have all left it.
  useEffect(() => {
    if (isFocused && online && isIdle && !loaded && !error) dispatch(notificationsRequested(filter, false));
  }, [dispatch, isFocused, online, isIdle, loaded, error, filter]);

  return {
    loaded,
    isLastPage,
    error,
    loading: state === 'loading' && loaded,
    refreshing: state === 'refreshing' || (state === 'loading' && !loaded),
    refresh: () => dispatch(notificationsRequested(filter, true)),
    retry: () => dispatch(notificationsRequested(filter, !loaded)),
    loadMore() {
      if (loaded && isIdle && !isLastPage && !error) dispatch(notificationsRequested(filter, false));
    },
  };
}
