import { useEffect, useMemo } from 'react';

import { messagesSearchClose, messagesSearchOpen } from '@/kits/messages/messageActions';
import { useAppStore } from '@/store/hooks';

import { getIds, getSearchBackup } from '../data/messageSelectors';
import type { MessagesFilter } from '../data/messagesSlice';

/** What the member searches for counts until the field closes; then the list is again what it was. */
export function useThreadSearch(filter: MessagesFilter) {
  const store = useAppStore();
  const search = useMemo(() => {
    const backup = () => getSearchBackup(store.getState(), filter);
    return {
      isOpen: () => backup() !== undefined,
      open() {
        if (!backup()) store.dispatch(messagesSearchOpen(getIds(store.getState(), filter), filter));
      },
      close() {
        const ids = backup();
        if (ids) store.dispatch(messagesSearchClose(ids, filter));
      },
    };
  }, [store, filter]);
  useEffect(() => search.close, [search]);
  return search;
}
