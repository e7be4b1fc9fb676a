import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';

const ownerOf = ({ config, auth }: RootState) => [config.server_url, auth.user?.user_id].join();

/** Signing out closes a page: what was begun there stays with the member who began it. */
function useOwner(): string {
  const now = useAppSelector(ownerOf);
  const isSignedIn = useAppSelector(state => Boolean(state.auth.user));
  const [last, setLast] = useState(now);
  if (isSignedIn && now !== last) setLast(now);
  return isSignedIn ? now : last;
}

/**
 * What members have begun and not sent: whoever leaves by mistake finds it again, until the app ends. Never stored:
 * it is private.
 */
export function createUnsent<T>() {
  const kept = new Map<string, T>();
  const at = (owner: string, item: string) => {
    const key = `${owner},${item}`;
    return {
      read: () => kept.get(key),
      keep: (value: T) => void kept.set(key, value),
      forget: () => void kept.delete(key),
    };
  };
  function useUnsent(item: string) {
    const owner = useOwner();
    return useMemo(() => at(owner, item), [owner, item]);
  }
  useUnsent.get = (state: RootState, item: string) => at(ownerOf(state), item);
  return useUnsent;
}

interface Place<T> {
  keep(value: T): void;
  forget(): void;
}

/** When the page closes, keeps what `read` then finds there; `undefined`: none of it is wanted any more. */
export function useKeptOnLeaving<T>({ keep, forget }: Place<T>, read: () => T | undefined) {
  const leave = useEffectEvent(() => {
    const value = read();
    if (value === undefined) forget();
    else keep(value);
  });
  useEffect(() => () => leave(), []);
}
