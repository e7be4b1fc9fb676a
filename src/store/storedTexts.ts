import { readKept, StorageManager } from '@/config/storage';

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

let signOuts = 0;

/**
 * What members have begun and not sent, sealed like everything on the phone. `isPersonal`: it goes with the sign-out; the
 * rest waits for its writer, though not for ever.
 */
export const storedText = (place: string, isPersonal = false) => {
  const key = `${isPersonal ? personal : common}${place}`;
  const begunAfter = signOuts;
  return {
    read: () => readStored(key),
    /** `isOther`: what is kept from before must not come back in its place, as a full phone would have it. */
    keep(value: unknown, isOther = false) {
      if (isPersonal && begunAfter !== signOuts) return; // a page that the sign-out closes
      const stored: Stored = { until: Date.now() + longest, value };
      const outlasts = storage.set(key, JSON.stringify(stored));
      if (!outlasts && isOther) storage.forgetEarlier(key);
    },
    forget: () => storage.remove(key),
  };
};

export function forgetPersonalTexts() {
  signOuts += 1;
  keysOf(personal).forEach(storage.remove);
}

export function forgetOldTexts() {
  for (const key of [...keysOf(common), ...keysOf(personal)])
    if (readStored(key) === undefined) storage.remove(key);
}
