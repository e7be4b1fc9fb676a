/*
 * Keeps a made-up list in state and hands out a function that loads it page by page. Each accepted
 * request marks the list as busy at once and, 400 ms later, replaces it with rows, with none, or
 * with an error, depending on the answer given to the hook.
 */
import { useCallback, useRef, useState } from 'react';

import type { FetchRequest } from '@/ui/lists/listUtils';

export interface SampleRow {
  id: number;
  title: string;
  text: string;
}

export type Answer = 'rows' | 'nothing' | 'failure';

const total = 1000;
const perPage = 50;
const sentence = 'Rows have different heights, and leave the page once they are far away. ';

/**
 * Length follows from the id: 1 gives 1 + 7 % 5 = 3 sentences, 5 gives just one.
 */
const rowOf = (id: number): SampleRow => ({
  id,
  title: `Row ${id}`,
  text: sentence.repeat(1 + ((id * 7) % 5)),
});

const atStart = {
  rows: [] as readonly SampleRow[],
  state: 'idle' as 'idle' | 'loading' | 'refreshing',
  page: 0,
  isLast: false,
  error: null as string | null,
};

/** A list as features keep it, without a site: it answers late, and as it is told to. */
export function useRows(answer: Answer) {
  const [list, setList] = useState(atStart);
  // A ref, since a second call before the next render would still see the old state.
  const isBusy = useRef(false);
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, _params, refresh, searchTerm) => {
      // A refresh goes through even during a load; further pages wait their turn.
      if (isBusy.current && !refresh) return;
      isBusy.current = true;
      setList(before => ({ ...before, state: refresh ? 'refreshing' : 'loading', error: null }));
      setTimeout(() => {
        isBusy.current = false;
        setList(before => {
          // Rows and page stay as they were, so the next load asks for the same page again.
          if (answer === 'failure') return { ...before, state: 'idle', error: 'Not this time' };
          const page = refresh ? 1 : before.page + 1;
          const all = answer === 'nothing' ? [] : Array.from({ length: total }, (_, at) => rowOf(at + 1));
          const found = all.filter(({ title }) => title.includes(searchTerm));
          // Rows are cut from the start, not appended: page 2 gives the first 100.
          const rows = found.slice(0, page * perPage);
          return { rows, state: 'idle', page, isLast: rows.length === found.length, error: null };
        });
      }, 400);
    },
    [answer],
  );
  return { list, fetchRequest };
}
