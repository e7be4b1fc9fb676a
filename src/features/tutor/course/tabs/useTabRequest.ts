import { useEffect } from 'react';

import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { useIsTabActive } from '@/ui/tabs/tabsContext';

/** A tab asks for its content each time it is shown, and when the phone is back online. */
export function useTabRequest(tabIndex: number, request: () => void) {
  const isActive = useIsTabActive(tabIndex);
  const online = useAppSelector(state => state.network.online);
  const latest = useLatest(request);
  useEffect(() => {
    if (!isActive || !online) return undefined;
    const frame = requestAnimationFrame(() => latest.current());
    return () => cancelAnimationFrame(frame);
  }, [isActive, online, latest]);
}
