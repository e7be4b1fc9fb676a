import { useEffect, useMemo, useRef, useState } from 'react';

import { beforeSessionEnd } from '@/api/session';
import { lifecycle } from '@/platform/lifecycle';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { followLeaving, storedText, writerOf } from '@/store/storedTexts';

/** Signing out, or another member's eyes, closes a page: what was begun there stays with the member who began it. */
function useOwner(): string {
  const now = useAppSelector(writerOf);
  const isSignedIn = useAppSelector(state => Boolean(state.auth.user));
  const [begun, setBegun] = useState({ owner: now, isSignedIn });
  if (isSignedIn && !begun.isSignedIn) setBegun({ owner: now, isSignedIn });
  return begun.owner;
}

/** How something unsent is kept on the phone: under this name, and what of it still means something after a restart. */
interface Lasting<T> {
  name: string;
  isPersonal?: boolean; // between members: a sign-out takes it off the phone
  lasting(value: T): T | undefined;
  /** What a full phone keeps that has no room for the whole, such as for whose eyes it is. */
  inShort?(value: T): T | undefined;
}

const longest = 500; // letters, quotes and names included

/** For answers, each of which stands for itself: one long essay must not cost the others. */
export const shortOnes = <T>(answers: Readonly<Record<string, T>>): Readonly<Record<string, T>> =>
  Object.fromEntries(
    Object.entries(answers).filter(([, answer]) => (JSON.stringify(answer) ?? '').length < longest),
  );

/**
 * What members have begun and not sent: whoever leaves by mistake finds it again, until the app ends. It is private:
 * without `stored` it never reaches the phone's storage.
 */
export function createUnsent<T>(stored?: Lasting<T>) {
  const kept = new Map<string, T>();
  /** Where the phone holds the text of a page that is still open: what was left there when it opened. */
  const secured = new Map<string, T | undefined>();
  const phoneTextOf = (key: string) => stored && storedText(`${stored.name},${key}`, stored.isPersonal);
  followLeaving(isGone => {
    for (const key of [...kept.keys(), ...secured.keys()]) {
      if (!isGone(phoneTextOf(key)?.key ?? '')) continue;
      kept.delete(key);
      secured.delete(key);
    }
  });
  const ofKey = (key: string) => {
    const onPhone = phoneTextOf(key);
    const readLeft = () => (secured.has(key) ? secured.get(key) : (onPhone?.read() as T | undefined));
    const put = (value: T | undefined) => {
      if (value === undefined) onPhone?.forget();
      else onPhone?.keep(value, stored?.inShort?.(value));
    };
    let own: string | undefined; // what this page has secured: another one may show the same place
    return {
      read: (): T | undefined => kept.get(key) ?? readLeft(),
      /** For an app that ends without a word: only its next start finds it. */
      secure(value: T | undefined) {
        if (!onPhone) return;
        const lasting = value === undefined ? undefined : stored?.lasting(value);
        const text = JSON.stringify(lasting);
        if (text === own && (text === undefined || secured.has(key))) return;
        own = text;
        secured.set(key, readLeft());
        put(lasting);
      },
      keep(value: T) {
        kept.set(key, value);
        secured.delete(key);
        own = undefined;
        put(stored?.lasting(value));
      },
      forget() {
        kept.delete(key);
        secured.delete(key);
        own = undefined;
        onPhone?.forget();
      },
    };
  };
  const at = (owner: string, item: string) => ofKey(`${owner},${item}`);
  function useUnsent(item: string) {
    const owner = useOwner();
    return useMemo(() => at(owner, item), [owner, item]);
  }
  useUnsent.get = (state: RootState, item: string) => at(writerOf(state), item);
  /**
   * Of what has been kept since the app began, and of what the phone holds for pages that are still open: one that lies
   * below another doesn't hear of it before the member comes back.
   */
  useUnsent.forgetWhere = (isOver: (value: T) => boolean) => {
    for (const [key, value] of kept) if (isOver(value)) ofKey(key).forget();
    for (const key of secured.keys()) {
      const onPhone = phoneTextOf(key);
      const value = onPhone?.read() as T | undefined;
      if (value !== undefined && isOver(value)) onPhone?.forget();
    }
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
 * `isCutOff`: the session ends under the open page, and nobody will hear whether what is being sent arrives.
 */
export function useKeptOnLeaving<T>(
  { keep, secure, forget }: Place<T>,
  read: (isCutOff: boolean) => T | undefined,
) {
  const isCutOff = useRef(false); // what the page shows from then on is another member's
  const leave = useEffectEvent(() => {
    if (isCutOff.current) return;
    const value = read(false);
    if (value === undefined) forget();
    else keep(value);
  });
  const cutOff = useEffectEvent(() => {
    const value = read(true);
    if (value === undefined) return;
    keep(value);
    isCutOff.current = true;
  });
  useEffect(() => {
    const stop = beforeSessionEnd(() => cutOff());
    return () => {
      stop();
      leave();
    };
  }, []);
  const save = useEffectEvent(() => {
    if (!isCutOff.current) secure(read(false));
  });
  useEffect(() => lifecycle.subscribe(state => state === 'background' && save()), []);
  useEffect(() => {
    save(); // what was left here is this page's from now on
    const timer = setInterval(() => save(), most);
    return () => clearInterval(timer);
  }, []);
}
