import { PlatformError } from './errors';
import { checkRoom } from './room';

/** Values that outlast a reload: files and databases of the browser form. */
export interface BrowserStore<V> {
  get(key: string): Promise<V | undefined>;
  set(key: string, value: V): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): Promise<string[]>;
}

/** Unit tests and some private windows have no lasting store. */
function inMemory<V>(): BrowserStore<V> {
  const values = new Map<string, V>();
  return {
    get: async key => values.get(key),
    set: async (key, value) => void values.set(key, value),
    remove: async key => void values.delete(key),
    keys: async () => [...values.keys()],
  };
}

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => {
      const isFull = request.error?.name === 'QuotaExceededError';
      reject(new PlatformError(isFull ? 'disk_full' : 'store', request.error?.message, request.error));
    };
  });

const table = 'values';

function inDatabase<V>(name: string): BrowserStore<V> {
  let opened: Promise<IDBDatabase> | undefined;
  const open = () => {
    const request = window.indexedDB.open(name, 1);
    request.onupgradeneeded = () => request.result.createObjectStore(table);
    return settled(request);
  };
  const ask = async <T>(mode: IDBTransactionMode, work: (values: IDBObjectStore) => IDBRequest<T>) => {
    opened ??= open();
    return settled(work((await opened).transaction(table, mode).objectStore(table)));
  };
  return {
    get: key => ask('readonly', values => values.get(key) as IDBRequest<V | undefined>),
    async set(key, value) {
      await ask('readwrite', values => values.put(value, key));
    },
    remove: key => ask('readwrite', values => values.delete(key)),
    keys: async () => (await ask('readonly', values => values.getAllKeys())).map(String),
  };
}

export function openBrowserStore<V>(name: string): BrowserStore<V> {
  const store = window.indexedDB ? inDatabase<V>(name) : inMemory<V>();
  return {
    ...store,
    async set(key, value) {
      checkRoom();
      await store.set(key, value);
    },
  };
}
