import { useEffect, useMemo, useState } from 'react';

import { lifecycle } from '@/platform/lifecycle';
import type { AppStateName } from '@/platform/lifecycle/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { storedText } from '@/store/storedTexts';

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
  isPersonal?: boolean; // between members: a sign-out takes it off the phone
  lasting(value: T): T | undefined;
}

/**
 * What members have begun and not sent: whoever leaves by mistake finds it again, until the app ends. It is private:
 * without `stored` it never reaches the phone's storage.
 */
export function createUnsent<T>(stored?: Lasting<T>) {
  const kept = new Map<string, T>();
  const ofKey = (key: string) => {
    const onPhone = stored && storedText(`${stored.name},${key}`, stored.isPersonal);
    return {
      read: (): T | undefined => kept.get(key) ?? (onPhone?.read() as T | undefined),
      keep(value: T) {
        kept.set(key, value);
        const lasting = stored?.lasting(value);
        if (lasting) onPhone?.keep(lasting);
        else onPhone?.forget();
      },
      forget() {
        kept.delete(key);
        onPhone?.forget();
      },
    };
  };
  const at = (owner: string, item: string) => ofKey(`${owner},${item}`);
  function useUnsent(item: string) {
    const owner = useOwner();
    return useMemo(() => at(owner, item), [owner, item]);
  }
  useUnsent.get = (state: RootState, item: string) => at(ownerOf(state), item);
  /** Of what has been kept since the app began. */
  useUnsent.forgetWhere = (isOver: (value: T) => boolean) => {
    for (const [key, value] of kept) if (isOver(value)) ofKey(key).forget();
  };
  return useUnsent;
}

interface Place<T> {
  keep(value: T): void;
  forget(): void;
}

/**
 * When the page closes, keeps what `read` then finds there; `undefined`: none of it is wanted any more. Phones end apps
 * in the background without a word: it is kept then, too.
 */
export function useKeptOnLeaving<T>({ keep, forget }: Place<T>, read: () => T | undefined) {
  const leave = useEffectEvent(() => {
    const value = read();
    if (value === undefined) forget();
    else keep(value);
  });
  useEffect(() => () => leave(), []);
  const pause = useEffectEvent((state: AppStateName) => {
    const value = state === 'background' ? read() : undefined;
    if (value !== undefined) keep(value);
  });
  useEffect(() => lifecycle.subscribe(state => pause(state)), []);
}
