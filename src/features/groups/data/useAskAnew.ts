import { useEffect, useEffectEvent } from 'react';

import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

type List = Pick<ListGetters, 'getLoadingState'> & { filter: string; fetchRequest: FetchRequest };

/** A list that waits already when it is shown waits in vain: a request for another one has ended its own. */
export function useAskAnew({ filter, getLoadingState, fetchRequest }: List) {
  const ask = useEffectEvent(() => {
    if (getLoadingState(filter) !== 'idle') fetchRequest(filter, {}, true, '');
  });
  useEffect(() => {
    const frame = requestAnimationFrame(() => ask());
    return () => cancelAnimationFrame(frame);
  }, []);
}
