import { keepInstallationKey } from '@/config/storage';

import type { Change } from './changes';
import { keepMarker, type PersistConfig, sliceStorageKey, toText } from './config';
import { cacheSlices, essenceName, partNames } from './parts';
import { essenceOf } from './transforms';

/** The sign-in, the site that it is for, and the lock: a full phone has room laid aside for them. */
const vital: readonly string[] = ['auth', 'sites', 'localAuthentication'];

/**
 * Puts slices where the next start finds them. What a full phone has no room for is `waiting`, and the records that the
 * site can send again give way to what only this phone has. `wasMarked` tells whether the next start will take the slices.
 */
export function createKeeper(config: PersistConfig, wasMarked: boolean) {
  const { storage, whitelist } = config;
  const waiting = new Set<string>(); // slices
  let foreign = new Set<string>(); // names of what may still be stored as another member had it
  let isMarked = wasMarked;

  const remove = (name: string) => storage.removeItem(sliceStorageKey(config, name)).catch(() => undefined);

  /** For what a full phone had no room for at the start, now that there is some. */
  async function keepMarks() {
    keepInstallationKey();
    isMarked ||= await keepMarker(config);
  }

  /** Whether there was room for it. */
  async function put({ name, slice, state }: Change): Promise<boolean> {
    const key = sliceStorageKey(config, name);
    let text: string | undefined;
    try {
      text = toText(config, slice, state);
      await storage.setItem(key, text);
      void keepMarks();
      return true;
    } catch {
      return text !== undefined && vital.includes(slice) && storage.secureItem?.(key, text) === true;
    }
  }

  /** In the room that was laid aside. The rest of the slice stays as it was stored last. */
  function putEssence({ slice, state }: Change) {
    const essence = essenceOf(slice, state);
    if (essence === undefined) return;
    const name = essenceName(slice);
    if (storage.secureItem?.(sliceStorageKey(config, name), toText(config, slice, essence)))
      foreign.delete(name);
    else if (foreign.has(name)) void remove(name);
  }

  const dropped = new Set<string>(); // caches, until they are written again
  storage.onLack?.(() => {
    const cache = cacheSlices.find(slice => !dropped.has(slice));
    if (cache === undefined) return false;
    for (const name of partNames(cache)) void remove(name);
    dropped.add(cache);
    waiting.add(cache);
    return true;
  });

  return {
    waiting: waiting as ReadonlySet<string>,
    async write(change: Change) {
      const { name, slice, state } = change;
      dropped.delete(slice);
      if (state === undefined) {
        await remove(name);
      } else if (await put(change)) {
        foreign.delete(name);
        if (essenceOf(slice, state) !== undefined) void remove(essenceName(slice));
      } else {
        putEssence(change);
        waiting.add(slice);
        if (foreign.has(name)) await remove(name);
      }
    },
    /** Hands over those that wait, for another try. */
    takeWaiting: (slices: readonly string[] = [...waiting]) => slices.filter(slice => waiting.delete(slice)),
    /** Whatever is stored is another member's from now on. */
    changeMember() {
      foreign = new Set(whitelist.flatMap(partNames));
    },
  };
}
