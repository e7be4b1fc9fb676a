import { type RefObject, useEffect } from 'react';

import { type Id, isSameId } from '@/common/records';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { ListHandle } from '@/ui/lists/listHandle';

const settled = 1000; // ms until the rows have their places
const marked = 4000; // ms for which the reply stands out

interface Wanted {
  replyId: Id | undefined;
  hasArrived: boolean; // its page is here
  ids: readonly number[];
  forget(): void;
}

/** Scrolls to the reply that a link or the composer has named, once its page is here. */
export function usePendingReply(
  list: RefObject<ListHandle | null>,
  { replyId, hasArrived, ids, forget }: Wanted,
) {
  const scrollTo = useEffectEvent((reply: Id | undefined) => {
    const index = ids.findIndex(id => isSameId(id, reply));
    if (index >= 0) list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.1 });
  });
  const end = useEffectEvent(forget);
  useEffect(() => {
    if (!hasArrived) return undefined;
    const scrolling = setTimeout(() => scrollTo(replyId), settled);
    const ending = setTimeout(() => end(), settled + marked);
    return () => {
      clearTimeout(scrolling);
      clearTimeout(ending);
    };
  }, [hasArrived, replyId]);
}
