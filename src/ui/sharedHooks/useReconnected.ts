import { useAppSelector } from '@/store/hooks';

import { useEndOf } from './useEndOf';

/** Runs when the connection has come back: for what has failed without it. */
export function useReconnected(task: () => void) {
  const online = useAppSelector(state => state.network.online);
  useEndOf(!online, task);
}
