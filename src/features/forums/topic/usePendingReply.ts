import { type RefObject, useEffect } from 'react';

import type { Id } from '@/common/records';
import type { ListHandle } from '@/ui/lists/listHandle';
import { useLatest } from '@/ui/sharedHooks/useLatest';

const settled = 1000; // ms until the rows have their places
const marked = 4000; // ms for which the reply stands out

interface Wanted {
  replyId: Id | undefined;
  hasArrived: boolean; // its page is here
  ids: readonly number[];
  forget(): void;
}

/** Scrolls to the reply that a link or the composer has named, once its page is here. */
export function usePendingReply(list: RefObject<ListHandle | null>, wanted: Wanted) {
  const { replyId, hasArrived } = wanted;
  const latest = useLatest(wanted);
  useEffect(() => {
    if (!hasArrived) return undefined;
    const scroll = setTimeout(() => {
      const index = latest.current.ids.findIndex(id => String(id) === String(replyId));
      if (index >= 0) list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.1 });
    }, settled);
    const end = setTimeout(() => latest.current.forget(), settled + marked);
    return () => {
      clearTimeout(scroll);
      clearTimeout(end);
    };
  }, [hasArrived, replyId, latest, list]);
}
