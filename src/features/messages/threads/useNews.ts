import { useEffect, useEffectEvent, useRef } from 'react';

import { useAppSelector } from '@/store/hooks';
import { unreadCount } from '@/ui/header/NotificationIcon';

import type { MessagesFilter } from '../data/messagesSlice';

/**
 * Loads the list anew when the member comes back to it and has more unread messages than on leaving, or has been in
 * the other list, or moved conversations between the two.
 */
export function useNews(filter: MessagesFilter, isScreenFocused: boolean, refresh: () => void) {
  const unread = useAppSelector(state => unreadCount(state, 'messages'));
  const archived = useAppSelector(state => state.messages.archiveCount);
  const isOther = useAppSelector(state => state.messages.currentFilter !== filter);
  const before = useRef({ unread: Infinity, archived });
  const compare = useEffectEvent((isBack: boolean) => {
    const { unread: known, archived: lain } = before.current;
    if (isBack && known < Infinity && (isOther || unread > known || archived !== lain)) refresh();
    before.current = { unread, archived };
  });
  useEffect(() => compare(isScreenFocused), [isScreenFocused]);
}
