/*
 * Wraps a list's fetchRequest so that a page asked for after rows have shifted is fetched as a
 * refresh. The arguments of the latest request are remembered, and useShiftedRows gets a callback
 * that repeats it.
 */
import { useCallback, useRef } from 'react';

import { useShiftedRows } from '@/kits/lists/useShiftedRows';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

interface List extends ListGetters {
  filter: string;
  size: number;
  fetchRequest: FetchRequest;
}

/** Asks for the pages of a list whose members leave it one by one, so that none is passed over. */
export function useSteadyPages({ filter, size, fetchRequest, ...getters }: List): FetchRequest {
  const latest = useRef<Parameters<FetchRequest>>(undefined);
  const rows = {
    size,
    isIdle: getters.getLoadingState(filter) === 'idle',
    isLastPage: getters.getIsLastPage(filter),
  };
  const isShifted = useShiftedRows(rows, () => {
    // Before the first request there is nothing to repeat.
    if (!latest.current) return;
    const [of, params, , searchTerm] = latest.current;
    fetchRequest(of, params, true, searchTerm);
  });
  return useCallback<FetchRequest>(
    (of, params, refresh, searchTerm) => {
      latest.current = [of, params, refresh, searchTerm];
      // isShifted is a ref read at call time, so the callback keeps its identity when the flag
      // changes.
      return fetchRequest(of, params, refresh || isShifted.current, searchTerm);
    },
    [fetchRequest, isShifted],
  );
}
