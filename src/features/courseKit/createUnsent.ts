import { useMemo } from 'react';

import { useAppSelector } from '@/store/hooks';

/**
 * Answers and work that members have begun and not handed in: whoever leaves by mistake finds them again, until the
 * app ends. Never stored: they are private.
 */
export function createUnsent<T>() {
  const kept = new Map<string, T>();
  return function useUnsent(item: string) {
    const site = useAppSelector(state => state.config.server_url);
    const userId = useAppSelector(state => state.auth.user?.user_id);
    return useMemo(() => {
      const key = [site, userId, item].join();
      return {
        read: () => kept.get(key),
        keep: (value: T) => void kept.set(key, value),
        forget: () => void kept.delete(key),
      };
    }, [site, userId, item]);
  };
}
