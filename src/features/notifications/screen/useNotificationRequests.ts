import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';

import { patiently } from '@/api/patience';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { unreadCount } from '@/ui/header/NotificationIcon';
import { useAppReturn } from '@/ui/sharedHooks/useAppReturn';

import { notificationsRequested } from '../list/notificationActions';
import {
  getIsLastPages,
  getLastLoadedPages,
  getLoading,
  getNotifications,
  getTabError,
} from '../list/notificationsSlice';

const settled = 3000; // ms after which what the member has done here has left the list, and the count

/** Asks anew when the number at the bell says that others have written, or that another device has read some. */
function useBell(refresh: () => void) {
  const count = useAppSelector(store => unreadCount(store, 'notifications'));
  const isWhole = useAppSelector(store => getIsLastPages(store)('unread'));
  const listed = useAppSelector(store => getNotifications(store)('unread').length);
  const before = useRef(count);
  const compare = useEffectEvent((isMore: boolean) => {
    if (isWhole ? listed !== count : isMore || listed > count) refresh();
  });
  useEffect(() => {
    const isMore = count > before.current;
    before.current = count;
    const timer = setTimeout(() => compare(isMore), isMore ? 0 : settled);
    return () => clearTimeout(timer);
  }, [count]);
}

/** Decides when the notifications of the chosen tab are asked for, and tells where they stand. */
export function useNotificationRequests(filter: string) {
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const state = useAppSelector(store => getLoading(store)(filter));
  const lastPage = useAppSelector(store => getLastLoadedPages(store)(filter));
  const loaded = lastPage > 0;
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

  // Whoever has read on to a later page stays there.
  const renew = () => {
    if (isFocused && isIdle && lastPage === 1) dispatch(notificationsRequested(filter, true));
  };
  useBell(() => patiently(renew));
  useAppReturn(renew);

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
