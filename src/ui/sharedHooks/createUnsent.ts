import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { StorageManager } from '@/config/storage';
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

/** How something unsent is kept on the phone: under this name, and what of it still means something after a restart. */
interface Lasting<T> {
  name: string;
  lasting(value: T): T | undefined;
}

/**
 * What members have begun and not sent: whoever leaves by mistake finds it again, until the app ends. It is private:
 * without `stored` it never reaches the phone's storage.
 */
export function createUnsent<T>(stored?: Lasting<T>) {
  const kept = new Map<string, T>();
  const { storage } = StorageManager;
  const at = (owner: string, item: string) => {
    const key = `${owner},${item}`;
    const storedAs = stored && `unsent,${stored.name},${key}`;
    return {
      read(): T | undefined {
        const text = storedAs && !kept.has(key) ? storage.get(storedAs) : null;
        return text ? (JSON.parse(text) as T) : kept.get(key);
      },
      keep(value: T) {
        kept.set(key, value);
        if (!storedAs) return;
        const lasting = stored.lasting(value);
        if (lasting) storage.set(storedAs, JSON.stringify(lasting));
        else storage.remove(storedAs);
      },
      forget() {
        kept.delete(key);
        if (storedAs) storage.remove(storedAs);
      },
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
