import { xchacha20poly1305 } from '@noble/ciphers/chacha.js';
import { bytesToUtf8, managedNonce, utf8ToBytes } from '@noble/ciphers/utils.js';

import { sha256 } from '../sha256';
import { observe } from '../testing/observe';
import { readable } from './readable';
import type { KeyValueStorage, KeyValueStore } from './types';

/** One letter for each byte: half the room that base64 would take of the browser's few megabytes. */
function toText(bytes: Uint8Array): string {
  let text = '';
  for (let at = 0; at < bytes.length; at += 0x8000)
    text += String.fromCharCode(...bytes.subarray(at, at + 0x8000));
  return text;
}

function toBytes(text: string): Uint8Array {
  const bytes = new Uint8Array(text.length);
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at);
  return bytes;
}

/** Local storage, each value sealed; keys carry the store's id, so that stores don't see each other. */
function openStore(id: string, encryptionKey: string): KeyValueStore {
  const prefix = `${id}/`;
  const local = window.localStorage;
  const cipher = managedNonce(xchacha20poly1305)(sha256(utf8ToBytes(encryptionKey)));
  const plain: KeyValueStore = {
    get(key) {
      const sealed = local.getItem(prefix + key);
      if (sealed === null) return null;
      try {
        return bytesToUtf8(cipher.decrypt(toBytes(sealed)));
      } catch {
        return null; // sealed with another key, or changed by hand
      }
    },
    set: (key, text) => local.setItem(prefix + key, toText(cipher.encrypt(utf8ToBytes(text)))),
    remove: key => local.removeItem(prefix + key),
    clear: () => plain.keys().forEach(plain.remove),
    keys: () =>
      Object.keys(local)
        .filter(key => key.startsWith(prefix))
        .map(key => key.slice(prefix.length)),
  };
  return readable(id, plain, plain.keys().length === 0);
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
