import { useMemo } from 'react';

import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';

/**
 * What members have begun and not sent: whoever leaves by mistake finds it again, until the app ends. Never stored:
 * it is private.
 */
export function createUnsent<T>() {
  const kept = new Map<string, T>();
  const at = (...place: readonly unknown[]) => {
    const key = place.join();
    return {
      read: () => kept.get(key),
      keep: (value: T) => void kept.set(key, value),
      forget: () => void kept.delete(key),
    };
  };
  function useUnsent(item: string) {
    const site = useAppSelector(state => state.config.server_url);
    const userId = useAppSelector(state => state.auth.user?.user_id);
    return useMemo(() => at(site, userId, item), [site, userId, item]);
  }
  useUnsent.get = ({ config, auth }: RootState, item: string) =>
    at(config.server_url, auth.user?.user_id, item);
  return useUnsent;
}
