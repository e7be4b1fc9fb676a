import { useEffect, useRef } from 'react';

import { messagesRenewalRequested } from '@/kits/messages/messageActions';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { unreadCount } from '@/ui/header/NotificationIcon';

import { getMessagesCache } from '../data/messageSelectors';
import type { MessagesFilter } from '../data/messagesSlice';

const unreadInRows = (state: RootState) =>
  getMessagesCache(state).reduce((sum, { unread_count: count }) => sum + Number(count ?? 0), 0);

const rowsIn = (state: RootState, filter: MessagesFilter) => state.messages[filter].ids.size;

const fresh = 60_000; // ms

/**
 * Loads the list anew when the member comes back to it and has more unread messages than on leaving, has read some on
 * another device, has been in the other list, or moved conversations between the two. Without news the rows alone are
 * renewed, now and then: groups and members get other names and pictures.
 */
export function useNews(filter: MessagesFilter, isScreenFocused: boolean, refresh: () => void) {
  const dispatch = useAppDispatch();
  const unread = useAppSelector(state => unreadCount(state, 'messages'));
  const archived = useAppSelector(state => state.messages.archiveCount);
  const isOther = useAppSelector(state => state.messages.currentFilter !== filter);
  const { getState } = useAppStore();
  const before = useRef({ unread: Infinity, archived, inRows: 0, rows: 0 });
  const renewedAt = useRef(0);
  const compare = useEffectEvent((isBack: boolean) => {
    const { unread: known, archived: lain, inRows: shown, rows: listed } = before.current;
    const inRows = unreadInRows(getState());
    // What was read here has lost its dot.
    const isReadElsewhere = known - unread > shown - inRows;
    const rows = rowsIn(getState(), filter);
    const isMoved = archived !== lain || rows < listed; // archived and taken back, the number is as before
    const hasNews = isOther || unread > known || isReadElsewhere || isMoved;
    const isReturn = isBack && known < Infinity;
    const isOld = Date.now() - renewedAt.current > fresh;
    if (isReturn && hasNews) refresh();
    else if (isReturn && isOld) dispatch(messagesRenewalRequested(filter));
    if (isBack && (hasNews || isOld)) renewedAt.current = Date.now();
    before.current = { unread, archived, inRows, rows };
  });
  useEffect(() => compare(isScreenFocused), [isScreenFocused]);
}
