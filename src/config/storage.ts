import { runOrDefault } from '@/common/records';
import { quietly } from '@/platform/kit';
import { random } from '@/platform/random';
import { secrets } from '@/platform/secrets';
import { storage as platformStorage } from '@/platform/storage';
import type { KeyValueStore } from '@/platform/storage/types';

import { buildConfig } from './build/buildConfig';
import { staticConfig } from './build/staticConfig';

const keyName = 'storage-key';

let unkept: string | undefined; // a new key, as long as the phone has no room for it

/** Whoever has found room for something calls it: the next start reads nothing without the key. */
export function keepInstallationKey() {
  const key = unkept;
  if (key === undefined) return;
  quietly('Keeping the storage key', () => {
    secrets.set(keyName, key);
    unkept = undefined;
  });
}

/** Made once for each installation; a key inside the app would be no secret. */
export function installationKey(): string {
  const known = unkept ?? secrets.get(keyName);
  if (known) return known;
  const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_';
  const key = Array.from(random.bytes(32), byte => letters[byte % 64]).join('');
  unkept = key;
  keepInstallationKey();
  return key;
}

/** What the app keeps on the phone. A read sees the last write at once. */
export class StorageManager {
  static readonly storage: KeyValueStore = platformStorage.open(
    `fxapp-${buildConfig.app_id}-storage`,
    staticConfig.storage_encryption || installationKey(),
  );

  static setItem(key: string, text: string): Promise<void> {
    return StorageManager.storage.write(key, text);
  }

  /** For a few words that matter: a full phone has room for them, too. Tells whether they outlast the app's end. */
  static secureItem(key: string, text: string): boolean {
    return StorageManager.storage.set(key, text);
  }

  /** For a choice that every start goes by: what doesn't outlast the app's end leaves the earlier one as it was. */
  static async secureChoice(key: string, text: string): Promise<boolean> {
    const before = await StorageManager.getItem(key);
    if (before === text || StorageManager.secureItem(key, text)) return true;
    if (before === null) await StorageManager.removeItem(key);
    else StorageManager.secureItem(key, before);
    return false;
  }

  static onLack(giveWay: () => boolean): void {
    StorageManager.storage.onLack(giveWay);
  }

  static async getItem(key: string): Promise<string | null> {
    return StorageManager.storage.get(key);
  }

  static async removeItem(key: string): Promise<void> {
    StorageManager.storage.remove(key);
  }

  static keys(): readonly string[] {
    return StorageManager.storage.keys();
  }

  static async clear(): Promise<void> {
    StorageManager.storage.clear();
  }
}

/** A record that was kept as text; a damaged one counts as none. */
export const readKept = <R extends object>(store: KeyValueStore, key: string, none: R): R =>
  runOrDefault(() => JSON.parse(store.get(key) || 'null') as R | null, none);

/** A small record that outlasts the app's end. `none` stands for one that was never written, or is damaged. */
export const keptRecord = <R extends object>(key: string, none: R) => ({
  read: () => readKept(StorageManager.storage, key, none),
  write: (record: R) => StorageManager.storage.set(key, JSON.stringify(record)),
});

let opened: KeyValueStore | undefined;

/**
 * What tells of the files and tables on the phone. It stays with them when all else is cleared: nothing else knows whose
 * they are.
 */
export const fileStorage = (): KeyValueStore =>
  (opened ??= platformStorage.open(
    `fxapp-${buildConfig.app_id}-files`,
    staticConfig.storage_encryption || installationKey(),
  ));
