import { createMMKV, type MMKV } from 'react-native-mmkv';

import type { KeyValueStorage, KeyValueStore } from './types';

const longestKey = 32; // bytes that the store's cipher takes

function fit(key: string): string {
  if (key.length <= longestKey) return key;
  let sum = 0;
  const head = [...key.slice(0, longestKey)];
  for (const sign of key.slice(longestKey)) sum = (sum * 31 + sign.charCodeAt(0)) >>> 0;
  return head.slice(0, longestKey - 8).join('') + sum.toString(16).padStart(8, '0');
}

function openStore(id: string, encryptionKey: string): MMKV {
  const options = {
    id,
    mode: 'multi-process',
    encryptionKey: fit(encryptionKey),
    encryptionType: 'AES-256',
  } as const;
  const store = createMMKV(options);
  return store;
}

function wrap(store: MMKV): KeyValueStore {
  return {
    get: key => store.getString(key) ?? null,
    set: (key, text) => store.set(key, text),
    remove: key => void store.remove(key),
    clear: () => store.clearAll(),
    keys: () => store.getAllKeys(),
  };
}

const open = new Map<string, KeyValueStore>();

export const storage: KeyValueStorage = {
  open(id, encryptionKey) {
    const store = open.get(id) ?? wrap(openStore(id, encryptionKey));
    open.set(id, store);
    return store;
  },
};
