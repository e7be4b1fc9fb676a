import { gcm } from '@noble/ciphers/aes.js';
import { bytesToUtf8, managedNonce, utf8ToBytes } from '@noble/ciphers/utils.js';
import { sha256 } from '@noble/hashes/sha2.js';

import { quietly } from '../kit';
import { checkRoom } from '../room';
import { observe } from '../testing/observe';
import { openMark, readable } from './readable';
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

const nonceLength = 12;

/** Tells another key from this one, and too little to tell the key. */
function printOf(key: string): string {
  let sum = 0;
  for (let at = 0; at < key.length; at++) sum = (Math.imul(sum, 31) + key.charCodeAt(at)) | 0;
  return String(sum);
}

/** A page that goes runs nothing that answers later. */
let isLeaving = false;
window.addEventListener('pagehide', () => (isLeaving = true));
window.addEventListener('pageshow', () => (isLeaving = false));
const isGoing = () => isLeaving || document.visibilityState === 'hidden';

/**
 * Local storage, each value sealed; keys carry the store's id, so that stores don't see each other. The browser's own
 * cipher is by far quicker, but answers later: until then a value that it seals is read from memory.
 */
function openSealed(id: string, encryptionKey: string, check: () => void) {
  const prefix = `${id}/`;
  const local = window.localStorage;
  const put = (key: string, text: string) => {
    check();
    local.setItem(prefix + key, text);
  };
  const keyBytes = new Uint8Array(utf8ToBytes(encryptionKey));
  let made: ReturnType<ReturnType<typeof managedNonce<typeof gcm>>> | undefined;
  const cipher = () => (made ??= managedNonce(gcm)(sha256(keyBytes))); // a start that only reads does without it
  const native = window.crypto?.subtle as SubtleCrypto | undefined; // none on pages without https
  const nativeKey = native
    ?.digest('SHA-256', keyBytes)
    .then(secret => native.importKey('raw', secret, 'AES-GCM', false, ['decrypt', 'encrypt']));
  const sealing = new Map<string, string>();
  window.addEventListener('pagehide', () => {
    for (const [key, text] of sealing) quietly('Keeping a value', () => plain.set(key, text));
  });
  const plain: PlainStore = {
    get(key) {
      const open = sealing.get(key);
      if (open !== undefined) return open;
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
      if (!native || !nativeKey || sealing.has(key)) return plain.get(key);
      if (sealed === null) return null;
      const bytes = toBytes(sealed);
      const algorithm = { name: 'AES-GCM', iv: bytes.subarray(0, nonceLength) };
      const opened = native.decrypt(algorithm, await nativeKey, bytes.subarray(nonceLength));
      return opened.then(
        buffer => bytesToUtf8(new Uint8Array(buffer)),
        () => null,
      );
    },
    set(key, text) {
      sealing.delete(key);
      put(key, toText(cipher().encrypt(utf8ToBytes(text))));
    },
    async write(key, text) {
      if (!native || !nativeKey || isGoing()) return plain.set(key, text);
      sealing.set(key, text);
      const iv = window.crypto.getRandomValues(new Uint8Array(nonceLength));
      const sealed = await native.encrypt(
        { name: 'AES-GCM', iv },
        await nativeKey,
        new Uint8Array(utf8ToBytes(text)),
      );
      if (sealing.get(key) !== text) return undefined; // changed or removed meanwhile
      sealing.delete(key);
      return put(key, toText(iv) + toText(new Uint8Array(sealed)));
    },
    remove(key) {
      sealing.delete(key);
      local.removeItem(prefix + key);
    },
    clear: () => plain.keys().forEach(plain.remove),
    keys() {
      const stored = Object.keys(local).filter(key => key.startsWith(prefix));
      return [...new Set([...stored.map(key => key.slice(prefix.length)), ...sealing.keys()])];
    },
  };
  const mark = openMark(printOf(encryptionKey), key => local.getItem(prefix + key), put);
  return { plain, mark };
}

function openStore(id: string, encryptionKey: string): KeyValueStore {
  const { plain, mark } = openSealed(id, encryptionKey, checkRoom);
  const { plain: reserve } = openSealed(`${id}-reserve`, encryptionKey, () => {});
  return readable(id, { plain, reserve, isNew: plain.keys().length === 0 }, mark);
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
