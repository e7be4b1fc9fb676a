import { gcm } from '@noble/ciphers/aes.js';
import { bytesToUtf8, managedNonce, utf8ToBytes } from '@noble/ciphers/utils.js';

import { sha256 } from '../sha256';
import { observe } from '../testing/observe';
import { openMark, readable } from './readable';
import type { KeyValueStorage, KeyValueStore } from './types';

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

const nonceLength = 12;

/**
 * Local storage, each value sealed; keys carry the store's id, so that stores don't see each other. The browser's own
 * cipher is by far quicker, but answers later: it reads the state at the start of the app.
 */
function openStore(id: string, encryptionKey: string): KeyValueStore {
  const prefix = `${id}/`;
  const local = window.localStorage;
  const secret = sha256(utf8ToBytes(encryptionKey));
  let made: ReturnType<ReturnType<typeof managedNonce<typeof gcm>>> | undefined;
  const cipher = () => (made ??= managedNonce(gcm)(secret)); // a start that only reads does without it
  const native = window.crypto?.subtle as SubtleCrypto | undefined; // none on pages without https
  const nativeKey = native?.importKey('raw', new Uint8Array(secret), 'AES-GCM', false, ['decrypt']);
  const plain: KeyValueStore = {
    get(key) {
      const sealed = local.getItem(prefix + key);
      if (sealed === null) return null;
      try {
        return bytesToUtf8(cipher().decrypt(toBytes(sealed)));
      } catch {
        return null; // sealed with another key, or changed by hand
      }
    },
    async read(key) {
      const sealed = local.getItem(prefix + key);
      if (sealed === null) return null;
      if (!native || !nativeKey) return plain.get(key);
      const bytes = toBytes(sealed);
      const algorithm = { name: 'AES-GCM', iv: bytes.subarray(0, nonceLength) };
      const opened = native.decrypt(algorithm, await nativeKey, bytes.subarray(nonceLength));
      return opened.then(
        buffer => bytesToUtf8(new Uint8Array(buffer)),
        () => null,
      );
    },
    set: (key, text) => local.setItem(prefix + key, toText(cipher().encrypt(utf8ToBytes(text)))),
    remove: key => local.removeItem(prefix + key),
    clear: () => plain.keys().forEach(plain.remove),
    keys: () =>
      Object.keys(local)
        .filter(key => key.startsWith(prefix))
        .map(key => key.slice(prefix.length)),
  };
  const mark = openMark(
    toText(sha256(secret)),
    key => local.getItem(prefix + key),
    (key, text) => local.setItem(prefix + key, text),
  );
  return readable(id, plain, plain.keys().length === 0, mark);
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
