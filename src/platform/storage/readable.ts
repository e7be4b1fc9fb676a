import { quietly } from '../kit';
import { holding } from './holding';
import type { KeyValueStore, PlainStore } from './types';

const entry = 'opened-with-this-key';

/** Tells whether a store was written with the key of now. */
export interface KeyMark {
  fits(): boolean;
  leave(): void;
}

/** An entry that only the right key can read. */
const sealedMark = (id: string, store: KeyValueStore): KeyMark => ({
  fits: () => store.get(entry) === id,
  leave: () => store.set(entry, id),
});

interface Opened {
  plain: PlainStore;
  reserve: PlainStore; // finds room on a full phone, too
  isNew: boolean;
}

/**
 * A store that its key can't read is emptied and used: signing in again beats an app that never starts.
 */
export function readable(id: string, { plain, reserve, isNew }: Opened, ownMark?: KeyMark): KeyValueStore {
  const store = holding(plain, reserve);
  const mark = ownMark ?? sealedMark(id, store);
  const clear = () => {
    store.clear();
    mark.leave();
  };
  if (!mark.fits()) {
    if (!isNew) console.warn(`The store "${id}" can't be opened with this key and starts empty.`);
    clear();
  }
  return { ...store, clear, keys: () => store.keys().filter(key => key !== entry) };
}

/** The same for stores where reading costs much: an open entry that follows from the key, which doesn't follow from it. */
export const openMark = (print: string, get: (key: string) => string | null, set: PlainStore['set']) => ({
  fits: () => get(entry) === print,
  leave: () => quietly('Marking a store', () => set(entry, print)),
});
