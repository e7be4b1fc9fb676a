import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';

/** Runs when the connection has come back: for what has failed without it. */
export function useReconnected(task: () => void) {
  const online = useAppSelector(state => state.network.online);
  const wasOnline = useRef(online);
  const run = useEffectEvent(task);
  useEffect(() => {
    if (online && !wasOnline.current) run();
    wasOnline.current = online;
  }, [online]);
}
