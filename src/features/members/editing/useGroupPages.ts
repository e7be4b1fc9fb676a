import { useEffect, useRef, useState } from 'react';

import type { PagerHandle } from '@/platform/controls/types';
import type { ProfileGroupRecord } from '@/records/profile';
import type { SimplePagerHandle } from '@/ui/lists/SimpleViewPager';

/** The page of each group of fields: which one lies open, and the way to another. */
export function useGroupPages(groups: readonly ProfileGroupRecord[], onTurn: () => void) {
  const [selectedId, select] = useState<number>();
  const selected = groups.find(({ id }) => id === selectedId) ?? groups[0];
  const pager = useRef<PagerHandle & SimplePagerHandle>(null);
  const [turn, setTurn] = useState<{ to: number }>(); // the page that was asked for last
  useEffect(() => {
    if (!turn) return;
    if (pager.current?.setPageWithoutAnimation) pager.current.setPageWithoutAnimation(turn.to);
    else pager.current?.setPage(turn.to);
  }, [turn]);
  const note = (at: number) => {
    const group = groups[at];
    if (!group || group.id === selected?.id) return;
    select(group.id);
    onTurn();
  };
  return {
    selected,
    pager,
    note, // a page that the finger has brought
    turnTo(at: number) {
      note(at);
      setTurn({ to: at });
    },
  };
}
