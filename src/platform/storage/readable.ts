import { holding } from './holding';
import type { KeyValueStore, PlainStore } from './types';

const mark = 'opened-with-this-key';

interface Opened {
  plain: PlainStore;
  reserve: PlainStore; // finds room on a full phone, too
  isNew: boolean;
}

/**
 * A store that its key can't read is emptied and used: signing in again beats an app that never starts. One entry that
 * only the right key can read tells.
 */
export function readable(id: string, { plain, reserve, isNew }: Opened): KeyValueStore {
  const store = holding(plain, reserve);
  const clear = () => {
    store.clear();
    store.set(mark, id);
  };
  if (store.get(mark) !== id) {
    if (!isNew) console.warn(`The store "${id}" can't be opened with this key and starts empty.`);
    clear();
  }
  return { ...store, clear, keys: () => store.keys().filter(key => key !== mark) };
}
