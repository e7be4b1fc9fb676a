import { useEffect, useMemo } from 'react';

import { useAppStore } from '@/store/hooks';

import { messagesSearchClose, messagesSearchOpen } from '../data/messageActions';
import { getIds } from '../data/messageSelectors';
import type { MessagesFilter } from '../data/messagesSlice';

/** What the member searches for counts until the field closes; then the list is again what it was. */
export function useThreadSearch(filter: MessagesFilter) {
  const store = useAppStore();
  const search = useMemo(() => {
    const backup = () => getIds(store.getState(), 'searchBackup');
    return {
      isOpen: () => !backup().isEmpty(),
      open() {
        if (backup().isEmpty())
          store.dispatch(messagesSearchOpen(getIds(store.getState(), filter).toArray()));
      },
      close() {
        if (!backup().isEmpty()) store.dispatch(messagesSearchClose(backup(), filter));
      },
    };
  }, [store, filter]);
  useEffect(() => search.close, [search]);
  return search;
}
