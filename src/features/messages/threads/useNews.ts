import { useEffect, useEffectEvent, useRef } from 'react';

import { useAppSelector } from '@/store/hooks';
import { unreadCount } from '@/ui/header/NotificationIcon';

/** Loads the list anew when the member comes back to it and has more unread messages than on leaving. */
export function useNews(isScreenFocused: boolean, refresh: () => void) {
  const unread = useAppSelector(state => unreadCount(state, 'messages'));
  const before = useRef(Infinity);
  const compare = useEffectEvent((isBack: boolean) => {
    if (isBack && unread > before.current) refresh();
    before.current = unread;
  });
  useEffect(() => compare(isScreenFocused), [isScreenFocused]);
}
