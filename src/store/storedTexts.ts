import { readKept, StorageManager } from '@/config/storage';

import { actingMember } from './ownId';
import type { RootState } from './state';

const longest = 30 * 24 * 60 * 60 * 1000; // ms that a text waits for its writer
const common = 'unsent,';
const personal = 'unsent between people,';

interface Stored {
  until: number;
  value: unknown;
}

const { storage } = StorageManager;
const keysOf = (start: string) => storage.keys().filter(key => key.startsWith(start));

function readStored(key: string): unknown {
  const { until = 0, value } = readKept<Partial<Stored>>(storage, key, {});
  return until > Date.now() ? value : undefined;
}

/** Whose a text is, as a part of its place. What moderators begin in another member's name is for neither's own eyes. */
export const writerOf = (state: Pick<RootState, 'auth' | 'config' | 'user'>): string =>
  [state.config.server_url, actingMember(state)].join();

let signOuts = 0;

type IsGone = (key: string) => boolean;
const copies = new Set<(isGone: IsGone) => void>();

/** Whoever has texts in memory, too, hears which of them leave the phone. */
export const followLeaving = (forget: (isGone: IsGone) => void) => void copies.add(forget);

function forgetWhere(isGone: IsGone) {
  for (const key of [...keysOf(common), ...keysOf(personal)]) if (isGone(key)) storage.remove(key);
  for (const forget of copies) forget(isGone);
}

/**
 * What members have begun and not sent, sealed like everything on the phone. It waits a month for its writer; with
 * `isPersonal` it goes with the sign-out. The next start has the newest text or none: a letter as it was before could go
 * out for other eyes, or without a correction.
 */
export const storedText = (place: string, isPersonal = false) => {
  const key = `${isPersonal ? personal : common}${place}`;
  const begunAfter = signOuts;
  return {
    key,
    read: () => readStored(key),
    /** `inShort`: what still makes sense of it where a full phone has no room for the whole. */
    keep(value: unknown, inShort?: unknown) {
      if (isPersonal && begunAfter !== signOuts) return; // a page that the sign-out closes
      const until = Date.now() + longest;
      const toText = (each: unknown) => JSON.stringify({ until, value: each } satisfies Stored);
      const outlasts = storage.set(key, toText(value), inShort === undefined ? undefined : toText(inShort));
      if (!outlasts) storage.forgetEarlier(key);
    },
    forget: () => storage.remove(key),
  };
};

/** Nobody knows whether the guest after a session is the one before it. */
export const forgetGuestsTexts = ({ config }: Pick<RootState, 'config'>) =>
  forgetWhere(key => key.includes(`,${config.server_url},,`));

/** Of the member who signs out, also in others' names. Whoever was signed out finds theirs again. */
export function forgetPersonalTexts({ auth }: Pick<RootState, 'auth'>) {
  signOuts += 1;
  // On all sites of a network they are the same member.
  const isTheirs = (key: string) => key.split(',')[3]?.split(' as ')[0] === String(auth.user?.user_id);
  forgetWhere(key => key.startsWith(personal) && isTheirs(key));
}

/** Whether a text that waits on the phone goes with this file. */
export const isUnsent = (file: string): boolean =>
  [...keysOf(common), ...keysOf(personal)].some(key => storage.get(key)?.includes(file));

export function forgetOldTexts() {
  for (const key of [...keysOf(common), ...keysOf(personal)])
    if (readStored(key) === undefined) storage.remove(key);
}
