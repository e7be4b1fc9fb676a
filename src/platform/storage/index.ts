import { sha256 } from '@noble/hashes/sha2.js';
import { createMMKV, deleteMMKV, existsMMKV } from 'react-native-mmkv';

import { readable } from './readable';
import type { KeyValueStorage, KeyValueStore } from './types';

const longestKey = 32; // bytes that the kit's cipher takes

function fitting(key: string): string {
  const bytes = new TextEncoder().encode(key);
  return bytes.length <= longestKey ? key : btoa(String.fromCharCode(...sha256(bytes))).slice(0, longestKey);
}

function openStore(id: string, encryptionKey: string): KeyValueStore {
  const isNew = !existsMMKV(id);
  const create = () =>
    createMMKV({
      id,
      mode: 'multi-process',
      encryptionKey: fitting(encryptionKey),
      encryptionType: 'AES-256',
    });
  let store: ReturnType<typeof create>;
  try {
    store = create();
  } catch {
    deleteMMKV(id);
    store = create();
  }
  const plain: KeyValueStore = {
    get: key => store.getString(key) ?? null,
    read: async key => plain.get(key),
    set: (key, text) => store.set(key, text),
    write: async (key, text) => plain.set(key, text),
    remove: key => void store.remove(key),
    clear: () => store.clearAll(),
    keys: () => store.getAllKeys(),
  };
  return readable(id, plain, isNew);
}

const open = new Map<string, KeyValueStore>();

export const storage: KeyValueStorage = {
  open(id, encryptionKey) {
    const store = open.get(id) ?? openStore(id, encryptionKey);
    open.set(id, store);
    return store;
  },
};
