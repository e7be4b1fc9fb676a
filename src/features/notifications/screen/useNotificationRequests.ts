import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';

import { notificationsRequested } from '../list/notificationActions';
import { getIsLastPages, getLastLoadedPages, getLoading } from '../list/notificationsSlice';

/** Decides when the notifications of the chosen tab are asked for, and tells where they stand. */
export function useNotificationRequests(filter: string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const state = useAppSelector(store => getLoading(store)(filter));
  const loaded = useAppSelector(store => getLastLoadedPages(store)(filter) > 0);
  const isLastPage = useAppSelector(store => getIsLastPages(store)(filter));
  const error = useAppSelector(store => store.notifications.notificationsErrorMessageCode);
  const online = useAppSelector(store => store.network.online);
  const [firstFilter] = useState(filter);
  const isIdle = state === 'idle';

  useEffect(() => {
    if (isFocused) dispatch(notificationsRequested(firstFilter, true));
  }, [dispatch, isFocused, firstFilter]);

  // A tab that was never loaded, or whose request gave way to that of another one.
  useEffect(() => {
    if (isFocused && online && isIdle && !loaded && !error) dispatch(notificationsRequested(filter, false));
  }, [dispatch, isFocused, online, isIdle, loaded, error, filter]);

  const retry = useEffectEvent(() => {
    if (online && error && !loaded) dispatch(notificationsRequested(filter, true));
  });
  useEffect(() => retry(), [online]);

  // The list tells its end once. When it does so while a request runs, the next page follows that request.
  const isWaiting = useRef(false);
  useEffect(() => {
    if (!isIdle || !isWaiting.current) return;
    isWaiting.current = false;
    dispatch(notificationsRequested(filter, false));
  }, [dispatch, isIdle, filter]);
  return {
    loaded,
    isLastPage,
    error,
    loading: state === 'loading' && loaded,
    refreshing: state === 'refreshing' || (state === 'loading' && !loaded),
    refresh: () => dispatch(notificationsRequested(filter, true)),
    loadMore() {
      if (!loaded || isLastPage || error) return;
      isWaiting.current = !isIdle;
      if (isIdle) dispatch(notificationsRequested(filter, false));
    },
  };
}
