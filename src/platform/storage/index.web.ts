import { xchacha20poly1305 } from '@noble/ciphers/chacha.js';
import { bytesToUtf8, managedNonce, utf8ToBytes } from '@noble/ciphers/utils.js';

import { observe } from '../testing/observe';
import type { KeyValueStorage, KeyValueStore } from './types';

const toText = (bytes: Uint8Array) => {
  let binary = '';
  for (let at = 0; at < bytes.length; at += 0x8000)
    binary += String.fromCharCode(...bytes.subarray(at, at + 0x8000));
  return btoa(binary);
};
const toBytes = (text: string) => Uint8Array.from(atob(text), sign => sign.charCodeAt(0));

function keyOf(text: string): Uint8Array {
  const key = new Uint8Array(32);
  utf8ToBytes(text).forEach((byte, at) => (key[at % 32]! ^= byte));
  return key;
}

/** Local storage, each value sealed; keys carry the store's id, so that stores don't see each other. */
function openStore(id: string, encryptionKey: string): KeyValueStore {
  const prefix = `${id}/`;
  const local = window.localStorage;
  const seal = managedNonce(xchacha20poly1305)(keyOf(encryptionKey));
  const store: KeyValueStore = {
    get(key) {
      const sealed = local.getItem(prefix + key);
      if (sealed === null) return null;
      try {
        return bytesToUtf8(seal.decrypt(toBytes(sealed)));
      } catch {
        // Written with another key: nobody can read it any more.
        console.warn(`The store "${id}" can't be opened with this key and starts empty.`);
        store.clear();
        return null;
      }
    },
    set: (key, text) => local.setItem(prefix + key, toText(seal.encrypt(utf8ToBytes(text)))),
    remove: key => local.removeItem(prefix + key),
    clear: () => store.keys().forEach(store.remove),
    keys: () =>
      Object.keys(local)
        .filter(key => key.startsWith(prefix))
        .map(key => key.slice(prefix.length)),
  };
  return store;
}

const open = new Map<string, KeyValueStore>();

export const storage: KeyValueStorage = observe(
  'storage',
  {
    open(id, encryptionKey) {
      const store = open.get(id) ?? openStore(id, encryptionKey);
      open.set(id, store);
      return store;
    },
  },
  {},
);
