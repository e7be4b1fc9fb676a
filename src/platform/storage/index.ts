import { sha256 } from '@noble/hashes/sha2.js';
import { createMMKV, deleteMMKV, existsMMKV } from 'react-native-mmkv';

import { quietly } from '../kit';
import { readable } from './readable';
import type { KeyValueStorage, KeyValueStore, PlainStore } from './types';

const longestKey = 32; // bytes that the kit's cipher takes

function fitting(key: string): string {
  const bytes = new TextEncoder().encode(key);
  return bytes.length <= longestKey ? key : btoa(String.fromCharCode(...sha256(bytes))).slice(0, longestKey);
}

function openPlain(id: string, encryptionKey: string): { plain: PlainStore; isNew: boolean } {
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
  const plain: PlainStore = {
    get: key => store.getString(key) ?? null,
    set: (key, text) => store.set(key, text),
    write: async (key, text) => plain.set(key, text),
    remove: key => void store.remove(key),
    clear: () => store.clearAll(),
    keys: () => store.getAllKeys(),
  };
  return { plain, isNew };
}

const laidAside = 24; // notes of 1 KB

/** A store of its own, whose file has grown while there was room: the kit never makes one smaller, unless it is cleared. */
function openReserve(id: string, encryptionKey: string): PlainStore {
  const { plain } = openPlain(`${id}-reserve`, encryptionKey);
  const names = Array.from({ length: laidAside }, (_, at) => `room ${at}`);
  const layAside = () => {
    quietly('Laying room aside', () => names.forEach(name => plain.set(name, ' '.repeat(1000))));
    names.forEach(plain.remove);
  };
  if (plain.keys().length === 0) layAside();
  return {
    ...plain,
    clear() {
      plain.clear();
      layAside();
    },
  };
}

const openStore = (id: string, encryptionKey: string): KeyValueStore =>
  readable(id, { ...openPlain(id, encryptionKey), reserve: openReserve(id, encryptionKey) });

const open = new Map<string, KeyValueStore>();

export const storage: KeyValueStorage = {
  open(id, encryptionKey) {
    const store = open.get(id) ?? openStore(id, encryptionKey);
    open.set(id, store);
    return store;
  },
};
