import { gcm } from '@noble/ciphers/aes.js';
import { bytesToUtf8, managedNonce, utf8ToBytes } from '@noble/ciphers/utils.js';
import { sha256 } from '@noble/hashes/sha2.js';

import { checkRoom } from '../room';
import { observe } from '../testing/observe';
import { readable } from './readable';
import type { KeyValueStorage, KeyValueStore, PlainStore } from './types';

/** One letter for each byte: half the room that base64 would take of the browser's few megabytes. */
function toText(bytes: Uint8Array): string {
  let text = '';
  for (let at = 0; at < bytes.length; at += 0x8000)
    text += String.fromCharCode(...bytes.subarray(at, at + 0x8000));
  return text;
}

function toBytes(text: string): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(text.length);
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at);
  return bytes;
}

/** Local storage, each value sealed; keys carry the store's id, so that stores don't see each other. */
function openSealed(id: string, encryptionKey: string, check: () => void): PlainStore {
  const prefix = `${id}/`;
  const local = window.localStorage;
  const cipher = managedNonce(gcm)(sha256(utf8ToBytes(encryptionKey)));
  const plain: PlainStore = {
    get(key) {
      const sealed = local.getItem(prefix + key);
      if (sealed === null) return null;
      try {
        return bytesToUtf8(cipher.decrypt(toBytes(sealed)));
      } catch {
        return null; // sealed with another key, or changed by hand
      }
    },
    set(key, text) {
      check();
      local.setItem(prefix + key, toText(cipher.encrypt(utf8ToBytes(text))));
    },
    write: async (key, text) => plain.set(key, text),
    remove: key => local.removeItem(prefix + key),
    clear: () => plain.keys().forEach(plain.remove),
    keys: () =>
      Object.keys(local)
        .filter(key => key.startsWith(prefix))
        .map(key => key.slice(prefix.length)),
  };
  return plain;
}

function openStore(id: string, encryptionKey: string): KeyValueStore {
  const plain = openSealed(id, encryptionKey, checkRoom);
  const reserve = openSealed(`${id}-reserve`, encryptionKey, () => {});
  return readable(id, { plain, reserve, isNew: plain.keys().length === 0 });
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
