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
  /** What the phone holds of a page that is still open; `before` is what was left there when it opened. */
  const secured = new Map<string, { before: T | undefined; text: string | undefined }>();
  const ofKey = (key: string) => {
    const onPhone = stored && storedText(`${stored.name},${key}`, stored.isPersonal);
    const readLeft = () => (secured.has(key) ? secured.get(key)?.before : (onPhone?.read() as T | undefined));
    return {
      read: (): T | undefined => kept.get(key) ?? readLeft(),
      /** For an app that ends without a word: only its next start finds it. */
      secure(value: T | undefined) {
        if (!onPhone || (value === undefined && !secured.has(key))) return;
        const lasting = value === undefined ? undefined : stored?.lasting(value);
        const text = JSON.stringify(lasting);
        if (secured.has(key) && secured.get(key)?.text === text) return;
        secured.set(key, { before: readLeft(), text });
        if (lasting) onPhone.keep(lasting);
        else onPhone.forget();
      },
      keep(value: T) {
        kept.set(key, value);
        secured.delete(key);
        const lasting = stored?.lasting(value);
        if (lasting) onPhone?.keep(lasting);
        else onPhone?.forget();
      },
      forget() {
        kept.delete(key);
        secured.delete(key);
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
  secure(value: T | undefined): void;
  forget(): void;
}

const most = 3000; // ms of writing that a crash may take

/**
 * When the page closes, keeps what `read` then finds there; `undefined`: none of it is wanted any more. Phones end apps
 * in the background without a word: it is kept then, too, and every few seconds in case the app fails.
 */
export function useKeptOnLeaving<T>({ keep, secure, forget }: Place<T>, read: () => T | undefined) {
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
  const save = useEffectEvent(() => secure(read()));
  useEffect(() => {
    const timer = setInterval(() => save(), most);
    return () => clearInterval(timer);
  }, []);
}
