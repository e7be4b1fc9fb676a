import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { unreadCount } from '@/ui/header/NotificationIcon';

import { getMessagesCache } from '../data/messageSelectors';
import type { MessagesFilter } from '../data/messagesSlice';

const unreadInRows = (state: RootState) =>
  getMessagesCache(state).reduce((sum, { unread_count: count }) => sum + Number(count ?? 0), 0);

/**
 * Loads the list anew when the member comes back to it and has more unread messages than on leaving, has read some on
 * another device, has been in the other list, or moved conversations between the two.
 */
export function useNews(filter: MessagesFilter, isScreenFocused: boolean, refresh: () => void) {
  const unread = useAppSelector(state => unreadCount(state, 'messages'));
  const archived = useAppSelector(state => state.messages.archiveCount);
  const isOther = useAppSelector(state => state.messages.currentFilter !== filter);
  const { getState } = useAppStore();
  const before = useRef({ unread: Infinity, archived, inRows: 0 });
  const compare = useEffectEvent((isBack: boolean) => {
    const { unread: known, archived: lain, inRows: shown } = before.current;
    const inRows = unreadInRows(getState());
    // What was read here has lost its dot.
    const isReadElsewhere = known - unread > shown - inRows;
    const hasNews = isOther || unread > known || isReadElsewhere || archived !== lain;
    if (isBack && known < Infinity && hasNews) refresh();
    before.current = { unread, archived, inRows };
  });
  useEffect(() => compare(isScreenFocused), [isScreenFocused]);
}
